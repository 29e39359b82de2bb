/*
 * Decides who is on the plate. Judge weighs humans against aliens and answers for the sensor's
 * mode; the listed kinds are found by collision, swarms by their tile, and spiders by contact and
 * distance together. The swarms come from a list that FindSwarms fills at the reset to the initial
 * level state, so Judge sees none before that.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Who stands on the plate.
public partial class LogicDetectorSwitchSensor
{
    private enum Verdict { None, Correct, Incorrect }

    /// <summary>The spider's legs touch much: it counts only with its middle on the plate.</summary>
    private const float ReachForSpider = 25;

    private static readonly InGameType[] sHumans = [InGameType.Vavove, InGameType.Soldier, InGameType.Fire, InGameType.RandomGuy];

    private static readonly InGameType[] sAliens =
    [
        InGameType.Sagitta, InGameType.Vermis, InGameType.VermisTail, InGameType.Ultor, InGameType.Bestiola, InGameType.Furax,
        InGameType.Spore, InGameType.Orbis, InGameType.Fulgidus, InGameType.Ro, InGameType.BlackFurax,
    ];

    private readonly List<LogicInGame> mLevelParvus = [];

    private void FindSwarms()
    {
        mLevelParvus.Clear();
        mLevelParvus.AddRange(LogicManager.GetInstance().FindAllInLevel<LogicParvus>());
        // Swarms that an event has taken out are listed too; HasSwarm passes over them for as long
        // as they are not enabled.
        mLevelParvus.AddRange(mGameManager.mDeactivatedByGameEvents.Where(static absent => absent.mType == InGameType.Parvus));
    }

    private Verdict Judge()
    {
        // Covered in insects, the intern passes for both.
        if (HasCollidedWith(InGameType.Vavove) && mGameManager.mVavove != null && mGameManager.mVavove.HasBugs())
            return Verdict.Correct;
        var hasHuman = TouchesAny(sHumans);
        var hasAlien = TouchesAny(sAliens) || HasSwarm() || HasSpider();
        // Equal means neither or both, and both cancel each other out.
        if (hasHuman == hasAlien)
            return Verdict.None;
        // An alien alone makes hasHuman false: on a human sensor false against true is Incorrect,
        // on an alien sensor false against false is Correct.
        return hasHuman == IsHumanSensor() ? Verdict.Correct : Verdict.Incorrect;
    }

    private bool TouchesAny(InGameType[] kinds)
    {
        foreach (var kind in kinds)
        {
            if (HasCollidedWith(kind))
                return true;
        }
        return false;
    }

    private bool HasSwarm()
    {
        foreach (var swarm in mLevelParvus)
        {
            if (swarm != null && swarm.IsEnabled() && !swarm.IsDead() && swarm.GetCurrentTile() == GetCurrentTile())
                return true;
        }
        return false;
    }

    private bool HasSpider()
    {
        if (mPhysicsComponent is null)
            return false;
        foreach (var contact in mPhysicsComponent.GetCollisions())
        {
            // Contacts that have just ended are passed over. Depth is left out of the distance; a
            // spider 15 across and 20 up is exactly 25 away and does not count.
            if (contact.colPhase != CollisionPhase.CollisionExit && contact.otherObject.Layer == triggerDetectableLayer
                && contact.otherPhysics.GetLogicAssociated() is { mType: InGameType.Aranea } spider && !spider.IsDead()
                && Vector2.Distance(spider.GetPosition().ToVector2(), GetPosition().ToVector2()) < ReachForSpider)
            {
                return true;
            }
        }
        return false;
    }
}
