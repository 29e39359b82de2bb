using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Four fragments, "Pieza1" to "Pieza4", that fly out of a tile and fan out.</summary>
public sealed class FlyingPieces
{
    private readonly SceneObject? mParent;
    private readonly GraphicsSprite[] mSprites;
    private Vector3 mDirection;
    private float mTime;

    /// <param name="parent">Has the fragments somewhere below it, and nothing else: it is active only while they fly.</param>
    public FlyingPieces(SceneObject? parent)
    {
        mParent = parent;
        mSprites = [.. Enumerable.Range(1, 4)
            .Select(number => parent?.FindDescendant($"Pieza{number}")?.GetComponent<GraphicsSprite>()).OfType<GraphicsSprite>()];
        Stop();
    }

    public bool IsFlying { get; private set; }

    /// <summary>Does nothing while they fly.</summary>
    public void Throw(Vector3 direction, Tile? from)
    {
        if (IsFlying || mParent is null || from is null)
            return;
        IsFlying = true;
        mDirection = direction;
        mTime = 0;
        mParent.SetActive(true);
        // The depth stays that of their layer.
        foreach (var sprite in mSprites)
            sprite.Transform.Position = new Vector3(from.GetRandomWorldPositionInsideTile(), sprite.Transform.Position.Z);
    }

    public void Update(float speed, float duration)
    {
        if (!IsFlying)
            return;
        var step = mDirection * speed * Time.Delta;
        mParent!.Transform.Position += step;
        for (var i = 0; i < mSprites.Length; i++)
            mSprites[i].Transform.Position += new Vector3(step.Y, -step.X, 0) * 0.15f * (i - 2);
        mTime += Time.Delta;
        if (mTime > duration)
            Stop();
    }

    public void Stop()
    {
        IsFlying = false;
        if (mParent is null)
            return;
        mParent.SetActive(false);
        mParent.Transform.LocalPosition = mParent.Transform.LocalPosition with { X = 0, Y = 0 };
    }

    public void SetUnderWater(bool isUnderWater)
    {
        foreach (var sprite in mSprites)
        {
            if (isUnderWater)
                sprite.OnInsideWater();
            else
                sprite.OnOutsideWater();
        }
    }
}
