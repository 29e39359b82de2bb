using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Makes the under-water looks of materials.</summary>
public partial class UnderWaterShaderManager
{
    private static UnderWaterShaderManager? mInstance;

    public static UnderWaterShaderManager GetInstance() => mInstance ??= new UnderWaterShaderManager();

    public void AddWaterMaterial(Material? m, Renderer aRenderer, out Material? aWaterMaterial, out Material? aWaterFadeMaterial)
    {
        aWaterMaterial = null;
        aWaterFadeMaterial = null;
    }
}
