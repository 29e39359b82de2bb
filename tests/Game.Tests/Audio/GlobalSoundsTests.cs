using System.Xml.Linq;

namespace NightShift.Game.Tests;

public class GlobalSoundsTests
{
    /// <summary>A name without its sound would only be noticed by somebody who listens.</summary>
    [Fact]
    public void Every_name_has_its_child_and_its_recipe()
    {
        var content = FindContent();
        var children = XElement.Load(Path.Combine(content, "templates/Managers/AudioManager.xml")).Elements("object")
            .ToDictionary(child => (string)child.Attribute("name")!, child => (string?)child.Element("AudioSource")?.Attribute("Clip"));
        var recipes = Directory.GetFiles(Path.Combine(content, "sounds"), "*.sounds").SelectMany(File.ReadLines)
            .Where(line => line.StartsWith('['))
            .Select(line => "Sounds/" + line[1..line.IndexOf(']')])
            .ToHashSet();
        string[] names = [.. GlobalSounds.Effects, .. GlobalSounds.SharedLoops, "FxAlarm", "TestFx"];
        Assert.Equal(98 + 11 + 2, names.Length);
        Assert.Equal([], names.Where(name => !children.TryGetValue(name, out var clip) || clip is null || !recipes.Contains(clip)));
    }

    private static string FindContent()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (Directory.Exists(Path.Combine(folder.FullName, "content/sounds")))
                return Path.Combine(folder.FullName, "content");
        }
        throw new DirectoryNotFoundException("content");
    }
}
