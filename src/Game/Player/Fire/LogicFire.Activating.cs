using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// It steps into the device in front of it, works it, and steps back. Only its drawing moves. Half inside the device, its
// upper part is drawn by a second sprite, nearer to the camera than the device.
public partial class LogicFire
{
    private const float StepSpeed = 500;
    private const float ActivateTime = 0.3f;

    /// <summary>Stepped in, or back out.</summary>
    private bool mHasDoneActivate;
    private float mCurrentWalkAmount;

    /// <summary>Keeps its hand on the device until it is told.</summary>
    private bool mHasToHold;

    /// <summary>It turns only when it has stepped back.</summary>
    private Orientation8 mOrientationAfterActivateEnd = Orientation8.Default;

    private bool IsAtDevice => State is LogicFireState.Activate or LogicFireState.ActivateEnd;

    public void Activate() => Activate(false);

    public void ActivateAndHold() => Activate(true);

    public void EndActivateAndHold()
    {
        if (!IsDead())
            mHasToHold = false;
    }

    public bool HasFinishedActivate() => mHasDoneActivate || State != LogicFireState.Activate;

    public override void SetRotation(Orientation8 aOrientation)
    {
        if (IsAtDevice)
            mOrientationAfterActivateEnd = aOrientation;
        else
            base.SetRotation(aOrientation);
    }

    private void Activate(bool aHasToHold)
    {
        if (IsDead())
            return;
        SetNewState(To(LogicFireState.Activate));
        mHasToHold = aHasToHold;
    }

    private void InitActivationTimes()
    {
        foreach (var name in (ReadOnlySpan<string>)["ActivateUp", "ActivateDown", "ActivateX"])
        {
            mSprite.SetAnimationTime(name, ActivateTime);
            mSpriteOver?.SetAnimationTime(name, ActivateTime);
        }
    }

    private void EnterActivate()
    {
        mOrientationAfterActivateEnd = Orientation8.Default;
        if (!mSprite.GetCurrentAnimation().Contains("Activate"))
            HideOverSprite();
        mHasDoneActivate = false;
        mCurrentWalkAmount = 0;
        mHasToBlockTileForClick = true;
        if (GetOrientation8() != Orientation8.Up)
            PlayWalk();
    }

    private void EnterActivateEnd()
    {
        HideOverSprite();
        mHasDoneActivate = false;
        if (GetOrientation8() != Orientation8.Up)
            PlayWalk();
    }

    private StatePair UpdateActivate()
    {
        if (mHasDoneActivate)
            return mSprite.animationDone && !mHasToHold ? To(LogicFireState.ActivateEnd) : currentState;
        mCurrentWalkAmount = MathF.Min(mCurrentWalkAmount + Time.Delta * StepSpeed, GetReach());
        PlaceSpriteAtDevice();
        mHasDoneActivate = mCurrentWalkAmount >= GetReach();
        if (mHasDoneActivate)
            WorkDevice();
        return currentState;
    }

    private StatePair UpdateActivateEnd()
    {
        mCurrentWalkAmount = MathF.Max(0, mCurrentWalkAmount - Time.Delta * StepSpeed);
        PlaceSpriteAtDevice();
        if (mCurrentWalkAmount > 0)
            return currentState;
        mHasDoneActivate = true;
        if (IsInsideVoid())
            return To(LogicFireState.InsideVoid);
        if (HasPathfind())
            PlayWalk();
        else
            SetIdleAnimation();
        if (mOrientationAfterActivateEnd != Orientation8.Default)
            base.SetRotation(mOrientationAfterActivateEnd);
        return To(HasPathfind() ? LogicFireState.Walk : LogicState.Idle);
    }

    private void WorkDevice()
    {
        var facing = GetOrientation8();
        mSprite.SetAnimation("Activate", facing, SpriteNamesOrientationMode.XUpDown);
        if (mSpriteOver is { } over)
        {
            over.SetAnimation("Activate", facing, SpriteNamesOrientationMode.XUpDown);
            over.Transform.LocalPosition = mSprite.Transform.LocalPosition;
            if (mGraphicsTileSyncOver is not null && mGraphicsTileSyncInterface is not null)
                mGraphicsTileSyncOver.Transform.Position = mGraphicsTileSyncInterface.Transform.Position;
            if (facing == Orientation8.Up)
            {
                over.Disable();
            }
            else
            {
                over.Enable();
                mSprite.Truncate(0.5f, OrientationBasic.Up);
                if (facing != Orientation8.Down)
                    over.Truncate(0.5f, OrientationBasic.Down);
            }
        }
        UpdateTileSyncComponents();
        mGraphicsTileSyncOver?.UpdateGraphicsSync();
    }

    // Who faces a corner goes to the side.
    private float GetReach() => GetOrientation8() switch
    {
        Orientation8.Up => 0,
        Orientation8.Down => 150,
        _ => 60,
    };

    private void PlaceSpriteAtDevice() => mSprite.Transform.LocalPosition = mCurrentWalkAmount * GetOrientation8() switch
    {
        Orientation8.Up => Vector3.UnitY,
        Orientation8.Down => -Vector3.UnitY,
        Orientation8.Left or Orientation8.UpLeft or Orientation8.DownLeft => -Vector3.UnitX,
        _ => Vector3.UnitX,
    };

    private void LeaveDevice()
    {
        mSprite.Transform.LocalPosition = Vector3.Zero;
        if (mSpriteOver is not null)
            mSpriteOver.Transform.LocalPosition = Vector3.Zero;
        HideOverSprite();
    }

    private void HideOverSprite()
    {
        mSprite.UnTruncate();
        mSpriteOver?.UnTruncate();
        mSpriteOver?.Disable();
    }
}
