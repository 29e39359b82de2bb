using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A song that nobody has written.</summary>
public class ScriptSongTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """PlaySongFadeIn("0-Nothing")""";

    protected override bool IsWrong(ScriptCall call) =>
        call.Name is "PlaySong" or "PlaySongFadeIn" or "PlaySongAtTime" or "PlaySongFadeInAtTime" &&
        call.Text(0) is { } song && !Resources.Exists($"templates/Songs/SongPrefab-{song}.xml");
}
