namespace NightShift.Game;

/// <summary>A command for all devices with power and signals.</summary>
public sealed class ForConnectablesAttribute : ForAttribute
{
    public override bool Accepts(InGameType kind) => FunctionCallerDelegates.IsConnectable(kind);
}
