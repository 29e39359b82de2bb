using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Opens a page in the browser, after a question for the page with all games.</summary>
public class HudURLLinkButton : HudSpriteButton
{
    /// <summary>An address, "moregames" or "rateapp".</summary>
    public string URL = "";

    /// <summary>The page that "moregames" opens.</summary>
    public string mMoreGamesAddress = "";

    /// <summary>Only for a shop that this build does not know.</summary>
    public bool openInSteamworksIfPossible;

    public override void Initialize()
    {
        base.Initialize();
        // Small screens need the links closer together.
        if (Maths.Approximately(positionOffset.X, 330))
            positionOffset.X = 150;
        else if (Maths.Approximately(positionOffset.X, 130))
            positionOffset.X = 20;
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        if (openInSteamworksIfPossible)
            mHudManager.DeactivateHudElement(this);
    }

    public override void DoButtonAction()
    {
        switch (URL)
        {
            case "moregames":
                mGameStateModule.SetNextConfirmationStateIsSureOrLater();
                mGameManager.StartGameStateConfirmation(
                    MoreGamesReal, TextModule.GetInstance().GetTranslatedText("Menu", "MoreGames"), true, null, false);
                break;
            case "rateapp":
                mGameManager.DisplayRateAppMessage();
                break;
            default:
                App.OpenLink(URL);
                break;
        }
    }

    public void MoreGamesReal() => App.OpenLink(mMoreGamesAddress);
}
