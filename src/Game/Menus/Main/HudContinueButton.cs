namespace NightShift.Game;

/// <summary>Starts the game or goes on where the player left it.</summary>
public class HudContinueButton : HudSpriteButton
{
    private readonly DataSaveManager mDataSaveManager = DataSaveManager.GetInstance();

    public override void Initialize()
    {
        base.Initialize();
        Init();
    }

    /// <summary>The label depends on the profile.</summary>
    public void Init()
    {
        if (buttonText == null)
            return;
        var isNew = mDataSaveManager.GetMaxLevel() == 1 && mDataSaveManager.GetMaxChapter() == (GameManager.IsDLC ? 6 : 1);
        buttonText.textID = isNew ? "New Game" : "Continue";
        buttonText.UpdateText(false);
    }

    public override void DoButtonAction()
    {
        var done = mDataSaveManager.GetPercentage();
        var seesEndAgain = !GameManager.IsDLC && (done == 101 || (done == 100 && mGameManager.GameEventHappened("ENDEDSALANUCLI")));
        mGameManager.LoadLevel(LevelToLoad(done, seesEndAgain), LevelMode.REGULAR, mGameManager.LoadLevelFadeOutTimeFromMenu);
        if (seesEndAgain)
            mGameManager.SetKilledAllClones();
    }

    private string LevelToLoad(int done, bool seesEndAgain)
    {
        if (seesEndAgain)
            return "NivellFinal2";
        if (done == 100)
            return GameManager.IsDLC ? "NivellRun2" : "NivellObstacles4";
        return done == 101 || mDataSaveManager.IsGameCompleted()
            ? mGameManager.GetLastLevelPlayed()
            : GameManager.GetLevelName(mDataSaveManager.GetMaxChapter(), mDataSaveManager.GetMaxLevel(), -1);
    }
}
