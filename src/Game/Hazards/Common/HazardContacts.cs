namespace NightShift.Game;

/// <summary>How one kind of hazard tells those who touch it. What they make of it is up to them.</summary>
public sealed class HazardContacts<T>(HazardContacts<T>.Notice enter, HazardContacts<T>.Notice exit) where T : LogicInGame
{
    public delegate void Notice(LogicInGame other, T hazard, CollisionInfo contact);

    /// <summary>Once a frame while it is dangerous; true when somebody is inside.</summary>
    public bool Tell(T hazard, PhysicsComponent? trigger)
    {
        var isTouched = false;
        // By index: who dies of the news changes the list.
        for (var i = 0; trigger != null && i < trigger.GetCollisions().Count; i++)
        {
            var contact = trigger.GetCollisions()[i];
            var other = contact.otherPhysics.GetLogicAssociated();
            if (other == null || !contact.otherPhysics.RecieveLogicInGameNotify)
                continue;
            var isInside = contact.colPhase != CollisionPhase.CollisionExit;
            (isInside ? enter : exit)(other, hazard, contact);
            isTouched |= isInside;
        }
        return isTouched;
    }

    /// <summary>The hazard is over: nobody is inside any more.</summary>
    public void Release(T hazard, PhysicsComponent? trigger)
    {
        for (var i = 0; trigger != null && i < trigger.GetCollisions().Count; i++)
        {
            var contact = trigger.GetCollisions()[i];
            var other = contact.otherPhysics.GetLogicAssociated();
            if (other != null)
                exit(other, hazard, contact);
        }
    }
}
