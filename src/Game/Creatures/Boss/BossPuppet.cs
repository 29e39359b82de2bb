using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Moves the boss like a cut-out figure: he is too large to be drawn frame by frame. It is only his look.
/// Each joint is an object whose origin lies where the part turns.
/// </summary>
public class BossPuppet : Component
{
    private const float BeatsStanding = 0.45f, BeatsMoving = 1.1f;
    private const float BlinkEvery = 3.7f, BlinkTime = 0.14f;
    private static readonly Vector2 sPupilReach = new(38, 26);

    public Transform Trunk = null!, Tie = null!, FormArm = null!, PenArm = null!;
    public Transform Head = null!, Mouth = null!, Pupils = null!, Brows = null!, Pot = null!;
    public Renderer Lids = null!;

    private readonly Dictionary<Transform, Vector3> mRest = [];
    private float mTime, mStride;

    /// <summary>From 0 to 1, so that he eases into moving and talking.</summary>
    private float mEffort, mTalk;

    /// <summary>One frame. He hauls himself along arm over arm, and never takes his eyes off his prey.</summary>
    public void Pose(bool isMoving, bool isTalking, LogicInGame? prey)
    {
        var ease = MathF.Min(1, 5 * Time.Delta);
        mEffort += ((isMoving ? 1 : 0) - mEffort) * ease;
        mTalk += ((isTalking ? 1 : 0) - mTalk) * ease;
        mTime += Time.Delta;
        mStride = (mStride + MathF.Tau * float.Lerp(BeatsStanding, BeatsMoving, mEffort) * Time.Delta) % MathF.Tau;
        PoseBody(0.35f + 0.65f * mEffort);
        PoseFace(prey);
    }

    private void PoseBody(float force)
    {
        var (sway, heave) = (MathF.Sin(mStride) * force, MathF.Sin(2 * mStride) * force);
        var (lateSway, lateHeave) = (MathF.Sin(mStride - 0.9f) * force, MathF.Sin(2 * mStride - 1.2f) * force);
        Trunk.LocalScale = new Vector3(1 - 0.015f * heave, 1 + 0.035f * heave, 1);
        Place(Trunk, new(14 * sway, 0), 0);
        Place(FormArm, new(0, 46 * sway), -7 * lateSway + 2.5f * mTalk * MathF.Sin(9 * mTime));
        Place(PenArm, new(0, -46 * sway), -8 * lateSway);
        Place(Head, new(30 * lateSway, 22 * lateHeave), 3.5f * lateSway + 1.5f * mTalk * MathF.Sin(5 * mTime));
        Place(Tie, new(22 * lateSway, 12 * lateHeave), 14 * MathF.Sin(mStride - 1.8f) * force);
        Place(Pot, new(0, 12 * MathF.Max(0, -lateHeave)), -9 * lateSway);
    }

    private void PoseFace(LogicInGame? prey)
    {
        var chewing = (0.04f + 0.14f * mEffort) * (1 + MathF.Sin(2 * mStride)) / 2;
        var syllable = MathF.Abs(MathF.Sin(8.5f * mTime) * MathF.Cos(2.3f * mTime));
        var shut = float.Lerp(chewing, 0.5f * (1 - syllable), mTalk);
        Mouth.LocalScale = new Vector3(1 - 0.1f * shut, 1 - shut, 1);
        Place(Brows, new(0, 26 * mTalk * syllable - 16 * mEffort), 2 * MathF.Sin(1.3f * mTime));
        Lids.Enabled = mTime % BlinkEvery > BlinkEvery - BlinkTime;
        if (prey != null)
            Place(Pupils, (prey.GetPosition() - Head.Position).ToVector2().NormalizedOrZero() * sPupilReach, 0);
    }

    private void Place(Transform joint, Vector2 shift, float degrees)
    {
        mRest.TryAdd(joint, joint.LocalPosition);
        joint.LocalPosition = mRest[joint] + shift.ToVector3();
        joint.LocalAngles = new Vector3(0, 0, degrees);
    }
}
