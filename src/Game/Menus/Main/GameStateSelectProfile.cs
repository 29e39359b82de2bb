using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Three players share the game; here they say who they are.</summary>
public class GameStateSelectProfile : GameStateClass
{
    private const int Profiles = 3;

    private readonly List<HudSelectProfileButton> mProfileButtons = [];

    public override void OnLoadState()
    {
        mProfileButtons.Clear();
        for (var profile = 1; profile <= Profiles; profile++)
        {
            if ((mHudManager.GetHudElement<HudSelectProfileButton>($"ButtonProfile{profile}Big")
                ?? mHudManager.GetHudElement<HudSelectProfileButton>($"ButtonProfile{profile}Small")) is { } button)
                mProfileButtons.Add(button);
        }
    }

    public override void StartState()
    {
        base.StartState();
        InitData();
    }

    /// <summary>After any change: who is playing, and how far each has come.</summary>
    internal void InitData()
    {
        mProfileButtons.ForEach(static button => button.InitData());
        // The main menu shows behind the window.
        mHudManager.GetHudElement<HudProgressText>("HudProgressMainMenu")?.UpdateText(false);
    }

    /// <summary>The menu greets another player: its script starts over and its clock is set.</summary>
    internal void ChangePlayer()
    {
        var scripts = LuaModule.GetInstance();
        scripts.EndAllExecutingCutscenes();
        if (World.FindFirst<LuaLoader>() is { LuaToExecute: { } script } loader)
            scripts.StartExecutingLua(script.Name, loader);
        mGameManager.ShowTimeMessage();
        InitData();
    }
}
