/*
 * Runs a floating hazard that makes its round of nodes, swells when a living enemy touches its
 * detector and bursts over one that stays. UpdateState picks the next state, and ChangeState does
 * the entry work for it: sound, animation and drawing layer. The patrol alternates between
 * PatrolMove and PatrolIdle, which share mCurrentTargetNode, while Alert leads back to the patrol
 * or on to Explode. Water and bounce callbacks force states from outside that loop, and GoOn
 * brings it back through Idle. Die and Explode end in Deactivated once their animation is done.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Air Freshener. It floats from node to node, and bursts over whoever stays beside it for too long.</summary>
public class LogicSpore : LogicCreature
{
    /// <summary>
    /// A new number needs an entry in InitializeValidStates and an arm in both UpdateState and
    /// ChangeState, otherwise it falls through to UnknownState.
    /// </summary>
    public sealed class LogicSporeState : LogicState
    {
        public const int PatrolMove = 3;
        public const int PatrolIdle = 4;

        /// <summary>Somebody is near: it swells, or calms down again.</summary>
        public const int Alert = 5;

        public const int InsideWaterTongue = 6;
        public const int Die = 7;
        public const int WaterTongueEnd = 8;
        public const int Explode = 9;
    }

    /// <summary>Units a frame below which it counts as held up.</summary>
    private const float LeastProgress = 2;

    /// <summary>In multiples of the intern's.</summary>
    public float mSpeed = 0.5f;

    /// <summary>Its round; it begins as if it stood on the first.</summary>
    public Node[] mPatrolNodes = [];

    /// <summary>Seconds that somebody must stay near it.</summary>
    public float mAttackTime = 0.5f;

    /// <summary>Its rank as food for the Orbis.</summary>
    public int priority = 1;

    private GraphicsSprite mSprite = null!;
    private PhysicsComponent mTriggerEnemyDetector = null!;
    private AudioComponent? _fxAlert, _fxWalk, _fxDie, _fxExplode;
    private int mCurrentTargetNode;
    private float mTimeCounter;
    /// <summary>
    /// Unbroken seconds of contact: the first update of Alert without an enemy drops it to 0, so
    /// short touches do not add up.
    /// </summary>
    private float mAttackTimer;
    /// <summary>
    /// Refreshed only while a new path is being searched for, so it can be older than the last
    /// frame.
    /// </summary>
    private Vector3 mLastPosition;

    protected override string LogPrefix => "[ LOGIC SPORE ]";

    protected override GraphicsSprite SpriteInWater => mSprite;

    /// <summary>It lives until the goo is over, but one blob is enough.</summary>
    public bool IsUnderGoo { get; private set; }

    public override void Initialize()
    {
        SetIdleInitialState();
        base.Initialize();
        (_fxAlert, _fxWalk, _fxDie, _fxExplode) = (FindSound("FxAlert"), FindSound("FxWalk"), FindSound("FxDie"), FindSound("FxExplode"));
        SetPathfindLayerMask(mGameManager.LayerMaskWallsWithoutDoors | mGameManager.LayerMaskVentilation);
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        OnBounceEnded = GoOn;
        if (mPatrolNodes.Length == 0)
            ContentProblems.Add(Owner, "it patrols, but has no mPatrolNodes");
    }

    public override void PreResetLevel()
    {
        mCurrentTargetNode = 0;
        IsUnderGoo = false;
        base.PreResetLevel();
    }

    public override int GetPrioritySpore() => priority;

    /// <summary>
    /// Explode counts as dead although its animation still runs, which keeps KillMe, the pinchos
    /// and the water from pulling it out of its burst.
    /// </summary>
    public override bool IsDead() => State is LogicState.Deactivated or LogicSporeState.Die or LogicSporeState.Explode;

    public override void KillMe()
    {
        if (!IsDead())
            SetNewState(To(LogicSporeState.Die));
    }

    /// <summary>
    /// Only the flag changes here, not the state; OnInsidePinchos reads it so as not to make a
    /// second blob, and PreResetLevel clears it.
    /// </summary>
    public override void KillByBabasStart(LogicBabas aBabas, LogicInGame? aKiller) => IsUnderGoo = true;

    public override void OnInsidePinchos(LogicPincho aPincho)
    {
        base.OnInsidePinchos(aPincho);
        if (!IsDead() && !IsUnderGoo)
            LogicBabas.CreateDieBaba(this, this);
    }

    public override void OnInsideWaterTongue()
    {
        base.OnInsideWaterTongue();
        SetSpeedFactor(LogicWaterTongue.GetSpeed());
        if (!IsDead())
            SetNewState(To(LogicSporeState.InsideWaterTongue));
    }

    /// <summary>
    /// Still alive at the end of the stream, it stays in a stream state and can burst there;
    /// anywhere else GoOn sends it back to its round.
    /// </summary>
    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        SetSpeedFactor(mSpeed);
        if (!IsDead() && IsAtEndOfStream)
            SetNewState(To(LogicSporeState.WaterTongueEnd));
        else
            GoOn();
    }

    public override void OnBounceMiddle() => mSprite.SetAnimation("Idle");

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicSporeState.PatrolMove, LogicSporeState.PatrolIdle, LogicSporeState.Alert, LogicSporeState.InsideWaterTongue,
            LogicSporeState.Die, LogicSporeState.Explode, LogicSporeState.WaterTongueEnd);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        SetSpeedFactor(mSpeed);
        BringAlong(mTriggerEnemyDetector);
        // The order of the arms matters: the enemy check stands before both patrol arms, so a
        // contact interrupts moving and waiting alike.
        return State switch
        {
            LogicState.Idle => To(LogicSporeState.PatrolMove),
            LogicSporeState.PatrolMove or LogicSporeState.PatrolIdle when FindEnemy() != null => To(LogicSporeState.Alert),
            LogicSporeState.PatrolMove => UpdatePatrolMove(),
            LogicSporeState.PatrolIdle => UpdatePatrolIdle(),
            LogicSporeState.Alert => UpdateAlert(),
            LogicSporeState.InsideWaterTongue or LogicSporeState.WaterTongueEnd => UpdateInStream(),
            LogicSporeState.Die => mSprite.IsAnimationDone() ? Deactivated : currentState,
            LogicSporeState.Explode => UpdateExplode(),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        // Puts the layer back first, since EnterStream and UpdateExplode change it; after the
        // switch it would undo what EnterStream has just set.
        SetGraphicsPositionParams(mGraphicsPositionParamsZ);
        switch (newState.mainState)
        {
            case LogicState.Deactivated: StopPathfind(); break;
            case LogicState.Idle: mSprite.SetAnimation("Idle"); break;
            case LogicSporeState.PatrolMove or LogicSporeState.PatrolIdle: EnterPatrol(); break;
            case LogicSporeState.Alert: EnterLoud(_fxAlert, "Alert"); break;
            case LogicSporeState.Explode: EnterLoud(_fxExplode, "Explode"); break;
            case LogicSporeState.InsideWaterTongue: EnterStream(); break;
            // Nothing is set on entry, so the animation from EnterStream goes on until
            // OnBounceMiddle changes it.
            case LogicSporeState.WaterTongueEnd: break;
            case LogicSporeState.Die: EnterDie(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterPatrol()
    {
        _fxWalk?.Play();
        _fxAlert?.Stop();
        mSprite.SetAnimation("Idle");
        mTimeCounter = 0;
    }

    private StatePair UpdatePatrolMove()
    {
        // Without nodes it stays in PatrolMove for good, which also keeps UpdatePatrolIdle from
        // indexing an empty array and SetNextNode from a remainder by zero.
        if (mPatrolNodes.Length == 0)
            return currentState;
        if (!IsSearchingPathfind())
            return FollowPath();
        // While it looks for a way anew, the old one may lead it against a door.
        if (!HasNonIntermediatePathfind())
            return currentState;
        ProcessPathfind();
        // Touching a door or moving less than LeastProgress is not enough by itself; the tile
        // ahead must also be a closed door. It then waits in PatrolIdle, and SetNextNode
        // afterwards skips the node it could not reach.
        var isHeldUp = HasCollidedWith(InGameType.Door) || HasCollidedWith(InGameType.SystemDoor) ||
            Vector3.Distance(GetPosition(), mLastPosition) < LeastProgress;
        if (isHeldUp && TileZonesController.GetInstance().IsClosedDoorTile(GetTileForward()))
            return To(LogicSporeState.PatrolIdle);
        mLastPosition = GetPosition();
        return currentState;
    }

    private StatePair FollowPath()
    {
        // A path that is merely intermediate is not walked: it moves on to the next node and
        // searches again at once, without the wait.
        if (HasNonIntermediatePathfind())
            ProcessPathfind();
        else if (HasPathfind())
            SetNextNode();
        return HasFinishedPathfind() ? To(LogicSporeState.PatrolIdle) : currentState;
    }

    private StatePair UpdatePatrolIdle()
    {
        // The wait must be exceeded, not just reached: with mTimeWaiting 1 and updates of 0.5
        // seconds, the sums 0.5 and 1 stay and 1.5 leaves. EnterPatrol has set the counter to 0.
        if ((mTimeCounter += Time.Delta) <= mPatrolNodes[mCurrentTargetNode].mTimeWaiting)
            return currentState;
        SetNextNode();
        return To(LogicSporeState.PatrolMove);
    }

    private void SetNextNode()
    {
        // Wraps round to the start: with three nodes, 2 becomes (2 + 1) % 3 = 0.
        mCurrentTargetNode = (mCurrentTargetNode + 1) % mPatrolNodes.Length;
        SearchPathfind(mPatrolNodes[mCurrentTargetNode]);
    }

    private void EnterLoud(AudioComponent? sound, string animation)
    {
        mAttackTimer = 0;
        _fxWalk?.Stop();
        sound?.Play();
        mSprite.SetAnimation(animation);
    }

    private StatePair UpdateAlert()
    {
        var enemy = FindEnemy();
        // With mAttackTime 0.5 and updates of 0.25 seconds the timer reads 0.25, 0.5 and 0.75, and
        // the third one bursts, because the limit must be exceeded.
        mAttackTimer = enemy == null ? 0 : mAttackTimer + Time.Delta;
        if (enemy != null && mAttackTimer > mAttackTime)
            return BurstOver(enemy);
        // Both are read before the animation is switched. Calming starts at the mirrored picture,
        // capped at the count less one: of 10 frames, frame 4 gives 7, and frame 0 gives 11, cut
        // to 9.
        var (frame, isCalming) = (mSprite.GetCurrentFrame(), mSprite.LastLoopReverse());
        if (enemy != null && isCalming)
            mSprite.SetAnimation("Alert", frame);
        else if (enemy == null && !isCalming)
            mSprite.SetAnimation("Alert", Math.Min(mSprite.GetNumberOfFrames() - frame + 1, mSprite.GetNumberOfFrames() - 1), Orientation8.Default, true);
        // isCalming still holds the value from before the switch above, so the update that starts
        // the calming cannot also end it.
        return enemy == null && isCalming && mSprite.IsAnimationDone() ? To(LogicSporeState.PatrolMove) : currentState;
    }

    private StatePair BurstOver(LogicInGame enemy)
    {
        LogicBabas.CreateDieBaba(this, enemy);
        return To(LogicSporeState.Explode);
    }

    private StatePair UpdateExplode()
    {
        // Raised above the rest from frame 2 on; the first pictures keep the layer that
        // ChangeState has set.
        if (mSprite.GetCurrentFrame() > 1)
            SetGraphicsPositionParams(GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        return mSprite.IsAnimationDone() ? Deactivated : currentState;
    }

    private void EnterStream()
    {
        _fxWalk?.Stop();
        SetGraphicsPositionParams(GraphicsZ.ASSETS_CASCO_0);
        InitInsideWaterTongue();
        mSprite.SetAnimation("Cascada");
    }

    private StatePair UpdateInStream()
    {
        // In the water there is no grace period: the first contact bursts it, without
        // mAttackTimer.
        if (FindEnemy() is { } enemy)
            return BurstOver(enemy);
        if (State == LogicSporeState.InsideWaterTongue)
            UpdateInsideWaterTongue();
        return currentState;
    }

    /// <summary>
    /// Ends a bounce as well as a stay in the water. Idle lasts until the next UpdateState, which
    /// turns it into PatrolMove; a dying one is left alone.
    /// </summary>
    private void GoOn()
    {
        if (IsDead())
            return;
        SetNewState(To(LogicState.Idle));
        ForceLookAtDown();
    }

    private void EnterDie()
    {
        // EnterLoud stops only the walking sound, so the alert must be silenced here.
        _fxAlert?.Stop();
        mPhysicsComponent?.Disable();
        EnterLoud(_fxDie, "Die");
    }

    /// <summary>
    /// Takes the first match among the contacts. Dead ones are passed over, so a corpse cannot keep
    /// it swollen or make it burst.
    /// </summary>
    private LogicInGame? FindEnemy()
    {
        foreach (var contact in mTriggerEnemyDetector.GetCollisions())
        {
            if (contact.otherPhysics.GetLogicAssociated() is { mType: InGameType.Vavove or InGameType.Ro or InGameType.BlackFurax } enemy &&
                !enemy.IsDead())
                return enemy;
        }
        return null;
    }
}
