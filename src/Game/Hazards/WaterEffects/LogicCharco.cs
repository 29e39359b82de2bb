/*
 * Takes a puddle from a pool through forming, lying and drying, and keeps a table by tile so that
 * others can ask whether a tile is wet. CreateNewCharco spawns and registers it, and StartCharco
 * sets it going. CharcoStart gives way to CharcoIdle when its animation is done, then CharcoEnd
 * and deactivation follow; a flooded tile leads through CharcoForceEnd instead. Entering
 * Deactivated hides the puddle and takes it out of the table.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A puddle. It forms, lies for a while and dries up, unless a flood takes it first.</summary>
public class LogicCharco : LayeredWaterEffect
{
    public sealed class LogicCharcoState : LogicState
    {
        public const int CharcoIdle = 4;
        public const int CharcoEnd = 5;
        public const int CharcoForceEnd = 6;
        public const int CharcoStart = 10;
    }

    private const int Looks = 11;

    /// <summary>How far it may lie towards a side where there is more floor.</summary>
    private const float Stray = 100;

    public static readonly TileTable<LogicCharco> sCharcoInstances = [];
    public static ObjectPool? sCharcoPool;

    /// <summary>Seconds that it lies at least.</summary>
    public float mTimeToDisappearMin = 20;

    /// <summary>And at most.</summary>
    public float mTimeToDisappearMax = 40;

    private float mTimeToDisappear;
    private float mCurrentTime;
    private int mCharcoType;

    protected override string LogPrefix => "[ LOGIC CHARCO ]";

    /// <summary>
    /// A puddle that is still in the table but disabled does not count.
    /// </summary>
    public static bool CharcoInTile(Tile aTile) => sCharcoInstances.At(aTile) is { } charco && charco.IsEnabled();

    /// <summary>
    /// Returns null, and leaves the table alone, when there is no pool or it yields nothing. The
    /// new puddle is registered but not yet started, and lies up to 10 units off the tile's centre
    /// on each axis.
    /// </summary>
    public static LogicCharco? CreateNewCharco(Tile aTile)
    {
        var place = aTile.mCenterWorldPositon + new Vector2(Dice.Range(-10f, 10f), Dice.Range(-10f, 10f));
        return sCharcoPool?.Spawn<LogicCharco>(place) is { } charco ? sCharcoInstances[aTile] = charco : null;
    }

    public void StartCharco() => SetNewState(To(LogicCharcoState.CharcoStart));

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicCharcoState.CharcoStart, LogicCharcoState.CharcoIdle, LogicCharcoState.CharcoEnd, LogicCharcoState.CharcoForceEnd);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => currentState,
        LogicCharcoState.CharcoStart => mSpriteFloor.animationDone ? To(LogicCharcoState.CharcoIdle) : currentState,
        LogicCharcoState.CharcoIdle => UpdateLying(),
        LogicCharcoState.CharcoEnd => mSpriteFloor.animationDone ? Deactivated : currentState,
        LogicCharcoState.CharcoForceEnd => Deactivated,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState != Deactivated)
            PlaceInDepth();
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicCharcoState.CharcoForceEnd: ShowOnly(null); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicCharcoState.CharcoStart: EnterStart(); break;
            case LogicCharcoState.CharcoIdle: Play("Idle"); break;
            case LogicCharcoState.CharcoEnd: Play("End"); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterStart()
    {
        mTimeToDisappear = Dice.Range(mTimeToDisappearMin, mTimeToDisappearMax);
        mCurrentTime = 0;
        // The side is 83 * 1.25 = 103.75 for a roll below 0.5, otherwise 166 * 1.25 = 207.5.
        var size = (Dice.Value < 0.5f ? 83 : 166) * 1.25f;
        mSpriteFloor.SetSize(size, size);
        // Each side is limited by its own neighbour: with walkable floor only to the right, x is
        // rolled between 0 and 100 and y stays 0.
        mSpriteFloor.SetOffset(new Vector3(Dice.Range(-Room(-1, 0), Room(1, 0)), Dice.Range(-Room(0, -1), Room(0, 1)), 0));
        mCharcoType = Dice.Range(1, Looks + 1);
        // It forms as it will dry, backwards.
        mSpriteFloor.SetAnimationTime($"End{mCharcoType}", 0.1f);
        // The look must be rolled before this call, because Play puts its number into the
        // animation name: look 3 plays End3.
        Play("End", isReversed: true);
    }

    private StatePair UpdateLying()
    {
        mCurrentTime += Time.Delta;
        // The flood is tested before the clock, so a puddle whose time runs out in the same frame
        // vanishes without its drying animation.
        if (GetCurrentTile() is { } tile && tile.IsFlooded(true))
            return To(LogicCharcoState.CharcoForceEnd);
        return mTimeToDisappear <= mCurrentTime ? To(LogicCharcoState.CharcoEnd) : currentState;
    }

    private void EnterDeactivated()
    {
        ShowOnly(null);
        // Used again elsewhere, it would make this tile count as wet.
        sCharcoInstances.RemoveOwn(GetCurrentTile(), this);
    }

    private float Room(int x, int y) => mTilemapModule.GetTile(GetCurrentTile(), x, y) is { mIsWalkableNormal: true } ? Stray : 0;

    private void Play(string animation, bool isReversed = false)
    {
        ShowOnly(mSpriteFloor);
        mSpriteFloor.SetAnimation($"{animation}{mCharcoType}", isReversed);
    }
}
