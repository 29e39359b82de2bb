namespace NightShift.Engine;

/// <summary>All objects and components that exist now, and the searches over them.</summary>
public static partial class World
{
    private static readonly List<SceneObject> sObjects = [];
    private static readonly Dictionary<Type, List<Component>> sByType = [];
    private static readonly Dictionary<Type, Type[]> sKindsOf = [];
    private static int sHeldCreations;
    private static bool sHasGarbage;

    /// <summary>Every object that has no parent, oldest first.</summary>
    public static IEnumerable<SceneObject> Roots => sObjects.Where(o => o.Parent is null && !o.IsDestroyed);

    public static int ObjectCount => sObjects.Count(o => !o.IsDestroyed);

    internal static void Add(SceneObject newcomer) => sObjects.Add(newcomer);

    internal static void Add(Component component)
    {
        var type = component.GetType();
        if (!sByType.TryGetValue(type, out var list))
        {
            sByType[type] = list = [];
            sKindsOf.Clear();
        }
        list.Add(component);
        FrameCalls.Add(component);
    }

    /// <summary>The active object of that name, oldest first.</summary>
    public static SceneObject? Find(string name)
    {
        foreach (var candidate in sObjects)
        {
            if (candidate.ActiveInHierarchy && !candidate.IsDestroyed && candidate.Name == name)
                return candidate;
        }
        return null;
    }

    /// <summary>The first component of that class or a subclass, active ones only unless asked otherwise.</summary>
    public static T? FindFirst<T>(bool includeInactive = false) where T : Component
    {
        Component? first = null;
        foreach (var kind in KindsOf(typeof(T)))
        {
            foreach (var component in sByType[kind])
            {
                if (IsFound(component, includeInactive) && (first is null || IsBefore(component, first)))
                    first = component;
            }
        }
        return (T?)first;
    }

    /// <summary>All components of that class and its subclasses; parents come before children, then the older ones first.</summary>
    public static List<T> FindAll<T>(bool includeInactive = false) where T : Component
    {
        var found = new List<T>();
        foreach (var kind in KindsOf(typeof(T)))
        {
            foreach (var component in sByType[kind])
            {
                if (IsFound(component, includeInactive))
                    found.Add((T)component);
            }
        }
        found.Sort(Compare);
        return found;
    }

    /// <summary>As <see cref="FindAll{T}"/>, for a class known only at run time.</summary>
    public static List<Component> FindAll(Type type, bool includeInactive = false)
    {
        var found = new List<Component>();
        foreach (var kind in KindsOf(type))
        {
            foreach (var component in sByType[kind])
            {
                if (IsFound(component, includeInactive))
                    found.Add(component);
            }
        }
        found.Sort(Compare);
        return found;
    }

    internal static void Destroy(SceneObject target)
    {
        if (target.IsDestroyed)
            return;
        target.Parent?.DetachChild(target);
        DestroyTree(target);
        sHasGarbage = true;
    }

    public static void Destroy(Component component)
    {
        if (component.IsDestroyed)
            return;
        component.Owner.Detach(component);
        Forget(component);
    }

    /// <summary>Removes everything, persistent objects too: a fresh start for tests and at the end of the run.</summary>
    public static void Clear()
    {
        foreach (var root in Roots.ToArray())
            Destroy(root);
        sObjects.Clear();
        Routines.Clear();
        FrameCalls.Clear();
        sByType.Clear();
        sKindsOf.Clear();
        sHeldCreations = 0;
    }

    internal static void DestroyScene()
    {
        foreach (var root in Roots.ToArray())
        {
            if (!root.IsPersistent)
                Destroy(root);
        }
    }

    /// <summary>While an object is being built, its components wait, so that all references are set when the first is told.</summary>
    internal static void HoldCreations() => sHeldCreations++;

    internal static void EndHold() => sHeldCreations--;

    internal static void CreatePending(SceneObject target)
    {
        if (sHeldCreations > 0 || target.IsDestroyed || !target.ActiveInHierarchy)
            return;
        for (var i = 0; i < target.Components.Count; i++)
        {
            var component = target.Components[i];
            if (component.HasBeenCreated)
                continue;
            component.HasBeenCreated = true;
            component.OnCreated();
        }
        for (var i = 0; i < target.Children.Count; i++)
            CreatePending(target.Children[i]);
    }

    private static void DestroyTree(SceneObject target)
    {
        for (var i = target.Children.Count - 1; i >= 0; i--)
            DestroyTree(target.Children[i]);
        foreach (var component in target.Components.ToArray())
            Forget(component);
        target.IsDestroyed = true;
    }

    private static void Forget(Component component)
    {
        if (component.IsDestroyed)
            return;
        if (component.HasBeenCreated)
            component.OnDestroyed();
        component.IsDestroyed = true;
        FrameCalls.RefreshLate(component);
        component.OnAliveChanged();
        sHasGarbage = true;
    }

    /// <summary>Between frames: drops what was destroyed from the lists, all of it in one pass.</summary>
    internal static void Sweep()
    {
        if (!sHasGarbage)
            return;
        sHasGarbage = false;
        sObjects.RemoveAll(o => o.IsDestroyed);
        foreach (var list in sByType.Values)
            list.RemoveAll(c => c.IsDestroyed);
        FrameCalls.Sweep();
    }

    private static Type[] KindsOf(Type type)
    {
        if (!sKindsOf.TryGetValue(type, out var kinds))
            sKindsOf[type] = kinds = sByType.Keys.Where(type.IsAssignableFrom).ToArray();
        return kinds;
    }

    private static bool IsFound(Component component, bool includeInactive) =>
        !component.IsDestroyed && (includeInactive || component.Owner.ActiveInHierarchy);

    private static bool IsBefore(Component a, Component b) => Compare(a, b) < 0;

    private static int Compare(Component a, Component b)
    {
        var byDepth = a.Owner.Depth.CompareTo(b.Owner.Depth);
        return byDepth != 0 ? byDepth : a.Id.CompareTo(b.Id);
    }
}
