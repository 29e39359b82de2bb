using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Keeps the components of one kind and passes them the life of the level. Components come and go only in
/// <see cref="UpdateComponentsList"/>, so any of them may enable or disable any other in the middle of a walk.
/// </summary>
public abstract class ComponentManager : BasicManager
{
    /// <summary>The registered components; enabled or not, they get every step but the frames.</summary>
    protected readonly ComponentSet mComponents = new();

    protected readonly ComponentSet mComponentsToAddOrRemove = new();

    /// <summary>Disabled components that return at the next reset.</summary>
    protected readonly ComponentSet mComponentsToMaintain = new();

    public override void Initialize()
    {
        base.Initialize();
        ClearAll();
    }

    public override void OnStartLevel()
    {
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].OnStartLevel();
    }

    public override void ResetToInitialLevelState()
    {
        ReturnMaintained();
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].ResetToInitialLevelState();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        ReturnMaintained();
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].PreResetLevel();
    }

    public override void ResetLevel()
    {
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].ResetLevel();
    }

    public override void PostResetLevel()
    {
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].PostResetLevel();
    }

    public override void Enable()
    {
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].Enable();
    }

    public override void OnEndLevel()
    {
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].OnEndLevel();
        ClearAll();
    }

    public override void Pause() => SetPaused(true, layer: null);

    public override void Unpause() => SetPaused(false, layer: null);

    public override void UpdateManager()
    {
        for (var i = 0; i < mComponents.Count; i++)
        {
            var component = mComponents[i];
            if (component.IsEnabled() && !component.IsPaused())
                component.UpdateComponent();
        }
    }

    public override void LateUpdateManager()
    {
        for (var i = 0; i < mComponents.Count; i++)
        {
            var component = mComponents[i];
            if (component.IsEnabled() && !component.IsPaused())
                component.LateUpdateComponent();
        }
    }

    /// <summary>Starts anew with all components of that class on the active objects, registered at once.</summary>
    public virtual void FindAndAddComponentsOfTypeAndInitializeThem(Type componentType)
    {
        ClearAll();
        foreach (var found in World.FindAll(componentType))
        {
            var component = (BasicComponent)found;
            CallComponentInitialize(component);
            AddComponent(component);
        }
        UpdateComponentsList();
    }

    public virtual void FindComponentsAndInitializeThem() { }

    public virtual void UpdateResolution()
    {
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].UpdateResolution();
        for (var i = 0; i < mComponentsToMaintain.Count; i++)
            mComponentsToMaintain[i].UpdateResolution();
    }

    /// <summary>Queues the component; the last call before the next refresh decides whether it joins or leaves.</summary>
    public void AddComponent(BasicComponent bc)
    {
        mComponentsToAddOrRemove.Add(bc);
        mComponentsToMaintain.Remove(bc);
        bc.SetNeedsToAdd(true);
    }

    public void RemoveComponent(BasicComponent bc)
    {
        mComponentsToAddOrRemove.Add(bc);
        bc.SetNeedsToAdd(false);
    }

    public void AddToMaintainComponent(BasicComponent bc) => mComponentsToMaintain.Add(bc);

    public void RemoveFromComponentsToMaintain(BasicComponent component) => mComponentsToMaintain.Remove(component);

    /// <summary>Applies the queued changes.</summary>
    public void UpdateComponentsList()
    {
        if (mComponentsToAddOrRemove.Count == 0)
            return;
        mComponents.Apply(mComponentsToAddOrRemove);
        mComponentsToAddOrRemove.Clear();
    }

    public void CallComponentInitialize(BasicComponent bc)
    {
        if (!bc.IsInitialized())
            bc.Initialize();
    }

    public void CallOnStartLevel(BasicComponent component) => component.OnStartLevel();

    public void CallComponentPreResetLevel(BasicComponent component) => component.PreResetLevel();

    public void CallComponentResetLevel(BasicComponent component) => component.ResetLevel();

    public void CallComponentPostResetLevel(BasicComponent component) => component.PostResetLevel();

    public void CallComponentResetToInitialLevelState(BasicComponent component) => component.ResetToInitialLevelState();

    /// <summary>
    /// Calls the method of that name on everything on and below the components' objects. With
    /// <paramref name="aNeedsReceiver"/> an object on which nothing has such a method is reported.
    /// </summary>
    public void SendMessageToAllComponents(
        string message, bool aIncludeComponentsToMantain = false, object? parameters = null, bool aNeedsReceiver = false)
    {
        Send(mComponents, message, parameters, aNeedsReceiver);
        if (aIncludeComponentsToMantain)
            Send(mComponentsToMaintain, message, parameters, aNeedsReceiver);
    }

    public void SetFontToNull()
    {
        for (var i = 0; i < mComponents.Count; i++)
            mComponents[i].SetFontToNull();
        for (var i = 0; i < mComponentsToMaintain.Count; i++)
            mComponentsToMaintain[i].SetFontToNull();
    }

    /// <summary>Dialogs first: the others may copy their size.</summary>
    public void SetNewFont()
    {
        for (var priority = 1; priority >= 0; priority--)
        {
            SetNewFont(mComponents, priority);
            SetNewFont(mComponentsToMaintain, priority);
        }
    }

    protected void ClearAll()
    {
        mComponents.Clear();
        mComponentsToAddOrRemove.Clear();
        mComponentsToMaintain.Clear();
    }

    protected void PauseLayerInside(BasicComponent.ELayer aLayer) => SetPaused(true, aLayer);

    protected void UnPauseLayerInside(BasicComponent.ELayer aLayer) => SetPaused(false, aLayer);

    private void SetPaused(bool isPaused, BasicComponent.ELayer? layer)
    {
        for (var i = 0; i < mComponents.Count; i++)
            SetPaused(mComponents[i], isPaused, layer);
        // Gas that is made in the frame of a pause would spread all through it.
        for (var i = 0; i < mComponentsToAddOrRemove.Count; i++)
        {
            var component = mComponentsToAddOrRemove[i];
            if (component.NeedsToAdd() && !mComponents.Contains(component))
                SetPaused(component, isPaused, layer);
        }
        // What was switched off meanwhile would stand still when it is switched on again.
        for (var i = 0; !isPaused && i < mComponentsToMaintain.Count; i++)
        {
            if (mComponentsToMaintain[i].IsPaused())
                SetPaused(mComponentsToMaintain[i], isPaused, layer);
        }
    }

    private static void SetPaused(BasicComponent component, bool isPaused, BasicComponent.ELayer? layer)
    {
        if (component.IsDestroyed || (layer is not null && component.Layer != layer))
            return;
        if (isPaused)
            component.Pause();
        else
            component.Unpause();
    }

    private void ReturnMaintained()
    {
        mComponents.AddAll(mComponentsToMaintain);
        mComponentsToMaintain.Clear();
    }

    private static void SetNewFont(ComponentSet components, int priority)
    {
        for (var i = 0; i < components.Count; i++)
        {
            var component = components[i];
            if (component.GetSetNewFontPriority() != priority)
                continue;
            component.SetNewFont();
            component.UpdateTextAfterChangeFont();
        }
    }

    private static void Send(ComponentSet components, string message, object? parameters, bool needsReceiver)
    {
        for (var i = 0; i < components.Count; i++)
        {
            var target = components[i].Owner;
            if (!target.BroadcastMessage(message, parameters) && needsReceiver)
                Log.Warning($"[ COMPONENT MANAGER ] : nothing on {target.Name} receives {message}");
        }
    }
}
