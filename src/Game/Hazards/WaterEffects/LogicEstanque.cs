/*
 * Checks in its update whether the water sound should run and starts it when it finds it silent,
 * so the sound comes back by itself after a video.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>An ornamental pond. It babbles, except just after a reset and during videos.</summary>
public class LogicEstanque : LogicInGame
{
    private const float QuietSeconds = 1;

    private AudioComponent? _FxWater;
    private float lTime;

    public override void Initialize()
    {
        base.Initialize();
        _FxWater = FindSound("FxWater");
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        lTime = 0;
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (_FxWater == null || mGameManager.IsResetLevelCutsceneFrames())
            return;
        // The cutscene frames of a reset return above, so they do not use up the quiet time.
        if (lTime <= QuietSeconds)
            lTime += Time.Delta;
        else if (mGameManager.IsVideoPlaying())
            _FxWater.Stop();
        else if (!_FxWater.IsPlaying())
            _FxWater.Play();
    }
}
