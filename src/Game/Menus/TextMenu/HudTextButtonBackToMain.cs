using NightShift.Engine;

namespace NightShift.Game;

/// <summary>From the list of levels, which it is a part of, back to the text menu.</summary>
public class HudTextButtonBackToMain : HudActingTextButton
{
    private LogicMainMenu? mLogicMainMenu;

    protected override bool HasSound => true;

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mLogicMainMenu = World.FindFirst<LogicMainMenu>();
    }

    protected override void Act()
    {
        HudTextButtonSelectLevel.RemoveList();
        if (mLogicMainMenu != null)
            mLogicMainMenu.ActivateAll();
    }
}
