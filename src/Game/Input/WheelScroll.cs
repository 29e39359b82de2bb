namespace NightShift.Game;

/// <summary>Turns the notches of the wheel into the movement of a list: a jump for each, then a short run-out.</summary>
public sealed class WheelScroll
{
    /// <summary>Movement of the wheel for one notch.</summary>
    private const float Notch = 0.2f;

    private const float AccumulatedWheelMax = 0.2f;
    private const float TimeToResetWheel = 0.2f;
    private const float JumpFactor = 600;
    private const float RunOutFactor = 150;

    private Way mAccumulatedWheelUp;
    private Way mAccumulatedWheelDown;

    /// <summary>Once a frame. Answers how far a list moves towards its end.</summary>
    public float Advance(float notches, float seconds)
    {
        var movement = notches * Notch;
        mAccumulatedWheelUp.Advance(movement, seconds);
        mAccumulatedWheelDown.Advance(-movement, seconds);
        if (movement != 0)
            return -movement * JumpFactor;
        return mAccumulatedWheelDown.RunOut > 0 ? mAccumulatedWheelDown.RunOut : -mAccumulatedWheelUp.RunOut;
    }

    /// <summary>What was turned in one direction of late.</summary>
    private struct Way
    {
        private float mAmount;
        private float mSecondsAtRest;

        public readonly float RunOut => mAmount * RunOutFactor * (1 - mSecondsAtRest / TimeToResetWheel);

        public void Advance(float movement, float seconds)
        {
            mSecondsAtRest = movement > 0 ? 0 : mSecondsAtRest + seconds;
            if (movement > 0)
                mAmount = MathF.Min(mAmount + movement, AccumulatedWheelMax);
            else if (mSecondsAtRest >= TimeToResetWheel)
                mAmount = 0;
        }
    }
}
