/*
 * Keeps a water copy and a fade copy for each material of the level. AddWaterMaterial makes the
 * pair the first time it meets a material; the Get methods only look it up, so they can give a
 * different look only after that call. InitializeMaterialLists and EndLevel both empty the store,
 * and the next level builds its own.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Makes the under-water looks of materials, each once: one for under water and one for the way in and out. Asked with any
/// of the three, it knows the other two. In a dry level every material keeps its own.
/// </summary>
public class UnderWaterShaderManager : Component
{
    private sealed record Looks(Material Regular, Material Water, Material Fade);

    private static UnderWaterShaderManager mInstance = null!;

    /// <summary>
    /// The shaders are read when a pair is made, so changing one later does not reach pairs already
    /// stored.
    /// </summary>
    public Shader mTransparentWaterShader = Shader.Find("Water/Under");
    public Shader mSolidWaterShader = Shader.Find("Water/Under");
    public Shader mLightWaterShader = Shader.Find("Water/Under");
    public Shader mTransparentWaterFadeShader = Shader.Find("Water/Fade");
    public Shader mSolidWaterFadeShader = Shader.Find("Water/Fade");
    public Shader mLightWaterFadeShader = Shader.Find("Water/Fade");

    private readonly Dictionary<Material, Looks> mLooks = [];

    public static UnderWaterShaderManager GetInstance() => mInstance;

    /// <summary>
    /// GetInstance has nothing to give before this has run.
    /// </summary>
    protected override void OnCreated() => mInstance = this;

    public void InitializeMaterialLists() => ClearMaterialLists();

    public void ClearMaterialLists() => mLooks.Clear();

    public void EndLevel() => ClearMaterialLists();

    public void AddWaterMaterial(Material? m, Renderer aRenderer, out Material? aWaterMaterial, out Material? aWaterFadeMaterial)
    {
        // Both stay null in a dry level and for a null material, so callers must expect that.
        aWaterMaterial = aWaterFadeMaterial = null;
        if (!GameManager.GetInstance().LevelContainsWater())
            return;
        if (m is null)
        {
            Log.Error($"{aRenderer.GetComponentInParent<LogicComponent>()?.Name}: error setting underwater material, null material ");
            return;
        }
        if (!mLooks.TryGetValue(m, out var looks))
        {
            // Both copies start with the settings of m, and only the shader is exchanged, chosen
            // by the name of m's own. Ship shaders are kept.
            looks = new Looks(m, new Material(m), new Material(m));
            (looks.Water.Shader, looks.Fade.Shader) = m.Shader.Name switch
            {
                "Unlit/Texture" => (mSolidWaterShader, mSolidWaterFadeShader),
                "Kellmoor/UnlitTransparentAlpha" => (mLightWaterShader, mLightWaterFadeShader),
                _ when ShipMaterials.IsShipShader(m.Shader) => (m.Shader, m.Shader),
                _ => (mTransparentWaterShader, mTransparentWaterFadeShader),
            };
            // Stored under all three, so passing in a copy finds the same pair and does not make a
            // copy of a copy.
            mLooks[m] = mLooks[looks.Water] = mLooks[looks.Fade] = looks;
        }
        (aWaterMaterial, aWaterFadeMaterial) = (looks.Water, looks.Fade);
    }

    /// <summary>
    /// A material that is not stored comes back unchanged, which is also what happens in a dry
    /// level.
    /// </summary>
    public Material GetRegularMaterial(Material aMaterial) => mLooks.GetValueOrDefault(aMaterial)?.Regular ?? aMaterial;

    public Material GetWaterMaterial(Material aMaterial) => mLooks.GetValueOrDefault(aMaterial)?.Water ?? aMaterial;

    public Material GetWaterFadeMaterial(Material aMaterial) => mLooks.GetValueOrDefault(aMaterial)?.Fade ?? aMaterial;
}
