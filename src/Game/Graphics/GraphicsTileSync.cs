using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Gives the drawn part of an object the depth of the floor it stands on: what stands further down the grid
/// covers what stands further up.
/// </summary>
public partial class GraphicsTileSync : Component
{
    public GraphicsZ PositionType = GraphicsZ.PERSONAJES;

    /// <summary>Takes <see cref="GraphicsSize"/> from the sprite below.</summary>
    public bool UseChildSpriteAsGraphicsSize = true;

    public Vector2 GraphicsSize;

    /// <summary>The art stands this much to the left and below.</summary>
    public Vector2 Offset;

    /// <summary>Added to the y of the point where the object touches the floor.</summary>
    public float BasePositionCorrectionGraphics;

    private TilemapModule mTilemapModule = null!;
    private Transform? mGraphicsScalerTransform;
    private Vector2 mGraphicsScalerInitialLocalPosition;

    public virtual void Initialize()
    {
        mTilemapModule = TilemapModule.GetInstance();
        mGraphicsScalerTransform = Owner.FindChild("GraphicsScaler")?.Transform;
        mGraphicsScalerInitialLocalPosition = mGraphicsScalerTransform?.LocalPosition.ToVector2() ?? Vector2.Zero;
    }

    public bool IsInitialized() => mGraphicsScalerTransform is not null;

    public void Enable()
    {
        if (mTilemapModule.GetTileMapGame() is not null)
            UpdateGraphicsSync();
    }

    public void UpdateGraphicsSync()
    {
        if (mGraphicsScalerTransform is not { } scaler)
            return;
        var scale = scaler.LocalScale;
        scaler.LocalPosition = new Vector3(-Offset.X * scale.X, -Offset.Y * scale.Y, CalculateZOnFloor());
    }

    protected virtual float CalculateZOnFloor() => CalculateGraphicsZ(PositionType, GetFloor2DWorldPosition());

    public Vector2 GetFloor2DWorldPosition() => Transform.Position.ToVector2() + new Vector2(0, BasePositionCorrectionGraphics);

    public Vector3 GetGraphicsWorldPosition(OrientationGraphics aOrientation) =>
        new(Transform.Position.ToVector2(), (mGraphicsScalerTransform ?? Transform).Position.Z);

    public Transform? GetGraphicsScalerTransform() => mGraphicsScalerTransform;

    public Transform GetGraphicsChildTransform() => Transform;

    public void ApplyHitShake(Vector2 aDirection, float aDisplacement)
    {
        if (mGraphicsScalerTransform is not null)
            mGraphicsScalerTransform.LocalPosition += (aDirection * aDisplacement).ToVector3();
    }

    public void ResetHitShake()
    {
        if (mGraphicsScalerTransform is { } scaler)
            scaler.LocalPosition = mGraphicsScalerInitialLocalPosition.ToVector3(scaler.LocalPosition.Z);
    }
}
