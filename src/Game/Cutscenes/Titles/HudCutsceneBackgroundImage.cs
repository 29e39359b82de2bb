using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A picture over the whole screen.</summary>
[Placeholder]
public partial class HudCutsceneBackgroundImage : HudTexture
{
    public void SetPicture(Mesh? aMesh, Material? aMaterial)
    {
        if (GetMesh() is not { } renderer)
            return;
        renderer.SharedMaterial = aMaterial;
        if (aMesh is not null)
            SetMesh(aMesh);
    }

    public bool HasFinishedDisplayTransition() => true;
}
