using NightShift.Engine;

namespace NightShift.Game;

// The final boss's worm: faster under water, short-lived, and followed by another.
public partial class LogicVermis
{
    public float mSpeedBossUnderwater = 200;
    public float mSpeedBossBase = 100;

    /// <summary>Seconds from its death until the spare comes.</summary>
    public float mResetWaitTime;

    /// <summary>Starts anew when this one has died; it may be its own spare.</summary>
    public LogicVermis? mVermisDeRepuestoForMultiExplosion;

    /// <summary>The segments behind this place do not burst.</summary>
    public Node? mMaxVermisTailsToKillOnMultiExplosionNode;

    private bool updateSpeeds;
    private float mResetWaitTimer;
    private int mNumberOfTilesWalked;
    private Tile? mLastTile;

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        ChangeBossSpeed("Inside", mSpeedBossUnderwater);
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        ChangeBossSpeed("Outside", mSpeedBossBase);
    }

    private void ChangeBossSpeed(string where, float speed)
    {
        if (!mIsFinalBoss)
            return;
        Log.Info(where);
        mSpeed = speed;
        updateSpeeds = true;
    }

    private void UpdateFinalBoss()
    {
        if (updateSpeeds && GetWalkTilePerc() < 0.5f)
        {
            RecalculateSpeeds();
            updateSpeeds = false;
        }
        if (HasCollidedWith(InGameType.BossLeftArm))
            StartKillByMultiExplosion();
    }

    private void CountTilesWalked()
    {
        if (GetCurrentTile() == mLastTile)
            return;
        mNumberOfTilesWalked++;
        mLastTile = GetCurrentTile();
    }

    /// <summary>A chain death goes no further than this segment.</summary>
    internal bool IsLastToExplode(LogicVermisTail tail) => mIsFinalBoss && mMaxVermisTailsToKillOnMultiExplosionNode != null
        && tail.GetCurrentTile() == mMaxVermisTailsToKillOnMultiExplosionNode.GetCurrentTile();

    private StatePair WaitForBossBody()
    {
        foreach (var tail in mVermisTails)
        {
            if (!tail.IsDieByMultiExplosionEnd())
                return currentState;
            if (IsLastToExplode(tail))
                break;
        }
        return To(LogicVermisState.WaitForReset);
    }

    private StatePair UpdateWaitForReset()
    {
        mResetWaitTimer += Time.Delta;
        if (mResetWaitTimer < mResetWaitTime)
            return currentState;
        mResetWaitTimer = 0;
        DisableTails();
        var spare = mVermisDeRepuestoForMultiExplosion;
        if (spare != null)
            mGameManager.ResetGameObject(spare);
        return spare == this ? currentState : Deactivated;
    }
}
