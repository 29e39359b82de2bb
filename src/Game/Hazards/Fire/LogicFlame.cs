using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The fire on one tile. It belongs to flame throwers and lasts while one holds it; or it stands alone and spreads until
/// water comes; or it is what gas leaves behind, and goes out at once. Victims burn in flames of their own, on no tile.
/// </summary>
public partial class LogicFlame : LogicInGame
{
    public sealed class LogicFlameState : LogicState
    {
        public const int Start = 2;
        public const int End = 3;
        public const int FlameIdle = 4;
        public const int DieFlameIdle = 5;
        public const int DieFlameDelay = 6;
        public const int DieFlameStart = 7;
        public const int DieFlameEnd = 8;

        /// <summary>Left behind by a burning spider.</summary>
        public const int AraneaChamuscadaFlame = 9;
        public const int StandAloneFlameStart = 10;
        public const int StandAloneFlameIdle = 11;
    }

    /// <summary>Seconds after which a flame comes back from under a shell.</summary>
    private const float SmotherTime = 0.15f;

    public static readonly TileTable<LogicFlame> sFlameInstances = [];
    public static ObjectPool? sFlamePool;

    private static readonly HazardContacts<LogicFlame> sContacts = new(
        static (other, flame, contact) => other.NotifyEnterFlame(flame, contact),
        static (other, flame, contact) => other.NotifyExitFlame(flame, contact));

    /// <summary>Handed down a line of flames; it delays nothing.</summary>
    public float mMinimumTimeInIdle = 1;

    private PhysicsComponent? mTrigger;
    private Collider mCollider = null!;
    private AudioComponent? mFxFlame;
    private float mCurrentTimeInIdle;
    private bool mIgnoreMinimumTimeToDisappear;
    private bool mHasToEndFlame;
    private bool mSagittaEntersFlame;
    private bool mSagittaStillInsideFlame;
    private float mTimeSinceSagittaFlame;

    protected override string LogPrefix => "[ LOGIC FLAME ]";

    /// <summary>It is on no tile's books and belongs to nobody: that is up to the caller.</summary>
    public static LogicFlame? CreateNewFlame(Vector3 aPosition, bool aSetMinimumTimeToDisappear)
    {
        if (sFlamePool?.Spawn<LogicFlame>(aPosition.ToVector2()) is not { } flame)
            return null;
        flame.RandomizeSize();
        flame.SetMinimumTime(aSetMinimumTimeToDisappear);
        flame.StartFlame();
        return flame;
    }

    /// <summary>A new flame that is the tile's own.</summary>
    public static LogicFlame? Light(Tile tile, bool setsMinimumTime) =>
        CreateNewFlame(tile.GetTileCenterWorldPosition().ToVector3(), setsMinimumTime) is { } flame
            ? sFlameInstances[tile] = flame
            : null;

    /// <summary>A fire that spreads to all sides, a tile in so many seconds. None where one burns already.</summary>
    public static LogicFlame? CreateNewStandAloneFlame(Vector3 aPosition, float aTimeToExpand)
    {
        if (TilemapModule.GetInstance().GetTile(aPosition.ToVector2()) is not { } tile || sFlameInstances.Has(tile)
            || sFlamePool?.Spawn<LogicFlame>(aPosition.ToVector2()) is not { } flame)
            return null;
        flame.RandomizeSize();
        flame.SpreadAlone(aTimeToExpand);
        return sFlameInstances[tile] = flame;
    }

    public static LogicFlame? CreateNewFlameOnFloorPosition(LogicInGame aPosition) =>
        sFlamePool?.Spawn<LogicFlame>(aPosition.GetFloorPhysicsWorldPosition().ToVector2());

    /// <summary>Water rushes over the tile.</summary>
    public static void ForceEndTile(Tile? aTile)
    {
        if (sFlameInstances.At(aTile) is not { } flame)
            return;
        flame.FlameThrowerRecalculateFlames();
        flame.ForceEnd();
    }

    /// <summary>Under a flood or a stream.</summary>
    public static bool IsWet(Tile? tile) => tile is not null && (tile.IsFlooded(true) || tile.mHaveWaterTongue);

    public override void Initialize()
    {
        base.Initialize();
        InitializeLooks();
        mTrigger = GetComponentInChildren<PhysicsComponent>(includeInactive: true);
        mCollider = GetComponentInChildren<Collider>(includeInactive: true) ?? Part<SphereCollider>();
        mFxFlame = FindSound("FxFlame");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mGameManager.SubscribeToDoorChanges(this);
    }

    public override void PreResetLevel()
    {
        mHasToEndFlame = mIgnoreMinimumTimeToDisappear = mStandAloneFlame = false;
        mCurrentTimeInIdle = 0;
        ResetVictim();
        mSavedLook = null;
        base.PreResetLevel();
        mFlameThrowers.Clear();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetSpreading();
        ResetLooks();
        mSagittaEntersFlame = mSagittaStillInsideFlame = false;
        mTimeSinceSagittaFlame = 0;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        CheckFlameThrowerCountAndEndIfNeeded();
        if (State == LogicFlameState.FlameIdle)
            UpdateSmothering();
        mEmbers?.Follow(IsDeadly());
    }

    public void StartFlame() => SetNewState(To(LogicFlameState.Start));

    public void ForceToIdle() => EnterUnlessIn(LogicFlameState.FlameIdle);

    public void ForceEnd() => EnterUnlessIn(LogicFlameState.End);

    /// <summary>It goes out once it has fully caught.</summary>
    public void EndFlame() => mHasToEndFlame |= !mIsDieFlame && State is not (LogicState.Deactivated or LogicFlameState.End);

    public void CancelEndFlame() => mHasToEndFlame = false;

    public bool IsFlameStart() => State == LogicFlameState.Start;

    /// <summary>Going out, or smothered: one may step on it.</summary>
    public bool IsFlameEnd() => State == LogicFlameState.End || mSagittaStillInsideFlame;

    public override bool IsEndingFireOrGas() => !IsEnabled() || State == LogicFlameState.End;

    /// <summary>A closed shell says so in every frame that it sits on the flame.</summary>
    public void SagittaEntersFlame() => mSagittaEntersFlame |= State is LogicFlameState.Start or LogicFlameState.FlameIdle;

    public void SetMinimumTimeToDisappear() => SetMinimumTime(true);

    public void ResetMinimumTimeToDisappear() => SetMinimumTime(false);

    public void SetIgnoreMinimumTimeToDisappear()
    {
        mIgnoreMinimumTimeToDisappear = true;
        ResetMinimumTimeToDisappear();
    }

    private void SetMinimumTime(bool isWanted) =>
        mCurrentTimeInIdle = isWanted && !mIgnoreMinimumTimeToDisappear ? mMinimumTimeInIdle + 0.1f - 0.2f * Dice.Value : 0;

    private void EnterUnlessIn(int state)
    {
        if (State != state)
            SetNewState(To(state));
    }

    private bool IsDeadly() => !mSagittaStillInsideFlame && State is LogicFlameState.Start or LogicFlameState.FlameIdle
        or LogicFlameState.StandAloneFlameStart or LogicFlameState.StandAloneFlameIdle;

    private void CheckForEnterOrExitFlame()
    {
        if (!mSagittaStillInsideFlame && !mGameManager.IsResetLevelCutsceneFrames())
            sContacts.Tell(this, mTrigger);
    }

    private void UpdateSmothering()
    {
        if (mSagittaEntersFlame)
            Smother();
        else if (mSagittaStillInsideFlame)
            UpdateComingBack();
        else if (mSprite.IsAnimationDone())
            SetIdleAnimation();
        mSagittaEntersFlame = false;
    }

    private void Smother()
    {
        if (!mSagittaStillInsideFlame)
        {
            foreach (var thrower in mFlameThrowers)
            {
                if (thrower.IsFirstFlame(this))
                    thrower.SetIdleFlameForSomeSeconds();
            }
            SetEndAnimation(false);
        }
        mSagittaStillInsideFlame = true;
        mTimeSinceSagittaFlame = SmotherTime;
    }

    private void UpdateComingBack()
    {
        mTimeSinceSagittaFlame -= Time.Delta;
        if (mTimeSinceSagittaFlame > 0)
            return;
        SetStartAnimation(true);
        mSagittaStillInsideFlame = false;
    }
}
