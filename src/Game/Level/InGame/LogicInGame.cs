using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Base of every object placed in a level: characters, creatures, hazards, devices, effects and markers.
/// It binds the drawn part and the solid part, follows the grid, answers to hazards and takes part in every reset.
/// Its topics stand in files of their own, from LogicInGame.Lifecycle.cs to LogicInGame.Void.cs.
/// </summary>
public partial class LogicInGame : LogicComponent
{
    /// <summary>An object without a solid part; it is never counted as standing on a tile.</summary>
    public bool DoesNotNeedPhysics;

    /// <summary>Hazards and water streams pass this object by.</summary>
    public bool DoesNotNeedTables;

    public TileOccupyMode mTileOccupyMode;

    /// <summary>Faced after every reset.</summary>
    public Orientation8 InitialOrientation = Orientation8.Down;

    /// <summary>Art drawn facing the other way.</summary>
    public bool OrientationIsReversed;

    /// <summary>Degrees added to the art's turn.</summary>
    public float mGraphicsOrientationOffsetAngle;

    /// <summary>Scripts cannot address this object by its name.</summary>
    public bool DoNotRegisterLUA;

    public InGameType mType;

    /// <summary>Gone once this game event has happened.</summary>
    public string DeactivateIfGameEvent = "";

    /// <summary>Absent until this game event has happened.</summary>
    public string OnlyActivateIfGameEvent = "";

    /// <summary>Notices flood water.</summary>
    public bool mCanBeInsideWater;

    /// <summary>Wears a bubble under water.</summary>
    public bool mUseUnderWaterEffect;

    /// <summary>The base walks the object's path; switch it off to walk it from a state.</summary>
    public bool mUpdateMyPath = true;

    public bool mCanWalkThroughVentilation;
    public bool mCanWalkThroughVoid;

    /// <summary>Is sucked out when the floor opens.</summary>
    public bool mAffectedByVoid;

    /// <summary>Its zone counts as lived in.</summary>
    public bool mCountsForZoneCharacters;

    /// <summary>Does not make the tile it stands on count as occupied.</summary>
    public bool mIgnoreOccupyTiles;

    /// <summary>Where the bubble sits on this object.</summary>
    public WaterBubbleConfig? WaterBubbleConfig;

    protected Vector2 mInitialPosition;
    protected Quaternion mInitialRotation = Quaternion.Identity;
    protected GraphicsZ mOriginalGraphicsZ;
    protected GraphicsZ mGraphicsPositionParamsZ;
    protected Vector2 mInitialOffset;

    public Transform mGraphicsParent = null!;
    public Transform mPhysicsParent = null!;
    public PhysicsComponent? mPhysicsComponent;
    public PhysicsMovableGuided? mPhysicsMovableGuided;
    protected Engine3dPhysicsWrapper? mPhysicsMainWrapper;
    protected KM_Path? mPath;
    protected TilemapModule mTilemapModule = null!;
    public PhysicsTileSync? mPhysicsTileSyncInterface;
    public GraphicsTileSync? mGraphicsTileSyncInterface;
    public MultiGraphicsTileSyncManager? mMultiGraphicsTileSyncManager;
    protected AudioSource? mAudioSource;
    protected HudManager mHudManager = null!;

    protected int triggerLayer;
    protected int triggerDetectableLayer;
    protected int furaxBlockerLayer;

    private Dictionary<Renderer, LightController>? mLightControllers;
    private List<LightController>? mLightControllersList;

    public override void Initialize()
    {
        base.Initialize();
        mHudManager = HudManager.GetInstance();
        if (!DoesNotNeedTables)
            CreateTables();
        mWaterBubble = null;
        mInsideWater = false;
        mMakeCharcos = false;
        TuneVoid();

        mGraphicsParent = Owner.FindChild("GraphicsParent")?.Transform ?? Transform;
        mPhysicsParent = Owner.FindChild("PhysicsParent")?.Transform ?? Transform;
        triggerLayer = Layers.Find("Trigger");
        triggerDetectableLayer = Layers.Find("TriggerDetectable");
        furaxBlockerLayer = Layers.Find("FuraxBlocker");
        SetInitialPosition(mGraphicsParent.Position.ToVector2());
        mInitialRotation = mGraphicsParent.Rotation;

        var physics = mPhysicsParent.Owner;
        mPhysicsMovableGuided = physics.GetComponentInChildren<PhysicsMovableGuided>(includeInactive: true);
        mPhysicsComponent = physics.GetComponentInChildren<PhysicsComponent>(includeInactive: true);
        mPhysicsTileSyncInterface = physics.GetComponent<PhysicsTileSync>();
        mPhysicsTileSyncInterface?.Initialize();

        var graphics = mGraphicsParent.Owner;
        mGraphicsTileSyncInterface = graphics.GetComponent<GraphicsTileSync>();
        mMultiGraphicsTileSyncManager = graphics.GetComponent<MultiGraphicsTileSyncManager>();
        if (mGraphicsTileSyncInterface is { } sync)
        {
            sync.Initialize();
            mOriginalGraphicsZ = sync.PositionType;
            mInitialOffset = sync.Offset;
        }
        mMultiGraphicsTileSyncManager?.Initialize();

        mPhysicsMainWrapper = mPhysicsComponent?.GetMainWrapper();
        mTilemapModule = TilemapModule.GetInstance();
        mAudioSource = GetComponent<AudioSource>();
        mPath = new KM_Path(this);
        mPath.SetIsMainCharacterPath(true);
        mIsInsideWaterTongue = false;
        if (mGraphicsTileSyncInterface is not null)
            mGraphicsPositionParamsZ = GetGraphicsPositionParamsZ();
    }

    public Transform GetGraphicsParentTransform() =>
        mGraphicsParent ??= Owner.FindChild("GraphicsParent")?.Transform ?? Transform;

    public Transform GetPhysicsParentTransform() => mPhysicsParent;

    public PhysicsComponent? GetPhysicsComponent() => mPhysicsComponent;

    public PhysicsMovable? GetPhysicsMovable() => mPhysicsComponent as PhysicsMovable;

    public PhysicsOriented? GetPhysicsOriented() => mPhysicsComponent as PhysicsOriented;

    public PhysicsMovableGuided? GetPhysicsMovableGuided() => mPhysicsMovableGuided;

    public PhysicsTileSync? GetPhysicsTileSync() => mPhysicsTileSyncInterface;

    public GraphicsTileSync? GetGraphicsTileSync() => mGraphicsTileSyncInterface;

    public Engine3dPhysicsWrapper? GetMainWrapper() => mPhysicsMainWrapper;

    public KM_Path? GetPath() => mPath;

    /// <summary>One controller for each renderer, made when first asked for.</summary>
    public LightController AddLightController(Renderer aRenderer, GraphicsShaderMode aMode)
    {
        mLightControllers ??= [];
        mLightControllersList ??= [];
        if (!mLightControllers.TryGetValue(aRenderer, out var controller))
        {
            mLightControllers[aRenderer] = controller = new LightController(aRenderer, aMode);
            mLightControllersList.Add(controller);
        }
        return controller;
    }

    public LightController? GetLightController(Renderer aRenderer) => mLightControllers?.GetValueOrDefault(aRenderer);

    /// <summary>Objects subscribed to door changes hear of them in ascending order of this.</summary>
    public virtual int GetDoorChangesPriority() => 5;

    /// <summary>Where a goal marker that follows this object shows.</summary>
    public virtual Vector3 GetHelperPosition() => GetPosition();

    public virtual void SetSpoiled() { }

    /// <summary>How tempting this object is as food.</summary>
    public virtual int GetPrioritySpore() => 1;

    public virtual void ForceAttack(LogicInGame aLogicInGame) { }

    public virtual void StartKillByMultiExplosion() { }

    public virtual bool MultiExplosionStarted() => false;

    public virtual void SetParent(LogicInGame aParent) { }

    /// <summary>What other objects are attached under.</summary>
    public virtual Transform GetObjectToParent() => Transform;

    /// <summary>A cutscene is being skipped.</summary>
    public virtual void OnSkip() { }

    public virtual void TempDisableHudElements() { }

    public virtual void EndTempDisableHudElements() { }

    public virtual void OnInfraredEnabled() => SetInfraredLayer(GraphicsZ.PERSONAJES_INFRAROJOS);

    public virtual void OnInfraredDisabled() => SetInfraredLayer(mOriginalGraphicsZ);

    protected void SetInfraredLayer(GraphicsZ aLayer)
    {
        if (mGraphicsTileSyncInterface is not null)
            mGraphicsTileSyncInterface.PositionType = aLayer;
        if (IsEnabled())
            UpdateTileSyncComponents();
    }

    public virtual bool IsDead() => !IsEnabled();

    public virtual bool IsDying() => false;

    /// <summary>Its death starts the level over. Until then nothing else becomes of it, whatever it is ordered.</summary>
    public virtual bool IsAboutToRestartLevel => false;

    public virtual bool HasToAmbush() => false;

    /// <summary>Answers questions about its state by name; each class knows its own.</summary>
    public virtual bool Check(string aQuestion) => false;

    public virtual void SetAutonomous(bool aIsAutonomous) { }
}
