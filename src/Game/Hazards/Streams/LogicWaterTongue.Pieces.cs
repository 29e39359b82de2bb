/*
 * Keeps what is drawn of the stream in step with its front. LayPart and LayJet take new pieces and
 * enter them in their lists; StretchLastJet lengthens the newest jet, and UpdateJetAndHead also
 * slides the head between two tile centres. At a turn, CheckAndCreateJet closes the jet so far and
 * starts another. All of it reads mNextTileIndex and mCurrentTime, so it must run while the index
 * lies within the path. DisableGraphics gives everything up again.
 */
using System.Numerics;

namespace NightShift.Game;

// What is seen of it: the source, the head, and the parts and jets in between.
public partial class LogicWaterTongue
{
    private readonly List<LogicWaterTonguePart> mWaterTonguePart = [];

    /// <summary>The last one is growing.</summary>
    private readonly List<LogicWaterTongueJet> mWaterTongueJet = [];

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mSpriteHead = null!;

    /// <summary>Where the growing jet begins.</summary>
    private Tile? mCurrentJetTile;

    private LogicWaterTongueJet? LastJet => mWaterTongueJet is [.., var last] ? last : null;

    public void SetTongueStartRotation(Orientation8 aOrientation) => mSprite.Transform.LocalAngles = aOrientation switch
    {
        Orientation8.Up => new Vector3(0, 0, 180),
        Orientation8.Right => new Vector3(0, 0, 90),
        Orientation8.Down => Vector3.Zero,
        Orientation8.Left => new Vector3(0, 0, 270),
        _ => mSprite.Transform.LocalAngles,
    };

    public void UpdateJetAndHead()
    {
        // At index 0 there is no tile behind the front to slide away from.
        if (mNextTileIndex == 0)
            return;
        StretchLastJet();
        SizeHead(Behind.orientation);
        var share = Math.Clamp(mCurrentTime / mExpandTime, 0, 1);
        // At half of mExpandTime the head is midway between the two centres; its depth is -1
        // whatever the tiles say.
        mSpriteHead.Transform.Position = Vector3.Lerp(Behind.Centre, mTilesPath[mNextTileIndex].Centre, share) with { Z = -1 };
    }

    /// <summary>Where the path turns at that entry, it splashes and a new jet begins.</summary>
    /// <param name="aIsRecalculating">The front has jumped over that tile, which has no part yet.</param>
    public void CheckAndCreateJet(int aTileIndex, LogicWaterTonguePart? aTonguePart, bool aIsRecalculating)
    {
        // Entry 0 has none before it to compare ways with.
        if (aTileIndex < 1 || aTileIndex >= mTilesPath.Count)
            return;
        var (from, corner) = (mTilesPath[aTileIndex - 1].orientation, mTilesPath[aTileIndex]);
        if (from == corner.orientation)
            return;
        PlayHitSolid();
        (aIsRecalculating ? LayPart(corner) : aTonguePart)?.SetGiro(from, corner.orientation);
        LogicWaterSplash.CreateNewWaterSplashNormal(corner.Centre, GetReverse(from));
        // Has to come before LayJet, which makes the new jet the last one.
        LastJet?.EndInBend(corner.tile, corner.orientation);
        LayJet(corner, mTilesPath[mNextTileIndex].tile, GetJetDepth(corner.tile))?.BeginAfterBend(corner.tile);
        // From now on StretchLastJet measures from the corner, where the new jet begins.
        mCurrentJetTile = corner.tile;
    }

    /// <summary>The next turn ahead of the front, or the end.</summary>
    public STileOrientation GetLastJetTile()
    {
        // Stops at the first entry whose way differs, which is the corner itself. From index 1 in
        // the ways Up, Up, Up, Left it returns entry 3.
        var last = mNextTileIndex;
        while (last < mTilesPath.Count - 1 && mTilesPath[last].orientation == mTilesPath[mNextTileIndex].orientation)
            last++;
        return mTilesPath[last];
    }

    public void DisableGraphics()
    {
        foreach (var part in mWaterTonguePart)
            part.Disable();
        mWaterTonguePart.Clear();
        if (mIsStartTongue && mWaterTongueJet is [var first, ..])
            first.InitMaterial();
        // Parts vanish at once, but jets are told to run dry. Both lists are emptied, so a second
        // call, from EnterDeactivated after EnterFinalEnd, finds no pieces left.
        foreach (var jet in mWaterTongueJet)
            jet.RunDry();
        mWaterTongueJet.Clear();
        ClearLogicDragged();
        mSprite.Disable();
    }

    private void HideSprites()
    {
        mSpriteHead.Disable();
        mSprite.Disable();
    }

    private LogicWaterTonguePart? LayPart(STileOrientation entry)
    {
        // If no part can be had the result is null and nothing is listed, so callers go on without
        // it.
        if (LogicWaterTonguePart.CreateNewWaterTonguePart(entry.Centre, entry.orientation, false, entry.tile) is not { } part)
            return null;
        part.SetTongue(this);
        mWaterTonguePart.Add(part);
        return part;
    }

    private LogicWaterTongueJet? LayJet(STileOrientation entry, Tile filedUnder, float depth)
    {
        // The place and way come from the entry, but the jet is created with filedUnder as its
        // tile, which may be another one farther along.
        if (LogicWaterTongueJet.CreateNewWaterTongueJet(entry.Centre, entry.orientation, false, filedUnder, depth) is not { } jet)
            return null;
        jet.SetTongue(this);
        mWaterTongueJet.Add(jet);
        return jet;
    }

    /// <summary>That of the run's farthest tile, so that everybody on it stands in front.</summary>
    private float GetJetDepth(Tile start)
    {
        var end = GetLastJetTile().tile;
        // The tile with the greater Y gives the depth: on a run from Y 100 up to Y 300 it is the
        // end, and on the way back down the start.
        return (end.mCenterWorldPositon.Y > start.mCenterWorldPositon.Y ? end : start).GetFloorZ();
    }

    /// <summary>
    /// The share is not clamped here. When TryStep calls this, it is 1 or more, so the jet covers
    /// the tile before the front moves on. EnterExpand sets mCurrentJetTile before it lays the
    /// first jet.
    /// </summary>
    private void StretchLastJet() => LastJet?.UpdateVertices(
        Behind.orientation, mCurrentJetTile!, Behind.tile, mTilesPath[mNextTileIndex].tile, mCurrentTime / mExpandTime);

    private void FaceHead(Orientation8 way)
    {
        SizeHead(way);
        mSpriteHead.SetAnimation("Head", way, false, SpriteNamesOrientationMode.XUpDown);
    }

    private void SizeHead(Orientation8 way) =>
        mSpriteHead.SetSize(way is Orientation8.Up or Orientation8.Down ? new Vector2(246, 326) : new Vector2(326, 246));
}
