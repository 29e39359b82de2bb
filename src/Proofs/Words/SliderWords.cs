/*
 * Moves the handles of switches and wheels by hand. The public Pull methods turn a stop or a value
 * into a place and pass it to the private one, which drags the handle there and leaves it held.
 * Drag adds the release, so whoever calls Pull must let go later.
 */
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The handles of switches and wheels.</summary>
public static class SliderWords
{
    /// <summary>Takes the handle to a stop, and keeps hold of it.</summary>
    [Deed("pull {} to {}")]
    public static void Pull(Stage stage, LogicSwitch device, RemoteConnections stop) =>
        Pull(stage, device, device.GetSliderConnectionPosition(stop).ToVector2());

    [Deed("pull {} to {}")]
    public static void Pull(Stage stage, LogicWheel wheel, int value) =>
        Pull(stage, wheel, ((HudElementWheel)wheel.SliderElement).PlaceOf(value));

    [Deed("drag {} to {}")]
    public static void Drag(Stage stage, LogicSwitch device, RemoteConnections stop)
    {
        Pull(stage, device, stop);
        stage.Hand.Release();
    }

    [Deed("drag {} to {}")]
    public static void Drag(Stage stage, LogicWheel wheel, int value)
    {
        Pull(stage, wheel, value);
        stage.Hand.Release();
    }

    /// <summary>
    /// A switch is judged by where its handle is, to less than 1 unit.
    /// </summary>
    [Sight("{} stands at {}")]
    public static bool StandsAt(Stage stage, LogicSwitch device, RemoteConnections stop) =>
        Vector3.Distance(device.Slider.Transform.Position, device.GetSliderConnectionPosition(stop)) < 1;

    /// <summary>
    /// A wheel is judged by its value, not by the place of its handle.
    /// </summary>
    [Sight("{} stands at {}")]
    public static bool StandsAt(Stage stage, LogicWheel wheel, int value) => wheel.Value == value;

    private static void Pull(Stage stage, LogicSliderDevice device, Vector2 goal)
    {
        stage.AwaitControl();
        stage.Hand.Hold(device.SliderElement, new Quad(device.Slider.Transform.Position, 20, 20));
        stage.Hand.MoveTo(goal);
        // The view may have moved meanwhile.
        stage.Hand.MoveTo(goal, 0.05f);
        // Less than 15 units off counts as there, which is coarser than StandsAt for a switch.
        if (Vector2.Distance(device.Slider.Transform.Position.ToVector2(), goal) < 15)
            return;
        // Lets go before it throws, so that a refused pull does not leave the handle held.
        stage.Hand.Release();
        throw new Refusal("the handle does not go there");
    }
}
