using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Makes objects during play, brings them to the state that placed ones are in, and takes them out again.
/// What is to be destroyed waits, switched off, for the next safe moment.
/// </summary>
public class GameObjectModule
{
    private static GameObjectModule? mInstance;

    private readonly List<SceneObject> mGameObjectsToDestroy = [];
    private List<SceneObject> mPersistentGameObjects = [];

    public static GameObjectModule GetInstance() => mInstance ??= new GameObjectModule();

    public void Initialize() => mPersistentGameObjects = [];

    /// <summary>The object stays when the scene changes.</summary>
    public void MakePersistent(SceneObject go)
    {
        mPersistentGameObjects.Add(go);
        go.MakePersistent();
    }

    /// <summary>A copy of the template, on and in its first state. Without a name it gets the template's.</summary>
    public SceneObject CreateGameObject(Template template, bool isPersistent = false, string goname = "") =>
        CommonCreateGameObjectActivated(template, template.Create(), isPersistent, goname);

    public SceneObject CreateGameObject(
        Template template, Vector3 position, Vector3 rotation, bool isPersistent = false, string goname = "") =>
        CommonCreateGameObjectActivated(template, Place(template, position, rotation), isPersistent, goname);

    /// <summary>The same, ready but switched off.</summary>
    public SceneObject CreateDeactivatedGameObject(Template template, bool isPersistent = false, string goname = "") =>
        CommonCreateDeactivated(template, template.Create(), isPersistent, goname);

    public SceneObject CreateDeactivatedGameObject(
        Template template, Vector3 position, Vector3 rotation, bool isPersistent = false, string goname = "") =>
        CommonCreateDeactivated(template, Place(template, position, rotation), isPersistent, goname);

    public SceneObject CommonCreateGameObjectActivated(Template template, SceneObject go, bool isPersistent, string goname) =>
        CommonCreateGameObject(template, go, isPersistent, goname, aActivateAfter: true);

    public SceneObject CommonCreateDeactivated(Template template, SceneObject go, bool isPersistent, string goname) =>
        CommonCreateGameObject(template, go, isPersistent, goname, aActivateAfter: false);

    /// <summary>Brings an object made during play to the state that those of the scene are in.</summary>
    public SceneObject Adopt(SceneObject go, bool isPersistent, bool aActivateAfter)
    {
        if (isPersistent)
            MakePersistent(go);
        if (go.GetComponent<LogicComponent>() is { } logic)
        {
            logic.InitializeComponentsLists();
            logic.CallInitializeAndChildrenComponents();
            logic.CallOnStartLevelAndChildrenComponents();
            logic.CallResetToInitialStateAndChildrenComponents();
            if (aActivateAfter)
                ResetGameObject(logic);
        }
        if (!aActivateAfter)
            go.SetActive(false);
        return go;
    }

    /// <summary>Puts one object back to its first state, as a level's reset does with all of them.</summary>
    public void ResetGameObject(LogicComponent aLogicComponent)
    {
        aLogicComponent.CallPreResetLevelAndChildrenComponents();
        aLogicComponent.CallResetLevelAndChildrenComponents();
        aLogicComponent.EnableAndSetInitialLogicState();
        aLogicComponent.CallPostResetLevelAndChildrenComponents();
    }

    public void DeactivateGameObject(LogicComponent aLogicComponent)
    {
        aLogicComponent.Disable();
        aLogicComponent.CallDisableAndChildrenComponents();
    }

    /// <summary>Switches the object off now; it goes at the end of the level or its next fresh start.</summary>
    public void DestroyGameObject(LogicComponent? aLogic)
    {
        if (aLogic == null)
            return;
        mPersistentGameObjects.Remove(aLogic.Owner);
        aLogic.CallDisableHasToMaintainReferenceInChildren();
        DeactivateGameObject(aLogic);
        mGameObjectsToDestroy.Add(aLogic.Owner);
    }

    public void DestroyPendingGameObjects()
    {
        foreach (var go in mGameObjectsToDestroy)
        {
            mPersistentGameObjects.Remove(go);
            go.Destroy();
        }
        mGameObjectsToDestroy.Clear();
    }

    /// <summary>Objects that outlive scenes and are switched off now are known to no manager: they hear of the new level here.</summary>
    public void OnStartLevel()
    {
        // What a level start creates joins the end of the list and has been told already.
        for (int i = 0, count = mPersistentGameObjects.Count; i < count; i++)
            StartLevel(mPersistentGameObjects[i]);
    }

    public void OnEndLevel() => DestroyPendingGameObjects();

    /// <summary>The last part of its path: "Door" for "Devices/Door".</summary>
    internal static string NameOf(Template template) => template.Path[(template.Path.LastIndexOf('/') + 1)..];

    private SceneObject CommonCreateGameObject(
        Template template, SceneObject go, bool isPersistent, string goname, bool aActivateAfter)
    {
        go.Name = goname.Length > 0 ? goname : NameOf(template);
        return Adopt(go, isPersistent, aActivateAfter);
    }

    private static void StartLevel(SceneObject go)
    {
        if (go.GetComponent<LogicComponent>() is { } logic)
        {
            if (!go.ActiveSelf)
                logic.CallOnStartLevelAndChildrenComponents();
            return;
        }
        for (var i = 0; i < go.Children.Count; i++)
            StartLevel(go.Children[i]);
    }

    private static SceneObject Place(Template template, Vector3 position, Vector3 rotation)
    {
        var go = template.Create(position);
        go.Transform.LocalAngles = rotation;
        return go;
    }
}
