using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// For looking at the dressing without a game: now and then it floods all that can flood, tears out the floor that can tear
/// and breaks the walls that can break, and then puts it all back.
/// </summary>
public sealed class HazardPreview : Component
{
    private const float RisingSeconds = 0.5f;

    /// <summary>How long the ship stays whole, and then how long it stays wrecked.</summary>
    public float Seconds = 2;

    private TileMapGame mMap = null!;
    private float mTime;
    private bool mIsWrecked;

    protected override void OnCreated() => mMap = World.FindFirst<TileMapGame>()!;

    protected override void OnFrame()
    {
        mTime = (mTime + Time.Delta) % (2 * Seconds);
        var level = Math.Clamp((mTime - Seconds) / RisingSeconds, 0, 1);
        if (mIsWrecked != level > 0)
            Wreck(mIsWrecked = level > 0);
        foreach (var tile in mMap.TileList)
            tile.SetFloodedGraphics(tile.CanBeWater() && !tile.IsVoid(false) ? level : 0);
        foreach (var tile in mMap.TileList)
            tile.RecheckPasilloFlooded();
    }

    private void Wreck(bool isWrecked)
    {
        var pieces = mMap.Owner.FindChild("Graphics")!.GetComponentsInChildren<Renderer>().ToLookup(piece => piece.Name);
        foreach (var tile in mMap.TileList)
        {
            if (tile.CanBeBreaked())
                tile.SetTileInformation(isWrecked ? ETileInformation.WALKABLE : ETileInformation.WALL);
            else if (!tile.CanBeTurnedIntoVoid() && tile.GetSpecialTileOptions() != SpecialTileOptions.NearBreakableWall)
                continue;
            tile.SetIsTemporaryVoid(isWrecked);
            foreach (var piece in pieces[TileLayerUtil.IndependantTileName(tile.mPosX, tile.mPosY)])
                piece.Enabled = !isWrecked;
        }
    }
}
