using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>An invisible volume that notices who stands in it. What it accepts is the same for all its kinds.</summary>
public partial class LogicTrigger : LogicInGame
{
    public class LogicTriggerState : LogicState
    {
        public const int Activated = 2;
    }

    /// <summary>Accepts the intern alone, whatever else is listed.</summary>
    public bool mOnlyAffectsVavove = true;

    /// <summary>Accepts exactly these; an empty list lets the kinds decide.</summary>
    public LogicInGame[] mAcceptedObjects = [];

    /// <summary>Accepts objects of these kinds; an empty list accepts all.</summary>
    public InGameType[] mAcceptedEnablers = [];

    protected PhysicsComponent? mTrigger;
    private Vector3 mPreviousPosition;
    private HashSet<LogicInGame> mNumCollisionSet = [];

    public override void Initialize()
    {
        base.Initialize();
        mTrigger = mPhysicsComponent;
        mTrigger?.SetOriginalLayer(triggerLayer);
        mTrigger?.RestoreToOriginalLayer();
        mNumCollisionSet = [];
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicTriggerState.Activated);
    }

    public PhysicsComponent? GetTrigger() => mTrigger;

    public bool IsActivated() => State == LogicTriggerState.Activated;

    public bool IsDeactivated() => !IsActivated();

    /// <summary>Somebody it accepts is inside.</summary>
    public virtual bool CheckCollisions()
    {
        if (mOnlyAffectsVavove)
            return HasCollision(InGameType.Vavove);
        foreach (var accepted in mAcceptedObjects)
        {
            if (HasCollision(accepted))
                return true;
        }
        if (mAcceptedObjects.Length > 0)
            return false;
        foreach (var type in mAcceptedEnablers)
        {
            if (HasCollision(type))
                return true;
        }
        return mAcceptedEnablers.Length == 0 && HasCollision(InGameType.Any);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle when CheckCollisions() => To(LogicTriggerState.Activated),
        LogicTriggerState.Activated when !CheckCollisions() => To(LogicState.Idle),
        _ => currentState,
    };

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        // A trigger can ride on something that moves.
        if (Transform.Position == mPreviousPosition)
            return;
        mPreviousPosition = Transform.Position;
        UpdateTileSyncComponents();
    }

    /// <summary>There is nothing drawn to keep in step.</summary>
    public override void UpdateTileSyncComponents() => mPhysicsTileSyncInterface?.UpdatePhysicsSync();
}
