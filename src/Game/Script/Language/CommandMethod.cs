using System.Reflection;

namespace NightShift.Game;

/// <summary>One of the methods that carry out a command, and whom it is for.</summary>
public sealed class CommandMethod
{
    public CommandMethod(MethodInfo info, FunctionInfo command)
    {
        Info = info;
        Parameters = Array.ConvertAll(info.GetParameters(), static parameter => parameter.ParameterType);
        Kinds = info.GetCustomAttribute<ForAttribute>();
        if (TakesTheCall)
            Target = Kinds is null ? null : typeof(LogicInGame);
        else if (Parameters.Length > command.argTypes.Length)
            Target = Parameters[0];
        IsForLevelObjects = typeof(LogicInGame).IsAssignableFrom(Target);
    }

    public MethodInfo Info { get; }

    public Type[] Parameters { get; }

    /// <summary>The class of the addressed object; none if the command stands alone.</summary>
    public Type? Target { get; }

    /// <summary>None if every kind will do.</summary>
    public ForAttribute? Kinds { get; }

    public bool IsForLevelObjects { get; }

    /// <summary>It reads its arguments from the <see cref="CallInfo"/> by itself.</summary>
    public bool TakesTheCall => Info.ReturnType == typeof(VarInfo);

    /// <summary>A derived class comes before its base; within a class, named kinds come before all kinds.</summary>
    public (int Depth, bool NamesKinds) Specificity => (DepthOf(Target), Kinds is not null);

    public bool IsFor(Type type, InGameType kind) =>
        Target is null || (Target.IsAssignableFrom(type) && (Kinds is null || Kinds.Accepts(kind)));

    private static int DepthOf(Type? type) => type is null ? 0 : 1 + DepthOf(type.BaseType);
}
