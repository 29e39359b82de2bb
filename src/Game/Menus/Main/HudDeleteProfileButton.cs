namespace NightShift.Game;

/// <summary>Forgets a player, after asking.</summary>
public class HudDeleteProfileButton : HudSpriteButton
{
    /// <summary>From 1 to 3.</summary>
    public int mProfileNum = 1;

    public override void Initialize()
    {
        manipulateButtonName = false;
        base.Initialize();
    }

    public override void DoButtonAction() =>
        mGameManager.StartGameStateConfirmation(Delete, "Confirmation", $"DeleteProfile{mProfileNum}", true, null, false);

    private void Delete()
    {
        var save = DataSaveManager.GetInstance();
        var screen = mGameStateModule.GetGameStateSelectProfile();
        save.DeleteProfile(mProfileNum);
        if (save.IsProfileSelected(mProfileNum))
        {
            // Whoever is playing starts anew.
            save.SetCurrentProfile(mProfileNum, true);
            screen?.ChangePlayer();
            return;
        }
        screen?.InitData();
        if (mHudManager.IsFocusedHudElement(this))
            mHudManager.SetFocus(mHudManager.GetHudElement($"ButtonProfile{mProfileNum}Big") ?? mHudManager.GetHudElement($"ButtonProfile{mProfileNum}Small"), true);
    }
}
