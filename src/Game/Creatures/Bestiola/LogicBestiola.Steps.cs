using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Tile by tile: who stands where, and whether it may step on.
public partial class LogicBestiola
{
    public static readonly Dictionary<LogicBestiola, Tile> sBestiolaTiles = [];
    public static readonly TileTable<LogicBestiola> sTilesBestiola = [];
    public static readonly Dictionary<LogicBestiola, Tile> sBestiolaTilesGoingTo = [];
    public static readonly TileTable<LogicBestiola> sTilesBestiolaGoingTo = [];
    public static readonly TileClaims<LogicBestiola> sClaims =
        new(sTilesBestiola, sBestiolaTiles, sTilesBestiolaGoingTo, sBestiolaTilesGoingTo);

    private Tile? NextTile => mPath?.GetTileIAmGoing(false);

    private Vector2 Place => GetPosition().ToVector2();

    private bool IsSolid => mPhysicsMainWrapper?.IsEnabled() == true;

    public static void UpdateAllBestiolaTileDictionary()
    {
        foreach (var bestiola in AllBestioles)
            bestiola.UpdateBestiolaTileDictionary();
    }

    private void UpdateBestiolaTileDictionary()
    {
        var isThere = IsEnabled() && (IsSolid || State is LogicBestiolaState.JumpStunt or LogicBestiolaState.JumpEnd);
        sClaims.Update(this, isThere ? GetCurrentTile() : null, HasPathfind() ? mPath!.GetTileIAmGoing(true) : null);
    }

    private bool CanAdvanceToNextTile(Tile? t, bool aIgnoreIfCurrentTile)
    {
        if (t is null || (HasCollidedWith(InGameType.Bestiola) && mLogicInGameCollided!.GetCurrentTile() == t))
            return false;
        if (aIgnoreIfCurrentTile && t == GetCurrentTile())
            return true;
        if (sClaims.OtherOn(t, this)?.IsJumpEnd() == false || sClaims.OtherGoingTo(t, this)?.IsJumpEnd() == false)
            return false;
        if (!NextTileHas(mGameManager.LayerMaskWallsOnlyDoors))
            return true;
        if (IsWandering)
        {
            if (!mPathToIdleTilesCenter.IsSearchingPathfind() && !mPathToIdleTilesCenter.HasNonIntermediatePathfind())
                SetInitialTile(GetCurrentTile(), false);
            ResetWalkTilesMovement(State == LogicBestiolaState.FindSafeZoneIdle);
        }
        return false;
    }

    /// <summary>True when it has stepped along its path.</summary>
    private bool ProcessPathfindOrWait(bool aChase, bool aIdleIfCantWalk)
    {
        var steps = CanAdvanceToNextTile(NextTile, false);
        if (steps)
            ProcessPathfind();
        var looksBusy = steps || !aIdleIfCantWalk;
        if (aChase && looksBusy)
            SetChaseAnimation();
        else if (aChase)
            SetChaseIdleAnimation();
        else if (looksBusy)
            SetWalkAnimation();
        else
            SetIdleAnimation();
        return steps;
    }

    private bool ProcessPathfindOrWaitLineUp()
    {
        if (CanAdvanceToNextTile(NextTile, true))
        {
            ProcessPathfind();
            if (!IsFindingPositionInRoom())
                mIsReadyToGoToRoom = false;
            SetLineUpWalkAnimation();
            return true;
        }
        mIsReadyToGoToRoom = true;
        if (Lead is { } lead)
        {
            if (sClaims.OtherOn(NextTile, this) is { } holder && holder != lead)
            {
                SetLookAtRotation(NextTile!.GetTileCenterWorldPosition().ToVector3());
                CheckIfNeedsToHideForever(holder);
            }
            else if (lead != this)
            {
                LookTowards(lead.GetPosition());
            }
        }
        SetLineUpIdleAnimation();
        return false;
    }

    /// <summary>Rather than stare at a wall it looks along it.</summary>
    private void LookTowards(Vector3 position)
    {
        if (SetLookAtRotationIfFreeTile(position, out var refused))
            return;
        SetRotation(refused is Orientation8.Up or Orientation8.Down
            ? position.X < Place.X ? Orientation8.Left : Orientation8.Right
            : position.Y < Place.Y ? Orientation8.Down : Orientation8.Up);
    }

    private bool SetLookAtRotationIfFreeTile(Vector3 aPosition, out Orientation8 oNewOrientation)
    {
        var before = GetOrientation8();
        SetLookAtRotation(aPosition);
        oNewOrientation = GetOrientation8();
        if (oNewOrientation is not (Orientation8.Up or Orientation8.Right or Orientation8.Down or Orientation8.Left)
            || IsWalkable(GetTileForward()))
            return true;
        SetRotation(before);
        return false;
    }
}
