/*
 * Keeps lists of the components to call in each frame, late frame and fixed step, so that classes
 * without such overrides cost nothing there. Add enters a component by what its class overrides,
 * which reflection finds once per type. The rounds pass over components that aren't alive, and
 * Sweep later removes the destroyed ones.
 */
using System.Reflection;

namespace NightShift.Engine;

/// <summary>Who wants which call of a frame, in order of creation. Only overridden methods are listed.</summary>
internal static class FrameCalls
{
    private static readonly Dictionary<Type, (bool Frame, bool Late, bool Fixed, bool Contacts)> sWishes = [];
    private static readonly List<Component> sFrame = [];
    private static readonly Roster<Component> sLate = new();
    private static readonly List<Component> sFixed = [];

    internal static void Add(Component component)
    {
        var wishes = WishesOf(component.GetType());
        if (wishes.Frame)
            sFrame.Add(component);
        if (wishes.Fixed)
            sFixed.Add(component);
        RefreshLate(component);
    }

    /// <summary>
    /// Membership here also hangs on the component's own wish, so this has to run again whenever
    /// WantsLateFrames or IsDestroyed changes.
    /// </summary>
    internal static void RefreshLate(Component component)
    {
        if (WishesOf(component.GetType()).Late)
            sLate.Set(component, component.WantsLateFrames && !component.IsDestroyed);
    }

    internal static bool HearsContacts(Component component) => WishesOf(component.GetType()).Contacts;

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
        sLate.BeginRound();
        while (sLate.Next() is { } component)
        {
            if (component.IsAlive)
                component.OnLateFrame();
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

    /// <summary>
    /// Not to be run within a round, since removals shift the indexes the loops count by. Late
    /// calls are left out because RefreshLate takes destroyed components off that list.
    /// </summary>
    internal static void Sweep()
    {
        sFrame.RemoveAll(c => c.IsDestroyed);
        sFixed.RemoveAll(c => c.IsDestroyed);
    }

    /// <summary>
    /// The wishes stay, as a type's overrides don't change.
    /// </summary>
    internal static void Clear()
    {
        sFrame.Clear();
        sLate.Clear();
        sFixed.Clear();
    }

    private static (bool Frame, bool Late, bool Fixed, bool Contacts) WishesOf(Type type)
    {
        if (sWishes.TryGetValue(type, out var wishes))
            return wishes;
        Type[] contact = [typeof(ContactPhase), typeof(SceneObject)];
        return sWishes[type] = (
            Overrides(type, nameof(Component.OnFrame)),
            Overrides(type, nameof(Component.OnLateFrame)),
            Overrides(type, nameof(Component.OnFixedStep)),
            Overrides(type, nameof(Component.OnContact), contact) || Overrides(type, nameof(Component.OnTrigger), contact));
    }

    /// <summary>
    /// Reflection returns the most derived version, which Component declares only if no class below
    /// overrides it. The parameter types must match the declaration exactly, or the lookup gives
    /// null and this throws.
    /// </summary>
    private static bool Overrides(Type type, string method, params Type[] parameters) =>
        type.GetMethod(method, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic, parameters)!
            .DeclaringType != typeof(Component);
}
