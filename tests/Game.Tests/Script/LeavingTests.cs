using NightShift.Engine;
using static NightShift.Game.LogicFurax;

namespace NightShift.Game.Tests;

public sealed class LeavingTests
{
    [Theory]
    [InlineData("Menu", true)]
    [InlineData("rooms/Detour", true)]
    [InlineData("rooms/Detour", false)]
    public void A_level_left_in_the_middle_of_a_dialog_leaves_no_error_about_its_text(string next, bool byThePause)
    {
        using var room = RoomStage.Play("NivellAigua7Simple");
        room.Until(static () => LuaModule.GetInstance().mCurrentTextID == "Lift", "the line about the lift", 90);
        room.Wait(0.5f);
        if (byThePause)
        {
            room.Frames.Press(Key.Escape);
            room.Manager.LoadLevel(next, LevelMode.REGULAR, 0.1f);
        }
        else
            room.Frames.Load(next);
        room.Until(() => Scenes.ActiveName == next && ManagerController.LevelIsLoaded, next);
        room.Wait(3);
        Assert.False(HudManager.GetInstance().IsHudElementActive("HudCutsceneDialogsText"));
    }

    [Theory]
    [InlineData("NivellNegre3", "nothing", false)]
    [InlineData("NivellNegre3", "restart", false)]
    [InlineData("NivellNegre3", "end", true)]
    [InlineData("NivellRun2", "control", true)]
    public void Who_leaves_in_the_middle_of_an_opening_hears_it_again(string level, string before, bool isSeen)
    {
        using var room = RoomStage.Play(level);
        bool IsTold() => LuaModule.GetInstance().IsActiveCutscene($"{level}-Opening_LUA");
        room.Until(IsTold, "the opening begins");
        room.Wait(1);
        if (before == "restart")
        {
            room.Reset(EGameAction.ResetLevelFromPause);
            room.Until(IsTold, "the opening begins again", 1);
        }
        else if (before == "end")
            room.Until(() => !IsTold(), "the opening ends", 60);
        else if (before == "control")
            room.Until(() => room.Manager.mCanControlMainPlayer && IsTold(), "the player may walk, and the script goes on", 60);
        room.Manager.LoadLevel("Menu", LevelMode.REGULAR, 0.1f);
        room.Until(static () => Scenes.ActiveName == "Menu" && ManagerController.LevelIsLoaded, "the menu");
        Assert.Equal(isSeen, room.Manager.GameEventHappened($"Seen {level}-Opening"));
    }

    [Fact]
    public void Whoever_has_got_out_is_not_told_to_start_again()
    {
        using var room = RoomStage.Play("NivellScent");
        room.Do("until he has control within 60");
        room.Get<LogicFurax>("Rep").KillMe();
        room.Wait(1);
        room.Intern.MoveToPosition(World.FindAll<LogicLevelExit>()[0].GetPosition().ToVector2(), true, true);
        room.Until(() => room.Manager.mIsLeavingLevel, "he gets out");
        // The notice of an achievement takes its time.
        LogrosModule.GetInstance().SetLogro("A");
        room.Wait(3);
        Assert.Equal("NivellScent", Scenes.ActiveName);
        Assert.False(HudManager.GetInstance().IsHudElementActive("HudCutsceneDialogsText"));
    }

    [Theory]
    [InlineData("NivellScent", "Rep")]
    [InlineData("NivellDam", "Senior")]
    public void Whoever_runs_after_him_to_the_exit_comes_too_late(string level, string hunter)
    {
        using var room = RoomStage.Play(level);
        room.Do("until he has control within 60");
        var exit = World.FindAll<LogicLevelExit>()[0].GetPosition().ToVector2();
        room.Intern.MoveToPosition(exit, true, true);
        room.Until(() => room.Manager.mIsLeavingLevel, "he gets out");
        var sales = room.Get<LogicFurax>(hunter);
        sales.MoveToPosition(exit, true, true);
        for (var i = 0; i < 60; i++)
        {
            room.Wait(1 / 60f);
            Assert.False(sales.IsIn(LogicFuraxState.Attack));
        }
    }

    [Theory]
    [InlineData("Fulgidus", "Shock")]
    [InlineData("Orbis", "FloorWalk", 1)]
    [InlineData("Parvus", "OverVavove")]
    [InlineData("Spore", "Alert", 3, "<LogicSpore mPatrolNodes='Post'/>")]
    [InlineData("Bestiola", "Transform")]
    public void Nobody_minds_him_once_he_has_got_out(string kind, string deed, int column = 3, string fields = "")
    {
        using var room = RoomStage.Build("""
            ##########
            #...##...#
            ##########
            """, $"""
            <object template='Characters/Vavove' name='Vavove' tile='2,1'/><object template='Triggers/LevelExitLift' tile='3,1'/>
            <object template='Utils/Node' name='Post' tile='7,1'/>
            <object template='Characters/Creatures/{kind}' name='It' tile='7,1'>{fields}</object>
            """);
        room.Do("tap 3,1");
        room.Until(() => room.Manager.mIsLeavingLevel, "he gets out");
        room.Wait(0.4f);
        room.Get<LogicInGame>("It").MoveToPosition(room.PlaceOf(column, 1).ToVector2(), true, true);
        room.Do($"expect not It shows {deed} and Vavove is at 3,1 for 0.9");
    }

    [Fact]
    public void The_last_door_lets_him_out_before_it_closes()
    {
        using var room = RoomStage.Build("""
            ##########
            #........#
            ##########
            """, """
            <object template='Characters/Vavove' name='Vavove' tile='2,1'/><object template='Triggers/LevelExitLift' tile='6,1'/>
            <object template='Devices/Door' name='Last' tile='5,1'><LogicDoor InitialOrientation='Right' mConnectableColor='RED'/></object>
            """);
        room.Do("press Last; until Last is open; tap 6,1; until Vavove is at 5,1; press Last");
        room.Until(() => room.Manager.mIsLeavingLevel, "he gets out");
        room.Do("expect Vavove is at 5,1; until not Last is open; expect Vavove is at 6,1");
    }

    [Fact]
    public void What_he_has_just_earned_still_comes_when_he_has_got_out()
    {
        using var room = RoomStage.Play("NivellRun1");
        room.Do("until he has control within 90; wait 1");
        LuaModule.GetInstance().StartLUA("NivellRun1-Bench");
        room.Wait(0.5f);
        room.Intern.MoveToPosition(World.FindAll<LogicLevelExit>()[0].GetPosition().ToVector2(), true, true);
        room.Until(() => room.Manager.mIsLeavingLevel, "he gets out");
        room.Wait(2);
        Assert.True(DataSaveManager.GetInstance().IsLogroUnlock("NivellRun1_A"));
    }

    // Neither holds him, so he can get out in the middle of it.
    [Theory]
    [InlineData("NivellAigua7Simple", "NivellAigua7Simple-Clock", 0.1f)]
    [InlineData("NivellRun1", "NivellRun1-Hint", 2)]
    public void A_remark_that_is_still_up_as_he_gets_out_does_not_hold_up_what_he_has_earned(string level, string remark, float after)
    {
        using var room = RoomStage.Play(level);
        room.Do("until he has control within 120; wait 1");
        LogrosModule.GetInstance().SetLogro("A");
        LuaModule.GetInstance().StartLUA(remark);
        room.Wait(after);
        Assert.True(LuaModule.GetInstance().IsHudTextActive());
        room.Intern.MoveToPosition(World.FindAll<LogicLevelExit>()[0].GetPosition().ToVector2(), true, true);
        room.Until(() => Scenes.ActiveName != level, "the next level", 40);
    }
}
