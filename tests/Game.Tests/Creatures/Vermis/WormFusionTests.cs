using NightShift.Engine;
using static NightShift.Game.Tests.WormRoom;

namespace NightShift.Game.Tests;

/// <summary>Two worms.</summary>
public sealed class WormFusionTests
{
    private static RoomStage Pair(
        string tile, string body, string otherTile, string otherBody, string fields = "", string grid = Ring) =>
        RoomStage.Build(grid, Intern("4,3") + Worm(tile, body, fields) + Worm(otherTile, otherBody, name: "Other"));

    [Theory]
    [InlineData("2,5", "Right Up", "6,5", "Left Up", "FusionX")]
    [InlineData("2,5", "Right Up", "7,5", "Up Up", "FusionX")]
    [InlineData("1,1", "Left Left", "1,5", "Left Left", "Fusion")]
    [InlineData("4,5", "Right Right", "7,2", "Up Right", "FusionRightDown")]
    [InlineData("4,1", "Left Left", "1,4", "Down Left", "FusionRightUp")]
    public void Heads_that_meet_become_one_picture_and_a_wall(string tile, string body, string otherTile, string otherBody, string kiss)
    {
        using var room = Pair(tile, body, otherTile, otherBody);
        room.Do("until Worm has fused and Other has fused; wait 4");
        var (worm, other) = (room.Worm(), room.Get<LogicVermis>("Other"));
        Assert.StartsWith(kiss, Assert.Single([worm, other], static head => head.IsShown()).Sprite().Current!.Name);
        Assert.All(worm.Pieces().Concat(other.Pieces()), static piece => Assert.False(piece.GetCurrentTile()!.IsWalkable()));
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void Heads_that_stop_a_tile_apart_in_a_tunnel_both_stay_on_their_bodies()
    {
        using var room = Pair("3,5", "Left Left", "1,3", "Up Up", "mSpeed='400'");
        room.Do("until Worm has fused and Other has fused; wait 2");
        Assert.True(room.Worm().IsShown() && room.Get<LogicVermis>("Other").IsShown());
    }

    [Fact]
    public void A_giant_is_only_an_obstacle()
    {
        using var room = Pair("2,5", "Right Up", "6,5", "Left Up", "mIsGiantVermis='true'");
        room.Do("until Worm is stuck and Other is stuck; expect not script Worm:IsDoingFusion() and not Other has fused for 3");
    }

    [Fact]
    public void Fire_on_one_burns_both_and_frees_the_way()
    {
        using var room = RoomStage.Build(Ring, Intern("4,3") + Worm("2,5", "Right Up") + Worm("6,5", "Left Up", name: "Other")
            + "<object template='Hazards/FlameThrower' tile='4,2'/>");
        room.Do("until Worm has fused and Other has fused; wait 1");
        var tile = room.Worm().GetTail(1).GetCurrentTile()!;
        room.Worm().GetTail(1).OnInsideFlames();
        room.Do("expect Worm is dead and Other is dead; until Worm is gone and Other is gone");
        Assert.True(tile.IsWalkable());
    }

    [Fact]
    public void A_couple_is_a_wall_only_while_it_is_there()
    {
        using var room = Pair("2,5", "Right Up", "6,5", "Left Up");
        room.Do("until Worm has fused and Other has fused; wait 1");
        var tile = room.Worm().GetTail(0).GetCurrentTile()!;
        room.Worm().Disable();
        room.Wait(0.1f);
        Assert.True(tile.IsWalkable());
        room.Worm().Enable();
        room.Wait(0.1f);
        Assert.False(tile.IsWalkable());
    }

    [Fact]
    public void Circuits_under_a_couple_are_found_again()
    {
        using var room = Pair("2,5", "Right Up", "6,5", "Left Up");
        var (circuits, tunnels) = (CircuitVermis.sLevelCircuits.Count, CircuitVermis.sLevelTunnels.Count);
        room.Do("until Worm has fused and Other has fused; wait 1");
        room.Reset(EGameAction.ResetLevelToInitialPosition);
        Assert.Equal((circuits, tunnels), (CircuitVermis.sLevelCircuits.Count, CircuitVermis.sLevelTunnels.Count));
    }

    [Fact]
    public void Water_stays_on_the_tiles_of_a_fusion()
    {
        using var room = Pair("2,5", "Right Up", "6,5", "Left Up", grid: Ring.Replace('.', '~'));
        var tile = room.Tile(2, 5);
        tile.SetFloodedGraphics(1);
        room.Do("until Worm has fused and Other has fused; wait 1");
        Assert.Equal(SpecialTileOptions.BlockedByVermisInLove, tile.GetSpecialTileOptions());
        Assert.True(tile.IsFlooded(false));
    }

    [Fact]
    public void Love_lasts_its_whole_time_every_time()
    {
        using var room = Pair("4,5", "Right Right", "4,1", "Left Left", "mDefaultInLove='true' mPulsarEffectTime='3'");
        const string love = "expect Worm is in love for 1.5; wait 1.6; expect not Worm is in love";
        room.Do(love);
        room.Worm().SetInLove();
        room.Do(love);
        room.Reset();
        room.Do(love);
    }

    [Fact]
    public void Love_ends_with_the_other_worm()
    {
        using var room = Pair("4,5", "Right Right", "4,1", "Left Left", "mDefaultInLove='true' mPulsarEffectTime='0'");
        room.Do("expect Worm is in love for 25");
        room.Get<LogicVermis>("Other").KillMe();
        room.Do("wait 0.1; expect not Worm is in love");
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_heart_goes_with_the_head(bool isTornOut)
    {
        using var room = Pair("2,5", "Right Up Up", "6,5", "Left Up", "mDefaultInLove='true'");
        var worm = room.Worm();
        var heart = Heart(worm);
        room.Do(isTornOut ? "until Worm is in love" : "until Worm has fused");
        Assert.True(heart.Enabled);
        if (isTornOut)
            worm.ForceInsideVoidState();
        else
            worm.StartKillByMultiExplosion();
        room.Do("wait 1");
        Assert.False(heart.Enabled);
    }

    // They come from both ends of the corridor.
    [Fact]
    public void The_hearts_of_a_couple_are_as_far_apart_as_their_heads()
    {
        using var room = RoomStage.Build(Corridor, Intern("11,1") + Worm("2,3", "Right") + Worm("11,3", "Left", name: "Other"));
        room.Do("until Worm has fused and Other has fused; wait 1");
        var (worm, other) = (room.Worm(), room.Get<LogicVermis>("Other"));
        var heads = other.GetPosition().X - worm.GetPosition().X;
        var hearts = Heart(other).Transform.Position.X - Heart(worm).Transform.Position.X;
        Assert.InRange(hearts, 0.9f * heads, heads);
    }

    private static AtlasSprite Heart(LogicVermis worm) =>
        worm.Owner.FindChild("GraphicsParentLove/GraphicsScaler/Graphics")!.GetComponent<AtlasSprite>()!;
}
