using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A box behind the text of its parent, always as large as that. Its picture is cut into nine parts, of which the corners
/// keep their size.
/// </summary>
public class TextPlate : Component
{
    private const float Behind = 0.05f;
    private static readonly float[] sPictureCuts = [0, 1 / 3f, 2 / 3f, 1];

    /// <summary>Room around the text.</summary>
    public Vector2 Margin = new(52, 22);
    public float Corner = 42;

    private TextMesh mText = null!;
    private MeshRenderer mBox = null!;
    private Vector2 mSize;

    protected override void OnCreated()
    {
        mText = Owner.Parent!.GetComponent<TextMesh>()!;
        mBox = GetComponent<MeshRenderer>()!;
    }

    protected override void OnLateFrame()
    {
        mBox.Enabled = mText is { Enabled: true, Text.Length: > 0 };
        if (!mBox.Enabled)
            return;
        var text = mText.Bounds;
        // Letters hang low in their line.
        Transform.LocalPosition = text.Center - mText.Transform.Position + new Vector3(0, -0.08f * text.Size.Y, Behind);
        var size = text.Size.ToVector2() + 2 * Margin;
        if (size == mSize)
            return;
        mSize = size;
        mBox.SharedMesh = CreateBox(size / 2);
    }

    private Mesh CreateBox(Vector2 half)
    {
        float[] columns = [-half.X, Corner - half.X, half.X - Corner, half.X], rows = [-half.Y, Corner - half.Y, half.Y - Corner, half.Y];
        var corners = Enumerable.Range(0, 16).Select(static i => (Column: i % 4, Row: i / 4)).ToArray();
        return new Mesh("TextPlate")
        {
            Vertices = [.. corners.Select(at => new Vector3(columns[at.Column], rows[at.Row], 0))],
            TextureCoordinates = [.. corners.Select(static at => new Vector2(sPictureCuts[at.Column], sPictureCuts[at.Row]))],
            Triangles = [.. from i in Enumerable.Range(0, 11) where i % 4 < 3 from corner in new[] { i, i + 1, i + 4, i + 1, i + 5, i + 4 } select corner],
        };
    }
}
