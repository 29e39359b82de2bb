using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A material that takes part in the HUD's glitches, and how much.</summary>
internal readonly record struct MaterialEffectInfo(Material material, GraphicsShaderMode shaderMode, int sizeFactor)
{
    public float realSizeFactor => sizeFactor / 100f;
}
