/*
 * Holds what full-screen effects share: a renderer, the managers and a plane scaled to the
 * camera's view. Initialize finds or builds the plane and leaves it hidden; activation shows it
 * and follows resolution changes until deactivation. Subclasses choose mHUDZOrder, which
 * UpdateSizeAndPosition reads to set the depth.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A plane in front of the camera that covers the whole view.</summary>
public abstract class LogicScreenEffect : LogicComponent
{
    // A little more than the view, against seams at its edges.
    private const float Overlap = 1.01f;

    protected CameraManager mCameraManager = null!;
    protected HudManager mHudManager = null!;
    protected GraphicsZ mHUDZOrder;
    protected Renderer myRenderer = null!;

    public override void Initialize()
    {
        base.Initialize();
        mHudManager = HudManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        // A renderer already on the object keeps its mesh and material; only without one is a
        // white quad added, which the effects then tint.
        myRenderer = GetComponent<Renderer>() ?? AddPlane();
        myRenderer.Enabled = false;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        OnChangeResolution();
    }

    /// <summary>Keeps the plane on the camera.</summary>
    public void UpdateSizeAndPosition()
    {
        OnChangeResolution();
        var camera = mHudManager.GetHudCenter();
        Transform.Position = new Vector3(camera.X, camera.Y, mHudManager.GetHudZ(mHUDZOrder) - 0.01f);
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        myRenderer.Enabled = true;
        mCameraManager.SubscribeDelegateOnChangeResolution(OnChangeResolution, 2);
        // Changes of resolution while inactive went unheard, so the size is worked out anew here.
        OnChangeResolution();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        myRenderer.Enabled = false;
        mCameraManager.RemoveDelegateOnChangeResolution(OnChangeResolution);
    }

    private MeshRenderer AddPlane()
    {
        var plane = Owner.AddComponent<MeshRenderer>();
        plane.SharedMesh = Mesh.CreateQuad();
        plane.SharedMaterial = new Material(Texture.White);
        return plane;
    }

    /// <summary>
    /// A view of 1000 by 500 gives a scale of 1010 by 505.
    /// </summary>
    private void OnChangeResolution() =>
        Transform.LocalScale = new Vector3(mCameraManager.GetAdaptedViewPortSize() * Overlap, 1);
}
