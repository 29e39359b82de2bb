using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The button of a device, which floats over it in the level. Many come from one template, so each gets a name of its
/// own to be registered by.
/// </summary>
public class HudElementInGameButton : HudElement
{
    private string mOriginalName = "";
    private bool mHasTakenOriginalName;

    public override void Initialize()
    {
        isMapElement = true;
        base.Initialize();
        if (!mHasTakenOriginalName)
            mOriginalName = Name;
        mHasTakenOriginalName = true;
        Name = $"{mOriginalName}{Owner.Id}";
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        Transform.LocalScale = initialScale;
        mHudManager.ActivateHudElement(this);
    }

    /// <summary>Tells the player that the press does nothing, as where nobody can walk.</summary>
    protected void Refuse(Vector3 place)
    {
        mGameManager.mCursor.ForceCantClick();
        if (mGameManager.mVavove != null)
            mGameManager.mVavove.RefuseWalk(place);
    }
}
