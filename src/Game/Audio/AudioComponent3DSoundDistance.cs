using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The nearer the target, the louder, whatever the player's volume.</summary>
public class AudioComponent3DSoundDistance : AudioComponentAudioSource
{
    /// <summary>Units at which nothing is heard any more.</summary>
    public float maxDistance = 100;

    public SceneObject? targetObject;

    public override void Initialize()
    {
        if (targetObject == null)
            Log.Warning("target object missing!");
        base.Initialize();
    }

    public override void UpdateVolume()
    {
        if (transformPosition != null && targetObject != null && source is not null && !fadingIn && !fadingOut)
        {
            var distance = Vector2.Distance(
                transformPosition!.Transform.Position.ToVector2(), targetObject!.Transform.Position.ToVector2());
            source.Volume = Math.Max(0, 1 - distance / maxDistance);
        }
        DoFades();
    }
}
