/*
 * Looks up the field or settable property that a name stands for and writes values into it by
 * reflection. A member is found once, its type decides how the value is read, and Set may then be
 * used on any number of objects.
 */
using System.Reflection;

namespace NightShift.Engine;

/// <summary>The members of a class that a content file may set: its fields and settable properties, by their names in code.</summary>
internal static class Designed
{
    private const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    internal static MemberInfo? Find(Type type, string name)
    {
        // Goes up class by class because reflection on a derived type leaves out the private
        // members of its base classes.
        for (var level = type; level is not null && level != typeof(EngineObject); level = level.BaseType)
        {
            if (level.GetField(name, Own) is { } field)
                return field;
            if (level.GetProperty(name, Own) is { SetMethod: not null } property)
                return property;
        }
        return null;
    }

    internal static Type TypeOf(MemberInfo member) =>
        member is FieldInfo field ? field.FieldType : ((PropertyInfo)member).PropertyType;

    internal static void Set(MemberInfo member, object target, object? value)
    {
        if (member is FieldInfo field)
            field.SetValue(target, value);
        else
            ((PropertyInfo)member).SetValue(target, value);
    }
}
