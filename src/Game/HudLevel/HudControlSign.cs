namespace NightShift.Game;

/// <summary>A sign that the player has no control. It starts unseen, and lies over everything but a menu or a keyed video.</summary>
public abstract class HudControlSign : HudSprite
{
    public override void Initialize()
    {
        base.Initialize();
        SetRendererEnabled(false);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Order = GraphicsZ.MENU_LOADING_SIGN;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetRendererEnabled(false);
    }

    // Else it would flash up whenever a menu closes.
    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        SetRendererEnabled(false);
    }

    public override void Pause()
    {
        base.Pause();
        Order = GraphicsZ.HUD_2;
    }

    public override void Unpause()
    {
        base.Unpause();
        Order = GraphicsZ.MENU_LOADING_SIGN;
    }

    public bool IsActive() => myRenderer is { Enabled: true };

    protected void UpdateSignOrder()
    {
        if (!mGameManager.IsGamePausedAndInMenu())
            Order = IsActive() && mGameManager.IsChromaVideo() ? GraphicsZ.HUD_2 : GraphicsZ.MENU_LOADING_SIGN;
    }
}
