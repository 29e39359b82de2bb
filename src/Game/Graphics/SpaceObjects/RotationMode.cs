namespace NightShift.Game;

/// <summary>Which way a group of things in space spins.</summary>
public enum RotationMode
{
    /// <summary>Every other group the other way.</summary>
    Aleatorio,

    TodosDerecha,
    TodosIzquierda,
}
