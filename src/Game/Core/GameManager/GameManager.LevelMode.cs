using NightShift.Engine;

namespace NightShift.Game;

// A level can be played in two modes; some of its objects belong to one of them only.
public partial class GameManager
{
    public LevelMode mLevelStateFlags;

    private List<ChallengeFlags> mObjectsToSetFlags = [];

    public LevelMode GetLevelFlags() => mLevelStateFlags;

    public void SetLevelMode(LevelMode aNewLevelMode) => mLevelStateFlags = aNewLevelMode;

    public void InitLevelFlagsList()
    {
        LogicVermis.sCurrentInt = 0;
        mObjectsToSetFlags = [];
    }

    public void AddObjectWithLevelFlags(ChallengeFlags aObjectWithFlags)
    {
        if (!mObjectsToSetFlags.Contains(aObjectWithFlags))
            mObjectsToSetFlags.Add(aObjectWithFlags);
    }

    public void ResetToInitialLevelStateFlags()
    {
        if (IsDebugging && ForceChallenge)
            mLevelStateFlags = LevelMode.CHALLENGE;
        foreach (var flags in mObjectsToSetFlags)
        {
            if (!flags.IsDestroyed)
                CheckObjectLevelFlagsRec(flags.Flag, flags.Owner);
        }
        mManagerController.UpdateComponentsListForAllManagers();
    }

    /// <summary>Switches the object and all below it on or off, as the mode wants it.</summary>
    public void CheckObjectLevelFlagsRec(ChallengeFlag aFlag, SceneObject aObject)
    {
        if (aFlag == ChallengeFlag.REGULAR_AND_CHALLENGE)
            return;
        for (var i = 0; i < aObject.Children.Count; i++)
            CheckObjectLevelFlagsRec(aFlag, aObject.Children[i]);
        if (aObject.GetComponent<LogicInGame>() is not { } logic)
            return;
        if (aFlag == ChallengeFlag.ONLY_CHALLENGE == (mLevelStateFlags == LevelMode.CHALLENGE))
            logic.EnableDueToLevelMode();
        else
            logic.DisableDueToLevelMode();
    }

    /// <summary>The same level from its start, in the other mode.</summary>
    public void RestartLevelAndChangeFlags()
    {
        General.ForceChallenge = false;
        mLevelStateFlags = mLevelStateFlags == LevelMode.REGULAR ? LevelMode.CHALLENGE : LevelMode.REGULAR;
        DoGameAction(EGameAction.ResetLevelToInitialPosition);
    }
}
