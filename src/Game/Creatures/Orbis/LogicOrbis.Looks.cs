/*
 * Holds the fish's sprites and sounds and draws its trail of waves and dust. FindSprites and
 * FindSounds fill the fields that the state code then uses freely, so they must run before any
 * state is entered. Swim and mJustEnterAttack together let a transformation finish before the
 * swimming loop replaces it. LateUpdateComponent lines up the shadow, jaws and dust at the end of
 * the frame, each at its own depth.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Sprites, sounds, waves and dust.
public partial class LogicOrbis
{
    /// <summary>The least of each; chance adds to them, and makes a gap up to <paramref name="MoreGap"/> seconds longer.</summary>
    private readonly record struct Waves(float Behind, float Speed, float Gap, float MoreGap)
    {
        /// <summary>
        /// A patrol gap with a roll of 0.5 is 0.6 + 0.8 * 0.5, which is 1 second.
        /// </summary>
        public float NextGap() => Gap + MoreGap * Dice.Value;
    }

    /// <summary>Scales the goo that it spits as it bares its teeth, and how high up that is.</summary>
    public float mSplashScale = 1;

    /// <summary>How much nearer it is drawn while it bites, so that the goo of its prey stays behind it.</summary>
    public float mBiteLead = 1;

    /// <summary>
    /// EnterBite subtracts mBiteLead from this, so the default lead of 1 gives -81 and draws the
    /// fish a little nearer.
    /// </summary>
    private const float BaseCorrection = -80;
    private const string SmallShadow = "SombraSmall", BigShadow = "SombraGrande";

    /// <summary>
    /// The bite size is exactly twice the plain one in both directions.
    /// </summary>
    private static readonly Vector2 sSize = new(164, 232), sBiteSize = new(328, 464);
    /// <summary>
    /// A charge leaves its waves closer behind, faster and more often: gaps run from 0.2 to 0.6
    /// seconds, against 0.6 to 1.4 on patrol.
    /// </summary>
    private static readonly Waves sPatrolWaves = new(45, 40, 0.6f, 0.8f), sChargeWaves = new(35, 65, 0.2f, 0.4f);

    private GraphicsSprite mSprite = null!, mSpriteSombra = null!, _spriteDust = null!;

    /// <summary>Its teeth, in front of prey that stands in front of it.</summary>
    private GraphicsSprite mSpriteMandibula = null!;

    private ThoughtIcon mFoodIcon = null!;
    /// <summary>
    /// A sound may be absent, hence the null checks wherever one is played or stopped.
    /// </summary>
    private AudioComponent? _fxStaticBall, _fxRoll, _fxRollStart, _fxHit, _fxStun, _fxSwimAgainstWater, _fxTransform;
    private AudioComponent? _fxTransformToBall, _fxEat, _fxDie, _fxSwimShark, _fxSwimSmall, mFxDieByFlame;

    /// <summary>A transformation plays, and swimming waits for its end.</summary>
    private bool mJustEnterAttack;

    /// <summary>
    /// One countdown serves patrol and charge alike, so each sets a gap of its own kind as it
    /// starts making waves.
    /// </summary>
    private float mTimeTillNextOnda;
    private float mTimeToNextDustAnimation;
    /// <summary>
    /// Fixed when the dust is raised, so the cloud stays where it rose while the fish moves on.
    /// </summary>
    private Vector3 mCurrentDustPosition;

    private Orientation8 Backwards => GetReverseOrientation(GetOrientation8());

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mFoodIcon.LateUpdate();
        Place(mSpriteMandibula, mSprite.Transform.Position);
        Place(mSpriteSombra, mSprite.Transform.Position);
        Place(_spriteDust, mCurrentDustPosition);
    }

    /// <summary>
    /// Takes over X and Y only; each sprite keeps its Z, and with it its place in the drawing
    /// order.
    /// </summary>
    private static void Place(GraphicsSprite sprite, Vector3 place) =>
        sprite.Transform.Position = place with { Z = sprite.Transform.Position.Z };

    private void FindSprites()
    {
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        _spriteDust = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/GraphicsDust");
        mSpriteMandibula = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Graphics");
        mSpriteSombra = Part<GraphicsSprite>("GraphicsParentSombra/GraphicsScaler/Graphics");
        mFoodIcon = new ThoughtIcon(this, Part<GraphicsSprite>(ThoughtIcon.FoodPath));
    }

    private void FindSounds()
    {
        (_fxStaticBall, _fxRollStart, _fxRoll) = (FindSound("FxStaticBall"), FindSound("FxRollStart"), FindSound("FxRoll"));
        (_fxHit, _fxStun, _fxEat) = (FindSound("FxHit"), FindSound("FxStun"), FindSound("FxEat"));
        (_fxTransform, _fxTransformToBall) = (FindSound("FxTransform"), FindSound("FxTransformToBall"));
        (_fxSwimShark, _fxSwimSmall) = (FindSound("FxSwimShark"), FindSound("FxSwimSmall"));
        _fxSwimAgainstWater = FindSound("FxSwimAgainstWater");
        (_fxDie, mFxDieByFlame) = (FindSound("FxDie"), FindSound("FxDieByFlame"));
        _dieAudioLength = LengthOf(_fxDie);
    }

    private void StopSwimLoops()
    {
        _fxSwimShark?.Stop();
        _fxSwimSmall?.Stop();
    }

    /// <summary>
    /// Leaves out mFxDieByFlame, so the sound of a death by fire plays on when Deactivated silences
    /// the rest.
    /// </summary>
    private void StopAllFx()
    {
        StopSwimLoops();
        foreach (var sound in (ReadOnlySpan<AudioComponent?>)
            [_fxStaticBall, _fxRollStart, _fxRoll, _fxHit, _fxStun, _fxEat, _fxTransform, _fxTransformToBall, _fxSwimAgainstWater, _fxDie])
            sound?.Stop();
    }

    /// <summary>
    /// Undoes what a bite changes: the depth, the offset and size of the body, and the extra jaws.
    /// </summary>
    private void ShowPlainBody()
    {
        SetGraphicsPositionParams(GraphicsZ.PERSONAJES);
        mSprite.SetOffset(Vector3.Zero);
        mSprite.SetSize(mSpriteScaleFactor * sSize);
        mSpriteMandibula.Disable();
        mSpriteSombra.Enable();
    }

    private void UpdateDustAndIcon()
    {
        if (_spriteDust.IsEnabled() && _spriteDust.IsAnimationDone())
            _spriteDust.Disable();
        // The state is tested as well because mTarget outlives a charge; without that, the icon
        // would hang over a patrolling fish that still remembers a Spore.
        mFoodIcon.IsShown = State == LogicOrbisState.CoordinatedByNodes || (mTarget != null && mTarget.mType == InGameType.Spore
            && State is LogicOrbisState.Attack or LogicOrbisState.SlowDown or LogicOrbisState.MakeAttack);
        mFoodIcon.Grow();
    }

    private void PlayFacing(string animation) => mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDown);

    private void PlaySwimming(string animation) =>
        mSprite.SetAnimation(animation, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);

    /// <summary>
    /// While a transformation plays this leaves the sprite alone; in the first frame after its end
    /// it clears the flag and starts the loop. UpdateAttack calls it before reading the flag, so
    /// the fish can move in that same frame.
    /// </summary>
    private void Swim(string animation)
    {
        if (mJustEnterAttack && !mSprite.IsAnimationDone())
            return;
        mJustEnterAttack = false;
        PlaySwimming(animation);
    }

    private void MakeRipple() => LogicWaterSplash.CreateNewWaterSplashOnda(GetPosition(), Orientation8.Down);

    /// <summary>
    /// The goo rises with its size: a scale of 2 puts it 90 above the fish instead of 45.
    /// </summary>
    private void CreateBigBaba() =>
        LogicBabas.CreateNewBaba(GetPosition() + new Vector3(0, 45 * mSplashScale, 0))?.SetBigBabas(mSplashScale);

    private void MakeWaves(Waves waves)
    {
        // Runs down only in frames that call this, so a fish that hesitates before its charge
        // makes no waves.
        if ((mTimeTillNextOnda -= Time.Delta) > 0)
            return;
        var place = GetOlaPosition(waves.Behind + 10 * Dice.Value);
        LogicWaterSplash.CreateNewWaterSplashOla(place, Backwards, false, waves.Speed + 10 * Dice.Value);
        mTimeTillNextOnda = waves.NextGap();
    }

    /// <summary>
    /// Moves the point against the facing, with 30 more when facing down: 45 behind gives 75 up
    /// there, but 45 down when facing up. Diagonals get no shift, so the wave appears at the fish
    /// itself.
    /// </summary>
    private Vector3 GetOlaPosition(float behind) => GetPosition() + GetOrientation8() switch
    {
        Orientation8.Up => new Vector3(0, -behind, 0),
        Orientation8.Right => new Vector3(-behind, 0, 0),
        Orientation8.Down => new Vector3(0, 30 + behind, 0),
        Orientation8.Left => new Vector3(behind, 0, 0),
        _ => Vector3.Zero,
    };

    private void RaiseDust()
    {
        // The countdown starts at zero, so the first call raises dust at once; later clouds follow
        // 0.1 to 0.3 seconds apart.
        if ((mTimeToNextDustAnimation -= Time.Delta) > 0)
            return;
        _spriteDust.Enable();
        _spriteDust.SetAnimationTime("Dust", 0.3f);
        _spriteDust.PlayFrom("Dust", 0, isReversed: false);
        _spriteDust.SetSize(251 + 80 * Dice.Value, 109 + 40 * Dice.Value);
        // Turns the cloud to match the facing; on a diagonal it keeps the angle of the last one.
        _spriteDust.Transform.LocalAngles = GetOrientation8() switch
        {
            Orientation8.Up => Vector3.Zero,
            Orientation8.Right => new Vector3(0, 0, 270),
            Orientation8.Down => new Vector3(0, 0, 180),
            Orientation8.Left => new Vector3(0, 0, 90),
            _ => _spriteDust.Transform.LocalAngles,
        };
        mCurrentDustPosition = GetOlaPosition(50 + 100 * Dice.Value);
        mTimeToNextDustAnimation = 0.1f + 0.2f * Dice.Value;
    }
}
