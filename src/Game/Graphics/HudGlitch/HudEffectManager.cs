using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The HUD shows on a slightly faulty screen: its colours drift apart and its lines shift, now and then at random and
/// strongly when something violent happens.
/// </summary>
public sealed partial class HudEffectManager
{
    private const string HudShaderName = "Kellmoor/ProfessorOstrakHUDShaderDLC";
    private const string EffectSuffix = "HUDShader";
    private const string InstanceSuffix = " (Instance)";

    private readonly List<GraphicsComponent> mComponentsToSetMaterial = [];
    private readonly Dictionary<string, Material> mEffectMaterialsDictionary = [];
    private readonly List<MaterialEffectInfo> mAllEffectsMaterials = [];
    private GraphicsManager mGraphicsManager = null!;
    private Shader mShader = null!;

    public void Initialize()
    {
        mShader = Shader.Find(HudShaderName);
        mGraphicsManager = GraphicsManager.GetInstance();
        EndLevel();
    }

    public void AddMaterialWithHudDistortion(GraphicsComponent aComponent)
    {
        if (!mComponentsToSetMaterial.Contains(aComponent))
            mComponentsToSetMaterial.Add(aComponent);
    }

    public void AddHudDistorsionMaterialsOnStartLevel()
    {
        mAllEffectsMaterials.Clear();
        mEffectMaterialsDictionary.Clear();
        // First those that came with the HUD's shader: others may share their names.
        foreach (var component in mComponentsToSetMaterial)
        {
            if (component.GetRenderer()?.SharedMaterial is { } material && material.Shader == mShader)
                Register(material.Name, material, component);
        }
        foreach (var component in mComponentsToSetMaterial)
        {
            if (component.GetRenderer() is not { SharedMaterial: { } material } renderer || material.Shader == mShader)
                continue;
            var name = GetMaterialNameFromOriginal(
                material.Name.Replace(InstanceSuffix, ""), component.mGraphicsShaderMode, component.mHudDistortionSizeFactor);
            if (!mEffectMaterialsDictionary.ContainsKey(name))
                Register(name, new Material(material.MainTexture, mShader) { Name = name }, component);
            renderer.SharedMaterial = mEffectMaterialsDictionary[name];
        }
        SetColorEffectValues();
        SetDistortionValues();
    }

    public void EndLevel()
    {
        mComponentsToSetMaterial.Clear();
        mAllEffectsMaterials.Clear();
        mEffectMaterialsDictionary.Clear();
    }

    public void ResetLevel()
    {
        mCurrentDistortionDispX = mCurrentDistortionDispY = mCurrentDistortionDispYTitle = 0;
        StartPulse();
        mTimeBetweenEffectsCurrent = sTimeBetweenEffects.Pick();
        ChoosePulse();
        EndBigDistortion();
        SetNextDistorsionTime();
    }

    public void UpdateMaterialsEffect()
    {
        if (mAllEffectsMaterials.Count == 0)
            return;
        UpdateDistortion();
        UpdateDisplacement();
        UpdateDistAmountFactor();
        foreach (var info in mAllEffectsMaterials)
        {
            var y = info.shaderMode == GraphicsShaderMode.HudDistortionTitle ? mCurrentDistortionDispYTitle : mCurrentDistortionDispY;
            info.material.SetVector("_DistortionOffsetAndAmount", new Vector4(
                mCurrentDistortionDispX, y,
                DistortionAmount * mCurrentDistAmountFactor * info.realSizeFactor,
                info.realSizeFactor * mEffectDisplacementCurrent));
        }
    }

    /// <summary>A strong glitch, at once.</summary>
    public void ForceBigEffect()
    {
        ForceBigDistortion();
        StartPulse();
        // It doesn't linger, and until the next level no other pulse does.
        mColorEffectMantainProbability = 0;
        Choose(sBigPulse);
        mTimeBetweenEffectsCurrent = 0;
    }

    public void ForceClackEffect()
    {
        StartPulse();
        Choose(sClackPulse);
        mTimeBetweenEffectsCurrent = 0;
    }

    /// <summary>The pictures of controllers follow the controller in use.</summary>
    public void SetTextureToEffectMaterialsSwitch(Texture? t)
    {
        foreach (var info in mAllEffectsMaterials)
        {
            if (info.material.Name.Contains("SwitchElement"))
                info.material.MainTexture = t;
        }
    }

    private void Register(string name, Material material, GraphicsComponent component)
    {
        if (mEffectMaterialsDictionary.TryAdd(name, material))
            mAllEffectsMaterials.Add(new(material, component.mGraphicsShaderMode, component.mHudDistortionSizeFactor));
    }

    private static string GetMaterialNameFromOriginal(string name, GraphicsShaderMode mode, int sizeFactor)
    {
        if (!name.Contains(EffectSuffix))
            name += EffectSuffix;
        if (mode is GraphicsShaderMode.HudDistortionForBigStuff or GraphicsShaderMode.HudDistortionTitle)
            name += "#BIG";
        return $"{name}#SIZEFACTOR{sizeFactor}";
    }
}
