using System.Xml.Linq;

namespace NightShift.Content.Tests;

public sealed class ScriptTests : IDisposable
{
    private readonly ContentFixture mContent = new();

    public void Dispose() => mContent.Dispose();

    [Fact]
    public void A_level_learns_what_its_scripts_will_need()
    {
        mContent.Put("templates/GUI/HUD/SpritesCaras/HudCaraCutsceneRo.xml", "<object/>");
        mContent.Put("scripts/Level-Intro_LUA.txt", """
            // PlaySong("1-Not")
            PlaySong("2-Loud")
            SetPicture("Ro","2a")
            SetPicture("Soldier2","2a")
            SetPicture("Ro","b")
            """);
        Assert.Empty(mContent.Build());
        var needs = XElement.Load(mContent.Output("Lua/UsedFiles/RESOURCES-Level-Intro.xml")).Elements();
        Assert.Equal(
            ["Song 2-Loud", "HudSpriteFace Assets/Resources/GUI/HUD/SpritesCaras/HudCaraCutsceneRo", "Speaker Soldier2"],
            needs.Select(need => $"{need.Element("type")!.Value} {need.Element("path")!.Value}"));
    }
}
