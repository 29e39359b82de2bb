namespace NightShift.Game;

/// <summary>A number of the player's own in the picture of a scene.</summary>
public class HudStatistic : HudText
{
    /// <summary>As dialogs name it: "PlayTime".</summary>
    public string Tag = "";

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        ForceText(StatsModule.GetInstance().GetDataByTag(Tag));
    }
}
