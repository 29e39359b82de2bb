/*
 * Stretches a texture behind a text by working out its scale again from the HUD size in every
 * state update, so a change of size or margin needs no further call. The state itself never
 * changes here.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The background of a text, as wide as the screen but for a margin.</summary>
public class HudTextureTextBox : HudTexture
{
    public Vector2 mMarginTextBox;

    /// <summary>Only the height is used.</summary>
    public Vector2 mScaleTextBox;

    public void InitializeScaleAndOffset(Vector2 scale, Vector2 offset)
    {
        mScaleTextBox = scale;
        mMarginTextBox = offset;
        ScaleAndPositionBox();
    }

    public override void SetScale() => ScaleAndPositionBox();

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        ScaleAndPositionBox();
        return currentState;
    }

    private void ScaleAndPositionBox()
    {
        // The margin comes off the scale, after the division: with relative scale 1, HUD width 20,
        // graphic width 10 and margin 0.5, X becomes 1.5 and the offset 0.25.
        Transform.LocalScale = new Vector3(
            relativeScale.X * mHudManager.GetHudSize().X / graphicDimensions.X - mMarginTextBox.X,
            relativeScale.Y * mScaleTextBox.Y / graphicDimensions.Y, 1);
        positionOffset.X = mMarginTextBox.X * 0.5f;
    }

    public Vector2 GetTextPortraitMaxSize() =>
        (GetRenderer()?.Bounds.Size.ToVector2() ?? Vector2.Zero) - 2 * mMarginTextBox;
}
