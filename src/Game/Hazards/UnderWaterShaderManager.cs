/*
 * Hands materials back unchanged and supplies no under-water variants; the list methods here do
 * nothing, and GetInstance gives the manager created last, or null before OnCreated has run.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Makes the under-water looks of materials. In a dry level every material keeps its own.</summary>
public partial class UnderWaterShaderManager : Component
{
    private static UnderWaterShaderManager mInstance = null!;

    public static UnderWaterShaderManager GetInstance() => mInstance;

    protected override void OnCreated() => mInstance = this;

    public void InitializeMaterialLists() => ClearMaterialLists();

    public void ClearMaterialLists() { }

    public void EndLevel() => ClearMaterialLists();

    /// <summary>
    /// Both outputs are null whatever comes in, so the caller must be ready to go on with m.
    /// </summary>
    public void AddWaterMaterial(Material? m, Renderer aRenderer, out Material? aWaterMaterial, out Material? aWaterFadeMaterial)
    {
        aWaterMaterial = null;
        aWaterFadeMaterial = null;
    }

    public Material GetRegularMaterial(Material aMaterial) => aMaterial;

    public Material GetWaterMaterial(Material aMaterial) => aMaterial;

    public Material GetWaterFadeMaterial(Material aMaterial) => aMaterial;
}
