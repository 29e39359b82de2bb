namespace NightShift.Game.Tests;

/// <summary>Small levels for Sales.</summary>
internal static class FuraxRoom
{
    /// <summary>An open floor, and a cell at 1,1 that no way leads to.</summary>
    public const string Hall = """
        ################
        #..............#
        #..............#
        #..............#
        ################
        #.##############
        ################
        """;

    /// <summary>Two rooms, with doorways at 7,5 and 7,1.</summary>
    public const string Offices = """
        ##############
        #............#
        #......#.....#
        #......#.....#
        #......#.....#
        #............#
        ##############
        """;

    public static string Intern(string tile) => $"<object template='Characters/Vavove' name='Vavove' tile='{tile}'/>";

    public static string Creature(string kind, string name, string tile, string fields = "") =>
        $"<object template='Characters/Creatures/{kind}' name='{name}' tile='{tile}'><Logic{kind} {fields}/></object>";

    public static string Sales(string tile, string fields = "", string name = "Sales") => Creature("Furax", name, tile, fields);

    public static string Senior(string tile, string fields = "") => Creature("BlackFurax", "Sales", tile, fields);

    public static string Door(string colour, string tile, string fields = "") =>
        $"<object template='Devices/Door' name='{colour}' tile='{tile}'>" +
        $"<LogicDoor mConnectableColor='{colour.ToUpperInvariant()}' InitialOrientation='Right' {fields}/></object>";

    public static string Place(string tile) => $"<object template='Utils/Node' name='Place' tile='{tile}'/>";

    public static LogicFurax Sales(this RoomStage room, string name = "Sales") => room.Get<LogicFurax>(name);

    public static bool IsIn(this LogicFurax furax, int state) => furax.GetCurrentState().mainState == state;

    public static void UntilSalesIsAt(this RoomStage room, int column, int row) =>
        room.Until(() => room.Sales().GetCurrentTile() == room.Tile(column, row), $"it is at {column},{row}");

    public static float SecondsUntil(this RoomStage room, Func<bool> condition, string what)
    {
        var start = Engine.Time.SinceStart;
        room.Until(condition, what);
        return (float)(Engine.Time.SinceStart - start);
    }

    /// <summary>How often it starts an animation of that name within so many seconds.</summary>
    public static int CountShown(this RoomStage room, LogicFurax furax, string animation, float seconds)
    {
        var (sprite, count, last) = (furax.GetComponentInChildren<GraphicsSprite>()!, 0, int.MaxValue);
        for (var frame = 0; frame < seconds * 60; frame++)
        {
            var now = sprite.GetCurrentAnimation().StartsWith(animation) ? sprite.GetCurrentFrame() : int.MaxValue;
            count += now < last ? 1 : 0;
            last = now;
            room.Wait(1 / 60f);
        }
        return count;
    }
}
