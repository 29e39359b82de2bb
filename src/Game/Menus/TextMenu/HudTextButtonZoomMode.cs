namespace NightShift.Game;

/// <summary>Names the way in which the view opens to the whole level, and goes on to the next one.</summary>
public class HudTextButtonZoomMode : HudActingTextButton
{
    protected override bool TakesFocus => false;

    public override void ResetLevel()
    {
        base.ResetLevel();
        ShowMode();
    }

    protected override void Act()
    {
        mGameManager.MapControllerMode = mGameManager.MapControllerMode switch
        {
            MapControllerMode.JustZoom => MapControllerMode.LockedFarView,
            MapControllerMode.LockedFarView => MapControllerMode.NonLockedFarView,
            MapControllerMode.NonLockedFarView => MapControllerMode.JustZoom,
            var other => other,
        };
        ShowMode();
    }

    private void ShowMode() => ForceText(mGameManager.MapControllerMode.ToString());
}
