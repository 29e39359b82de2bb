namespace NightShift.Game;

/// <summary>Loads a level, by its place in the story or by its name.</summary>
public class HudTextButtonLoadLevel : HudActingTextButton
{
    public int Chapter = 1;
    public int LevelNumber = 1;

    /// <summary>-1 for the level itself.</summary>
    public int AlternativeLevelNumber = -1;

    public bool mLoadByName;
    public string mLevelToLoad = "";
    public LevelMode mLevelMode = LevelMode.REGULAR;
    public bool mNeedConfirmation;

    protected override bool HasSound => true;

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        Enable();
        SetNewState(ToSub(Normal));
    }

    public void DoClickAction() => mGameManager.LoadLevel(
        mLoadByName ? mLevelToLoad : GameManager.GetLevelName(Chapter, LevelNumber, AlternativeLevelNumber),
        mLevelMode, mGameManager.LoadLevelFadeOutTimeFromMenu);

    protected override void Act()
    {
        if (mNeedConfirmation)
            mGameManager.StartGameStateConfirmation(DoClickAction, "Confirmation", "LoadLevel", true, null, false);
        else
            DoClickAction();
    }
}
