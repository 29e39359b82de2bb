using NightShift.Engine;

namespace NightShift.Game;

// The sounds, graphics, physics and logic on this object and below it. The deepest come first, this component comes
// last; so all steps reach the parts before the whole, only enabling runs the other way round.
public abstract partial class LogicComponent
{
    protected List<AudioComponent> mAudioComponentsInChildren = [];
    protected List<GraphicsComponent> mGraphicsComponentInChildren = [];
    protected List<PhysicsComponent> mPhysicsComponentInChildren = [];
    protected List<LogicComponent> mLogicComponentInChildren = [];
    protected AudioManager mAudioManager = null!;
    protected GraphicsManager mGraphicsManager = null!;
    protected PhysicsManager mPhysicsManager = null!;

    /// <summary>Looks for the parts again; what was created or moved below this object since is picked up.</summary>
    public void InitializeComponentsLists()
    {
        mAudioManager = AudioManager.GetInstance();
        mGraphicsManager = GraphicsManager.GetInstance();
        mPhysicsManager = PhysicsManager.GetInstance();
        mComponentManager = LogicManager.GetInstance();
        mAudioComponentsInChildren = [];
        mGraphicsComponentInChildren = [];
        mPhysicsComponentInChildren = [];
        mLogicComponentInChildren = [];
        CollectParts(Owner);
    }

    public void CallInitializeAndChildrenComponents()
    {
        Owner.SetActive(true);
        foreach (var part in mAudioComponentsInChildren)
            mAudioManager.CallComponentInitialize(part);
        foreach (var part in mGraphicsComponentInChildren)
            mGraphicsManager.CallComponentInitialize(part);
        foreach (var part in mPhysicsComponentInChildren)
            mPhysicsManager.CallComponentInitialize(part);
        // Initialising the last of them, this component, makes new lists.
        var logicParts = mLogicComponentInChildren;
        foreach (var part in logicParts)
            mComponentManager.CallComponentInitialize(part);
    }

    public void CallOnStartLevelAndChildrenComponents() => ForEachPart(static part => part.OnStartLevel());

    public void CallResetToInitialStateAndChildrenComponents() => ForEachPart(static part => part.ResetToInitialLevelState());

    public void CallPreResetLevelAndChildrenComponents() => ForEachPart(static part => part.PreResetLevel());

    public void CallResetLevelAndChildrenComponents() => ForEachPart(static part => part.ResetLevel());

    public void CallPostResetLevelAndChildrenComponents() => ForEachPart(static part => part.PostResetLevel());

    public void CallDisableAndChildrenComponents() => ForEachPart(static part => part.Disable());

    /// <summary>The parts are forgotten by their managers once they are disabled.</summary>
    public void CallDisableHasToMaintainReferenceInChildren() =>
        ForEachPart(static part => part.DisableHasToMaintainReferenceInManagerWhenDisableThis());

    /// <summary>Enables this component before the logic below it.</summary>
    public void CallEnableAndChildrenComponents()
    {
        EnableBackwards(mAudioComponentsInChildren);
        EnableBackwards(mGraphicsComponentInChildren);
        EnableBackwards(mPhysicsComponentInChildren);
        EnableBackwards(mLogicComponentInChildren);
    }

    /// <summary>The mode the level is played in leaves this object out.</summary>
    public virtual void DisableDueToLevelMode() => ForEachPart(static part =>
    {
        part.DisableHasToMaintainReferenceInManagerWhenDisableThis();
        part.Disable();
    });

    public virtual void EnableDueToLevelMode() => ForEachPart(static part =>
    {
        part.EnableHasToMaintainReferenceInManagerWhenDisableThis();
        part.Enable();
    });

    /// <summary>
    /// A part that the template must have. Where it is missing, that is a mistake in the content, and a blank one takes
    /// its place so that play goes on.
    /// </summary>
    protected T Part<T>(string path) where T : Component, new() => OptionalPart<T>(path) ?? StandIn<T>(path, $"at '{path}'");

    /// <summary>The same for a part that may be anywhere on this object or below it.</summary>
    protected T Part<T>() where T : Component, new() =>
        GetComponentInChildren<T>(includeInactive: true) ?? StandIn<T>(typeof(T).Name, "on or below the object");

    /// <summary>A part that the template may leave out.</summary>
    protected T? OptionalPart<T>(string path) where T : Component => Owner.FindChild(path)?.GetComponent<T>();

    /// <summary>Without the child of that name the object is silent.</summary>
    protected AudioComponent? FindSound(string child) => OptionalPart<AudioComponent>(child);

    private T StandIn<T>(string path, string where) where T : Component, new()
    {
        var problem = $"there is no {typeof(T).Name} {where}";
        // It is the template that lacks the part, not each level that places it.
        if (Owner.TemplateSource is { } template)
            ContentProblems.Add(template, problem);
        else
            ContentProblems.Add(Owner, problem);
        var place = Owner;
        foreach (var name in path.Split('/'))
            place = place.FindChild(name) ?? new SceneObject(name, place);
        var blank = place.AddComponent<T>();
        // Owners count on a sprite's renderer. This one has no pictures, so each animation is over at once.
        if (blank is GraphicsSprite or HudSprite && place.GetComponent<AtlasSprite>() == null)
            place.AddComponent<AtlasSprite>();
        InitializeComponentsLists();
        (blank as BasicComponent)?.Initialize();
        return blank;
    }

    private void ForEachPart(Action<BasicComponent> step)
    {
        ForEach(mAudioComponentsInChildren, step);
        ForEach(mGraphicsComponentInChildren, step);
        ForEach(mPhysicsComponentInChildren, step);
        ForEach(mLogicComponentInChildren, step);
    }

    private static void ForEach<T>(List<T> parts, Action<BasicComponent> step) where T : BasicComponent
    {
        for (var i = 0; i < parts.Count; i++)
            step(parts[i]);
    }

    private static void EnableBackwards<T>(List<T> parts) where T : BasicComponent
    {
        for (var i = parts.Count - 1; i >= 0; i--)
            parts[i].Enable();
    }

    private void CollectParts(SceneObject from)
    {
        foreach (var child in from.Children)
            CollectParts(child);
        foreach (var component in from.Components)
        {
            switch (component)
            {
                case AudioComponent audio: mAudioComponentsInChildren.Add(audio); break;
                case GraphicsComponent graphics: mGraphicsComponentInChildren.Add(graphics); break;
                case PhysicsComponent physics: mPhysicsComponentInChildren.Add(physics); break;
                case LogicComponent logic: mLogicComponentInChildren.Add(logic); break;
            }
        }
    }
}
