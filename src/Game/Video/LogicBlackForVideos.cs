namespace NightShift.Game;

/// <summary>Black over the whole screen, right beneath a video.</summary>
public partial class LogicBlackForVideos : LogicScreenEffect
{
    public void StartScreenBlack() { }
    public void EndScreenBlack() { }
    public bool IsActive() => false;
}
