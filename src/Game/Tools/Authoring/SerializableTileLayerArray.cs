namespace NightShift.Game;

/// <summary>The layers of one level of paintings, by height.</summary>
public sealed class SerializableTileLayerArray(int aLength)
{
    public TileLayer[] mTileLayers = new TileLayer[aLength];

    public int Length => mTileLayers.Length;

    public TileLayer this[int i]
    {
        get => mTileLayers[i];
        set => mTileLayers[i] = value;
    }
}
