/*
 * Keeps the list of characters that the stream carries and works out their way along it.
 * AddLogicToDrag takes a character on, and AddPathFromWaterTongueStartingAtTile fills its path
 * with the tiles ahead. While the stream runs, MoveCharactersToChild hands riders at a fork to one
 * of the two child streams; at the end SetDownAtLastTile and ClearLogicDragged let them go. A
 * rider who went down one arm is put on the avoid lists of the parent and the other arm, so that
 * neither takes it up again.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Those whom it sweeps along.
public partial class LogicWaterTongue
{
    public sealed record Fork(Tile Tile, LogicWaterTongue Child1, LogicWaterTongue Child2)
    {
        public bool IsCollidingWith(LogicInGame aCharacter) => aCharacter.GetCurrentTile() == Tile;
    }

    /// <summary>So near to a tile's centre, a rider does not go back to it.</summary>
    private const float NearCentre = 5;

    private readonly List<LogicInGame> mLogicToDrag = [];

    /// <summary>They have gone down another arm of a fork.</summary>
    private readonly List<LogicInGame> _avoidToDrag = [];

    /// <summary>
    /// Filled by Split and worked through at each state update; ResetLevel empties it.
    /// </summary>
    public List<Fork> Forks { get; } = [];

    public void AddLogicToDrag(LogicInGame aLogic, Tile aTile)
    {
        var isCentred = aLogic.mType is InGameType.Sagitta or InGameType.Vavove or InGameType.Ultor or InGameType.Furax
            or InGameType.Spore or InGameType.Fulgidus or InGameType.Ro or InGameType.BlackFurax;
        // Orbis is carried but not centred, and types outside both groups are ignored. A rider is
        // entered once at most.
        if ((!isCentred && aLogic.mType != InGameType.Orbis) || mLogicToDrag.Contains(aLogic) || _avoidToDrag.Contains(aLogic))
            return;
        if (isCentred)
            aLogic.CenterInTile(aTile);
        mLogicToDrag.Add(aLogic);
        aLogic.NotifyEnterWaterTongue(this);
    }

    /// <summary>Gives a rider its way: to the end, or to where the stream first comes back beside itself.</summary>
    public void AddPathFromWaterTongueStartingAtTile(LogicInGame aLogic, Tile? aTile, KM_Path aPath)
    {
        aPath.StopPathfind();
        if (aTile is null || mTilesPath.Count == 0)
            return;
        var cut = FindLoopCut();
        var own = mTilesPath.FindIndex(entry => entry.tile == aTile);
        var way = aPath.GetTilesPath();
        // On the stream it starts with the tile after its own: at entry 2 of 6, without a loop, it
        // gets entries 3, 4 and 5. Off the stream, own is -1, and starting at the cut adds
        // nothing.
        AddFrom(own < 0 ? cut : own + 1);
        // Nothing was added, but the rider stands beside the source: it gets its own tile first
        // and then the stream from its beginning.
        if (way.Count == 0 && mTilemapModule.IsNextToTile(aTile, mTilesPath[0].tile))
        {
            aPath.AddTileAtTheEnd(aTile);
            AddFrom(0);
        }
        if (way.Count >= 2 && way[0] == aTile)
        {
            var ahead = Vector2.Normalize(way[1].mCenterWorldPositon - aTile.mCenterWorldPositon);
            // The product is how far the rider is past the centre in the direction of flow. At 3
            // short of it, -3 > -5 drops the first tile, so it does not step back; at 8 short it
            // goes to the centre first.
            if (Vector2.Dot(aLogic.GetPosition().ToVector2() - aTile.mCenterWorldPositon, ahead) > -NearCentre)
                aPath.RemoveTileAt(0);
        }
        if (way.Count >= 2)
            aPath.ForceHasPath();

        void AddFrom(int first)
        {
            for (var i = first; i < cut; i++)
                aPath.AddTileAtTheEnd(mTilesPath[i].tile);
        }
    }

    public bool IsTileFree(Tile aTile, LogicInGame? aLogic)
    {
        foreach (var rider in mLogicToDrag)
        {
            // The one who asks does not block itself; with null, every rider counts.
            if (!ReferenceEquals(rider, aLogic) && rider.GetCurrentTile() == aTile)
                return false;
        }
        return true;
    }

    /// <summary>Whoever has reached the fork goes left or right by chance.</summary>
    public void MoveCharactersToChild(Fork fork)
    {
        for (var i = 0; i < mLogicToDrag.Count; i++)
        {
            var rider = mLogicToDrag[i];
            if (!fork.IsCollidingWith(rider))
                continue;
            var (target, other) = Dice.Range(0, 2) == 1 ? (fork.Child1, fork.Child2) : (fork.Child2, fork.Child1);
            _avoidToDrag.Add(rider);
            // Stepping the index back keeps the next rider, who slides into this place, from being
            // passed over.
            mLogicToDrag.RemoveAt(i--);
            other._avoidToDrag.Add(rider);
            if (!target.mLogicToDrag.Contains(rider))
                target.mLogicToDrag.Add(rider);
            rider.NotifyEnterWaterTongue(target);
            rider.NotifyExitWaterTongue(this);
            rider.CenterInTile(fork.Tile);
            // Comes last, when the rider is already in the lists of its new stream and centred on
            // the fork.
            rider.OnChangeWaterTongue();
        }
    }

    public void ClearLogicDragged()
    {
        // Goes by index, because a foreach would throw if a rider's answer to the call changed the
        // list.
        for (var i = 0; i < mLogicToDrag.Count; i++)
            mLogicToDrag[i].NotifyExitWaterTongue(this);
        mLogicToDrag.Clear();
        _avoidToDrag.Clear();
    }

    private int FindLoopCut()
    {
        for (var i = 0; i < mTilesPath.Count; i++)
        {
            // Begins two entries on, since the very next tile is a neighbour anyway. If entry 1
            // lies beside entry 6, the cut is 6 and riders are led as far as entry 5.
            for (var j = i + 2; j < mTilesPath.Count; j++)
            {
                if (mTilemapModule.IsNextToTile(mTilesPath[i].tile, mTilesPath[j].tile))
                    return j;
            }
        }
        return mTilesPath.Count;
    }

    private bool IsSomebodyOnLastTile() => mTilesPath is [.., var last] && !IsTileFree(last.tile, null);

    private void SetDownAtLastTile()
    {
        for (var i = 0; i < mLogicToDrag.Count && mTilesPath.Count > 0; i++)
        {
            var rider = mLogicToDrag[i];
            if (rider.GetCurrentTile() != mTilesPath[^1].tile)
                continue;
            rider.NotifyExitWaterTongue(this);
            // With children, the rider is moved to the tile of one picked by chance; without, it
            // is just let go where it stands.
            if (mChildWaterTongues.Count > 0 && mChildWaterTongues[Dice.Range(0, mChildWaterTongues.Count)].GetCurrentTile() is { } arm)
                rider.MoveToPosition(arm, true, true);
        }
    }
}
