namespace NightShift.Game.Tests;

/// <summary>Two corridors with three gaps between them, for the doors "A", "B" and "C" from left to right.</summary>
internal static class DoorRoom
{
    public const string Grid = """
        #########
        #~~~~~~~#
        ##.#.#.##
        #.......#
        #########
        """;

    public static RoomStage Build(params string[] objects) =>
        RoomStage.Build(Grid, """<object template="Characters/Vavove" name="Vavove" tile="4,1"/>""" + string.Concat(objects));

    public static string Door(string name, string values = "", string template = "Door", string logic = "LogicDoor") =>
        $"""<object template="Devices/{template}" name="{name}" tile="{2 + 2 * (name[0] - 'A')},2"><{logic} {values}/></object>""";

    public static string Red(string name, string values = "", string template = "Door") =>
        Door(name, $"mConnectableColor='RED' {values}", template);

    public static void UntilState(this RoomStage room, string name, int state, float seconds = 1)
    {
        var door = room.Get<LogicDoor>(name);
        room.Until(() => door.GetCurrentState().mainState == state, $"{name} is in state {state}", seconds);
    }
}
