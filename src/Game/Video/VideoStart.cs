namespace NightShift.Game;

/// <summary>Shows one fixed film behind everything as soon as it exists.</summary>
public class VideoStart : HudElement
{
    public override void Initialize()
    {
        base.Initialize();
        VideoStream.Play("Videos/prueba.mp4");
    }
}
