using System.Diagnostics;
using NightShift.Engine;

namespace NightShift.Game;

// Once a frame every running script goes on until it ends, waits, jumps or has run a thousand lines.
public partial class LuaModule
{
    private const int MaxLinesPerFrame = 1000;

    /// <summary>Those that run, in the order in which they started; the youngest goes first.</summary>
    private readonly List<Cutscene> mCutscenes = [];
    private readonly List<Cutscene> mCutscenesToAdd = [];
    private readonly List<Cutscene> mCutscenesToRemove = [];

    /// <summary>The script whose line runs. Between frames, the last one that ran.</summary>
    private Cutscene? mCurrentCutsceneExecuting;

    // How the line that has just run wants its script to go on.
    private bool mEndedCutscene;
    private bool mChangeCutscene;
    private bool mChangeCutsceneAndRepeatLastInstruction;

    private bool mForcedUpdate;

    /// <summary>A line may wake a trigger that wants its own script to run at once: that one waits for the next frame.</summary>
    private bool mIsUpdating;

    private bool mIsResetingLevelAndChanginFlags;

    public void NextUpdateIsForced() => mForcedUpdate = true;

    public void UpdateLua()
    {
        if (mIsUpdating)
            return;
        if (!mGameManager.mIsResetingLevel)
            mIsResetingLevelAndChanginFlags = false;
        if (!mGameManager.IsVideoPlaying())
            CancelSkipUntilVideoEnd();
        if (HasToWaitForStreaming())
        {
            mGameManager.UpdateVideoIsLoaded();
            return;
        }
        mTimeSinceLastSkiptimeSinceFrameStart = MathF.Min(mTimeSinceLastSkiptimeSinceFrameStart + Time.Delta, NotSkipTime);
        mForcedUpdate = false;
        mIsUpdating = true;
        for (var i = mCutscenes.Count - 1; i >= 0 && CanExecuteLuaConditions(); i--)
        {
            if (i >= mCutscenes.Count)
                continue;
            var cutscene = mCutscenes[i];
            if (HasToStandStill(cutscene))
                continue;
            Run(cutscene);
            if (mEndedCutscene && i < mCutscenes.Count && mCutscenes[i] == cutscene)
                mCutscenes.RemoveAt(i);
        }
        mIsUpdating = mSkipTime = false;
        AddAndRemoveCutscenes();
        KeepLevelStill();
        mGameManager.UpdateVideoIsLoaded();
    }

    /// <summary>Starts a script after this frame. Answers its id, or -1 when it runs already or does not exist.</summary>
    public int StartExecutingLua(string aLuaToExecute, LogicComponent? aOwner)
    {
        var name = GetCutsceneName(aLuaToExecute);
        if (mGameManager.DisableCutscenesParalelExecution)
            StopExecutingAllLua();
        if (!mCutscenesDictionary.TryGetValue(name, out var cutscene))
        {
            Log.Error($"[ LUA MODULE ] : This LUA doesn't exists!!! - Please add it to the LUAPreloader - {name}");
            return -1;
        }
        if (mCutscenesToAdd.Contains(cutscene) || mCutscenes.Contains(cutscene))
            return -1;
        cutscene.ResetCutscene();
        cutscene.mHoldsLevel = aOwner is LuaTrigger { HoldsLevel: true };
        cutscene.mIsTooLateToTalk = aOwner is LuaTrigger && mGameManager.mIsLeavingLevel;
        mCutscenesToAdd.Add(cutscene);
        return cutscene.mCutsceneID;
    }

    public int StartLUA(string aName) => StartExecutingLua(aName, null);

    /// <summary>Ends the script of that id after this frame.</summary>
    public void StopExecutingLua(int aID)
    {
        foreach (var cutscene in mCutscenes)
        {
            if (cutscene.mCutsceneID != aID)
                continue;
            StopAfterFrame(cutscene);
            return;
        }
    }

    public void StopExecutingAllLua() => mCutscenes.ForEach(StopAfterFrame);

    public void StopLUA(string aName)
    {
        if (FindIn(mCutscenes, aName) is { } cutscene)
            StopAfterFrame(cutscene);
    }

    public void EndAllCutscenesExceptThisOne()
    {
        mCutscenesToAdd.Clear();
        foreach (var cutscene in mCutscenes)
        {
            if (cutscene != mCurrentCutsceneExecuting)
                StopAfterFrame(cutscene);
        }
        mHudCutsceneDialogsText?.SetIsTextEndToTrue();
    }

    /// <summary>It neither runs nor waits to start or to end.</summary>
    public bool HasFinishedCutscene(string aName) => FindIn(mCutscenes, aName) is null &&
        FindIn(mCutscenesToAdd, aName) is null && FindIn(mCutscenesToRemove, aName) is null;

    /// <summary>By the name of its file.</summary>
    public bool IsActiveCutscene(string aName) => FindIn(mCutscenes, aName) is { } cutscene && cutscene.mName == aName;

    public int GetCurrentCutsceneID() => mCurrentCutsceneExecuting?.mCutsceneID ?? -1;

    public bool IsWaitingCondition()
    {
        foreach (var cutscene in mCutscenes)
        {
            if (cutscene.mIsWaitingCondition)
                return true;
        }
        return false;
    }

    public void DebugBreak()
    {
        if (Debugger.IsAttached)
            Debugger.Break();
        mChangeCutscene = true;
    }

    private static Cutscene? FindIn(List<Cutscene> cutscenes, string name)
    {
        var table = GetCutsceneName(name);
        foreach (var cutscene in cutscenes)
        {
            if (cutscene.mName == table)
                return cutscene;
        }
        return null;
    }

    private void StopAfterFrame(Cutscene cutscene)
    {
        if (mGameManager.IsDebugging)
            Log.Info("[ LUA MODULE ] : StopExecutingLua()\n" + new StackTrace(1));
        if (!mCutscenesToRemove.Contains(cutscene))
            mCutscenesToRemove.Add(cutscene);
    }

    /// <summary>After a hitch, and while video or voice are being read, no script goes on and no clock of theirs.</summary>
    private bool HasToWaitForStreaming() =>
        (Time.Delta >= mGameManager.MaxDeltaTimeForUpdates && !mForcedUpdate) ||
        !mGameManager.HasFinishedLoadingVideo() ||
        (IsWaitingForVoice() && !mGameManager.mNeedsToSyncStreaming && mGameManager.IsVideoPlaying());

    private bool IsWaitingForVoice() => mAudioManager.mWaitForVoiceLoading && !mAudioManager.HasFinishedLoadingVoice();

    private bool CanExecuteLuaConditions() => IsSkippingToVideoEnd(mCurrentCutsceneExecuting) || (mGameManager.HasFinishedLoadingVideo() &&
        (!IsWaitingForVoice() || mGameManager.IsVideoPlaying() || mGameManager.mNeedsToSyncStreaming));

    private void Run(Cutscene cutscene)
    {
        mEndedCutscene = mChangeCutscene = mChangeCutsceneAndRepeatLastInstruction = false;
        mCurrentCutsceneExecuting = cutscene;
        if (!IsWaitingForVoice())
            cutscene.currentTime += Time.Delta;
        PlayFxThatAreDue(cutscene);
        if (cutscene.IsWaitingFrameCheckAndReset())
            return;
        for (var lines = 1; CanExecuteLuaConditions() && RunLine(cutscene); lines++)
        {
            if (lines < MaxLinesPerFrame)
                continue;
            if (mGameManager.IsDebugging)
                Log.Warning($" CUTSCENE WAS STUCK!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!!! at {cutscene.mName} " +
                    $"{cutscene.luaCode.GetLabel(cutscene.actualInstruction - 1)} Line: {cutscene.actualInstruction}");
            return;
        }
    }

    /// <summary>True when the next line may run in the same frame.</summary>
    private bool RunLine(Cutscene cutscene)
    {
        var line = cutscene.actualInstruction;
        if (line >= cutscene.luaCode.Length)
        {
            End();
            return false;
        }
        cutscene.mIsWaitingCondition = false;
        if (IsSkippingToVideoEnd(cutscene))
            mHudCutsceneDialogsText?.SetIsTextEndToTrue();
        if (mCameraManager.IsFarViewActive() && HasToLeaveFarViewFirst(cutscene.luaCode.GetCodeString(line)))
            return false;
        var hasFailed = mFunctionCaller.Call(cutscene.luaCode.GetCodeCallInfo(line));
        mGameManager.mError |= hasFailed;
        if (hasFailed && mGameManager.HaltCutsceneOnError)
        {
            Log.Error($" [ LUA Module ] ERROR: An error has ocurred in Cutscene: {cutscene.mName} Forced cutscene End() " +
                $"KeyFrame: {cutscene.luaCode.GetLabel(line)} Line: {line}");
            cutscene.luaCode.Report(line, mFunctionCaller.Mistake);
            End();
            return false;
        }
        // A jump has moved the pointer to its label, so this goes on behind it.
        cutscene.actualInstruction++;
        if (IsSkippingToVideoEnd(cutscene))
            return !mEndedCutscene;
        if (mChangeCutsceneAndRepeatLastInstruction)
            cutscene.actualInstruction--;
        return !mEndedCutscene && !mChangeCutscene && !mChangeCutsceneAndRepeatLastInstruction;
    }

    private void AddAndRemoveCutscenes()
    {
        mCutscenes.AddRange(mCutscenesToAdd);
        mCutscenesToAdd.Clear();
        if (mCutscenesToRemove.Count == 0)
            return;
        var current = mCurrentCutsceneExecuting;
        EndQueued();
        mCurrentCutsceneExecuting = current;
    }

    private void EndQueued()
    {
        for (var i = 0; i < mCutscenesToRemove.Count; i++)
        {
            mCurrentCutsceneExecuting = mCutscenesToRemove[i];
            End();
            mCutscenes.Remove(mCutscenesToRemove[i]);
        }
        mCutscenesToRemove.Clear();
    }
}
