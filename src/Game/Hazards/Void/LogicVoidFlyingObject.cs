using System.Numerics;

namespace NightShift.Game;

/// <summary>A piece of floor that flies in the void.</summary>
[Placeholder]
public partial class LogicVoidFlyingObject : LogicInGame
{
    public static readonly Dictionary<LogicVoidFlyingObject, Tile> sVoidTileGoingTo = [];
    public static readonly TileTable<LogicVoidFlyingObject> sGoingToVoidTile = [];
    public static readonly Dictionary<LogicVoidFlyingObject, Tile> sVoidTileCurrent = [];
    public static readonly TileTable<LogicVoidFlyingObject> sCurrentVoidTile = [];
    public static readonly HashSet<Tile> sEndInsideVoidTilesCharacter = [];
    public static ObjectPool? sVoidFlyingObjectPool;

    public Tile? mLastTileGoingTo;

    public void SetCharacterOnTile(LogicInGame? aLogicInGame) { }

    public bool TileIsFlyingToVoid() => false;

    public Vector3 GetTileGraphicsPosition() => GetGraphicsWorldPosition();

    public Vector3 GetLeaveShipDirection() => Vector3.Zero;
}
