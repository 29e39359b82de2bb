/*
 * Makes and keeps the flying copies of a tile's plate, and switches the plate and its paintings on
 * and off. GetFlyingObjectCommon builds a copy, which is then either sent along Route to the
 * breach or set to grow back; Keep puts it in mFlyingObjects, where later changes of state find it
 * and disable it. Creation can answer null, so callers have to manage without a copy. Route should
 * be set before a copy is sent off, as it is handed over at that moment.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The plate that lies here, and the copies of it that fly off or grow back.
public partial class LogicVoidTile
{
    private readonly List<LogicVoidFlyingObject> mFlyingObjects = [];
    private List<Renderer> mRenderersToHide = [];
    private MeshRenderer? mTileGraphicsRenderer;
    private PlateLook? mLook;

    /// <summary>Where the plate lies.</summary>
    private Vector2 PlatePosition =>
        mTileGraphicsRenderer == null ? GetInitialPosition() : mTileGraphicsRenderer.Transform.Position.ToVector2();

    public void SetTileGraphics(MeshRenderer aTileGraphics, Mesh? aMeshForBroken, List<Renderer> aPaintingsToHide)
    {
        (mTileGraphicsRenderer, mRenderersToHide) = (aTileGraphics, aPaintingsToHide);
        if (aTileGraphics.SharedMesh is { } whole)
            mLook = PlateLook.Of(aTileGraphics, whole, aMeshForBroken);
    }

    /// <summary>A piece for somebody who stands here to ride; a new one when all are taken or gone.</summary>
    public LogicVoidFlyingObject? GetFlyingObjectAvailableOnThisTile(Tile characterTile)
    {
        foreach (var flying in mFlyingObjects)
        {
            if (flying.IsAvailable(characterTile))
                return flying;
        }
        var piece = GetGoingToVoidTileFlyingObject(null);
        Keep(piece);
        return piece;
    }

    public void DeactivateAllFlyingObjects()
    {
        // Each piece leaves the list before it is disabled, so the loop ends whether or not
        // Disable leads to RemoveDisableFlyingObject.
        while (mFlyingObjects is [var first, ..])
        {
            mFlyingObjects.RemoveAt(0);
            first.Disable();
        }
    }

    public void RemoveDisableFlyingObject(LogicVoidFlyingObject aFlyingObject) => mFlyingObjects.Remove(aFlyingObject);

    private void DeactivateAllRespawningObjects()
    {
        // Backwards, so that a piece that drops out of the list while being disabled moves only
        // entries already visited.
        for (var i = mFlyingObjects.Count - 1; i >= 0; i--)
        {
            if (mFlyingObjects[i].IsRespawning())
                mFlyingObjects[i].Disable();
        }
    }

    /// <summary>
    /// False when there is no growing copy at all, and UpdateState then turns the tile into floor
    /// without waiting.
    /// </summary>
    private bool IsFlyingObjectRespawning() => mFlyingObjects.Exists(static piece => piece.IsRespawning() && !piece.HasFinishedRespawn());

    /// <param name="grown">A plate that was growing back flies off at that size, and goes on growing.</param>
    private LogicVoidFlyingObject? GetGoingToVoidTileFlyingObject(float? grown)
    {
        if (GetFlyingObjectCommon() is not { } piece)
            return null;
        piece.GoToVoid(Orientation8.Default);
        piece.SetFinishedRespawn(grown is null);
        // A plate grown to 0.4 gets a scale of (0.4, 0.4, 1), so the third axis stays at full
        // size.
        if (grown is { } size)
            piece.SetGraphicsScale(new Vector3(size, size, 1));
        piece.SetPathToVoidStartPoint(Route, mVoidStartPointToExitShip);
        return piece;
    }

    private LogicVoidFlyingObject? GetRespawnFlyingObject()
    {
        var piece = GetFlyingObjectCommon();
        piece?.Respawn();
        return piece;
    }

    private LogicVoidFlyingObject? GetFlyingObjectCommon()
    {
        if (LogicVoidFlyingObject.CreateNewVoidFlyingObject(GetInitialPosition()) is not { } piece)
            return null;
        piece.SetGraphics(this, PlatePosition, mLook);
        // The copy is created at the tile's initial position, but the plate may lie elsewhere.
        piece.MoveToPosition(PlatePosition, true, true);
        piece.UpdateTileSyncComponents();
        return piece;
    }

    private void Keep(LogicVoidFlyingObject? piece)
    {
        if (piece != null)
            mFlyingObjects.Add(piece);
    }

    private void ShowPlate(bool isShown)
    {
        if (mTileGraphicsRenderer != null)
            mTileGraphicsRenderer.Enabled = isShown;
    }

    private void ShowPaintings(bool isShown)
    {
        foreach (var painting in mRenderersToHide)
            painting.Enabled = isShown;
    }

    private void ClearGraphics() => (mTileGraphicsRenderer, mRenderersToHide) = (null, []);
}
