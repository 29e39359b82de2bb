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

    private GraphicsSprite? mSprite;
    private Collider? mCollider;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Owner.FindChild("GraphicsParent/GraphicsScaler/Sprite")?.GetComponent<GraphicsSprite>();
        mCollider = GetComponentInChildren<Collider>(includeInactive: true);
    }

    public void StartGroundCrash() => SetNewState(new StatePair(LogicGroundCrushState.Start));

    public void EndGroundCrash() => SetNewState(new StatePair(LogicGroundCrushState.End));

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(new StatePair(LogicGroundCrushState.Start));
        validStates.Add(new StatePair(LogicGroundCrushState.End));
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        currentState.mainState == LogicGroundCrushState.Start ? new StatePair(LogicState.Idle) : currentState;

    protected override void ChangeState(StatePair newState)
    {
        SetGraphicsPositionParams(BaseCorrection, GraphicsZ.PERSONAJES);
        if (mSprite is null)
            return;
        mSprite.Transform.LocalAngles = Vector3.Zero;
        switch (newState.mainState)
        {
            case LogicState.Idle:
                mSprite.Enable();
                mSprite.SetAnimation("Idle");
                if (mCollider != null)
                    mCollider.Enabled = true;
                break;
            case LogicState.Deactivated:
                mSprite.Disable();
                if (mCollider != null)
                    mCollider.Enabled = false;
                break;
            case LogicGroundCrushState.End:
                mSprite.Disable();
                break;
        }
    }
}
