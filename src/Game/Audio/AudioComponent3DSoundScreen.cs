using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Fades in while the target is near and out while it is not.</summary>
public class AudioComponent3DSoundScreen : AudioComponentAudioSource
{
    /// <summary>Units that count as near.</summary>
    public float distance;

    public SceneObject? target;

    public override void UpdateVolume()
    {
        if (source is null || transformPosition == null || target == null)
            return;
        var away = Vector2.Distance(transformPosition!.Transform.Position.ToVector2(), target!.Transform.Position.ToVector2());
        if (away > distance)
            FadeOut();
        else
            FadeIn();
        DoFades();
    }
}
