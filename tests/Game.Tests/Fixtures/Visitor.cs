namespace NightShift.Game.Tests;

/// <summary>Goes where its path leads, and notes what hazards tell it.</summary>
public class Visitor : LogicInGame
{
    public readonly List<string> Told = [];

    public LogicInGame? Head;

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        ProcessPathfind();
        return currentState;
    }

    public override LogicInGame? GetHead() => Head;

    public override void OnInsideGas() => Told.Add("gas");

    public override void OnOutsideGas() => Told.Add("air");

    public override void OnInsideFlames() => Told.Add("flames");

    public override void OnOutsideFlames() => Told.Add("cool");
}
