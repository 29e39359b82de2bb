using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace NightShift.Game;

/// <summary>All static fields of the game. They are looked up, not listed, so that a new one cannot be left out.</summary>
public static class StaticFields
{
    private const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    public static IEnumerable<FieldInfo> All =>
        from type in typeof(StaticFields).Assembly.GetTypes()
        where !type.ContainsGenericParameters && !type.Name.StartsWith('<') && !type.IsDefined(typeof(CompilerGeneratedAttribute))
        from member in type.GetFields(Own)
        where !member.IsLiteral
        select member;

    /// <summary>Answers what puts every variable back to its present value and empties every table that is empty now.</summary>
    internal static Action Remember()
    {
        Action restore = static () => { };
        foreach (var field in All)
        {
            var clear = field.FieldType.GetMethod(nameof(IList.Clear), BindingFlags.Instance | BindingFlags.Public, []);
            if (field.IsInitOnly && clear is null)
                continue;
            var value = field.GetValue(null);
            if (!field.IsInitOnly)
                restore += () => field.SetValue(null, value);
            if (clear is not null && value is not null && !(value is IEnumerable table && table.Cast<object>().Any()))
                restore += () => clear.Invoke(value, null);
        }
        return restore;
    }
}
