using System.Xml.Linq;

namespace NightShift.Game.Tests;

public class DecorCatalogueTests
{
    [Fact]
    public void Everything_in_the_catalogue_is_drawn()
    {
        AssertDrawn("ship/walls", DecorCatalogue.OnWalls.Select(p => p.Picture).Concat(DecorCatalogue.OnTops));
        AssertDrawn("props/props", DecorCatalogue.OnBlockedFloor.Select(p => p.Picture));
    }

    private static void AssertDrawn(string drawing, IEnumerable<string> pictures)
    {
        var folder = new DirectoryInfo(AppContext.BaseDirectory);
        while (!File.Exists(Path.Combine(folder.FullName, "NightShift.slnx")))
            folder = folder.Parent!;
        var drawn = XDocument.Load(Path.Combine(folder.FullName, "content/sprites", drawing + ".svg")).Root!.Elements()
            .Select(e => ((string?)e.Attribute("id") ?? "").Split('.')[0]).ToHashSet();
        Assert.Subset(drawn, pictures.ToHashSet());
    }
}
