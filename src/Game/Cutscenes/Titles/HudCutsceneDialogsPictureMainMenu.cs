using System.Numerics;

namespace NightShift.Game;

/// <summary>The small portrait of the main menu.</summary>
public class HudCutsceneDialogsPictureMainMenu : HudCutsceneDialogsPicture
{
    private static readonly Layout sWide = new(
        "Dialog", new(208, 201), 0.25f, new(6, 0), new(242.2f, 250.6f), new(3, -16), new(434, 434), Vector2.Zero);

    private static readonly Layout sNarrow = sWide with { Place = new(346, 358), PlaceOffset = new(3, -21), Noise = new(108.5f, 108.5f) };

    protected override Layout FindLayout() => IsNarrow ? sNarrow : sWide;
}
