namespace NightShift.Game;

/// <summary>Turns what one kind of device does into clicks. What a device does not have, it leaves out.</summary>
public abstract class InputReader
{
    protected GameManager mGameManager = null!;
    protected HudManager mHudManager = null!;
    protected InputManager mInputManager = null!;

    public virtual void Initialize()
    {
        mGameManager = GameManager.GetInstance();
        mHudManager = HudManager.GetInstance();
        mInputManager = InputManager.GetInstance();
    }

    public virtual void SetInputToInitialState() { }

    /// <summary>Reads the devices, once a frame.</summary>
    public abstract void ProcessInput();

    /// <summary>The same while text is typed.</summary>
    public abstract void ProcessBufferInput();

    public virtual void DoGameAction(EGameAction aAction) { }

    public virtual void OnApplicationQuitControl() { }

    public virtual bool HasRemovedJoycons() => false;

    public virtual void OnTvDistanceChanged() { }

    public virtual void EnableFocusMode() { }

    /// <summary>Seconds since the pointer left the screen.</summary>
    public virtual float GetTimeOutSideScreen() => 0;

    public virtual void ForcePressUp() { }

    /// <summary>The picture of a button on the controller in use.</summary>
    public virtual string GetGlyph(string aButton) => aButton;

    public virtual bool IsUsingGamepad() => false;

    public virtual void ResetGamepadUsingCursor() { }
}
