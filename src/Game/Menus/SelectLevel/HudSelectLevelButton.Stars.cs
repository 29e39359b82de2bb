using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The achievements of the level: up to three small signs on the children "Stars/Star1" to "Stars/Star3".
public partial class HudSelectLevelButton
{
    /// <summary>From the middle of one star to the next.</summary>
    public float StarDistance = 50;

    private readonly List<AtlasSprite> mStars = [];
    private SceneObject? mStarRow;
    private Vector3 mStarRowPlace;

    private void FindStars()
    {
        mStars.Clear();
        mStarRow = Owner.FindChild("Stars");
        if (mStarRow == null)
            return;
        mStarRowPlace = mStarRow.Transform.LocalPosition;
        mStars.AddRange(mStarRow.GetComponentsInChildren<AtlasSprite>(includeInactive: true));
    }

    /// <summary>A button is as large as the camera of its level wants it, and its stars with it.</summary>
    public override void SetScale()
    {
        base.SetScale();
        if (mStarRow == null)
            return;
        var zoom = mCameraManager.mZoom;
        mStarRow.Transform.LocalScale = new Vector3(zoom, zoom, 1);
        mStarRow.Transform.LocalPosition = mStarRowPlace * new Vector3(zoom, zoom, 1);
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
            star.Transform.LocalPosition = star.Transform.LocalPosition with { X = place++ * StarDistance };
        }
    }
}
