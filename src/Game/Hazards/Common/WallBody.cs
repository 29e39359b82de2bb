using System.Numerics;

namespace NightShift.Game;

/// <summary>
/// The picture of a machine in a wall. It is drawn above everybody; but one that faces the player has a lower part,
/// before which he can stand.
/// </summary>
public sealed class WallBody(LogicInGame owner, GraphicsSprite upper, GraphicsSprite lower)
{
    public const string UpperPath = "GraphicsParent/GraphicsScaler/Sprite";
    public const string LowerPath = "GraphicsParentUnder/GraphicsScaler/Sprite";

    private bool FacesDown => owner.InitialOrientation == Orientation8.Down;

    /// <param name="lowerDownHeight">The lower part is a little taller, so that no seam shows.</param>
    public void SetSizes(Vector2 up, Vector2 down, Vector2 sideways, float lowerDownHeight)
    {
        upper.SetTurnSizes(up, down, sideways);
        lower.SetTurnSizes(up, down with { Y = lowerDownHeight }, sideways);
    }

    public void Place(Vector2 offset, float lowerLift)
    {
        Place(upper, offset);
        Place(lower, offset + new Vector2(0, lowerLift));
    }

    public void Play(string animation)
    {
        upper.SetAnimation(animation, owner.GetOrientation8(), SpriteNamesOrientationMode.XUpDown);
        if (FacesDown)
            lower.SetAnimation(animation, Orientation8.Down, SpriteNamesOrientationMode.XUpDown);
    }

    public void HideLowerPartUnlessFacingDown()
    {
        if (!FacesDown)
            lower.Disable();
    }

    private static void Place(GraphicsSprite sprite, Vector2 offset)
    {
        sprite.Transform.LocalPosition = Vector3.Zero;
        sprite.Transform.Owner.Parent!.Transform.LocalAngles = Vector3.Zero;
        sprite.SetOffset(new Vector3(offset, 0));
    }
}
