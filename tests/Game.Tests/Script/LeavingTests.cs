using NightShift.Engine;

namespace NightShift.Game.Tests;

public sealed class LeavingTests : FirstLevels
{
    [Theory]
    [InlineData("Menu", true)]
    [InlineData("NivellNegre3", true)]
    [InlineData("NivellNegre3", false)]
    public void A_level_left_in_the_middle_of_a_dialog_leaves_no_error_about_its_text(string next, bool byThePause)
    {
        Start("NivellAigua7Simple");
        Play.WaitUntil(static () => LuaModule.GetInstance().mCurrentTextID == "Lift", "the line about the lift", 90);
        Play.Play(0.5f);
        if (byThePause)
        {
            Play.Press(Key.Escape);
            Manager.LoadLevel(next, LevelMode.REGULAR, 0.1f);
        }
        else
            Play.Load(next);
        Play.WaitUntil(() => Scenes.ActiveName == next && ManagerController.LevelIsLoaded, next);
        Play.Play(3);
        Assert.False(HudManager.GetInstance().IsHudElementActive("HudCutsceneDialogsText"));
    }
}
