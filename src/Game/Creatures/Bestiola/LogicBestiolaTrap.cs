namespace NightShift.Game;

/// <summary>A room that tongue creatures have closed off.</summary>
[Placeholder]
public partial class LogicBestiolaTrap : LogicInGame
{
    public float mTimeBeforeTrapBecomesActive;
    public bool mIsDeactivating;
    public bool mVermisInsideTrap;

    public void SetSpriteSize(float aX, float aY) { }
}
