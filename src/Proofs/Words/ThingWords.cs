/*
 * Answers questions that fit any thing in a level: its place, its facing, its looks and its state.
 * Most pass straight to the thing or to Eyes. The secrets reach further in, to named states,
 * script calls and game events, and throw a ProofFailure where a state or a question makes no
 * sense.
 */
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>What can be said of anything in a level.</summary>
public static class ThingWords
{
    [Sight("{} is at {}")]
    public static bool IsAt(Stage stage, LogicInGame thing, Tile tile) => thing.GetCurrentTile() == tile;

    /// <summary>Counted in steps along rows and columns.</summary>
    [Sight("{} is within {} of {}")]
    public static bool IsNear(Stage stage, LogicInGame thing, int tiles, Tile tile) =>
        thing.GetCurrentTile() is { } place && Math.Abs(place.mPosX - tile.mPosX) + Math.Abs(place.mPosY - tile.mPosY) <= tiles;

    [Sight("{} faces {}")]
    public static bool Faces(Stage stage, LogicInGame thing, Orientation8 facing) => thing.GetOrientation8() == facing;

    [Sight("{} is dead")]
    public static bool IsDead(Stage stage, LogicInGame thing) => thing.IsDead();

    /// <summary>
    /// Gone means disabled, which is asked apart from dead.
    /// </summary>
    [Sight("{} is gone")]
    public static bool IsGone(Stage stage, LogicInGame thing) => !thing.IsEnabled();

    /// <summary>An animation whose name begins so, whatever the facing.</summary>
    [Sight("{} shows {}")]
    public static bool Shows(Stage stage, LogicComponent thing, string animation) =>
        Eyes.LooksOf(thing).Any(look => look.StartsWith(animation, StringComparison.Ordinal));

    [Sight("{} is in the picture")]
    public static bool IsInPicture(Stage stage, Tile tile) => Eyes.CanSee(tile);

    /// <summary>
    /// Finds the named constant among the states of the thing's type and compares its value with
    /// the current subState. An unknown name throws, since a plain false would hide a misspelling.
    /// </summary>
    [Secret("{} is in state {}")]
    public static bool IsInState(Stage stage, LogicComponent thing, string state) =>
        Report.StatesOf(thing.GetType()).FirstOrDefault(known => known.Name == state) is { } number
            ? Equals(number.GetRawConstantValue(), thing.GetCurrentState().subState)
            : throw new ProofFailure($"{thing.Name} has no state {state}");

    /// <summary>Any question of the script language; one with blanks stands in quotes.</summary>
    [Secret("script {}")]
    public static bool ScriptSays(Stage stage, string question)
    {
        var commands = LuaModule.GetInstance().mFunctionCaller;
        // Single quotes become double ones, so a question can itself stand in double quotes:
        // Name('a') is loaded as Name("a").
        var call = commands.LoadString(question.Replace('\'', '"'), out var hasError);
        // Checked before the call, so that a command which returns no Bool is refused without
        // being run.
        if (hasError || call.mFunctionInfo?.returnType != CType.Bool)
            throw new ProofFailure("that is no question of the script language");
        return commands.CallFunction(call).BoolValue;
    }

    [Secret("{} has happened")]
    public static bool HasHappened(Stage stage, string gameEvent) => Stage.Game.GameEventHappened(gameEvent);
}
