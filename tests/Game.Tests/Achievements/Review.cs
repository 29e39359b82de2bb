using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The rooms of the achievements as levels of a story: with a row each, a level's exit, and achievements.</summary>
internal static class Review
{
    public const string Room = "rooms/Achievements";
    public const string Zones = "rooms/Zones";
    public const string TextFile = "XML/textdata/textdata_LOGROSDLC.xml";

    /// <summary>An open one, the letter, and a hidden one.</summary>
    public static readonly string Three =
        Entry("A", ELogroIcon.Special) + Entry("B", ELogroIcon.ItemInfluencer) + Entry("C", ELogroIcon.Hard, true);

    public static LogrosModule Module => LogrosModule.GetInstance();

    public static string Entry(string id, ELogroIcon icon, bool isHidden = false) =>
        $"<Logro id='{id}' icon='{(int)icon}' name_hidden='{isHidden}' description_hidden='{isHidden}'/>";

    public static RoomStage Play(string scene = Room) => RoomStage.Play(scene, static () => Supply(Three));

    public static void Supply(string entries)
    {
        Resources.Supply("XML/levelinfo.xml", $"<levels>{Row(Room, 1, Zones)}{Row(Zones, 2, "Menu")}</levels>");
        Resources.Supply(LogrosModule.File, $"""
            <logros>
              <LevelLogros level_name='{Room}'>{entries}</LevelLogros>
              <LevelLogros level_name='{Zones}'>{Entry("A", ELogroIcon.AlienZone)}</LevelLogros>
            </logros>
            """);
        Replace($"scenes/{Room}.xml", "Triggers/Exit\"", "Triggers/LevelExit\"");
        Replace($"scenes/{Room}.xml", """<LogicTriggerLoadLevel LevelToLoad="Menu"/>""", "");
        SupplyTexts([$"{Room}_A", $"{Room}_B", $"{Room}_C", $"{Zones}_A"]);
    }

    public static void SupplyTexts(IEnumerable<string> keys)
    {
        var texts = from key in keys
                    from kind in new[] { "Title", "Description" }
                    select $"<Text><TextID>{key}_{kind}</TextID><English>{kind} {key[^1]}</English></Text>";
        Replace(TextFile, "</TextPack>", string.Concat(texts) + "</TextPack>");
    }

    /// <summary>Starts the program anew on the same saved games, and goes to the menu.</summary>
    public static Rehearsal StartAgain()
    {
        GameSetup.Forget();
        Supply(Three);
        var play = new Rehearsal();
        play.Load("Menu");
        play.Play(3);
        return play;
    }

    /// <summary>The stars on a level's button; the room has the first.</summary>
    public static string[] Stars(string button = "ButtonLevel_0_0") =>
    [
        .. World.Find(button)!.FindChild("Stars")!.GetComponentsInChildren<AtlasSprite>()
            .Where(static star => star.Enabled).Select(static star => star.CurrentName),
    ];

    public static void Replace(string file, string text, string with) => Resources.Supply(file, Resources.ReadText(file)!.Replace(text, with));

    private static string Row(string scene, int number, string next) =>
        $"<Level><levelname>{scene}</levelname><chapter>6</chapter><levelnumber>{number}</levelnumber>" +
        $"<nextlevel>{next}</nextlevel></Level>";
}
