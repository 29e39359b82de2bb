/*
 * Shows, hides and places a LogicGoalMarker, and shows or hides a LogicGraphicsController, through
 * overloads picked by target type. The kinds tagged differ per command: Item appears only on the
 * two showing commands for goal markers.
 */
namespace NightShift.Game;

// Commands for goal markers, and for lights and pictures that scripts fade.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Trigger, InGameType.Marker, InGameType.Item)]
    public static void Show(LogicGoalMarker target) => target.Show();

    [For(InGameType.Trigger, InGameType.Marker)]
    public static void ShowAtPosition(LogicGoalMarker target, LogicInGame place) => target.ShowAtPosition(place);

    [For(InGameType.Trigger, InGameType.Marker)]
    public static void Hide(LogicGoalMarker target) => target.Hide();

    /// <summary>
    /// For a goal marker the forced form is the same as the plain one: both call Show, and
    /// ForceHide likewise calls Hide.
    /// </summary>
    [For(InGameType.Trigger, InGameType.Marker, InGameType.Item)]
    public static void ForceShow(LogicGoalMarker target) => target.Show();

    [For(InGameType.Trigger, InGameType.Marker)]
    public static void ForceHide(LogicGoalMarker target) => target.Hide();

    /// <summary>
    /// The element is given by name as a string and is not checked here.
    /// </summary>
    [For(InGameType.Marker)]
    public static void MoveToHudElementPosition(LogicGoalMarker target, string element) => target.MoveToHudElementPosition(element);

    [For(InGameType.GraphicsController)]
    public static void Show(LogicGraphicsController target) => target.Show();

    [For(InGameType.GraphicsController)]
    public static void Hide(LogicGraphicsController target) => target.Hide();

    /// <summary>
    /// Here the forced form is a method of its own, unlike for goal markers, so swapping Show and
    /// ForceShow can change the result.
    /// </summary>
    [For(InGameType.GraphicsController)]
    public static void ForceShow(LogicGraphicsController target) => target.ForceShow();

    [For(InGameType.GraphicsController)]
    public static void ForceHide(LogicGraphicsController target) => target.ForceHide();
}
