using NightShift.Engine;

namespace NightShift.Game;

/// <summary>All logic: first the game's, then the HUD's, then the rest.</summary>
public class LogicManager : ComponentManager
{
    private static LogicManager mInstance = null!;

    public static LogicManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public override void FindComponentsAndInitializeThem()
    {
        ClearAll();
        var found = World.FindAll<LogicComponent>();
        foreach (var logic in found)
        {
            if (logic.Layer != BasicComponent.ELayer.MENU && logic.GetComponent<HudElement>() is not null)
                logic.Layer = BasicComponent.ELayer.HUD;
        }
        Register(found, static layer => layer == BasicComponent.ELayer.GAME);
        Register(found, static layer => layer == BasicComponent.ELayer.HUD);
        Register(found, static layer => layer is not (BasicComponent.ELayer.GAME or BasicComponent.ELayer.HUD));
        UpdateComponentsList();
    }

    /// <summary>After each reset: every object starts anew in its first state.</summary>
    public void EnableAndSetInitialLogicState()
    {
        for (var i = 0; i < mComponents.Count; i++)
            ((LogicComponent)mComponents[i]).EnableAndSetInitialLogicState();
    }

    /// <summary>Those that are switched off now but return at the next reset.</summary>
    public void ForEachMaintained<T>(Action<T> step) where T : LogicComponent
    {
        for (var i = 0; i < mComponentsToMaintain.Count; i++)
        {
            if (mComponentsToMaintain[i] is T { IsDestroyed: false } logic)
                step(logic);
        }
    }

    /// <summary>In the order of the scene, with those that are switched off now but return at the next reset.</summary>
    public List<T> FindAllInLevel<T>() where T : LogicComponent => World.FindAll<T>(includeInactive: true)
        .FindAll(logic => logic.Owner.ActiveInHierarchy || mComponentsToMaintain.Contains(logic) || mComponents.Contains(logic));

    public void PauseLayer(BasicComponent.ELayer aLayer) => PauseLayerInside(aLayer);

    public void UnpauseLayer(BasicComponent.ELayer aLayer) => UnPauseLayerInside(aLayer);

    private void Register(List<LogicComponent> found, Predicate<BasicComponent.ELayer> isWanted)
    {
        foreach (var logic in found)
        {
            if (!isWanted(logic.Layer))
                continue;
            CallComponentInitialize(logic);
            AddComponent(logic);
        }
    }
}
