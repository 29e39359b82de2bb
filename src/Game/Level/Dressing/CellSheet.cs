using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Lays pictures of one drawing into the cells of a layer, and bakes them. All its pictures have the size of a tile,
/// so they lie on their page in even rows, as the baker needs them.
/// </summary>
public sealed class CellSheet
{
    /// <summary>Pixels by which the content builder repeats the edge of a tile.</summary>
    private const int Border = 2;

    private readonly SpriteAtlas mAtlas;
    private readonly ShipPlan mPlan;
    private readonly TileMapGame mGrid;
    private readonly TileMap mMap;
    private readonly int mHeight;
    private readonly Dictionary<string, int> mIds = [];

    /// <param name="height">0 for floor, 1 for the faces of walls.</param>
    /// <param name="merged">Draws the cells that never change, <paramref name="single"/> the others.</param>
    public CellSheet(SpriteAtlas atlas, ShipPlan plan, int height, Func<Texture, Material> merged, Func<Texture, Material> single)
    {
        (mAtlas, mPlan, mGrid, mHeight) = (atlas, plan, plan.Map, height);
        mMap = new SceneObject(atlas.Name).AddComponent<TileMap>();
        mMap.tileSizeOutput = mGrid.tileSize;
        mMap.tileMapSize = mGrid.tileMapSize;
        mMap.tileHeight = mGrid.tileHeight;
        mMap.numberOfHeightLayers = mGrid.numberOfHeightLayers;
        mMap.numberOfPaintingsLayers = 0;
        mMap.MakeEmptyLayers();
        ReadSheet(merged, single);
    }

    public void Lay(string picture, int x, int y)
    {
        if (!mIds.TryGetValue(picture, out var id))
        {
            Log.Warning($"{mAtlas.Name} has no picture {picture}");
            return;
        }
        mMap.GetLayer(mHeight).GetTileData(x, y)!.id = id;
        // Also a wall has its options in the lowest layer.
        var (floor, tile) = (mMap.GetLayer(0).GetTileData(x, y)!, mGrid.GetTile(x, y)!);
        floor.specialOptions = mPlan.CanTear(x, y) && !tile.CanBeTurnedIntoVoid()
            ? SpecialTileOptions.CanBeTurnedIntoVoid
            : tile.mSpecialTileOptions;
        floor.waterTileOptions = tile.mWaterTileOptions;
    }

    public TileReplacerRule Rule(string picture, string instead, float chance)
    {
        var rule = new TileReplacerRule(instead) { chance = chance };
        rule.active = mIds.TryGetValue(picture, out rule.source.selectedTilesList[0].id)
            && mIds.TryGetValue(instead, out rule.destination.selectedTilesList[0].id);
        return rule;
    }

    public void Strew(TileReplacerSet rules) => rules.Apply(mMap.GetLayer(mHeight), mPlan.Dice);

    /// <summary>Once, when all is laid.</summary>
    /// <param name="deeper">How far behind the depth of its layer it shows.</param>
    public void Bake(float deeper)
    {
        var layer = mMap.GetLayer(mHeight);
        var last = TileLayerUtil.TileToGroup(layer, mPlan.Columns - 1, mPlan.Rows - 1);
        var groups = new Dictionary<TRedrawGroupControlKey, CRedrawGroupControlValue>();
        for (var y = 0; y <= last.y; y++)
        {
            for (var x = 0; x <= last.x; x++)
                groups[new(x, y)] = new(mMap, mGrid, layer, false, -1);
        }
        TileLayerUtil.CheckAndRedrawGroups(groups);
        mGrid.Owner.FindChild($"Graphics/{TileLayerUtil.ContainerName(mHeight == 0, null)}")!.Transform.LocalPosition = new(0, 0, deeper);
        mMap.Owner.Destroy();
    }

    private void ReadSheet(Func<Texture, Material> merged, Func<Texture, Material> single)
    {
        if (mAtlas is not { Pages: [{ } page, ..], Animations: [{ Frames: [var any, ..] }, ..] })
            return;
        mMap.tileSizeTexture = new(any.Width, any.Height);
        mMap.borderSize = new(Border);
        (mMap.materialNoOverlay, mMap.material) = (new(merged(page)), new(single(page)));

        // The page has a margin of its own beyond the border.
        var (across, down) = (any.Width + 2 * Border, any.Height + 2 * Border);
        var margin = new Vector2(any.X % across - Border, -(any.Y % down - Border));
        mMap.materialNoOverlay.MainTextureOffset = mMap.material.MainTextureOffset = margin / new Vector2(page.Width, page.Height);

        mMap.tileset = mMap.Owner.AddComponent<PavekTileset>();
        mMap.tileset.tiles = new PavekTile[mMap.TilesetWidth * mMap.TilesetHeight];
        foreach (var picture in mAtlas.Animations)
        {
            var frame = picture.Frames[0];
            if (frame.Page != 0 || (frame.Width, frame.Height) != (any.Width, any.Height))
            {
                Log.Warning($"{mAtlas.Name}: all pictures must be of one size and fit on one page, but {picture.Name} does not");
                continue;
            }
            var id = mIds[picture.Name] = frame.X / across + frame.Y / down * mMap.TilesetWidth;
            mMap.tileset.tiles[id] = new() { properties = [new() { key = "Picture", value = picture.Name }] };
        }
    }
}
