namespace NightShift.Game;

/// <summary>Noise that flickers with what is said, at most with every second sign.</summary>
public sealed class FaceSpriteControllerInterferences : FaceSpriteController
{
    private static readonly MouthTable sNoise = new("cgu -idle3 dtz idle2 fxy -idle2 hirsvñ -idle knpw idle3", Idle, Idle);

    protected override void SetNextFaceAnimation(string aFace)
    {
        var noise = sNoise[aFace[0]];
        SetAnimation(Base, noise.Animation, noise.Reversed, 1);
    }
}
