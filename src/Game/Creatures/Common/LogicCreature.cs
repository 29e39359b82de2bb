using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What creatures of all kinds do alike. Their rules stay with each of them.</summary>
public abstract class LogicCreature : LogicInGame
{
    private bool mIsDeathCounted;
    private bool mIsMisplaced;

    /// <summary>It has ridden a stream to its end and is about to bounce off there.</summary>
    protected bool IsAtEndOfStream =>
        mWaterTongue != null && GetCurrentTile() is { } tile && mWaterTongue.IsLastTile(tile) && IsDoingWaterTongueOrBounce;

    protected bool IsDeactivated => State == LogicState.Deactivated;

    /// <summary>Also those that are dead or switched off just now: they come back with a reset.</summary>
    public static List<LogicInGame> FindAllOfKinds(params InGameType[] kinds) =>
        LogicManager.GetInstance().FindAllInLevel<LogicInGame>().Concat(GameManager.GetInstance().mDeactivatedByGameEvents)
            .Where(thing => kinds.Contains(thing.mType)).Distinct().ToList();

    public static bool IsLiving([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] LogicInGame? thing) =>
        thing != null && thing.IsEnabled() && !thing.IsDead();

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        // The spider lives outside, and checks its own place.
        if (!mCanWalkThroughVoid && mTilemapModule.GetTile(GetInitialPosition()) is { mTileInformation: ETileInformation.WALL })
            ReportMisplaced("the creature stands on a wall");
    }

    public override void UpdateComponent()
    {
        if (!mIsMisplaced)
            base.UpdateComponent();
    }

    /// <summary>A script may bring it back long after its death has hidden and stopped it.</summary>
    public override void Enable()
    {
        OptionalPart<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics")?.Enable();
        mPhysicsMovableGuided?.Enable();
        RestoreToOriginalLayer();
        base.Enable();
    }

    public override void PreResetLevel()
    {
        mIsDeathCounted = false;
        base.PreResetLevel();
    }

    /// <summary>A mistake of the level's author: it is logged, and the creature stands still.</summary>
    protected void ReportMisplaced(string what)
    {
        mIsMisplaced = true;
        ContentProblems.Add(Owner, what);
    }

    protected void SetStateIfAlive(int state)
    {
        if (!IsDead())
            SetNewState(To(state));
    }

    /// <summary>For the deaths that take over from another; only who is gone altogether stays as he is.</summary>
    protected void SetStateUnlessGone(int state)
    {
        if (!IsDeactivated)
            SetNewState(To(state));
    }

    /// <summary>True once a life: a second cause of death does not count again.</summary>
    protected bool CountsAsNewDeath()
    {
        var isNew = !mIsDeathCounted;
        mIsDeathCounted = true;
        return isNew;
    }

    /// <summary>A living thing that it touches, of the first of these kinds that it touches at all.</summary>
    protected LogicInGame? FindTouched(ReadOnlySpan<InGameType> kinds)
    {
        foreach (var kind in kinds)
        {
            if (HasCollidedWith(kind))
                return mLogicInGameCollided;
        }
        return null;
    }

    /// <summary>In multiples of the intern's.</summary>
    protected void SetSpeedFactor(float factor) => mPhysicsMovableGuided?.SetSpeed(mGameConstants.Gameplay_ReferenceVelocityMovement * factor);

    /// <summary>A path of its own that it only asks, and never walks.</summary>
    protected KM_Path CreateSearch(int layerMask) => new(this) { mLayerMaskToCheck = layerMask };

    /// <summary>In seconds.</summary>
    protected static float LengthOf(AudioComponent? sound) => (sound as AudioComponentAudioSource)?.GetAudioSource()?.Clip?.Length ?? 0;

    /// <summary>A detector is not carried by the body, so it is brought along every frame.</summary>
    protected void BringAlong(PhysicsComponent detector) => detector.Transform.Position = mPhysicsParent.Position;

    /// <summary>Called away before the blow fell, it must not leave its victim rooted to the spot.</summary>
    protected static void LetGoOfUnharmedVictim(ref LogicInGame? victim, bool hasStruck)
    {
        if (victim == null || hasStruck)
            return;
        victim.UnBlockMovement();
        victim = null;
    }

    protected void LeaveVoidAtOnce()
    {
        if (mLogicVoidFlyingObject != null)
            ForceOutSideVoid(mLogicVoidFlyingObject, EndVoidMode.Ignore);
    }

    /// <summary>A burst of dust where it has run into something, that far ahead of it sideways or up and down.</summary>
    protected void CreateBounceAhead(Vector2 reach, Vector3? from = null)
    {
        var (step, isBehind) = GetOrientation8() switch
        {
            Orientation8.Right => (Vector2.UnitX, false),
            Orientation8.Left => (-Vector2.UnitX, false),
            Orientation8.Up or Orientation8.UpRight or Orientation8.UpLeft => (Vector2.UnitY, true),
            Orientation8.Default => (Vector2.Zero, false),
            _ => (-Vector2.UnitY, false),
        };
        var dust = BounceEffect.CreateNewBounceEffect((from ?? GetPosition()) + (step * reach).ToVector3());
        if (step != Vector2.Zero)
            dust?.SetGraphicsPositionParams(isBehind ? -50 : -88, isBehind ? GraphicsZ.PERSONAJES : GraphicsZ.EFECTOS_OVER_THE_TOP_0);
    }
}
