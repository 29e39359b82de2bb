using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A sign that the player has no control. It starts unseen, and lies over everything but a menu or a keyed video.</summary>
public abstract class HudControlSign : HudSprite
{
    private LogicFire? mCompanion;

    /// <summary>His companion has died, and the level is about to start again: that is no scene.</summary>
    protected bool IsCompanionDying => mCompanion is { IsDestroyed: false, IsAboutToRestartLevel: true } &&
        !LuaModule.GetInstance().IsHoldingControl();

    public override void Initialize()
    {
        base.Initialize();
        SetRendererEnabled(false);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCompanion = World.FindFirst<LogicFire>(includeInactive: true);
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
