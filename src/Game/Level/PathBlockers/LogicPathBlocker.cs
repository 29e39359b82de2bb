using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// An invisible box that the path searches of some characters take for a wall. Its layer says whose.
/// Triggers switch it, and it stays open as long as a hunter stands in it.
/// </summary>
public class LogicPathBlocker : LogicInGame
{
    /// <summary>How its switches combine.</summary>
    public FuraxTriggersActivateMode mTriggersActivateMode;

    private readonly List<LogicTriggerPathBlocker> mPathBlockerTriggers = [];
    private BoxCollider? mCollider;
    private bool mHasToDisableOnReset;
    private bool mIsDisabledByTrigger;
    private bool mHasToActivateWhenFuraxIsNotInTile;

    protected override string LogPrefix => "[ LOGIC FuraxBlocker ]";

    public override void Initialize()
    {
        base.Initialize();
        mHasToDisableOnReset = false;
        mCollider = OptionalPart<BoxCollider>("PhysicsParent");
        mPathBlockerTriggers.Clear();
    }

    public void SetHasToDisableOnReset(bool aHasTo) => mHasToDisableOnReset = aHasTo;

    public void EnablePhysics()
    {
        if (mCollider is not null)
            mCollider.Enabled = true;
        mIsDisabledByTrigger = false;
    }

    public void DisablePhysics(bool aIsTrigger)
    {
        if (mCollider is not null)
            mCollider.Enabled = false;
        if (aIsTrigger)
            mIsDisabledByTrigger = true;
    }

    public bool IsDisabledByTrigger() => mIsDisabledByTrigger;

    public Vector3 GetSize() => mCollider?.Size ?? Vector3.Zero;

    public void SetSize(Vector3 aNewSize)
    {
        if (mCollider is not null)
            mCollider.Size = aNewSize;
    }

    public Bounds GetBounds() => mCollider?.Bounds ?? default;

    public void AddPathBlockerTrigger(LogicTriggerPathBlocker aTrigger)
    {
        // The triggers report at every reset to the initial state.
        if (!mPathBlockerTriggers.Contains(aTrigger))
            mPathBlockerTriggers.Add(aTrigger);
    }

    public void OnPathBlockerTriggerChange(LogicTriggerPathBlocker aTrigger) => CheckFuraxBlockerTriggers();

    private void CheckFuraxBlockerTriggers()
    {
        if (mTriggersActivateMode == FuraxTriggersActivateMode.AND)
            CheckAllTriggers();
        else
            CheckLastTrigger();
    }

    private static bool Disables(LogicTriggerPathBlocker aTrigger) =>
        aTrigger.mActivateMode == ActivateModeLogicTriggerPathBlocker.DisableWhenTriggerIsActive;

    private void CheckAllTriggers()
    {
        var areAllDisablingActive = true;
        var areAllEnablingActive = true;
        foreach (var trigger in mPathBlockerTriggers)
        {
            if (trigger.IsActivated())
                continue;
            if (Disables(trigger))
            {
                EnablePhysics();
                areAllDisablingActive = false;
            }
            else
            {
                DisablePhysics(true);
                areAllEnablingActive = false;
            }
        }
        if (areAllEnablingActive)
            EnablePhysics();
        else if (areAllDisablingActive)
            DisablePhysics(true);
    }

    /// <summary>The last active switch decides; while none is active the last one of all does, the other way round.</summary>
    private void CheckLastTrigger()
    {
        if (mPathBlockerTriggers.Count == 0)
        {
            EnablePhysics();
            return;
        }
        var decisive = mPathBlockerTriggers.FindLast(static trigger => trigger.IsActivated()) ?? mPathBlockerTriggers[^1];
        if (Disables(decisive) == decisive.IsActivated())
            DisablePhysics(true);
        else
            EnablePhysics();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (mHasToDisableOnReset)
            Disable();
        CheckFuraxBlockerTriggers();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => UpdateIdle(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: break;
            default: LogUnknownState("[ LOGIC FuraxBlocker  ]", "ChangeState", newState.mainState); break;
        }
    }

    private void EnterIdle()
    {
        // Closing on a hunter would lock it in.
        if (!BlocksHunters || !HasFuraxOnTile())
            return;
        DisablePhysics(false);
        mHasToActivateWhenFuraxIsNotInTile = true;
    }

    private StatePair UpdateIdle()
    {
        if (mHasToActivateWhenFuraxIsNotInTile && !HasFuraxOnTile())
        {
            mHasToActivateWhenFuraxIsNotInTile = false;
            CheckFuraxBlockerTriggers();
        }
        return currentState;
    }

    private bool BlocksHunters =>
        mPhysicsComponent is not null && 1 << mPhysicsComponent.GetCurrentLayer() == mGameManager.LayerMaskFuraxBlockersNotSoldiers;

    private bool HasFuraxOnTile() => GetCurrentTile() is { } tile
        && (IsLiving(LogicFurax.sTilesFurax.At(tile)) || IsLiving(LogicFurax.sTilesFuraxGoingTo.At(tile)));

    private static bool IsLiving(LogicFurax? aFurax) => aFurax is not null && !aFurax.IsDead();
}
