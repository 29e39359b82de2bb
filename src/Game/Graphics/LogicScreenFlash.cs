using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A flash over the whole screen.</summary>
public partial class LogicScreenFlash : LogicScreenEffect
{
    public void SetTransition(
        float aFlashBeginDuration, float aFlashDuration, float aFlashEndDuration, Action? aDelegateOnFinish, Color aColor) =>
        aDelegateOnFinish?.Invoke();
}
