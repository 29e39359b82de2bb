/*
 * Swings a displacement between two bounds on each update and hands it to the material; a touch in
 * phase DOWN or STAY raises both bounds by mMaxVibration.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A picture over the screen that trembles, more so while it is touched.</summary>
public class HudScreenEffect : HudTexture
{
    private const string Displacement = "_Displacement";

    public float mMaxVibration = 0.004f;

    /// <summary>Change of the displacement per second.</summary>
    public float mSpeed = 0.06f;

    public Color[] mColors = [];

    private float mCurrentDisplacement;
    private Material? mMaterial;
    private bool lGoingUp;
    private int mCurrentColor;

    public override void Initialize()
    {
        base.Initialize();
        lGoingUp = false;
        // Above the default untouched range, so it sinks first.
        mCurrentDisplacement = 0.01f;
        mMaterial = GetRenderer()?.Material;
        mCurrentColor = 0;
    }

    /// <summary>
    /// Wraps to 0 after the last colour, and stays 0 while mColors is empty.
    /// </summary>
    public void NextColor() => mCurrentColor = mCurrentColor + 1 < mColors.Length ? mCurrentColor + 1 : 0;

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        var touch = IsHeld() ? 2 : 1;
        // With 0.004: 0 to 0.004 untouched, 0.004 to 0.008 held.
        var (bottom, top) = ((touch - 1) * mMaxVibration, touch * mMaxVibration);
        mCurrentDisplacement += (lGoingUp ? mSpeed : -mSpeed) * Time.Delta;
        // Tests only the bound ahead: touched at 0.002 while sinking, it jumps to 0.004 and turns
        // upwards; released at 0.007 while sinking, it glides down.
        if (lGoingUp ? mCurrentDisplacement > top : mCurrentDisplacement < bottom)
        {
            mCurrentDisplacement = lGoingUp ? top : bottom;
            lGoingUp = !lGoingUp;
        }
        mMaterial?.SetFloat(Displacement, mCurrentDisplacement);
    }

    private bool IsHeld()
    {
        foreach (var click in mClicksInfo)
        {
            if (click is { mHasClickInfo: true, mClickPhase: EClickPhase.DOWN or EClickPhase.STAY })
                return true;
        }
        return false;
    }
}
