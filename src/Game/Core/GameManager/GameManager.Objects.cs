/*
 * Passes the making, resetting and removal of scene objects on to mGameObjectModule, which must be
 * assigned before any of these shortcuts is used. FindTemplate stands apart, as it asks Resources
 * and works without the module. The usual path is to look up a template, stop on null, and hand
 * the result to one of the Create methods, which expect a real template.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Shortcuts to the object module.
public partial class GameManager
{
    public GameObjectModule mGameObjectModule = null!;

    /// <summary>What is missing is reported; the game goes on without.</summary>
    public Template? FindTemplate(string aPath)
    {
        var template = Resources.LoadTemplate(aPath);
        if (template is null)
            Log.Error($"[ GAME MANAGER ] : there is no template '{aPath}'");
        return template;
    }

    /// <summary>
    /// The name comes second here but last in the module's method, so take care when swapping one
    /// call for the other.
    /// </summary>
    public SceneObject CreateGameObject(Template template, string aName, Vector3 pos, Vector3 rot, bool isPersistent) =>
        mGameObjectModule.CreateGameObject(template, pos, rot, isPersistent, aName);

    public SceneObject CreateGameObject(Template template) => mGameObjectModule.CreateGameObject(template);

    /// <summary>
    /// Places the object at zero with no rotation and leaves persistence to the module's default.
    /// </summary>
    public SceneObject CreateGameObject(Template template, string aName) =>
        mGameObjectModule.CreateGameObject(template, Vector3.Zero, Vector3.Zero, goname: aName);

    public SceneObject CreateDeactivatedGameObject(Template template, string aName, Vector3 pos, Vector3 rot, bool isPersistent) =>
        mGameObjectModule.CreateDeactivatedGameObject(template, pos, rot, isPersistent, aName);

    public SceneObject CreateDeactivatedGameObject(Template template, string aName = "") =>
        mGameObjectModule.CreateDeactivatedGameObject(template, goname: aName);

    public void MakePersistent(SceneObject go) => mGameObjectModule.MakePersistent(go);

    public void ResetGameObject(LogicComponent aLogicComponent) => mGameObjectModule.ResetGameObject(aLogicComponent);

    public void DeactivateGameObject(LogicComponent aLogicComponent) => mGameObjectModule.DeactivateGameObject(aLogicComponent);

    /// <summary>
    /// Unlike its neighbours this one accepts null, and passes it to the module unchecked.
    /// </summary>
    public void DestroyGameObject(LogicComponent? aLogic) => mGameObjectModule.DestroyGameObject(aLogic);

    public void DestroyPendingGameObjects() => mGameObjectModule.DestroyPendingGameObjects();
}
