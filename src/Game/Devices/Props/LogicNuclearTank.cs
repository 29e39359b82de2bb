/*
 * Takes a tank from whole to red to wreck. PressButton turns it red, where it stays until a script
 * calls Explosion; UpdateExplode then waits until the blast covers the tank, swaps in the wreck,
 * lights the flames and ends in Crashed. ForceCrashed and ForceCrashedWithFire go to the wreck
 * directly, without a blast. Initialize must run first, as it measures the sprite for the size of
 * the blast.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A tank better left alone. Scripts make it swell and burst; its blast lights flames at chosen places.</summary>
public class LogicNuclearTank : LogicInGame
{
    public sealed class LogicNuclearTankState : LogicState
    {
        /// <summary>Red, and about to burst.</summary>
        public const int IdleBotoActivat = 2;
        public const int Explode = 4;
        public const int Crashed = 5;
    }

    private const float SecondsUntilWarning = 0.7f;

    /// <summary>After this frame the blast hides the tank, which can then be swapped for its wreck.</summary>
    private const int LastFrameOfWholeTank = 6;

    /// <summary>
    /// Shared by all tanks and set to 0 again by each tank's Initialize; Blast.Start receives it by
    /// reference.
    /// </summary>
    private static int tankexplodecount;

    /// <summary>Only the blast is seen.</summary>
    public bool mHidden;

    /// <summary>Size of the blast, in tanks.</summary>
    public float mScaleFactor = 2;
    public float mScaleFactorForHidden = 1;

    public Node[] mNodesToCreateFlames = [];

    /// <summary>Seconds after which its flames spread.</summary>
    public float mTimeToExpandFlames = 3;

    /// <summary>It beeps when it has turned red.</summary>
    public bool mPlayFxAboutToExplode;

    /// <summary>Drawn mirrored.</summary>
    public bool mReverseOrientation;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mSpriteExplosion = null!;
    private AudioComponent? mFxExplosion;
    private AudioComponent? mFxDisparo;
    private AudioComponent? mFxAboutToExplode;
    private Vector2 mBlastSize;

    /// <summary>Seconds since it turned red; -1 once it has warned.</summary>
    private float mTime;

    protected override string LogPrefix => "[ LOGIC MISSILE ]";

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void Initialize()
    {
        base.Initialize();
        tankexplodecount = 0;
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteExplosion = Part<GraphicsSprite>("GraphicsParentExplosion/GraphicsScaler/Sprite");
        mFxExplosion = FindSound("FxExplosio");
        mFxDisparo = FindSound("FxDisparo");
        mFxAboutToExplode = FindSound("FxAboutToExplode");
        // A sprite of 100 by 80 with factor 2 gives a blast of 300 by 160. A hidden tank uses its
        // own factor.
        mBlastSize = new Vector2(mSprite.GetWidth() * 1.5f, mSprite.GetHeight()) * (mHidden ? mScaleFactorForHidden : mScaleFactor);
        // Moves the blast's parent by a quarter of the blast's height, 40 for a height of 160.
        Part<GraphicsTileSync>("GraphicsParentExplosion").Offset = new Vector2(0, -0.25f * mBlastSize.Y);
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mGraphicsParent.Rotation = Quaternion.Identity;
    }

    public void PressButton() => SetNewState(To(LogicNuclearTankState.IdleBotoActivat));

    /// <summary>The script does the counting.</summary>
    public void ExplosionWithCountdown() => PressButton();

    public void Explosion() => SetNewState(To(LogicNuclearTankState.Explode));

    public void ForceCrashed() => SetNewState(To(LogicNuclearTankState.Crashed));

    public void ForceCrashedWithFire()
    {
        // The forced way skips UpdateExplode, which otherwise lights the flames, so they are lit
        // here.
        LightFlames();
        ForceCrashed();
    }

    /// <summary>It always stands upright.</summary>
    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics) { }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicNuclearTankState.IdleBotoActivat, LogicNuclearTankState.Explode, LogicNuclearTankState.Crashed);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated or LogicNuclearTankState.Crashed => currentState,
        LogicNuclearTankState.IdleBotoActivat => UpdateRed(),
        LogicNuclearTankState.Explode => UpdateExplode(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicNuclearTankState.IdleBotoActivat: EnterRed(); break;
            case LogicNuclearTankState.Explode: EnterExplode(); break;
            case LogicNuclearTankState.Crashed: ShowWithoutBlast("Explode"); break;
            default: LogUnknownState("[ LOGIC MISSILE  ]", "ChangeState", newState.subState); break;
        }
    }

    private void EnterIdle()
    {
        // A tank put back to Idle while red would otherwise go on beeping.
        mFxAboutToExplode?.Stop();
        ShowWithoutBlast("Idle");
    }

    private void EnterDeactivated()
    {
        mSprite.Disable();
        mSpriteExplosion.Disable();
    }

    private void EnterRed()
    {
        // Starting from 0 also clears the -1 of an earlier warning, so the tank can warn again.
        mTime = 0;
        ShowWithoutBlast("IdleVermell");
    }

    private StatePair UpdateRed()
    {
        // Below zero the warning has been given. Without mPlayFxAboutToExplode the clock does not
        // run at all, and the tank just stays red.
        if (mTime < 0 || !mPlayFxAboutToExplode)
            return currentState;
        mTime += Time.Delta;
        if (mTime > SecondsUntilWarning)
        {
            mTime = -1;
            mFxAboutToExplode?.Play();
        }
        return currentState;
    }

    private void EnterExplode()
    {
        // The tank is shown red even if Explosion came without PressButton, and remains so until
        // the blast covers it.
        Show("IdleVermell");
        // Varies the blast by up to an eighth either way: a width of 300 becomes 262.5 to 337.5.
        // Both sides share one throw, so the proportions stay.
        var more = mBlastSize * 0.25f * (0.5f - Dice.Range(0f, 1f));
        mSpriteExplosion.SetSize(mBlastSize + more);
        // Shifts the blast back by half of what it has gained, or forward by half of what it has
        // lost.
        mSpriteExplosion.SetOffset(new Vector3(-more / 2, 0));
        Blast.Start(mSpriteExplosion, ref tankexplodecount);
        (Dice.Range(0f, 1f) > 0.5f ? mFxExplosion : mFxDisparo)?.Play();
    }

    private StatePair UpdateExplode()
    {
        if (mSpriteExplosion.GetCurrentFrame() > LastFrameOfWholeTank)
        {
            mFxAboutToExplode?.Stop();
            // The animation's name serves as the mark that the swap is done. Without this test the
            // flames would be lit again on each later update of the blast.
            if (mSprite.GetCurrentAnimation() != "Explode")
            {
                Show("Explode");
                LightFlames();
            }
        }
        // Checked after the swap, so even an update that jumps to the last frame still lights the
        // flames before Crashed.
        return mSpriteExplosion.IsAnimationDone() ? To(LogicNuclearTankState.Crashed) : currentState;
    }

    private void LightFlames()
    {
        foreach (var node in mNodesToCreateFlames)
        {
            // Empty entries in the list are passed over.
            if (node != null)
                LogicFlame.CreateNewStandAloneFlame(node.GetPosition(), mTimeToExpandFlames);
        }
    }

    private void ShowWithoutBlast(string animation)
    {
        Show(animation);
        mSpriteExplosion.Disable();
    }

    private void Show(string animation)
    {
        // A hidden tank runs through the same states and animations with its sprite switched off,
        // so UpdateExplode can still read the current animation.
        mSprite.SetEnabled(!mHidden);
        mSprite.SetAnimation(animation, mReverseOrientation ? Orientation8.Left : Orientation8.Right);
    }
}
