using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What a font template holds: the letters of a language and how large they are.</summary>
public class FontGetter : Component
{
    private const float WideScreen = 1.75f;

    public Font? font;
    public float size = 1;

    /// <summary>Narrow screens get smaller letters.</summary>
    public float GetSize() => Screen.Aspect >= WideScreen ? size : size * 0.8f;
}
