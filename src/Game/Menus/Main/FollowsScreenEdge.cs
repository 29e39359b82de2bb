using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Keeps its distance from a side edge of the screen. The object is placed as on a screen of 1920 x 1080 and has to stand
/// right or left of the middle.
/// </summary>
public sealed class FollowsScreenEdge : Component
{
    private const float HalfWidth = 960;

    /// <summary>1 follows the edge all the way, 0.5 half of it.</summary>
    public float Share = 1;

    private Vector3 mPlace;

    protected override void OnCreated() => mPlace = Transform.LocalPosition;

    protected override void OnFrame()
    {
        if (Camera.Main is not { } camera)
            return;
        var shift = (camera.OrthographicSize * camera.Aspect - HalfWidth) * Share;
        Transform.LocalPosition = mPlace + new Vector3(MathF.Sign(mPlace.X) * shift, 0, 0);
    }
}
