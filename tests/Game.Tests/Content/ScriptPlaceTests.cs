using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Somebody speaks from a place that nobody has drawn.</summary>
public class ScriptPlaceTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """SetFondo("Beach")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name == "SetFondo" && call.Text(0) is { } place && place != "None" &&
        SpriteAtlas.Load("hud/places")?.Find(HudCutsceneDialogsPicture.GetPictureOf(place)) is null;
}
