using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// An area that creatures treat as one place: they search and patrol by rooms, and tongue creatures line up along
/// a room's border to turn it into a trap.
/// </summary>
public partial class LogicRoom : LogicInGame
{
    private const int TilesInRound = 4;

    /// <summary>In the order in which they were reset.</summary>
    public static readonly List<LogicRoom> sAllRooms = [];

    private readonly Dictionary<LogicBestiola, Tile> mAssignedTiles = [];

    /// <summary>Free border tiles in the order in which they are handed out, the corners first; most stand in it more than once.</summary>
    private readonly List<Tile> mAssignableTiles = [];

    private int mCurrentAssignedTileMod4;
    private BoxCollider? mBoxCollider;
    private float mRoomSize;
    private Vector3 mOriginalMinBounds;
    private Vector3 mOriginalMaxBounds;

    protected override string LogPrefix => "[ LOGIC ROOM ]";

    public override void Initialize()
    {
        base.Initialize();
        mHasInstantiatedBestiolas = false;
        mBoxCollider = GetComponentInChildren<BoxCollider>(includeInactive: true);
        if (mBoxCollider is null)
            return;
        mOriginalMinBounds = mBoxCollider.Bounds.Min;
        mOriginalMaxBounds = mBoxCollider.Bounds.Max;
        mRoomSize = mBoxCollider.Size.X * mBoxCollider.Size.Y;
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        CheckRoomForTrap();
        CheckIfTrapAndBestiolaInstancesAreNeeded();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        sAllRooms.Add(this);
        RandomizeTrapBetweenSameID();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mTrapIsAlreadyRandomized = false;
        SetAssignablePositions();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (mIsBestiolaTrapAllowed)
            InstantiateBestiolaTrapIfNeeded();
        if (mIsBestiolaTrapAllowed && mStartsWithActivatedBestiolaTrap)
            ForceSetBestiolaTrapActive();
        else
            ForceSetBestiolaTrapInactive();
    }

    /// <summary>Width by height, to tell the biggest room.</summary>
    public float GetRoomSize() => mRoomSize;

    public bool HasAssignedTiles() => mAssignedTiles.Count > 0;

    public void ResetAssignedPositions() => SetAssignablePositions();

    public void GetAlternateTile(LogicBestiola aBestiola) { }

    private void SetAssignablePositions()
    {
        mAssignableTiles.Clear();
        mAssignedTiles.Clear();
        mCurrentAssignedTileMod4 = 0;
        var (width, height) = (mGameManager.GetTileXSize(), mGameManager.GetTileYSize());
        var (left, bottom) = (mOriginalMinBounds.X + width / 2, mOriginalMinBounds.Y + height / 2);
        var (right, top) = (mOriginalMaxBounds.X - width / 2, mOriginalMaxBounds.Y - height / 2);
        for (var x = left; x <= right; x += width)
        {
            for (var y = bottom; y <= top; y += height)
            {
                AddAssignable(x, bottom);
                AddAssignable(x, top);
                AddAssignable(right, y);
                AddAssignable(right, bottom + top - y);
            }
        }
    }

    private void AddAssignable(float aX, float aY)
    {
        if (mTilemapModule.GetTile(new Vector2(aX, aY)) is { } tile)
            mAssignableTiles.Add(tile);
    }

    /// <summary>
    /// Gives the creature a tile of the border: of the four that are next in turn the nearest one to it, or the farthest.
    /// </summary>
    public Tile? AssignTileInRoom(LogicBestiola aBestiola, bool aClosest)
    {
        var chosen = ChooseAssignable(aBestiola, aClosest);
        mCurrentAssignedTileMod4 = (mCurrentAssignedTileMod4 + 1) % TilesInRound;
        if (mAssignableTiles.Count == 0)
            return null;
        if (mAssignedTiles.TryGetValue(aBestiola, out var held) && held != mAssignableTiles[chosen])
            mAssignableTiles.Insert(chosen++, held);
        var tile = mAssignableTiles[chosen];
        mAssignableTiles.RemoveAt(chosen);
        mAssignedTiles[aBestiola] = tile;
        return tile;
    }

    private int ChooseAssignable(LogicBestiola aBestiola, bool aClosest)
    {
        var position = aBestiola.GetFloorPhysicsWorldPosition().ToVector2();
        var current = aBestiola.GetCurrentTile();
        var count = Math.Min(TilesInRound - mCurrentAssignedTileMod4, mAssignableTiles.Count);
        var best = aClosest ? float.PositiveInfinity : 0;
        var chosen = 0;
        for (var i = 0; i < count; i++)
        {
            var distance = Vector2.Distance(mAssignableTiles[i].GetTileCenterWorldPosition(), position);
            // A creature that already stands right stays there.
            if (aClosest ? distance >= best : distance <= best || mAssignableTiles[chosen] == current)
                continue;
            best = distance;
            chosen = i;
        }
        return chosen;
    }

    public void UnAssignTileInRoom(LogicBestiola aBestiola)
    {
        if (!mAssignedTiles.Remove(aBestiola, out var tile))
            return;
        mCurrentAssignedTileMod4 = Math.Max(mCurrentAssignedTileMod4 - 1, 0);
        mAssignableTiles.Insert(0, tile);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) =>
        State == LogicState.Idle ? currentState : UnknownState();

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState > LogicState.Deactivated)
            UnknownState(newState);
    }
}
