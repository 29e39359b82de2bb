using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Carries the pictures of a level's walls.</summary>
public class LogicMapWalls : LogicInGame
{
    public override void Initialize()
    {
        base.Initialize();
        mType = InGameType.Wall;
    }

    public Renderer? GetMapRenderer() => GetComponentInChildren<Renderer>();

    public Material? GetMapMaterial() => GetMapRenderer()?.SharedMaterial;

    public void SetMaterialToAllChildren(Material? aMaterial)
    {
        foreach (var renderer in GetComponentsInChildren<Renderer>())
            renderer.SharedMaterial = aMaterial;
    }
}
