/*
 * Draws the elevator's looks from a lower and an upper sprite for the cabin and the same for the
 * rider, each with its own layer, size and cut. FindSprites must run first; Show then puts the
 * cabin's layers and cuts back to a start value and lets the method for the look change what it
 * needs. On a ride above the floor the cuts change on the way, through OnCabinFrame and CutAll.
 * The rider's sprites stay null on all but the normal type, and Play and Fit pass over a null
 * piece.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The cabin and the rider are each drawn twice and cut apart: the lower part lies on the floor, the upper one stands
// among the characters.
public partial class LogicElevator
{
    private enum Look { Idle, IdleDown, IdleUp, FloorToUp, UpToFloor, FloorToDown, DownToFloor, Dead }

    private readonly record struct Piece(GraphicsSprite Sprite, GraphicsTileSync Sync);

    private const string RideDown = "FloorToDownIntern";
    private const string RideUp = "FloorToUpIntern";
    private const string RideEmpty = "DownToFloorEmpty";

    // Width, height and offset in y of the sprites: with nothing above the floor, with the rider on it, and on his way up.
    public Vector3 SmallFrame = new(334.6154f, 169.23077f, -71.15385f);
    /// <summary>
    /// From small to big the height grows by 153.8 and the offset by 76.9, half as much, which
    /// keeps the lower edge of a centred picture in place. Change the two together.
    /// </summary>
    public Vector3 BigFrame = new(334.6154f, 323.07693f, 5.769231f);
    public Vector3 RisingFrame = new(334.6154f, 446.15387f, 67.92308f);
    public Vector3 HighFrame = new(334.6154f, 733.8462f, 211.15385f);

    private GraphicsSprite mSprite = null!;
    private Piece mCabin;
    private Piece mOver;

    /// <summary>Only the normal type has these two.</summary>
    private Piece? mIntern;
    private Piece? mOverIntern;

    private bool RiderIsHuman => mVavove != null && mVavove.mType == InGameType.Vavove;

    private void FindSprites()
    {
        mCabin = FindPiece("GraphicsParent");
        mOver = FindPiece("GraphicsParentOver");
        mSprite = mCabin.Sprite;
        if (mElevatorType != ElevatorType.Normal)
            return;
        mIntern = FindPiece("GraphicsParentIntern");
        mOverIntern = FindPiece("GraphicsParentOverIntern");
        mSprite.SetAnimFrameDelegate(OnCabinFrame);
    }

    private Piece FindPiece(string parent)
    {
        var sprite = Part<GraphicsSprite>(parent + "/GraphicsScaler/Sprite");
        sprite.Owner.Parent!.Transform.Rotation = Quaternion.Identity;
        return new Piece(sprite, Part<GraphicsTileSync>(parent));
    }

    private void DrawTheClone()
    {
        if (mVavove is not LogicClon || SpriteAtlas.Load("devices/lift-clone") is not { } atlas)
            return;
        // Only the rider's sprites change their atlas. The code goes on asking for RideUp and
        // RideDown, so the clone's atlas has to hold animations of the same names.
        foreach (var piece in new[] { mIntern, mOverIntern })
        {
            if (piece?.Sprite.GetSprite() is { } sprite)
                sprite.Atlas = atlas;
        }
    }

    private void SetRideTime(float seconds)
    {
        foreach (var piece in (ReadOnlySpan<Piece?>)[mCabin, mOver, mIntern, mOverIntern])
        {
            piece?.Sprite.SetAnimationTime(RideDown, seconds);
            piece?.Sprite.SetAnimationTime(mElevatorType == ElevatorType.Dead ? RideEmpty : RideUp, seconds);
        }
    }

    private void Show(Look look)
    {
        // Layers and cuts of the previous look must not linger on the cabin, so each look starts
        // from these and sets its own afterwards. The rider's cuts are not reset here: the rides
        // below the floor set them, the rides above get them from OnCabinFrame.
        mCabin.Sync.PositionType = GraphicsZ.GROUND_0;
        mOver.Sync.PositionType = GraphicsZ.PERSONAJES;
        mOver.Sprite.Disable();
        mOver.Sprite.UnTruncate();
        mSprite.UnTruncate();
        switch (look)
        {
            case Look.Idle: ShowAtRest("Idle", false); break;
            case Look.IdleDown: ShowAtRest("IdleDown", mElevatorType != ElevatorType.Normal); break;
            case Look.IdleUp: ShowAtRestAbove(); break;
            case Look.FloorToUp: ShowRideAbove(false, GraphicsZ.PERSONAJES); break;
            case Look.UpToFloor: ShowRideAbove(true, GraphicsZ.ASSETS_CASCO_2); break;
            case Look.FloorToDown: ShowRideDown(); break;
            case Look.DownToFloor: ShowRideFromBelow(); break;
            case Look.Dead: ShowWreck(); break;
        }
        ForceUpdateTileSyncComponents();
    }

    private void ShowAtRest(string animation, bool hasRider)
    {
        SetDownSizeAndOffset(hasRider);
        mSprite.SetAnimation(animation);
        HideInternSprites();
    }

    private void ShowAtRestAbove()
    {
        HideInternSprites();
        mSprite.SetAnimation("IdleUp", true);
        Play(mOver, GraphicsZ.ASSETS_CASCO_2, "IdleUp", true);
        CutAll(SmallFrame, 0);
    }

    private void ShowRideAbove(bool isReversed, GraphicsZ front)
    {
        // One animation serves both ways, as UpToFloor is FloorToUp backwards. Size and cut are
        // not set here, because they depend on the frame.
        mSprite.SetAnimation(RideUp, isReversed);
        Play(mIntern, GraphicsZ.PERSONAJES, RideUp, isReversed);
        Play(mOver, front, RideUp, isReversed);
        Play(mOverIntern, front, RideUp, isReversed);
    }

    private void ShowRideDown()
    {
        mSprite.Enable();
        ShowRideBelow(RideDown, true, false);
        if (mElevatorType == ElevatorType.Dead)
            mCabin.Sync.PositionType = GraphicsZ.PERSONAJES;
    }

    private void ShowRideFromBelow()
    {
        var isEmpty = mElevatorType == ElevatorType.Dead;
        ShowRideBelow(isEmpty ? RideEmpty : RideDown, !isEmpty, true);
    }

    private void ShowRideBelow(string animation, bool hasRider, bool isReversed)
    {
        SetDownSizeAndOffset(hasRider);
        mSprite.SetAnimation(animation, isReversed);
        mOver.Sprite.SetAnimation(animation, isReversed);
        Play(mIntern, GraphicsZ.GROUND_1, RideDown, isReversed);
        // Splits the rider at a tenth of the picture: the lower sprite loses the top 90 percent,
        // the upper one the bottom 10, so together they show him once.
        mIntern?.Sprite.Truncate(0.9f, OrientationBasic.Up);
        Play(mOverIntern, GraphicsZ.PERSONAJES, RideDown, isReversed);
        mOverIntern?.Sprite.Truncate(0.1f, OrientationBasic.Down);
    }

    private void ShowWreck()
    {
        SetDownSizeAndOffset(true);
        Play(mCabin, GraphicsZ.PERSONAJES, "ElevatorDead", false);
    }

    private static void Play(Piece? piece, GraphicsZ layer, string animation, bool isReversed)
    {
        if (piece is not var (sprite, sync))
            return;
        sprite.Enable();
        sync.PositionType = layer;
        sprite.SetAnimation(animation, isReversed);
    }

    private void HideInternSprites()
    {
        mIntern?.Sprite.Disable();
        mOverIntern?.Sprite.Disable();
    }

    private void MoveFrontTo(GraphicsZ layer)
    {
        // Both upper pieces move together, or the rider and the front of the cabin would end up in
        // different layers.
        mOver.Sync.PositionType = layer;
        if (mOverIntern is { } front)
            front.Sync.PositionType = layer;
        ForceUpdateTileSyncComponents();
    }

    private void SetDownSizeAndOffset(bool hasRider)
    {
        // On the normal type the rider has sprites of his own, so the cabin stays small. The other
        // types have none, and the cabin's own frame grows instead.
        var frame = hasRider && mElevatorType != ElevatorType.Normal ? BigFrame : SmallFrame;
        Fit(mCabin, frame);
        // Here the upper sprite sits at offset 0 instead of 5.77; the copy leaves BigFrame itself
        // unchanged.
        Fit(mOver, hasRider && mElevatorType == ElevatorType.OldIntern && !RiderIsHuman ? frame with { Z = 0 } : frame);
        if (!hasRider || !RiderIsHuman)
            return;
        Fit(mIntern, BigFrame);
        Fit(mOverIntern, BigFrame);
    }

    private void OnCabinFrame(AtlasSprite cabin, int frame)
    {
        // Other animations keep the size and cuts that their look has set.
        if (cabin.Current?.Name != RideUp)
            return;
        // Up to frame 7 the upper sprites show the top 30 percent, from 8 to 14 the top 80, and
        // from 15 on nothing, so that the lower ones show the whole picture.
        if (frame <= 7)
            CutAll(RisingFrame, 0.3f);
        else if (frame <= 14)
            CutAll(HighFrame, 0.8f);
        else
            CutAll(SmallFrame, 0);
    }

    /// <summary>The upper sprites show that share of the picture, the lower ones the rest.</summary>
    private void CutAll(Vector3 frame, float upperShare)
    {
        // With an upperShare of 0.3 the lower sprites lose the top 30 percent here, and the upper
        // ones lose the bottom 70 in the next loop. All get the same frame, since the cut edges
        // meet only if size and offset agree.
        foreach (var piece in (ReadOnlySpan<Piece?>)[mCabin, mIntern])
        {
            Fit(piece, frame);
            piece?.Sprite.Truncate(upperShare, OrientationBasic.Up);
        }
        foreach (var piece in (ReadOnlySpan<Piece?>)[mOver, mOverIntern])
        {
            Fit(piece, frame);
            piece?.Sprite.Truncate(1 - upperShare, OrientationBasic.Down);
        }
    }

    private static void Fit(Piece? piece, Vector3 frame)
    {
        if (piece is not var (sprite, _))
            return;
        sprite.SetSize(frame.X, frame.Y);
        sprite.SetOffset(new Vector3(0, frame.Z, 0));
        sprite.ForceUpdateOffset();
    }
}
