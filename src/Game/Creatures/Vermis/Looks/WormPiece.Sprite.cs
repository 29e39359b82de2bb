using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The piece's own sprite. Walking, it slides with its object. In a turn it goes from stop to stop, one for each frame,
// and tables of five may cut, shift and stretch those frames to fit the neighbours.
internal sealed partial class WormPiece
{
    private const int TableFrames = 5;

    public readonly GraphicsSprite mSprite;
    public readonly GraphicsTileSync mSync;
    public VermisNextAnimationInfo mNextAnimationInfo = new();
    public VermisTailZOrder mCurrentZOrder;
    public bool mIsDoingTurn;
    public bool mTurnAnimationHasTwoParts;
    public bool mUsesTurnStopPositionPerFrame;

    /// <summary>Frames of the running turn; -1 without one.</summary>
    public int mCurrentAnimationNumberOfTurnStopPositions = -1;

    public int mCurrentTurnStopPositionNumber;

    /// <summary>The row by which it is sorted, so that its depth stays the same for a whole step.</summary>
    public float mYReferenceForTurn;

    public float mCurrentYReferenceForTurnDisplacement;
    public float mYToCalculateBPC;

    // A turn writes only the entries it needs; the others stay as the one before left them.
    private readonly float[] mTurnTruncatePercsByFrame = new float[TableFrames];
    private readonly Vector2[] mExtraDisplacements = new Vector2[TableFrames];
    private readonly Vector2[] mCustomSizes = [Vector2.One, Vector2.One, Vector2.One, Vector2.One, Vector2.One];
    private bool mUseTruncate;
    private bool mUseExtraDisplacements;
    private bool mUseCustomSizes;
    private int mLastChangeFrame;
    private Vector2 mTurnStopPositionPerFrame;
    private Vector2 mTurnStopPositionOnce;
    private Action<AtlasSprite, int>? mOnNextFrame;

    /// <summary>The correction that sorts it by its row, wherever in the step it is.</summary>
    public float RowCorrection => mYReferenceForTurn - mYToCalculateBPC;

    public bool IsTruncated() =>
        mSprite.GetCurrentAnimation().Length > 0 && mUseTruncate && EntryOf(mTurnTruncatePercsByFrame, mSprite.GetCurrentFrame()) > 0;

    public void Reset()
    {
        // Only by now is the sprite sure to be initialised.
        mSprite.SetAnimFrameDelegate(mOnNextFrame ??= OnNextFrame);
        mSprite.Transform.LocalPosition = Vector3.Zero;
        mSync.BasePositionCorrectionGraphics = mGraphicsTileSyncInterfaceTransform.BasePositionCorrectionGraphics = 0;
        mIsDoingTurn = mTurnAnimationHasTwoParts = mUseTruncate = false;
        mCurrentYReferenceForTurnDisplacement = 0;
        mCurrentAnimationNumberOfTurnStopPositions = -1;
        mNextAnimationInfo.mSlowFactor = 1;
        HideEffects();
    }

    public void ForceTruncate(OrientationBasic side, params ReadOnlySpan<float> shares)
    {
        mNextAnimationInfo.mUseTruncate = mUseTruncate = true;
        mNextAnimationInfo.mTruncateOrientation = side;
        shares.CopyTo(mTurnTruncatePercsByFrame);
    }

    public void ForceSecondPartTruncate(OrientationBasic side, params ReadOnlySpan<float> shares)
    {
        mNextAnimationInfo.mSecondPartUsesTruncate = true;
        mNextAnimationInfo.mTruncateOrientation = side;
        shares.CopyTo(mTurnTruncatePercsByFrame);
    }

    public void ForceDisplacements(params ReadOnlySpan<(float, float)> shifts)
    {
        mNextAnimationInfo.mUseExtraDisplacements = mUseExtraDisplacements = true;
        Fill(mExtraDisplacements, shifts);
    }

    public void ForceSecondPartDisplacements(params ReadOnlySpan<(float, float)> shifts)
    {
        mNextAnimationInfo.mSecondPartUsesDisplacements = true;
        Fill(mExtraDisplacements, shifts);
    }

    public void ForceCustomSizes(float width, params ReadOnlySpan<float> heights)
    {
        mNextAnimationInfo.mUseCustomSizes = mUseCustomSizes = true;
        FillSizes(width, heights);
    }

    public void ForceSecondPartCustomSizes(float width, params ReadOnlySpan<float> heights)
    {
        mNextAnimationInfo.mSecondPartUsesCustomSizes = true;
        FillSizes(width, heights);
    }

    private void FillSizes(float width, ReadOnlySpan<float> heights)
    {
        for (var i = 0; i < heights.Length; i++)
            mCustomSizes[i] = new Vector2(width, heights[i]);
    }

    private static void Fill(Vector2[] table, ReadOnlySpan<(float X, float Y)> values)
    {
        for (var i = 0; i < values.Length; i++)
            table[i] = new Vector2(values[i].X, values[i].Y);
    }

    /// <summary>A frame beyond a table needs no correction.</summary>
    private static T EntryOf<T>(T[] table, int frame) where T : struct => frame < table.Length ? table[frame] : default;

    /// <summary>Takes over all of the record but its animation. Unless it is a turn, the caller sorts the piece anew.</summary>
    public void Load()
    {
        ref var info = ref mNextAnimationInfo;
        mUseTruncate = info.mUseTruncate;
        mUseExtraDisplacements = info.mUseExtraDisplacements;
        mUseCustomSizes = info.mUseCustomSizes;
        (mIsDoingTurn, mTurnAnimationHasTwoParts, mCurrentZOrder) = (info.mIsDoingTurn, info.mHasTwoParts, info.mPositionType);
        if (info.mBlockMovement)
            mLastChangeFrame = -1;
        Prepare(mSprite);
    }

    public void Prepare(GraphicsSprite sprite)
    {
        sprite.UnTruncate();
        sprite.SetSize(mNextAnimationInfo.mSpriteSize);
        sprite.SetOffset(mNextAnimationInfo.mSpriteOffset);
        sprite.ForceEndAnimation();
    }

    public void Start(GraphicsSprite sprite, string storedName)
    {
        ref var info = ref mNextAnimationInfo;
        sprite.SetAnimation(storedName, info.mAnimationFrame, info.mAnimationOrientation8, info.mLoopReversed, info.mOrientationMode);
    }

    public void Play(string storedName, float skipTime)
    {
        Start(mSprite, storedName);
        // The first frame is stop 0, whichever end the animation starts from.
        mSprite.SkipTime(0);
        mCurrentAnimationNumberOfTurnStopPositions = mIsDoingTurn ? mSprite.GetNumberOfFrames() : -1;
        mCurrentTurnStopPositionNumber = 0;
        mSprite.SkipTime(skipTime);
    }

    private void OnNextFrame(AtlasSprite sprite, int frame)
    {
        if (mUseTruncate && EntryOf(mTurnTruncatePercsByFrame, frame) is > 0 and var share)
            mSprite.Truncate(share, mNextAnimationInfo.mTruncateOrientation);
        else if (mUseTruncate)
            mSprite.UnTruncate();
        if (mUseCustomSizes && frame < TableFrames)
            mSprite.SetSize(mCustomSizes[frame]);
        if (!mIsDoingTurn || frame == mLastChangeFrame)
            return;
        if (frame < mSprite.GetNumberOfFrames())
            mCurrentTurnStopPositionNumber += Math.Abs(mLastChangeFrame - frame);
        mLastChangeFrame = frame;
    }

    public void UpdateTurnStops(float time, float timeOfStep, Tile from, Tile to, Tile fixedStop)
    {
        var frames = mCurrentAnimationNumberOfTurnStopPositions;
        var walked = frames <= 0
            ? time / timeOfStep
            : 0.5f * mCurrentTurnStopPositionNumber / frames + (time >= timeOfStep / 2 ? 0.5f : 0);
        mTurnStopPositionPerFrame = Along(from, to, walked * TileMapElement.TileSize) - mSync.Offset;
        mTurnStopPositionOnce = fixedStop.GetTileCenterWorldPosition() - mSync.Offset;
        if (mUseExtraDisplacements)
            mTurnStopPositionPerFrame += EntryOf(mExtraDisplacements, mSprite.GetCurrentFrame());
    }

    /// <summary>Moves this frame's stop by its entry in a list that is written for facing right.</summary>
    public void ShiftTurnStop(Vector2[] shifts, int firstEntry = 0)
    {
        var shift = EntryOf(shifts, firstEntry + mSprite.GetCurrentFrame());
        if (mNextAnimationInfo.mAnimationOrientation8 != Orientation8.Right)
            shift.X = -shift.X;
        mTurnStopPositionPerFrame += shift;
    }

    public void PlaceSprite()
    {
        if (mIsDoingTurn)
            MoveKeepingDepth(mSprite.Transform, mUsesTurnStopPositionPerFrame ? mTurnStopPositionPerFrame : mTurnStopPositionOnce);
        mYToCalculateBPC = mIsDoingTurn ? mTurnStopPositionPerFrame.Y : mSprite.Transform.Position.Y;
    }

    public static void MoveKeepingDepth(Transform transform, Vector2 position) =>
        transform.Position = position.ToVector3(transform.Position.Z);

    public void TakeYReference(float displacement)
    {
        var position = mSprite.Transform.Position.ToVector2();
        mCurrentYReferenceForTurnDisplacement = displacement;
        mYReferenceForTurn = (TilemapModule.GetInstance().GetTile(position)?.mCenterWorldPositon ?? position).Y + displacement;
    }

    /// <summary>On its way down it is sorted by the row it is about to enter.</summary>
    public void TakeYReference(Orientation8 heading) => TakeYReference(heading == Orientation8.Down ? -TileMapElement.TileSize : 0);

    public void SetZOrder(VermisTailZOrder order)
    {
        mSync.PositionType = mGraphicsTileSyncInterfaceTransform.PositionType = GraphicsZ.PERSONAJES;
        mSprite.Transform.LocalPosition = Vector3.Zero;
        mCurrentZOrder = order;
    }
}
