using System.Reflection;
using System.Runtime.CompilerServices;

namespace NightShift.Engine;

/// <summary>Compiles code before its first call, which would otherwise hold up the picture in which something first happens.</summary>
public static class Precompiler
{
    private const BindingFlags Everything =
        BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly HashSet<Assembly> sStarted = [];

    /// <summary>That assembly and the engine, once, on a thread of its own: about a second. No code of theirs runs by it.</summary>
    public static void Start(Assembly game)
    {
        if (!Time.HasWindow || !sStarted.Add(game))
            return;
        new Thread(() => Compile([.. game.GetTypes(), .. typeof(Precompiler).Assembly.GetTypes()]))
        {
            IsBackground = true,
            Name = "Precompiler",
        }.Start();
    }

    private static void Compile(Type[] types)
    {
        foreach (var method in types.SelectMany(static type => type.GetMembers(Everything)).OfType<MethodBase>())
        {
            if (!method.ContainsGenericParameters && method.GetMethodBody() is not null)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
