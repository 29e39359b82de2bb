/*
 * Carries a worm from walking to standing still and back. TileIsBlocked finds an obstacle,
 * SetBlockOnceReached records its reason, and PrepareBlock picks the share of the step at which to
 * stop, or for some reasons stops at once. SetBlocked then halts the head and the segments, and
 * CheckBlocked watches the reason until SetUnBlocked lets the worm go on. Both phases share
 * mBlockReason, which must be set before SetBlocked, since that only shows the reason passed to
 * it.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Stopping and going on. A block is asked for first, and takes effect at the start or in the middle of the step.
public partial class LogicVermis
{
    private const float TailColliderRadius = 55;

    public float mColliderRadium = 75;
    public float mColliderRadiumWhenBlocked = 20;

    /// <summary>Seconds that the way must stay free before it goes on.</summary>
    public float mTimeUnBlockedToContinue = 0.25f;

    public bool mBlocked;
    public bool mTailsArePaused;

    private VermisBlockedReason mBlockReason;
    private bool mHasToBlockOnceWalkPercReached;
    private float mWalkTilePercForBlock;
    private float mCurrentTimeUnBlocked;

    /// <summary>It stopped before it showed the new step.</summary>
    private bool mHasToSetAnimationsIfUnBlocked;

    /// <summary>The final boss has a door ahead that will be its end.</summary>
    private bool mHasToKillOnceBlocked;

    private int layerMaskCharacter;
    private int layerMaskBlockedCharacter;

    public bool IsBlocked() => mBlocked;

    public bool IsBlockedOrHasTo() => mBlocked || mHasToBlockOnceWalkPercReached;

    public int GetLayerMaskBlockedCharacter() => layerMaskBlockedCharacter;

    public override bool NoNeedToFear() => mBlocked && mBlockReason
        is VermisBlockedReason.Wall or VermisBlockedReason.Door or VermisBlockedReason.VermisTail or VermisBlockedReason.Fusion;

    private bool IsBlockPending(VermisBlockedReason reason) => mHasToBlockOnceWalkPercReached && mBlockReason == reason;

    /// <summary>Not only a question: worms that meet here become partners, and the final boss is doomed by a door.</summary>
    public bool TileIsBlocked(Tile t, out VermisBlockedReason oReason, bool aIgnoreFusion, bool aIgnoreMyBody)
    {
        // Asked first, because a partner's body on the tile must not count as an obstacle. A
        // closed door or a wall still comes before the fusion in the result.
        var fuses = !IsDoingFusion() && !aIgnoreFusion && HasToFusion(t);
        var radius = mPhysicsTileSyncInterface?.GetMainSphereRadius() ?? 0;
        if (!fuses && IsOccupiedByVermis(t, aIgnoreMyBody, true))
        {
            // The worm's own head is left out of the search: the tile asked about can be its next
            // one, which would then count as taken by itself.
            oReason = VermisBlockedReason.VermisTail;
        }
        else if (mTileZoneController.IsClosedOrClosingDoorTile(t))
        {
            oReason = VermisBlockedReason.Door;
            // This method never lowers the flag. PrepareBlock reads it to choose between the
            // boss's end and an ordinary wait at the door.
            mHasToKillOnceBlocked |= mIsFinalBoss && mTileZoneController.GetDoor(t)!.mType != InGameType.SystemDoor;
        }
        else if (mGameManager.CheckSphere(t, t.GetTileCenterWorldPosition().ToVector3(), radius, mGameManager.LayerMaskWallsAndHoles))
        {
            // A wall or hole met here is reported as a door, so that CheckBlocked keeps testing
            // the tile and can let the worm go on; the reason Wall gets no such test.
            oReason = VermisBlockedReason.Door;
        }
        else
        {
            oReason = fuses ? VermisBlockedReason.Fusion : VermisBlockedReason.None;
        }
        return oReason != VermisBlockedReason.None;
    }

    public void CheckIfCurrentTileIsBlocked()
    {
        if (!IsDoingFusion() && TileIsBlocked(mTilesPath[0], out var reason, false, false))
            SetBlockOnceReached(true, reason);
    }

    public void SetBlockOnceReached(bool aHasToBlockOnceWalkPercReached, VermisBlockedReason aBlockReason)
    {
        // A pending fusion outlasts every later request, also one that would withdraw the block.
        if (IsBlockPending(VermisBlockedReason.Fusion))
            return;
        mBlockReason = aBlockReason;
        mHasToBlockOnceWalkPercReached = aHasToBlockOnceWalkPercReached;
        if (aHasToBlockOnceWalkPercReached)
            PrepareBlock();
        else
            mWalkTilePercForBlock = 0;
        // Comes after PrepareBlock, which may just have set the flag: a giant final boss must not
        // lose its form through a block.
        if (mIsGiantVermis && mIsFinalBoss)
            mHasToUntransform = false;
    }

    private void PrepareBlock()
    {
        switch (mBlockReason)
        {
            // The order of the cases counts: a final boss at a door that does not doom it passes
            // this one and waits like any other worm.
            case VermisBlockedReason.Wall or VermisBlockedReason.VermisTail when mIsFinalBoss:
            case VermisBlockedReason.Door when mIsFinalBoss && mHasToKillOnceBlocked:
                StartKillByMultiExplosion();
                break;
            case VermisBlockedReason.Wall or VermisBlockedReason.VermisTail:
                StopAt(0);
                mHasToUntransform = true;
                break;
            case VermisBlockedReason.Door:
                // A door in a side wall is thin, and stands in the middle of its tile.
                StopAt(mTilesPath[0].mPosX != mTilesPath[1].mPosX ? 0.5f : 0);
                mHasToUntransform = true;
                break;
            case VermisBlockedReason.Fusion:
                StopAt(0.5f);
                mHasToUntransform = true;
                break;
            case VermisBlockedReason.Attack:
                StopAt(0.5f);
                break;
            // These do not wait for a point in the step: the worm stops within this call.
            case VermisBlockedReason.UltorInFront or VermisBlockedReason.DieByParvus:
                mWalkTilePercForBlock = 0;
                mHasToUntransform = false;
                SetBlocked(mBlockReason);
                if (mIsFinalBoss && mBlockReason == VermisBlockedReason.UltorInFront)
                    StartKillByMultiExplosion();
                break;
        }
    }

    /// <summary>
    /// With the same tile at both ends there is no step to divide, and the earlier share stays.
    /// </summary>
    private void StopAt(float shareOfStep)
    {
        if (mTilesPath[0] != mTilesPath[1])
            mWalkTilePercForBlock = shareOfStep;
    }

    public void SetBlocked(VermisBlockedReason aReason)
    {
        mBlocked = true;
        mFxWalk.Stop();
        ShowBlock(aReason);
        mPhysicsMainWrapper?.SetSphereSize(mColliderRadiumWhenBlocked);
        mPiece.Block(layerMaskBlockedCharacter);
        foreach (var tail in mVermisTails)
            tail.Piece.Block(layerMaskBlockedCharacter);
        PauseTailsAnimations();
        mCurrentTimeUnBlocked = 0;
    }

    /// <summary>Ends a block whose reason has gone. Those of a wall and of a fusion stay.</summary>
    public void CheckBlocked()
    {
        switch (mBlockReason)
        {
            case VermisBlockedReason.Door or VermisBlockedReason.VermisTail:
                WaitForFreeTile();
                break;
            // A bite holds the worm until the sprite's animation ends, a sniffer until it is gone,
            // disabled or dead.
            case VermisBlockedReason.Attack when mBlocked && mSprite.IsAnimationDone():
            case VermisBlockedReason.UltorInFront when mUltorWhoBlockedMeInFront == null
                || !mUltorWhoBlockedMeInFront.IsEnabled() || mUltorWhoBlockedMeInFront.IsDead():
                SetUnBlocked();
                break;
        }
        CalmDownWhileBlocked();
    }

    private void WaitForFreeTile()
    {
        // While the request is pending it is renewed on each call: a tile that has come free
        // withdraws it, and another obstacle changes its reason.
        if (mHasToBlockOnceWalkPercReached)
            SetBlockOnceReached(TileIsBlocked(mTilesPath[0], out var reason, false, false), reason);
        if (!mBlocked)
            return;
        // One blocked frame starts the wait over. With 0.25 seconds and frames of 0.1 the sum goes
        // 0.1, 0.2, 0.3, so the third free frame in a row sets the worm going.
        if (TileIsBlocked(mTilesPath[0], out _, false, false))
            mCurrentTimeUnBlocked = 0;
        else if ((mCurrentTimeUnBlocked += Time.Delta) >= mTimeUnBlockedToContinue)
            SetUnBlocked();
    }

    /// <summary>Whoever has stopped a worm gets it back angry.</summary>
    public void SetUnBlocked()
    {
        mBlocked = mHasToBlockOnceWalkPercReached = false;
        ResetFuraxAttacks();
        mFxWalk.Play();
        if (IsCalm)
            ForceTransform();
        mBlockReason = VermisBlockedReason.None;
        mPhysicsMainWrapper?.SetSphereSize(mColliderRadium);
        ResumeTailsAnimations();
        if (!IsDead())
            SetToNormalLayer();
        if (mHasToSetAnimationsIfUnBlocked)
            SetNextTileAnimations();
    }

    /// <summary>
    /// The raised flag makes SetUnBlocked set the step's animations, and they are set once more
    /// after UpdateTransform.
    /// </summary>
    public void ForceSetUnblocked()
    {
        mHasToSetAnimationsIfUnBlocked = true;
        SetUnBlocked();
        UpdateTransform();
        SetNextTileAnimations();
    }

    public void SetToNormalLayer()
    {
        if (mPiece.PhysicsLayer != layerMaskCharacter)
            MoveToLayer(layerMaskCharacter);
        foreach (var tail in mVermisTails)
        {
            // Segments already on the layer are passed over, so their sphere gets its walking size
            // only together with the change of layer.
            if (tail.Piece.PhysicsLayer == layerMaskCharacter)
                continue;
            tail.MoveToLayer(layerMaskCharacter);
            tail.GetMainWrapper()?.SetSphereSize(TailColliderRadius);
        }
    }

    public void SaveBlockStartPosition() => mPiece.SaveBlockStartPosition();

    public void RestoreToBlockStartPosition() => mPiece.RestoreToBlockStartPosition();
}
