namespace NightShift.Game;

// Most scenes are told once. A scene marks itself as seen when it begins, but that counts for good only when it ends or
// gives control back: who leaves the level before hears it again. Skipped, or broken off by a restart, it is over too.
public partial class LuaModule
{
    /// <summary>What a scene calls its own mark; any other event counts at once.</summary>
    private static string SeenEventOf(Cutscene cutscene) => $"Seen {cutscene.mName[..^ScriptEnding.Length]}";

    public void SetPersistentEventHappened(string aEvent)
    {
        if (mCurrentCutsceneExecuting is { } cutscene && aEvent == SeenEventOf(cutscene))
        {
            cutscene.mIsSeenWhenOver = true;
            mGameManager.SetGameEventHappened(aEvent);
            return;
        }
        mGameManager.SetPersistentEventHappened(aEvent);
    }

    private void CountAsSeen(Cutscene cutscene)
    {
        if (cutscene.mIsSeenWhenOver)
            mGameManager.SetPersistentEventHappened(SeenEventOf(cutscene));
        cutscene.mIsSeenWhenOver = false;
    }

    /// <summary>The level ends, and not by its exit.</summary>
    private void ForgetHalfSeenScenes()
    {
        foreach (var cutscene in mCutscenes)
            cutscene.mIsSeenWhenOver = false;
    }
}
