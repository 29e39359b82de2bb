using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A state with a logic of its own, which runs only while the state is on.</summary>
public class GameStateBase<T> : GameStateClass where T : LogicComponent, new()
{
    private T? mController;

    public T? GetController() => mController;

    public override void StartState()
    {
        base.StartState();
        mController = World.FindFirst<T>(includeInactive: true) ?? new SceneObject(typeof(T).Name).AddComponent<T>();
        mController.Initialize();
        mController.Enable();
    }

    public override void FinishState()
    {
        base.FinishState();
        if (mController != null)
        {
            // A reset of the level must not wake it up again.
            mController.DisableHasToMaintainReferenceInManagerWhenDisableThis();
            mController.Disable();
        }
        mController = null;
    }
}
