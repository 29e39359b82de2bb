/*
 * Draws the way ahead while infrared is active and the creature is on a chase path.
 * UpdateShowInfraredPath builds the line anew on each call, from the sprite through the tiles
 * still to come, and needs InitializeInfraredPath to have run. RestartInfraredPath makes it grow
 * from nothing again.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// In infrared its way shows: a line that grows tile by tile, with an arrow's head over the last.
public partial class LogicSagitta
{
    /// <summary>
    /// The head reaches this far to both sides of the last tile's centre, so it is 176 long.
    /// </summary>
    private const float HalfLengthOfEnd = 88;

    /// <summary>A longer way is shown only so far.</summary>
    public int mMaxInfraredPoints = 100;

    /// <summary>Seconds for each further tile.</summary>
    public float mShowEachInfraredNodeTime = 0.2f;

    private LineRenderer mInfraredPath = null!;
    private LineRenderer mInfraredPathEnd = null!;
    private float mCurrentShowEachInfraredNodeTime;
    private int mNumberOfNodesShown;

    private void InitializeInfraredPath()
    {
        mInfraredPath = Part<LineRenderer>("InfraredPath");
        mInfraredPathEnd = Part<LineRenderer>("InfraredPathEnd");
        mInfraredPath.PointCount = mMaxInfraredPoints;
    }

    private void RestartInfraredPath() => (mCurrentShowEachInfraredNodeTime, mNumberOfNodesShown) = (0, 0);

    private void HideInfraredPath() => mInfraredPath.Enabled = mInfraredPathEnd.Enabled = false;

    private void UpdateShowInfraredPath()
    {
        // Hidden first, so that every early return leaves nothing on screen.
        HideInfraredPath();
        if (!mGameManager.IsInfraredActive() || !IsOnChasePath || State == LogicSagittaState.TransformWalkOpen)
            return;
        var tiles = mPath!.GetTilesPath();
        if ((mCurrentShowEachInfraredNodeTime += Time.Delta) >= mShowEachInfraredNodeTime)
            (mCurrentShowEachInfraredNodeTime, mNumberOfNodesShown) = (0, Math.Min(mNumberOfNodesShown + 1, tiles.Count));

        Vector2 before = GetGraphicsWorldPosition().ToVector2(), last = before;
        mInfraredPath.SetPoint(0, AboveFloor(last));
        var count = 1;
        // The limit is an index into the whole path, not a length from here. At position 2 with 4
        // shown, tiles 2, 3 and 4 are drawn; with 1 shown the loop does not run and nothing
        // appears.
        for (var i = mPath.GetCurrentPathPos(); i >= 0 && i < tiles.Count && i <= mNumberOfNodesShown && count < mInfraredPath.PointCount; i++)
        {
            (before, last) = (last, tiles[i].GetTileCenterWorldPosition());
            mInfraredPath.SetPoint(count++, AboveFloor(last));
        }
        if (count == 1)
            return;
        var isWhole = mNumberOfNodesShown == tiles.Count;
        if (isWhole)
        {
            // Coming from the left to a last tile at X 500, the head runs from 412 to 588, and
            // last moves back to 412 so that the line ends where the head begins.
            var reach = (last - before).NormalizedOrZero() * HalfLengthOfEnd;
            mInfraredPathEnd.SetPoint(1, AboveFloor(last + reach));
            mInfraredPathEnd.SetPoint(0, AboveFloor(last -= reach));
        }
        // The line keeps all its points; those that are not needed lie on its end.
        for (var i = count - 1; i < mInfraredPath.PointCount; i++)
            mInfraredPath.SetPoint(i, AboveFloor(last));
        mInfraredPathEnd.Enabled = isWhole;
        // With two points and the head showing, the head alone covers the way.
        mInfraredPath.Enabled = !isWhole || count > 2;
    }

    private static Vector3 AboveFloor(Vector2 place) => new(place, GraphicsTileSync.CalculateGraphicsZ(GraphicsZ.ASSETS_CASCO_2, place));
}
