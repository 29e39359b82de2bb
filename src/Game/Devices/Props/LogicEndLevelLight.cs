/*
 * Shows the lamp lit or dark by picking an animation, with a click when that changes.
 */
namespace NightShift.Game;

/// <summary>The lamp at a way out. Scripts switch it.</summary>
public class LogicEndLevelLight : LogicInGame
{
    private const string Dark = "Apagado";

    private GraphicsSprite mGraphicsSprite = null!;
    private AudioComponent? mFxSwitch;

    public override void Initialize()
    {
        base.Initialize();
        mGraphicsSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mFxSwitch = FindSound("FxSwitch");
        // Sprites may carry the other spelling as their default; unified here, it matches what Off
        // asks for.
        if (mGraphicsSprite.defaultAnimation == "Apagada")
            mGraphicsSprite.defaultAnimation = Dark;
    }

    public void On() => Show("Idle");

    public void Off() => Show(Dark);

    private void Show(string animation)
    {
        // Switching to the present state stays silent, so scripts may repeat On or Off.
        if (animation != mGraphicsSprite.GetCurrentAnimation())
            mFxSwitch?.Play();
        mGraphicsSprite.SetAnimation(animation);
    }
}
