using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The room of the staff directory, with further entries on the worm's page.</summary>
internal static class Staff
{
    public const string Room = "rooms/Catalogue";
    public const string WormPage = "XML/dmainfo_VERMIS.xml";

    public static DMAController Catalogue => DMAController.GetInstance();

    public static string Stage(string id, string data, string type = "Event") =>
        $"<DMADescription><id>{id}</id><type>{type}</type><data>{data}</data></DMADescription>";

    public static string Entry(string id, string type, string inside = "") =>
        $"<DMAElement><elementid>{id}</elementid><elementtype>{type}</elementtype>{inside}</DMAElement>";

    /// <summary>It is titled by its id, and says "Text of" that.</summary>
    public static string Fact(string id, string? stages = null) =>
        Entry(id, "titlewithdescription", $"<Title_textid>{id}_TITLE</Title_textid>{stages ?? Stage(id, "NoBlock")}");

    public static string Facts(int count) => string.Concat(Enumerable.Range(1, count).Select(static i => Fact($"Fact{i:00}")));

    /// <summary>The worm's page keeps its description and film; then come these entries, with their texts.</summary>
    public static void Supply(string entries)
    {
        var page = XDocument.Parse(Resources.ReadText(WormPage)!);
        page.Descendants("pageelement").Skip(3).Remove();
        var added = XElement.Parse($"<added>{entries}</added>");
        string[] ids = [.. added.Descendants("elementid").Select(static id => id.Value).Distinct()];
        page.Descendants("PageElements").Single().Add(ids.Select(static id => new XElement("pageelement", id)));
        page.Root!.Add(added.Elements());
        Resources.Supply(WormPage, page.ToString());
        var texts = ids.Select(static id => Text($"{id}_TITLE", id) + Text(id, $"Text of {id}"));
        Review.Replace("XML/textdata/textdata_DMA_VERMIS.xml", "</TextPack>", string.Concat(texts) + "</TextPack>");

        static string Text(string id, string text) => $"<Text><TextID>{id}</TextID><English>{text}</English><Deutsch>{text}</Deutsch></Text>";
    }

    /// <summary>Paused on the worm's page.</summary>
    public static RoomStage Open(string entries)
    {
        var room = RoomStage.Play(Room, () => Supply(entries));
        room.Do("walk Meet; press HudPause");
        return room;
    }

    public static void Unlock(params IEnumerable<string> events)
    {
        foreach (var id in events)
            GameManager.GetInstance().SetPersistentEventHappened(id);
    }
}
