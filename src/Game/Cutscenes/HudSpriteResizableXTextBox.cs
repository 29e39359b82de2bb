namespace NightShift.Game;

/// <summary>A speech bubble with a text that is written letter by letter.</summary>
public partial class HudSpriteResizableXTextBox : HudSpriteResizableX, IDialogBox
{
    /// <summary>A press on it goes on with the text.</summary>
    public HudSkipCutscene? mHudSkipCutscene;

    public virtual void SetText(string aText) { }

    public bool GetIsTextEnd() => true;

    public void SetIsTextEndToTrue() { }

    public void SetTotalTimeToWriteText(float aTime) { }

    public void SetTimeBetweenCharacters(float aTime) { }

    public virtual void SetTouchable() { }

    public virtual void SetNotTouchable() { }

    public virtual void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled) { }
}
