using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Small levels for worms.</summary>
internal static class WormRoom
{
    /// <summary>A dead end along row 3, and a cell for the intern at 11,1.</summary>
    public const string Corridor = """
        ##############
        #............#
        ##############
        ###########.##
        ##############
        """;

    /// <summary>A loop round a cell at 4,3.</summary>
    public const string Ring = """
        #########
        #.......#
        #.#####.#
        #.##.##.#
        #.#####.#
        #.......#
        #########
        """;

    public static string Intern(string tile) => $"<object template='Characters/Vavove' name='Vavove' tile='{tile}'/>";

    public static string Worm(string tile, string body, string fields = "", string name = "Worm", string kind = "Vermis") => $"""
        <object template='Characters/Creatures/{kind}' name='{name}' tile='{tile}'>
          <LogicVermis mVermisTailsAndOrientations='{body.Replace(' ', ';')}' {fields}/>
        </object>
        """;

    public static string Door(string tile, string fields = "") =>
        $"<object template='Devices/Door' name='Door' tile='{tile}'><LogicDoor InitialOrientation='Right' {fields}/></object>";

    /// <summary>A worm of four segments, with its head at 5,3 of the corridor.</summary>
    public static RoomStage InCorridor(string objects = "", string fields = "") =>
        RoomStage.Build(Corridor, Intern("11,1") + Worm("5,3", "Right Right Right Right", fields) + objects);

    public static LogicVermis Worm(this RoomStage room) => room.Get<LogicVermis>("Worm");

    /// <summary>The head and then its segments.</summary>
    public static List<LogicInGame> Pieces(this LogicVermis worm) =>
        [worm, .. Enumerable.Range(0, worm.GetTailCount()).Select(worm.GetTail)];

    public static AtlasSprite Sprite(this LogicInGame piece) =>
        piece.Owner.FindChild("GraphicsParent/GraphicsScaler/Graphics")!.GetComponent<AtlasSprite>()!;

    public static bool IsShown(this LogicInGame piece) => piece.Owner.ActiveInHierarchy && piece.Sprite().Enabled;
}
