namespace NightShift.Game;

/// <summary>Starts the level anew at a tap, without asking.</summary>
public class HudResetLevel : HudTexture
{
    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        if (!mGameManager.ShowResetLevelButtonInGame)
            mHudManager.DeactivateHudElement(this);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (mHasTouchUp && mGameManager.IsNotResetingOrLoadingNextLevel())
        {
            mGameManager.mResetLevelExtraTime = 0;
            mGameManager.UnblockResetLevel();
            mGameManager.DoGameAction(EGameAction.ResetLevelFromPause);
        }
        return currentState;
    }
}
