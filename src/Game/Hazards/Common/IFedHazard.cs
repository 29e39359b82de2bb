using System.Numerics;

namespace NightShift.Game;

/// <summary>A tile of water or gas, as its <see cref="SourceLinks{T}"/> need to know it.</summary>
public interface IFedHazard<T> where T : class
{
    /// <summary>The layers that cut it off from a source.</summary>
    int PathObstacles { get; }

    /// <summary>Where the source puts its first tile.</summary>
    Vector3 OutletOf(T source);

    /// <summary>The links on that neighbouring tile, if this tile passes a connection, or the loss of one, on to it.</summary>
    SourceLinks<T>? PassesOnTo(Tile? neighbour, bool isConnecting);
}
