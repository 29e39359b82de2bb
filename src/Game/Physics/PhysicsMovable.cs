using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A solid part that moves. Moves shift the drawn part at once; the next fixed step hands their sum to the body, and
/// when something held the body back the drawn part returns to it.
/// </summary>
public partial class PhysicsMovable : PhysicsOriented
{
    /// <summary>The body may end this far from its goal without the drawn part following it.</summary>
    private const float MostDrift = 0.1f;

    /// <summary>Something moves it that also moves the camera: the body follows the drawn part.</summary>
    public bool mCameraFollowing;

    /// <summary>Steered by stick, it slides along walls it meets almost head on.</summary>
    public bool mIsControlledByGamepad;

    protected Body mRigidbody = null!;
    protected LogicInGame? mLogicInGame;
    protected TilemapModule mTileMapModule = null!;
    protected Vector3 mVectorDirector;
    private Transform mGraphicTransform = null!;
    private Vector3 mPreviousPosition;
    private bool mHasToUpdateTileSync;
    private Vector3 mMoveVector;
    private Vector3 mInstantMovePosition;
    private bool mHasMovedForFixed;
    private bool mHasInstantMovedForFixed;
    private Vector2 mFixedPositionToFix;
    private bool mFlagFixPosition;
    private bool mMovementBlocked;
    private bool mIsHeldBack;

    /// <summary>The path follower may place the object, which must not make it follow again.</summary>
    private bool mIsPlacing;

    public override void Initialize()
    {
        base.Initialize();
        mTileMapModule = TilemapModule.GetInstance();
        mRigidbody = GetComponent<Body>() ?? Owner.AddComponent<Body>();
        mRigidbody.IsKinematic = false;
        mLogicInGame = mLogicAssociated;
        mGraphicTransform = mLogicInGame?.GetGraphicsParentTransform() ?? Transform;
        mLayerMaskForcedForCasts = -1;
        mExcludeMyselfForCasts = false;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mPreviousPosition = Transform.Position;
        mMoveVector = Vector3.Zero;
        mVectorDirector = Vector3.Zero;
        mInstantMovePosition = Vector3.Zero;
        mFixedPositionToFix = Vector2.Zero;
        mHasMovedForFixed = false;
        mHasInstantMovedForFixed = false;
        mHasToUpdateTileSync = false;
        mFlagFixPosition = false;
        mMovementBlocked = false;
        mIsHeldBack = false;
    }

    /// <summary>An object that is not movable yields to nobody. It still moves itself when asked.</summary>
    public void SetIsMovable(bool aIsMovable) => mRigidbody.IsKinematic = !aIsMovable;

    public bool IsMovable() => !mMovementBlocked;

    /// <summary>While blocked, no request to move is heard.</summary>
    public override void ForceNotMovable(bool aIsBlocked) => mMovementBlocked = aIsBlocked;

    public void SetCameraFollowing(bool aIsFollowing) => mCameraFollowing = aIsFollowing;

    public Vector3 GetVectorDirector() => mVectorDirector.NormalizedOrZero();

    /// <summary>Jumps there, whatever lies between.</summary>
    public override void MoveToPosition(Vector2 aPosition)
    {
        if (mMovementBlocked)
            return;
        // The path follower still thinks it is on its old tile.
        var wasPlacing = mIsPlacing;
        mIsPlacing = true;
        SetGraphicsPosition(aPosition.ToVector3(Transform.Position.Z));
        mIsPlacing = wasPlacing;
        mInstantMovePosition = aPosition.ToVector3();
        mHasInstantMovedForFixed = true;
        // Moves asked for later start from there.
        mMoveVector = Vector3.Zero;
        mHasMovedForFixed = false;
        // Where the last step wanted the body no longer matters.
        mFixedPositionToFix = Vector2.Zero;
        mIsHeldBack = false;
        mLogicInGame?.GetPath()?.NotifyForcedMovement();
        mVectorDirector = Vector3.Zero;
    }

    /// <summary>Brings the solid part after the jump without waiting for the next step.</summary>
    public override void ForceMovement()
    {
        if (!mMovementBlocked)
            Transform.Position = mInstantMovePosition with { Z = Transform.Position.Z };
    }

    public void MovePosition(Vector3 aMovement)
    {
        if (mMovementBlocked)
            return;
        // Taken down first: the follower may end the move with a jump.
        mMoveVector += aMovement;
        mHasMovedForFixed = true;
        mVectorDirector = mMoveVector;
        SetGraphicsPosition(mGraphicTransform.Position + aMovement);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        mFlagFixPosition = true;
        if (mHasToUpdateTileSync || !Maths.Approximately(Transform.Position, mPreviousPosition))
        {
            mHasToUpdateTileSync = false;
            mPreviousPosition = Transform.Position;
            mLogicInGame?.ForceUpdateTileSyncComponents();
        }

        var position = Transform.Position.ToVector2();
        if (Maths.Approximately(mFixedPositionToFix, Vector2.Zero))
        {
            PutGraphicsAt(mIsHeldBack ? position : GetPositionToCome());
        }
        else if (Vector2.Distance(position, mFixedPositionToFix) > MostDrift)
        {
            mFixedPositionToFix = Vector2.Zero;
            mIsHeldBack = true;
            PutGraphicsAt(position);
        }
    }

    public override void FixedUpdateComponent()
    {
        base.FixedUpdateComponent();
        if (mFlagFixPosition)
        {
            mFlagFixPosition = false;
            if (mCameraFollowing)
                Transform.Position = mGraphicTransform.Position with { Z = Transform.Position.Z };
            else
                PutGraphicsAt(GetPositionToCome());
        }
        mFixedPositionToFix = Vector2.Zero;
        if (!mHasInstantMovedForFixed && !mHasMovedForFixed)
        {
            mVectorDirector = Vector3.Zero;
            return;
        }
        mFixedPositionToFix = GetPositionToCome();
        if (mHasInstantMovedForFixed)
            mRigidbody.JumpTo(mFixedPositionToFix.ToVector3());
        else
            mRigidbody.MoveTo(mFixedPositionToFix.ToVector3());
        mHasInstantMovedForFixed = false;
        mHasMovedForFixed = false;
        mMoveVector = Vector3.Zero;
        mHasToUpdateTileSync = true;
        mIsHeldBack = false;
    }

    /// <summary>Where the body will be after the next step, if nothing stops it.</summary>
    private Vector2 GetPositionToCome() =>
        ((mHasInstantMovedForFixed ? mInstantMovePosition : Transform.Position) + mMoveVector).ToVector2();

    private void PutGraphicsAt(Vector2 aPosition) => SetGraphicsPosition(aPosition.ToVector3(mGraphicTransform.Position.Z));

    private void SetGraphicsPosition(Vector3 aPosition)
    {
        mGraphicTransform.Position = aPosition;
        if (mIsPlacing)
            return;
        mIsPlacing = true;
        mLogicInGame?.GetPath()?.CheckAdvanceNextNodeStuff();
        mIsPlacing = false;
    }
}
