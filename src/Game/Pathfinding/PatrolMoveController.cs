using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Sends an object from one flooded node to another, by chance and for ever. Paths to all nodes are searched before
/// each leg; a leg ends at its node, after some turning back and forth, or when it can go on no further.
/// </summary>
public sealed class PatrolMoveController
{
    private const int INVALID_NODE = -1;

    private readonly LogicInGame _me;
    private readonly LogicInGame[] _neighbours;
    private readonly Node[] _nodes;
    private readonly KM_Path _currPath;
    private readonly KM_Path[] _pathToNodes;
    private readonly bool[] _viablePathsFilter;
    private int _lastNodeVisited = INVALID_NODE;
    private int _currTarget = INVALID_NODE;
    private bool _needSearch = true;
    private int _updateID;
    private int _updateIDLastTimeMoved;
    private Tile? _lastTile;
    private Tile? _currTile;

    /// <summary>The object walks on while the next leg is searched.</summary>
    private bool _endingPatrol = true;

    private int _zigzagCounter;
    private int _zigzagMax;

    /// <param name="neighbours">Others whose tiles it keeps clear of.</param>
    public PatrolMoveController(
        LogicInGame guidedLogic, KM_Path pathToControl, int layerMask, Node?[] nodesToPatrol, LogicInGame[] neighbours)
    {
        _neighbours = neighbours;
        _nodes = nodesToPatrol.RemoveNulls();
        _me = guidedLogic;
        _currPath = pathToControl;
        _currTile = _me.GetCurrentTile();
        _pathToNodes = new KM_Path[_nodes.Length];
        for (var i = 0; i < _pathToNodes.Length; i++)
            _pathToNodes[i] = new KM_Path(_me);
        _viablePathsFilter = new bool[_nodes.Length];
        ConfigPaths(layerMask);
        ResetZigZagLimiter();
    }

    private bool IsPatrolling => _currTarget != INVALID_NODE;

    private bool IsPathfindingFinished => Array.TrueForAll(_pathToNodes, static p => p.HasPathfind());

    private bool HasViableTargets => _viablePathsFilter.HasAnyValue(true);

    private bool IsEndingPatrol => _endingPatrol && !IsPathfindingFinished;

    private bool PathEndReached => ReferenceEquals(_currTile, _currPath.GetEndTile());

    private bool TooMuchZigZag => _zigzagCounter >= _zigzagMax;

    /// <summary>A search failed for good: without a new one the object would stand for ever.</summary>
    private bool HasFailedSearch =>
        Array.TrueForAll(_pathToNodes, static p => !p.IsSearchingPathfind()) && !IsPathfindingFinished;

    public void ConfigPaths(int layerMask)
    {
        _currPath.SetLayerMask(layerMask);
        foreach (var path in _pathToNodes)
            path.SetLayerMask(layerMask);
    }

    public void ResetLevel()
    {
        _currTile = _me.GetCurrentTile();
        _lastNodeVisited = INVALID_NODE;
        _currTarget = INVALID_NODE;
        _needSearch = true;
        _currPath.ResetLevel();
        foreach (var path in _pathToNodes)
            path.ResetLevel();
        _updateID = 0;
        _updateIDLastTimeMoved = 0;
        ResetZigZagLimiter();
    }

    public void ResetZigZagLimiter()
    {
        _zigzagCounter = 0;
        _zigzagMax = Dice.Range(2, 6);
    }

    public void Update()
    {
        _updateID++;
        if (!IsPatrolling && IsPathfindingFinished)
        {
            FilterTargets();
            if (HasViableTargets)
            {
                SelectNewTarget();
                ResetZigZagLimiter();
            }
            else
            {
                _needSearch = true;
            }
        }
        if (IsEndingPatrol)
            Move();
        if (IsPatrolling)
            WalkLeg();
        else if (HasFailedSearch)
            _needSearch = true;
        if (_needSearch)
            SearchPaths();
    }

    /// <summary>Ends the leg; with <paramref name="stop"/> the object stands still until the next one.</summary>
    public void EndPatrol(bool stop)
    {
        _needSearch = true;
        _endingPatrol = !stop;
        _lastNodeVisited = _currTarget;
        _currTarget = INVALID_NODE;
    }

    private void WalkLeg()
    {
        if (!TryPrefetchNextTile())
        {
            EndPatrol(true);
            return;
        }
        Move();
        if (MovedFromTile() && (PathEndReached || TooMuchZigZag))
            EndPatrol(false);
    }

    private void SearchPaths()
    {
        for (var i = 0; i < _nodes.Length; i++)
        {
            _pathToNodes[i].StopPathfind();
            _pathToNodes[i].FindPathfind(_nodes[i]);
        }
        _needSearch = false;
    }

    /// <summary>Under water all the way, nobody in front, not here already; and not back again, if there is a choice.</summary>
    private void FilterTargets()
    {
        for (var i = 0; i < _nodes.Length; i++)
        {
            var tile = _nodes[i].GetCurrentTile();
            var path = _pathToNodes[i];
            _viablePathsFilter[i] = tile is not null && tile.IsFlooded(true)
                && path.HasNonIntermediatePathfind() && path.mTilesPath.AreFlooded()
                && !IsNeighbourOn(path.GetTileAfterCurrentOne())
                && !ReferenceEquals(tile, _me.GetCurrentTile());
        }
        if (_lastNodeVisited != INVALID_NODE && _viablePathsFilter.HasMoreThanOneValue(true))
            _viablePathsFilter[_lastNodeVisited] = false;
    }

    private void SelectNewTarget()
    {
        var viable = _viablePathsFilter.ToIndexArrayWithValue(true);
        _currTarget = viable[Dice.Range(0, viable.Length)];
        _currPath.ClonePath(_pathToNodes[_currTarget]);
    }

    // When a door shuts in the middle of a leg, the way that is found round it may leave the water.
    private bool TryPrefetchNextTile() =>
        _currPath.mTilesPath.AreFlooded() && !IsNeighbourOn(_currPath.GetTileAfterCurrentOne()) && PrefetchSystem.TryPrefetch(_currPath.GetTileIAmGoing(true), _me);

    private bool IsNeighbourOn(Tile? aTile)
    {
        foreach (var neighbour in _neighbours)
        {
            // Who is gone still knows its last tile.
            if (aTile is not null && neighbour.IsEnabled() && ReferenceEquals(neighbour.GetCurrentTile(), aTile))
                return true;
        }
        return false;
    }

    private void Move()
    {
        if (_me.GetPhysicsMovableGuided() is { } mover && _currPath.GetCanProcessAndNextMove(out var direction, out _)
            && mover.IsMovable())
            mover.MoveByPathfind(direction.ToVector3());
    }

    private bool MovedFromTile()
    {
        if (_updateIDLastTimeMoved == _updateID)
            return true;
        var tile = _me.GetCurrentTile();
        if (ReferenceEquals(tile, _currTile))
            return false;
        if (ReferenceEquals(tile, _lastTile))
            _zigzagCounter++;
        _updateIDLastTimeMoved = _updateID;
        _lastTile = _currTile;
        _currTile = tile;
        return true;
    }
}
