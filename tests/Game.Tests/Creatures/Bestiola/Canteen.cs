namespace NightShift.Game.Tests;

/// <summary>What the rooms of the tongue creature's tests are furnished with.</summary>
internal static class Canteen
{
    public const string Stays = "mIdleAreaTileDistance='0'";

    public static string Catering(string tile, string fields = "", string name = "A") =>
        Thing("Characters/Creatures/Bestiola", name, tile, $"<LogicBestiola {fields}/>");

    public static string Thing(string template, string name, string tile, string inside = "") =>
        $"<object template='{template}' name='{name}' tile='{tile}'>{inside}</object>";

    public static string SideDoor(string tile, bool isOpen = false) =>
        Thing("Devices/Door", "Door", tile,
            $"<LogicDoor mConnectableColor='RED' InitialOrientation='Right' mDefaultNotActivated='{(isOpen ? "false" : "true")}'/>");

    public static LogicBestiola Catering(this RoomStage room, string name = "A") => room.Get<LogicBestiola>(name);

    public static void UntilIn(this RoomStage room, int state, float seconds = 10, string name = "A")
    {
        var creature = room.Catering(name);
        room.Until(() => creature.GetCurrentState().mainState == state, $"{name} is in state {state}", seconds);
    }
}
