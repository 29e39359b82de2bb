namespace NightShift.Game;

public partial class LogicBestiola
{
    public bool IsTurnedIntoTrap() => false;
}
