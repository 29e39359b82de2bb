/*
 * Creates, sets and clears the trap of a room, together with the creatures that line up in it.
 * While the level loads, CheckRoomForTrap may first bar the room, then
 * CheckIfTrapAndBestiolaInstancesAreNeeded creates what it may need. On a reset,
 * RandomizeTrapBetweenSameID settles mStartsWithActivatedBestiolaTrap, and PostResetLevel reads
 * that flag afterwards to choose between ForceSetBestiolaTrapActive and
 * ForceSetBestiolaTrapInactive. Trap and creatures are created once and then reused, and the
 * creatures get their places from AssignTileInRoom.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The trap that tongue creatures make of a room.</summary>
public partial class LogicRoom
{
    private const string TrapTemplate = "Characters/Creatures/BestiolaTrap";
    private const string BestiolaTemplate = "Characters/Creatures/Bestiola";

    /// <summary>With more tongue creatures than this about, any room may become a trap.</summary>
    private const int BestiolasThatNeedTraps = 3;

    /// <summary>Tiles that the trap leaves free along its border, on both sides together.</summary>
    private const float TrapMargin = 1.4f;

    public bool mIsBestiolaTrapAllowed = true;

    /// <summary>The trap is set after each reset.</summary>
    public bool mStartsWithActivatedBestiolaTrap;

    /// <summary>Chance picks which rooms of a group start with a trap; -1 is no group.</summary>
    public int mBestiolaTrapGroupID = -1;

    /// <summary>How many rooms of the group it picks.</summary>
    public int mNumberOfGroupRoomsWithTrap = 1;

    public int mNumberOfBestiolasFormingStartTrap = 4;

    /// <summary>What this room adds to the pool of the trap's pictures.</summary>
    public int mPrecreatedTrapGraphicsInstances = 20;

    /// <summary>
    /// Filled by InstantiateBestiolasIfNeeded and reused on later resets; the first entry is handed
    /// to the whole line-up.
    /// </summary>
    private readonly List<LogicBestiola> mBestiolasToSetInStartTrap = [];
    private LogicBestiolaTrap? mBestiolaTrap;
    /// <summary>
    /// Goes back to false only in Initialize, so setting the trap again does not create a second
    /// group of creatures.
    /// </summary>
    private bool mHasInstantiatedBestiolas;
    private bool mTrapIsAlreadyRandomized;

    /// <summary>
    /// Keeps this room from starting another draw in the same reset; PreResetLevel takes the mark
    /// away.
    /// </summary>
    public void SetTrapAlreadyRandomized() => mTrapIsAlreadyRandomized = true;

    /// <summary>
    /// A trap that is still closing down counts here, while IsTrapActive leaves it out.
    /// </summary>
    public bool IsTrapActiveOrDesactivating() => mIsBestiolaTrapAllowed && mBestiolaTrap != null && mBestiolaTrap.IsEnabled();

    public bool IsTrapActive() => IsTrapActiveOrDesactivating() && !mBestiolaTrap!.mIsDeactivating;

    public bool IsVermisInsideTrap() => IsTrapActiveOrDesactivating() && mBestiolaTrap!.mVermisInsideTrap;

    public void ForceSetBestiolaTrapAllowed()
    {
        mIsBestiolaTrapAllowed = true;
        InstantiateBestiolaTrapIfNeeded();
    }

    public void ForceSetBestiolaTrapNotAllowed()
    {
        mIsBestiolaTrapAllowed = false;
        ForceSetBestiolaTrapInactive();
    }

    public void ForceSetBestiolaTrapActive()
    {
        ForceSetBestiolaTrapAllowed();
        // Has to be set before the loop below: it makes GetOtherRoomHasTrap true, so the other
        // allowed rooms get their trap objects now as well.
        mStartsWithActivatedBestiolaTrap = true;
        InstantiateBestiolasIfNeeded();
        foreach (var room in World.FindAll<LogicRoom>())
            room.CheckIfTrapAndBestiolaInstancesAreNeeded();
        ActivateTrap(0);
        // Frees the tiles held since an earlier line-up, so that the creatures choose from the
        // whole border.
        SetAssignablePositions();
        AssignBestiolaIDAndPositionsInTrap();
    }

    public void ForceSetBestiolaTrapInactive()
    {
        // Left at true, it would make the next PostResetLevel set the trap again.
        mStartsWithActivatedBestiolaTrap = false;
        foreach (var bestiola in mBestiolasToSetInStartTrap)
            bestiola.Disable();
        DeactivateTrap();
    }

    /// <summary>
    /// A trap that is already enabled keeps its own time. The trap is returned whether or not this
    /// call enabled it, and null means that none was created.
    /// </summary>
    public LogicBestiolaTrap? ActivateTrap(float aTimeBeforeTrapBecomesActive)
    {
        if (mIsBestiolaTrapAllowed && mBestiolaTrap != null && !mBestiolaTrap.IsEnabled())
        {
            mGameManager.ResetGameObject(mBestiolaTrap);
            mBestiolaTrap.Enable();
            mBestiolaTrap.mTimeBeforeTrapBecomesActive = aTimeBeforeTrapBecomesActive;
        }
        return mBestiolaTrap;
    }

    public void DeactivateTrap()
    {
        if (mBestiolaTrap != null)
            mBestiolaTrap.Disable();
        // Takes back the creatures' tiles even if the room has no trap, so HasAssignedTiles is
        // false afterwards.
        SetAssignablePositions();
    }

    /// <summary>Creates the trap while the level loads when this room may need it later.</summary>
    public void CheckIfTrapAndBestiolaInstancesAreNeeded()
    {
        if (!mIsBestiolaTrapAllowed)
            return;
        // One reason is enough. By number alone it takes a fourth creature, as the limit of 3 must
        // be exceeded.
        if (mStartsWithActivatedBestiolaTrap || GetOtherRoomHasTrap()
            || World.FindAll<LogicBestiola>().Count > BestiolasThatNeedTraps)
        {
            InstantiateBestiolaTrapIfNeeded();
        }
        if (mStartsWithActivatedBestiolaTrap)
            InstantiateBestiolasIfNeeded();
    }

    /// <summary>The creatures walk to its middle, stand in its corners, and need floor between them to catch anything on.</summary>
    private void CheckRoomForTrap()
    {
        if (!mIsBestiolaTrapAllowed)
            return;
        var tile = new Vector2(mGameManager.GetTileXSize(), mGameManager.GetTileYSize());
        // Half a tile inwards gives the centres of the corner tiles: with tiles of 1 by 1 and
        // bounds from (0, 0) to (6, 4), low is (0.5, 0.5) and high is (5.5, 3.5).
        var (low, high) = (mOriginalMinBounds.ToVector2() + tile / 2, mOriginalMaxBounds.ToVector2() - tile / 2);
        Vector2[] places = [low, high, low with { X = high.X }, low with { Y = high.Y }, GetFloorPhysicsWorldPosition().ToVector2()];
        // A place without a tile gives null, which fails the test just as a blocked tile does.
        if (Array.TrueForAll(places, place => mTilemapModule.GetTile(place)?.IsWalkable() == true))
            return;
        ContentProblems.Add(Owner, "a room for a trap needs floor in its corners and in its middle");
        mIsBestiolaTrapAllowed = false;
    }

    /// <summary>
    /// The search includes the asking room, whose own flag the caller has tested already.
    /// </summary>
    private static bool GetOtherRoomHasTrap() =>
        World.FindAll<LogicRoom>().Exists(static room => room.mIsBestiolaTrapAllowed && room.mStartsWithActivatedBestiolaTrap);

    private void InstantiateBestiolaTrapIfNeeded()
    {
        if (mBestiolaTrap != null || mBoxCollider is null || mGameManager.FindTemplate(TrapTemplate) is not { } template)
            return;
        var created = mGameManager.CreateDeactivatedGameObject(
            template, "BestiolaTrap-" + Name, GetFloorPhysicsWorldPosition(), Vector3.Zero, false);
        mBestiolaTrap = created.GetComponent<LogicBestiolaTrap>();
        var room = mBoxCollider.Size;
        if (created.GetComponentInChildren<BoxCollider>(includeInactive: true) is { } box)
        {
            // Only the box that catches is made smaller; the picture below takes the full room.
            // With tiles of 1 by 1, a room of 8 by 6 gets a box of 6.6 by 4.6.
            box.Size = new Vector3(
                room.X - TrapMargin * mGameManager.GetTileXSize(), room.Y - TrapMargin * mGameManager.GetTileYSize(), room.Z);
        }
        mBestiolaTrap?.SetSpriteSize(room.X, room.Y);
        CopyLevelModeTo(created);
    }

    private void InstantiateBestiolasIfNeeded()
    {
        if (mHasInstantiatedBestiolas || mGameManager.FindTemplate(BestiolaTemplate) is not { } template)
            return;
        // Set only once the template is found, so a call that found none can be repeated.
        mHasInstantiatedBestiolas = true;
        mBestiolasToSetInStartTrap.Clear();
        for (var i = 0; i < mNumberOfBestiolasFormingStartTrap; i++)
        {
            var created = mGameManager.CreateGameObject(
                template, $"Bestiola-{Name}-{i}", GetFloorPhysicsWorldPosition(), Vector3.Zero, false);
            CopyLevelModeTo(created);
            if (created.GetComponent<LogicBestiola>() is not { } bestiola)
                continue;
            mGameManager.AddObjectThatOccupyTiles(bestiola);
            mBestiolasToSetInStartTrap.Add(bestiola);
        }
    }

    private void AssignBestiolaIDAndPositionsInTrap()
    {
        // One number serves the whole line-up, and the shared counter moves on so that the next
        // line-up in any room gets another.
        var lineUpId = LogicBestiola.sCurrentLineUpID++;
        foreach (var bestiola in mBestiolasToSetInStartTrap)
        {
            // False asks for the farthest of the tiles next in turn, measured from where the
            // creature stands now, so this comes before SetInitialPosition. Null means that the
            // border has no tile left.
            if (AssignTileInRoom(bestiola, false) is not { } tile)
            {
                bestiola.Disable();
                continue;
            }
            bestiola.SetInitialPosition(tile.GetTileCenterWorldPosition());
            mGameManager.ResetGameObject(bestiola);
            bestiola.TurnIntoTrap(this, mBestiolasToSetInStartTrap[0], tile, lineUpId);
        }
    }

    /// <summary>Each room of a group draws among those reset so far; after the last one the wanted number is left.</summary>
    private void RandomizeTrapBetweenSameID()
    {
        if (mTrapIsAlreadyRandomized)
            return;
        mTrapIsAlreadyRandomized = true;
        if (mBestiolaTrapGroupID == -1)
            return;
        // With rooms A, B and C and one trap wanted, A is alone at its reset and keeps it; B's
        // reset draws between A and B; C's reset draws between that winner and C. Losers have lost
        // their flag and are not found again.
        var group = sAllRooms.FindAll(room => room.mIsBestiolaTrapAllowed && room.mStartsWithActivatedBestiolaTrap
            && room.mBestiolaTrapGroupID == mBestiolaTrapGroupID);
        var left = 0;
        foreach (var room in group)
        {
            room.SetTrapAlreadyRandomized();
            room.mStartsWithActivatedBestiolaTrap = false;
            // Where the rooms of a group disagree, the largest number holds.
            left = Math.Max(left, room.mNumberOfGroupRoomsWithTrap);
        }
        for (; left > 0 && group.Count > 0; left--)
        {
            var drawn = Dice.Range(0, group.Count);
            group[drawn].mStartsWithActivatedBestiolaTrap = true;
            // A drawn room leaves the list so that it cannot be drawn twice; if more traps are
            // wanted than there are rooms, each room gets one.
            group.RemoveAt(drawn);
        }
    }
}
