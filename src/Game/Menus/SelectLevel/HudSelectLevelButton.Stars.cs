using NightShift.Engine;

namespace NightShift.Game;

// The achievements of the level: up to three small signs on the children "Stars/Star1" to "Stars/Star3".
public partial class HudSelectLevelButton
{
    /// <summary>From the middle of one star to the next.</summary>
    public float StarDistance = 50;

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
        var place = -(known.Count - 1) / 2f;
        for (var i = 0; i < mStars.Count; i++)
        {
            var (star, id) = (mStars[i], LogrosModule.Ids[i]);
            star.Enabled = mIsThisLevelUsed && known.Contains(id);
            if (!star.Enabled)
                continue;
            var isDone = achievements.IsLogroUnlockedFull(mLevelName, id);
            star.Play(isDone ? "GlobalUnlocked" : achievements.IsLogroHidden(mLevelName, id) ? "Unknow" : "GlobalLocked");
            star.Transform.LocalPosition = star.Transform.LocalPosition with { X = place++ * StarDistance * mCameraManager.mZoom };
        }
    }
}
