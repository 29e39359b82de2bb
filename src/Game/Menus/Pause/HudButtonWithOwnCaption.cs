namespace NightShift.Game;

/// <summary>A button whose caption names its own place on the screen.</summary>
public abstract class HudButtonWithOwnCaption : HudSpriteButton
{
    private HudText? mCaption;

    public override void Initialize()
    {
        manipulateButtonName = false;
        base.Initialize();
        mCaption = GetComponentInChildren<HudText>(includeInactive: true);
    }

    // As the button's child the caption has just been carried along, away from its place.
    public override void SetPosition()
    {
        base.SetPosition();
        if (mCaption != null && mCaption.IsInitialized())
            mCaption.ForceSetPosition();
    }
}
