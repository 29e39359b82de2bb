using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The smoke and sparks of a broken device: on each of its sprites one puff follows another, by chance.</summary>
public sealed class SmokePuffs(params GraphicsSprite?[] sprites)
{
    private static readonly string[] sPuffs = ["SmokeA", "SmokeB", "SparksA", "SparksB"];

    private readonly GraphicsSprite[] mSprites = [.. sprites.OfType<GraphicsSprite>()];

    /// <summary>Shows the sprite and plays one of the four on it.</summary>
    public static void Puff(GraphicsSprite sprite, Orientation8 side)
    {
        sprite.Enable();
        sprite.SetAnimation(sPuffs[Dice.Range(0, sPuffs.Length)], side);
    }

    /// <summary>Gives all sprites that size, in the middle of their parent.</summary>
    public void Place(Vector2 size)
    {
        foreach (var sprite in mSprites)
        {
            sprite.SetSize(size);
            sprite.SetOffset(Vector3.Zero);
            sprite.Transform.LocalPosition = sprite.Transform.LocalPosition with { X = 0, Y = 0 };
        }
    }

    /// <summary>One frame of smoking, for a device that faces that way.</summary>
    public void Update(Orientation8 facing, bool restart)
    {
        foreach (var sprite in mSprites)
        {
            if (restart || sprite.IsAnimationDone())
                Puff(sprite, facing is Orientation8.Up or Orientation8.Right ? Orientation8.Left : Orientation8.Right);
        }
    }

    public void Hide()
    {
        foreach (var sprite in mSprites)
            sprite.Disable();
    }
}
