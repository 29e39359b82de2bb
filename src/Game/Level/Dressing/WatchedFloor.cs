using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Marks the floor wherever a guard would notice the intern just now. It only shows what the guards' own rules say, so it
/// follows them as they walk and turn, and the doors and bodies that hide something from them.
/// </summary>
public sealed class WatchedFloor : Component
{
    private const float FadeTime = 0.15f;

    /// <summary>Of each tile: how strongly it shows, and that somebody can stand there.</summary>
    private const int Strength = 0, IsOpen = 1;

    private readonly List<(LogicSoldier Guard, List<Tile> Tiles)> mWatches = [];
    private TileMapGame mMap = null!;
    private TilePos[] mFloor = [];

    /// <summary>How many guards watch each tile of the grid.</summary>
    private int[] mWatchers = [];

    private byte[] mPixels = [];
    private Texture mPicture = null!;
    private Mesh mMesh = null!;
    private int mNext;

    public void Cover(ShipPlan plan, IEnumerable<LogicSoldier> guards, ShipMaterials materials)
    {
        mMap = plan.Map;
        mWatches.AddRange(guards.Select(guard => (guard, new List<Tile>())));
        mFloor = [.. plan.Floor.Where(tile => !plan.IsBlocked(tile.x, tile.y))];
        mWatchers = new int[plan.Columns * plan.Rows];
        mPixels = new byte[4 * mWatchers.Length];
        for (var alpha = 3; alpha < mPixels.Length; alpha += 4)
            mPixels[alpha] = byte.MaxValue;
        foreach (var (x, y) in mFloor)
            mPixels[4 * (x + y * plan.Columns) + IsOpen] = byte.MaxValue;
        mPicture = new("Watched", plan.Columns, plan.Rows, [.. mPixels]) { Repeats = false, IsSmooth = false };
        Lay(materials.Watched(mPicture));
    }

    public bool IsWatched(Tile tile) => mWatchers[tile.mPosX + tile.mPosY * mMap.tileMapSizeX] > 0;

    protected override void OnLateFrame()
    {
        var intern = GameManager.GetInstance().mVavove;
        if (intern == null)
            return;
        // One guard a frame: nobody sees the delay.
        mNext = (mNext + 1) % mWatches.Count;
        var (guard, tiles) = mWatches[mNext];
        Count(tiles, -1);
        guard.FindWatchedTiles(intern, tiles);
        Count(tiles, 1);
        Fade();
    }

    private void Count(List<Tile> tiles, int change)
    {
        foreach (var tile in tiles)
            mWatchers[tile.mPosX + tile.mPosY * mMap.tileMapSizeX] += change;
    }

    private void Fade()
    {
        var step = (int)MathF.Ceiling(byte.MaxValue * Time.Delta / FadeTime);
        var hasChanged = false;
        for (var i = 0; i < mFloor.Length; i++)
        {
            var index = mFloor[i].x + mFloor[i].y * mMap.tileMapSizeX;
            var goal = mWatchers[index] > 0 ? byte.MaxValue : byte.MinValue;
            ref var strength = ref mPixels[4 * index + Strength];
            if (strength == goal)
                continue;
            strength = (byte)(strength < goal ? Math.Min(goal, strength + step) : Math.Max(goal, strength - step));
            hasChanged = true;
            Show(i, strength > 0);
        }
        if (hasChanged)
            mPicture.SetPixels(mPixels);
    }

    private void Lay(Material material)
    {
        mMesh = new("Watched")
        {
            Vertices = [.. mFloor.SelectMany(tile => (Vector2[])[new(0, 0), new(1, 0), new(1, 1), new(0, 1)],
                (tile, corner) => ((new Vector2(tile.x, tile.y) + corner) * mMap.tileSize).ToVector3())],
            Triangles = new int[6 * mFloor.Length],
        };
        var surface = new SceneObject("Watched", mMap.Owner) { Layer = mMap.Owner.Layer };
        surface.Transform.Position = mMap.Transform.Position with { Z = ShipDepths.Watched(mMap) };
        var renderer = surface.AddComponent<MeshRenderer>();
        (renderer.SharedMesh, renderer.SharedMaterial) = (mMesh, material);
    }

    /// <summary>A tile that does not show has triangles without an area, which cost nothing.</summary>
    private void Show(int tile, bool shows)
    {
        var corner = 4 * tile;
        ReadOnlySpan<int> corners = shows ? [corner, corner + 1, corner + 2, corner, corner + 2, corner + 3] : [0, 0, 0, 0, 0, 0];
        corners.CopyTo(mMesh.Triangles.AsSpan(6 * tile));
    }
}
