namespace NightShift.Game.Tests;

/// <summary>A hall of 13 x 7 tiles for guards and swarms, and a cell for the intern at 1,1.</summary>
internal static class GuardRoom
{
    private const string Hall = """
        ###############
        #.............#
        #.............#
        #.............#
        #.............#
        #.............#
        #.............#
        #.............#
        ###############
        #.#############
        ###############
        """;

    public static RoomStage InHall(string objects, string intern = "1,1") => RoomStage.Build(Hall, Intern(intern) + objects);

    public static string Intern(string tile) => $"<object template='Characters/Vavove' name='Vavove' tile='{tile}'/>";

    public static string Guard(string tile, string fields, string name = "Guard") =>
        $"<object template='Characters/Creatures/Soldier' name='{name}' tile='{tile}'><LogicSoldier {fields}/></object>";

    public static string Post(string tile, string facing, string fields = "", string name = "Guard") =>
        Guard(tile, $"mIsDefaultGuardMode='true' InitialOrientation='{facing}' {fields}", name);

    public static string Swarm(string tile, string name = "Temps") => Thing("Characters/Creatures/Parvus", name, tile);

    public static string Node(string name, string tile, string fields = "") =>
        $"<object template='Utils/Node' name='{name}' tile='{tile}'><Node {fields}/></object>";

    public static string Thing(string template, string name, string tile) => $"<object template='{template}' name='{name}' tile='{tile}'/>";

    public static LogicSoldier Guard(this RoomStage room) => room.Get<LogicSoldier>("Guard");

    public static LogicParvus Swarm(this RoomStage room) => room.Get<LogicParvus>("Temps");

    /// <summary>One who was gone for long is updated once more in the frame of the reset, and has left his first state by then.</summary>
    public static void AssertResetBringsBack(this RoomStage room, LogicInGame who)
    {
        room.AssertResetRestoresAll(except: [who.Name + " at"]);
        Assert.False(who.IsDead());
    }

    /// <summary>Also when it is out of the picture.</summary>
    public static void UntilAt(this RoomStage room, LogicInGame who, int column, int row, float seconds = 30) =>
        room.Until(() => who.GetCurrentTile() == room.Tile(column, row), $"{who.Name} is at {column},{row}", seconds);

    public static void UntilState(this RoomStage room, LogicInGame who, int state, float seconds = 30) =>
        room.Until(() => who.GetCurrentState().mainState == state, $"{who.Name} is in state {state}", seconds);
}
