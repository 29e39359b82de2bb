using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Plays a film as the farthest thing that the camera sees. Nothing ends it but the end of the scene's camera.</summary>
public static class VideoStream
{
    /// <param name="aName">Path below the built content.</param>
    public static void Play(string aName)
    {
        if (Camera.Main is not { } camera)
            return;
        var screen = new SceneObject("VideoStream", camera.Owner);
        screen.Transform.LocalPosition = new Vector3(0, 0, camera.Far - 1);
        screen.Transform.LocalScale = new Vector3(camera.ViewSize, 1);
        var player = screen.AddComponent<VideoPlayer>();
        var renderer = screen.AddComponent<MeshRenderer>();
        renderer.SharedMesh = Mesh.CreateQuad();
        renderer.SharedMaterial = new Material(new LiveTexture(player));
        player.Open(Resources.PathOf(aName));
    }
}
