using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What a creature has in mind, in a cloud over its head.</summary>
public sealed class ThoughtIcon(LogicInGame owner, GraphicsSprite sprite)
{
    /// <summary>A burger, over one that is after its favourite food.</summary>
    public const string FoodPath = "GraphicsParentHamburguer/GraphicsScaler/Graphics";

    /// <summary>A cup, over one that the pulsar has set on its colleagues.</summary>
    public const string VictoryPath = "GraphicsParentVictory/GraphicsScaler/Graphics";

    private const float Height = 171;
    private const float GrowthPerSecond = 5;
    private const float PulseSpeed = 5;
    private const float PulseShare = 0.1f;

    /// <summary>At the edge of the screen it leans in by this much, so that it stays in the picture.</summary>
    private const float Lean = 55;

    private readonly Vector2 mFullSize = sprite.GetSize();
    private float mSizeFactor;

    public bool IsShown
    {
        get => sprite.IsEnabled();
        set
        {
            if (value != IsShown)
                sprite.SetEnabled(value);
        }
    }

    /// <summary>After a reset.</summary>
    public void Prepare()
    {
        sprite.SetOffset(new Vector3(0, Height, 0));
        sprite.SetAnimation("Idle");
    }

    public void Rewind() => sprite.SetCurrentFrame(0);

    public void ShrinkToNothing() => mSizeFactor = 0;

    /// <summary>One frame of growing to its size, if it shows.</summary>
    public void Grow()
    {
        if (IsShown)
            mSizeFactor = MathF.Min(mSizeFactor + GrowthPerSecond * Time.Delta, 1);
    }

    public void LateUpdate()
    {
        if (!IsShown)
            return;
        sprite.SetSize(mFullSize * mSizeFactor * (1 - PulseShare * (float)Math.Sin(PulseSpeed * Time.SinceStart)));
        var hud = HudManager.GetInstance();
        var place = owner.GetPosition().ToVector2();
        place += Lean * (hud.GetHudCenter() - place) / hud.GetHudHalfSize();
        sprite.Transform.Position = new Vector3(place, sprite.Transform.Position.Z);
    }
}
