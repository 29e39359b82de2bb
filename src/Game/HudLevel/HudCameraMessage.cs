namespace NightShift.Game;

/// <summary>A text over the picture of a camera.</summary>
public partial class HudCameraMessage : HudElement
{
    public string mTextId = "";

    public void Init(string aTextId, float aTimeToStart, float aTotalTime, bool aBackground) { }

    public void InitForceText(string aText, float aTimeToStart, float aTotalTime, bool aBackground) { }

    public bool IsActive() => false;

    public void Delete() { }

    public void SetPosition(HudAlignment aHudAlignement, float aHeight, float aOffset) { }
}
