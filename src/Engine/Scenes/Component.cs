using System.Collections;

namespace NightShift.Engine;

/// <summary>
/// A behaviour or a part of a <see cref="SceneObject"/>. The host calls only the methods a class overrides,
/// and only on enabled components of active objects.
/// </summary>
public abstract class Component : EngineObject
{
    private bool mEnabled = true;

    public SceneObject Owner { get; internal set; } = null!;

    public Transform Transform => Owner.Transform;

    public string Name { get => Owner.Name; set => Owner.Name = value; }

    /// <summary>A disabled component gets no frame calls; a disabled renderer or collider does not show or touch.</summary>
    public bool Enabled
    {
        get => mEnabled;
        set
        {
            if (mEnabled == value)
                return;
            mEnabled = value;
            OnAliveChanged();
        }
    }

    /// <summary>Enabled, not destroyed, and on an object that is active together with all its parents.</summary>
    public bool IsAlive => mEnabled && !IsDestroyed && Owner.ActiveInHierarchy;

    internal bool HasBeenCreated { get; set; }

    /// <summary>For a class of which only a few have work in <see cref="OnLateFrame"/>; see <see cref="RefreshLateFrames"/>.</summary>
    protected internal virtual bool WantsLateFrames => true;

    /// <summary>Once, when the object is first active; fields and references are set by then, parents come before children.</summary>
    protected internal virtual void OnCreated() { }

    protected internal virtual void OnFrame() { }

    /// <summary>After all frame calls and routines of the frame.</summary>
    protected internal virtual void OnLateFrame() { }

    protected internal virtual void OnFixedStep() { }

    /// <summary>Two solid colliders touch, at least one of them on a moving body.</summary>
    protected internal virtual void OnContact(ContactPhase phase, SceneObject other) { }

    /// <summary>Colliders overlap and at least one is a trigger.</summary>
    protected internal virtual void OnTrigger(ContactPhase phase, SceneObject other) { }

    protected internal virtual void OnDestroyed() { }

    protected internal virtual void OnApplicationPause(bool paused) { }

    protected internal virtual void OnApplicationQuit() { }

    /// <summary>For the engine's own components: <see cref="IsAlive"/> may have changed.</summary>
    protected internal virtual void OnAliveChanged() { }

    /// <summary>For the engine's own components: another object is above this one now.</summary>
    protected internal virtual void OnParentsChanged() { }

    /// <summary>To be called when <see cref="WantsLateFrames"/> may have changed.</summary>
    protected void RefreshLateFrames()
    {
        if (Owner is not null)
            FrameCalls.RefreshLate(this);
    }

    public T? GetComponent<T>() where T : class => Owner.GetComponent<T>();

    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class =>
        Owner.GetComponentInChildren<T>(includeInactive);

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class =>
        Owner.GetComponentsInChildren<T>(includeInactive);

    public T? GetComponentInParent<T>() where T : class => Owner.GetComponentInParent<T>();

    /// <summary>
    /// Runs <paramref name="steps"/> to its first <c>yield</c> at once, and one step more after each frame's calls.
    /// A yielded float waits that many seconds. Ends with the component.
    /// </summary>
    public Routine StartRoutine(IEnumerator steps) => Routines.Start(this, steps);

    public override string ToString() => $"{Owner?.Name} ({GetType().Name})";

    /// <summary>Its file has given it all its values, awake or not: those that don't go together are reported here.</summary>
    internal virtual void CheckValues() { }
}
