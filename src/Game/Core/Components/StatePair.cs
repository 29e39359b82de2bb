namespace NightShift.Game;

/// <summary>A state of a <see cref="LogicComponent"/>: objects of a level use equal numbers, buttons only the second.</summary>
public readonly record struct StatePair(int mainState, int subState)
{
    public StatePair(int state) : this(state, state) { }
}
