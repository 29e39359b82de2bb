using System.Numerics;

namespace NightShift.Game;

/// <summary>The heading of a page of the catalogue.</summary>
public class HudDMAListMainTitle : HudDMAListDescription
{
    /// <summary>How much of each language's own shift its letters need: 0 where all fonts sit alike on their line.</summary>
    public float LanguageShift = 1;

    public override void SetInitialCharacterSize() => SetCharacterSize(3);

    public void SetCharacterSize(float size)
    {
        if (size != mDialogText.FontSize)
            mDialogText.SetFontSize(size);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        PlaceText();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        PlaceText();
    }

    private void PlaceText()
    {
        var lift = mTextModule.GetSelectedLanguage() switch
        {
            Language.Russian => 14,
            Language.Japanese => 24,
            Language.SimplifiedChinese => 5,
            Language.Korean => 9,
            _ => -10,
        };
        mDialogText.Transform.LocalPosition = new Vector3(0, lift * LanguageShift, 0);
    }
}
