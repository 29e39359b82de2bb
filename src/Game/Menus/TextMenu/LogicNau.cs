using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The ship behind the text menu. It cruises in circles, an eighth of a turn at a time.</summary>
public class LogicNau : LogicComponent
{
    /// <summary>To the left. On the diagonals it is faster.</summary>
    private static readonly Vector3[] sHeadings =
        [new(0, 1, 0), new(-1, 1, 0), new(-1, 0, 0), new(-1, -1, 0), new(0, -1, 0), new(1, -1, 0), new(1, 0, 0), new(1, 1, 0)];

    /// <summary>World units a second.</summary>
    public float mSpeed = 1;

    /// <summary>Seconds between two turns.</summary>
    public float mTimetoChangeDirection;

    private float mCurrentTime;
    private int mHeading;

    protected override string LogPrefix => "[ LOGIC NAU ]";

    public void SetNewDirection() => Head((mHeading + 1) % sHeadings.Length);

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (State != LogicState.Idle)
            return currentState;
        if (mCurrentTime > mTimetoChangeDirection)
        {
            mCurrentTime = 0;
            SetNewDirection();
        }
        else
        {
            mCurrentTime += Time.Delta;
        }
        Transform.Position += sHeadings[mHeading] * Time.Delta * mSpeed;
        return currentState;
    }

    protected override void ChangeState(StatePair newState)
    {
        if (newState.subState == LogicState.Idle)
        {
            mCurrentTime = 0;
            Head(0);
        }
        else if (newState != Deactivated)
        {
            UnknownState(newState);
        }
    }

    private void Head(int heading)
    {
        mHeading = heading;
        Transform.LocalAngles = new Vector3(0, 0, heading * 45);
    }
}
