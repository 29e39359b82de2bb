/*
 * Chooses the creature's animations and keeps its drool and its two thought icons in step with
 * them. InitializeLooks has to run first, since it fetches the sprites and builds the drool and
 * icon helpers that the other methods use without a null check. ResetLooks then puts the sprites
 * back in their place for a new start. After that the three Update methods do the running work,
 * with the prey icon before the victory icon, which reads the other's result.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Its animations, its drool, and the thoughts over its head.
public partial class LogicFurax
{
    private const float HeightOfSplash = 65;

    /// <summary>
    /// Offsets of the mouth for the fierce gait; in other poses the drip is placed in the middle.
    /// </summary>
    private static readonly DroolDrip.Mouth sMouth = new(Side: new Vector2(80, 20), Front: 0, Back: 70);

    /// <summary>Seconds between two drips: the first, and up to the second more.</summary>
    public float mTimeBetweenBabasAnimation, mExtraRandomTimeBetweenBabasAnimation = 1;

    /// <summary>How far from the mouth a drip may stray.</summary>
    public int mBabasDisplacementMax;

    protected GraphicsSprite mSprite = null!;

    private DroolDrip mDrool = null!;
    private ThoughtIcon mPreyIcon = null!;
    private ThoughtIcon mVictoryIcon = null!;
    private bool mBabasDisabled;
    /// <summary>
    /// Set while the prey icon is hidden by a duct, so that its return can be announced with a
    /// roar.
    /// </summary>
    private bool mWasOnVentilationTileForHamburguerSprite;

    /// <summary>
    /// Goes by the animation on show and not by mIsTransformed, because the drip has to fit the
    /// mouth as drawn. The Transform animation itself does not count.
    /// </summary>
    private bool ShowsFierceGait => mSprite.GetCurrentAnimation() is "WalkTransformedUp" or "WalkTransformedDown" or "WalkTransformedX"
        or "IdleTransformedUp" or "IdleTransformedDown" or "IdleTransformedX";

    /// <summary>
    /// Stops only the puddles on the floor. The drip at the mouth goes on, and ResetLooks lifts the
    /// ban.
    /// </summary>
    public void DisableBabas() => mBabasDisabled = true;

    protected virtual void SetIdleAnimation()
    {
        // A thought is left to finish; walking and idling must not cut its animation short.
        if (IsThinking())
            return;
        mFxWalk?.Stop();
        ShowTurning(mIsTransformed ? "IdleTransformed" : "Idle");
    }

    protected virtual void SetWalkAnimation()
    {
        if (IsThinking())
            return;
        PlayFxWalk();
        ShowTurning(mIsTransformed ? "WalkTransformed" : "Walk");
    }

    protected virtual void SetThinkingAnimationReal() => Show("Think");

    protected void SetAttackAnimation() => Show("Attack");

    protected void Show(string animation) => mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDown);

    /// <summary>
    /// Unlike Show, this uses the naming mode with turns, so a change of facing can pass through a
    /// turning animation.
    /// </summary>
    protected void ShowTurning(string animation) =>
        mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90R);

    private void SetSpeakAnimation()
    {
        PlayRandomRugido();
        // Turned before Show picks the animation by facing. The pack's answer delay and the
        // swarm's death both reckon with the length of SpeakDown.
        SetLookAtDown();
        Show("Speak");
    }

    private void InitializeLooks()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        // The wait is drawn anew by the function given here. With 2 and 1 in the two fields it
        // lies between 2 and 3 seconds.
        mDrool = new DroolDrip(
            Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/GraphicsBabas"),
            () => mTimeBetweenBabasAnimation + mExtraRandomTimeBetweenBabasAnimation * Dice.Value, StartBabasAnimation, CreateFloorBaba);
        mPreyIcon = new ThoughtIcon(this, Part<GraphicsSprite>(ThoughtIcon.FoodPath));
        mVictoryIcon = new ThoughtIcon(this, Part<GraphicsSprite>(ThoughtIcon.VictoryPath));
    }

    private void ResetLooks()
    {
        HideThoughts();
        mHasSetParent = mBabasDisabled = mWasOnVentilationTileForHamburguerSprite = false;
        // Takes the sprites back from whatever SetParent hung them on. The drool gets a slightly
        // different depth so that the two do not share one plane.
        HangSprites(GetGraphicsScalerTransform() ?? mGraphicsParent, Vector3.Zero, new Vector3(0, 0, -0.001f));
        mSprite.ForceEndAnimation();
    }

    private void HangSprites(Transform parent, Vector3 body, Vector3 drool)
    {
        Hang(mDrool.Sprite, drool);
        Hang(mSprite, body);

        void Hang(GraphicsSprite sprite, Vector3 place)
        {
            if (sprite.Transform.Parent != parent)
                sprite.Owner.SetParent(parent.Owner);
            // Set after the change of parent, because a local position counts from the parent that
            // it has now.
            sprite.Transform.LocalPosition = place;
        }
    }

    private bool IsOnScreen(float border) => CameraManager.GetInstance().IsInsideCameraZone(GetPosition().ToVector2(), border, border);

    private void UpdatePreyIcon()
    {
        mPreyIcon.Grow();
        // Only a living Bestiola counts as food. No target, an attack under way or an ambush also
        // hides the icon.
        if (mCurrentTargetWithPath is not { mType: InGameType.Bestiola } food || food.IsDead() || State == LogicFuraxState.Attack
            || mHasToAmbush)
        {
            mPreyIcon.IsShown = false;
        }
        else if (IsInDuct)
        {
            mPreyIcon.IsShown = false;
            // Hunting food through a duct is remembered, so that coming out rewinds the icon and
            // brings a roar. Prey first noticed in the open gets the icon without either.
            mWasOnVentilationTileForHamburguerSprite = true;
        }
        else if (!mPreyIcon.IsShown)
        {
            // It starts from nothing, and the Grow at the top of later calls brings it to size.
            mPreyIcon.ShrinkToNothing();
            mPreyIcon.IsShown = true;
            if (!mWasOnVentilationTileForHamburguerSprite)
                return;
            mWasOnVentilationTileForHamburguerSprite = false;
            mPreyIcon.Rewind();
            PlayRandomRugido();
        }
    }

    /// <summary>That the pulsar has struck it shows until it dies. Food comes first.</summary>
    private void UpdateVictoryIcon()
    {
        mVictoryIcon.Grow();
        // Needs this frame's prey icon. Were this run before UpdatePreyIcon, both could show at
        // once for a frame.
        var isShown = mUnderPulsarEffect && !mPreyIcon.IsShown && !mHasToAmbush && !IsInDuct;
        if (isShown && !mVictoryIcon.IsShown)
            mVictoryIcon.ShrinkToNothing();
        mVictoryIcon.IsShown = isShown;
    }

    private void HideThoughts() => mPreyIcon.IsShown = mVictoryIcon.IsShown = false;

    private void UpdateBabasAnimation()
    {
        // Adrift in the void it keeps turning, which would cut the drip off again and again.
        mDrool.NoticeFacing(GetOrientation8(), turnEndsDrip: !IsInsideVoid());
        var isExcited = ShowsFierceGait
            || mSprite.GetCurrentAnimation() is "Transform" or "SpeakUp" or "SpeakDown" or "SpeakX" or "ThinkUp" or "ThinkDown" or "ThinkX";
        if (isExcited && !mHasToAmbush && !IsDead())
        {
            mDrool.Show();
        }
        else if (mDrool.Sprite.IsEnabled() && mDrool.Sprite.IsAnimationDone())
        {
            mDrool.Hide();
            mFxBabes?.DontPlayNextSoundAndStop();
        }
        mDrool.Update();
    }

    private void StartBabasAnimation()
    {
        // Runs both as the callback of mDrool and straight from SaySentence, so a sentence brings
        // a drip without waiting for the timer.
        PlayFxBabes();
        var facing = ShowsFierceGait ? mDrool.PlaceAt(sMouth, GetOrientation8(), mBabasDisplacementMax) : mDrool.PlaceInTheMiddle();
        mDrool.Sprite.SetAnimationTime("Idle", Dice.Range(0.7f, 0.8f));
        mDrool.Sprite.SetSize(new Vector2(Dice.Range(262f, 302), Dice.Range(222f, 262)));
        DroolDrip.Play(mDrool.Sprite, facing);
    }

    private void CreateBigBaba() => LogicBabas.CreateNewBaba(GetPosition() + Vector3.UnitY * HeightOfSplash)?.SetBigBabas(1);

    private void CreateFloorBaba()
    {
        // Adrift there is no floor to drip on.
        if (!GameManager.IsDLC && !mBabasDisabled && !IsInsideVoid())
            LogicBabas.CreateNewBaba(GetFloorGraphicsWorldPosition())?.SetAsFuraxFloorBabas();
    }
}
