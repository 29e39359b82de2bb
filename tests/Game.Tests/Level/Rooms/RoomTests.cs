using NightShift.Engine;

namespace NightShift.Game.Tests;

public class RoomTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    private void Play(string objects)
    {
        mGame.AddLevel("Level", """
            <tilemap>
            #####
            #...#
            #...#
            #...#
            #####
            </tilemap>
            """ + objects);
        TestGame.Play("Level");
    }

    private static string Room(string name, string values = "") => $"""
        <object name="{name}" at="415,415"><LogicRoom {values}/><object name="PhysicsParent"><BoxCollider Size="498,498,32"/></object></object>
        """;

    private static LogicBestiola AddBestiola(int x, int y)
    {
        var bestiola = new SceneObject("Bestiola").AddComponent<LogicBestiola>();
        bestiola.Transform.Position = TilemapModule.GetInstance().GetTile(new TilePos(x, y))!.GetTileCenterWorldPosition().ToVector3();
        bestiola.Initialize();
        return bestiola;
    }

    [Fact]
    public void Creatures_get_the_corners_first_one_each()
    {
        Play(Room("Room", """mIsBestiolaTrapAllowed="false" """));
        var room = World.FindFirst<LogicRoom>()!;
        LogicBestiola[] bestiolas = [.. Enumerable.Range(0, 4).Select(_ => AddBestiola(1, 1))];

        string[] given = [.. bestiolas.Select(b => room.AssignTileInRoom(b, true)!.Print())];
        Assert.Equal(["1 1", "1 3", "3 1", "3 3"], given.Order());
        Assert.Equal("1 1", given[0]);

        foreach (var bestiola in bestiolas)
            room.UnAssignTileInRoom(bestiola);
        Assert.False(room.HasAssignedTiles());
    }

    [Fact]
    public void Of_a_group_of_rooms_chance_arms_as_many_as_wanted()
    {
        const string Group = """mStartsWithActivatedBestiolaTrap="true" mBestiolaTrapGroupID="7" mNumberOfBestiolasFormingStartTrap="0" """;
        Play(Room("A", Group) + Room("B", Group) + Room("C", Group)
            + Room("D", """mStartsWithActivatedBestiolaTrap="true" mNumberOfBestiolasFormingStartTrap="0" """));
        var armed = World.FindAll<LogicRoom>().Where(r => r.mStartsWithActivatedBestiolaTrap).Select(r => r.Name).ToList();
        Assert.Equal(2, armed.Count);
        Assert.Contains("D", armed);
    }
}
