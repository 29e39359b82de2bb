using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The infrared view: while it is on, every material registered here draws with a hot shader (creatures) or a cold one
/// (the ship), and the objects that care have been told.
/// </summary>
public class InfraredManager : LogicComponent
{
    public sealed class LogicStateInfraredManager : LogicState
    {
        public const int InfraredActive = 2;
        public const int InfraredStart = 3;
        public const int InfraredEnd = 4;
    }

    private readonly record struct ShaderPair(Shader Regular, Shader Infrared);

    public Shader mTransparentHotShader = Shader.Find("Infrared/Hot");
    public Shader mTransparentColdShader = Shader.Find("Infrared/Cold");
    public Shader mSolidHotShader = Shader.Find("Infrared/Hot");
    public Shader mSolidColdShader = Shader.Find("Infrared/Cold");
    public Shader mLightHotShader = Shader.Find("Infrared/Hot");
    public Shader mLightColdShader = Shader.Find("Infrared/Cold");

    public bool mInfraredActive;

    /// <summary>From a registered material, or a copy made of it, to the one that is drawn.</summary>
    private readonly Dictionary<Material, Material> mOriginalMaterialInstances = [];
    private readonly Dictionary<Material, ShaderPair> mShaders = [];
    private readonly List<LogicInGame> mSubscribedToInfrared = [];
    private float mInfraredPerc;
    private float mLastInfraredPerc;

    public void InitializeMaterialLists()
    {
        ClearMaterialLists();
        mInfraredActive = false;
        Initialize();
    }

    public void ActivateInfrared()
    {
        if (!mInfraredActive)
            SetNewState(To(LogicStateInfraredManager.InfraredStart));
    }

    public void DeactivateInfrared()
    {
        if (mInfraredActive)
            SetNewState(To(LogicStateInfraredManager.InfraredEnd));
    }

    public void ForceActivateInfrared() => SetNewState(To(LogicStateInfraredManager.InfraredActive));

    public void ForceDeactivateInfrared() => SetNewState(To(LogicState.Idle));

    public bool IsInfraredActive() => mInfraredActive;

    /// <summary>The object hears at once how things are, and then of every change.</summary>
    public void SubscribeToInfraredChanges(LogicInGame aLogicInGame)
    {
        if (!mSubscribedToInfrared.Contains(aLogicInGame))
            mSubscribedToInfrared.Add(aLogicInGame);
        Tell(aLogicInGame);
    }

    public void UnSubscribeToInfraredChanges(LogicInGame aLogicInGame) => mSubscribedToInfrared.Remove(aLogicInGame);

    public Material? AddColdInfrared(Material? aMaterial, Renderer aRenderer, bool aCreateInstance) =>
        AddInfrared(aMaterial, aRenderer, aCreateInstance, aIsHot: false);

    public Material? AddHotInfrared(Material? aMaterial, Renderer aRenderer, bool aCreateInstance, LogicInGame? aSubscriber)
    {
        if (aSubscriber != null)
            SubscribeToInfraredChanges(aSubscriber);
        return AddInfrared(aMaterial, aRenderer, aCreateInstance, aIsHot: true);
    }

    /// <summary>Answers the material to draw with. Whoever comes first decides whether a material is hot.</summary>
    private Material? AddInfrared(Material? material, Renderer renderer, bool aCreateInstance, bool aIsHot)
    {
        if (material is null)
        {
            Log.Error($"{renderer.GetComponentInParent<LogicComponent>()?.Name}: error setting infrared material, null material ");
            return null;
        }
        if (mOriginalMaterialInstances.TryGetValue(material, out var known))
            return known;
        var drawn = material;
        if (aCreateInstance)
        {
            drawn = new Material(renderer.SharedMaterial ?? material);
            mOriginalMaterialInstances[drawn] = drawn;
        }
        mOriginalMaterialInstances[material] = drawn;
        mShaders[drawn] = new ShaderPair(drawn.Shader, GetInfraredShader(drawn.Shader.Name, aIsHot));
        return drawn;
    }

    /// <summary>The walls and all scenery are cold.</summary>
    public void FindInfraredMaterials()
    {
        if (World.FindFirst<LogicMapWalls>() is { } walls && walls.GetMapRenderer() is { } wallRenderer)
            walls.SetMaterialToAllChildren(AddColdInfrared(walls.GetMapMaterial(), wallRenderer, true));
        foreach (var scenery in World.FindAll<GraphicsObject>())
        {
            var renderer = scenery.Owner.FindChild("GraphicsScaler")?.GetComponent<Renderer>();
            if (renderer != null)
                renderer.SharedMaterial = AddColdInfrared(renderer.SharedMaterial, renderer, true);
        }
        // Floors, walls and decor hang below the grid.
        if (TilemapModule.GetInstance().GetTileMapGame() is { } grid)
            FindMaterialsOfShip(grid.Owner);
    }

    /// <summary>For what is laid while the level runs: it looks like the rest of the ship at once.</summary>
    public void AddToShip(SceneObject aPart)
    {
        FindMaterialsOfShip(aPart);
        if (mInfraredActive)
            UpdateInfraredColors(true);
    }

    private void FindMaterialsOfShip(SceneObject aPart)
    {
        if (!GameManager.GetInstance().LevelContainsInfrared())
            return;
        foreach (var renderer in aPart.GetComponentsInChildren<Renderer>(includeInactive: true))
        {
            if (renderer.SharedMaterial is { } material)
                renderer.SharedMaterial = AddColdInfrared(material, renderer, true);
        }
    }

    public void ClearMaterialLists()
    {
        mOriginalMaterialInstances.Clear();
        mShaders.Clear();
        mSubscribedToInfrared.Clear();
    }

    public void EndLevel() => ClearMaterialLists();

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        UpdateInfraredColors(true);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateInfraredColors(false);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicStateInfraredManager.InfraredActive, LogicStateInfraredManager.InfraredStart,
            LogicStateInfraredManager.InfraredEnd);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicStateInfraredManager.InfraredStart => To(LogicStateInfraredManager.InfraredActive),
        LogicStateInfraredManager.InfraredEnd => To(LogicState.Idle),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Deactivated: SetInfraredActive(false); break;
            case LogicStateInfraredManager.InfraredStart: SwitchView(on: true); break;
            case LogicStateInfraredManager.InfraredActive: EnterActive(); break;
            default: SwitchView(on: false); break;
        }
    }

    private void EnterActive()
    {
        CameraManager.GetInstance().SetInfraredEnabledThisLevel();
        SwitchView(on: true);
    }

    private void SwitchView(bool on)
    {
        SetInfraredActive(on);
        mInfraredPerc = on ? 1 : 0;
    }

    private void SetInfraredActive(bool on)
    {
        if (mInfraredActive == on)
            return;
        mInfraredActive = on;
        // By index: someone told may subscribe others.
        for (var i = 0; i < mSubscribedToInfrared.Count; i++)
            Tell(mSubscribedToInfrared[i]);
    }

    private void Tell(LogicInGame subscriber)
    {
        if (mInfraredActive)
            subscriber.OnInfraredEnabled();
        else
            subscriber.OnInfraredDisabled();
    }

    private void UpdateInfraredColors(bool aForce)
    {
        if (!aForce && mInfraredPerc == mLastInfraredPerc)
            return;
        mLastInfraredPerc = mInfraredPerc;
        foreach (var (material, shaders) in mShaders)
            material.Shader = mInfraredPerc > 0 ? shaders.Infrared : shaders.Regular;
    }

    private Shader GetInfraredShader(string regular, bool hot) => regular switch
    {
        "Unlit/Texture" => hot ? mSolidHotShader : mSolidColdShader,
        "Kellmoor/UnlitTransparentAlpha" => hot ? mLightHotShader : mLightColdShader,
        _ => hot ? mTransparentHotShader : mTransparentColdShader,
    };
}
