/*
 * Finds the creature's sprites and sounds and runs the looks of its rays and jet. FindSprites and
 * FindSounds fill fields that the other methods use, so Initialize calls them before a state can
 * be entered. A shock shows the rays and turns the jet off; the crawl calls UpdateChorroAnimation,
 * which plays the two jet animations by turns through PlayJet. Between frames, mChorroAnimation
 * holds the animation last started and lastOrientation the facing last seen.
 */
using System.Numerics;

namespace NightShift.Game;

// Sprites and sounds: the rays of a shock, and the jet of sparks that it trails.
public partial class LogicFulgidus
{
    private const string Scaler = "GraphicsParent/GraphicsScaler/";
    private const string Jet = "Chorro", StrongJet = "SuperChorro";

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mChorroSprite = null!;

    /// <summary>What is still before a door that it slips through.</summary>
    private GraphicsSprite mPassDoorSprite = null!;

    private GraphicsSprite[] mRays = [];
    private AudioComponentFadeWhenOutsideScreen? _fxShock;
    private AudioComponent? _fxMove, _fxDie, _fxDoorPass, mFxDieByFlame, mFxFlicker, mFxBigFlicker, mFxNotice;
    private string mChorroAnimation = "";
    private Orientation8 lastOrientation;
    /// <summary>
    /// Set on entering the crawl and cleared by its first frame, which skips UpdateChorroAnimation.
    /// </summary>
    private bool _haltfirstFrameForChorro;

    private void FindSprites()
    {
        mSprite = Part<GraphicsSprite>(Scaler + "Graphics");
        mChorroSprite = Part<GraphicsSprite>(Scaler + "Chorro");
        mPassDoorSprite = Part<GraphicsSprite>(Scaler + "PassDoorGraphics");
        mRays = Array.ConvertAll(["RayoUR", "RayoUL", "RayoDR", "RayoDL"], name => Part<GraphicsSprite>(Scaler + name));
    }

    private void FindSounds()
    {
        _fxShock = OptionalPart<AudioComponentFadeWhenOutsideScreen>("FxShock");
        (_fxMove, _fxDoorPass) = (FindSound("FxMove"), FindSound("FxDoorPass"));
        (_fxDie, mFxDieByFlame) = (FindSound("FxDie"), FindSound("FxDieByFlame"));
        (mFxFlicker, mFxBigFlicker) = (FindSound("FxFlicker"), FindSound("FxBigFlicker"));
        mFxNotice = FindSound("FxNotice");
        // Measured here because _fxDie must have been found first.
        _dieAudioLength = LengthOf(_fxDie);
    }

    private static void ShowWading(GraphicsSprite sprite, bool isInWater)
    {
        if (isInWater)
            sprite.ForceOnInsideWater();
        else
            sprite.ForceOnOutsideWater();
    }

    private void PlayFacing(GraphicsSprite sprite, string animation) =>
        sprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDown);

    private void ShowRays()
    {
        foreach (var ray in mRays)
        {
            ray.Enable();
            ray.SetAnimation("Rayo");
            // A frame is drawn for each ray separately, so the four need not run in step.
            ray.SetRandomFrame();
        }
    }

    private void HideSparks()
    {
        foreach (var ray in mRays)
            ray.Disable();
        mChorroSprite.Disable();
    }

    private void DoSuperChorro()
    {
        _fxMove?.Play();
        mChorroSprite.Enable();
        PlayJet(StrongJet);
    }

    /// <summary>
    /// Under water the jet is off. Once the creature is out, the disabled sprite is the sign to
    /// start again with the strong jet.
    /// </summary>
    private void UpdateChorroAnimation()
    {
        if (IsInsideWater())
        {
            if (mChorroSprite.IsEnabled())
                mChorroSprite.Disable();
            return;
        }
        if (!mChorroSprite.IsEnabled())
            DoSuperChorro();
        // A finished animation or a turn swaps the two jets. The turn is checked only while the
        // animation still runs, so one that falls on the last frame is noticed at the next call.
        if (mChorroSprite.IsAnimationDone() || OrientationChange())
            PlayJet(mChorroAnimation == Jet ? StrongJet : Jet);
    }

    /// <summary>
    /// Asking also stores the facing, so one turn is reported once: a second call in the same frame
    /// gives false.
    /// </summary>
    private bool OrientationChange()
    {
        var before = lastOrientation;
        lastOrientation = GetOrientation8();
        return lastOrientation != before;
    }

    private void PlayJet(string animation)
    {
        // Stored because UpdateChorroAnimation picks the other jet by comparing with it.
        mChorroAnimation = animation;
        mChorroSprite.SetTurnSizes(new Vector2(137, 121), new Vector2(168, 107), new Vector2(168, 112));
        SetChorroSpriteOffset();
        PlayFacing(mChorroSprite, animation);
    }

    private void SetChorroSpriteOffset()
    {
        // Without a direction the jet keeps the place it had.
        if (Ahead == Vector2.Zero)
            return;
        // Only Down gets a positive depth; facings other than Up and Down share the last case.
        var (depth, offset) = GetOrientation8() switch
        {
            Orientation8.Up => (-0.001f, new Vector3(10, 0, 0)),
            Orientation8.Down => (0.001f, new Vector3(0, 30, 0)),
            _ => (-0.001f, new Vector3(100, 0, 0)),
        };
        mChorroSprite.Transform.LocalPosition = new Vector3(0, 0, depth);
        mChorroSprite.SetOffset(offset);
    }
}
