using System.Xml.Linq;
using NightShift.Engine;
using static NightShift.Game.DMAController;
using static NightShift.Game.Tests.Staff;

namespace NightShift.Game.Tests;

/// <summary>Mistakes in the pages of the catalogue.</summary>
public class CatalogueFileTests
{
    private const string Index = "XML/dmainfo_INDEX.xml";

    private string[] mShown = [];
    private string mFifthPage = "";

    public static TheoryData<string, string> WrongEntries => new()
    {
        { Entry("VERMIS_VIDEO", "space"), "VERMIS_VIDEO: there is an entry of this id already" },
        { Entry("Odd", "picture", Stage("Odd", "NoBlock")), "Odd: there is no type 'picture'" },
        { Entry("Odd", "space", "<amount>tall</amount>"), "Odd: the amount must be a whole number" },
        { "<DMAElement><elementid>Odd</elementid><amount>5</amount><elementtype>space</elementtype></DMAElement>", "Odd: <amount> stands" },
        { "<DMAElement><elementid>Odd</elementid></DMAElement>", "Odd: there is no entry of this id" },
        { Fact("Odd", stages: ""), "Odd: it needs a <DMADescription>" },
        { Fact("Odd", Stage("Unwritten", "NoBlock")), "Odd: the pack DMA_VERMIS has no text Unwritten" },
        { Entry("Odd", "video", "<video_name>Lost</video_name>" + Stage("Odd", "NoBlock")), "Odd: there is no film 'Lost'" },
        { Entry("Odd", "link", "<linkid>Nowhere</linkid>"), "Odd: there is no 'Nowhere' to lead to" },
        { Facts(27), "Fact27: a page has room for 30 entries" },
    };

    [Theory]
    [MemberData(nameof(WrongEntries))]
    public void A_wrong_entry_is_one_line_and_is_left_out(string entry, string mistake)
    {
        var fault = FaultOf(() => Supply(Fact("Sound") + entry));
        Assert.Contains($"{WormPage}(", fault);
        Assert.Contains(mistake, fault);
        Assert.DoesNotContain("Odd", mShown);
        Assert.Contains("Sound", mShown);
    }

    [Theory]
    [InlineData(Index, "</DMAPagesOrder>", "<pageid>ULTOR</pageid></DMAPagesOrder>", "ULTOR: the page is listed twice")]
    [InlineData(Index, "</DMAPagesOrder>", "<pageid>INDEX</pageid></DMAPagesOrder>", "INDEX: there are only 7 tabs")]
    [InlineData(Index, ">ULTOR<", ">NOBODY<", "LoadDMAInfo() : XML/dmainfo_NOBODY not found!")]
    [InlineData("XML/dmainfo_ULTOR.xml", "<pageid>ULTOR<", "<pageid>OTHER<", "ULTOR: XML/dmainfo_ULTOR.xml has no page of this id")]
    [InlineData("XML/dmainfo_ULTOR.xml", "</DMAInfo>", "", "XML/dmainfo_ULTOR.xml(")]
    [InlineData("XML/textdata/textdata_DMA_ULTOR.xml", "DMA_ULTOR", "DMA_OTHER", "has no pack DMA_ULTOR")]
    public void A_wrong_page_is_one_line_and_the_others_keep_their_tabs(string file, string right, string wrong, string mistake)
    {
        Assert.Contains(mistake, FaultOf(() => Review.Replace(file, right, wrong)));
        Assert.Equal("FURAX", mFifthPage);
    }

    [Fact]
    public void An_entry_that_its_page_lists_twice_is_one_line_and_shows_once()
    {
        const string Listed = "<pageelement>VERMIS_STEER</pageelement>";
        Assert.Contains("VERMIS_STEER: the page lists it twice", FaultOf(() => Review.Replace(WormPage, Listed, Listed + Listed)));
        Assert.Single(mShown, "VERMIS_STEER");
    }

    [Fact]
    public void Every_entry_can_open_and_every_letter_has_one()
    {
        using var room = RoomStage.Play(Room);
        Mistakes.AssertNone(FindMistakes());
    }

    [Fact]
    public void Those_mistakes_would_be_found()
    {
        using var room = RoomStage.Play(Room, static () =>
        {
            Supply(Fact("Kind", Stage("Kind", "x", "Deed")) + Fact("Late", Stage("Late", "Nowhere", "Level")) +
                Fact("Lost", Stage("Lost", "NivellCafe_Z", "Logro")) + Fact("Plan_B"));
            Review.Replace("XML/dmainfo_LETTERS.xml", "NivellCafe_B", "NoBlock");
        });
        var found = string.Join('\n', FindMistakes());
        Assert.All(
            ["Kind: ", "Late: ", "Lost: ", "Plan_B: ", "VERMIS_BODY: no page lists it", "NivellCafe_B has no entry"],
            mistake => Assert.Contains(mistake, found));
    }

    private string FaultOf(Action supply)
    {
        using var game = new ShippedGame();
        supply();
        _ = new LoadedScene(Room);
        Unlock("NUEVO_VERMIS");
        GameManager.GetInstance().SetGameState(GameState.PauseDMA);
        mShown = [.. Catalogue.Main.PageAt(0)!.mElements.Where(Catalogue.Main.Elements.ContainsKey)];
        mFifthPage = Catalogue.Main.Order[4];
        return Assert.Single(game.TakeFaults());
    }

    private static IEnumerable<string> FindMistakes()
    {
        foreach (var (id, page) in Catalogue.Main.Pages)
        {
            var file = $"{CatalogueReader.FileOf(id)}.xml";
            foreach (var entry in XDocument.Parse(Resources.ReadText(file)!).Descendants("elementid").Select(static name => name.Value))
            {
                if (!page.mElements.Contains(entry))
                    yield return $"{file}: {entry}: no page lists it";
                if (entry is [.., '_', 'A' or 'B' or 'C'])
                    yield return $"{file}: {entry}: as a level's hint it would lose its last letter";
                foreach (var stage in Catalogue.Main.Elements[entry].mDescriptions.Where(static stage => !CanBeReached(stage)))
                    yield return $"{file}: {entry}: there is no {stage.type} '{stage.unlockdata}' to wait for";
            }
        }
        var letters = from level in Review.Module.GetAllLevels()
                      from id in Review.Module.GetLevelLogrosIDs(level)
                      where LogrosModule.IsItem(Review.Module.GetIconLogro(level, id))
                      select $"{level}_{id}";
        foreach (var key in letters.Where(static key => Catalogue.GetIDFromData(key) == ""))
            yield return $"XML/dmainfo_LETTERS.xml: {key} has no entry";
    }

    private static bool CanBeReached(DMAUnlockableString stage) => (stage.type, stage.unlockdata) switch
    {
        ("Event", _) or ("Level" or "Logro", "NoBlock") or ("Level", "") => true,
        ("Level", var level) => GameManager.GetLevelChapter(level) >= 0,
        ("Logro", var key) => Review.Module.ExistLogro(GetLogroLevel(key), GetLogroId(key)),
        _ => false,
    };
}
