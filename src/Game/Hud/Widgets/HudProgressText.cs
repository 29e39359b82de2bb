using System.Numerics;

namespace NightShift.Game;

/// <summary>How much of the game the player has done.</summary>
public class HudProgressText : HudText
{
    public override void Initialize()
    {
        base.Initialize();
        UpdateText(false);
    }

    public override void UpdateText(bool aProcessTags)
    {
        forceText = true;
        textToForce = $"{DataSaveManager.GetInstance().GetPercentage()}% {mTextModule.GetTranslatedText("Menu", "completed_")}";
        base.UpdateText(false);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        UpdateText(false);
    }

    /// <summary>Another profile may have been chosen.</summary>
    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        UpdateText(false);
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        SetPositionOffset();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetPositionOffset();
    }

    private void SetPositionOffset() => positionOffset = new Vector2(-50, mTextModule.GetSelectedLanguage() switch
    {
        Language.Japanese => -416,
        Language.SimplifiedChinese => -425,
        _ => -430,
    });
}
