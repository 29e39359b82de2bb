using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Loads one of the levels shown. Its picture says whether the level is locked, open or done; below its number stand the
/// level's achievements.
/// </summary>
public partial class HudSelectLevelButton : HudSpriteButton
{
    private const float BlinkTime = 0.25f;

    /// <summary>Within the chapter.</summary>
    public int mLevelNumber = 1;

    /// <summary>On this screen.</summary>
    public int mChapterNumber = 1;

    /// <summary>Of the window in which the levels slide.</summary>
    public float WindowWidth = 1336;

    /// <summary>Farthest way to a side while a finger drags the levels.</summary>
    public float mMaxDisplacement = 300;

    private Renderer[] mParts = [];
    private string mLevelName = "Menu";
    private bool mUnlocked;
    private bool mCompleted;
    private bool mIsLast;
    private bool mActive = true;
    private bool mIsThisLevelUsed = true;
    private float mTimeSinceLastChange;
    private bool mLastAnimationIsNormal = true;

    public override void Initialize()
    {
        mParts = [.. GetComponentsInChildren<Renderer>(includeInactive: true)];
        FindStars();
        base.Initialize();
    }

    /// <summary>Takes the level's state from the profile.</summary>
    public void InitData()
    {
        foreach (var part in mParts)
            part.Enabled = mIsThisLevelUsed;
        if (!mIsThisLevelUsed)
            return;
        var save = DataSaveManager.GetInstance();
        var chapter = GameStateSelectLevel.GetTableChapter(mChapterNumber);
        mLevelName = GameStateSelectLevel.GetLevelName(mChapterNumber, mLevelNumber);
        // Leaving a level loses its checkpoint.
        needConfirmation = !mGameManager.mIsMenuLevel;
        confirmationTextId = mLevelName == Scenes.ActiveName ? "RestartLevel" : "LoadLevel";
        mUnlocked = save.IsLevelUnlocked(chapter, mLevelNumber);
        // A level further on may have been tried out of turn: only the exit counts.
        mCompleted = save.GameEventHappened(LogicTriggerLoadLevel.GetExitEvent(mLevelName));
        if (buttonText != null)
        {
            buttonText.forceText = true;
            buttonText.textToForce = mUnlocked ? $"{mLevelNumber}" : "";
            buttonText.UpdateText(false);
        }
        UpdateStarData();
        ShowNormal();
    }

    /// <summary>The player was here last, or this is as far as he has come.</summary>
    public void SetIsLast(bool aIsLast) => mIsLast = aIsLast;

    public bool IsLastLevelPlayed() => mIsLast;

    public bool IsUnlocked() => mUnlocked;

    public string GetLevelName() => mLevelName;

    /// <summary>The mouse is on it, a finger holds it, or the keys have come to it.</summary>
    public bool IsPointedAt => mIsThisLevelUsed &&
        (SubState == Clicked || (mGameManager.mCursor.IsFocusModeActive ? HasFocus : mActive && IsOverHudElement()));

    /// <summary>Takes touches; not while the levels slide.</summary>
    public void SetActive(bool aActive) => mActive = aActive;

    /// <summary>The chapter shown has such a level.</summary>
    public void SetIsUsed(bool aIsUsed) => mIsThisLevelUsed = CanBeFocused = aIsUsed;

    public bool IsUsed => mIsThisLevelUsed;

    /// <summary>Where it belongs when nothing slides.</summary>
    public Vector2 InitialOffset => mInitOffset;

    public void SetInitialOffset(Vector2 aOffset)
    {
        mInitOffset = aOffset;
        ResetOffset();
    }

    /// <summary>To the side, as far as a finger can drag it.</summary>
    public void MoveButton(float aDisplacement) => ForceMoveButton(Math.Clamp(aDisplacement, -mMaxDisplacement, mMaxDisplacement));

    public void ForceMoveButton(float aDisplacement) => SetPositionOffsetX(mInitOffset.X + aDisplacement);

    public void SetPositionOffsetX(float aOffset)
    {
        positionOffset.X = aOffset;
        RecalculateHudQuad();
    }

    /// <summary>It slides in and out behind the edges of the window.</summary>
    public override void SetPosition()
    {
        base.SetPosition();
        var (middle, reach) = (mHudManager.GetHudCenter().X, WindowWidth / 2 * mCameraManager.mZoom);
        foreach (var part in mParts)
            part.CutSides = (middle - reach, middle + reach);
    }

    public void ResetOffset()
    {
        positionOffset = mInitOffset;
        RecalculateHudQuad();
    }

    public override bool CanClick() => base.CanClick() && mIsThisLevelUsed && mUnlocked;

    public override bool CanBeFocusedNow() => base.CanBeFocusedNow() && mUnlocked;

    public override void ResetLevel()
    {
        base.ResetLevel();
        mTimeSinceLastChange = 0;
        UpdateStarData();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        if (!mHudManager.IsUnselecting())
            InitData();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (SubState == Clicked || (mUnlocked && mActive && mHasTouch) || (SubState == Over && HasFocus))
            return base.UpdateState(ref rHasToForceNewState);
        if (SubState == Normal)
            Blink();
        return ToSub(Normal);
    }

    /// <summary>When all is done, the last level calls for those who want to see the real end.</summary>
    private void Blink()
    {
        if (mLevelName is not ("NivellObstacles4" or "NivellRun2") || DataSaveManager.GetInstance().GetPercentage() < 100)
            return;
        mTimeSinceLastChange += Time.Delta;
        if (mTimeSinceLastChange < BlinkTime)
            return;
        mTimeSinceLastChange = 0;
        SetButtonAnimation(mLastAnimationIsNormal ? "Clicked" : "Normal", mOrientation);
        mLastAnimationIsNormal = !mLastAnimationIsNormal;
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (newState == ToSub(Normal))
            ShowNormal();
    }

    /// <summary>A finger may only want to turn the page: then the sound waits until it is lifted.</summary>
    public override void PlayFX()
    {
        if (!IsTouchedByFinger)
            base.PlayFX();
    }

    private bool IsTouchedByFinger => mClicksInfo[0] is { mHasClickInfo: true, mTouchId: not (ETouchId.None or ETouchId.AButton) };

    protected override void ActOrAsk()
    {
        if (IsTouchedByFinger)
            base.PlayFX();
        if (mUnlocked && mActive && mLevelName != "Menu")
            base.ActOrAsk();
    }

    public override void DoButtonAction() =>
        mGameManager.LoadLevel(mLevelName, LevelMode.REGULAR, mGameManager.LoadLevelFadeOutTimeFromMenu);

    private void ShowNormal()
    {
        mLastAnimationIsNormal = true;
        SetButtonAnimation("Normal", mOrientation);
    }

    /// <summary>The level that is being played stays marked, whatever the mouse or the keys do with its button.</summary>
    public override void SetButtonAnimation(string aAnimation, Orientation8 aOrientation)
    {
        if (mIsLast && !mGameManager.mIsMenuLevel)
            aAnimation = aAnimation == "Normal" ? "Selected" : $"Selected{aAnimation}";
        base.SetButtonAnimation(!mUnlocked ? "NonClickable" : mCompleted ? $"Done{aAnimation}" : aAnimation, aOrientation);
    }
}
