/*
 * Runs the creature's state machine frame by frame. UpdateState does the checks common to all
 * states, then hands the frame to the current state's own handler, which returns either
 * currentState to stay or To(...) to move on. ChangeState undoes what a state may have left behind
 * and then runs the entry code of the new one. The two transformations are handled here in full,
 * and Idle serves as a junction that picks the next state from the water around it.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The table of its states, and the changes between fish and ball.
public partial class LogicOrbis
{
    public sealed class LogicOrbisState : LogicState
    {
        /// <summary>
        /// Lowest number of the block that InitializeValidStates registers, up to
        /// CoordinatedByNodes. The numbers must stay without gaps, and a new state needs a place
        /// inside that range as well as a case in both UpdateState and ChangeState.
        /// </summary>
        public const int PatrolMove = 3;

        /// <summary>The fish charges.</summary>
        public const int Attack = 4;

        /// <summary>The ball is at rest, and watches.</summary>
        public const int Wait = 5;

        public const int Look = 6;
        public const int Roll = 7;

        /// <summary>Dizzy.</summary>
        public const int Stunt = 8;

        public const int Die = 9;
        public const int SlowDown = 10;
        public const int Shocked = 11;
        public const int InsideWaterTongue = 12;

        /// <summary>The fish bites.</summary>
        public const int MakeAttack = 13;

        public const int WalkToPosition = 14;
        public const int TransformToWater = 15;
        public const int TransformToFloor = 16;
        public const int DieByBabas = 17;
        public const int DieByFlame = 18;
        public const int CoordinatedByNodes = 19;
    }

    /// <summary>Seconds in which a fish on drained floor slides to the middle of its tile.</summary>
    private const float TimeToTransform = 0.3f;

    /// <summary>
    /// Seconds slid so far towards the middle of the tile; it advances only in frames where there
    /// is a tile to slide to.
    /// </summary>
    private float mCurrentTime;
    private bool mHasToCenterInTile;
    private Vector2 _initialPositionToCenter;

    /// <summary>
    /// During the cutscene frames of a level reset a transformation counts as over at once,
    /// whatever its animation shows.
    /// </summary>
    private bool IsTransformationOver => mSprite.IsAnimationDone() || mGameManager.IsResetLevelCutsceneFrames();

    /// <summary>
    /// IsInBall leaves out the change to the ball, so it is added here; UpdateState uses this to
    /// spare both from the shock.
    /// </summary>
    private bool IsOnFloorOrGettingThere => IsInBall() || State == LogicOrbisState.TransformToFloor;

    private StatePair SwimOn => To(mIsInsideWaterTongue ? LogicOrbisState.InsideWaterTongue : LogicOrbisState.PatrolMove);

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicOrbisState.PatrolMove; state <= LogicOrbisState.CoordinatedByNodes; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // An overlong frame is skipped whole, so no timer, slide or water check sees its large
        // delta.
        if (Time.Delta >= mGameManager.MaxDeltaTimeForUpdates)
            return currentState;
        // Cleared before the handlers run, so that none of them starts the frame with a dead
        // target.
        if (!IsLiving(mTarget))
            mTarget = null;
        UpdateDustAndIcon();
        // Comes before the handlers, so shocked water overrides whatever the fish was about to do.
        if (!IsDead() && !IsOnFloorOrGettingThere && IsInShockedWater())
            return To(LogicOrbisState.Shocked);
        LeaveWetTrail();
        CheckWater();
        // Order matters for the two Idle arms: a pending node charge has to be tested before the
        // plain one. Without such a charge, Idle turns into PatrolMove in water and Wait on dry
        // floor.
        return State switch
        {
            LogicState.Idle when IsNodeChargePending => To(LogicOrbisState.CoordinatedByNodes),
            LogicState.Idle => To(IsInsideWater() ? LogicOrbisState.PatrolMove : LogicOrbisState.Wait),
            LogicOrbisState.PatrolMove => UpdatePatrolMove(),
            LogicOrbisState.Attack => UpdateAttack(),
            LogicOrbisState.CoordinatedByNodes => UpdateNodeCharge(),
            LogicOrbisState.SlowDown => UpdateSlowDown(),
            LogicOrbisState.MakeAttack => UpdateBite(),
            LogicOrbisState.InsideWaterTongue => UpdateInStream(),
            LogicOrbisState.WalkToPosition => UpdateWalkToPosition(),
            LogicOrbisState.Wait => UpdateWait(),
            LogicOrbisState.Look => mSprite.IsAnimationDone() ? To(LogicOrbisState.Wait) : Watch(),
            LogicOrbisState.Roll => UpdateRoll(),
            LogicOrbisState.Stunt => UpdateStunt(),
            LogicOrbisState.TransformToWater => UpdateTransformToWater(),
            LogicOrbisState.TransformToFloor => UpdateTransformToFloor(),
            LogicOrbisState.Die => GoAfter(_dieAudioLength),
            LogicOrbisState.Shocked => GoAfter(TimeShocked),
            LogicState.Deactivated or LogicOrbisState.DieByBabas or LogicOrbisState.DieByFlame => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        // This clean-up runs for each change, whichever state is being left. An entry method that
        // wants another layer, another body or the rolling sound must therefore set it itself,
        // after this point.
        mPath!.EndIgnoreCheckAdvanteNextNode();
        ShowPlainBody();
        _fxRoll?.Stop();
        MoveToLayer(mNormalLayer);
        switch (newState.mainState)
        {
            // Nothing to set up, as the next full update already leaves Idle.
            case LogicState.Idle: break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicOrbisState.PatrolMove: EnterPatrolMove(); break;
            case LogicOrbisState.Attack: EnterAttack(); break;
            case LogicOrbisState.CoordinatedByNodes: EnterNodeCharge(); break;
            case LogicOrbisState.SlowDown: EnterSlowDown(); break;
            case LogicOrbisState.MakeAttack: EnterBite(); break;
            case LogicOrbisState.InsideWaterTongue: EnterStream(); break;
            case LogicOrbisState.WalkToPosition: EnterWalkToPosition(); break;
            case LogicOrbisState.Wait: EnterWait(); break;
            case LogicOrbisState.Look: EnterLook(); break;
            case LogicOrbisState.Roll: EnterRoll(); break;
            case LogicOrbisState.Stunt: EnterStunt(); break;
            case LogicOrbisState.TransformToWater: StartTransformation(toBall: false); break;
            case LogicOrbisState.TransformToFloor: EnterTransformToFloor(); break;
            case LogicOrbisState.Die: EnterDie(); break;
            case LogicOrbisState.Shocked: EnterShocked(); break;
            case LogicOrbisState.DieByBabas: StopForGood(); break;
            case LogicOrbisState.DieByFlame: EnterDieByFlame(); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>
    /// Both directions share one sound, one shadow and one animation; only toBall tells them apart.
    /// </summary>
    private void StartTransformation(bool toBall)
    {
        _fxTransformToBall?.Play();
        mSpriteSombra.SetAnimation(BigShadow);
        mSprite.SetAnimation("FloorTransformToAttack", GetOrientation8(), toBall, SpriteNamesOrientationMode.XUpDown);
    }

    private StatePair UpdateTransformToWater()
    {
        // Uses up the ways that were found before it last rolled.
        FoodInSight();
        return IsTransformationOver ? SwimOn : currentState;
    }

    /// <summary>
    /// Pathfinding stops first, so that the slide alone moves the creature. The starting point is
    /// stored once, because each later frame interpolates from it and not from the current
    /// position.
    /// </summary>
    private void EnterTransformToFloor()
    {
        StopPathfind();
        StopSwimLoops();
        _fxSwimAgainstWater?.Stop();
        StartTransformation(toBall: true);
        mHasToCenterInTile = GetCurrentTile() is not null;
        mCurrentTime = 0;
        _initialPositionToCenter = GetPosition().ToVector2();
    }

    private StatePair UpdateTransformToFloor()
    {
        // The tile is read anew each frame. If there was none at entry, or there is none now, the
        // creature stays where it is and only the animation is awaited.
        var tile = mHasToCenterInTile ? GetCurrentTile() : null;
        if (tile is not null)
        {
            // After 0.15 s the share is 0.15 / 0.3 = 0.5, half way; from 0.3 s on it is held at 1,
            // so a long animation cannot carry it past the middle.
            var share = MathF.Min((mCurrentTime += Time.Delta) / TimeToTransform, 1);
            mPhysicsMovableGuided!.MoveToPosition(Vector2.Lerp(_initialPositionToCenter, tile.GetTileCenterWorldPosition(), share));
        }
        if (!IsTransformationOver)
            return currentState;
        // The animation can end before the 0.3 s are up, or be cut short by a reset, so the rest
        // of the slide is made up here.
        if (tile is not null)
            CenterInTile(tile);
        _fxSwimAgainstWater?.Stop();
        // Goes through Idle rather than straight to Wait, so that water which has come back
        // meanwhile sends it to PatrolMove.
        return To(LogicState.Idle);
    }
}
