/*
 * Plays a single dust animation at a given place and then switches itself off.
 * CreateNewBounceEffect takes an instance from the shared pool, hands it its type through the
 * spawn callback and then sets its size. ChangeState picks depth, angle and animation from
 * mBounce2, and UpdateState returns Deactivated once the animation is done.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A burst of dust where something bounces, lands or is hit.</summary>
public class BounceEffect : LogicInGame
{
    private static readonly Vector2 sSize = new(239, 257);
    private static readonly Vector2 sSizeOfSecond = new(311, 139);

    public static ObjectPool? sBounceEffectPool;

    private GraphicsSprite mSprite = null!;

    /// <summary>The flat one, seen from above.</summary>
    private bool mBounce2;

    public static BounceEffect? CreateNewBounceEffect(Vector3 aPosition) =>
        CreateNewBounceEffect(aPosition, 1, Orientation8.Default, false);

    /// <summary>None in a level where nothing bounces.</summary>
    public static BounceEffect? CreateNewBounceEffect(Vector3 aPosition, float aSize, Orientation8 aOrientation, bool aBounce2)
    {
        // Without a pool the result is null and the sizing is skipped, so callers must allow for
        // null.
        var effect = sBounceEffectPool?.Spawn<BounceEffect>(aPosition.ToVector2(), taken => taken.SetBounceType(aBounce2));
        effect?.SetSizePerc(aSize, aBounce2);
        return effect;
    }

    /// <summary>
    /// The size is a factor, not a number out of 100: 0.5 makes the usual sprite 119.5 by 128.5.
    /// </summary>
    public void SetSizePerc(float aSizePerc, bool aBounce2) => mSprite.SetSize((aBounce2 ? sSizeOfSecond : sSize) * aSizePerc);

    public void SetBounceType(bool aBounce2) => mBounce2 = aBounce2;

    public void ForceEnd() => Disable();

    public override void Initialize()
    {
        base.Initialize();
        mBounce2 = false;
        mSprite = Part<GraphicsSprite>();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        State == LogicState.Idle && mSprite.animationDone ? Deactivated : currentState;

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState == LogicState.Deactivated)
        {
            mSprite.Disable();
            return;
        }
        SetGraphicsPositionParams(mBounce2 ? GraphicsZ.EFECTOS_INTERIOR_0 : GraphicsZ.PERSONAJES);
        mSprite.Transform.LocalAngles = new Vector3(0, 0, mBounce2 ? 180 : 0);
        mSprite.SetAnimation(mBounce2 ? "Bounce2" : "Bounce");
    }
}
