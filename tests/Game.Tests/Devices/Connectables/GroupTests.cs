using static NightShift.Game.Tests.DoorRoom;

namespace NightShift.Game.Tests;

public class GroupTests
{
    [Fact]
    public void A_press_reaches_the_own_colour_where_there_is_power()
    {
        using var room = Build(Red("A"), Red("B", "mStartsDisconnected='true'"), Door("C", "mConnectableColor='BLUE'"));
        room.Do("press A; wait 1");
        room.Get<LogicDoor>("B").PowerOn();
        room.Do("expect A is open and B is shut and C is shut for 1; press A; until A is shut and B is open");
    }

    [Fact]
    public void Devices_without_a_colour_are_no_group()
    {
        using var room = Build(Door("A"), Door("B"));
        room.Do("press A; wait 1; expect A is open and B is shut");
    }

    [Fact]
    public void A_held_button_holds_the_whole_group()
    {
        using var room = Build(Red("A", template: "MemoryDoor"), Red("B", "mConnectableActivationMode='DeactivateWhilePressed'"), Red("C"));
        room.Do("hold A; wait 0.1; expect A is open and B is shut and C is shut and C shows BinaryHover for 3");
        room.Do("release; until A is shut and B is open and not C shows BinaryHover within 2.2");
    }

    [Fact]
    public void A_device_that_was_switched_off_is_in_its_group_again_after_a_fresh_start()
    {
        using var room = Build(Red("A"), Red("B"));
        room.Get<LogicDoor>("B").Disable();
        room.Wait(0.1f);
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        room.Do("press A; until B is open within 0.2");
    }

    [Theory]
    [InlineData("Switch", "<LogicSwitch mConnectableColorA='RED' mSwitchMode='DeactivateSelected'/>")]
    [InlineData("RotationSwitch", "<LogicRotationSwitch mConnectableColorA='RED'/>")]
    [InlineData("RotationSwitch", "<LogicRotationSwitch mConnectableColorB='RED'/>")]
    [InlineData("SensorAlienOpens", "<LogicDetectorSwitchSensor mConnectableColor='RED'/>")]
    [InlineData("Terminal", "<LogicTerminal mConnectableColor='RED'/>")]
    public void Without_the_master_that_only_the_other_version_has_a_device_obeys_its_own_button(string template, string logic)
    {
        using var room = Build(Red("A"), $"<object template='Devices/{template}' tile='6,3'>{logic}<ChallengeFlags Flag='ONLY_REGULAR'/></object>");
        room.Do("refused press A");
        room.Manager.RestartLevelAndChangeFlags();
        room.Do("until the level restarts; expect A is shut; press A; until A is open within 1");
    }

    [Fact]
    public void Without_the_wheel_that_only_the_other_version_has_a_thrower_has_its_own_number_of_flames()
    {
        using var room = Build("""
            <object template='Hazards/FlameThrower' name='Thrower' tile='0,3'>
              <LogicFlameThrower mConnectableColor='RED' InitialOrientation='Right' mInitMaxFlames='2'/>
            </object>
            <object template='Devices/Wheel' tile='6,4'>
              <LogicWheel mConnectableColor='RED' mDefaultValue='4'/><ChallengeFlags Flag='ONLY_REGULAR'/>
            </object>
            """);
        var thrower = room.Get<LogicFlameThrower>("Thrower");
        Assert.Equal(4, thrower.GetValue());
        room.Manager.RestartLevelAndChangeFlags();
        room.Do("until the level restarts");
        Assert.Equal(2, thrower.GetValue());
    }

    [Fact]
    public void A_signal_given_during_the_reset_outlasts_it()
    {
        using var room = Build(Door("A"));
        var door = room.Get<LogicDoor>("A");
        door.PreResetLevel();
        door.ActivateFunction();
        door.PostResetLevel();
        room.Do("until A is open within 0.2");
    }

    [Theory]
    [InlineData("'A': the colour RED has no button, terminal, switch or sensor", "mHudMode='OnlyColor'", "mHudMode='Hide'")]
    [InlineData("'B': the colour RED has a master already, 'A'", "mType='Terminal'", "mType='DetectorSensor'")]
    [InlineData("'B': the colour RED has a master already, 'A'", "mType='Switch'", "mType='Switch'")]
    [InlineData("'B': a door that faces Left needs walls above and below it", "", "InitialOrientation='Left'")]
    public void A_mistake_is_one_line_with_its_place(string mistake, string first, string second)
    {
        using var game = new ShippedGame();
        var scene = LoadedScene.Small(Red("A", first) + Red("B", second), Grid);
        GameManager.GetInstance().DoGameAction(EGameAction.ResetLevelToInitialPosition);
        scene.Play.Play(4);
        Assert.Equal($"scenes/Small.xml(1): {mistake}", Assert.Single(game.TakeFaults()));
    }
}
