namespace NightShift.Game;

/// <summary>A command for doors and system doors, but not for energy doors.</summary>
public sealed class ForDoorsAttribute : ForAttribute
{
    public override bool Accepts(InGameType kind) => FunctionCallerDelegates.IsDoor(kind);
}
