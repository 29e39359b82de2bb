/*
 * Finds the renderers of a tile by name. The constructor sorts the meshes below "Graphics" once
 * into plates, paintings and walls, so pieces added or renamed later are not found. HandTo gathers
 * the pieces around a breakable wall into two lists, which LogicBreakableTile hides one after the
 * other.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The pictures that single tiles have of their own, so that they can vanish: plates, what lies on them, and walls.</summary>
public sealed class BakedPieces
{
    private readonly ILookup<string, MeshRenderer> mPlates;
    private readonly ILookup<string, MeshRenderer> mPaintings;
    private readonly ILookup<string, MeshRenderer> mWalls;

    public BakedPieces(TileMapGame map)
    {
        // Without a "Graphics" child the lookups are empty, and a lookup answers an unknown name
        // with an empty sequence, not an exception.
        var layers = map.Owner.FindChild("Graphics")?.Children ?? [];
        mPlates = ByName(layers.Where(static layer => layer.Name == "Layer 0"));
        // The first child is skipped by position, not by name. "Layer 0" must therefore come
        // first: anywhere else it would also count as walls, since its name lacks "- 0".
        mPaintings = ByName(layers.Skip(1).Where(IsAtFloorHeight));
        mWalls = ByName(layers.Skip(1).Where(static layer => !IsAtFloorHeight(layer)));
    }

    public MeshRenderer? PlateOf(Tile tile) => mPlates[NameOf(tile)].FirstOrDefault();

    public List<Renderer> PaintingsOf(Tile tile) => [.. mPaintings[NameOf(tile)]];

    /// <summary>Tells a wall what goes when it begins to break, and what goes once it is broken.</summary>
    public void HandTo(LogicBreakableTile wall, Tile tile)
    {
        List<Renderer> atFirst = [], afterwards = [];
        bool Add(int x, int y, bool hasFloorToo = true) =>
            AddIfNearBreakable(TilemapModule.GetInstance().GetTile(tile, x, y), hasFloorToo, atFirst, afterwards);
        Add(0, 0);
        Add(-1, 0);
        var isInRow = Add(1, 0);
        // The tile at (0, 1) gives up its plate and paintings only if the one at (1, 0) is
        // near-breakable too; otherwise just its wall pieces go.
        Add(0, 1, isInRow);
        Add(-1, 1);
        Add(1, 1);
        wall.SetTileGraphics(atFirst, afterwards);
    }

    private bool AddIfNearBreakable(Tile? tile, bool hasFloorToo, List<Renderer> atFirst, List<Renderer> afterwards)
    {
        switch (tile?.GetSpecialTileOptions())
        {
            case SpecialTileOptions.AraneaBreakable or SpecialTileOptions.NearBreakableVoid or SpecialTileOptions.NearBreakableWall:
                atFirst.AddRange(mWalls[NameOf(tile)]);
                if (hasFloorToo)
                    afterwards.AddRange(mPlates[NameOf(tile)].Take(1).Concat(mPaintings[NameOf(tile)]));
                return true;
            case SpecialTileOptions.CanBeTurnedIntoVoid or SpecialTileOptions.NearBreakableCanBeTurnedIntoVoid:
                atFirst.AddRange(mWalls[NameOf(tile)]);
                return false;
            default:
                return false;
        }
    }

    private static bool IsAtFloorHeight(SceneObject layer) => layer.Name.Contains("- 0");

    private static string NameOf(Tile tile) => TileLayerUtil.IndependantTileName(tile.mPosX, tile.mPosY);

    private static ILookup<string, MeshRenderer> ByName(IEnumerable<SceneObject> layers) =>
        layers.SelectMany(static layer => layer.GetComponentsInChildren<MeshRenderer>(includeInactive: true)).ToLookup(static piece => piece.Name);
}
