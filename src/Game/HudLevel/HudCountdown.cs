using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A clock that scripts set and ask. What happens at 00:00 is up to them.</summary>
public class HudCountdown : HudSpriteWithBackground
{
    public sealed class HudCountdownState : LogicState
    {
        public const int Countdown = 2;
        public const int EndCountdown = 3;
    }

    private static readonly Vector2 sTextSize = new(250, 100);

    /// <summary>The room that it takes at the edge of the screen.</summary>
    public Vector2 mBackgroundMaxSizeIfBoxNotUsed = new(1000, 200);

    public TextAnchor mAnchor = TextAnchor.UpperLeft;
    public TextAlignment mTextAlignment = TextAlignment.Left;

    /// <summary>Seconds left. They outlive a death.</summary>
    public float mCurrentTime;

    private DialogText mDialogText = null!;
    private TextMesh mTextMesh = null!;
    private bool mCountdownPaused;

    /// <summary>The whole seconds that the text shows.</summary>
    private int? mShownSeconds;

    public override void Initialize()
    {
        mDialogText = Part<DialogText>("BocadilloText");
        mTextMesh = mDialogText.GetTextMesh();
        base.Initialize();
        SetAnchorAndAlignment();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mCountdownPaused = false;
        mGameManager.SetHasToActivateCountdownHudElementOnInitPlayingState(false);
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mShownSeconds = null;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        isTouchable = false;
        SetNewFont();
    }

    public void SetCountdown(float aTime)
    {
        mCountdownPaused = false;
        mCurrentTime = aTime;
        mGameManager.SetHasToActivateCountdownHudElementOnInitPlayingState(true);
        SetNewState(To(HudCountdownState.Countdown));
    }

    public void PauseCountdown() => mCountdownPaused = true;

    public void ResumeCountdown() => mCountdownPaused = false;

    public void FinishCountdown()
    {
        mGameManager.SetHasToActivateCountdownHudElementOnInitPlayingState(false);
        SetNewState(To(HudCountdownState.EndCountdown));
    }

    public bool HasFinishedCountdown() => SubState == HudCountdownState.EndCountdown;

    public float GetCountdown() => mCurrentTime;

    public bool TimeLeftIsLessOrEqualThan(float aTime) => mCurrentTime <= aTime;

    public void UpdateCountdownText(bool aForce)
    {
        var seconds = (int)MathF.Ceiling(mCurrentTime);
        if (seconds == mShownSeconds && !aForce)
            return;
        mShownSeconds = seconds;
        mDialogText.SetText($"{seconds / 60:00}:{seconds % 60:00}");
        mDialogText.ForceFillText();
        // Once it has been away, the box takes its turn before the clock: without this it would be empty for a frame.
        mDialogText.UpdateNow();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        SetMeshPositionDependingOnLanguage();
        UpdateCountdownText(true);
        SetScale();
    }

    // The text box forgets its text when the font changes.
    public override void UpdateTextAfterChangeFont() => mShownSeconds = null;

    public override void RecalculateHudQuad()
    {
        base.RecalculateHudQuad();
        mDialogText.SetDialogsMaxSize(GetTextDialogMaxSize());
    }

    public override void SetScale()
    {
        base.SetScale();
        mDialogText.Transform.LocalScale = new Vector3(mCameraManager.mZoom, mCameraManager.mZoom, 1);
    }

    public override void RecalculateGraphicDimensions() =>
        graphicDimensions = mBackgroundMaxSizeIfBoxNotUsed * CameraManager.GetInstance().mZoom;

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        HideText();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        HideText();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(HudCountdownState.Countdown, HudCountdownState.EndCountdown);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (IsEnabled())
            UpdateShowAnimation();
        return SubState switch
        {
            LogicState.Idle => To(HudCountdownState.Countdown),
            HudCountdownState.Countdown => UpdateCountdown(),
            _ => currentState,
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.subState)
        {
            case LogicState.Deactivated: EnterDeactivated(); break;
            case HudCountdownState.Countdown: ShowTime(); break;
            case HudCountdownState.EndCountdown: EnterEndCountdown(); break;
        }
    }

    /// <summary>It is his time: none of it passes while he is dead, or while a scene or a hint holds the controls.</summary>
    private bool IsRunning => !LuaModule.GetInstance().IsHoldingControl()
        && (mGameManager.mVavove == null || !mGameManager.mVavove.IsDead());

    private StatePair UpdateCountdown()
    {
        if (!mCountdownPaused && IsRunning)
        {
            mCurrentTime -= Time.Delta;
            if (mCurrentTime <= 0)
                return To(HudCountdownState.EndCountdown);
        }
        UpdateCountdownText(false);
        return currentState;
    }

    private void EnterEndCountdown()
    {
        mCurrentTime = 0;
        ShowTime();
    }

    private void EnterDeactivated()
    {
        HideText();
        mSprite.Disable();
        mSpriteUnder?.Disable();
    }

    private void ShowTime()
    {
        if (!mDialogText.IsEnabled())
            mDialogText.Enable();
        mSprite.Enable();
        mSpriteUnder?.Enable();
        UpdateCountdownText(false);
    }

    private void HideText()
    {
        mDialogText.Disable();
        mShownSeconds = null;
    }

    private Vector2 GetTextDialogMaxSize() => sTextSize * mCameraManager.mZoom;

    private void SetAnchorAndAlignment()
    {
        var side = new Vector2((int)mAnchor % 3 - 1, 1 - (int)mAnchor / 3);
        mTextMesh.Transform.LocalPosition = (side * GetTextDialogMaxSize() / 2 - new Vector2(0, 10)).ToVector3();
        mTextMesh.Anchor = mAnchor;
        mTextMesh.Alignment = mTextAlignment;
    }

    private void SetMeshPositionDependingOnLanguage()
    {
        var (size, y) = TextModule.GetInstance().mSelectedLanguage switch
        {
            Language.Russian or Language.Japanese or Language.Polish => (1.55f, -4),
            Language.SimplifiedChinese => (1.7f, -6),
            Language.Korean => (1.8f, -3),
            _ => (2f, -8),
        };
        mDialogText.SetFontSize(size);
        mTextMesh.Transform.LocalPosition = new Vector3(0, y, 0);
    }
}
