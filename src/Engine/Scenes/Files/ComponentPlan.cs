using System.Reflection;

namespace NightShift.Engine;

/// <summary>A component and the values its file gives it.</summary>
internal sealed class ComponentPlan(Type type)
{
    private readonly List<(MemberInfo Member, PlannedValue Value)> mValues = [];

    internal Type Type { get; } = type;

    internal ComponentPlan Copy()
    {
        var copy = new ComponentPlan(Type);
        copy.mValues.AddRange(mValues);
        return copy;
    }

    internal void Set(MemberInfo member, PlannedValue value)
    {
        mValues.RemoveAll(v => v.Member == member);
        mValues.Add((member, value));
    }

    internal Component Create()
    {
        var component = (Component)Activator.CreateInstance(Type)!;
        return component;
    }

    /// <summary>Sets the plain values, or those that name other objects once these exist.</summary>
    internal void Fill(Component component, bool namesObjects)
    {
        foreach (var (member, value) in mValues)
        {
            if (value.NamesObjects == namesObjects)
                Designed.Set(member, component, value.Make(component.Owner));
        }
    }
}
