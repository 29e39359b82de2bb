namespace NightShift.Game;

/// <summary>The cable of a machine, which shows whether it has power.</summary>
public readonly struct DeviceWire(GraphicsSprite sprite, EWireOption option)
{
    /// <summary>To be done after every reset, which shows all sprites again.</summary>
    public void Lay()
    {
        sprite.SetEnabled(option != EWireOption.Invisible);
        if (option is EWireOption.Half or EWireOption.HalfReversed)
            sprite.Truncate(0.3f, OrientationBasic.Up);
    }

    public void Show(bool hasPower) => sprite.SetAnimation(
        hasPower ? "Connected" : "Disconnected",
        option is EWireOption.CompleteReversed or EWireOption.HalfReversed ? Orientation8.Left : Orientation8.Right);
}
