namespace NightShift.Game;

/// <summary>A value that changes freely, and the one to go back to.</summary>
public sealed class TSaved<T>(T notSaved, T saved)
{
    public T valueNotSaved = notSaved;
    public T valueSaved = saved;
}
