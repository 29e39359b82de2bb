/*
 * Answers who is inside by walking the current contacts of mTrigger. HasCollision stops at the
 * first match and remembers it in mLogicInGameCollided, while NumCollision goes through all
 * contacts and gathers objects in mNumCollisionSet. NumCollisions empties that set, then fills it
 * by the same order of rules as CheckCollisions, so GetNumCollisionSet is to be read after it.
 * Without a physics component the answers are false or 0.
 */
namespace NightShift.Game;

/// <summary>Who is inside, and how many.</summary>
public partial class LogicTrigger
{
    public bool HasCollision(InGameType aInGameType, bool aDetectTriggers = false) =>
        HasCollision(aInGameType, aDetectTriggers, out _);

    /// <summary>
    /// On failure the contact is null, but GetLogicInGameInside still gives the object of an
    /// earlier success.
    /// </summary>
    public bool HasCollision(InGameType aInGameType, bool aDetectTriggers, out CollisionInfo? oCollisionInfo)
    {
        oCollisionInfo = null;
        if (mTrigger is null)
            return false;
        foreach (var contact in mTrigger.GetCollisions())
        {
            if (GetInside(contact, aDetectTriggers) is not { } inside || !IsOfType(inside, aInGameType))
                continue;
            oCollisionInfo = contact;
            mLogicInGameCollided = inside;
            return true;
        }
        return false;
    }

    public bool HasCollision(LogicInGame aLogicInGame, bool aDetectTriggers = false) =>
        HasCollision(aLogicInGame, aDetectTriggers, out _);

    public bool HasCollision(LogicInGame aLogicInGame, bool aDetectTriggers, out CollisionInfo? oCollisionInfo)
    {
        oCollisionInfo = null;
        if (mTrigger is null)
            return false;
        foreach (var contact in mTrigger.GetCollisions())
        {
            // A worm's tail is compared as itself here; only the counting methods put the head in
            // its place.
            if (!ReferenceEquals(GetInside(contact, aDetectTriggers), aLogicInGame))
                continue;
            oCollisionInfo = contact;
            mLogicInGameCollided = aLogicInGame;
            return true;
        }
        return false;
    }

    /// <summary>Counts those not counted yet; a worm counts once, by its head.</summary>
    public int NumCollision(InGameType aInGameType, bool aDetectTriggers = false)
    {
        if (mTrigger is null)
            return 0;
        var count = 0;
        foreach (var contact in mTrigger.GetCollisions())
        {
            // Add comes last, so only matching objects enter the set, and it is false for one
            // already there. A head and three tail parts of one worm thus add 1. The set is not
            // emptied here, so a repeated call finds nothing new.
            if (GetCounted(contact, aDetectTriggers) is { } inside && IsOfType(inside, aInGameType) && mNumCollisionSet.Add(inside))
                count++;
        }
        return count;
    }

    /// <summary>
    /// Gives 1 at most, and 0 if the object is already in the set.
    /// </summary>
    public int NumCollision(LogicInGame aLogicInGame, bool aDetectTriggers = false)
    {
        if (mTrigger is null)
            return 0;
        var count = 0;
        foreach (var contact in mTrigger.GetCollisions())
        {
            if (ReferenceEquals(GetCounted(contact, aDetectTriggers), aLogicInGame) && mNumCollisionSet.Add(aLogicInGame))
                count++;
        }
        return count;
    }

    /// <summary>How many of those it accepts are inside.</summary>
    public int NumCollisions()
    {
        mNumCollisionSet.Clear();
        if (mOnlyAffectsVavove)
            return NumCollision(InGameType.Vavove);
        // A list of objects overrules the list of kinds, even when none of those objects is
        // inside.
        foreach (var accepted in mAcceptedObjects)
            NumCollision(accepted);
        if (mAcceptedObjects.Length > 0)
            return mNumCollisionSet.Count;
        foreach (var type in mAcceptedEnablers)
            NumCollision(type);
        // The size of the set is the total over all kinds, as each call above returns only what it
        // added itself.
        return mAcceptedEnablers.Length > 0 ? mNumCollisionSet.Count : NumCollision(InGameType.Any);
    }

    /// <summary>The object the last successful query found.</summary>
    public LogicInGame? GetLogicInGameInside() => mLogicInGameCollided;

    /// <summary>Those of the last count.</summary>
    public HashSet<LogicInGame> GetNumCollisionSet() => mNumCollisionSet;

    private LogicInGame? GetInside(CollisionInfo aContact, bool aDetectTriggers)
    {
        // A contact in its exit phase belongs to somebody who is leaving, so it no longer counts
        // as inside.
        if (aContact.colPhase == CollisionPhase.CollisionExit || (!aDetectTriggers && aContact.otherObject.Layer == triggerLayer))
            return null;
        var inside = aContact.otherPhysics.GetLogicAssociated();
        return inside == this ? null : inside;
    }

    private LogicInGame? GetCounted(CollisionInfo aContact, bool aDetectTriggers) =>
        GetInside(aContact, aDetectTriggers) is { } inside
            ? inside.mType == InGameType.VermisTail ? inside.GetHead() : inside
            : null;

    /// <summary>
    /// Any works from both sides: as the wanted type it accepts all objects, and an object of type
    /// Any fits whatever type is wanted.
    /// </summary>
    private static bool IsOfType(LogicInGame aLogic, InGameType aType) =>
        aType == InGameType.Any || aLogic.mType == aType || aLogic.mType == InGameType.Any;
}
