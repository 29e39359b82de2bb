namespace NightShift.Game;

/// <summary>The lamp at a way out. Scripts switch it.</summary>
public class LogicEndLevelLight : LogicInGame
{
    private const string Dark = "Apagado";

    private GraphicsSprite mGraphicsSprite = null!;

    public override void Initialize()
    {
        base.Initialize();
        mGraphicsSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        if (mGraphicsSprite.defaultAnimation == "Apagada")
            mGraphicsSprite.defaultAnimation = Dark;
    }

    public void On() => mGraphicsSprite.SetAnimation("Idle");

    public void Off() => mGraphicsSprite.SetAnimation(Dark);
}
