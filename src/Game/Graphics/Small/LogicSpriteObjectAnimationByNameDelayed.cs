using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The same, some seconds after the level has begun.</summary>
public class LogicSpriteObjectAnimationByNameDelayed : LogicSpriteObjectAnimationByName
{
    /// <summary>In seconds.</summary>
    public float delay;

    private float mTimer;
    private bool mFlagActivated;

    public override void ResetLevel()
    {
        base.ResetLevel();
        mFlagActivated = false;
        mTimer = 0;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mFlagActivated || SubState != LogicState.Idle)
            return currentState;
        mTimer += Time.Delta;
        if (mTimer >= delay)
        {
            PlayAnimation();
            mFlagActivated = true;
        }
        return currentState;
    }

    // Until then it shows what it showed.
    protected override void ChangeState(StatePair newState) { }
}
