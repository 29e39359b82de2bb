namespace NightShift.Engine;

/// <summary>Plays a video over and over on the mesh of its object.</summary>
public sealed class VideoScreen : Component
{
    /// <summary>Path below the content folder, with its ending.</summary>
    public string Video { get; set; } = "";

    protected internal override void OnCreated()
    {
        var player = GetComponent<VideoPlayer>() ?? Owner.AddComponent<VideoPlayer>();
        player.Loop = true;
        player.Open(Resources.PathOf(Video));
        if (GetComponent<MeshRenderer>() is { } renderer)
            renderer.SharedMaterial = new Material(new LiveTexture(player));
    }
}
