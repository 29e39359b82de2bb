/*
 * Queues door changes and hands them to subscribers over several frames, lowest priority number
 * first. NotifyDoorChange tells the tile zones at once and adds an entry to the queue.
 * UpdateDoorChangesNotification, called from UpdateLevel, then settles on one priority for that
 * call and passes the waiting entries to Deliver. An entry remains queued with its next level
 * until Deliver finds no higher one. Subscribing or notifying only marks a list as unsorted; the
 * sorting waits for the next update.
 */
using System.Runtime.InteropServices;

namespace NightShift.Game;

// Doors and showers open and close; who cares is told by and by, one level of priority a frame, to keep frames short.
public partial class GameManager
{
    public record struct DoorChangesInfo(Tile t, bool IsOpen, InGameType Type, bool IsForced, int CurrentNotifiedPriority)
    {
        /// <summary>
        /// A struct changes only in the copy this is called on, so the caller needs a reference
        /// into the list.
        /// </summary>
        public void SetNotifiedPriority(int aPriority) => CurrentNotifiedPriority = aPriority;
    }

    private readonly List<DoorChangesInfo> mDoorChangesToNotify = [];
    private readonly List<LogicInGame> mSubscribedToDoorChanges = [];
    /// <summary>
    /// One scratch list serves Deliver, so one delivery has to end before another begins.
    /// </summary>
    private readonly List<LogicInGame> mBeingTold = [];
    private readonly List<LogicInGame> mSubscribedToSkip = [];
    private bool mHasToSortDoorChanges;
    private bool mHasToSortDoorNotifications;
    /// <summary>
    /// NotifyDoorChange raises it and StartActivateDoor lowers it, so between the two calls it
    /// tells whether a door change was notified.
    /// </summary>
    public bool mHasActivatedDoor;

    public void NotifyDoorChange(Tile t, bool aIsOpen, InGameType aType, bool aIsForced)
    {
        mHasActivatedDoor = true;
        mTileZonesController.OnDoorChange(t, aIsOpen, aType, aIsForced);
        mDoorChangesToNotify.Add(new DoorChangesInfo(t, aIsOpen, aType, aIsForced, 0));
        mHasToSortDoorNotifications = true;
    }

    public void SubscribeToDoorChanges(LogicInGame aLogicInGame)
    {
        if (!mSubscribedToDoorChanges.Contains(aLogicInGame))
            mSubscribedToDoorChanges.Add(aLogicInGame);
        mHasToSortDoorChanges = true;
    }

    public void UnSubscribeToDoorChanges(LogicInGame aLogicInGame) => mSubscribedToDoorChanges.Remove(aLogicInGame);

    public void ClearDoorSubscriptions() => mSubscribedToDoorChanges.Clear();

    public void UpdateDoorChangesNotification()
    {
        if (mHasToSortDoorNotifications)
            mDoorChangesToNotify.Sort(static (a, b) => a.CurrentNotifiedPriority.CompareTo(b.CurrentNotifiedPriority));
        if (mHasToSortDoorChanges)
            mSubscribedToDoorChanges.Sort(static (a, b) => a.GetDoorChangesPriority().CompareTo(b.GetDoorChangesPriority()));
        // Cleared before anything is delivered: a subscriber that subscribes or notifies during
        // delivery raises a flag again, and the next call sorts.
        mHasToSortDoorNotifications = mHasToSortDoorChanges = false;
        // With no subscribers the changes are kept, not dropped, and wait for a later call.
        if (mDoorChangesToNotify.Count == 0 || mSubscribedToDoorChanges.Count == 0)
            return;

        // A new change carries 0, so the lowest subscriber decides. With subscribers at 2, 2 and
        // 5, one change gives max(0, 2) = 2 and goes on with 5; the next call gives max(5, 2) = 5,
        // finds nothing higher and removes it.
        var priority = Math.Max(
            mDoorChangesToNotify[0].CurrentNotifiedPriority, mSubscribedToDoorChanges[0].GetDoorChangesPriority());
        // Changes that subscribers add during the loop land behind this count and wait for the
        // next call.
        var waiting = mDoorChangesToNotify.Count;
        for (var i = 0; i < waiting;)
        {
            // The span is taken after Deliver, which may have grown the list and moved its
            // storage. It gives access to the stored struct, where the indexer would give a copy.
            if (Deliver(mDoorChangesToNotify[i], priority) is { } next)
                CollectionsMarshal.AsSpan(mDoorChangesToNotify)[i++].SetNotifiedPriority(next);
            else
            {
                mDoorChangesToNotify.RemoveAt(i);
                waiting--;
            }
        }
    }

    public void StartActivateDoor() => mHasActivatedDoor = false;

    public bool HasActivatedDoor() => mHasActivatedDoor;

    public void NotifyAllFuraxDoorWaitsHaveChangedThisFrame(LogicDoorBase aDoor)
    {
        if (IsResetLevelCutsceneFrames())
            return;
        for (var i = 0; i < LogicFurax.sAllFurax.Count; i++)
            LogicFurax.sAllFurax[i].OnDoorWaitsChanged(aDoor);
    }

    public bool HasActivatedByClickingTerminalThisLevel() => LogicTerminal.mHasActivatedTerminalWithItsHudThisLevel;

    public bool HasActivatedWithoutClickingTerminalThisLevel() =>
        LogicTerminal.mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel;

    public void SubscribeToSkip(LogicInGame aLogicInGame)
    {
        if (!mSubscribedToSkip.Contains(aLogicInGame))
            mSubscribedToSkip.Add(aLogicInGame);
    }

    public void SubscribeToInfraredChanges(LogicInGame aLogicInGame) => mGraphicsManager.SubscribeToInfraredChanges(aLogicInGame);

    public void UnSubscribeToInfraredChanges(LogicInGame aLogicInGame) => mGraphicsManager.UnSubscribeToInfraredChanges(aLogicInGame);

    /// <summary>Answers the next level of priority that waits for this change, or none.</summary>
    private int? Deliver(DoorChangesInfo change, int priority)
    {
        // Water that spreads through the door subscribes, and unsubscribes, in the middle of this.
        mBeingTold.AddRange(mSubscribedToDoorChanges);
        int? next = null;
        foreach (var subscriber in mBeingTold)
        {
            var own = subscriber.GetDoorChangesPriority();
            // Relies on the ascending sort: the first higher priority is the next level, and the
            // rest need no look.
            if (own > priority)
            {
                next = own;
                break;
            }
            if (own == priority)
                subscriber.OnDoorChange(change.t, change.IsOpen, change.Type, change.IsForced);
        }
        mBeingTold.Clear();
        return next;
    }
}
