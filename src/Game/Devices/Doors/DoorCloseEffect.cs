using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The puff of dust of a door that has just shut.</summary>
public class DoorCloseEffect : LogicInGame
{
    public static ObjectPool? sDoorCloseEffectPool;

    private GraphicsSprite mSprite = null!;

    protected override string LogPrefix => "[ DOOR OPEN EFFECT ]";

    public static DoorCloseEffect? CreateNewCloseEffect(Vector3 aPosition, Orientation8 aOrientation)
    {
        var (lift, turn) = aOrientation switch
        {
            Orientation8.Right or Orientation8.Left => (40, 0),
            Orientation8.Default => (0, 0),
            _ => (-90, MathF.PI),
        };
        return sDoorCloseEffectPool?.Spawn<DoorCloseEffect>(
            aPosition.ToVector2() + new Vector2(0, lift),
            effect => effect.SetInitialRotation(Quaternion.CreateFromAxisAngle(Vector3.UnitZ, turn)));
    }

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => mSprite.IsAnimationDone() ? Deactivated : currentState,
        LogicState.Deactivated => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: mSprite.SetAnimation("Open"); break;
            case LogicState.Deactivated: mSprite.Disable(); break;
            default: UnknownState(newState); break;
        }
    }
}
