using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The Lifeguard. In water it is a fish that charges at whoever wades; on dry floor, a ball that rolls at whom it sees.</summary>
public partial class LogicOrbis : LogicCreature
{
    /// <summary>Speeds, in multiples of the intern's: on patrol, at the start of a charge, later in it, and as a ball.</summary>
    public float mNormalSpeed = 1, mAttackSpeedMax = 2, mAttackSpeedCrucero = 2, mRollSpeed = 2;

    /// <summary>Seconds for which it bares its teeth before a charge.</summary>
    public float mTimeBeforeAttack = 0.8f;

    /// <summary>Seconds of a charge, the wait included, at its first speed; and then of easing to the second.</summary>
    public float mTimeAttackSpeedMax = 2, mTimeReduceToCrucero = 1;

    /// <summary>Seconds of braking after a miss.</summary>
    public float mSlowDownAfterMissAttackTime = 1;

    /// <summary>The fish swims from one to another, by chance.</summary>
    public Node[] mPatrolNodes = [];

    /// <summary>The fish does not look for a way round other creatures.</summary>
    public bool mFoodLayerMaskIgnoresCharacters;

    /// <summary>The fish takes this one before all others.</summary>
    public LogicInGame? mLogicHasToKillFirst;

    /// <summary>The fish begins with a charge round <see cref="mNodesToDoWhenCoordinated"/>, while its first prey lives.</summary>
    public bool IsCoordinatedByNodes;

    public Node[] mNodesToDoWhenCoordinated = [];

    /// <summary>Once this is set off, the fish leaves that round for any prey.</summary>
    public LogicTrigger? mTriggerToCancelCoordinate;

    /// <summary>Tiles that the ball sees.</summary>
    public int mMaxSearchDistance = 20;

    /// <summary>The ball looks with two eyes, each this far from its middle, and both must see.</summary>
    public float mRayHalfWidthForVisionRange = 50;

    /// <summary>Seconds for which the ball is dizzy.</summary>
    public float mStuntTime = 1;

    /// <summary>The ball looks about after 0.65 to 1.3 times as many seconds.</summary>
    public float mLookTime = 2;

    public float mSpriteScaleFactor = 1.2f;

    private LogicInGame? mTarget;
    private List<LogicInGame> mHumanTargets = [];
    private LogicOrbis[] _otherOrbis = [];
    private int mNormalLayer, mGroundIdleLayer;

    protected override string LogPrefix => "[ LOGIC ORBIS ]";

    private static TileZonesController Zones => TileZonesController.GetInstance();

    public override void Initialize()
    {
        SetIdleInitialState();
        (mNormalLayer, mGroundIdleLayer) = (Layers.Find("Character"), Layers.Find("BlockedCharacter"));
        base.Initialize();
        CreatePaths();
        SetSpeedFactor(mNormalSpeed);
        FindSprites();
        FindSounds();
        mVisionLayerMask = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskCharactersExceptFulgidus
            | mGameManager.LayerMaskVentilation | mGameManager.LayerMaskVavove | mGameManager.LayerMaskSpore;
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mTarget = null;
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mGameManager.SubscribeToDoorChanges(this);
        FindOtherOrbis();
        _patrolMoveController?.ResetLevel();
        _patrolMoveController = new PatrolMoveController(
            this, mPath!, mGameManager.LayerMaskVentilation | mGameManager.LayerMaskWalls, mPatrolNodes, _otherOrbis);
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mTimeSinceLastClonePath = 0;
        mHasBeenCoordinated = false;
        _patrolMoveController?.ResetLevel();
        mHasToCenterInTile = false;
        mFoodIcon.IsShown = false;
        ResetSearches();
    }

    public override void ResetLevel()
    {
        // A reset takes it out of the water, and that is no reason to transform.
        mIsBeingReset = true;
        base.ResetLevel();
        mIsBeingReset = false;
        mCurrentNodeCoordinated = 0;
        mTarget = null;
        var tileSize = GetCurrentTile()?.GetTileMapTileSize() ?? Vector2.Zero;
        mMaxVisionDistance = MathF.Max(tileSize.X, tileSize.Y) * mMaxSearchDistance;
        ResetSearches();
        FindOtherOrbis();
        mSprite.SetOffset(Vector3.Zero);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mAutonomousMode = false;
        mFoodIcon.Prepare();
        mFoodIcon.IsShown = false;
        mSpriteMandibula.SetSize(sBiteSize);
        _spriteDust.Disable();
        GetTargets();
    }

    public override bool IsInBall() =>
        State is LogicOrbisState.Wait or LogicOrbisState.Look or LogicOrbisState.Roll or LogicOrbisState.Stunt;

    /// <summary>The small, peaceful fish: not one that charges.</summary>
    public bool IsFish() => State is LogicOrbisState.PatrolMove or LogicOrbisState.TransformToWater;

    public bool CanBeKilledByRo() => IsFish();

    public override bool Check(string aQuestion) => aQuestion == "IsInBall" && IsInBall();

    private void FindOtherOrbis() => _otherOrbis = [.. FindAllOfKinds(InGameType.Orbis).OfType<LogicOrbis>().Where(other => other != this)];

    /// <summary>A Spore lives on under the goo, but one blob is enough.</summary>
    private static bool IsWorthKilling([System.Diagnostics.CodeAnalysis.NotNullWhen(true)] LogicInGame? thing) =>
        IsLiving(thing) && thing is not LogicSpore { IsUnderGoo: true };

    /// <summary>What it touches, of the first of these kinds that it touches at all.</summary>
    private LogicInGame? FindVictim(ReadOnlySpan<InGameType> kinds)
    {
        foreach (var kind in kinds)
        {
            foreach (var contact in mPhysicsComponent!.GetCollisions())
            {
                if (IsTouching(contact, false) && TakeCollided(contact) is { } other && other.mType == kind && IsWorthKilling(other))
                    return other;
            }
        }
        return null;
    }
}
