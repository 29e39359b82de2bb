namespace NightShift.Game;

// A script that wants to move the camera while the player looks at the whole level first brings the player back.
public partial class LuaModule
{
    private bool mHasSetReturnToNormalViewInstruction;

    /// <summary>True while the line has to wait for the glide out of the far view.</summary>
    private bool HasToLeaveFarViewFirst(string line)
    {
        if (!CheckIfCodeLineContainsKeyword(line))
            return false;
        if (!mCameraManager.mFarViewBlocked)
        {
            CheckIfFarViewTransitionEnded(line);
            return true;
        }
        // There is no glide then, and nothing that would end a pause.
        mCameraManager.EndFarView();
        return false;
    }

    /// <summary>Whether it reads like a camera command. A dog that is told to follow somebody moves no camera.</summary>
    public static bool CheckIfCodeLineContainsKeyword(string line) =>
        !Has(line, "TriggerCameraInsteadFollow") && !Has(line, ":Follow(") &&
        (Has(line, "Transition") || (Has(line, "Follow") && !Has(line, "Following")) || Has(line, "CameraSetPosition"));

    private void CheckIfFarViewTransitionEnded(string line)
    {
        if (!mCameraManager.CameraHasFinishedTransition())
            return;
        mHasSetReturnToNormalViewInstruction = !mHasSetReturnToNormalViewInstruction;
        if (!mHasSetReturnToNormalViewInstruction)
            return;
        mGameManager.PauseWithoutMenu(false);
        if (mFunctionCaller.GetObject(FindObjectTransition(line)) is { } target && target != null)
            mCameraManager.ReturnToZoomBeforeFarViewCutscene(target.GetPosition());
        else
            mCameraManager.ReturnToZoomBeforeFarView();
    }

    /// <summary>Whom the line moves the camera to.</summary>
    private static string FindObjectTransition(string line)
    {
        if (Has(line, "CameraSetZoomTransition"))
            return "Vavove";
        var start = 0;
        foreach (var word in (ReadOnlySpan<string>)["Transition", "Follow", "CameraSetPosition"])
        {
            if ((start = Math.Max(0, line.IndexOf(word, StringComparison.Ordinal))) > 0)
                break;
        }
        var open = line.IndexOf('(', start);
        if (open < 0)
            return "";
        var end = line.AsSpan(open + 1).IndexOfAny(')', ',');
        return end < 0 ? line[(open + 1)..] : line.Substring(open + 1, end);
    }

    private static bool Has(string line, string word) => line.Contains(word, StringComparison.Ordinal);
}
