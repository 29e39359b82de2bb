using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Coming into play, leaving it, resets and frames.</summary>
public partial class LogicInGame
{
    /// <summary>Pooled objects are placed by their feet: the next reset adds the offset of the solid part once.</summary>
    private bool mPositionIsFeetWhenRecycle;

    public Vector2 GetInitialPosition() => mInitialPosition;

    public void SetInitialPosition(Vector2 aPosition)
    {
        mInitialPosition = aPosition;
        mPositionIsFeetWhenRecycle = false;
    }

    public void SetInitialPositionIsFeet() => mPositionIsFeetWhenRecycle = true;

    public Quaternion GetInitialRotation() => mInitialRotation;

    public void SetInitialRotation(Quaternion aRotation) => mInitialRotation = aRotation;

    /// <summary>Resets start the object active, whatever its class says.</summary>
    public void SetIdleInitialState() => SetInitialState(LogicState.Idle);

    private void SetInitialState(int aState)
    {
        initialMainState = aState;
        initialSubState = aState;
    }

    public override void Enable()
    {
        mPhysicsComponent?.ResetCollisions();
        ApplyGameEvents();
        base.Enable();
        if (initialMainState == LogicState.Deactivated && initialSubState == LogicState.Deactivated)
            base.Disable();
    }

    public override void Disable()
    {
        base.Disable();
        if (mTilemapModule.GetTileMapGame() is not null)
        {
            UnBlockMovement();
            BringBackToGrid();
        }
        if (mAffectedByVoid)
        {
            mLogicVoidFlyingObject?.SetCharacterOnTile(null);
            mLogicVoidFlyingObject = null;
            mHasToLateUpdateVoid = false;
        }
        mPhysicsComponent?.ResetCollisions();
    }

    // Its drawn parts would have no depth where there is no tile.
    private void BringBackToGrid()
    {
        if (mGraphicsTileSyncInterface is not null
            && !mTilemapModule.CheckPosition(mGraphicsTileSyncInterface.GetFloor2DWorldPosition()))
        {
            MoveToPosition(mInitialPosition, true, true);
        }
        // Only now: without a solid part the whole object has moved, and these with it.
        if (mMultiGraphicsTileSyncManager is not null)
        {
            foreach (var sync in mMultiGraphicsTileSyncManager.GraphicsTileSyncToManage)
            {
                if (!mTilemapModule.CheckPosition(sync.Transform.Position.ToVector2()))
                    sync.Transform.Position = mInitialPosition.ToVector3();
            }
        }
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        mPhysicsComponent?.Enable();
        mPhysicsTileSyncInterface?.Enable();
        mGraphicsTileSyncInterface?.Enable();
        mMultiGraphicsTileSyncManager?.Enable();
        UpdateTileSyncComponents();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        ResetNonPersistentVariables();
        mPhysicsComponent?.Disable();
        mPhysicsTileSyncInterface?.Disable();
    }

    protected override void UpdateOnSuspendedComponent()
    {
        base.UpdateOnSuspendedComponent();
        if (HasPathfind())
            ProcessPathfind();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        if (mCountsForZoneCharacters)
            TileZonesController.GetInstance().AddCharacterToUpdate(this);
    }

    /// <summary>What an object brings along belongs to the same modes of the level as the object.</summary>
    protected void CopyLevelModeTo(SceneObject aCreated)
    {
        if (GetComponentInParent<ChallengeFlags>() is not { } own)
            return;
        var flags = aCreated.AddComponent<ChallengeFlags>();
        flags.Flag = own.Flag;
        mGameManager.AddObjectWithLevelFlags(flags);
    }

    public override void PreResetLevel()
    {
        mHasToStartBounceWhenTongueEnds = false;
        mForceEndWaterBounce = FramesBeforeForcedBounce;
        if (mGraphicsTileSyncInterface is not null)
        {
            mGraphicsTileSyncInterface.PositionType = mOriginalGraphicsZ;
            mGraphicsTileSyncInterface.Offset = mInitialOffset;
        }
        if (mPhysicsMovableGuided is not null)
            SetRotation(InitialOrientation);
        UnBlockMovement();
        UnBlockGraphicsMovement();
        RestoreToOriginalLayer();

        var target = mInitialPosition;
        if (mPositionIsFeetWhenRecycle)
        {
            mPositionIsFeetWhenRecycle = false;
            target += GetPhysicsOffset();
        }
        MoveToPosition(target, true, true);

        base.PreResetLevel();
        RotateToQuaternion(mInitialRotation);
        StopForcedDisplacement();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        if (mCanBeInsideWater)
        {
            OnOutsideWater();
            OnOutsideWaterTongue();
        }
        mMakeCharcos = false;
        mIsInsideWaterTongue = false;
        mWaterTongue = null;
        mGraphicsParent.LocalScale = Vector3.One;

        mDistanceFromVoidTileCenter = Vector2.Zero;
        mTileToGoAfterEndVoid = null;
        mKillByVoid = false;
        mDoEndInsideVoid = false;
        mIsInsideBestiolaTrap = false;
        ResetNonPersistentVariables();
        mDirectionToSetWhenFinishedWalkToPosition = Orientation8.Default;
        mLogicInGameCollided = null;
        mInsideWater = false;
        if (mAffectedByVoid)
        {
            mLogicVoidFlyingObject = null;
            mHasToLateUpdateVoid = false;
        }

        if (mLightControllersList is not null)
        {
            foreach (var controller in mLightControllersList)
                controller.ForceEndAnimation();
        }
        if (!DoesNotNeedTables)
            ClearTables();
    }

    /// <summary>Forgets what lasts no longer than a life.</summary>
    public virtual void ResetNonPersistentVariables()
    {
        mPhysicsTileSyncInterface?.ResetMembers();
        mPath?.ResetLevel();
    }

    /// <summary>Starts anew where another object is; the next level reset brings it back to its own place.</summary>
    public virtual void Reiniciar(LogicInGame aWhere) => Reiniciar(aWhere.GetGraphicsWorldPosition());

    public virtual void Reiniciar(Vector3 aPosition)
    {
        var initialPosition = mInitialPosition;
        ReiniciarSaveNewPosition(aPosition);
        mInitialPosition = initialPosition;
    }

    /// <summary>Starts anew there, now and after every reset.</summary>
    public void ReiniciarSaveNewPosition(LogicInGame aWhere) => ReiniciarSaveNewPosition(aWhere.GetGraphicsWorldPosition());

    public virtual void ReiniciarSaveNewPosition(Vector3 aPosition)
    {
        SetInitialPosition(aPosition.ToVector2());
        mGameManager.ResetGameObject(this);
    }

    public override void UpdateComponent()
    {
        UpdateForcedDisplacement();
        if (!DoesNotNeedTables)
        {
            if (mCanBeInsideWater)
                CheckWater();
            UpdateWaterTongueBounce();
        }
        base.UpdateComponent();
        if (mUpdateMyPath)
            mPath?.Update(Time.Delta);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mAffectedByVoid)
            LateUpdateVoid();
        if (mLightControllersList is not null)
        {
            foreach (var controller in mLightControllersList)
                controller.UpdateLight();
        }
        mCurrentTileThisFrame = null;
    }
}
