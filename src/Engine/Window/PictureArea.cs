using System.Numerics;

namespace NightShift.Engine;

/// <summary>The part of a window that the game has. One narrower than 4:3 gets bars above and below, of which the game never hears.</summary>
internal readonly record struct PictureArea(int Width, int WindowHeight)
{
    public int Height => Math.Min(WindowHeight, Width * 3 / 4);

    /// <summary>Height of the lower bar.</summary>
    public int Bottom => (WindowHeight - Height) / 2;

    /// <summary>The window counts from its upper left corner, the game from the picture's lower left.</summary>
    public Vector2 ToPicture(Vector2 inWindow) => new(inWindow.X, WindowHeight - inWindow.Y - Bottom);

    public bool IsOnBar(Vector2 inPicture) => inPicture.Y < 0 || inPicture.Y > Height;
}
