/*
 * Finds a sprite once in Initialize and sets its "Idle" animation at each level reset, mirrored by
 * ReverseX; without a sprite that step is skipped.
 */
namespace NightShift.Game;

/// <summary>Scenery that moves in place: its sprite idles.</summary>
public class GraphicsObjectSprite : GraphicsObjectOther
{
    protected GraphicsSprite? mSprite;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = GetComponentInChildren<GraphicsSprite>();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mSprite?.SetAnimation("Idle", ConfigureGraphics.ReverseX);
    }
}
