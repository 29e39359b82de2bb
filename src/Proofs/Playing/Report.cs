/*
 * Puts tiles, things and their states into short phrases for failure messages. The overload for a
 * sequence joins the phrases of single things and tiles with semicolons, and the phrase for a
 * thing names its state through StateOf, which searches the constants that StatesOf finds by
 * reflection. All of it reads the running game, so a phrase holds only for the moment of the call.
 */
using System.Reflection;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>How things stand, in words, for a failure.</summary>
public static class Report
{
    public static string Of(Tile? tile) => tile is null ? "no tile" : $"{tile.mPosX},{tile.mPosY}";

    public static string Of(LogicInGame thing) =>
        $"{thing.Name} is at {Of(thing.GetCurrentTile())} in state {StateOf(thing)}" +
        (Eyes.LooksOf(thing).FirstOrDefault() is { } look ? $" and shows {look}" : "") +
        (Eyes.CanSee(thing) ? "" : ", outside the picture");

    /// <summary>The name that the thing's class gives to the number of its state.</summary>
    public static string StateOf(LogicComponent thing)
    {
        var number = thing.GetCurrentState().subState;
        // Without a constant of that value the bare number stands in the text.
        return StatesOf(thing.GetType()).FirstOrDefault(state => Equals(state.GetRawConstantValue(), number))?.Name ?? $"{number}";
    }

    /// <summary>
    /// Goes from the class up through its base types, so a constant of the derived class comes
    /// before an inherited one with the same number.
    /// </summary>
    public static IEnumerable<FieldInfo> StatesOf(Type? type) => type is null
        ? []
        : type.GetNestedTypes(BindingFlags.Public | BindingFlags.NonPublic)
            .Where(static nested => nested.IsAssignableTo(typeof(LogicComponent.LogicState)))
            .SelectMany(static states => states.GetFields().Where(static field => field.IsLiteral))
            .Concat(StatesOf(type.BaseType));

    /// <summary>The things that a line names, and the intern.</summary>
    public static string Of(IEnumerable<object> things) => string.Join("; ", things
        .Append(Stage.Game.mVavove)
        .Distinct()
        .Select(static thing => thing switch
        {
            LogicInGame logic when logic != null => Of(logic),
            Tile tile when !Eyes.CanSee(tile) => $"{Of(tile)} is outside the picture",
            _ => null,
        })
        .OfType<string>());
}
