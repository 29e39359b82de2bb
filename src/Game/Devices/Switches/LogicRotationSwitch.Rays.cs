/*
 * Alternates spells of sparks with quiet, timed by one counter that starts over at each change.
 * UpdateComponent calls UpdateRayos, which begins a spell through Flash once the quiet time is
 * over and ends it through EndRayos, where the next quiet time is drawn. InitializeRayos must run
 * before all of these, since the sprite is null until then.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The sparks that crackle round it now and then. They mean nothing.
public partial class LogicRotationSwitch
{
    public string[] mRayosKey = ["A", "B", "C", "D", "E"];

    /// <summary>The size of the sprite for each of those animations.</summary>
    public Vector2[] mRayosSize = [new(738, 1434), new(781, 1447), new(781, 1447), new(739, 1266), new(600, 1435)];

    /// <summary>Least and most seconds with sparks, and without.</summary>
    public Vector2 mRayosOnTimeMinMax = new(1, 2);
    public Vector2 mRayosOffTimeMinMax = new(3, 6);

    private GraphicsSprite mRayosSprite = null!;
    private AudioComponent? mFxLlamp;
    private bool mRayosOn;
    private float mRayosTimeCounter;
    private float mRayosOnTime = 2;
    private float mRayosOffTime = 5;

    private void InitializeRayos()
    {
        mRayosSprite = Part<GraphicsSprite>(Scaler + "Rayos");
        mRayosSprite.pauseSpriteOnPause = false;
        mFxLlamp = FindSound("FxLlamp");
    }

    private void UpdateRayos()
    {
        if (mGameManager.mGamePaused && !mGameManager.mUpdateCameraWhenPaused)
            return;
        if (mSwitchIsPaused)
        {
            // Runs each frame while the switch is paused and holds the counter at 0, so a whole
            // quiet time follows ResumeSwitch.
            EndRayos();
            return;
        }
        mRayosTimeCounter += Time.Delta;
        if (!mRayosOn && mRayosTimeCounter > mRayosOffTime)
        {
            (mRayosOn, mRayosTimeCounter, mRayosOnTime) = (true, 0, Dice.Range(mRayosOnTimeMinMax.X, mRayosOnTimeMinMax.Y));
            Flash();
        }
        else if (mRayosOn && mRayosSprite.IsAnimationDone())
        {
            // Tested only between animations, so a spell can overrun: with 1.5 seconds drawn, an
            // animation that ends at 1.4 is followed by another.
            if (mRayosTimeCounter >= mRayosOnTime)
                EndRayos();
            else
                Flash();
        }
    }

    private void EndRayos()
    {
        (mRayosOn, mRayosTimeCounter, mRayosOffTime) = (false, 0, Dice.Range(mRayosOffTimeMinMax.X, mRayosOffTimeMinMax.Y));
        if (mRayosSprite.IsEnabled())
            mRayosSprite.Disable();
    }

    private void Flash()
    {
        // A sound that still plays starts over only by chance; a silent one is due at once.
        var isDue = Dice.Value > 0.3f || mFxLlamp?.IsPlaying() == false;
        if (isDue && !mGameManager.mRotationSwitchSilenced && !CameraManager.GetInstance().IsFarViewActive())
            mFxLlamp?.Play();
        mRayosSprite.Enable();
        PlayRandomRayos();
    }

    private void PlayRandomRayos()
    {
        // Key and size belong together by index; the shorter array sets the limit.
        var index = Dice.Range(0, Math.Min(mRayosKey.Length, mRayosSize.Length));
        mRayosSprite.SetSize(mRayosSize[index]);
        mRayosSprite.SetAnimation(mRayosKey[index]);
    }
}
