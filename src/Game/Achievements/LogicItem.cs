namespace NightShift.Game;

/// <summary>Something to collect.</summary>
[Placeholder]
public partial class LogicItem : LogicInGame
{
    public static readonly List<LogicItem> sAllItems = [];

    public void SaveItemCollected() { }
}
