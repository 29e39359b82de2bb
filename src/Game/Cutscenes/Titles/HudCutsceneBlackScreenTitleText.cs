namespace NightShift.Game;

/// <summary>How scripts reach the title of a chapter: they set its text as they do that of a speech box.</summary>
public class HudCutsceneBlackScreenTitleText : HudElement, IDialogBox
{
    private string mTextID = "", mTextDataID = "";

    /// <summary>Pack and id of the title, to show it again in another language.</summary>
    public void SetTextId(string aTextID, string aTextDataID) => (mTextID, mTextDataID) = (aTextID, aTextDataID);

    public void SetText(string aText)
    {
        Title?.SetText(aText);
        if (aText.Length > 0 && mHudManager.IsHudElementActive("HudSkipCutscene"))
            mHudManager.GetHudElement<HudSkipCutscene>("HudSkipCutscene")?.BlockSkip();
    }

    public override void UpdateTextAfterChangeFont()
    {
        base.UpdateTextAfterChangeFont();
        if (IsEnabled() && mTextID.Length > 0)
            Title?.SetText(TextModule.GetInstance().GetTranslatedText(mTextDataID, mTextID));
    }

    /// <summary>Scripts never wait for it.</summary>
    public bool GetIsTextEnd() => true;

    public void SetTotalTimeToWriteText(float aTime) { }

    public void SetTimeBetweenCharacters(float aTime) { }

    public void SetTouchable() => isTouchable = true;

    public void SetNotTouchable() => isTouchable = false;

    private HudChapterTitle? Title => mHudManager.GetHudElement<HudChapterTitle>("HudChapterTitle");
}
