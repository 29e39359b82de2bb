using NightShift.Engine;

namespace NightShift.Game;

// The achievements of the level: up to three small signs on the children "Stars/Star1" to "Stars/Star3".
public partial class HudSelectLevelButton
{
    private const float StarDistance = 34;

    private static readonly string[] sIds = ["A", "B", "C"];

    private readonly List<AtlasSprite> mStars = [];

    private void FindStars()
    {
        mStars.Clear();
        if (Owner.FindChild("Stars") is { } stars)
            mStars.AddRange(stars.GetComponentsInChildren<AtlasSprite>(includeInactive: true));
    }

    /// <summary>Those that the level has stand side by side in the middle.</summary>
    public void UpdateStarData()
    {
        var achievements = LogrosModule.GetInstance();
        var known = mUnlocked ? achievements.GetLevelLogrosIDs(mLevelName) : [];
        var count = sIds.Count(known.Contains);
        var place = -(count - 1) / 2f;
        for (var i = 0; i < mStars.Count; i++)
        {
            var star = mStars[i];
            star.Enabled = mIsThisLevelUsed && known.Contains(sIds[i]);
            if (!star.Enabled)
                continue;
            var isDone = achievements.IsLogroUnlockedFull(mLevelName, sIds[i]);
            star.Play(isDone ? "GlobalUnlocked" : achievements.IsLogroHidden(mLevelName, sIds[i]) ? "Unknow" : "GlobalLocked");
            star.Transform.LocalPosition = star.Transform.LocalPosition with { X = place++ * StarDistance * mCameraManager.mZoom };
        }
    }
}
