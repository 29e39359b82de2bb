/*
 * Records named events through the save manager and tells the objects subscribed to them. Setting
 * or removing an event stores the change first and then calls the subscribers through Tell; a
 * persistent event is only stored. Two further tables keep which objects are held off by an event
 * that has happened, or by one that has not. Their union is mDeactivatedByGameEvents, which
 * AddDeactivated and RemoveDeactivated keep in step, so the tables should be changed through them.
 * Kills are counted here by type as well.
 */
using System.Runtime.InteropServices;

namespace NightShift.Game;

// Named things that have happened. Objects of a level come and go with them.
public partial class GameManager
{
    private readonly Dictionary<string, List<LogicInGame>> mSubscribedOnGameEventChanged = [];
    private readonly Dictionary<string, List<LogicInGame>> mDeactivatedByEventHappened = [];
    private readonly Dictionary<string, List<LogicInGame>> mDeactivatedByEventThatHasNotHappened = [];

    /// <summary>All that an event holds off now, of both tables.</summary>
    public readonly List<LogicInGame> mDeactivatedByGameEvents = [];

    private readonly Dictionary<InGameType, int> mKillCount = [];

    public void SetGameEventHappened(string aEvent)
    {
        // An empty name means no event: nothing is stored and nobody is told.
        if (aEvent.Length == 0)
            return;
        // Stored before the telling, so a subscriber that asks GameEventHappened gets the new
        // answer. Setting an event a second time tells the subscribers again.
        mDataSaveManager.SetGameEventHappened(aEvent);
        Tell(aEvent, static (logic, name) => logic.OnGameEventHappened(name));
    }

    public bool GameEventHappened(string aEvent) => mDataSaveManager.GameEventHappened(aEvent);

    /// <summary>It stays so in later levels.</summary>
    public void SetPersistentEventHappened(string aEvent) => mDataSaveManager.SetGameEventPersistentHappened(aEvent);

    public void RemoveGameEventHappened(string aEvent)
    {
        if (aEvent.Length == 0)
            return;
        // The same order as when setting: by the time subscribers hear of it, the event is already
        // removed.
        mDataSaveManager.RemoveGameEventHappened(aEvent);
        Tell(aEvent, static (logic, name) => logic.OnRemoveEventHappened(name));
    }

    public void SubscribeOnGameEvent(string aGameEvent, LogicInGame aLogicInGameToSubcribe) =>
        AddOnce(mSubscribedOnGameEventChanged, aGameEvent, aLogicInGameToSubcribe);

    /// <summary>
    /// An unknown event or object is passed over quietly.
    /// </summary>
    public void UnsubscribeOnGameEvent(string aGameEvent, LogicInGame aLogicInGameToSubcribe) =>
        mSubscribedOnGameEventChanged.GetValueOrDefault(aGameEvent)?.Remove(aLogicInGameToSubcribe);

    public void AddDesactivatedByGameEventHappened(string aGameEvent, LogicInGame aLogicInGame) =>
        AddDeactivated(mDeactivatedByEventHappened, aGameEvent, aLogicInGame);

    public void AddDesactivatedByGameEventThatHasNotHappened(string aGameEvent, LogicInGame aLogicInGame) =>
        AddDeactivated(mDeactivatedByEventThatHasNotHappened, aGameEvent, aLogicInGame);

    public void RemoveDesactivatedByGameEventHappened(string aGameEvent, LogicInGame aLogicInGame) =>
        RemoveDeactivated(mDeactivatedByEventHappened, aGameEvent, aLogicInGame);

    public void RemoveDesactivatedByGameEventThatHasNotHappened(string aGameEvent, LogicInGame aLogicInGame) =>
        RemoveDeactivated(mDeactivatedByEventThatHasNotHappened, aGameEvent, aLogicInGame);

    /// <summary>
    /// Hands out the joint list of both tables, whichever kind of event holds the object off. It is
    /// the live list, so changes made to it by a caller change the state here.
    /// </summary>
    public List<LogicInGame> GetDeactivatedByEventThatHasNotHappened() => mDeactivatedByGameEvents;

    /// <summary>
    /// A type not yet counted is entered with 0 and raised to 1 through the same reference, in one
    /// lookup.
    /// </summary>
    public void AddKillToCount(InGameType aInGameType) =>
        CollectionsMarshal.GetValueRefOrAddDefault(mKillCount, aInGameType, out _)++;

    /// <summary>Kills since the last reset.</summary>
    public int GetKillCount(InGameType aInGameType) => mKillCount.GetValueOrDefault(aInGameType);

    public int GetBestiolaKillCount() => GetKillCount(InGameType.Bestiola);

    /// <summary>
    /// Empties the union together with both tables, since either without the other would break
    /// their agreement. Event subscriptions and kill counts stay.
    /// </summary>
    private void ForgetDeactivatedByGameEvents()
    {
        mDeactivatedByGameEvents.Clear();
        mDeactivatedByEventHappened.Clear();
        mDeactivatedByEventThatHasNotHappened.Clear();
    }

    // By index: whoever is told may subscribe to it anew.
    private void Tell(string gameEvent, Action<LogicInGame, string> tell)
    {
        if (!mSubscribedOnGameEventChanged.TryGetValue(gameEvent, out var subscribers))
            return;
        // The count is read anew each turn, so an object that subscribes to this event meanwhile
        // is told in the same pass.
        for (var i = 0; i < subscribers.Count; i++)
            tell(subscribers[i], gameEvent);
    }

    private static void AddOnce(Dictionary<string, List<LogicInGame>> table, string gameEvent, LogicInGame logic)
    {
        if (!table.TryGetValue(gameEvent, out var list))
            table[gameEvent] = list = [];
        if (!list.Contains(logic))
            list.Add(logic);
    }

    private void AddDeactivated(Dictionary<string, List<LogicInGame>> table, string gameEvent, LogicInGame logic)
    {
        AddOnce(table, gameEvent, logic);
        // An object held off by two events stands in the tables twice but here once.
        if (!mDeactivatedByGameEvents.Contains(logic))
            mDeactivatedByGameEvents.Add(logic);
    }

    // The other of its two events may still hold it off.
    private void RemoveDeactivated(Dictionary<string, List<LogicInGame>> table, string gameEvent, LogicInGame logic)
    {
        table.GetValueOrDefault(gameEvent)?.Remove(logic);
        // With an object under "a" in one table and "b" in the other, removing "a" still finds it
        // under "b" and keeps it in the union; removing "b" then takes it out.
        if (!IsIn(mDeactivatedByEventHappened) && !IsIn(mDeactivatedByEventThatHasNotHappened))
            mDeactivatedByGameEvents.Remove(logic);

        bool IsIn(Dictionary<string, List<LogicInGame>> other)
        {
            // Looks through the lists of all events, because the object may be entered under
            // another name in the same table.
            foreach (var list in other.Values)
            {
                if (list.Contains(logic))
                    return true;
            }
            return false;
        }
    }
}
