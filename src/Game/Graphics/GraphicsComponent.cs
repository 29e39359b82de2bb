/*
 * Ties one renderer to the course of a level and to the graphics settings. Initialize finds the
 * renderer and the managers and has to run before the level starts, because OnStartLevel hands the
 * renderer to the HUD, infrared and water effects through them. After that each update moves the
 * water fade on, and each late update scrolls the picture. Enable, Disable and CheckQuality all
 * write the renderer's Enabled flag, so the last of them to run decides what is seen.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Something drawn on a scene object: one renderer with the looks that all drawn things share.</summary>
public abstract partial class GraphicsComponent : BasicComponent
{
    /// <summary>Scrolling of the picture, in pictures a second.</summary>
    public Vector2 VelocityUV;

    /// <summary>Scroll all that use the same material, not only this one.</summary>
    public bool useSharedMaterial;

    /// <summary>
    /// OnStartLevelGraphicsShaderMode picks the effect from this, so it has to be set before the
    /// level starts.
    /// </summary>
    public GraphicsShaderMode mGraphicsShaderMode;

    /// <summary>Takes on the underwater look.</summary>
    public bool CanBeUnderwater;

    public bool ForceAddUnderwaterMaterialsOnReset;

    /// <summary>Strength of the HUD's glitches on this renderer.</summary>
    public int mHudDistortionSizeFactor = 15;

    /// <summary>Its object needs not know when the infrared view goes on and off.</summary>
    public bool mDontSubscribeToInfrared;

    /// <summary>
    /// Weighed against the quality by GetMyVisibility. With NotAffected, CheckQuality leaves the
    /// renderer as it is.
    /// </summary>
    public EPerformance mPerformance;

    /// <summary>
    /// Null when InitializeRenderer finds no renderer, which is why the methods here test it before
    /// use.
    /// </summary>
    protected Renderer? myRenderer;
    protected HudManager mHudManager = null!;
    protected CameraManager mCameraManager = null!;
    protected GraphicsManager mGraphicsManager = null!;
    private bool mGraphicsAlwaysDisabled;

    public override void Initialize()
    {
        base.Initialize();
        mGraphicsAlwaysDisabled = false;
        mDoingWaterFadeIn = false;
        mDoingWaterFadeOut = false;
        InitializeRenderer();
        mHudManager = HudManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        mGraphicsManager = GraphicsManager.GetInstance();
    }

    public override void SetManager() => mComponentManager = GraphicsManager.GetInstance();

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        OnStartLevelGraphicsShaderMode();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        if (ForceAddUnderwaterMaterialsOnReset)
            AddWaterShader();
        ResetWater();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // CheckQuality can switch the renderer on, so the lasting hiding has to come after it.
        CheckQuality();
        if (mGraphicsAlwaysDisabled)
            Disable();
    }

    public override void Enable()
    {
        base.Enable();
        if (myRenderer != null)
            myRenderer.Enabled = true;
        // The quality has the last word: a renderer switched on just above goes off again if
        // GetMyVisibility denies it.
        CheckQuality();
    }

    public override void Disable()
    {
        base.Disable();
        if (myRenderer != null)
            myRenderer.Enabled = false;
    }

    public void SetEnabled(bool isEnabled)
    {
        if (isEnabled)
            Enable();
        else
            Disable();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        UpdateWaterFade();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateVelocityUV();
    }

    public virtual void InitializeRenderer() => myRenderer = GetComponent<Renderer>();

    /// <summary>Hands the renderer to the effects of its shader mode.</summary>
    public virtual void OnStartLevelGraphicsShaderMode()
    {
        switch (mGraphicsShaderMode)
        {
            case GraphicsShaderMode.HudDistortion or GraphicsShaderMode.HudDistortionForBigStuff or GraphicsShaderMode.HudDistortionTitle:
                mGraphicsManager.GetHudEffectManager().AddMaterialWithHudDistortion(this);
                break;
            // In a level without infrared the guard fails, no case applies and the renderer keeps
            // its material.
            case GraphicsShaderMode.InfraredCold when myRenderer != null && mGameManager.LevelContainsInfrared():
                myRenderer.SharedMaterial = mGraphicsManager.GetInfraredManager().AddColdInfrared(myRenderer.SharedMaterial, myRenderer, true);
                break;
            case GraphicsShaderMode.InfraredHot when myRenderer != null && mGameManager.LevelContainsInfrared():
                myRenderer.SharedMaterial = mGraphicsManager.GetInfraredManager().AddHotInfrared(
                    myRenderer.SharedMaterial, myRenderer, true, GetInfraredSubscriber());
                break;
        }
        // Runs for every mode, and after the infrared cases, so that it meets the material they
        // have put in.
        AddWaterShader();
    }

    /// <summary>Stays hidden from the next reset on.</summary>
    public void SetGraphicsAlwaysDisabled() => mGraphicsAlwaysDisabled = true;

    public void CheckQuality()
    {
        if (mPerformance != EPerformance.NotAffected && myRenderer != null)
            myRenderer.Enabled = GetMyVisibility();
    }

    /// <summary>
    /// Medium hides only DisableIfNotMax, Min shows only None, and otherwise all show. NotAffected
    /// would come out hidden at Min, but CheckQuality does not ask for it.
    /// </summary>
    public bool GetMyVisibility() => GraphicsManager.GetInstance().Quality switch
    {
        EQuality.Medium => mPerformance != EPerformance.DisableIfNotMax,
        EQuality.Min => mPerformance == EPerformance.None,
        _ => true,
    };

    public Renderer? GetRenderer() => myRenderer;

    protected LogicInGame? GetInfraredSubscriber() => mDontSubscribeToInfrared ? null : GetComponentInParent<LogicInGame>();

    public virtual void UpdateVelocityUV()
    {
        // Speeds below 0.00001 pictures a second count as standing still, and the material is not
        // touched.
        if (myRenderer == null || VelocityUV.LengthSquared() < 1e-10f)
            return;
        var material = useSharedMaterial && myRenderer.SharedMaterial is { } shared ? shared : myRenderer.Material;
        var offset = material.MainTextureOffset + VelocityUV * Time.Delta;
        material.MainTextureOffset = new Vector2(Restart(offset.X), Restart(offset.Y));
    }

    /// <summary>
    /// Goes back to 0 once a whole picture has passed in either direction, and drops the rest: 0.98
    /// + 0.05 = 1.03 gives 0, not 0.03.
    /// </summary>
    private static float Restart(float offset) => MathF.Abs(offset) >= 1 ? 0 : offset;
}
