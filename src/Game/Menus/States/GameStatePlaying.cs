using System.Numerics;

namespace NightShift.Game;

/// <summary>The level is being played.</summary>
public class GameStatePlaying : GameStateClass
{
    private static readonly string[] sSlots = ["HudLogroA", "HudLogroB", "HudLogroC"];

    private readonly LogrosModule mLogrosModule = LogrosModule.GetInstance();

    public override void OnLoadState()
    {
        ShareSkipButton();
        var slots = Array.ConvertAll(sSlots, name => mHudManager.GetHudElement<HudLogroSprite>(name));
        for (var i = 0; i < slots.Length; i++)
        {
            if (slots[i] is { } slot)
                slot.positionOffset = new Vector2(46, HudLogroSprite.RoomOfPause + 104 * i);
        }
        if (slots is [{ } a, { } b, { } c])
            mLogrosModule.SetLogroSprites(a.GetSprite(), b.GetSprite(), c.GetSprite(), a, b, c);
    }

    /// <summary>The boxes of texts go on when the skip button is pressed.</summary>
    private void ShareSkipButton()
    {
        var skip = mHudManager.GetHudElement<HudSkipCutscene>("HudSkipCutscene");
        foreach (var name in new[] { "HudCutsceneDialogsText", "HudCutsceneTutorialsText", "HudCutsceneAchievementUnlockedText" })
        {
            if (mHudManager.GetHudElement<HudSpriteResizableXTextBox>(name) is { } box)
                box.mHudSkipCutscene = skip;
        }
        foreach (var credits in HudCutsceneCreditsText.sHudCutsceneCredits)
            credits.mHudSkipCutscene = skip;
    }

    /// <summary>What shows already stays as it is; achievements show once they have been reached.</summary>
    public override void StartState()
    {
        mGameManager.SetHasDoneAPlayingGameState();
        foreach (var element in mInitialHudElements)
        {
            if (mHudManager.IsHudElementActive(element.Name))
                continue;
            if (sSlots.Contains(element.Name) && !mLogrosModule.IsLogroLocalUnlocked(mGameManager.mCurrentLevelName, element.Name[^1..]))
                continue;
            mHudManager.ActivateHudElement(element);
        }
        DMAController.GetInstance().mLastUnlocked = "";
    }

    /// <summary>The rest of the HUD stays below the pause menu.</summary>
    public override void FinishState()
    {
        mHudManager.DeactivateHudElement("HudPause");
        foreach (var slot in sSlots)
            mHudManager.DeactivateHudElement(slot);
    }

    public override void OnEndLevel() => base.FinishState();
}
