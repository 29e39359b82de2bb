using System.Runtime.CompilerServices;

namespace NightShift.Game;

public sealed partial class TileMap
{
    /// <summary>One recorded change: applying it writes <paramref name="Tile"/> into a cell of a layer.</summary>
    public sealed record ActionNode(
        TileMap TileMap, TileMapGame TileMapGame, TileLayer TileLayer, TileInstance Tile, int Index,
        int PosX, int PosY, int GroupX, int GroupY, bool IsPaintings, int LayerPaintings)
    {
        /// <summary>0 for the same change, else -1: changes have no order.</summary>
        public int CompareTo(ActionNode? other) => Equals(other) ? 0 : -1;

        public bool Equals(ActionNode? other) =>
            other is not null && ReferenceEquals(TileMap, other.TileMap) && ReferenceEquals(TileMapGame, other.TileMapGame)
            && ReferenceEquals(TileLayer, other.TileLayer) && Tile.HasSameParameters(other.Tile)
            && (Index, PosX, PosY, GroupX, GroupY) == (other.Index, other.PosX, other.PosY, other.GroupX, other.GroupY)
            && (IsPaintings, LayerPaintings) == (other.IsPaintings, other.LayerPaintings);

        public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);
    }
}
