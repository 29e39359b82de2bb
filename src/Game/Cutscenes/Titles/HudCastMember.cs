using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Comes on in the credits, stands there for a moment and goes off again. Called a second time it takes its own place
/// among the others, and stays.
/// </summary>
public class HudCastMember : HudWithGraphics
{
    public string Walking = "WalkX", Standing = "IdleDown";

    /// <summary>Where it stands when it is alone, from the lower right corner of the screen.</summary>
    public Vector2 Spotlight = new(270, 300);

    /// <summary>So far beyond the edge nobody sees it.</summary>
    public float Wings = -250;

    public float Speed = 650;
    public float SecondsInSpotlight = 1.7f;

    private AtlasSprite mFigure = null!;
    private bool mIsLastBow;
    private Vector2 mPlace;
    private float mTimeLeft;

    public override void Initialize()
    {
        mFigure = Part<AtlasSprite>("Figure");
        base.Initialize();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Each call on stage resets it too.
        if (mGameManager.IsResetingLevel())
            mIsLastBow = false;
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        (mPlace, mTimeLeft) = mIsLastBow ? (mInitOffset, float.PositiveInfinity) : (Spotlight, SecondsInSpotlight);
        mIsLastBow = !mIsLastBow;
        positionOffset = mPlace with { X = Wings };
        Play(Walking, isMirrored: true);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mTimeLeft <= 0)
            GoOff();
        else if (positionOffset.X < mPlace.X)
            ComeOn();
        else
            Stand();
        RecalculateHudQuad();
    }

    private void ComeOn()
    {
        positionOffset.X = MathF.Min(positionOffset.X + Speed * Time.Delta, mPlace.X);
        if (positionOffset.X == mPlace.X)
            Play(Standing, isMirrored: false);
    }

    private void Stand()
    {
        mTimeLeft -= Time.Delta;
        if (mTimeLeft <= 0)
            Play(Walking, isMirrored: false);
    }

    private void GoOff()
    {
        positionOffset.X -= Speed * Time.Delta;
        if (positionOffset.X <= Wings)
            mHudManager.DeactivateHudElement(this);
    }

    private void Play(string animation, bool isMirrored)
    {
        mFigure.SetMirroring(isMirrored, false);
        mFigure.Play(animation);
    }
}
