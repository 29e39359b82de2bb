/*
 * Fills two sections of the catalogue from XML in three steps: the index gives the order of the
 * pages, each listed page is loaded from its own file, and Complete brings the texts and prunes
 * what can't be shown. Both sections are loaded before either is completed, because links are
 * checked against the main one. While a file is read, mPage and mElement hold what the next tags
 * belong to. Mistakes go to ContentProblems through Report, which takes only the first for each
 * id, and reading carries on.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using NightShift.Engine;
using static NightShift.Game.DMAController;

namespace NightShift.Game;

/// <summary>Reads the index of the catalogue, its pages and their texts. What has a mistake is reported and left out.</summary>
public sealed class CatalogueReader(CatalogueSection main, CatalogueSection extras)
{
    private const string Index = "INDEX";

    private readonly TextModule mTexts = TextModule.GetInstance();

    /// <summary>File and line of each page and entry.</summary>
    private readonly Dictionary<object, string> mPlaces = [];

    /// <summary>Ids of pages and entries that were reported already: one mistake is one line.</summary>
    private readonly HashSet<string> mReported = [];

    // Within one file, what was named last stays current.
    private string mFile = "";
    /// <summary>
    /// An entry's id comes before its type, so it waits here until Create can make the entry.
    /// </summary>
    private string mElementId = "";
    private DMAPage? mPage;
    private DMAElement? mElement;

    public static string FileOf(string pageId) => $"XML/dmainfo_{pageId}";

    /// <summary>
    /// The index is read as part of the main section, so pages and entries written in it land
    /// there, while its two lists fill both orders.
    /// </summary>
    public void Read(int pageTabs, int subPageTabs)
    {
        LoadDMAInfo(FileOf(Index), false);
        LoadPages(main);
        LoadPages(extras);
        Complete(main, pageTabs);
        Complete(extras, subPageTabs);
    }

    // A page may add further pages to the order.
    private void LoadPages(CatalogueSection section)
    {
        // Counts by index because loading a page may lengthen the list, which a foreach wouldn't
        // survive.
        for (var i = 0; i < section.Order.Count; i++)
        {
            // A file that can't be read has been reported already. Marking its id keeps Complete
            // from adding that the page is missing.
            if (section.Order[i] != Index && !LoadDMAInfo(FileOf(section.Order[i]), section == extras))
                mReported.Add(section.Order[i]);
        }
    }

    /// <summary>
    /// False means that the file is missing or isn't well-formed XML. One without a DMAInfo element
    /// is passed over and still gives true.
    /// </summary>
    private bool LoadDMAInfo(string aFileName, bool aExtrasPage)
    {
        (mFile, mElementId, mPage, mElement) = ($"{aFileName}.xml", "", null, null);
        if (Resources.ReadText(mFile) is not { } text)
        {
            Log.Error($"[ DMA Controller ] : ERROR! LoadDMAInfo() : {aFileName} not found!");
            return false;
        }
        XDocument document;
        try
        {
            using var reader = XmlReader.Create(new StringReader(text));
            // The line numbers kept here are what PlaceOf puts into each report.
            document = XDocument.Load(reader, LoadOptions.SetLineInfo);
        }
        catch (XmlException mistake)
        {
            ContentProblems.Add($"{mFile}({mistake.LineNumber}): {mistake.Message}");
            return false;
        }
        if (!document.Descendants("DMAInfo").Any())
            return true;
        // Any page's file may add to either order, whichever section the page itself belongs to.
        ReadOrder(document.Descendants("DMAPagesOrder"), main.Order);
        ReadOrder(document.Descendants("DMAPagesOrderExtra"), extras.Order);
        var section = aExtrasPage ? extras : main;
        // The children come in the order of the file, so each tag belongs to the last <pageid>
        // before it, even across two <DMAPage> blocks.
        foreach (var child in document.Descendants("DMAPage").Elements())
            ReadOfPage(child, section);
        foreach (var child in document.Descendants("DMAElement").Elements())
            ReadOfElement(child, section);
        return true;
    }

    private void ReadOrder(IEnumerable<XElement> lists, List<string> order)
    {
        foreach (var id in lists.Elements("pageid"))
        {
            // The first listing keeps its place in the order and later ones are dropped.
            if (order.Contains(id.Value))
                Report(PlaceOf(id), id.Value, "the page is listed twice");
            else
                order.Add(id.Value);
        }
    }

    private void ReadOfPage(XElement child, CatalogueSection section)
    {
        switch (child.Name.LocalName)
        {
            case "pageid":
                // Made even when the id is taken: the tags that follow then fill a page that is in
                // no table and leave the first one untouched.
                mPage = new DMAPage();
                mPlaces[mPage] = PlaceOf(child);
                if (!section.Pages.TryAdd(child.Value, mPage))
                    Report(PlaceOf(child), child.Value, "there is a page of this id already");
                break;
            case "titletextid" when mPage is not null:
                mPage.maintitleid = child.Value;
                break;
            case "PageElements":
                // Several lists add up. One that stands before any <pageid> is ignored without a
                // report.
                mPage?.mElements.AddRange(child.Elements("pageelement").Select(static id => id.Value));
                break;
        }
    }

    private void ReadOfElement(XElement child, CatalogueSection section)
    {
        switch (child.Name.LocalName)
        {
            // Clearing the entry keeps tags that come before the new <elementtype> from ending up
            // in the previous entry.
            case "elementid":
                (mElementId, mElement) = (child.Value, null);
                break;
            case "elementtype":
                Create(child, section);
                break;
            // This case has to stay above the others, which rely on mElement not being null.
            case "Title_textid" or "linkid" or "video_name" or "picture" or "amount" or "DMADescription" when mElement is null:
                Report(PlaceOf(child), mElementId, $"<{child.Name}> stands before <elementtype>");
                break;
            // All four tags fill the same field, so if an entry has more than one the last wins.
            case "Title_textid" or "linkid" or "video_name" or "picture":
                mElement!.additionalid = child.Value;
                break;
            // Spaces around the number and a sign are accepted, so " 5 " gives 5, but "1.5" is
            // refused and the entry leaves the table.
            case "amount" when !int.TryParse(child.Value, CultureInfo.InvariantCulture, out mElement!.amount):
                Report(PlaceOf(child), mElementId, "the amount must be a whole number");
                section.Elements.Remove(mElementId);
                break;
            case "DMADescription" when mElement!.HasStages:
                mElement.mDescriptions.Add(ReadStage(child));
                break;
        }
    }

    // An entry with a mistake is read to its end, but gets into no table.
    private void Create(XElement type, CatalogueSection section)
    {
        mElement = new DMAElement { elementid = mElementId, mElementType = type.Value };
        mPlaces[mElement] = PlaceOf(type);
        // Types with stages are known through HasStages, and Link and Space are the only others.
        // An id reported earlier, for instance for an <amount> before its type, stays out of the
        // table without a second report.
        if (!mElement.HasStages && type.Value is not (DMAElement.Link or DMAElement.Space))
            Report(PlaceOf(type), mElementId, $"there is no type '{type.Value}'");
        else if (!mReported.Contains(mElementId) && !section.Elements.TryAdd(mElementId, mElement))
            Report(PlaceOf(type), mElementId, "there is an entry of this id already");
    }

    private static DMAUnlockableString ReadStage(XElement element)
    {
        var stage = new DMAUnlockableString();
        foreach (var child in element.Elements())
        {
            switch (child.Name.LocalName)
            {
                case "id": stage.id = child.Value; break;
                case "type": stage.type = child.Value; break;
                // Both tags fill the same field, so the later one in the file wins.
                case "unblockafterlevel" or "data": stage.unlockdata = child.Value; break;
            }
        }
        return stage;
    }

    /// <summary>Brings the texts, and takes out what could not be shown.</summary>
    private void Complete(CatalogueSection section, int tabs)
    {
        var index = $"{FileOf(Index)}.xml";
        // With 5 tabs and 7 ids, the last two are reported here and then cut by RemoveRange(5, 2).
        // The count has to be checked first, as a negative one would throw.
        foreach (var id in section.Order.Skip(tabs))
            Report(index, id, $"there are only {tabs} tabs");
        if (section.Order.Count > tabs)
            section.Order.RemoveRange(tabs, section.Order.Count - tabs);
        foreach (var id in section.Order)
        {
            var pack = $"DMA_{id}";
            var hasTexts = mTexts.LoadTextPack(pack, $"textdata_{pack}", TextPack.ETextPackType.GENERAL, true);
            mTexts.SetPackPersistent(pack, true);
            if (!section.Pages.TryGetValue(id, out var page))
            {
                // The index may stand in the order without a page of its own; its texts are loaded
                // all the same.
                if (id != Index)
                    Report(index, id, $"{FileOf(id)}.xml has no page of this id");
            }
            else if (hasTexts || CatalogueSection.PackOf(id) != pack)
            {
                // The texts are null when the page uses another pack and its own didn't load.
                // Check then leaves out every test that needs a text.
                Check(section, id, page, hasTexts ? mTexts.GetTextPack(CatalogueSection.PackOf(id)) : null);
            }
            else
            {
                Report(mPlaces[page], id, $"XML/textdata/textdata_{pack}.xml has no pack {pack}");
                // The id stays in the order, so whoever goes through it must expect ids that have
                // no page.
                section.Pages.Remove(id);
            }
        }
    }

    /// <param name="texts">None where they come only with a level.</param>
    private void Check(CatalogueSection section, string pageId, DMAPage page, TextPack? texts)
    {
        // Repeats go first, so that they don't use up room and push out entries that would fit.
        RemoveRepeats(section, page);
        if (page.mElements.Count > mMaxElements)
        {
            // One report, for the first entry too many, stands for all that are cut.
            Report(mPlaces[page], page.mElements[mMaxElements], $"a page has room for {mMaxElements} entries");
            page.mElements.RemoveRange(mMaxElements, page.mElements.Count - mMaxElements);
        }
        if (page.maintitleid is { } name && texts is not null && texts.GetText(name) is null)
        {
            Report(mPlaces[page], name, $"the pack DMA_{pageId} has no text {name}");
            // The page stays, only without a title.
            page.maintitleid = null;
        }
        foreach (var id in page.mElements)
        {
            if (!section.Elements.TryGetValue(id, out var entry))
            {
                Report(mPlaces[page], id, "there is no entry of this id");
            }
            else if (FindMistake(entry, pageId, texts) is { } mistake)
            {
                Report(mPlaces[entry], id, mistake);
                // The page keeps the id, so a lookup for it may find nothing. If another page
                // lists the same entry, it is missing there too, but Report stays silent for an id
                // it has seen.
                section.Elements.Remove(id);
            }
        }
    }

    // Only a space may stand on a page more than once.
    private void RemoveRepeats(CatalogueSection section, DMAPage page)
    {
        // Backwards, so that removing one doesn't shift those still to be checked; the first can't
        // be a repeat. From a, b, a the last is removed and a, b remains.
        for (var i = page.mElements.Count - 1; i > 0; i--)
        {
            var id = page.mElements[i];
            // An id without an entry is left in place, since Check reports it with a better
            // reason.
            if (page.mElements.IndexOf(id) == i || section.Elements.GetValueOrDefault(id) is null or { mElementType: DMAElement.Space })
                continue;
            Report(mPlaces[page], id, "the page lists it twice");
            page.mElements.RemoveAt(i);
        }
    }

    /// <summary>
    /// Gives the first mistake found, or null for none. The order matters, as a missing description
    /// or target is reported before a missing text.
    /// </summary>
    private string? FindMistake(DMAElement entry, string pageId, TextPack? texts)
    {
        if (entry.HasStages && entry.mDescriptions.Count == 0)
            return "it needs a <DMADescription>";
        if (entry.mElementType == DMAElement.Video)
        {
            var film = GameManager.GetInstance().GetProperVideoName(entry.additionalid);
            // A film is judged by its file alone: the method ends here, before any texts are
            // looked up.
            return Resources.Exists(VideoInfo.FileOf($"Videos/{film}")) ? null : $"there is no film '{entry.additionalid}'";
        }
        var target = entry.additionalid;
        // The target may be a page of the main section or whatever FindNamed finds there. The
        // extras aren't searched, even for links that stand in them.
        if (entry.mElementType == DMAElement.Link && !main.Pages.ContainsKey(target) && main.FindNamed(target) is null)
            return $"there is no '{target}' to lead to";
        var stages = entry.mDescriptions.Select(static stage => stage.id);
        // A link shows the text of its own id, and a title with description needs the title's text
        // besides those of its stages. An entry without stages, such as a space, needs none and
        // passes.
        var wanted = entry.mElementType switch
        {
            DMAElement.Link => [entry.elementid],
            DMAElement.TitleWithDescription => stages.Prepend(entry.additionalid),
            _ => stages,
        };
        return texts is not null && wanted.FirstOrDefault(id => texts.GetText(id) is null) is { } missing
            ? $"the pack DMA_{pageId} has no text {missing}"
            : null;
    }

    /// <summary>
    /// Uses the file being read at the moment, so it works only during loading. Later checks take
    /// the place saved in mPlaces.
    /// </summary>
    private string PlaceOf(IXmlLineInfo at) => $"{mFile}({at.LineNumber})";

    private void Report(string place, string id, string what)
    {
        // Add returns false for an id already reported, so a follow-up mistake doesn't hide the
        // first one in a longer list.
        if (mReported.Add(id))
            ContentProblems.Add($"{place}: {id}: {what}");
    }
}
