using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Base of things that let others appear from time to time.</summary>
public abstract class Spawner : LogicComponent
{
    /// <summary>Least and most seconds between two of them.</summary>
    public Vector2 timeBetweenSpawns = new(2, 3);

    /// <summary>Nothing appears nearer to the intern than this.</summary>
    public float safeSpawnRadius = 200;

    public bool DontWaitInFirstSpawn;

    /// <summary>Also while the player looks.</summary>
    public bool CanSpawnIfViewingZone;

    protected float mCurrentTimeBetweenSpawns;
    protected float mCurrentTimer;
    protected LogicVavove? mVavove;
    protected HudManager mHudManager = null!;

    public override void Initialize()
    {
        base.Initialize();
        mHudManager = HudManager.GetInstance();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mVavove = mGameManager.mVavove;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCurrentTimeBetweenSpawns = Dice.Range(timeBetweenSpawns.X, timeBetweenSpawns.Y);
    }
}
