using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One of many tiles or creatures that share a loop. It has no source of its own; it tells the loop that it is seen.</summary>
public class AudioComponentFOSElement : AudioComponent
{
    // Well inside the screen: a hazard at its very edge is not worth a noise.
    private const float Borders = -88;

    /// <summary>Name of the shared loop, see <see cref="GlobalSounds.SharedLoops"/>.</summary>
    public string id = "";

    /// <summary>Counts as seen wherever its object is.</summary>
    public bool mIgnoreObjectPosition;

    private LogicInGame? mLogicInGame;
    private CameraManager mCameraManager = null!;
    private bool mIsPlaying;

    public override void Initialize()
    {
        base.Initialize();
        mCameraManager = CameraManager.GetInstance();
        mLogicInGame = Owner.Parent?.GetComponent<LogicInGame>();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIsPlaying = false;
    }

    public override void Play()
    {
        if (!mIsPlaying)
            mAudioManager.ResetFOSMultipleElementFadeOutAfterTime(id);
        mIsPlaying = true;
    }

    public override void Stop() => mIsPlaying = false;

    public override bool IsPlaying() => mIsPlaying;

    // When all effects fade, the loop does; it has to find its elements playing when they come back.
    public override bool IsFadingOut() => true;

    public override void UpdateVolume()
    {
        if (mIsPlaying && IsInsideScreen())
            mAudioManager.SetFOSMultipleElementInsideScreen(id);
    }

    private bool IsInsideScreen() =>
        mIgnoreObjectPosition || (mLogicInGame != null
            && mCameraManager.IsInsideCameraZone(mLogicInGame!.GetPosition().ToVector2(), Borders, Borders));
}
