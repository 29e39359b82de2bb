using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The records of what the object touches. The engine reports a contact in every fixed step; a record lives as long
/// as at least one report comes between two sweeps, and a sweep comes at most once a frame.
/// </summary>
public partial class PhysicsComponent
{
    public List<CollisionInfo> GetCollisions() => mCollisionsList;

    public bool HasCollision(int aId, CollisionPhase aPhase) =>
        mCollisionsDictionary.TryGetValue(aId, out var record) && record.colPhase == aPhase;

    public void MarkToNotDelete(int aId) => mCollisionsDictionary[aId].markedToDelete = false;

    /// <summary>Notes the contact here and on the other side, which may not have heard of it from the engine.</summary>
    public void AddCollision(int aId, CollisionPhase aPhase, SceneObject aOther, PhysicsComponent aOtherPhysics)
    {
        if (!mIsEnabled)
            return;
        if (mCollisionsDictionary.TryGetValue(aId, out var record))
        {
            if (record.colPhase == aPhase)
                return;
            record.markedToDelete = false;
            record.colPhase = aPhase;
        }
        else if (mLogicAssociated != null && aOtherPhysics.mLogicAssociated != null)
        {
            record = mPhysicsManager.GetCollisionInfo(aPhase, aOther, aOtherPhysics);
            mCollisionsDictionary.Add(aId, record);
            mCollisionsList.Add(record);
        }
        else
        {
            TellOnce(aPhase, aOtherPhysics);
            return;
        }
        // A side that already holds the contact in this phase tells nobody, so this comes to an end.
        aOtherPhysics.GetMainWrapper()?.Report(aPhase, Owner);
    }

    // Without a record on either side both would go on telling each other for ever.
    private void TellOnce(CollisionPhase aPhase, PhysicsComponent aOtherPhysics)
    {
        if (ReferenceEquals(aOtherPhysics.mBeingTold, this) || ReferenceEquals(mBeingTold, aOtherPhysics))
            return;
        var before = mBeingTold;
        mBeingTold = aOtherPhysics;
        try
        {
            aOtherPhysics.GetMainWrapper()?.Report(aPhase, Owner);
        }
        finally
        {
            mBeingTold = before;
        }
    }

    public void ClearCollisions()
    {
        foreach (var record in mCollisionsList)
            record.SetIsUsed(false);
        mCollisionsList.Clear();
        mCollisionsDictionary.Clear();
    }

    public virtual void ResetCollisions() => ClearCollisions();

    /// <summary>Looks for contacts of those layers now.</summary>
    public void ForceCheckCollisions(int aLayerMask)
    {
        if (mWrapperInterfaces is null)
            return;
        foreach (var wrapper in mWrapperInterfaces)
            wrapper.ForceCheckCollisions(aLayerMask);
    }

    protected override void OnFixedStep()
    {
        if (!mHasUpdatedLogic)
            return;
        mHasUpdatedLogic = false;
        var kept = 0;
        for (var i = 0; i < mCollisionsList.Count; i++)
        {
            var record = mCollisionsList[i];
            if (record.markedToDelete)
            {
                record.SetIsUsed(false);
                mCollisionsDictionary.Remove(record.id);
                continue;
            }
            record.markedToDelete = true;
            mCollisionsList[kept++] = record;
        }
        mCollisionsList.RemoveRange(kept, mCollisionsList.Count - kept);
    }
}
