using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The picture of a key that stands in a dialog like a word. A text mesh below it serves as a ruler.</summary>
public class HudSwitchKeyText : HudSprite
{
    private TextMesh mTextMesh = null!;
    private HudElement? mHudElementToFollowOffsetChanges;
    private Vector2 mHudElementToFollowInitOffset;
    private Vector2 mInitOffsetWhenSetFollow;

    public override void Initialize()
    {
        base.Initialize();
        mTextMesh = Part<TextMesh>();
        mTextMesh.Enabled = false;
        ShowGlyph(false);
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        ShowGlyph(true);
    }

    public override void Enable()
    {
        base.Enable();
        ShowGlyph(true);
    }

    public override void OnDeactivateHudElement()
    {
        base.OnDeactivateHudElement();
        ShowGlyph(false);
    }

    public override void Disable()
    {
        base.Disable();
        ShowGlyph(false);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        ShowGlyph(false);
    }

    private void ShowGlyph(bool isShown)
    {
        if (GetRenderer() is { } renderer)
            renderer.Enabled = isShown;
    }

    /// <summary>
    /// The offset at which the key covers its placeholder: two spaces behind the words before it, in the middle of the
    /// line. <paramref name="raw"/> is the text as written, <paramref name="replaced"/> as it shows.
    /// </summary>
    public Vector2 CalculateOffset(
        TextMesh dialog, string placeholder, float sizeFactor, string raw, string replaced, float displacementX, float displacementY)
    {
        if (raw == "")
            return Vector2.Zero;
        var index = raw.IndexOf(placeholder, StringComparison.Ordinal);
        var pieces = raw.AsSpan(0, Math.Max(0, index - 1)).Count('#') + 1;
        var before = replaced[..Math.Clamp(index + (pieces - 1) / 2, 0, replaced.Length)];
        var line = before.AsSpan().Count('\n');
        var lines = replaced.Split('\n');
        var start = before[(before.LastIndexOf('\n') + 1)..];

        CopyDialog(dialog);
        var bounds = dialog.Bounds;
        var left = bounds.Min.X;
        if (dialog.Alignment == TextAlignment.Center)
        {
            mTextMesh.Text = lines[line].Replace(placeholder, "    ");
            left = mTextMesh.Bounds.Min.X;
        }
        mTextMesh.Text = start + "  ";
        var width = mTextMesh.Bounds.Size.X;
        ReturnRuler();

        var zoom = mCameraManager.mZoom;
        var lineHeight = bounds.Size.Y / lines.Length;
        var place = new Vector2(
            left + width + sizeFactor * displacementX * zoom,
            bounds.Max.Y - lineHeight * (line + 0.5f) + sizeFactor * displacementY * zoom);
        return (place - mHudManager.GetHudCenter()) / zoom;
    }

    private void CopyDialog(TextMesh dialog)
    {
        mTextMesh.Owner.SetParent(dialog.Owner.Parent);
        mTextMesh.Transform.Position = dialog.Transform.Position;
        mTextMesh.Transform.LocalScale = dialog.Transform.LocalScale;
        mTextMesh.LineSpacing = dialog.LineSpacing;
        mTextMesh.OffsetZ = dialog.OffsetZ;
        mTextMesh.HasTags = dialog.HasTags;
        mTextMesh.TabSize = dialog.TabSize;
        mTextMesh.CharacterSize = dialog.CharacterSize;
        mTextMesh.Font = dialog.Font;
        mTextMesh.Anchor = dialog.Anchor;
        mTextMesh.Alignment = dialog.Alignment;
    }

    private void ReturnRuler()
    {
        mTextMesh.Text = "";
        mTextMesh.Font = null;
        mTextMesh.Owner.SetParent(Owner);
        mTextMesh.Transform.LocalPosition = Vector3.Zero;
        mTextMesh.Transform.LocalScale = Vector3.One;
    }

    /// <summary>The key moves along when the box of the dialog does.</summary>
    public void SetHudElementToFollowOffsetChanges(HudElement? element)
    {
        if (element != null)
        {
            mHudElementToFollowOffsetChanges = element;
            mHudElementToFollowInitOffset = element.positionOffset;
        }
        mInitOffsetWhenSetFollow = positionOffset;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mHudElementToFollowOffsetChanges == null)
            return;
        positionOffset = mHudElementToFollowOffsetChanges.positionOffset - mHudElementToFollowInitOffset + mInitOffsetWhenSetFollow;
        SetPosition();
    }
}
