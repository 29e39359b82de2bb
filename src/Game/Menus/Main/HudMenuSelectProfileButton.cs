namespace NightShift.Game;

/// <summary>Opens the list of profiles.</summary>
public class HudMenuSelectProfileButton : HudSpriteButton
{
    private GraphicsSprite? mLogo;

    public override void Initialize()
    {
        mLogo = Owner.FindChild("Logo") is { } logo ? SpriteOf(logo) : null;
        base.Initialize();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        if (buttonText != null)
        {
            buttonText.textPack = "Menu";
            buttonText.textID = "Select Profile";
            buttonText.forceText = false;
            buttonText.UpdateText(true);
        }
        mLogo?.Disable();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        buttonText?.UpdateText(true);
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        buttonText?.UpdateText(true);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        isTouchable = !IsStacked() && (mGameManager.GetCurrentGameState() == GameState.MainMenu ||
            (!LuaModule.GetInstance().mSkipButtonHiddenEvenIfTouched && !mGameManager.IsVideoPlaying() &&
                !mGameManager.mIsLoadingLevel && !mGameManager.mIsDoingFadeToGame));
    }

    public override void DoButtonAction() => mGameManager.SetGameState(GameState.SelectProfile);
}
