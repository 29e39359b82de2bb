/*
 * Forwards script commands and questions to a single LogicAranea, with a For attribute tying each
 * method to InGameType.Aranea. Each method is one call on target, so nothing is stored or checked
 * here: effects, timing and answers come from the LogicAranea method being called. The void
 * methods report nothing back, so a script that needs to know how the spider is doing asks
 * separately through the bool methods.
 */
namespace NightShift.Game;

// Commands for the spider.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Aranea)]
    public static void ForceNextCantStep(LogicAranea target) => target.ForceNextCantStep();

    /// <summary>
    /// The place is handed over as a LogicInGame object, not as coordinates; turning it into a
    /// position is left to LogicAranea.
    /// </summary>
    [For(InGameType.Aranea)]
    public static void ForceWeb(LogicAranea target, LogicInGame place) => target.ForceWeb(place);

    [For(InGameType.Aranea)]
    public static void ForceBrokenTile(LogicAranea target, LogicInGame place) => target.ForceBrokenTile(place);

    [For(InGameType.Aranea)]
    public static bool IsWalkingClockwise(LogicAranea target) => target.IsWalkingClockwise();

    [For(InGameType.Aranea)]
    public static bool IsAttacking(LogicAranea target) => target.IsAttacking();

    /// <summary>
    /// Nothing here pairs this with StopRemoteControl or times it out, so a script that starts
    /// remote control has to issue the stop itself.
    /// </summary>
    [For(InGameType.Aranea)]
    public static void StartRemoteControl(LogicAranea target) => target.StartRemoteControl();

    [For(InGameType.Aranea)]
    public static void StopRemoteControl(LogicAranea target) => target.StopRemoteControl();

    [For(InGameType.Aranea)]
    public static void WalkCounterClockwise(LogicAranea target) => target.WalkCounterClockwise();

    [For(InGameType.Aranea)]
    public static void WalkClockwise(LogicAranea target) => target.WalkClockwise();

    [For(InGameType.Aranea)]
    public static void Reverse(LogicAranea target) => target.Reverse();

    [For(InGameType.Aranea)]
    public static void ChangeWall(LogicAranea target) => target.ChangeWall();

    [For(InGameType.Aranea)]
    public static void NextMovementCanBreakWithoutSpace(LogicAranea target) => target.NextMovementCanBreakWithoutSpace();

    [For(InGameType.Aranea)]
    public static void DestroyWall(LogicAranea target) => target.DestroyWall();

    [For(InGameType.Aranea)]
    public static void DestroyHotWall(LogicAranea target) => target.DestroyHotWall();

    /// <summary>
    /// The count goes through without a range check, so zero or a negative number reaches
    /// LogicAranea exactly as the script gave it.
    /// </summary>
    [For(InGameType.Aranea)]
    public static void CancelDestroyIfHole(LogicAranea target, int holesToIgnore) => target.CancelDestroyIfHole(holesToIgnore);

    [For(InGameType.Aranea)]
    public static void CancelDestroy(LogicAranea target) => target.CancelDestroy();

    [For(InGameType.Aranea)]
    public static void StopBreakWall(LogicAranea target) => target.StopBreakWall();

    [For(InGameType.Aranea)]
    public static bool HasDestroyedWall(LogicAranea target) => target.HasDestroyedWall();

    [For(InGameType.Aranea)]
    public static bool HasChangedWall(LogicAranea target) => target.HasChangedWall();

    [For(InGameType.Aranea)]
    public static void Climb(LogicAranea target) => target.Climb();
}
