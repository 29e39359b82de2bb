using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Something that flies from its place to another, lies there for a while, and starts again.</summary>
public class LogicThrownObject : LogicInGame
{
    public LogicInGame? Target;

    /// <summary>Over the floor, in world units a second.</summary>
    public float Speed = 400;

    /// <summary>Seconds on the floor before the next throw.</summary>
    public float Rest = 1;

    private ParabollicMovement mThrow = null!;
    private bool mIsFlying;
    private float mRested;

    public override void Initialize()
    {
        base.Initialize();
        mThrow = new ParabollicMovement(this, Speed, false);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIsFlying = false;
        mRested = Rest;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (Target == null || State != LogicState.Idle)
            return currentState;
        if (mIsFlying)
        {
            mIsFlying = !mThrow.UpdateMovement(Time.Delta, out _);
            return currentState;
        }
        mRested += Time.Delta;
        if (mRested < Rest)
            return currentState;
        mRested = 0;
        mIsFlying = true;
        var from = GetInitialPosition().ToVector3();
        var to = Target.GetPosition();
        mThrow.PrepareForLaunch(from, to, System.Numerics.Vector3.Normalize(to - from));
        return currentState;
    }
}
