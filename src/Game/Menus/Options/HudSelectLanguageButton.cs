namespace NightShift.Game;

/// <summary>Chooses a language. The label on the child "Name" is the language's own name, in its own letters.</summary>
public class HudSelectLanguageButton : HudSpriteButton
{
    public Language mLanguage;

    /// <summary>It stands on the first screen of all; what follows is the main menu.</summary>
    public bool mLoadMenu;

    private readonly TextModule mTextModule = TextModule.GetInstance();
    private HudText? mTextName;

    public override void Initialize()
    {
        base.Initialize();
        InitData();
    }

    private void InitData()
    {
        mTextName = OptionalPart<HudText>("Name");
        if (mTextName == null)
            return;
        mTextName.textPack = "Menu";
        mTextName.textID = mTextName.textToForce = mLanguage.ToString();
        mTextName.forceText = false;
        mTextName.LettersOf = mLanguage;
    }

    /// <summary>A language without letters is not offered.</summary>
    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        if (mTextModule.GetFont(mLanguage) is null)
            mHudManager.DeactivateHudElement(this);
    }

    public override void SetButtonAnimation(string aAnimation, Orientation8 aOrientation)
    {
        var isChosen = !mLoadMenu && mLanguage == mTextModule.GetSelectedLanguage();
        base.SetButtonAnimation(aAnimation switch
        {
            "Normal" when isChosen => "Chosen",
            "Over" when isChosen => "ChosenOver",
            _ => aAnimation,
        }, aOrientation);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetInitialTextSizeDependingOnLanguage();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        SetInitialTextSizeDependingOnLanguage();
    }

    private void SetInitialTextSizeDependingOnLanguage()
    {
        if (mTextName is not { } name || name.GetTextMesh() is null)
            return;
        var size = mLanguage switch
        {
            Language.SimplifiedChinese => 1.5f,
            Language.Japanese or Language.Korean => 1.6f,
            _ => 1.7f,
        };
        name.initialCharacterSize = mLoadMenu ? size : size + 0.1f;
        name.UpdateCharacterSize();
    }

    public override void DoButtonAction()
    {
        mTextModule.SetSelectedLanguage(mLanguage);
        DataSaveManager.GetInstance().SetLanguage(mLanguage);
        if (mLoadMenu)
            EndInit();
        else
            mGameManager.UnstackGameState();
    }

    private void EndInit()
    {
        mHudManager.DeactivateAllHudElements();
        mHudManager.ActivateHudElement("HudLoadingSign");
        mGameManager.LoadLevel("Menu", LevelMode.REGULAR, 0);
    }
}
