/*
 * Records which tile a piece is on and which it heads for, in both directions: from piece to tile
 * and from tile to piece. Hold and Release change the two sides together, and the flight code asks
 * MayHeadFor and IsHeldByAnother before it moves on. Whether a piece takes part depends on
 * mIgnoreOtherTiles and on its rider, so a change of rider also changes the held tiles.
 */
namespace NightShift.Game;

// Who rides a piece, and the tiles that it holds meanwhile: two riders never share one.
public partial class LogicVoidFlyingObject
{
    /// <summary>
    /// Shared by all pieces; each dictionary must agree with the table next to it, so change them
    /// through Hold and Release.
    /// </summary>
    public static readonly Dictionary<LogicVoidFlyingObject, Tile> sVoidTileCurrent = [];
    public static readonly TileTable<LogicVoidFlyingObject> sCurrentVoidTile = [];
    public static readonly Dictionary<LogicVoidFlyingObject, Tile> sVoidTileGoingTo = [];
    public static readonly TileTable<LogicVoidFlyingObject> sGoingToVoidTile = [];

    /// <summary>Where riders are being set down.</summary>
    public static readonly HashSet<Tile> sEndInsideVoidTilesCharacter = [];

    /// <summary>Without a rider it holds no tile and waits for nobody.</summary>
    public bool mIgnoreOtherTiles = true;

    private LogicInGame? mCharacterOnTile;
    /// <summary>
    /// Remembers that the tiles were let go, so that this is not repeated at each new tile.
    /// </summary>
    private bool mHasRemovedTileWhenDisabled;

    private bool MindsOthers => !mIgnoreOtherTiles || mCharacterOnTile != null;

    public LogicInGame? GetCharacterOnTile() => mCharacterOnTile;

    /// <summary>It is free, and not yet far from that tile in at least one direction.</summary>
    public bool IsAvailable(Tile t) => GetCurrentTile() is { } here && IsGoingToVoid() && mCharacterOnTile == null &&
        (Math.Abs(here.mPosX - t.mPosX) < 2 || Math.Abs(here.mPosY - t.mPosY) < 2);

    /// <summary>Whoever rode it before is set down.</summary>
    public void SetCharacterOnTile(LogicInGame? aCharacterOnTile)
    {
        // The old rider is set down even when the new one turns out to be null or unaffected by
        // the void.
        if (mCharacterOnTile != null)
            mCharacterOnTile.ForceOutSideVoid(this, EndVoidMode.WalkableEmptyTile);
        mCharacterOnTile = aCharacterOnTile is { mAffectedByVoid: true } ? aCharacterOnTile : null;
        // A piece that minds others keeps its tiles whoever rides it; any other holds them only
        // for a rider.
        if (!mIgnoreOtherTiles)
            return;
        RemoveFromTileDictionary();
        if (mCharacterOnTile != null)
            HoldOwnTile();
    }

    public void KillCharacterOnTileIfNeeded(bool aInsta)
    {
        if (mCharacterOnTile == null)
            return;
        mCharacterOnTile.KillByVoid(this, aInsta);
        mCharacterOnTile = null;
    }

    /// <summary>
    /// A tile without a breach passes the first test, since null is not false. A piece that minds
    /// others refuses any held tile, even one that it holds itself.
    /// </summary>
    private bool MayHeadFor(Tile tile) => BreachOn(tile)?.IsOpen() != false &&
        (mIgnoreOtherTiles ? !IsHeldByAnother(tile) : !sCurrentVoidTile.Has(tile) && !sGoingToVoidTile.Has(tile));

    private bool IsHeldByAnother(Tile tile) => MindsOthers && (IsAnother(sCurrentVoidTile.At(tile)) || IsAnother(sGoingToVoidTile.At(tile)));

    private bool IsAnother(LogicVoidFlyingObject? piece) => piece != null && piece != this;

    private void UpdateVoidFlyingObjectDictionary(Tile? next)
    {
        if (mVoidTile == null)
            return;
        if (GetCurrentTile() is { } here && (!mIgnoreOtherTiles || (mCharacterOnTile != null && mCharacterOnTile.IsEnabled())))
        {
            Hold(here, sVoidTileCurrent, sCurrentVoidTile);
            // A goal that another piece has already taken is not overwritten; this piece then
            // keeps the hold on its earlier goal.
            if (next is not null && !sGoingToVoidTile.Has(next))
                Hold(next, sVoidTileGoingTo, sGoingToVoidTile);
            mHasRemovedTileWhenDisabled = false;
        }
        else if (!mHasRemovedTileWhenDisabled)
        {
            RemoveFromTileDictionary();
            mHasRemovedTileWhenDisabled = true;
        }
    }

    private void SetTileDictionaryToInitialPosition()
    {
        RemoveFromTileDictionary();
        if (!mIgnoreOtherTiles)
            HoldOwnTile();
    }

    /// <summary>
    /// The tile goes into both pairs, so another piece finds it taken whichever it looks in.
    /// </summary>
    private void HoldOwnTile()
    {
        if (GetCurrentTile() is not { } here)
            return;
        Hold(here, sVoidTileCurrent, sCurrentVoidTile);
        Hold(here, sVoidTileGoingTo, sGoingToVoidTile);
    }

    private void Hold(Tile tile, Dictionary<LogicVoidFlyingObject, Tile> tiles, TileTable<LogicVoidFlyingObject> pieces)
    {
        if (tiles.GetValueOrDefault(this) == tile)
            return;
        // Without this the old tile would go on naming this piece, and nothing would clear it
        // later.
        Release(tiles, pieces);
        (tiles[this], pieces[tile]) = (tile, this);
    }

    private void Release(Dictionary<LogicVoidFlyingObject, Tile> tiles, TileTable<LogicVoidFlyingObject> pieces)
    {
        // Hold overwrites the piece that a tile had before, so the entry may belong to another by
        // now; that is why the piece passes itself along.
        if (tiles.Remove(this, out var tile))
            pieces.RemoveOwn(tile, this);
    }

    private void RemoveFromTileDictionary()
    {
        Release(sVoidTileCurrent, sCurrentVoidTile);
        Release(sVoidTileGoingTo, sGoingToVoidTile);
    }
}
