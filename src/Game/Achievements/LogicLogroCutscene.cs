namespace NightShift.Game;

/// <summary>Shows achievements in a scene of their own.</summary>
[Placeholder]
public partial class LogicLogroCutscene : LogicInGame
{
    public void Init() { }

    public int GetActualLogroIcon() => 1;

    public string GetActualLogroTitle() => "";

    public string GetActualLogroDescription() => "";
}
