using System.Numerics;

namespace NightShift.Game;

/// <summary>Blocks all tiles under its box.</summary>
public class LogicFuraxBlockerMultipleTiles : LogicFuraxBlocker
{
    /// <summary>A little beyond half a tile, so that a box as wide as its tiles takes in exactly those.</summary>
    private const float FirstSample = 88;

    private readonly List<Tile> mOccupiedTiles = [];

    public override List<Tile> GetOccupiedTileList() => mOccupiedTiles;

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mOccupiedTiles.Clear();
    }

    public void UpdateOccupiedTiles()
    {
        mOccupiedTiles.Clear();
        var half = GetSize() / 2;
        var centre = Transform.Position;
        for (var x = centre.X - half.X + FirstSample; x <= centre.X + half.X; x += mGameManager.GetTileXSize())
        {
            for (var y = centre.Y - half.Y + FirstSample; y <= centre.Y + half.Y; y += mGameManager.GetTileYSize())
            {
                if (mTilemapModule.GetTile(new Vector2(x, y)) is { } tile)
                    mOccupiedTiles.Add(tile);
            }
        }
    }
}
