using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Landmarks and props: those that the author asks for, and something solid on each blocked tile that is still bare.</summary>
public sealed class PropDressing(ShipPlan plan, SpriteAtlas props, LightPlan lights)
{
    private readonly List<(SpriteAtlas Atlas, string Picture, Vector2 Place)> mPlaced = [];
    private readonly HashSet<(ShipRoom?, string)> mLandmarksOfRooms = [];
    private string mLast = "";

    /// <summary>Stands on the floor, or hangs where there is a wall. False when there is no such picture.</summary>
    /// <param name="place">Of its middle, in tiles.</param>
    public bool Put(string picture, Vector2 place)
    {
        var tile = ShipPlan.TileAt(place);
        var landmark = Landmark.Find(picture);
        if (landmark is null && (props.Find(picture) is null || plan.IsWall(tile.x, tile.y)))
            return false;
        mPlaced.Add((landmark?.Atlas ?? props, picture, place));
        var half = (landmark?.Width ?? 1) / 2f - 0.25f;
        foreach (var (x, y) in new TileArea(place.X - half, tile.y, place.X + half, tile.y + 1).Tiles())
            plan.Take(x, y);
        if (landmark is null)
            return true;
        mLandmarksOfRooms.Add((plan.RoomAt(tile.x, tile.y), picture));
        if (landmark.GlowAt(place with { Y = place.Y - (plan.IsWall(tile.x, tile.y) ? 1 : 0.3f) }) is { } glow)
            lights.Add(glow);
        return true;
    }

    public void FillBlockedTiles()
    {
        foreach (var (x, y) in plan.Floor)
        {
            if (!IsBare(x, y))
                continue;
            var piece = Choose(x, y);
            Put(mLast = piece.Picture, new(x + piece.Width / 2f, y + 0.5f));
        }
    }

    public void Show(ShipLight light)
    {
        var map = plan.Map;
        foreach (var (atlas, picture, place) in mPlaced)
        {
            var prop = new SceneObject(picture, map.Owner) { Layer = map.Owner.Layer };
            var sprite = prop.AddComponent<AtlasSprite>();
            sprite.Atlas = atlas;
            sprite.Animation = picture;
            if (atlas == props && !DecorCatalogue.Glows(picture))
                sprite.Color = light.OfStandingDecor(place);
            var (x, y) = ShipPlan.TileAt(place);
            var (foot, depth) = plan.IsWall(x, y)
                ? (place, ShipDepths.OnWall(map, y))
                : (place with { Y = place.Y - 0.12f }, ShipDepths.Standing(map, place));
            prop.Transform.Position = new(map.Transform.Position.ToVector2() + foot * map.tileSize, depth);
            if (plan.IsFloor(x, y) && plan.CanFlood(x, y))
                prop.AddComponent<PropInWater>().Stand(sprite, map.GetTile(x, y)!, Landmark.Find(picture)?.Width ?? 1);
        }
    }

    private bool IsBare(int x, int y) => plan.IsFloor(x, y) && plan.IsBlocked(x, y) && !plan.IsTaken(x, y);

    // As wide as there is room for, and the same again only where nothing else fits.
    private DecorPiece Choose(int x, int y)
    {
        var fitting = DecorCatalogue.OnBlockedFloor.Where(piece => Fits(piece, x, y)).GroupBy(piece => piece.Width)
            .MaxBy(alike => alike.Key)!.ToArray();
        if (fitting.Length > 1)
            fitting = [.. fitting.Where(piece => piece.Picture != mLast)];
        return fitting[plan.Dice.Pick(x, y, 70, [.. fitting.Select(piece => piece.Weight)])];
    }

    private bool Fits(DecorPiece piece, int x, int y)
    {
        var theme = plan.ThemeAt(x, y);
        if (!piece.Fits(theme) || (piece.Width > 1 && !IsBare(x + 1, y)) || (piece.LooksLikeDevice && ShipPlan.IsNear(plan.Devices, x, y)))
            return false;
        if (props.Find(piece.Picture) is not null)
            return true;
        // Landmarks are tall and bright: once a room, where they hide nothing. A garden is made of them.
        if (!piece.Themes.Contains(theme) || plan.Devices.Contains(new(x, y + 1))
            || plan.Devices.Contains(new(x + piece.Width - 1, y + 1)))
            return false;
        return theme == ShipTheme.Garden || plan.IsWall(x, y + 1) && !mLandmarksOfRooms.Contains((plan.RoomAt(x, y), piece.Picture));
    }
}
