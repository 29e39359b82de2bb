/*
 * Extends a HUD text with a call that takes a subtitle's time, text ids, offsets, font size and
 * alignment.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A line of subtitles.</summary>
public partial class HudSubtitle : HudText
{
    public void ShowSubtitleIfNeeded(
        float aTime, string aTextId, string aTextPackId, float aOffSetX, float aOffsetY, float aFontSize,
        HudAlignment aAlignment, TextAlignment aTextAligment, TextAnchor aTextAnchor, Renderer? aRendererToFollow) { }
}
