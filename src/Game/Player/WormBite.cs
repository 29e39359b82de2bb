namespace NightShift.Game;

/// <summary>
/// A worm pulls its victim down: the picture gets smaller at the bite, again on the ground, and then dwindles.
/// Behind a worm that faces up it is hidden. Any other killer leaves the picture alone.
/// </summary>
internal sealed class WormBite(Func<Orientation8, WormBite.Look> lookByFacingOfWorm)
{
    /// <summary>Two factors for the size, and what <see cref="GraphicsSprite.Shrink"/> is given from then on.</summary>
    public readonly record struct Look(float AtBite, float OnGround, (float Speed, float Least)? Shrink);

    /// <summary>The worm has reached the ground.</summary>
    private bool mHasSetDieByBabasSecondPart;

    public static Look OfGrownUp(Orientation8 facingOfWorm) => facingOfWorm switch
    {
        Orientation8.Right or Orientation8.Left => new(AtBite: 0.9f, OnGround: 0.6f, Shrink: (500, 140)),
        Orientation8.Down => new(AtBite: 1, OnGround: 0.7f, Shrink: null),
        _ => new(AtBite: 1, OnGround: 0.6f, Shrink: (500, 140)),
    };

    public void Start(GraphicsSprite victim, LogicInGame? killer)
    {
        mHasSetDieByBabasSecondPart = killer is not { mType: InGameType.Vermis };
        if (!mHasSetDieByBabasSecondPart)
            Scale(victim, lookByFacingOfWorm(killer!.GetOrientation8()).AtBite);
    }

    public void Update(GraphicsSprite victim, LogicInGame? killer)
    {
        if (killer is not { mType: InGameType.Vermis } worm)
            return;
        var facing = worm.GetOrientation8();
        var look = lookByFacingOfWorm(facing);
        if (!mHasSetDieByBabasSecondPart)
        {
            if (!worm.HasToSetDieGroundPosition())
                return;
            mHasSetDieByBabasSecondPart = true;
            if (facing == Orientation8.Up)
                victim.Disable();
            else
                Scale(victim, look.OnGround);
        }
        if (victim.IsEnabled() && look.Shrink is var (speed, least))
            victim.Shrink(speed, least);
    }

    private static void Scale(GraphicsSprite victim, float factor) =>
        victim.SetSize(victim.GetSize().X * factor, victim.GetSize().Y * factor);
}
