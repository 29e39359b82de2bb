/*
 * Runs a scripted character as a state machine. Orders such as HandsUp or HitDoor ask for a state,
 * ChangeState does the work of entering it, and UpdateState returns the state to go on with, where
 * currentState means no change. Walking follows a path that was set from outside: Idle turns into
 * Walk as soon as a path exists, and Walk falls back to Idle when there is neither a path nor a
 * search. mSprite is shared by nearly all of it, and SetParent may hang it under another object
 * until PreResetLevel brings it home.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Somebody who happens to be aboard and acts out a script. His deaths have a file of their own.</summary>
public partial class LogicRandomGuy : LogicCreature
{
    /// <summary>
    /// State and the values of LogicState share one int, so the numbers must not overlap. A new
    /// state needs a place in InitializeValidStates and in both switches, since UpdateState and
    /// ChangeState hand anything they don't list to UnknownState.
    /// </summary>
    public sealed class LogicRandomGuyState : LogicState
    {
        public const int Walk = 3;
        public const int HitDoor = 4;
        public const int HandsUp = 5;
        public const int Die = 6;
        public const int Scared = 7;
        public const int HitDoorSilent = 8;
        public const int InsideVoid = 10;
        public const int DieByBabas = 12;
        public const int DieByFlame = 13;
        public const int DieByOsculum = 14;

        /// <summary>Only a pose: he can still be killed.</summary>
        public const int Dead = 15;

        /// <summary>The chief drifts through the void, alive.</summary>
        public const int OstrakFinish = 16;

        /// <summary>He rides in another object.</summary>
        public const int InsideShip = 17;

        public const int DieByParvus = 18;
        public const int ActivateTablet = 19;
    }

    /// <summary>
    /// Where the sprite sits relative to its carrier: 80 along Y, and a hair along Z so that the
    /// two don't share one depth.
    /// </summary>
    private static readonly Vector3 sSeat = new(0, 80, 0.01f);

    /// <summary>In multiples of the intern's.</summary>
    public float mSpeed = 1;

    /// <summary>He moves his mouth while this face speaks.</summary>
    public string mDialogFaceName = "";

    /// <summary>The void does not kill him.</summary>
    public bool mIsOstrak;

    private GraphicsSprite mSprite = null!;
    private GraphicsTileSync mGraphicsTileSync = null!;
    private AudioComponent? mFxHitDoor, mFxWalk;
    private SpeakMode mSpeakMode;
    /// <summary>
    /// Taken once in Initialize and put back by PostResetLevel, so that a size changed during a run
    /// does not carry over into the next.
    /// </summary>
    private Vector2 mOriginalSpriteSize;
    /// <summary>
    /// EnterPose sets it. UpdateWalk rewrites it on every update: a refused step sets it, a free
    /// one clears it.
    /// </summary>
    private bool mHasToBlockTileForClick;
    /// <summary>
    /// Holds the result of the last step of a walk; every change of state clears it.
    /// </summary>
    private bool mIsWaitingForObstacle;
    private bool mHasParvus;

    protected override string LogPrefix => "[ LOGIC RandomGuy ]";

    protected override GraphicsSprite SpriteInWater => mSprite;

    /// <summary>Nose to nose with him or halfway past: if each waited for the other, neither would ever go on.</summary>
    private bool IsSqueezingPastIntern => IsBarringIntern || mPhysicsMainWrapper!.IsCollidingWith(mGameManager.LayerMaskVavove);

    /// <summary>
    /// True when the next tile on the intern's path holds a character and its centre is less than
    /// one tile's width from this man's feet. Nearness stands in for asking who that character is:
    /// with tiles 100 wide, a centre 60 away counts and one 100 away does not. Without an intern, a
    /// path or a next tile the patterns fail and the answer is false.
    /// </summary>
    private bool IsBarringIntern => mGameManager.mVavove is { } intern && intern.HasPathfind()
        && intern.NextTileHas(mGameManager.LayerMaskCharacters) && intern.GetPath()!.GetTileIAmGoing(false) is { } next
        && Vector2.Distance(next.GetTileCenterWorldPosition(), GetFloorPhysicsWorldPosition().ToVector2()) < mGameManager.GetTileXSize();

    private string WalkName => mHasParvus ? "Parvus" : "Walk";

    public override void Initialize()
    {
        base.Initialize();
        mSpeakMode = SpeakMode.Auto;
        mSprite = Part<GraphicsSprite>();
        mGraphicsTileSync = Part<GraphicsTileSync>();
        (mFxDieByFlame, mFxHitDoor, mFxWalk) = (FindSound("FxDieByFlame"), FindSound("FxCopsPorta"), FindSound("FxCaminar"));
        // The pitch switch belongs to this one kind of component. With another kind, or with no
        // sound found, the test fails and nothing is set.
        if (mFxDieByFlame is AudioComponentAudioSource scream)
            scream.mActivatePitchVariation = true;
        // mSpeed is handed over here, so a value meant to count from the start has to be set
        // before Initialize.
        SetSpeedFactor(mSpeed);
        mOriginalSpriteSize = mSprite.GetSize();
        mHasParvus = false;
    }

    public override void PreResetLevel()
    {
        // Undoes what SetParent did to the sprite. It relies on the first child of the tile sync
        // object being the sprite's usual carrier; if the children were put in another order, he
        // would hang from the wrong one.
        PutSpriteUnder(mGraphicsTileSync.Owner.Children[0], Vector3.Zero);
        base.PreResetLevel();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mSprite.SetSize(mOriginalSpriteSize);
        mSpeakMode = SpeakMode.Auto;
        // Moves his starting place to the centre of the tile under him. Off the grid there is no
        // tile, and the starting place stays as it was.
        if (GetCurrentTile() is { } tile)
            SetInitialPosition(tile.GetTileCenterWorldPosition());
        mHasParvus = false;
    }

    public void Idle() => SetStateIfAlive(LogicState.Idle);

    public void HandsUp() => SetStateIfAlive(LogicRandomGuyState.HandsUp);

    public void ActivateTablet() => SetStateIfAlive(LogicRandomGuyState.ActivateTablet);

    public void HitDoor() => SetStateIfAlive(LogicRandomGuyState.HitDoor);

    public void HitDoorSilent() => SetStateIfAlive(LogicRandomGuyState.HitDoorSilent);

    public void Dead() => SetStateIfAlive(LogicRandomGuyState.Dead);

    public void Scared() => SetStateIfAlive(LogicRandomGuyState.Scared);

    /// <summary>From now on he walks covered in insects.</summary>
    public void Parvus() => mHasParvus = true;

    /// <summary>
    /// Holds until EndForceSpeak, ForceNotSpeak or a level reset. It shows when an idle picture is
    /// next chosen, which is in Idle or while a walk is held up.
    /// </summary>
    public void ForceSpeak() => mSpeakMode = SpeakMode.Force;

    public void ForceNotSpeak() => mSpeakMode = SpeakMode.ForceNot;

    public void EndForceSpeak() => mSpeakMode = SpeakMode.Auto;

    public bool IsWaitingForObstacle() => mIsWaitingForObstacle;

    /// <summary>Where he stands, while nobody may be sent there.</summary>
    public Tile? GetBlockingTile() => mHasToBlockTileForClick ? GetCurrentTile() : null;

    /// <summary>
    /// Only the sprite moves to the carrier; the object itself stays where it is, with its physics
    /// off so that an empty spot does not collide. InsideShip has no way out in UpdateState, so he
    /// rides until something else sets a state.
    /// </summary>
    public override void SetParent(LogicInGame aParent)
    {
        if (IsDead())
            return;
        mPhysicsComponent?.Disable();
        PutSpriteUnder(aParent.GetObjectToParent().Owner, sSeat);
        SetNewState(To(LogicRandomGuyState.InsideShip));
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicRandomGuyState.Walk, LogicRandomGuyState.HitDoor, LogicRandomGuyState.HandsUp, LogicRandomGuyState.Die,
            LogicRandomGuyState.Scared, LogicRandomGuyState.HitDoorSilent, LogicRandomGuyState.InsideVoid,
            LogicRandomGuyState.DieByBabas, LogicRandomGuyState.DieByFlame, LogicRandomGuyState.DieByOsculum,
            LogicRandomGuyState.Dead, LogicRandomGuyState.OstrakFinish, LogicRandomGuyState.InsideShip,
            LogicRandomGuyState.DieByParvus, LogicRandomGuyState.ActivateTablet);
    }

    /// <summary>
    /// The poses hold until another order comes, whereas ActivateTablet ends itself when its
    /// animation is done. A death by flame goes from DieByFlame to Die to Deactivated, one step at
    /// a time, so that the entry code of each state still runs.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => UpdateIdle(),
        LogicRandomGuyState.Walk => UpdateWalk(),
        LogicRandomGuyState.HitDoor or LogicRandomGuyState.HitDoorSilent => KeepPose("HitDoor"),
        LogicRandomGuyState.HandsUp => KeepPose("HandsUp"),
        LogicRandomGuyState.Scared => KeepPose("Scared"),
        LogicRandomGuyState.ActivateTablet => mSprite.IsAnimationDone() ? To(LogicState.Idle) : currentState,
        LogicRandomGuyState.InsideVoid => UpdateInVoid(),
        LogicRandomGuyState.OstrakFinish => UpdateOstrakFinish(),
        LogicRandomGuyState.DieByBabas => UpdateDieByBabas(),
        LogicRandomGuyState.DieByFlame => To(LogicRandomGuyState.Die),
        LogicRandomGuyState.DieByOsculum => mSprite.IsAnimationDone() ? Deactivated : currentState,
        LogicRandomGuyState.Die => Deactivated,
        LogicState.Deactivated or LogicRandomGuyState.Dead or LogicRandomGuyState.InsideShip or LogicRandomGuyState.DieByParvus =>
            currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        mFxHitDoor?.Stop();
        // State is still the one he is leaving here, and newState the one he enters.
        if (State == LogicRandomGuyState.Walk)
            mFxWalk?.Stop();
        mIsWaitingForObstacle = false;
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            // Not EnterPose, because a walker leaves his tile open to clicks; UpdateWalk closes it
            // if he gets stuck.
            case LogicRandomGuyState.Walk: Show(WalkName); break;
            case LogicRandomGuyState.HitDoor: EnterHitDoor(); break;
            case LogicRandomGuyState.HitDoorSilent: EnterPose("HitDoor"); break;
            case LogicRandomGuyState.HandsUp: EnterPose("HandsUp"); break;
            case LogicRandomGuyState.Scared: EnterPose("Scared"); break;
            case LogicRandomGuyState.ActivateTablet: EnterPose("ActivateTablet"); break;
            case LogicRandomGuyState.Dead: mSprite.SetAnimation("Dead"); break;
            case LogicRandomGuyState.InsideVoid: EnterInsideVoid(); break;
            case LogicRandomGuyState.Die: EnterDie(); break;
            case LogicRandomGuyState.DieByBabas: EnterDieByBabas(); break;
            case LogicRandomGuyState.DieByFlame: EnterDieByFlame(); break;
            case LogicRandomGuyState.DieByOsculum: EnterDieByOsculum(); break;
            // These three choose no picture here. Dropping the path keeps him from walking on by
            // himself while something else moves or shows him.
            case LogicRandomGuyState.OstrakFinish or LogicRandomGuyState.InsideShip or LogicRandomGuyState.DieByParvus: StopPathfind(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        // Idle switches the sprite and the guided movement on again, so it also serves as the way
        // back from a state that had them off.
        mSprite.Enable();
        mPhysicsMovableGuided?.Enable();
        EnterPose(GetCurrentIdleName());
    }

    private StatePair UpdateIdle()
    {
        // The name is worked out afresh on each update, so he begins or stops talking in the
        // middle of Idle when the speaking face changes.
        ShowWithTurns(GetCurrentIdleName());
        return HasPathfind() ? To(LogicRandomGuyState.Walk) : currentState;
    }

    private StatePair UpdateWalk()
    {
        // Zero ignores no layer. While he squeezes past, the intern's layer does not count as an
        // obstacle, so one of the two gets through.
        var hasStepped = StepIfNextTileIsFree(ignoredLayers: IsSqueezingPastIntern ? mGameManager.LayerMaskVavove : 0);
        mHasToBlockTileForClick = mIsWaitingForObstacle = !hasStepped;
        // Held up, he looks idle but stays in Walk: flags set, steps silent. On the first free
        // step the flags clear, the walk shows again and the sound restarts, without a change of
        // state.
        ShowWithTurns(hasStepped ? WalkName : GetCurrentIdleName());
        if (!hasStepped)
            mFxWalk?.Stop();
        else if (mFxWalk is { } steps && !steps.IsPlaying())
            steps.Play();
        // A search still running counts as walking, so a path that is being recalculated does not
        // drop him into Idle for a moment.
        if (HasPathfind() || IsSearchingPathfind())
            return currentState;
        // Turn first: EnterIdle picks its picture by the direction he faces.
        SetDirectionAfterWalkIfNeeded();
        return To(LogicState.Idle);
    }

    private void EnterHitDoor()
    {
        mFxHitDoor?.Play();
        EnterPose("HitDoor");
    }

    private void EnterPose(string animation)
    {
        mHasToBlockTileForClick = true;
        Show(animation);
    }

    private StatePair KeepPose(string animation)
    {
        // Shown again on each update so that the picture follows him if he is turned during the
        // pose.
        Show(animation);
        return currentState;
    }

    private string GetCurrentIdleName()
    {
        // Looks only for the Up picture and takes it as proof of the whole talking set. Without
        // it, ForceNot wins over any order to speak. With it, Auto and no face also gives
        // ForceNot, Auto with a face is left for GetIdleName to judge, and Force needs no face at
        // all.
        var canTalk = mSprite.ExistAnimation("IdleHablandoUp") && (mSpeakMode != SpeakMode.Auto || mDialogFaceName != "");
        return (canTalk ? mSpeakMode : SpeakMode.ForceNot).GetIdleName(mSprite, mDialogFaceName);
    }

    private void Show(string animation) =>
        mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDown);

    private void ShowWithTurns(string animation) =>
        mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);

    private void PutSpriteUnder(SceneObject carrier, Vector3 place)
    {
        mSprite.Owner.SetParent(carrier);
        // Must follow the change of parent, because a local position is measured from the current
        // one.
        mSprite.Transform.LocalPosition = place;
    }
}
