namespace NightShift.Game;

public sealed partial class PathfindingModule
{
    /// <summary>
    /// What a search knows of a tile. Records are made once a level: one counts only while it carries the id of the
    /// current search, so that a new search has nothing to clear.
    /// </summary>
    public sealed class PathfindingNodeInfo
    {
        /// <summary>The last search that closed the tile.</summary>
        public int idUsed = -1;

        /// <summary>Cost from the start.</summary>
        public float g_score;

        /// <summary>The same with the estimate to the target.</summary>
        public float f_score;

        public Tile? parent;
        public Tile keyTile = null!;
        public int tileDistanceFromStart;

        /// <summary>The last search that opened the tile.</summary>
        internal int idOpened = -1;

        /// <summary>How many tiles that search had opened before this one.</summary>
        internal int openedAfter;

        /// <summary>The last round of searching in which the mover was found to fit here.</summary>
        internal long roundWithRoom;
    }
}
