namespace NightShift.Game;

/// <summary>How much of the game the player has done, as the length of a bar.</summary>
public class HudProgressBar : HudSprite
{
    public override void Initialize()
    {
        base.Initialize();
        UpdateBar();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        UpdateBar();
    }

    public void UpdateBar() => mSprite.Truncate(
        Math.Clamp(1 - DataSaveManager.GetInstance().GetPercentage() / 100f, 0, 1), OrientationBasic.Right);
}
