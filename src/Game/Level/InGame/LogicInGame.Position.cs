/*
 * Answers where the object is by asking two optional helpers, mPhysicsTileSyncInterface for tile
 * and floor and mGraphicsTileSyncInterface for the drawn part, with the graphics parent's position
 * or a neutral value where a helper is null. Changes go the other way: CenterInTile and the
 * overload that takes a tile end in the MoveToPosition that takes a point, which moves a
 * transform, then the physics, then syncs the helpers if asked. mCurrentTileThisFrame joins both
 * sides: GetCurrentTile fills it and a move of the transform clears it. An override of
 * MoveToPosition that skips the clearing would leave GetCurrentTile on the old tile.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Where the object is: its tile, its drawn part, its floor point; and the one way to put it elsewhere.</summary>
public partial class LogicInGame
{
    /// <summary>Looked up once a frame.</summary>
    private Tile? mCurrentTileThisFrame;

    /// <summary>
    /// A hit is remembered, a miss is not: while the lookup gives null, each call looks again.
    /// </summary>
    public virtual Tile? GetCurrentTile() => mCurrentTileThisFrame ??= mPhysicsTileSyncInterface is not null
        ? mPhysicsTileSyncInterface.GetCurrentTile()
        : mTilemapModule.GetTile(GetGraphicsParentTransform().Position.ToVector2());

    /// <summary>The kind of the tile it is on now, past the memory of this frame.</summary>
    public ETileInformation GetCurrentTileInformation()
    {
        var tile = mPhysicsTileSyncInterface is not null
            ? mPhysicsTileSyncInterface.GetCurrentTile()
            : mTilemapModule.GetTile(GetGraphicsParentTransform().Position.ToVector2());
        // NULL also stands for having no tile, so callers need no null test.
        return tile?.GetTileInformation() ?? ETileInformation.NULL;
    }

    /// <summary>For objects of <see cref="TileOccupyMode.Multiple"/>.</summary>
    public virtual List<Tile>? GetOccupiedTileList() => null;

    public virtual Vector3 GetPosition() => GetGraphicsWorldPosition();

    public Vector3 GetGraphicsWorldPosition() =>
        mGraphicsTileSyncInterface?.GetGraphicsWorldPosition(OrientationGraphics.Center) ?? GetGraphicsParentTransform().Position;

    public virtual Vector3 GetGraphicsWorldPosition(OrientationGraphics aOrientation) =>
        mGraphicsTileSyncInterface?.GetGraphicsWorldPosition(aOrientation) ?? GetGraphicsParentTransform().Position;

    public Vector3 GetFloorPhysicsWorldPosition() => GetFloorPhysicsWorldPosition(OrientationGraphics.Center);

    public Vector3 GetFloorPhysicsWorldPosition(OrientationGraphics aOrientation) =>
        mPhysicsTileSyncInterface?.GetFloorWorldPosition(aOrientation) ?? GetGraphicsParentTransform().Position;

    /// <summary>
    /// Joins two sources, the graphics parent's place and the physics offset: a parent at x 100, y
    /// 40 with an offset of (0, -8) gives a floor point at x 100, y 32.
    /// </summary>
    public Vector3 GetFloorGraphicsWorldPosition() => GetGraphicsParentTransform().Position + GetPhysicsOffset().ToVector3();

    public Vector2 GetPhysicsOffset() => mPhysicsTileSyncInterface?.Offset ?? Vector2.Zero;

    public Vector2 GetFloor2DPhysicsRelativePosition() => GetPhysicsOffset();

    public Vector3 GetFloorRelativeToFeetPosition(OrientationGraphics aOrientation) =>
        mPhysicsTileSyncInterface?.GetFloorRelativeToFeetPosition(aOrientation) ?? Vector3.Zero;

    /// <summary>
    /// Without a graphics helper this gives the zero vector, not the parent's position as the world
    /// positions above do.
    /// </summary>
    public Vector2 GetBaseGraphicsWorldPosition2D() => mGraphicsTileSyncInterface?.GetFloor2DWorldPosition() ?? Vector2.Zero;

    /// <summary>
    /// Hands the present base correction back in, so that only the layer changes.
    /// </summary>
    public void SetGraphicsPositionParams(GraphicsZ aLayer) =>
        SetGraphicsPositionParams(GetGraphicsPositionParamsBaseCorrection(), aLayer, true);

    public virtual void SetGraphicsPositionParams(float aBaseCorrection, GraphicsZ aLayer) =>
        SetGraphicsPositionParams(aBaseCorrection, aLayer, true);

    /// <summary>Moves the drawn part in depth only.</summary>
    public virtual void SetGraphicsPositionParams(float aBaseCorrection, GraphicsZ aLayer, bool aHasToUpdate)
    {
        if (mGraphicsTileSyncInterface is not { } sync)
            return;
        sync.BasePositionCorrectionGraphics = aBaseCorrection;
        sync.PositionType = aLayer;
        // Without the update both values wait in the helper until the next UpdateGraphicsSync, so
        // a caller can change more and sync once.
        if (aHasToUpdate)
            sync.UpdateGraphicsSync();
    }

    public virtual float GetGraphicsPositionParamsBaseCorrection() =>
        mGraphicsTileSyncInterface?.BasePositionCorrectionGraphics ?? 0;

    public virtual GraphicsZ GetGraphicsPositionParamsZ() => mGraphicsTileSyncInterface?.PositionType ?? GraphicsZ.PERSONAJES;

    public virtual Vector2 GetGraphicsSize() => mGraphicsTileSyncInterface?.GraphicsSize ?? Vector2.Zero;

    public Transform? GetGraphicsScalerTransform() => mGraphicsTileSyncInterface?.GetGraphicsScalerTransform();

    public Engine3dPhysicsWrapper.EColliderType GetColliderType() =>
        mPhysicsMainWrapper?.GetColliderType() ?? Engine3dPhysicsWrapper.EColliderType.BOX;

    public float GetColliderSphereRadius() => mPhysicsTileSyncInterface?.GetMainSphereRadius() ?? 0;

    public bool GetIsFlying() => mPhysicsComponent?.GetIsFlying() ?? false;

    public bool IsVisibleInScreen() => IsVisibleInScreen(Vector2.One);

    /// <summary>Whether it shows in that share of the screen, measured from its middle.</summary>
    public bool IsVisibleInScreen(Vector2 aScreenShare) => mHudManager.IsWorldAreaInScreenQuad(
        GetGraphicsParentTransform().Position + (mGraphicsTileSyncInterface?.Offset ?? Vector2.Zero).ToVector3(),
        GetGraphicsSize(), false, aScreenShare);

    public void ApplyGraphicsHitShake(Vector2 aDirection, float aForce) =>
        mGraphicsTileSyncInterface?.ApplyHitShake(aDirection, aForce);

    public void ResetGraphicsHitShake() => mGraphicsTileSyncInterface?.ResetHitShake();

    public virtual void UpdateTileSyncComponents()
    {
        mPhysicsTileSyncInterface?.UpdatePhysicsSync();
        mGraphicsTileSyncInterface?.UpdateGraphicsSync();
        mMultiGraphicsTileSyncManager?.UpdateGraphicsSync();
    }

    public void ForceUpdateTileSyncComponents()
    {
        // Left out for an object dying in the void, whose layer DriftAway sets and syncs itself,
        // and for a disabled one.
        if (!mKillByVoid && IsEnabled())
            UpdateTileSyncComponents();
    }

    /// <summary>Every placement goes through here. Instantly means that tile and depth follow now, not with the next step.</summary>
    public virtual void MoveToPosition(Vector2 aPosition, bool aInstant, bool aResetCollisions)
    {
        // The block holds back the transform alone. The physics component below is moved all the
        // same, and the remembered tile stays.
        if (!mGraphicsMovementBlocked)
        {
            // An object with physics moves its graphics parent here and its physics component
            // separately below; one without moves as a whole.
            var moved = mPhysicsComponent is null ? Transform : mGraphicsParent;
            moved.Position = aPosition.ToVector3();
            mCurrentTileThisFrame = null;
        }
        // Without physics the work ends here, so aInstant and aResetCollisions have no effect.
        if (mPhysicsComponent is null)
            return;
        mPhysicsComponent.MoveToPosition(aPosition);
        mPhysicsComponent.ForceMovement();
        // Comes after the physics component has been placed, so that the sync works from the new
        // place and not the old one.
        if (aInstant)
            UpdateTileSyncComponents();
        if (aResetCollisions)
            mPhysicsComponent.ResetCollisions();
    }

    public void MoveToPosition(Tile aTile, bool aInstant, bool aResetCollisions) =>
        MoveToPosition(aTile.GetTileCenterWorldPosition(), aInstant, aResetCollisions);

    /// <summary>
    /// Instant, so that tile and depth are right for whoever asks next, and with collisions reset,
    /// since the object did not walk there.
    /// </summary>
    public virtual void CenterInTile(Tile aTile) => MoveToPosition(aTile, true, true);

    /// <summary>The part that leads a creature of many parts.</summary>
    public virtual LogicInGame? GetHead() => null;

    /// <summary>A door, shower or system door on that tile opened or closed; told to those who subscribed.</summary>
    public virtual void OnDoorChange(Tile aTile, bool aIsOpen, InGameType aType, bool aIsForced) { }
}
