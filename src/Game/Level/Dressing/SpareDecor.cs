using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Mere decoration: the option of that name says how much of it shows.</summary>
public sealed class SpareDecor : GraphicsComponent
{
    /// <summary>All that is drawn of a thing.</summary>
    public static void Mark(SceneObject thing, EPerformance performance)
    {
        foreach (var renderer in thing.GetComponentsInChildren<Renderer>())
            renderer.Owner.AddComponent<SpareDecor>().mPerformance = performance;
    }
}
