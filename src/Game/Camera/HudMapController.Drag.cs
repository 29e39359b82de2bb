using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The camera follows the finger and glides on when it lets go.
public partial class HudMapController
{
    /// <summary>A drag this fast, in world units a frame, disturbs the picture.</summary>
    private const float GlitchSpeed = 60;

    public float maxAccelerationDistance = 20;
    public float minAccelerationDistance = 0.5f;

    /// <summary>What is left of the glide after each frame.</summary>
    public float disAccelerationMultiplier = 0.5f;

    public int numberOfAccelerationSamples = 8;

    /// <summary>Newest first, in world units.</summary>
    private Vector2[] mLastDisplacements = [];
    private Vector2 mAcceleration;
    private float mCurrentTimeWithoutMovingMap;

    public void SetAccelerationToZero()
    {
        mAcceleration = Vector2.Zero;
        Array.Clear(mLastDisplacements);
    }

    public bool IsDoingMovementByAcceleration() =>
        IsInState(LogicState.Idle) && MayMoveCamera() && mAcceleration.LengthSquared() >= 0.0000000001f;

    private void MoveMap()
    {
        if (mMovementBlocked)
        {
            Remember(Vector2.Zero);
            return;
        }
        var displacement = mHudManager.HudToWorld(GetDragPosition()) - mHudManager.HudToWorld(mLastClickPosition);
        CalculateAcceleration();
        if (mAcceleration.Length() > GlitchSpeed)
        {
            if (mCurrentTimeWithoutMovingMap > 0)
                mGameManager.ForceHudEffect();
            mCurrentTimeWithoutMovingMap = 0;
        }
        else
        {
            mCurrentTimeWithoutMovingMap += Time.Delta;
        }
        MoveCamera(-displacement);
        SaveLastClickPosition();
        Remember(displacement);
    }

    private void UpdateMovementByAcceleration()
    {
        if (!IsDoingMovementByAcceleration())
            return;
        MoveCamera(-mAcceleration);
        mAcceleration *= disAccelerationMultiplier;
        if (mAcceleration.Length() < minAccelerationDistance)
            mAcceleration = Vector2.Zero;
    }

    // The mean direction of the last frames, as long as their mean length.
    private void CalculateAcceleration()
    {
        if (mLastDisplacements.Length == 0)
            return;
        var direction = Vector2.Zero;
        var length = 0f;
        foreach (var displacement in mLastDisplacements)
        {
            if (displacement == Vector2.Zero)
                continue;
            direction += Vector2.Normalize(displacement);
            length += displacement.Length();
        }
        var count = mLastDisplacements.Length;
        mAcceleration = direction / count * MathF.Min(maxAccelerationDistance, length / count);
    }

    private void Remember(Vector2 displacement)
    {
        if (mLastDisplacements.Length == 0)
            return;
        Array.Copy(mLastDisplacements, 0, mLastDisplacements, 1, mLastDisplacements.Length - 1);
        mLastDisplacements[0] = displacement;
    }

    /// <summary>Moves the camera by as much, as a stick wants it.</summary>
    public void Pan(Vector2 by)
    {
        TakeCamera();
        MoveCamera(by);
    }

    private void MoveCamera(Vector2 by) =>
        mCameraManager.CameraSetPositionVector(mCameraManager.GetCameraPosition() + new Vector3(by, 0), ignoreMargins: false);
}
