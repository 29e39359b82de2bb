namespace NightShift.Engine;

/// <summary>
/// A value of a content file, ready to be given to any number of objects. One that names other objects is
/// made only after all of them exist, seen from the object that gets it.
/// </summary>
internal readonly record struct PlannedValue(Func<SceneObject?, object?> Make, bool NamesObjects = false)
{
    internal static PlannedValue Constant(object? value) => new(_ => value);
}
