/*
 * Turns the pairs in sPairs into enter, stay and exit news for components. FindContacts marks each
 * touching pair with the number of the step, and TellContacts must follow it, since a contact
 * without that number counts as ended. Running contacts are held in sContacts and, by key, in
 * sContactOf; ended ones go to sSpareContacts for reuse.
 */
namespace NightShift.Engine;

public static partial class Physics
{
    /// <summary>Solid colliders rest this close to each other and still count as touching.</summary>
    private const float TouchingGap = 0.05f;

    private static readonly Dictionary<ulong, Contact> sContactOf = [];
    private static readonly List<Contact> sContacts = [];
    private static readonly Stack<Contact> sSpareContacts = [];
    private static readonly List<(Contact Contact, ContactPhase Phase)> sNews = [];
    private static int sStep;

    private static void FindContacts()
    {
        sStep++;
        foreach (var (first, second) in sPairs)
        {
            var isTrigger = first.IsTrigger || second.IsTrigger;
            // Triggers must overlap, while solid pairs may be almost 0.05 apart: movers stop 0.01
            // off a wall, and a demand for overlap would miss them.
            if (first.Shape.GapTo(second.Shape) >= (isTrigger ? 0 : TouchingGap))
                continue;
            if (!sContactOf.TryGetValue(Contact.KeyOf(first, second), out var contact))
            {
                contact = sSpareContacts.TryPop(out var spare) ? spare : new Contact();
                contact.Begin(first, second);
                sContactOf.Add(contact.Key, contact);
                sContacts.Add(contact);
            }
            else if (!contact.IsUnbroken)
            {
                // One of them left the world and came back since, so the contact starts over:
                // listeners hear Enter again, without an Exit before it.
                contact.Begin(first, second);
            }
            contact.Step = sStep;
        }
    }

    private static void TellContacts()
    {
        sNews.Clear();
        // Contacts that go on are packed to the front in place: of five with two ended, kept ends
        // at 3 and the last two entries are cut.
        var kept = 0;
        for (var i = 0; i < sContacts.Count; i++)
        {
            var contact = sContacts[i];
            if (contact.Step == sStep)
            {
                sNews.Add((contact, contact.IsNew ? ContactPhase.Enter : ContactPhase.Stay));
                contact.IsNew = false;
                sContacts[kept++] = contact;
                continue;
            }
            sContactOf.Remove(contact.Key);
            sNews.Add((contact, ContactPhase.Exit));
        }
        sContacts.RemoveRange(kept, sContacts.Count - kept);

        // What hears the news may destroy, move or disable anything, also those still to be told.
        foreach (var (contact, phase) in sNews)
        {
            var (first, second) = (contact.First, contact.Second);
            if (contact.IsUnbroken)
                Tell(first, second, phase);
            // Asked again, as the first listener may have taken either collider out of the world.
            if (contact.IsUnbroken)
                Tell(second, first, phase);
            if (phase == ContactPhase.Exit)
                sSpareContacts.Push(contact.Emptied());
        }
    }

    private static void Tell(Collider listener, Collider other, ContactPhase phase)
    {
        var owner = listener.Owner;
        if (!owner.HearsContacts)
            return;
        var isTrigger = listener.IsTrigger || other.IsTrigger;
        // A solid contact names the object that carries the body, a trigger the object of the
        // collider itself.
        var subject = isTrigger ? other.Owner : other.Body?.Owner ?? other.Owner;
        for (var i = 0; i < owner.Components.Count; i++)
        {
            var component = owner.Components[i];
            if (isTrigger)
                component.OnTrigger(phase, subject);
            else
                component.OnContact(phase, subject);
            if (!listener.IsInWorld || !other.IsInWorld)
                return;
        }
    }
}
