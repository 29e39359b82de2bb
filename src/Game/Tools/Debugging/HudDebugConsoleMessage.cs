/*
 * Keeps one console line in the top left corner of the HUD's view by placing it anew each late
 * frame. The setters can be called before the text mesh is known, since they store their values
 * for the first late frame to apply.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A line of the <see cref="DebugConsole"/>. It is no HUD element, so it follows the camera by itself.</summary>
public sealed class HudDebugConsoleMessage : Component
{
    private TextMesh? mText;
    private string mTextString = "";
    private Color mTextColor = Color.White;
    private float mOffset;
    private HudManager? mHudManager;

    public void SetText(string text)
    {
        mTextString = text;
        mText?.Text = text;
    }

    public void SetColorText(Color color)
    {
        mTextColor = color;
        mText?.Color = color;
    }

    public void SetOffset(float offset) => mOffset = offset;

    protected override void OnLateFrame()
    {
        // Runs once, as the manager doubles as the mark that the lookup is done. A missing "Text"
        // child is not searched for again.
        if (mHudManager == null)
        {
            mHudManager = HudManager.GetInstance();
            mText = Owner.FindChild("Text")?.GetComponent<TextMesh>();
            SetText(mTextString);
            SetColorText(mTextColor);
        }
        if (mText == null)
            return;
        var (center, half) = (mHudManager.GetHudCenter(), mHudManager.GetHudHalfSize());
        Transform.Position = new(
            center.X - half.X + 0.005f * Screen.Width, center.Y + half.Y - 0.01f * Screen.Height + mOffset,
            mHudManager.GetHudZ(GraphicsZ.HUD_1));
    }
}
