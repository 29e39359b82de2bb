namespace NightShift.Game;

/// <summary>A script that can run: where it stands, its own clock, and what it holds of the game.</summary>
public sealed class Cutscene(string aName, LuaCode aLuaCode, int aCutsceneID)
{
    /// <summary>A sound and when it is due, in seconds since the beat began.</summary>
    public readonly record struct FxToPlayInfo(string mFxName, float mTime);

    /// <summary>Name of its file.</summary>
    public readonly string mName = aName;
    public readonly LuaCode luaCode = aLuaCode;
    public readonly int mCutsceneID = aCutsceneID;

    /// <summary>Seconds it has run. Frames that are too long don't count.</summary>
    public float currentTime;

    /// <summary>Waits in a row count from here.</summary>
    public float lastWaitTime;

    /// <summary>When the beat began.</summary>
    public float frameStartTime;

    /// <summary>The next line.</summary>
    public int actualInstruction;

    /// <summary>Sits out the next frame.</summary>
    public bool flagWaitFrame;

    /// <summary>The wait that goes on began by itself, whatever was before.</summary>
    public bool hasSetTimeNow;

    public int mDisableControlCount;

    /// <summary>While it holds control the level and all other scripts stand still.</summary>
    public bool mHoldsLevel;

    /// <summary>He has got out since it began: it has nothing more to tell.</summary>
    public bool mIsTooLateToTalk;

    public int mTempDisableHudCount;
    public bool mHasBackgroundImageActivated;
    public bool mHasAddedSkipButton;
    public bool mHasAddedSkipButtonIfClicked;
    public bool mHasDoneFollowCamera;
    public bool mIsWaitingCondition;

    /// <summary>Seconds of text that the player skipped in this beat.</summary>
    public float mSkippedTime;

    /// <summary>Seconds that the voice leaves out when this beat ends.</summary>
    public float mVoiceTimeToSkipAfterEndFrame;

    /// <summary>The sounds of a beat ring on in the next one.</summary>
    public bool mIgnoreStopFx;

    /// <summary>Where it goes when the screen or the way of playing changes; empty for nowhere.</summary>
    public string mLabelToReturnIfChangeMode = "";

    public readonly List<FxToPlayInfo> mFxToPlayInfo = [];
    public int mCurrentFxToPlay;

    public bool UsesSkipButton => mHasAddedSkipButton || mHasAddedSkipButtonIfClicked;

    public void ResetCutscene()
    {
        currentTime = lastWaitTime = frameStartTime = mSkippedTime = mVoiceTimeToSkipAfterEndFrame = 0;
        actualInstruction = mDisableControlCount = mTempDisableHudCount = mCurrentFxToPlay = 0;
        flagWaitFrame = hasSetTimeNow = mHasBackgroundImageActivated = mHasAddedSkipButton = mHasAddedSkipButtonIfClicked = false;
        mHasDoneFollowCamera = mIsWaitingCondition = mIgnoreStopFx = mIsTooLateToTalk = false;
        mLabelToReturnIfChangeMode = "";
        mFxToPlayInfo.Clear();
    }

    /// <summary>True once after <see cref="flagWaitFrame"/> was set.</summary>
    public bool IsWaitingFrameCheckAndReset()
    {
        var isWaiting = flagWaitFrame;
        flagWaitFrame = false;
        return isWaiting;
    }

    /// <summary>The line of a label; without such a label, the line at which it stands.</summary>
    public int GetLabelLine(string aLabel) => luaCode.GetLabelLine(aLabel) is var line and >= 0 ? line : actualInstruction;

    public void OnSwitchModeChange()
    {
        if (mLabelToReturnIfChangeMode.Length > 0)
        {
            actualInstruction = GetLabelLine(LuaModule.GetLabelText(mLabelToReturnIfChangeMode));
            hasSetTimeNow = false;
        }
    }
}
