using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Lets the picture of a finished jet run on and thin out, instead of vanishing before the flood has risen.</summary>
public sealed class JetEbb : Component
{
    public float Seconds = 0.7f;

    private List<MeshRenderer> mRenderers = [];
    private float mLeft;

    public void Begin() => mLeft = Seconds;

    public void Stop()
    {
        mLeft = 0;
        foreach (var renderer in mRenderers)
            renderer.Color = Color.White;
    }

    protected override void OnCreated() => mRenderers = GetComponentsInChildren<MeshRenderer>(includeInactive: true);

    protected override void OnFrame()
    {
        if (mLeft <= 0)
            return;
        mLeft -= Time.Delta;
        var share = Math.Max(0, mLeft / Seconds);
        var flow = new Vector2(0, LogicWaterTongueJet.mTextureSpeed * share * Time.Delta);
        foreach (var renderer in mRenderers)
        {
            // The shader takes the red for the width.
            renderer.Color = Color.White with { R = share };
            foreach (ref var place in (renderer.SharedMesh?.TextureCoordinates).AsSpan())
                place += flow;
        }
        if (share == 0)
            GetComponentInParent<LogicWaterTongueJet>()?.Owner.SetActive(false);
    }
}
