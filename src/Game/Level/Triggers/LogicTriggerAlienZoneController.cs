/*
 * Adds up the different objects in all activated zones on each update and switches the zones'
 * sprites together, on once mLevelToActivate is reached. Initialize collects the zones with one
 * sprite each and gives the lights a reference to this controller, through which they can ask. The
 * count is not kept: each GetActive asks the zones anew.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Counts who stands in the zones below it, and lights them up when it is enough.</summary>
public class LogicTriggerAlienZoneController : LogicComponent
{
    /// <summary>How many must be inside.</summary>
    public int mLevelToActivate = 1;

    private readonly HashSet<LogicInGame> mCollisionSet = [];
    private List<LogicTriggerAlienZone> mZones = [];
    private List<GraphicsSprite?> mSprites = [];

    public override void Initialize()
    {
        base.Initialize();
        mZones = GetComponentsInChildren<LogicTriggerAlienZone>(includeInactive: true);
        // A zone without a sprite leaves a null in the list, which UpdateComponent reports on each
        // update.
        mSprites = mZones.ConvertAll(static zone => zone.GetComponentInChildren<GraphicsSprite>(includeInactive: true));
        foreach (var light in GetComponentsInChildren<LogicAlienZoneLight>(includeInactive: true))
            light.mZone = this;
    }

    /// <summary>How many objects the zones hold together; one that stands in two counts once.</summary>
    public int GetActiveLevel()
    {
        mCollisionSet.Clear();
        foreach (var zone in mZones)
        {
            if (!zone.IsActivated())
                continue;
            // Called to refill the zone's set, not for its result. If one object stands in two
            // zones and another in just one, the sets hold 3 entries but the level is 2.
            zone.NumCollisions();
            foreach (var inside in zone.GetNumCollisionSet())
                mCollisionSet.Add(inside);
        }
        return mCollisionSet.Count;
    }

    /// <summary>
    /// A needed level of 0 is met by empty zones too.
    /// </summary>
    public bool GetActive() => GetActiveLevel() >= mLevelToActivate;

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        var isActive = GetActive();
        foreach (var sprite in mSprites)
        {
            if (sprite == null)
            {
                Log.Warning(" Warning! null trigger zone sprite ");
            }
            else if (isActive)
            {
                sprite.Enable();
                sprite.SetAnimation("On");
            }
            else
            {
                sprite.Disable();
            }
        }
    }
}
