namespace NightShift.Game;

/// <summary>Shows what the camera's second picture shows.</summary>
public class HudRTT : HudTexture
{
    public override void Initialize()
    {
        base.Initialize();
        if (GetRenderer()?.SharedMaterial is { } material)
            material.MainTexture = mCameraManager.rtt;
    }
}
