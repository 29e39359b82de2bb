using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Puts something solid on each floor tile that nobody can enter and that is still bare.</summary>
public sealed class PropDressing(ShipPlan plan, TileMapGame map)
{
    private string mLast = "";

    public void Place(List<DressedSpot> wishes)
    {
        foreach (var tile in map.TileList)
        {
            var (x, y) = (tile.mPosX, tile.mPosY);
            if (!plan.IsFloor(x, y))
                continue;
            var wish = wishes.Find(w => (int)w.At.X == x && (int)w.At.Y == y);
            if (wish is not null)
                Stand(wish.Piece, tile);
            else if (tile.mSpecialTileOptions == SpecialTileOptions.NotWalkableNotClickable && !plan.IsTaken(x, y))
                Stand(Choose(x, y), tile);
        }
    }

    private string Choose(int x, int y)
    {
        var theme = plan.ThemeAt(x, y);
        var fitting = DecorCatalogue.OnBlockedFloor.Where(p => p.Themes.Contains(theme) && p.Picture != mLast).ToArray();
        return mLast = fitting[plan.Dice.Pick(x, y, 70, [.. fitting.Select(p => p.Weight)])].Picture;
    }

    private void Stand(string picture, Tile tile)
    {
        if (picture == "")
            return;
        var prop = new SceneObject(picture, map.Owner) { Layer = map.Owner.Layer };
        var sprite = prop.AddComponent<AtlasSprite>();
        sprite.Atlas = SpriteAtlas.Load("props/props");
        sprite.Animation = picture;
        // Like someone who stands a little below the middle of the tile.
        var depth = tile.GetFloorZ() - 0.6f * map.tileHeight - 0.00001f * tile.mPosX;
        prop.Transform.Position = new(tile.mCenterWorldPositon.X, tile.mCenterWorldPositon.Y - 0.12f * map.tileSize.Y, depth);
        if (tile.CanBeWater())
            prop.AddComponent<PropInWater>().Stand(sprite, tile);
    }
}
