namespace NightShift.Game;

/// <summary>What one cell of a layer holds.</summary>
public sealed class TileInstance(int aId, SpecialTileOptions aSpecialOptions, WaterTileOptions aWaterOptions)
{
    /// <summary>Clockwise.</summary>
    public enum Rotation { r0, r90, r180, r270 }

    /// <summary>The id of an empty cell.</summary>
    public const int Empty = -1;

    /// <summary>Its number in the tileset, and so the place of its picture on the sheet.</summary>
    public int id = aId;

    public Rotation rotation;
    public bool flippedHorizontally;
    public bool flippedVertically;

    /// <summary>Height of the layer that holds it.</summary>
    public int layer = -1;

    public int levelPaintings = -1;
    public SpecialTileOptions specialOptions = aSpecialOptions;
    public WaterTileOptions waterTileOptions = aWaterOptions;

    public bool IsMirrored => flippedHorizontally != flippedVertically;

    public TileInstance Clone() => (TileInstance)MemberwiseClone();

    public bool HasSameParameters(TileInstance? other) =>
        other is not null && id == other.id && rotation == other.rotation
        && flippedHorizontally == other.flippedHorizontally && flippedVertically == other.flippedVertically
        && layer == other.layer && levelPaintings == other.levelPaintings
        && specialOptions == other.specialOptions && waterTileOptions == other.waterTileOptions;

    public void RotateLeft() => Turn(3);

    public void RotateRight() => Turn(1);

    // A flip is made after the turn, so a quarter turn of the result makes it the other flip.
    private void Turn(int quarters)
    {
        (flippedHorizontally, flippedVertically) = (flippedVertically, flippedHorizontally);
        if (Enum.IsDefined(rotation))
            rotation = (Rotation)(((int)rotation + quarters) % 4);
    }
}
