using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A blob of goo: over a victim, as a free burst, as a stain on the floor or where a guard's shot hits.
/// All come from one pool and go back to it by themselves.
/// </summary>
public partial class LogicBabas : LogicInGame
{
    public const string TemplatePath = "GameElements/Babas";

    /// <summary>Most a blob is set off from the middle of its object.</summary>
    private const float FloorScatter = 3;

    public static ObjectPool? sBabasPool;
    public static float sBabasExplosionSizeFactor = 1.3f;

    /// <summary>Scripts set it to cut the next splash short.</summary>
    public static bool sCutNextBabas;

    /// <summary>Seconds that the goo stays.</summary>
    public float mTimeToDisappear = 3;

    private GraphicsSprite mSpriteOver = null!;
    private GraphicsSprite mSpriteFloor = null!;

    /// <summary>On the wall behind the victim.</summary>
    private GraphicsSprite mSpriteCasco = null!;

    private GraphicsTileSync mGraphicsTileSyncFloor = null!;
    private GraphicsTileSync mGraphicsTileSyncOver = null!;
    private LightController? mLightControllerOver;
    private LightController? mLightControllerFloor;
    private AudioComponentFadeWhenOutsideScreen? mFxDieBaba;

    private float mCurrentTime;
    private float mCurrentDelay;
    private int mBabasType = 1;
    private LogicInGame? mLogicInGameToKill;
    private LogicInGame? mKiller;
    private bool mHasDoneKillEnd;
    private Orientation8 mKillOrientation;
    private float mDieBabasSizeFactor = 1;
    private float mBigBabasSizeFactor = 1;
    private bool mShotIsWithoutBabas;
    private bool mIsShortDieBaba;

    /// <summary>He would burst out of the goo that covers him.</summary>
    private bool mIsVictimPushedForward;

    protected override string LogPrefix => "[ LOGIC BABAS ]";

    public override void Initialize()
    {
        base.Initialize();
        mSpriteOver = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteFloor = Part<GraphicsSprite>("GraphicsParentFloor/GraphicsScaler/Sprite");
        mSpriteCasco = Part<GraphicsSprite>("GraphicsParentCasco/GraphicsScaler/Sprite");
        mGraphicsTileSyncOver = Part<GraphicsTileSync>("GraphicsParent");
        mGraphicsTileSyncFloor = Part<GraphicsTileSync>("GraphicsParentFloor");
        mFxDieBaba = OptionalPart<AudioComponentFadeWhenOutsideScreen>("FxDieBaba");
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mLightControllerOver = AddLightController(mSpriteOver);
        mLightControllerFloor = AddLightController(mSpriteFloor);
    }

    private LightController? AddLightController(GraphicsSprite aSprite)
    {
        if (aSprite.GetRenderer() is not { } renderer)
            return null;
        var light = AddLightController(renderer, aSprite.mGraphicsShaderMode);
        aSprite.AddWaterShader();
        return light;
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mSpriteOver.UnTruncate();
        mSpriteCasco.UnTruncate();
        ResetLayout();
        SetGraphicsPositionParams(OverCorrection, GraphicsZ.PERSONAJES);
        ForceUpdateTileSyncComponents();
        mBigBabasSizeFactor = 1;
        mIsShortDieBaba = false;
    }

    /// <summary>None only where the game's content lacks the template.</summary>
    private static LogicBabas? Take(Vector2 aPosition)
    {
        var manager = GameManager.GetInstance();
        // Scripts can bring a creature into a level that was loaded without any.
        if (sBabasPool is null && Resources.LoadTemplate(TemplatePath) is { } template)
            sBabasPool = new ObjectPool(manager, template, manager.Owner);
        if (sBabasPool is null)
            Log.Error($"[ LOGIC BABAS ] : there is no template '{TemplatePath}'");
        return sBabasPool?.Spawn<LogicBabas>(aPosition);
    }

    public static LogicBabas? CreateNewBaba(Vector3 aPosition) => Take(aPosition.ToVector2());

    public static LogicBabas? CreateNewBabaOnFloorPosition(LogicInGame aPosition)
    {
        var scatter = new Vector2(Dice.Value, Dice.Value) * FloorScatter;
        return Take(aPosition.GetFloorPhysicsWorldPosition().ToVector2() + scatter);
    }

    public static LogicBabas? CreateDieBaba(LogicInGame? aKiller, LogicInGame aLogicToKill) =>
        CreateDieBaba(aKiller, aLogicToKill, Vector3.Zero, 0, 1, 0);

    /// <summary>Covers a victim and pushes it that way.</summary>
    public static LogicBabas? CreateDieBaba(
        LogicInGame? aKiller, LogicInGame aPosition, Vector3 aForcedDisplacementDirection, float aForcedDisplacementSpeed,
        float aSizeFactor, float aDelay)
    {
        if (CreateNewBabaOnFloorPosition(aPosition) is not { } babas)
        {
            aPosition.KillMe();
            return null;
        }
        babas.mIsVictimPushedForward = aForcedDisplacementDirection.Y < 0;
        babas.SetDieBabas(aPosition, aKiller, sBabasExplosionSizeFactor * aSizeFactor, aDelay);
        aPosition.SetForcedDisplacement(aForcedDisplacementDirection.ToVector2(), aForcedDisplacementSpeed);
        babas.PlayFxDieBaba();
        if (aPosition.IsInsideWater())
            babas.SetUnderWater();
        return babas;
    }

    public static LogicBabas? CreateShootBaba(
        LogicInGame aPosition, float aSizeFactor, float aDelay, Orientation8 aDirection, bool aShotHasBabas)
    {
        var babas = CreateNewBaba(aPosition.GetPosition());
        babas?.SetShootBabas(aSizeFactor, aDelay, aDirection, aShotHasBabas);
        return babas;
    }

    public void SetBigBabas(float aSizeFactor, float aDelay = 0, GraphicsZ aLayer = GraphicsZ.PERSONAJES)
    {
        mBigBabasSizeFactor = aSizeFactor;
        Begin(LogicBabasState.BigBabas, LogicBabasState.BigBabasDelay, aDelay);
        if (mGraphicsTileSyncInterface is not null)
            mGraphicsTileSyncInterface.PositionType = aLayer;
        UpdateTileSyncComponents();
    }

    public void SetDieBabas(LogicInGame aLogicInGameToKill, LogicInGame? aKiller, float aSizeFactor, float aDelay)
    {
        mLogicInGameToKill = aLogicInGameToKill;
        mKiller = aKiller;
        aLogicInGameToKill.KillByBabasStart(this, aKiller);
        mKillOrientation = aKiller is null ? Orientation8.Right : aKiller.GetOrientation8();
        mDieBabasSizeFactor = aSizeFactor;
        Begin(LogicBabasState.DieBabasStart, LogicBabasState.DieBabasDelay, aDelay);
    }

    public void SetShootBabas(float aSizeFactor, float aDelay, Orientation8 aDirection, bool aShotHasBabas)
    {
        mBigBabasSizeFactor = aSizeFactor;
        mKillOrientation = aDirection;
        mShotIsWithoutBabas = !aShotHasBabas;
        Begin(LogicBabasState.ShootBabas, LogicBabasState.ShootBabasDelay, aDelay);
    }

    public void SetAsFuraxFloorBabas() => SetNewState(To(LogicBabasState.FuraxFloorBabasIdle));

    private void Begin(int aState, int aDelayState, float aDelay)
    {
        mCurrentDelay = aDelay;
        SetNewState(To(aDelay > 0 ? aDelayState : aState));
    }

    /// <summary>Leaves no stain.</summary>
    public void SetIsShortDieBaba()
    {
        mIsShortDieBaba = true;
        mSpriteFloor.Disable();
    }

    public void SetUnderWater()
    {
        mSpriteOver.ForceOnInsideWater();
        mSpriteFloor.ForceOnInsideWater();
        mSpriteCasco.ForceOnInsideWater();
    }

    public void SetBasePositionCorrection(float aBasePositionCorrection) => Sync(mGraphicsTileSyncOver, aBasePositionCorrection);

    public int GetCurrentFrame() => mSpriteOver.GetCurrentFrame();

    /// <summary>The victim knows that it is dead.</summary>
    public bool HasDoneKillEnd() => mHasDoneKillEnd;

    public void PlayFxDieBaba() => mFxDieBaba?.Play();
}
