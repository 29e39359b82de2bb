using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A cheat: the profile has come as far as the last level. Nobody sees it unless cheats are allowed.</summary>
public class HudTextButtonUnlockAllLevels : HudActingTextButton
{
    protected override bool HasSound => true;

    public void UpdateRenderer() => textMesh.Enabled = isTouchable = mGameManager.AreCheatsAllowed;

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        UpdateRenderer();
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        UpdateRenderer();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        UpdateRenderer();
        return base.UpdateState(ref rHasToForceNewState);
    }

    protected override void Act()
    {
        // A place beyond the table would take the profile above 100 %, and leave Continue without a scene.
        var (name, last) = GameDataLoaderModule.GetInstance().GetLevelInfoData()
            .Where(row => Scenes.Exists(row.Key)).MaxBy(row => (row.Value.mChapter, row.Value.mLevelNumber));
        DataSaveManager.GetInstance().OnLevelStartLoad(name, last.mChapter, last.mLevelNumber);
        mGameManager.UnstackGameState();
        mGameManager.SetGameState(GameState.SelectLevel);
    }
}
