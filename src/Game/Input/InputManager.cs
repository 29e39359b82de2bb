using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Has the player's devices read once a frame and answers questions about them.</summary>
public class InputManager : BasicManager
{
    private const int MostTouches = 5;

    /// <summary>Seconds outside the screen after which the pointer is searched for in its middle.</summary>
    public static readonly float TimeToShowCenterCursor = 1.5f;

    private static InputManager mInstance = null!;

    /// <summary>How sensitive a pointer is on a screen far away.</summary>
    public float DefaultTVDistance = 0.5f;

    public float mTVDistance;

    /// <summary>A finger went down in this frame.</summary>
    public bool mHasTouchedKey;

    private EInputMode currentInputMode;
    private BufferModule bufferModule = new();
    private HudManager mHudManager = null!;
    private InputReader mInputReader = null!;

    public static InputManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public override void Initialize()
    {
        base.Initialize();
        mTVDistance = DefaultTVDistance;
        mHudManager = HudManager.GetInstance();
        bufferModule = new BufferModule();
        mInputReader = new InputPC(MostTouches);
        mInputReader.Initialize();
    }

    public override void ResetLevel()
    {
        SetInputToInitialState();
        mHasTouchedKey = false;
    }

    public override void UpdateManager()
    {
        mHasTouchedKey = false;
        mHudManager.PrepareForNextInputRead();
        mInputReader.ProcessInput();
    }

    public override void OnApplicationQuitControl() => mInputReader.OnApplicationQuitControl();

    public void SetInputToInitialState()
    {
        currentInputMode = EInputMode.Default;
        bufferModule.ResetLevel();
        mHudManager.PrepareForNextInputRead();
        mInputReader.SetInputToInitialState();
    }

    public void DoGameAction(EGameAction aAction) => mInputReader.DoGameAction(aAction);

    /// <summary>Buttons held on a controller count as released.</summary>
    public void ForcePressUp() => mInputReader.ForcePressUp();

    public void ForceOnTvDistanceChanged() => mInputReader.OnTvDistanceChanged();

    public void SetTVDistance(float aTVDistance)
    {
        if (Maths.Approximately(aTVDistance, mTVDistance))
            return;
        mTVDistance = aTVDistance;
        mInputReader.OnTvDistanceChanged();
    }

    public float GetTVDistance() => mTVDistance;

    public float GetDefaultTVDistance() => DefaultTVDistance;

    public string GetGlyph(string aButton) => mInputReader.GetGlyph(aButton);

    public bool IsUsingGamepad() => mInputReader.IsUsingGamepad();

    public bool HasRemovedJoycons() => mInputReader.HasRemovedJoycons();

    public float GetTimeOutSideScreen() => mInputReader.GetTimeOutSideScreen();

    public void ResetGamepadUsingCursor() => mInputReader.ResetGamepadUsingCursor();

    public void EnableFocusMode() => mInputReader.EnableFocusMode();

    public void SetInputMode(EInputMode aMode) => currentInputMode = aMode;

    public bool IsBufferModeActive() => currentInputMode == EInputMode.Buffer;

    public void SetBuffer(string aText) => bufferModule.SetBuffer(aText);

    public string GetBuffer() => bufferModule.GetBuffer();

    public void SetHasTouchedKey() => mHasTouchedKey = true;

    public bool HasTouchedKey() => mHasTouchedKey;

    public void ForceInvalidateHasTouchedKey() => mHasTouchedKey = false;
}
