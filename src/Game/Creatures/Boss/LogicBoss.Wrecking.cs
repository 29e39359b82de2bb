/*
 * Deals with whatever overlaps the boss's trigger detector while he is updated.
 * DestroyWhatIsInside reads the contacts, skips things already dealt with or on the spared list,
 * and lets TryToDestroy choose by type. Only a thing that was dealt with enters mLogicsKilled, so
 * one that was refused is tried again at the next update. SwitchOffPassedSensors works apart from
 * this, by rows instead of contacts.
 */
namespace NightShift.Game;

// What he does to whatever is in his way.
public partial class LogicBoss
{
    /// <summary>These he passes over without harm.</summary>
    public LogicInGame[] mLogicsToDontDestroy = [];

    private readonly List<LogicInGame> mLogicsKilled = [];
    private PhysicsComponent mTriggerEnemyDetector = null!;
    private LogicDetectorSwitchSensor[] lLevelSensors = [];

    private void DestroyWhatIsInside()
    {
        var contacts = mTriggerEnemyDetector.GetCollisions();
        for (var i = 0; i < contacts.Count; i++)
        {
            var thing = contacts[i].otherPhysics.GetLogicAssociated();
            if (thing == null || mLogicsKilled.Contains(thing) || mLogicsToDontDestroy.Contains(thing))
                continue;
            if (TryToDestroy(thing, contacts[i]))
                mLogicsKilled.Add(thing);
        }
    }

    private bool TryToDestroy(LogicInGame thing, CollisionInfo contact)
    {
        switch (thing.mType)
        {
            case InGameType.Sagitta or InGameType.Vavove or InGameType.Ultor or InGameType.Furax or InGameType.Spore
                or InGameType.Orbis or InGameType.Fulgidus or InGameType.BlackFurax:
                // Their own detectors reach tiles ahead of their bodies.
                if (contact.otherObject.Layer == triggerLayer)
                    return false;
                LogicBabas.CreateDieBaba(this, thing);
                return true;
            case InGameType.Door or InGameType.EnergyDoor when thing is LogicDoorBase:
            // The type alone is not enough: a door or terminal whose class does not match falls
            // through to the default and is left standing.
            case InGameType.Terminal when thing is LogicTerminal:
                ((LogicConnectable)thing).Crash();
                return true;
            case InGameType.DetectorSensor:
                thing.Disable();
                return true;
            default:
                return false;
        }
    }

    private void SwitchOffPassedSensors()
    {
        if (GetCurrentTile() is not { } own)
            return;
        foreach (var sensor in lLevelSensors)
        {
            // With him in row 10, a sensor in row 9 or any higher-numbered row is switched off,
            // while one in row 8 still works.
            if (sensor.IsEnabled() && sensor.GetCurrentTile() is { } tile && tile.mPosY + 1 >= own.mPosY)
                sensor.Disable();
        }
    }
}
