using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The glow on the floor under a flame. Flames lean and flicker; this shows exactly which tile kills.</summary>
public class FlameEmbers : Component
{
    public Renderer[] Glows = [];

    /// <summary>It is hot at once, and takes so many seconds to cool.</summary>
    public float CoolingTime = 0.25f;

    private float mHeat;

    /// <summary>Once a frame.</summary>
    public void Follow(bool isDeadly)
    {
        var heat = isDeadly ? 1 : MathF.Max(0, mHeat - Time.Delta / CoolingTime);
        if (heat != mHeat)
            SetHeat(heat);
    }

    public void PutOut() => SetHeat(0);

    private void SetHeat(float heat)
    {
        mHeat = heat;
        foreach (var glow in Glows)
            glow.Color = glow.Color with { A = heat };
    }
}
