/*
 * Shows a crack sprite with a collider, both driven by the main state. StartGroundCrash enters
 * Start, the next update passes on to Idle, and there EnterIdle shows the sprite, plays its
 * animation and enables the collider. EndGroundCrash enters End, which hides the sprite;
 * Deactivated hides it too and disables the collider.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Cracks where something heavy came down, until the boss takes its arm away.</summary>
public class LogicGroundCrash : LogicInGame
{
    public sealed class LogicGroundCrushState : LogicState
    {
        public const int Start = 2;
        public const int End = 3;
    }

    private const float BaseCorrection = -35;

    public static readonly List<LogicGroundCrash> sGroundCrashInstances = [];
    public static ObjectPool? sGroundCrashPool;

    private GraphicsSprite mSprite = null!;
    private Collider? mCollider;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        // A crash without a collider is allowed, hence the null checks when entering a state.
        mCollider = GetComponentInChildren<Collider>(includeInactive: true);
    }

    public void StartGroundCrash() => SetNewState(To(LogicGroundCrushState.Start));

    public void EndGroundCrash() => SetNewState(To(LogicGroundCrushState.End));

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicGroundCrushState.Start, LogicGroundCrushState.End);
    }

    /// <summary>
    /// Start lasts until the next update. Going through it makes Idle a fresh change of state, so
    /// EnterIdle also runs for a crash that was already Idle.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        State == LogicGroundCrushState.Start ? To(LogicState.Idle) : currentState;

    protected override void ChangeState(StatePair newState)
    {
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES);
        mSprite.Transform.LocalAngles = Vector3.Zero;
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicGroundCrushState.End: mSprite.Disable(); break;
        }
    }

    private void EnterIdle()
    {
        mSprite.Enable();
        mSprite.SetAnimation("Idle");
        if (mCollider != null)
            mCollider.Enabled = true;
    }

    private void EnterDeactivated()
    {
        mSprite.Disable();
        if (mCollider != null)
            mCollider.Enabled = false;
    }
}
