using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Leaves a closing scene for the main menu. It brings scripts of its own.</summary>
public class HudReturnMainMenuButton : HudSpriteButton
{
    /// <summary>The scripts.</summary>
    public TextFile[] mLUAs = [];

    private LuaModule mLuaModule = null!;

    public override void Initialize()
    {
        base.Initialize();
        mLuaModule = LuaModule.GetInstance();
    }

    /// <summary>Called by name when a level's scripts are read.</summary>
    private void InitializeLua()
    {
        foreach (var script in mLUAs)
            mLuaModule.ReadCode(script, false);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        isTouchable = !mGameManager.IsVideoPlaying() && !mLuaModule.mSkipButtonHiddenEvenIfTouched &&
            !mGameManager.mIsLoadingLevel && !mGameManager.mIsDoingFadeToGame;
    }

    public override void DoButtonAction() =>
        mGameManager.LoadLevel("Menu", LevelMode.REGULAR, mGameManager.LoadLevelFadeOutTimeFromMenu);
}
