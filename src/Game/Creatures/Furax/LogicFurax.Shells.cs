/*
 * Handles the Sagitta, which can roll over the creature or shut itself in a shell.
 * HasToEscapeFromSagitta reports a ball to flee from. After contact, mSagittaWaiting holds the
 * shell for two states: hammering, until patience runs out, and then watching while it looks for a
 * way to a waiting node. A shell given up goes into mProtectedSagittas and its tile is excluded
 * from the paths, until UpdateProtectedSagittas sees it move or open.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Internal Mail: it dodges one that rolls, hammers on one that has shut, and in the end gives that up.
public partial class LogicFurax
{
    /// <summary>For the rest of its patience it only stares.</summary>
    private const float ShareOfHammering = 0.65f;

    /// <summary>Tiles within which it minds a ball: the first while it flees, the second otherwise.</summary>
    public int mEscapeFromSagittaTileDistance = 4, mEscapeFromSagittaTileDistanceWhenEscaping = 5;

    /// <summary>Seconds that it runs on once it is out of the ball's way.</summary>
    public float mExtraTimeToEscapeFromSagitta = 1;

    /// <summary>Seconds until it gives a shell up.</summary>
    public float mMaxTimeWaitingForSagitta = 5;

    /// <summary>It then goes to the first of these that it can reach.</summary>
    public Node[] mNodesToGoAfterSagittaProtects = [];

    /// <summary>The shells that it has given up, and the tiles that it walks round for them.</summary>
    private readonly List<(LogicSagitta Shell, Tile? Tile)> mProtectedSagittas = [];

    private KM_Path mPathToNodeToGoAfterSagittaProtects = null!;
    /// <summary>
    /// Rewritten by every call of HasCollidedWithSagitta, also with null when nothing is touched.
    /// </summary>
    private LogicSagitta? mSagittaWaiting;
    /// <summary>
    /// The last ball that threatened it. It stays set after the danger, while the extra time
    /// decides whether to run on.
    /// </summary>
    private LogicSagitta? mSagittaToEscapeFrom;
    private float mCurrentTimeWaitingForSagitta;
    private float mCurrentExtraTimeToEscapeFromSagitta;

    /// <summary>The next to try; -1 once it has found a way to one.</summary>
    private int mCurrentNodeToGoAfterSagittaProtects;

    private Wariness AtShell => new(CalmsBeforeGasDeath: true, TransformsToAttack: false, IgnoresShells: true);

    private void ResetShells()
    {
        mProtectedSagittas.Clear();
        mSagittaWaiting = mSagittaToEscapeFrom = null;
    }

    /// <summary>
    /// Lets the search for prey pass over shells that it has already hammered on in vain.
    /// </summary>
    private bool HasGivenUp(LogicInGame prey)
    {
        foreach (var (shell, _) in mProtectedSagittas)
        {
            if (shell == prey)
                return true;
        }
        return false;
    }

    private void UpdateProtectedSagittas()
    {
        // Backwards, because entries are removed on the way.
        for (var i = mProtectedSagittas.Count - 1; i >= 0; i--)
        {
            var (shell, tile) = mProtectedSagittas[i];
            // The stored tile is compared, not just the shell: one that shut again elsewhere must
            // free the old tile.
            if (shell.GetCurrentTile() == tile && shell.IsProtected())
                continue;
            RemoveExcludedTile(tile, isDoorTile: false);
            mProtectedSagittas.RemoveAt(i);
        }
    }

    private LogicSagitta? HasCollidedWithSagitta()
    {
        mSagittaWaiting = HasCollidedWith(InGameType.Sagitta) ? mLogicInGameCollided as LogicSagitta : null;
        if (mSagittaWaiting != null)
            mPreyTouched = mSagittaWaiting;
        return mSagittaWaiting;
    }

    private LogicSagitta? SagittaRollingOver(Tile? tile)
    {
        var reach = State == LogicFuraxState.Escape ? mEscapeFromSagittaTileDistance : mEscapeFromSagittaTileDistanceWhenEscaping;
        foreach (var sagitta in mLevelSagittas)
        {
            // Near is not enough; its tile has to lie in the ball's path. Without a tile of its
            // own, nothing threatens it.
            if (tile is not null && IsLiving(sagitta) && sagitta.GetCurrentTile() is { } from && TilesBetween(tile, from) <= reach
                && sagitta.IsTileInChasePath(tile))
            {
                return sagitta;
            }
        }
        return null;
    }

    private bool HasToEscapeFromSagitta()
    {
        if (SagittaRollingOver(GetCurrentTile()) is { } ball)
        {
            mSagittaToEscapeFrom = ball;
            mCurrentExtraTimeToEscapeFromSagitta = 0;
            return true;
        }
        // Counts from the last frame in which a ball threatened. With 1 second, it runs on until
        // the sum reaches 1; a new threat sets it back to 0.
        mCurrentExtraTimeToEscapeFromSagitta = mSagittaToEscapeFrom != null ? mCurrentExtraTimeToEscapeFromSagitta + Time.Delta : 0;
        return mSagittaToEscapeFrom != null && mCurrentExtraTimeToEscapeFromSagitta < mExtraTimeToEscapeFromSagitta;
    }

    private void SetLookAtSagitta(LogicInGame aSagitta)
    {
        if (GetCurrentTile() is { } own && aSagitta.GetCurrentTile() is { } other)
            FaceSidewaysFirst(other.GetPos().x - own.GetPos().x, other.GetPos().y - own.GetPos().y);
        SetIdleAnimation();
    }

    private void EnterHammering()
    {
        Halt();
        SwingAtShell();
        // Patience starts anew with each shell and runs across the single swings, which do not
        // reset it.
        mCurrentTimeWaitingForSagitta = 0;
        GiveUpDoor();
        // Set after GiveUpDoor, so that the shell is its target from here on.
        mCurrentTargetWithPath = mSagittaWaiting;
        mSagittaWaiting?.SetToLastPosition();
        // Draws it to the middle of its tile, or leaves it where it is if it stands on none.
        LungeTo(GetCurrentTile()?.GetTileCenterWorldPosition() ?? GetPosition().ToVector2());
    }

    private void SwingAtShell()
    {
        // Reset for each swing, since it is what limits a swing to one blow.
        mHasCreatedDieBaba = false;
        SetAttackAnimation();
        PlayAttackOrRoar();
    }

    private StatePair UpdateHammering()
    {
        if (Interruption(AtShell) is { } next)
            return next;
        // If the shell has died meanwhile, there is nothing left to hit, and it calms down into
        // Idle.
        if (!IsLiving(mSagittaWaiting))
            return GetUnTransformStateIfNeeded(true, LogicState.Idle);
        // Both look wider than their bodies: from where they touch, it would seem to stand in the shell.
        if (mSagittaWaiting.IsReallyProtected())
            MoveCloserToDisplacementForAMomentPosition();
        mCurrentTimeWaitingForSagitta += Time.Delta;
        var isSwinging = mSprite.GetCurrentAnimation() is "AttackX" or "AttackUp" or "AttackDown";
        // The blow shows once the wind-up is over. Off screen the flag stays false, so a swing
        // that comes into view can still show it.
        if (isSwinging && !mHasCreatedDieBaba && mSprite.GetCurrentFrame() > LastFrameOfWindUp && IsOnScreen(border: 0))
        {
            mHasCreatedDieBaba = true;
            ShowBlow(onShell: true);
        }
        // Once it only stares, it is not swinging, so AfterSwingAt runs at every update and
        // notices at once when the shell opens.
        return isSwinging && !mSprite.IsAnimationDone() ? currentState : AfterSwingAt(mSagittaWaiting);
    }

    private StatePair AfterSwingAt(LogicSagitta shell)
    {
        if (!shell.IsProtected())
        {
            mPreyTouched = shell;
            return To(LogicFuraxState.Attack);
        }
        if (mCurrentTimeWaitingForSagitta >= mMaxTimeWaitingForSagitta)
        {
            // Stores the same tile that is excluded next, because UpdateProtectedSagittas needs it
            // to lift the exclusion.
            mProtectedSagittas.Add((shell, shell.GetCurrentTile()));
            ExcludeTile(shell.GetCurrentTile(), isDoorTile: false);
            return To(LogicFuraxState.GoToWaitingSagittaNode);
        }
        SetLookAtSagitta(shell);
        // With the default 5 seconds it starts new swings until 3.25, then stares until 5 and
        // gives up.
        if (mCurrentTimeWaitingForSagitta < ShareOfHammering * mMaxTimeWaitingForSagitta)
            SwingAtShell();
        return currentState;
    }

    private void EnterWatchingShell()
    {
        Halt();
        SetIdleAnimation();
        GiveUpDoor();
        mCurrentTargetWithPath = null;
        mCurrentNodeToGoAfterSagittaProtects = 0;
        var path = mPathToNodeToGoAfterSagittaProtects;
        path.StopPathfind();
        // Exclusions from an earlier shell are cleared before this one's tile is added, and both
        // come before the first search.
        path.ResetExcludedTiles();
        path.ExcludeTile(mSagittaWaiting?.GetCurrentTile());
        path.SetLayerMask(mGameManager.LayerMaskWalls | mGameManager.LayerMaskShower);
    }

    private StatePair UpdateWatchingShell()
    {
        if (Interruption(AtShell with { BreathesTwice = true }) is { } next)
            return next;
        if (!IsLiving(mSagittaWaiting))
            return GetUnTransformStateIfNeeded(true, LogicState.Idle);
        // The shell has opened, so it is prey again.
        if (!mSagittaWaiting.IsProtected())
            return To(LogicFuraxState.Chase);
        // The target was cleared on entry, so one that it can run at now is other prey, which is
        // worth leaving for.
        if (CanRunAtTarget && mCurrentTargetWithPath != mSagittaWaiting)
        {
            TurnToOtherPrey();
            return To(LogicFuraxState.Chase);
        }

        SearchWayToWaitingNode();
        if (HasNonIntermediatePathfind())
        {
            ProcessPathfindOrWait();
            return currentState;
        }
        if (NextWaitingNode is { } node)
            SetLookAtRotation(node.GetPosition());
        else
            SetLookAtSagitta(mSagittaWaiting);
        SetIdleAnimation();
        return currentState;
    }

    /// <summary>
    /// Null when the index is -1, when it is past the end, or when there are no nodes.
    /// </summary>
    private Node? NextWaitingNode => mNodesToGoAfterSagittaProtects.ElementAtOrDefault(mCurrentNodeToGoAfterSagittaProtects);

    private void SearchWayToWaitingNode()
    {
        var path = mPathToNodeToGoAfterSagittaProtects;
        if (path.IsSearchingPathfind() || mCurrentNodeToGoAfterSagittaProtects < 0)
            return;
        // The path found belongs to the node before the index, which has already moved on. It is
        // copied into OwnPath, which does the walking, and -1 stops further searches.
        if (path.HasNonIntermediatePathfind())
        {
            mCurrentNodeToGoAfterSagittaProtects = -1;
            OwnPath.ClonePath(path);
        }
        else if (NextWaitingNode is { } node)
        {
            path.FindPathfind(node.GetPosition());
            // Moves on as soon as a search starts, so a failed one leads to the next node. With
            // two nodes the index goes 0, 1, 2, and at 2 nothing more is tried.
            mCurrentNodeToGoAfterSagittaProtects++;
        }
    }
}
