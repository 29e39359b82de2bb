using System.Drawing;
using System.Numerics;
using NightShift.Engine;
using Color = NightShift.Engine.Color;

namespace NightShift.Game;

/// <summary>Draws the painter's labels. A label shows for one frame; the next frame takes its objects again.</summary>
public sealed class PanelStyle : Component
{
    private const float LetterSize = 0.62f;
    private const float Margin = 6;

    private readonly List<(MeshRenderer Box, TextMesh Text)> mLabels = [];
    private int mUsed;

    /// <param name="place">In pixels from the top left corner.</param>
    public void Label(RectangleF place, string text, bool isLit)
    {
        if (mUsed == mLabels.Count)
            mLabels.Add(NewLabel());
        var (box, letters) = mLabels[mUsed++];
        var camera = Camera.Main!;
        var (unit, middle) = (camera.ViewSize.Y / Screen.Height, Screen.Height - place.Y - place.Height / 2);
        // Later labels cover earlier ones.
        var depth = camera.Transform.Position.Z + 100 - 0.1f * mUsed;

        box.Transform.Position = camera.ScreenToWorld(new(place.X + place.Width / 2, middle)) with { Z = depth };
        box.Transform.LocalScale = new Vector3(place.Width * unit, place.Height * unit, 1);
        box.Color = Color.FromRgb(isLit ? 0xffd23f : 0x2b2150);
        letters.Transform.Position = camera.ScreenToWorld(new(place.X + Margin, middle)) with { Z = depth - 0.05f };
        letters.CharacterSize = LetterSize * unit;
        letters.Color = Color.FromRgb(isLit ? 0x1b1030 : 0xfff8e6);
        letters.Text = text;
    }

    protected override void OnLateFrame()
    {
        for (var i = 0; i < mLabels.Count; i++)
            mLabels[i].Box.Enabled = mLabels[i].Text.Enabled = i < mUsed;
        mUsed = 0;
    }

    private (MeshRenderer, TextMesh) NewLabel()
    {
        var box = new SceneObject("Box", Owner).AddComponent<MeshRenderer>();
        (box.SharedMesh, box.SharedMaterial) = (Mesh.CreateQuad(), new Material(Texture.White));
        var text = new SceneObject("Text", Owner).AddComponent<TextMesh>();
        (text.Anchor, text.HasTags) = (TextAnchor.MiddleLeft, false);
        return (box, text);
    }
}
