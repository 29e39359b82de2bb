namespace NightShift.Game;

/// <summary>What an author can get wrong about a level's fire. It is said once, while the level loads.</summary>
public static class FireMistakes
{
    /// <summary>All throwers may be under water at once, while the intern wades with a bubble of his own.</summary>
    public static void CheckBubblePool(List<LogicFlameThrower> throwers)
    {
        var drowned = throwers.Count(static thrower => thrower.TileAhead?.CanBeWater() == true);
        LogicWaterBubble.sWaterBubblePool?.CheckSize(drowned * LogicFlameThrower.BubbleCount + 1, "a flood over the throwers");
    }

    /// <summary>A tank's fire goes on until it fills all the floor that it can get to.</summary>
    public static void CheckFlamePool(List<LogicNuclearTank> tanks)
    {
        var sources = tanks.SelectMany(static tank => tank.mNodesToCreateFlames).Where(static node => node != null);
        LogicFlame.sFlamePool?.CheckSize(
            Spread.CountTilesInReach(sources.Select(static node => node.GetPosition()), LogicFlame.HasRoom), "a tank's fire");
    }
}
