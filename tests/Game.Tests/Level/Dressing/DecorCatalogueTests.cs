using NightShift.Engine;

namespace NightShift.Game.Tests;

public class DecorCatalogueTests : IDisposable
{
    private readonly ShippedGame mGame = new();

    public void Dispose() => mGame.Dispose();

    [Fact]
    public void Everything_in_the_catalogue_is_drawn_and_each_theme_has_something_for_a_blocked_tile()
    {
        var (walls, props) = (SpriteAtlas.Load("ship/walls")!, SpriteAtlas.Load("props/props")!);
        Assert.All(DecorCatalogue.OnMass, picture => Assert.NotNull(walls.Find(picture)));
        Assert.All(DecorCatalogue.OnWalls, piece => AssertDrawn(piece, walls));
        Assert.All(DecorCatalogue.OnBlockedFloor, piece => AssertDrawn(piece, props));
        Assert.All(Enum.GetValues<ShipTheme>(), theme => Assert.Contains(DecorCatalogue.OnBlockedFloor, piece =>
            piece.Fits(theme) && !piece.LooksLikeDevice && props.Find(piece.Picture) is not null));
    }

    [Fact]
    public void Every_landmark_has_a_picture_of_its_name_and_a_glow_that_can_be_read()
    {
        var names = Directory.GetFiles(Resources.PathOf("sprites/landmarks"), "*.atlas").Select(Path.GetFileNameWithoutExtension);
        Assert.All(names, name => Assert.IsType<Landmark>(Landmark.Find(name!)).GlowAt(default));
        Assert.Equal(2.6f, Landmark.Find("Fridge")!.GlowAt(default)?.Reach);
    }

    private static void AssertDrawn(DecorPiece piece, SpriteAtlas atlas)
    {
        if (atlas.Find(piece.Picture) is null)
            Assert.Equal(piece.Width, Landmark.Find(piece.Picture)?.Width);
    }
}
