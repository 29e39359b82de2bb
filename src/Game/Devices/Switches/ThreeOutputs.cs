namespace NightShift.Game;

/// <summary>The three colour groups that a switch drives. A switch keeps the selected one as its second state number.</summary>
public sealed class ThreeOutputs
{
    public const int RemoteConnectA = 3;
    public const int RemoteConnectB = 4;
    public const int RemoteConnectC = 5;

    private readonly List<LogicConnectable>[] mDevices = [[], [], []];

    public static ReadOnlySpan<RemoteConnections> All => [RemoteConnections.A, RemoteConnections.B, RemoteConnections.C];

    public List<LogicConnectable> this[RemoteConnections output] => mDevices[(int)output];

    public static bool IsOutput(int subState) => subState is >= RemoteConnectA and <= RemoteConnectC;

    /// <summary>Any state that is no output counts as A.</summary>
    public static RemoteConnections OutputOf(int subState) =>
        IsOutput(subState) ? (RemoteConnections)(subState - RemoteConnectA) : RemoteConnections.A;

    public static int SubStateOf(RemoteConnections output) => RemoteConnectA + (int)output;

    public static bool IsOn(RemoteConnections output, RemoteConnections selected, SwitchMode mode) =>
        output == selected == (mode == SwitchMode.ActivateSelected);

    /// <summary>Lists the level's devices of those colours; from the next reset on their own buttons do nothing.</summary>
    public void Collect(Func<RemoteConnections, ConnectableColor> colorOf, Action<LogicConnectable> mark)
    {
        foreach (var output in All)
        {
            var color = colorOf(output);
            this[output].Clear();
            if (color != ConnectableColor.NONE)
                this[output].AddRange(LogicConnectable.GetAllConnectables().Where(device => device.mConnectableColor == color));
            foreach (var device in this[output])
            {
                device.SetDefaultRemoteControlled(true);
                mark(device);
            }
        }
    }
}
