using static NightShift.Game.DMAController;

namespace NightShift.Game;

/// <summary>Pages of the catalogue with their entries, all in the order in which they were read.</summary>
public sealed class CatalogueSection
{
    /// <summary>Page ids as the tabs stand; the place in this list is a page's number.</summary>
    public List<string> Order { get; } = [];

    public OrderedDictionary<string, DMAPage> Pages { get; } = [];

    public OrderedDictionary<string, DMAElement> Elements { get; } = [];

    /// <summary>The pack that has a page's texts.</summary>
    public static string PackOf(string pageId) => pageId == "LOGROS" ? "Logros" : $"DMA_{pageId}";

    /// <summary>None for a number outside the order, and for a page that could not be read.</summary>
    public DMAPage? PageAt(int number) => number >= 0 && number < Order.Count ? Pages.GetValueOrDefault(Order[number]) : null;

    /// <summary>The first entry that has this id, or a stage of this id.</summary>
    public DMAElement? FindNamed(string id) =>
        Elements.Values.FirstOrDefault(entry => entry.elementid == id || entry.mDescriptions.Exists(stage => stage.id == id));

    /// <summary>The id of the first entry that waits for that level, achievement or event; else "".</summary>
    public string FindWaitingFor(string data) =>
        Elements.Values.FirstOrDefault(entry => entry.mDescriptions.Exists(stage => stage.unlockdata == data))?.elementid ?? "";
}
