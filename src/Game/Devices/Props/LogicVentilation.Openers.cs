/*
 * Decides whether the grate must be open. UpdateState asks HasToOpen while the grate is closed or
 * open, not while it swings. In one mode the answer comes straight from the tile tables. In the
 * others each call moves a search on by one step, and the answer is the winner of the last
 * finished pass. The detector supplies the candidates, and one shared path object measures their
 * ways in turn.
 */
namespace NightShift.Game;

// Who it opens for: hunters, tongue creatures and gas. Those near it are searched one at a time for a short way to the grate,
// and when all have been tried the nearest holds it open.
public partial class LogicVentilation
{
    public enum VentilationOpenMode
    {
        /// <summary>For who is on its tile or about to step on it.</summary>
        NextTile,

        /// <summary>For who is within <see cref="mOpenTileDistance"/>.</summary>
        TileDistance,

        /// <summary>The same, but a creature's way must lead through it.</summary>
        TileDistanceAndInPath,
    }

    public VentilationOpenMode mVentilationOpenMode = VentilationOpenMode.TileDistance;
    /// <summary>
    /// Gives both the size of the detector and the greatest length of a way. The detector is sized
    /// once, in InitializeOpeners, so a later change reaches only the search.
    /// </summary>
    public int mOpenTileDistance = 1;

    private readonly List<LogicInGame> mOpenersToFindPathList = [];
    private PhysicsComponent mTriggerOpenerDetector = null!;
    private KM_Path mPathToOpener = null!;
    private LogicInGame? mCurrentOpenerToEscapeFromSearch;

    /// <summary>The nearest of this pass so far, and the length of his way.</summary>
    private LogicInGame? mClosestSearchOpenerToEscapeFrom;
    /// <summary>
    /// Has no meaning while there is no nearest one, so ResetOpeners leaves it alone.
    /// </summary>
    private float mClosestSearchLength;

    /// <summary>The nearest of the last whole pass.</summary>
    private LogicInGame? mOpenerToEscapeFrom;

    private void InitializeOpeners()
    {
        mTriggerOpenerDetector = Part<PhysicsComponent>("TriggerOpenerDetector");
        mTriggerOpenerDetector.GetMainWrapper()?.SetSphereSize(mGameManager.GetTileXSize() * mOpenTileDistance * 0.7f);
        mPathToOpener = new KM_Path(this);
        mPathToOpener.SetHasToCheckIfItFits(false);
        mPathToOpener.SetLayerMask(mGameManager.LayerMaskWallsAndHoles);
    }

    private void ResetOpeners()
    {
        mOpenerToEscapeFrom = mClosestSearchOpenerToEscapeFrom = mCurrentOpenerToEscapeFromSearch = null;
        mOpenersToFindPathList.Clear();
        mPathToOpener.StopPathfind();
    }

    /// <summary>
    /// IsSeen comes first: a grate whose face is hidden starts no search, and PostResetLevel
    /// switches its detector off.
    /// </summary>
    private bool HasToOpen() => IsSeen && (mVentilationOpenMode == VentilationOpenMode.NextTile ? HasOpenerOnTile() : HasOpenerNear());

    /// <summary>
    /// With no Furax there the comparison is null == false, which is not true, so an empty tile
    /// does not open the grate. Nor does one that lies in ambush.
    /// </summary>
    private bool HasOpenerOnTile() => LogicBestiola.sTilesBestiola.Has(mTile) || LogicBestiola.sTilesBestiolaGoingTo.Has(mTile)
        || LogicFurax.sTilesFurax.At(mTile)?.HasToAmbush() == false || LogicFurax.sTilesFuraxGoingTo.At(mTile)?.HasToAmbush() == false
        || LogicGas.sGasInstances.Has(mTile);

    private bool HasOpenerNear()
    {
        // One step a call: a finished way is judged now, and the next call starts another search.
        if (mPathToOpener.HasNonIntermediatePathfind())
            KeepIfNearest();
        else if (!mPathToOpener.IsSearchingPathfind())
            SearchNext();
        // Tested again here, so one that dies, is disabled or goes into ambush lets go of the
        // grate before the pass is over.
        return IsValidOpener(mOpenerToEscapeFrom);
    }

    private void KeepIfNearest()
    {
        var length = mPathToOpener.GetPathTileLength();
        // On a tie the earlier one stays: of the lengths 3, 2, 2 the second wins.
        if (mClosestSearchOpenerToEscapeFrom == null || length < mClosestSearchLength)
            (mClosestSearchOpenerToEscapeFrom, mClosestSearchLength) = (mCurrentOpenerToEscapeFromSearch, length);
        // Otherwise the next call would meet the same finished way again and the pass would not go
        // on.
        mPathToOpener.StopPathfind();
    }

    private void SearchNext()
    {
        if (GetNextOpener() is { } opener)
        {
            mCurrentOpenerToEscapeFromSearch = opener;
            mPathToOpener.SetMaxTileLength(mOpenTileDistance);
            mPathToOpener.FindPathfind(opener.GetGraphicsWorldPosition());
            return;
        }
        // Nobody valid is left in the list, so the pass is over. Its result may be null, and then
        // the grate closes. Until here the old winner counts, which keeps the grate steady during
        // a pass.
        mOpenerToEscapeFrom = mClosestSearchOpenerToEscapeFrom;
        mClosestSearchOpenerToEscapeFrom = null;
        FillOpenerToEscapeFromList();
    }

    private LogicInGame? GetNextOpener()
    {
        for (var i = 0; i < mOpenersToFindPathList.Count; i++)
        {
            var candidate = mOpenersToFindPathList[i];
            if (!IsValidOpener(candidate))
                continue;
            mOpenersToFindPathList.RemoveAt(i);
            return candidate;
        }
        return null;
    }

    private void FillOpenerToEscapeFromList()
    {
        mOpenersToFindPathList.Clear();
        mPathToOpener.StopPathfind();
        foreach (var contact in mTriggerOpenerDetector.GetCollisions())
        {
            // Contains keeps one with several contacts from being searched for twice in a pass.
            if (contact.colPhase != CollisionPhase.CollisionExit && contact.otherPhysics.GetLogicAssociated() is { } other
                && IsValidOpener(other) && !mOpenersToFindPathList.Contains(other) && UsesDucts(other))
            {
                mOpenersToFindPathList.Add(other);
            }
        }
    }

    /// <summary>
    /// Asked only while the list is filled. In the strictest mode a creature is turned away when
    /// the grate has no tile; gas passes in all modes.
    /// </summary>
    private bool UsesDucts(LogicInGame other) => other.mType switch
    {
        InGameType.Gas => true,
        InGameType.Furax or InGameType.Bestiola =>
            mVentilationOpenMode != VentilationOpenMode.TileDistanceAndInPath || (mTile is not null && other.IsTileInPath(mTile)),
        _ => false,
    };

    private bool IsValidOpener(LogicInGame? other) =>
        other != null && other != this && other.IsEnabled() && !other.IsDead() && !other.HasToAmbush();
}
