/*
 * Forwards script commands to the addressed worm. Two questions, IsBlocked and IsPaused, read a
 * field of the worm directly, while the others call its methods. Excluded tiles, pauses and forced
 * transformations are started by one command and taken back by another.
 */
namespace NightShift.Game;

// Commands for worms.
public static partial class FunctionCallerDelegates
{
    /// <summary>
    /// Reads the field itself, so renaming or hiding mBlocked in LogicVermis breaks this command.
    /// </summary>
    [For(InGameType.Vermis)]
    public static bool IsBlocked(LogicVermis target) => target.mBlocked;

    [For(InGameType.Vermis)]
    public static void ForceSetUnblocked(LogicVermis target) => target.ForceSetUnblocked();

    [For(InGameType.Vermis)]
    public static void SetIgnoreReset(LogicVermis target) => target.SetIgnoreReset();

    [For(InGameType.Vermis)]
    public static void SaveVermis(LogicVermis target) => target.SaveVermis();

    [For(InGameType.Vermis)]
    public static bool IsDoingFusion(LogicVermis target) => target.IsDoingFusion();

    [For(InGameType.Vermis)]
    public static bool IsFollowing(LogicVermis target, LogicInGame other) => target.IsFollowing(other);

    /// <summary>
    /// Excludes one place per call; ResetExcludedTiles takes no place and so cannot give back a
    /// single one.
    /// </summary>
    [For(InGameType.Vermis)]
    public static void ExcludeTile(LogicVermis target, LogicInGame place) => target.ExcludeTile(place);

    [For(InGameType.Vermis)]
    public static void ResetExcludedTiles(LogicVermis target) => target.ResetExcludedTiles();

    /// <summary>
    /// The pause is requested for the next tile, so a script should not expect IsPaused to be true
    /// right after this line.
    /// </summary>
    [For(InGameType.Vermis)]
    public static void PauseVermisAndTails(LogicVermis target) => target.PauseVermisAndTailsNextTile();

    [For(InGameType.Vermis)]
    public static void ResumeVermisAndTails(LogicVermis target) => target.ResumeVermisAndTails();

    /// <summary>
    /// Answers from the flag of the tails.
    /// </summary>
    [For(InGameType.Vermis)]
    public static bool IsPaused(LogicVermis target) => target.mTailsArePaused;

    [For(InGameType.Vermis)]
    public static void ForceTransform(LogicVermis target) => target.ForceTransform();

    [For(InGameType.Vermis)]
    public static void ForceAlwaysTransformed(LogicVermis target) => target.ForceAlwaysTransformed();

    [For(InGameType.Vermis)]
    public static void ForceUnTransform(LogicVermis target) => target.ForceUnTransform();

    [For(InGameType.Vermis)]
    public static void SetInLove(LogicVermis target) => target.SetInLove();

    [For(InGameType.Vermis)]
    public static void SetChaseHuman(LogicVermis target) => target.SetChaseHuman();

    [For(InGameType.Vermis)]
    public static bool IsInLove(LogicVermis target) => target.IsInLove();
}
