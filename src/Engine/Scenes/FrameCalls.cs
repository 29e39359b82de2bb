using System.Reflection;

namespace NightShift.Engine;

/// <summary>Who wants which call of a frame, in order of creation. Only overridden methods are listed.</summary>
internal static class FrameCalls
{
    private static readonly Dictionary<Type, (bool Frame, bool Late, bool Fixed)> sWishes = [];
    private static readonly List<Component> sFrame = [];
    private static readonly List<Component> sLate = [];
    private static readonly List<Component> sFixed = [];

    internal static void Add(Component component)
    {
        var type = component.GetType();
        if (!sWishes.TryGetValue(type, out var wishes))
        {
            sWishes[type] = wishes = (
                Overrides(type, nameof(Component.OnFrame)),
                Overrides(type, nameof(Component.OnLateFrame)),
                Overrides(type, nameof(Component.OnFixedStep)));
        }
        if (wishes.Frame)
            sFrame.Add(component);
        if (wishes.Late)
            sLate.Add(component);
        if (wishes.Fixed)
            sFixed.Add(component);
    }

    // Newcomers of this very round wait for the next one: hence the counts are taken first.
    internal static void CallFrame()
    {
        for (int i = 0, count = sFrame.Count; i < count; i++)
        {
            if (sFrame[i].IsAlive)
                sFrame[i].OnFrame();
        }
    }

    internal static void CallLateFrame()
    {
        for (int i = 0, count = sLate.Count; i < count; i++)
        {
            if (sLate[i].IsAlive)
                sLate[i].OnLateFrame();
        }
    }

    internal static void CallFixedStep()
    {
        for (int i = 0, count = sFixed.Count; i < count; i++)
        {
            if (sFixed[i].IsAlive)
                sFixed[i].OnFixedStep();
        }
    }

    internal static void Sweep()
    {
        sFrame.RemoveAll(c => c.IsDestroyed);
        sLate.RemoveAll(c => c.IsDestroyed);
        sFixed.RemoveAll(c => c.IsDestroyed);
    }

    internal static void Clear()
    {
        sFrame.Clear();
        sLate.Clear();
        sFixed.Clear();
    }

    private static bool Overrides(Type type, string method) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, Type.EmptyTypes)!
            .DeclaringType != typeof(Component);
}
