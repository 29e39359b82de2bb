using System.Drawing;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A drop-down list: press on its button, slide to an item, let go. Call it every frame.</summary>
public static class Popup
{
    private const float ItemHeight = 20;

    /// <summary>True in the frame in which it is let go.</summary>
    /// <param name="position">The button, in pixels from the top left corner.</param>
    public static bool List(
        RectangleF position, ref bool showList, ref int listEntry, string buttonContent, IReadOnlyList<string> items,
        PanelStyle style, Action callback)
    {
        var pointer = new PointF(Input.MousePosition.X, Screen.Height - Input.MousePosition.Y);
        showList |= Input.WasMousePressed(0) && position.Contains(pointer);
        if (!showList)
        {
            style.Label(position, buttonContent, isLit: false);
            return false;
        }

        var box = position with { Height = ItemHeight * items.Count };
        if (box.Contains(pointer))
            listEntry = (int)((pointer.Y - box.Y) / ItemHeight);
        for (var i = 0; i < items.Count; i++)
            style.Label(box with { Y = box.Y + i * ItemHeight, Height = ItemHeight }, items[i], i == listEntry);
        if (!Input.WasMouseReleased(0))
            return false;
        callback();
        showList = false;
        return true;
    }
}
