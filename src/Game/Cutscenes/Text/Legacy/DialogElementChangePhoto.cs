using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A picture at one side of a <see cref="DialogController"/>.</summary>
public class DialogElementChangePhoto : DialogElement
{
    public void SetValues(Material? aMaterial, Mesh? aMesh) => (myRenderer.SharedMaterial, myRenderer.SharedMesh) = (aMaterial, aMesh);
}
