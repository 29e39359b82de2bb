using System.Reflection;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Searches the game's static fields, and the tables and records in them, for things that should be gone.</summary>
internal static class Leftovers
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Each as "Class.field holds a Kind". What a living object or a module holds is its own affair.</summary>
    internal static IEnumerable<string> Find(Func<object, bool> isLeftover) =>
        from field in StaticFields.All
        let found = Reach(field.GetValue(null), new(ReferenceEqualityComparer.Instance)).FirstOrDefault(isLeftover)
        where found is not null
        select $"{field.DeclaringType!.Name}.{field.Name} holds a {found.GetType().Name}";

    internal static bool IsModule(object thing) => thing.GetType().GetMethod("GetInstance", []) is { IsStatic: true };

    private static IEnumerable<object> Reach(object? thing, HashSet<object> seen)
    {
        if (thing is null or string or MemberInfo or Pointer || thing.GetType().IsPrimitive || !seen.Add(thing))
            return [];
        if (thing is EngineObject or Tile || IsModule(thing))
            return [thing];
        return PartsOf(thing).SelectMany(part => Reach(part, seen));
    }

    private static IEnumerable<object?> PartsOf(object thing) => thing switch
    {
        Array array => array.Cast<object?>(),
        Delegate call => call.GetInvocationList().Select(static one => one.Target),
        _ => FieldsOf(thing.GetType()).Select(field => field.GetValue(thing)),
    };

    private static IEnumerable<FieldInfo> FieldsOf(Type? type) => type is null ? [] : type.GetFields(Own).Concat(FieldsOf(type.BaseType));
}
