using System.Runtime.CompilerServices;

namespace NightShift.Game;

public sealed partial class PathfindingModule
{
    /// <summary>
    /// What a search knows of a tile. Records are made once a level: one counts only while it carries the id of the
    /// current search, so that a new search has nothing to clear.
    /// </summary>
    public sealed class PathfindingNodeInfo
    {
        public int idUsed = -1;

        /// <summary>Cost from the start.</summary>
        public float g_score;

        /// <summary>The same with the estimate to the target.</summary>
        public float f_score;

        public Tile? parent;
        public Tile keyTile = null!;
        public int tileDistanceFromStart;

        /// <summary>Of an open record: how many tiles the search had opened before this one.</summary>
        internal int openedAfter;

        /// <summary>Of an open record: the last round of searching in which the mover was found to fit here.</summary>
        internal long roundWithRoom;

        [MethodImpl(MethodImplOptions.AggressiveInlining)]
        public void SetData(
            int aIdUsed, float aG_Score, float aF_Score, Tile? aParent, Tile aKeyTile, int aTileDistanceFromStart)
        {
            idUsed = aIdUsed;
            g_score = aG_Score;
            f_score = aF_Score;
            parent = aParent;
            keyTile = aKeyTile;
            tileDistanceFromStart = aTileDistanceFromStart;
        }
    }
}
