namespace NightShift.Game;

/// <summary>What the explosions of missile and tank have in common.</summary>
public static class Blast
{
    /// <summary>Every other one is mirrored, so that a row of them does not look stamped.</summary>
    public static void Start(GraphicsSprite sprite, ref int count)
    {
        sprite.Enable();
        sprite.ForceEndAnimation();
        sprite.SetAnimation("Explode", count % 2 == 1 ? Orientation8.Right : Orientation8.Left);
        count++;
        CameraManager.GetInstance().CameraQuake(10, 1);
    }
}
