namespace NightShift.Game;

/// <summary>A command: what it takes, what it answers and who carries it out.</summary>
public sealed class FunctionInfo(string aName, CType aReturnType, CType[] aArgTypes)
{
    public readonly string mName = aName;
    public readonly CType returnType = aReturnType;
    public readonly CType[] argTypes = aArgTypes;

    private FunctionCallerDelegate? mDelegate;

    /// <summary>What it does, in a script writer's words.</summary>
    public string Description { get; init; } = "";

    /// <summary>Looked up when a script first needs it: a run uses few of the commands.</summary>
    public FunctionCallerDelegate functionDelegate => mDelegate ??= CommandHandlers.Find(this);
}
