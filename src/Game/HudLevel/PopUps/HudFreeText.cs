using System.Collections;
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A line of text as an element of the screen; it takes touches where its letters are.</summary>
public class HudFreeText : HudElement
{
    private const float SecondsShown = 3;

    private TextMesh textMesh = null!;
    private Vector2 graphicDimensions;
    private Routine? mClearing;

    public override void Initialize()
    {
        textMesh = Part<TextMesh>("Text");
        Measure();
        base.Initialize();
    }

    public virtual void SetText(string aTextToWrite)
    {
        textMesh.Text = aTextToWrite;
        Measure();
        RecalculateHudQuad();
    }

    /// <summary>The text goes away by itself.</summary>
    public void SetTextWithTime(string aTextToWrite)
    {
        SetText(aTextToWrite);
        mClearing?.Stop();
        mClearing = StartRoutine(ClearLater());
    }

    public void SetColorText(Color aColor) => textMesh.Material.SetColor("_Color", aColor);

    public Color GetColorText() => textMesh.Material.GetColor("_Color");

    public TextMesh GetTextMesh() => textMesh;

    public override void SetScale() => Transform.LocalScale = relativeScale;

    public override void SetRotation() { }

    public override void SetClickQuad()
    {
        // From the anchor to the middle of the letters, in halves of their size.
        var toMiddle = new Vector2(1 - (int)textMesh.Anchor % 3, (int)textMesh.Anchor / 3 - 1);
        var middle = HudPosition + toMiddle * graphicDimensions * Transform.LocalScale.ToVector2() / 2;
        var shift = new Vector2(clickQuadOffsetLeft - clickQuadOffsetRight, clickQuadOffsetTop - clickQuadOffsetBottom) / 2;
        SetClickQuad(middle + shift, graphicDimensions);
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        textMesh.Enabled = true;
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        textMesh.Enabled = false;
    }

    private void Measure() => graphicDimensions = textMesh.Bounds.Size.ToVector2();

    private IEnumerator ClearLater()
    {
        yield return SecondsShown;
        SetText("");
    }
}
