using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A renderer of a tile with what it draws with dry, under water, and in between.</summary>
public sealed record UnderWaterRendererInfo(
    Renderer mRenderer, Material? mNormalMaterial, Material? mUnderWaterMaterial, Material? mUnderWaterFadeMaterial);
