using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The pop-up with a picture before its text.</summary>
public class HudInformationPhotoExposer : HudInformationExposer
{
    private MeshRenderer mPhoto = null!;

    public override void Initialize()
    {
        base.Initialize();
        mPhoto = Part<MeshRenderer>("Photo");
    }

    public void InitializeData(Mesh aMesh, string aText, float aOffsetY)
    {
        mPhoto.SharedMesh = aMesh;
        InitializeData(aText, aOffsetY);
    }

    protected override void PlaceParts()
    {
        var width = mPhoto.Bounds.Size.X;
        mPhoto.Transform.LocalPosition = new Vector3(width / 2, 0, 0);
        mText.Transform.LocalPosition = new Vector3(width, 0, 0);
    }

    protected override void SetVisible(bool isVisible)
    {
        base.SetVisible(isVisible);
        mPhoto.Enabled = isVisible;
    }
}
