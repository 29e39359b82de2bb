using NightShift.Engine;

namespace NightShift.Game;

// A chain of bursts that starts here runs along the body in both directions.
public partial class LogicVermisTail
{
    public override bool MultiExplosionStarted() => State == LogicVermisTailState.DieByMultiExplosionStart;

    public bool IsDieByMultiExplosionEnd() => State == LogicVermisTailState.DieByMultiExplosionEnd;

    public bool IsDyingByMultiExplosion() => IsDieByMultiExplosionEnd();

    /// <summary>True for the bite that finishes the worm.</summary>
    public bool TakeFuraxAttack(LogicInGame aFurax, KM_Path? aPath)
    {
        mPiece.MoveToAuxLayer();
        mPiece.Drool(Dice.Range(0.5f, 1.5f));
        if (Head.IsDead() || !Head.TakeFuraxAttack(aFurax))
            return false;
        KillByMultiExplosion(aPath, aFurax);
        return true;
    }

    public override void StartKillByMultiExplosion() => KillByMultiExplosion(mPath, this);

    public void KillByMultiExplosion(KM_Path? aPathToAddTiles, LogicInGame aWhoKilledMe)
    {
        Head.RecordKiller(aWhoKilledMe);
        if (aPathToAddTiles is not null && aWhoKilledMe.mType is InGameType.Ultor or InGameType.Furax or InGameType.Parvus)
            LayPathOverBody(aPathToAddTiles);
        var step = Head.mDieByMultiExplosionStartTimeIncr;
        StartDieByMultiExplosionStartState(LogicUltor.VermisHitTime);
        Head.ExplodeTailsFrom(mTailPosition + 1, LogicUltor.VermisHitTime, step);
        var time = step;
        for (var i = mTailPosition - 1; i >= 0; i--, time += step)
            Head.GetTail(i).StartDieByMultiExplosionStartState(time);
        Head.StartDieByMultiExplosionStartState(time);
    }

    // The killer follows the bursts to the nearer end, or from the very end to the head.
    private void LayPathOverBody(KM_Path path)
    {
        path.StopPathfind();
        var count = Head.GetTailCount();
        var step = !mIsLastTail && mTailPosition > count / 2 ? 1 : -1;
        for (var i = mTailPosition; i >= 0 && i < count; i += step)
            AddTileOf(Head.GetTail(i));
        if (step < 0)
            AddTileOf(Head);
        path.ForceHasPath();

        void AddTileOf(LogicInGame piece)
        {
            if (piece.GetCurrentTile() is { } tile && IsValidKillByMultiExplosionTileForPath(tile, path))
                path.AddTileAtTheEnd(tile);
        }
    }

    public static bool IsValidKillByMultiExplosionTileForPath(Tile aTile, KM_Path aPath) =>
        !TileZonesController.GetInstance().IsClosedDoorTile(aTile) && !aPath.GetTilesPath().Contains(aTile);

    public void StartDieByMultiExplosionStartState(float aTimeUntilExplode)
    {
        mPiece.mTimeUntilDieByMultiExplosionStartExplode = aTimeUntilExplode;
        SetNewState(To(LogicVermisTailState.DieByMultiExplosionStart));
    }

    private void EnterDieByMultiExplosionStart()
    {
        mPiece.mCurrentTimeUntilDieByMultiExplosionStartExplode = 0;
        mPiece.HideEffects();
    }

    private StatePair UpdateDieByMultiExplosionStart()
    {
        mPiece.CountDownToBurst(Head);
        return currentState;
    }

    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) { }

    public override void KillByBabasEnd(LogicBabas aBabas, LogicInGame? aKiller, Orientation8 aOrientation) =>
        SetNewState(To(LogicVermisTailState.DieByMultiExplosionEnd));
}
