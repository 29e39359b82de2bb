/*
 * Makes the collision test itself do the killing: CheckCollisions passes each filter's result
 * through Catch, which kills the object inside if it is in the void and hands the result back.
 */
namespace NightShift.Game;

/// <summary>The edge of the ship: what drifts in here on the void's way out is lost.</summary>
public class LogicTriggerKillByVoid : LogicTrigger
{
    public override bool CheckCollisions()
    {
        if (mOnlyAffectsVavove)
            return Catch(HasCollision(InGameType.Vavove));
        var hasFound = false;
        // No short circuit here: a later filter still gets its kill after an earlier one matched.
        foreach (var accepted in mAcceptedObjects)
            hasFound |= Catch(HasCollision(accepted));
        if (mAcceptedObjects.Length > 0)
            return hasFound;
        foreach (var type in mAcceptedEnablers)
            hasFound |= Catch(HasCollision(type));
        return mAcceptedEnablers.Length > 0 ? hasFound : Catch(HasCollision(InGameType.Any));
    }

    private bool Catch(bool aHasFound)
    {
        if (aHasFound && GetLogicInGameInside() is { } inside && inside.IsInsideVoid())
            inside.KillByVoidKillTrigger();
        return aHasFound;
    }
}
