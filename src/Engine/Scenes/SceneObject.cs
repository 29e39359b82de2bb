namespace NightShift.Engine;

/// <summary>A thing in a scene: a name, a place, components, and children that move, show and vanish with it.</summary>
public sealed class SceneObject : EngineObject
{
    private readonly List<SceneObject> mChildren = [];
    private readonly List<Component> mComponents = [];
    private bool mActiveSelf = true;

    // The last class that was looked for in vain: whatever touches the walls asks their hundred colliders in every step.
    private Type? mLacking;

    public SceneObject(string name, SceneObject? parent = null)
    {
        Name = name;
        Transform = new Transform(this);
        ActiveInHierarchy = true;
        World.Add(this);
        if (parent is not null)
            SetParent(parent, keepWorldPlace: false);
    }

    public string Name { get; set; }

    /// <summary>Number of a physics and drawing layer, see <see cref="Layers"/>.</summary>
    public int Layer { get; set; }

    public Transform Transform { get; }

    public SceneObject? Parent { get; private set; }

    public IReadOnlyList<SceneObject> Children => mChildren;

    public IReadOnlyList<Component> Components => mComponents;

    /// <summary>The object's own flag; whether it shows also depends on its parents.</summary>
    public bool ActiveSelf => mActiveSelf;

    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Survives the next scene loads, with all below it.</summary>
    public bool IsPersistent { get; private set; }

    /// <summary>How deep it lies in the tree; searches by type answer in order of depth and age.</summary>
    internal int Depth { get; private set; }

    /// <summary>One of its components listens to contacts or triggers, or once did.</summary>
    internal bool HearsContacts { get; private set; }

    /// <summary>What it was built from, unless that was code.</summary>
    internal Blueprint? Blueprint { get; set; }

    /// <summary>Where a file has it; none for what is made in code.</summary>
    public SourceText? Source => Blueprint?.Source;

    /// <summary>The top of the template that it is a copy of, if any.</summary>
    public SourceText? TemplateSource => Blueprint?.TemplateSource;

    public SceneObject Root => Parent is null ? this : Parent.Root;

    public void MakePersistent() => IsPersistent = true;

    public void SetActive(bool active)
    {
        if (mActiveSelf == active || IsDestroyed)
            return;
        mActiveSelf = active;
        if (RefreshActive())
            World.CreatePending(this);
    }

    public void SetParent(SceneObject? parent, bool keepWorldPlace = true)
    {
        if (ReferenceEquals(parent, Parent))
            return;
        var place = Transform.Position;
        Parent?.mChildren.Remove(this);
        Parent = parent;
        parent?.mChildren.Add(this);
        RefreshDepth();
        Transform.SetDirty();
        if (keepWorldPlace)
            Transform.Position = place;
        if (RefreshActive())
            World.CreatePending(this);
    }

    public T AddComponent<T>() where T : Component, new()
    {
        var component = new T();
        Attach(component);
        World.CreatePending(this);
        return component;
    }

    internal void Attach(Component component)
    {
        component.Owner = this;
        mComponents.Add(component);
        mLacking = null;
        HearsContacts |= FrameCalls.HearsContacts(component);
        World.Add(component);
    }

    internal void Detach(Component component) => mComponents.Remove(component);

    internal void DetachChild(SceneObject child) => mChildren.Remove(child);

    public T? GetComponent<T>() where T : class
    {
        if (ReferenceEquals(mLacking, typeof(T)))
            return null;
        foreach (var component in mComponents)
        {
            if (component is T match)
                return match;
        }
        mLacking = typeof(T);
        return null;
    }

    /// <summary>The first one on this object or below it, depth first.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return null;
        if (GetComponent<T>() is { } own)
            return own;
        foreach (var child in mChildren)
        {
            if (child.GetComponentInChildren<T>(includeInactive) is { } found)
                return found;
        }
        return null;
    }

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        CollectInChildren(found, includeInactive);
        return found;
    }

    private void CollectInChildren<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy)
            return;
        foreach (var component in mComponents)
        {
            if (component is T match)
                found.Add(match);
        }
        foreach (var child in mChildren)
            child.CollectInChildren(found, includeInactive);
    }

    /// <summary>On this object or the nearest one above it.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (var level = this; level is not null; level = level.Parent)
        {
            if (level.GetComponent<T>() is { } found)
                return found;
        }
        return null;
    }

    /// <summary>A child by its name or by a path such as "Body/Head", active or not.</summary>
    public SceneObject? FindChild(string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        foreach (var child in mChildren)
        {
            if (child.Name != name)
                continue;
            if (slash < 0)
                return child;
            if (child.FindChild(path[(slash + 1)..]) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>The first object of that name anywhere below this one, depth first, active or not.</summary>
    public SceneObject? FindDescendant(string name)
    {
        foreach (var child in mChildren)
        {
            if (child.Name == name)
                return child;
            if (child.FindDescendant(name) is { } found)
                return found;
        }
        return null;
    }

    /// <summary>Calls the method of that name, whatever its visibility, on every component of this object.</summary>
    public bool SendMessage(string method, object? argument = null) => Messages.Send(this, method, argument);

    /// <summary>The same for this object and all below it.</summary>
    public bool BroadcastMessage(string method, object? argument = null) => Messages.Broadcast(this, method, argument);

    /// <summary>At once, with all below it. Destroying twice does no harm.</summary>
    public void Destroy() => World.Destroy(this);

    public override string ToString() => Name;

    private bool RefreshActive()
    {
        var active = mActiveSelf && (Parent is null || Parent.ActiveInHierarchy);
        if (active == ActiveInHierarchy)
            return false;
        ActiveInHierarchy = active;
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].OnAliveChanged();
        for (var i = 0; i < mChildren.Count; i++)
            mChildren[i].RefreshActive();
        return active;
    }

    private void RefreshDepth()
    {
        Depth = Parent is null ? 0 : Parent.Depth + 1;
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].OnParentsChanged();
        foreach (var child in mChildren)
            child.RefreshDepth();
    }
}
