namespace NightShift.Game;

/// <summary>A loop that the level's author drew: a node below this object on each of its tiles.</summary>
public class LogicCircuitVermisManual : LogicInGame
{
    /// <summary>Count <see cref="customSize"/> tiles instead of the nodes.</summary>
    public bool hasCustomSize;

    public int customSize;

    /// <summary>Of two loops on a tile the higher counts; those found by the game have 5 and 6.</summary>
    public int Priority = 8;

    private List<Node> mCircuitTiles = [];

    public override void Initialize()
    {
        base.Initialize();
        mCircuitTiles = GetComponentsInChildren<Node>(includeInactive: true);
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        foreach (var node in mCircuitTiles)
            node.Disable();
    }

    public void AddToLevelCircuits()
    {
        var tiles = mCircuitTiles.Select(static node => node.GetCurrentTile()).OfType<Tile>().ToList();
        var circuit = new CircuitVermis();
        circuit.Initialize();
        tiles.ForEach(circuit.AddCustomCircuitTile);
        tiles.ForEach(circuit.AddCustomCircuitEscapeTile);
        // A worm goes round it twice before it calms down.
        circuit.SetCircuitLength(2 * (hasCustomSize ? customSize : mCircuitTiles.Count));
        circuit.Priority = Priority;
        foreach (var tile in tiles)
            CircuitVermis.AddLevelCircuit(tile, circuit);
    }
}
