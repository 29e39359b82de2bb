/*
 * Runs one stream through its states, from its creation out of a pool to its end. The usual way is
 * Idle, Start, Expand, End, FinalEnd, Deactivated; a stream that is cut short goes through
 * ForceEnd to FinalEnd. ChangeState does the work of entering a state, and UpdateState returns the
 * next one, or currentState to stay. CreateNewWaterTongue reports the stream to the synchronizer,
 * and CountOff must take it back once, because other streams wait in End until the count is zero.
 * Doors blocked on the way stay so until ReleaseDoors.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The stream that bursts from a sea gate, or through a door with water behind it. It runs along a path of tiles,
/// lays a part on each and a jet along each straight run, and sweeps away whoever is in its way.
/// </summary>
public partial class LogicWaterTongue : LogicInGame
{
    public sealed class LogicWaterTongueState : LogicState
    {
        /// <summary>About to flow.</summary>
        public const int Start = 2;

        public const int Expand = 3;

        /// <summary>Has arrived, and waits for other streams and for those it carries.</summary>
        public const int End = 4;

        /// <summary>Cut short.</summary>
        public const int ForceEnd = 5;

        /// <summary>Over; it stays in the picture while the water on its own tile rises or falls.</summary>
        public const int FinalEnd = 6;
    }

    /// <summary>Streams are found through their parts; nothing enters here.</summary>
    public static readonly TileTable<LogicWaterTongue> sWaterTongueInstances = [];

    public static ObjectPool? sWaterTonguePool;

    /// <summary>Seconds that it waits at most for those it carries.</summary>
    public float mEndTime = 0.5f;

    private readonly List<LogicDoorBase> mBlockedDoors = [];
    /// <summary>
    /// Made at a fork. This stream does not leave End before they have all finished.
    /// </summary>
    private readonly List<LogicWaterTongue> mChildWaterTongues = [];
    /// <summary>
    /// The other arm of the same fork; riders are not set down at the end while it still flows.
    /// </summary>
    private LogicWaterTongue? mBrotherTongue;
    private TileZonesController mTileZonesController = null!;
    private WaterExpandSynchronizerModule mExpandSynchronizer = null!;
    private AudioComponent? _fx, _fxHitSolid, _fxHitSolid1, _fxHitSolid2;

    /// <summary>It comes from a gate or a door, not from a fork.</summary>
    private bool mIsStartTongue;

    private bool mIsSeaGateTongue;

    /// <summary>The synchronizer counts it as running, and holds all floods back.</summary>
    private bool mIsCounted;

    private int mFramesToStart;
    /// <summary>
    /// Shared by the states: in Expand the time spent on the present tile, in End the time spent
    /// waiting. Entering a state that uses it sets it back to 0.
    /// </summary>
    private float mCurrentTime;

    protected override string LogPrefix => "[ LOGIC WaterTongue ]";

    /// <summary>
    /// Null where the tile has no water. The callers take that as water that is over, so a door's
    /// stream without water is cut short.
    /// </summary>
    private LogicWater? WaterOnOwnTile => LogicWater.GetWaterInTile(GetCurrentTile());

    /// <summary>In times the speed of walking.</summary>
    public static float GetSpeed() => GameManager.GetInstance().GetWaterTongueSpeed();

    public static LogicWaterTongue? CreateNewWaterTongue(
        Vector3 aPosition, Orientation8 aStartOrientation, bool aIsStartWaterTongue, Tile? t, bool aIsSeaGateTongue)
    {
        // Without a pool, or when it yields nothing, there is no stream and nothing is counted.
        if (sWaterTonguePool?.Spawn<LogicWaterTongue>(aPosition.ToVector2()) is not { } stream)
            return null;
        stream.InitialOrientation = aStartOrientation;
        stream.mIsStartTongue = aIsStartWaterTongue;
        stream.mIsSeaGateTongue = aIsSeaGateTongue;
        // Goes together with the call below: the flag lets CountOff take back just what was added.
        stream.mIsCounted = true;
        stream.mExpandSynchronizer.AddActiveTongue();
        return stream;
    }

    public override void Initialize()
    {
        base.Initialize();
        mTileZonesController = TileZonesController.GetInstance();
        mExpandSynchronizer = WaterExpandSynchronizerModule.GetInstance();
        _fx = FindSound("FxWaterTongue");
        _fxHitSolid = FindSound("FxHitSolid");
        _fxHitSolid1 = FindSound("FxHitSolid1");
        _fxHitSolid2 = FindSound("FxHitSolid2");
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteHead = Part<GraphicsSprite>("GraphicsParentHead/GraphicsScaler/Sprite");
        var tileWidth = mTilemapModule.GetTileMapGame()?.tileSize.X ?? TileMapElement.TileSize;
        // Width over speed: a tile 100 wide, a reference speed of 200 and a factor of 2 give 100 /
        // 400 = 0.25 seconds.
        mExpandTime = tileWidth / (mGameConstants.Gameplay_ReferenceVelocityMovement * GetSpeed());
        mTerminals = World.FindAll<LogicTerminal>();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mIndexBeforeRecalculate = 0;
        // Riders are dropped without a call to NotifyExitWaterTongue, unlike in ClearLogicDragged.
        mLogicToDrag.Clear();
        _avoidToDrag.Clear();
        mChildWaterTongues.Clear();
        mBrotherTongue = null;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCurrentTime = 0;
        mBlockedDoors.Clear();
        mTilesPath.Clear();
        mTilesPathCalculating.Clear();
        Forks.Clear();
        mNextTileIndex = 0;
        // From here come the calls to OnDoorChange, without which the path would not be traced
        // anew.
        mGameManager.SubscribeToDoorChanges(this);
    }

    /// <summary>
    /// Just leaves a note, whichever door it was; TryStep retraces the path when the front reaches
    /// its next tile. A request already noted is kept, and a disabled stream makes none.
    /// </summary>
    public override void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced) => mMustRecalculateTongue |= IsEnabled();

    public void ForceEnd()
    {
        // A second call, or one after the end, must not enter the state again.
        if (State is not (LogicWaterTongueState.ForceEnd or LogicState.Deactivated))
            SetNewState(To(LogicWaterTongueState.ForceEnd));
    }

    public bool IsActive() => State is LogicWaterTongueState.Start or LogicWaterTongueState.Expand;

    /// <summary>Neither it nor any of its children flows any more.</summary>
    public bool HasEnded() =>
        State != LogicState.Idle && !IsActive() && mChildWaterTongues.TrueForAll(static child => child.HasEnded());

    /// <summary>
    /// Asks more than HasEnded does of the stream itself: one in End or ForceEnd has ended but not
    /// finished. It does not look at the children.
    /// </summary>
    public bool HasFinish() => State is LogicState.Deactivated or LogicWaterTongueState.FinalEnd;

    public bool IsStartTongue() => mIsStartTongue;

    public void SetBrother(LogicWaterTongue? aTongue) => mBrotherTongue = aTongue;

    /// <summary>A door's stream dries up with the water in its doorway. A sea gate makes its water only after the stream.</summary>
    public bool HasToForceEnd() => mIsStartTongue && !mIsSeaGateTongue && (WaterOnOwnTile?.IsEndingWater() ?? true);

    public void PlayHitSolid()
    {
        // The arms are tried in order, so 0.5 takes the second sound. A sound that is still
        // playing is not begun afresh.
        var sound = Dice.Value switch { < 0.33f => _fxHitSolid, < 0.66f => _fxHitSolid1, _ => _fxHitSolid2 };
        if (sound != null && !sound.IsPlaying())
            sound.Play();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicWaterTongueState.Start, LogicWaterTongueState.Expand, LogicWaterTongueState.End,
            LogicWaterTongueState.ForceEnd, LogicWaterTongueState.FinalEnd);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Done before the state's own work and in every state, so riders who reach the fork late
        // are still shared out.
        foreach (var fork in Forks)
            MoveCharactersToChild(fork);
        return State switch
        {
            LogicState.Idle => To(LogicWaterTongueState.Start),
            LogicWaterTongueState.Start => UpdateStart(),
            LogicWaterTongueState.Expand => UpdateExpand(),
            LogicWaterTongueState.End => UpdateEnd(),
            LogicWaterTongueState.ForceEnd => ReleaseDoors(then: LogicWaterTongueState.FinalEnd),
            LogicWaterTongueState.FinalEnd => UpdateFinalEnd(),
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        mSprite.SetAnimation("Idle");
        switch (newState.mainState)
        {
            case LogicState.Idle: HideSprites(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicWaterTongueState.Start: EnterStart(); break;
            case LogicWaterTongueState.Expand: EnterExpand(); break;
            case LogicWaterTongueState.End: EnterEnd(); break;
            case LogicWaterTongueState.ForceEnd: EnterForceEnd(); break;
            case LogicWaterTongueState.FinalEnd: EnterFinalEnd(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterStart()
    {
        HideSprites();
        // UpdateStart counts down before it compares: 2 and 1 stay, and at 0, on the third update,
        // the stream goes on to Expand.
        mFramesToStart = 3;
    }

    private StatePair UpdateStart()
    {
        if (HasToForceEnd())
            return To(LogicWaterTongueState.ForceEnd);
        return --mFramesToStart > 0 ? currentState : To(LogicWaterTongueState.Expand);
    }

    private void EnterEnd()
    {
        mCurrentTime = 0;
        // Has to be asked before CountOff, which clears the flag.
        if (mIsCounted)
            PlayHitSolid();
        CountOff();
    }

    private StatePair UpdateEnd()
    {
        // This stream has already counted itself off on entering End; otherwise the number could
        // not reach zero and it would wait for itself.
        if (!HaveChildrenFinished() || mExpandSynchronizer.GetActiveTongues() > 0)
            return currentState;
        // Asks for HasEnded and not HasFinish, as two brothers both in End would otherwise hold
        // back each other's riders.
        if (mBrotherTongue == null || mBrotherTongue.HasEnded())
            SetDownAtLastTile();
        mCurrentTime += Time.Delta;
        // With nobody aboard, or with a rider on the last tile, it is over at once; else the
        // riders have until mEndTime, counted from when the other streams were done.
        var isDone = mLogicToDrag.Count == 0 || IsSomebodyOnLastTile();
        return isDone || mCurrentTime >= mEndTime ? To(LogicWaterTongueState.FinalEnd) : currentState;
    }

    private void EnterForceEnd()
    {
        RefreshSourceWater();
        // Riders are let go at once, while the parts and jets stay until DisableGraphics is called
        // in a later state.
        ClearLogicDragged();
        mCurrentTime = 0;
        HideSprites();
        CountOff();
    }

    private void EnterFinalEnd()
    {
        mCurrentTime = 0;
        // With no water on its tile, or with water that is ending, the picture goes now. Otherwise
        // it stays until EnterDeactivated.
        if (WaterOnOwnTile?.IsEndingOrDeactivated() ?? true)
            DisableGraphics();
    }

    /// <summary>
    /// Missing water counts as settled, so that the stream cannot be stuck here.
    /// </summary>
    private StatePair UpdateFinalEnd() =>
        WaterOnOwnTile?.IsNotStartingOrEnding() ?? true ? ReleaseDoors(then: LogicState.Deactivated) : currentState;

    private void EnterDeactivated()
    {
        mBrotherTongue = null;
        _fx?.Stop();
        DisableGraphics();
        mTilesPath.Clear();
        // Does nothing after End or ForceEnd, but takes back the count of a stream that was
        // deactivated without passing through either.
        CountOff();
    }

    /// <summary>
    /// True for a stream without children, which therefore has nothing to wait for.
    /// </summary>
    private bool HaveChildrenFinished() => mChildWaterTongues.TrueForAll(static child => child.HasFinish());

    private void CountOff()
    {
        // Called on entering three states; the flag sees to it that the synchronizer hears of it
        // once.
        if (mIsCounted)
            mExpandSynchronizer.RemoveActiveTongue();
        mIsCounted = false;
    }

    private void RefreshSourceWater()
    {
        // A child starts beside a fork and has no source water of its own to refresh.
        if (mIsStartTongue)
            WaterOnOwnTile?.ForceSetFloodedGraphics();
    }

    private StatePair ReleaseDoors(int then)
    {
        // Runs on the way out of ForceEnd and again out of FinalEnd; the second time the list is
        // empty, and just the new state is returned.
        foreach (var door in mBlockedDoors)
            door.SetBlockedForClose(false);
        mBlockedDoors.Clear();
        return To(then);
    }
}
