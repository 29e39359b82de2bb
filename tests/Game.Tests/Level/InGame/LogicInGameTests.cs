using System.Numerics;
using NightShift.Engine;
using static NightShift.Game.Orientation8;

namespace NightShift.Game.Tests;

public class LogicInGameTests : IDisposable
{
    private readonly TestGame mGame = new();

    public void Dispose() => mGame.Dispose();

    private static T Find<T>(string name, bool isGone = false) where T : Component =>
        World.FindAll<T>(includeInactive: isGone).Find(c => c.Name == name)!;

    private static Tile TileAt(int x, int y) => TilemapModule.GetInstance().GetTile(new TilePos(x, y))!;

    private Visitor Play(string logic = "<Visitor/>")
    {
        mGame.AddLevel("Level", """
            <tilemap>
            #######
            #..#..#
            #.....#
            #.#...#
            #######
            </tilemap>
            """ + LevelParts.Character("Visitor", "2,2", logic));
        GameConstants.GetInstance().Default_number_of_directions = 8;
        TestGame.Play("Level");
        return Find<Visitor>("Visitor");
    }

    [Fact]
    public void Only_the_first_cloud_and_the_last_one_matter()
    {
        var visitor = Play();
        var (one, other) = (new LogicGas(), new LogicGas());
        visitor.NotifyExitGas(one, null);
        visitor.NotifyEnterGas(one, null);
        visitor.NotifyEnterGas(one, null);
        visitor.NotifyEnterGas(other, null);
        visitor.NotifyExitGas(one, null);
        Assert.Equal(["gas"], visitor.Told);
        Assert.True(visitor.IsInsideGas());

        visitor.NotifyExitGas(other, null);
        Assert.Equal(["gas", "air"], visitor.Told);
    }

    [Fact]
    public void Inside_a_stream_no_flame_burns_and_none_is_remembered()
    {
        var visitor = Play();
        visitor.mIsInsideWaterTongue = true;
        visitor.NotifyEnterFlame(new LogicFlame(), null);
        visitor.mIsInsideWaterTongue = false;
        Assert.Empty(visitor.Told);
        Assert.False(visitor.IsInsideFlame());
    }

    [Fact]
    public void Objects_without_tables_do_not_notice_hazards()
    {
        var visitor = Play("""<Visitor DoesNotNeedTables="true" mCanBeInsideWater="true"/>""");
        visitor.NotifyEnterGas(new LogicGas(), null);
        visitor.NotifyEnterWaterTongue(new LogicWaterTongue());
        TestGame.Run(2);
        Assert.Empty(visitor.Told);
        Assert.False(visitor.IsInsideWaterTongue());
    }

    // From the tile (2, 2): free on the left, right and above, a wall below.
    [Theory]
    [InlineData(Right, "3 2", "1 2")]
    [InlineData(Left, "1 2", "3 2")]
    [InlineData(Up, "2 3", "3 2")]
    [InlineData(Down, "3 2", "2 3")]
    [InlineData(Default, "3 2", "3 2")]
    public void Who_cannot_go_ahead_or_back_steps_aside(Orientation8 facing, string ahead, string behind)
    {
        var visitor = Play();
        Assert.Equal(ahead, visitor.GetTileForward(TileAt(2, 2), true, facing)!.Print());
        Assert.Equal(behind, visitor.GetTileBackWards(TileAt(2, 2), true, facing)!.Print());
    }

    // A tap on the wall at (3, 3).
    [Theory]
    [InlineData(-0.4f, 0.1f, "2 3")]
    [InlineData(0.4f, 0.1f, "4 3")]
    [InlineData(0.1f, -0.4f, "3 2")]
    [InlineData(-0.1f, 0.4f, "2 3")]
    public void A_tap_on_a_wall_means_the_floor_next_to_it(float x, float y, string tile)
    {
        var visitor = Play();
        var point = TileAt(3, 3).GetTileCenterWorldPosition() + new Vector2(x, y) * TileMapElement.TileSize;
        Assert.Equal(tile, visitor.GetNearestWalkableTile(TileAt(3, 3), point)!.Print());
        Assert.Equal("4 1", visitor.GetNearestWalkableTile(TileAt(4, 1), point)!.Print());
    }

    [Theory]
    [InlineData(UpRight, Up)]
    [InlineData(DownLeft, Down)]
    [InlineData(Left, Left)]
    [InlineData(Default, Right)]
    public void The_end_of_a_walk_turns_the_way_that_was_asked_for_once(Orientation8 asked, Orientation8 faced)
    {
        var visitor = Play();
        visitor.SetLookAtRight();
        visitor.SetLookAtDirectionAfterWalkToPosition(asked);
        visitor.SetDirectionAfterWalkIfNeeded();
        Assert.Equal(faced, visitor.GetOrientation8());

        visitor.SetLookAtRight();
        visitor.SetDirectionAfterWalkIfNeeded();
        Assert.Equal(Right, visitor.GetOrientation8());
    }

    [Theory]
    [InlineData(Up, 0, 1)]
    [InlineData(Right, 1, 0)]
    [InlineData(DownRight, 0.7071f, -0.7071f)]
    [InlineData(Down, 0, -1)]
    [InlineData(Left, -1, 0)]
    [InlineData(Default, -1, 0)]
    public void What_is_made_to_face_left_turns_the_way_it_faces(Orientation8 facing, float x, float y)
    {
        var visitor = Play();
        var part = new SceneObject("Part").Transform;
        visitor.SetRotationFromOrientation(facing, part, null);
        var front = Vector3.Transform(-Vector3.UnitX, part.Rotation);
        Assert.Equal(0, Vector3.Distance(new Vector3(x, y, 0), front), 0.001f);
    }

    [Fact]
    public void Straight_movement_ends_exactly_on_its_goal()
    {
        var visitor = Play();
        var goal = TileAt(4, 2).GetTileCenterWorldPosition();
        var steps = 0;
        while (!visitor.MoveToTargetPositionByDirection(goal, 400, true))
        {
            TestGame.Run(1);
            Assert.True(++steps < 60);
        }
        Assert.Equal(goal, visitor.GetPosition().ToVector2());
        Assert.Equal("4 2", visitor.GetCurrentTile()!.Print());
        Assert.True(steps > 30);
    }

    [Fact]
    public void A_new_start_elsewhere_lasts_until_the_next_reset_unless_it_is_kept()
    {
        var visitor = Play();
        visitor.Reiniciar(TileAt(5, 1).GetTileCenterWorldPosition().ToVector3());
        Assert.Equal("5 1", visitor.GetCurrentTile()!.Print());
        TestGame.Manager.ResetGameObject(visitor);
        Assert.Equal("2 2", visitor.GetCurrentTile()!.Print());

        visitor.ReiniciarSaveNewPosition(TileAt(5, 1).GetTileCenterWorldPosition().ToVector3());
        TestGame.Manager.ResetGameObject(visitor);
        Assert.Equal("5 1", visitor.GetCurrentTile()!.Print());
    }

    [Fact]
    public void An_object_off_the_grid_is_out_of_play_and_the_level_goes_on()
    {
        mGame.AddLevel("Level", """
            <tilemap>
            ###
            #.#
            ###
            </tilemap>
            """ + LevelParts.Character("Lost", "1,1", "<Visitor/>").Replace("tile=\"1,1\"", "at=\"-500,9000\""));
        TestGame.Play("Level");
        Assert.True(Find<Visitor>("Lost", true).IsDead());
        TestGame.Manager.ResetGameObject(Find<Visitor>("Lost", true));
        TestGame.Run(3);
    }

    [Fact]
    public void From_the_void_everyone_returns_to_a_tile_of_their_own()
    {
        var visitor = Play("""<Visitor mAffectedByVoid="true"/>""");
        var piece = new SceneObject("Piece").AddComponent<LogicVoidFlyingObject>();
        piece.mLastTileGoingTo = TileAt(4, 2);
        LogicVoidFlyingObject.sEndInsideVoidTilesCharacter.Clear();

        visitor.mLogicVoidFlyingObject = piece;
        visitor.ForceOutSideVoid(piece, EndVoidMode.WalkableEmptyTile);
        Assert.Equal(["4 2"], LogicVoidFlyingObject.sEndInsideVoidTilesCharacter.Select(t => t.Print()));
        Assert.False(visitor.IsValidTileToGoAfterVoid(TileAt(4, 2)));
        Assert.False(visitor.IsValidTileToGoAfterVoid(TileAt(3, 3)));

        TestGame.RunSeconds(3);
        Assert.Equal("4 2", visitor.GetCurrentTile()!.Print());
        Assert.Empty(LogicVoidFlyingObject.sEndInsideVoidTilesCharacter);
        Assert.False(visitor.IsInsideVoid());
    }
}
