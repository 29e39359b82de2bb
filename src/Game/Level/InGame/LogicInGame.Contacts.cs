/*
 * Answers contact questions from the collisions that the physics component currently lists, and
 * tests a tile by placing the body there for a moment. The contact queries share one filter for
 * phase and layer, and each contact that passes it is noted in mLogicInGameCollided. Callers read
 * that field after a query returns true to learn which object was met. Without a physics component
 * the queries answer false and leave the field as it was.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the object touches, and what it would touch elsewhere.</summary>
public partial class LogicInGame
{
    /// <summary>The object the last contact query looked at last.</summary>
    public LogicInGame? mLogicInGameCollided;

    public bool HasCollidedWith(InGameType aType) => HasCollidedWith(aType, false);

    /// <summary>
    /// Skips itself and the dead; Any accepts every kind that is left.
    /// </summary>
    public bool HasCollidedWith(InGameType aType, bool aDetectTriggers)
    {
        if (mPhysicsComponent is null)
            return false;
        foreach (var contact in mPhysicsComponent.GetCollisions())
        {
            // The filter has to come before TakeCollided, so that ignored contacts do not
            // overwrite the noted object.
            if (IsTouching(contact, aDetectTriggers)
                && TakeCollided(contact) is { } other && other != this && !other.IsDead()
                && (aType == InGameType.Any || other.mType == aType))
            {
                return true;
            }
        }
        // After a false answer the field may hold an object that did not match, or null, so it
        // means something only after true.
        return false;
    }

    public bool HasCollidedWith(LogicInGame aLogicInGame) => HasCollidedWith(aLogicInGame, false);

    public bool HasCollidedWith(LogicInGame aLogicInGame, bool aDetectTriggers)
    {
        if (mPhysicsComponent is null)
            return false;
        foreach (var contact in mPhysicsComponent.GetCollisions())
        {
            // Compares identity alone, so a dead object still counts here, unlike in the query by
            // kind.
            if (IsTouching(contact, aDetectTriggers) && ReferenceEquals(TakeCollided(contact), aLogicInGame))
                return true;
        }
        return false;
    }

    /// <summary>Any other object, but for those kinds and that one. A worm counts as one object.</summary>
    public bool HasCollidedWithAnyExcept(List<InGameType> aTypes, LogicInGame? aExcluded, bool aDetectTriggers)
    {
        if (mPhysicsComponent is null)
            return false;
        foreach (var contact in mPhysicsComponent.GetCollisions())
        {
            if (IsTouching(contact, aDetectTriggers)
                && TakeCollided(contact) is { } other && other != this && !aTypes.Contains(other.mType)
                && (aExcluded is null || !IsSameCreature(other, aExcluded)))
            {
                return true;
            }
        }
        return false;
    }

    protected bool IsTouching(CollisionInfo aContact, bool aDetectTriggers)
    {
        // A contact that has just ended is still in the list, with this phase.
        if (aContact.colPhase == CollisionPhase.CollisionExit)
            return false;
        var layer = aContact.otherObject.Layer;
        // The blocker layer is left out even when triggers are asked for.
        return layer != furaxBlockerLayer
            && (aDetectTriggers || (layer != triggerLayer && layer != triggerDetectableLayer));
    }

    protected LogicInGame? TakeCollided(CollisionInfo aContact) =>
        mLogicInGameCollided = aContact.otherPhysics.GetLogicAssociated();

    /// <summary>
    /// Pieces of a worm are separate objects, so two of them are the same creature when they share
    /// a head.
    /// </summary>
    private static bool IsSameCreature(LogicInGame a, LogicInGame b)
    {
        if (IsWorm(a) && IsWorm(b))
            return ReferenceEquals(a.GetHead(), b.GetHead());
        return ReferenceEquals(a, b);
    }

    private static bool IsWorm(LogicInGame aLogic) => aLogic.mType is InGameType.Vermis or InGameType.VermisTail;

    /// <summary>Whether it would touch anything of those layers in the middle of the tile.</summary>
    public bool TileHas(Tile? aTile, int aLayerMask)
    {
        if (aTile is null || mPhysicsMovableGuided is null || mPhysicsMainWrapper is null)
            return false;
        var body = mPhysicsMovableGuided;
        var position = body.Transform.Position;
        // The layer must be saved before the move, as that is what is restored below. On the
        // auxiliary layer the body's own usual layer does not answer the test.
        body.SaveLayer();
        body.MoveToLayer(mGameManager.AuxLayer);
        body.Transform.Position = aTile.GetTileCenterWorldPosition().ToVector3();

        var isTouching = mPhysicsMainWrapper.IsCollidingWith(aLayerMask);

        // Position and layer are both put back before returning, so the move lasts only for this
        // one test.
        body.Transform.Position = position;
        body.RestoreToSavedLayer();
        return isTouching;
    }

    /// <summary>
    /// Without a path there is no tile, and the answer is false.
    /// </summary>
    public bool NextTileHas(int aLayerMask) => TileHas(mPath?.GetTileIAmGoing(false), aLayerMask);
}
