/*
 * Takes the drawn components through the phases of a level and keeps the hubs for HUD glitches,
 * infrared and water in step with them. OnCreated publishes the single instance and Initialize
 * sets up the hubs, so both must run before a component asks for either. OnStartLevel prepares the
 * hubs around the start of the components, and OnEndLevel ends the level for the hubs and clears
 * the static lists of GraphicsObject. In between, UpdateManager follows the window's size and
 * drives the HUD effect, and LateUpdateManager updates the graphics objects that need it.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>All that is drawn in a level and on the HUD, the graphics quality, and the hubs of the shader effects.</summary>
public partial class GraphicsManager : ComponentManager
{
    /// <summary>What the HUD's glitches shift pictures by, during a small and a big one.</summary>
    public Texture? mDistortionTexture;
    public Texture? mDistortionTextureWithMoreLines;
    public Texture? mBigStuffDistortionTexture;
    public Texture? mBigStuffDistortionTextureWithMoreLines;
    public Texture? mBigStuffDistortionTitle;

    /// <summary>
    /// What is wanted, while Screen.IsFullScreen is what is. ApplyFullScreen passes an unchanged
    /// size, so SetResolution acts only if these two differ.
    /// </summary>
    public bool Fullscreen;
    public EQuality Quality;

    private static GraphicsManager mInstance = null!;

    private HudEffectManager mHudEffectManager = null!;
    private InfraredManager mInfraredManager = null!;
    private UnderWaterShaderManager mUnderWaterShaderManager = null!;
    private GameManager mGameManager = null!;
    /// <summary>
    /// The last size known. SetResolution writes the new size here itself, so FollowWindow finds no
    /// difference once Screen reports the same numbers.
    /// </summary>
    private int mCurrentWidth;
    private int mCurrentHeigth;
    private bool mHasChangedResolution;
    /// <summary>
    /// False while components are found and initialized, true from the end of OnStartLevel.
    /// </summary>
    private bool mHasCreatedWaterMaterials;

    public static GraphicsManager GetInstance() => mInstance;

    protected override void OnCreated()
    {
        mInstance = this;
        mCurrentWidth = Screen.Width;
        mCurrentHeigth = Screen.Height;
    }

    public override void Initialize()
    {
        base.Initialize();
        // A full-screen wish or a quality set before Initialize is overwritten here, so saved
        // settings have to be applied after it.
        Fullscreen = Screen.IsFullScreen;
        Quality = EQuality.Max;
        mGameManager = GameManager.GetInstance();
        mGameManager.SetRunInBackground(true);
        // The infrared and water hubs are components: one already on the owner is used again and
        // only its lists are set up. The HUD hub is a plain object and is made anew each time.
        mInfraredManager = GetComponent<InfraredManager>() ?? Owner.AddComponent<InfraredManager>();
        mInfraredManager.InitializeMaterialLists();
        mUnderWaterShaderManager = GetComponent<UnderWaterShaderManager>() ?? Owner.AddComponent<UnderWaterShaderManager>();
        mUnderWaterShaderManager.InitializeMaterialLists();
        mHudEffectManager = new HudEffectManager();
        mHudEffectManager.Initialize();
        GraphicsObject.ClearLists();
        mHasToSetCenterJoystick = mHasToShowRemoveJoycons = false;
        mFrames = 0;
        mHasCreatedWaterMaterials = false;
    }

    public override void FindComponentsAndInitializeThem()
    {
        mHasCreatedWaterMaterials = false;
        FindAndAddComponentsOfTypeAndInitializeThem(typeof(GraphicsComponent));
    }

    public override void OnStartLevel()
    {
        // Has to come before the components hand their materials to the infrared hub, which they
        // do in their own OnStartLevel.
        mInfraredManager.FindInfraredMaterials();
        base.OnStartLevel();
        SetScrollReference();
        // The components register for HUD distortion in their OnStartLevel, so this hub can take
        // up its materials only after that.
        mHudEffectManager.AddHudDistorsionMaterialsOnStartLevel();
        mGameManager.UpdateProControllerMaterials();
        mHasCreatedWaterMaterials = true;
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mInfraredManager.ForceDeactivateInfrared();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHudEffectManager.ResetLevel();
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        mHudEffectManager.EndLevel();
        mInfraredManager.EndLevel();
        mUnderWaterShaderManager.EndLevel();
        GraphicsObject.ClearLists();
    }

    public override void UpdateManager()
    {
        // Comes first, so that the cameras and the game logic know a new window size before the
        // components update in this frame.
        FollowWindow();
        base.UpdateManager();
        mHudEffectManager.UpdateMaterialsEffect();
    }

    public override void LateUpdateManager()
    {
        base.LateUpdateManager();
        foreach (var mesh in GraphicsObject.sGraphicsObjectThatNeedUpdate)
        {
            // Disabled objects stay in the list and are passed over, so they go on by themselves
            // once they are enabled again.
            if (mesh.IsEnabled())
                mesh.UpdateGraphics();
        }
    }

    /// <summary>A level in the making starts without anything of the last one.</summary>
    public void ClearGraphicsObjects()
    {
        // Drops the flag together with the lists, so that nobody takes the water materials for
        // ready while the lists are empty.
        mHasCreatedWaterMaterials = false;
        GraphicsObject.ClearLists();
        mInfraredManager.ClearMaterialLists();
        mUnderWaterShaderManager.ClearMaterialLists();
    }

    /// <summary>Hidden sprites stop too: they would play on, and some tell their owner when a move has ended.</summary>
    public void PauseLayer(BasicComponent.ELayer aLayer)
    {
        PauseLayerInside(aLayer);
        for (var i = 0; i < mComponentsToMaintain.Count; i++)
        {
            // Destroyed sprites can still be in this list, so they are sorted out before their
            // layer is read.
            if (mComponentsToMaintain[i] is GraphicsSprite { IsDestroyed: false } hidden && hidden.Layer == aLayer)
                hidden.Pause();
        }
    }

    public void UnpauseLayer(BasicComponent.ELayer aLayer) => UnPauseLayerInside(aLayer);

    public InfraredManager GetInfraredManager() => mInfraredManager;

    public UnderWaterShaderManager GetUnderWaterShaderManager() => mUnderWaterShaderManager;

    public HudEffectManager GetHudEffectManager() => mHudEffectManager;

    public bool HasCreatedWaterMaterials() => mHasCreatedWaterMaterials;

    /// <summary>A copy that can change without changing the others.</summary>
    public Material MakeMaterialInstance(Material m) => new(m);

    public void SubscribeToInfraredChanges(LogicInGame aLogicInGame) => mInfraredManager.SubscribeToInfraredChanges(aLogicInGame);

    public void UnSubscribeToInfraredChanges(LogicInGame aLogicInGame) => mInfraredManager.UnSubscribeToInfraredChanges(aLogicInGame);

    public bool IsInfraredActive() => mInfraredManager.mInfraredActive;

    public void ActivateInfrared() => mInfraredManager.ActivateInfrared();

    public void DeactivateInfrared() => mInfraredManager.DeactivateInfrared();

    public void ForceActivateInfrared() => mInfraredManager.ForceActivateInfrared();

    public void ForceDeactivateInfrared() => mInfraredManager.ForceDeactivateInfrared();

    /// <summary>A strong glitch of the HUD, at once.</summary>
    public void ForceHudEffect() => mHudEffectManager.ForceBigEffect();

    public void SetTextureToEffectMaterialsSwitch(Texture? t) => mHudEffectManager.SetTextureToEffectMaterialsSwitch(t);

    // The place of the camera where the scrolling layers lie as their author put them.
    private void SetScrollReference()
    {
        // A custom position goes before the centre of the tile map. With neither, the reference
        // stays as it was, so a value from an earlier level can remain.
        var controller = mGameManager.mManagerController;
        if (controller.LevelScrollReferenceMode == ScrollReferenceMode.CustomPosition)
            GraphicsTileSync.sCameraReferencePosition = new Vector3(controller.ScrollReferenceCustomPosition, 0);
        else if (TilemapModule.GetInstance().GetTileMapGame() is { } grid)
            GraphicsTileSync.sCameraReferencePosition = new Vector3(grid.GetBounds().center, 0);
    }
}
