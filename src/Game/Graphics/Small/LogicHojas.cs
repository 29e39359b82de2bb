/*
 * Drops one leaf sprite over and over at random places on the walkable tiles around this object.
 * ResetToInitialLevelState collects the tiles into mTiles, and UpdateState then runs a loop:
 * FindPosition places the hidden sprite, WaitToStart waits a random time, Start shows the leaf,
 * Falling waits for the animation, and End hides it and goes back to FindPosition. Without a
 * walkable tile the loop stops at FindPosition.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Leaves that fall around here, one at a time.</summary>
public class LogicHojas : LogicInGame
{
    public sealed class LogicHojasState : LogicState
    {
        public const int FindPosition = 3;
        public const int WaitToStart = 4;
        public const int Start = 5;
        public const int Falling = 6;
        public const int End = 7;
    }

    private const float HalfTile = 83;

    private static readonly Vector2 sLeafSize = new(54, 72);

    /// <summary>Width and height of the area in tiles.</summary>
    public Vector2 mSize = Vector2.One;

    /// <summary>Shortest and longest wait for the next leaf, in seconds.</summary>
    public Vector2 mTimeUntilFall = new(1, 3);

    private readonly List<Tile> mTiles = [];
    private GraphicsSprite mSprite = null!;
    private float mWaitTime;
    private float mActualTime;

    public override void Initialize()
    {
        base.Initialize();
        mTiles.Clear();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        ShowLeaf(false);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mTiles.Clear();
        if (GetCurrentTile() is not { } centre)
            return;
        // Halving rounds down, and the loops run on from there for the full size: a width of 3
        // gives x from -1 to 1, a width of 4 gives -2 to 1, and a width of 1 only the centre.
        var (left, below) = ((int)mSize.X / 2, (int)mSize.Y / 2);
        for (var x = -left; x < mSize.X - left; x++)
        {
            for (var y = -below; y < mSize.Y - below; y++)
            {
                if (mTilemapModule.GetTile(centre, x, y) is { } tile && tile.IsWalkable())
                    mTiles.Add(tile);
            }
        }
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        // Counts through the constants, so a new state is registered only if its number lies
        // between FindPosition and End.
        for (var state = LogicHojasState.FindPosition; state <= LogicHojasState.End; state++)
            AddStates(state);
    }

    /// <summary>
    /// The order of the arms matters. Idle comes before the check for an empty list so that the
    /// leaf is hidden even where there are no tiles, and that check comes before
    /// UpdateFindPosition, which indexes mTiles.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        // A reset has switched the leaf on.
        LogicState.Idle => UpdateEnd(),
        _ when mTiles.Count == 0 => currentState,
        LogicHojasState.FindPosition => UpdateFindPosition(),
        LogicHojasState.WaitToStart => UpdateWaitToStart(),
        LogicHojasState.Start => UpdateStart(),
        LogicHojasState.Falling => mSprite.animationDone ? To(LogicHojasState.End) : currentState,
        LogicHojasState.End => UpdateEnd(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState == LogicHojasState.WaitToStart)
            EnterWaitToStart();
    }

    private StatePair UpdateFindPosition()
    {
        var place = mTiles[Dice.Range(0, mTiles.Count - 1)].GetTileCenterWorldPosition();
        // The offset in Y is never negative: a tile centre at (1000, 500) gives a place from 917
        // to 1083 in X and from 500 to 583 in Y.
        mSprite.Transform.Position = new Vector3(place.X + Dice.Range(-HalfTile, HalfTile), place.Y + Dice.Range(0, HalfTile), 0);
        return To(LogicHojasState.WaitToStart);
    }

    private void EnterWaitToStart()
    {
        mWaitTime = Dice.Range(mTimeUntilFall.X, mTimeUntilFall.Y);
        mActualTime = 0;
    }

    private StatePair UpdateWaitToStart()
    {
        mActualTime += Time.Delta;
        return mActualTime > mWaitTime ? To(LogicHojasState.Start) : currentState;
    }

    private StatePair UpdateStart()
    {
        ShowLeaf(true);
        mSprite.SetAnimation("Fall", Dice.Value < 0.5f ? Orientation8.Right : Orientation8.Left);
        // A Dice.Value of 0.5 gives a leaf of 81 by 108.
        mSprite.SetSize(sLeafSize * (1 + Dice.Value));
        return To(LogicHojasState.Falling);
    }

    private StatePair UpdateEnd()
    {
        ShowLeaf(false);
        return To(LogicHojasState.FindPosition);
    }

    private void ShowLeaf(bool aIsShown)
    {
        if (mSprite.GetRenderer() is { } leaf)
            leaf.Enabled = aIsShown;
    }
}
