using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A picture of the ship or of the space around it. Its first child carries it; further children lie just behind.
/// Size, turn, cut and mirroring are worked into the mesh once, so that what is drawn is never stretched or turned.
/// </summary>
public partial class GraphicsObject : GraphicsComponent
{
    // What a designer calls speed 1.
    private const float RotationUnit = 4.8f;
    private const float DisplacementUnit = 30;
    private const float DisaccelerationUnit = 1000;

    public static readonly List<GraphicsObject> sGraphicsObjectAll = [];
    public static readonly List<GraphicsObject> sGraphicsObjectThatNeedUpdate = [];

    public CConfigureGraphics ConfigureGraphics = new();
    public ChallengeFlag mFlags = ChallengeFlag.REGULAR_AND_CHALLENGE;

    /// <summary>Taken from the level unless set.</summary>
    public TileMapGame? mTileMapGame;

    protected SceneObject mGraphicsChildObject = null!;
    private readonly List<SceneObject> mGraphicsChildObjectExtra = [];

    /// <summary>Where the picture is without the scrolling of its layer.</summary>
    private Vector3 mBasePosition;

    public static void ClearLists()
    {
        sGraphicsObjectAll.Clear();
        sGraphicsObjectThatNeedUpdate.Clear();
    }

    public override void InitializeRenderer() => myRenderer = Owner.Children[0].GetComponent<Renderer>();

    public override void Initialize()
    {
        base.Initialize();
        mGraphicsChildObject = Owner.Children[0];
        mGraphicsChildObjectExtra.Clear();
        mGraphicsChildObjectExtra.AddRange(Owner.Children.Skip(1));
        BakeIntoMesh();
        mWaterCounter = 0;
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        Enable();
        RecalculateSpeeds();
        sGraphicsObjectAll.Add(this);
        var c = ConfigureGraphics;
        if (c.UseCameraLightController || c.UseCutsceneLightController || c.UseUnderwaterEffect)
            CreateLightControllers();
        else if (!c.EnableDisplacement && !c.EnableRotation && !GraphicsTileSync.IsScrolling(c.GraphicsZ))
            return;
        sGraphicsObjectThatNeedUpdate.Add(this);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        if (mTileMapGame == null)
            mTileMapGame = TilemapModule.GetInstance().GetTileMapGame();
        Reallocate();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetLights();
        if (ConfigureGraphics.EnableRotation)
            mGraphicsChildObject.Transform.LocalAngles = new Vector3(0, 180, Dice.Value * 360);
        mCurrentDisplacementSpeed =
            ConfigureGraphics.HasStartSpeed ? ConfigureGraphics.DisplacementStartSpeed : ConfigureGraphics.DisplacementSpeed;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        var mode = mGameManager.mLevelStateFlags;
        var isHidden = ConfigureGraphics.StartsDisabled
            || mFlags == (mode == LevelMode.CHALLENGE ? ChallengeFlag.ONLY_REGULAR : ChallengeFlag.ONLY_CHALLENGE);
        if (isHidden)
            Disable();
        else
            Enable();
        Owner.SetActive(!isHidden);
        if (!ConfigureGraphics.UseCutsceneLightController)
            return;
        if (ConfigureGraphics.startsHidden)
            ForceHide();
        else
            ForceShow();
    }

    /// <summary>Puts the picture at the depth of its layer: higher up and farther right lies a little farther away.</summary>
    public virtual void Reallocate()
    {
        var place = Transform.Position;
        Transform.Position = place with { Z = 0 };
        var child = mGraphicsChildObject.Transform;
        var depth = GraphicsTileSync.CalculateGraphicsZ(ConfigureGraphics.GraphicsZ, Vector2.Zero)
            + 0.00001f * place.Y + 0.0000001f * place.X;
        child.LocalPosition = child.LocalPosition with { Z = depth };
        foreach (var extra in mGraphicsChildObjectExtra)
            extra.Transform.LocalPosition = child.LocalPosition + new Vector3(0, 0, 0.01f);
        mBasePosition = child.Position;
    }

    /// <summary>After every frame, for those that need it.</summary>
    public void UpdateGraphics()
    {
        if (ConfigureGraphics.EnableRotation)
            Spin();
        if (ConfigureGraphics.EnableDisplacement)
            Drift();
        if (GraphicsTileSync.IsScrolling(ConfigureGraphics.GraphicsZ))
        {
            var child = mGraphicsChildObject.Transform;
            child.Position = GraphicsTileSync.GetScrollPosition(ConfigureGraphics.GraphicsZ, mBasePosition, child.Position.Z);
        }
        UpdateLights();
    }
}
