/*
 * Shows one burst of pooled slime and, if it holds a victim, delivers the kill.
 * CreateNewTrapGraphics takes an instance from the pool and fills in its victim, trap and delay;
 * after the delay it goes from Idle to Activated. With a victim it plays a start animation, stands
 * for mTimeBeforeTrapEnd, then passes through TrapEnd and TrapFadeOut to Deactivated. Without one
 * it plays a single animation, skips TrapEnd and only decorates. The trap that spawned it uses
 * BelongsTo to recognise its own slime among reused instances.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Slime that bursts out of a trap, in two pictures: behind its victim and over it. It also does the killing.</summary>
public class LogicBestiolaTrapGraphics : LogicInGame
{
    public sealed class BestiolaTrapGraphicsState : LogicState
    {
        public const int Activated = 2;
        public const int TrapEnd = 3;
        public const int TrapFadeOut = 4;
    }

    public static ObjectPool? sBestiolaTrapGraphicsPool;

    /// <summary>Longest wait before it shows.</summary>
    public float mMaxDelayTime = 0.5f;

    /// <summary>Seconds that it stands; the victim dies near their end.</summary>
    public float mTimeBeforeTrapEnd = 1.5f;

    /// <summary>Scales the goo that it throws up.</summary>
    public float mSplashScale = 1;

    private static readonly Vector2 sSize = new(204, 276);

    private GraphicsSprite mSprite = null!, mSpriteOver = null!;
    private GraphicsTileSync mSpriteOverSync = null!;
    private LightController? mLightController;
    private LogicInGame? mLogicToKill;
    private LogicBestiolaTrap? mTrap;
    private CollisionInfo? mCollisionInfoToSend;
    private Orientation8 mTrapOrientation;
    /// <summary>
    /// mCurrentTime counts the delay while Idle and the standing time while Activated; it restarts
    /// at zero in between.
    /// </summary>
    private float mCurrentTime, mDelayTime;
    /// <summary>
    /// mHasSetTrapEndAnimation means that the standing time is running. It is true from the start
    /// for slime without a victim, which has no start animation to wait for.
    /// </summary>
    private bool mActivated, mHasSetTrapEndAnimation, mHasCreatedBigBaba;

    protected override string LogPrefix => "[ LOGIC BESTIOLA TRAP GRAPHICS ]";

    /// <summary>None in a level that has no pool of them.</summary>
    public static LogicBestiolaTrapGraphics? CreateNewTrapGraphics(
        Vector3 aPosition, float scale, float delayPerc01, LogicInGame? aLogicToKill, LogicBestiolaTrap aTrap, CollisionInfo? aInfo)
    {
        // Shifts the slime along y by a tenth of its scaled width: at scale 1.3 that is 0.1 * 1.3
        // * 204 = 26.52.
        var place = aPosition.ToVector2() + new Vector2(0, 0.1f * scale * sSize.X);
        if (sBestiolaTrapGraphicsPool?.Spawn<LogicBestiolaTrapGraphics>(place) is not { } slime)
            return null;
        (slime.mActivated, slime.mDelayTime, slime.mCurrentTime) = (true, slime.mMaxDelayTime * delayPerc01, 0);
        (slime.mLogicToKill, slime.mTrap, slime.mCollisionInfoToSend) = (aLogicToKill, aTrap, aInfo);
        slime.mSprite.SetSize(sSize * scale);
        slime.mSpriteOver.SetSize(sSize * scale);
        return slime;
    }

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteOver = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Sprite");
        mSpriteOverSync = Part<GraphicsTileSync>("GraphicsParentOver");
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        // Without a renderer there is no light controller, and TrapFadeOut then ends at its first
        // update instead of waiting for the light.
        if (mSprite.GetRenderer() is { } renderer)
            mLightController = AddLightController(renderer, mSprite.mGraphicsShaderMode);
    }

    public override void ResetLevel()
    {
        // Dropping the trap here makes BelongsTo false for it, so a reset slime is no longer taken
        // for that trap's own.
        base.ResetLevel();
        (mLogicToKill, mTrap, mCollisionInfoToSend) = (null, null, null);
    }

    public bool BelongsTo(LogicBestiolaTrap trap) => mTrap == trap;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(BestiolaTrapGraphicsState.Activated, BestiolaTrapGraphicsState.TrapEnd, BestiolaTrapGraphicsState.TrapFadeOut);
    }

    /// <summary>
    /// In Idle the clock advances only once mActivated is set. With a longest delay of 0.5 and a
    /// share of 0.5 the slime waits 0.25 seconds; with a share of 0 it bursts at the first update.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => mActivated && (mCurrentTime += Time.Delta) >= mDelayTime ? To(BestiolaTrapGraphicsState.Activated) : currentState,
        BestiolaTrapGraphicsState.Activated => UpdateActivated(),
        BestiolaTrapGraphicsState.TrapEnd => mSprite.IsAnimationDone() ? To(BestiolaTrapGraphicsState.TrapFadeOut) : currentState,
        BestiolaTrapGraphicsState.TrapFadeOut => mLightController is null or { mLightstate: LightState.Off } ? Deactivated : currentState,
        LogicState.Deactivated => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case BestiolaTrapGraphicsState.Activated: EnterActivated(); break;
            case BestiolaTrapGraphicsState.TrapEnd: break;
            case BestiolaTrapGraphicsState.TrapFadeOut: EnterFadeOut(); break;
            case LogicState.Deactivated: Show(false); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        // Idle slime stays dormant until CreateNewTrapGraphics sets this flag, so entering Idle
        // after that call would cancel the burst.
        mActivated = false;
        mLightController?.SetLightState(LightState.Idle, Color.White);
        Show(false);
    }

    private void EnterActivated()
    {
        // The correction depends on the victim and must be set before UpdateGraphicsSync. Worm
        // pieces supply their own; slime without a victim takes the default of -200.
        mSpriteOverSync.BasePositionCorrectionGraphics = mLogicToKill switch
        {
            LogicVermis head => head.GetBasePositionCorrectionForFlame(),
            LogicVermisTail tail => tail.GetBasePositionCorrectionForFlame(),
            { mType: InGameType.Ultor } => -240,
            _ => -200,
        };
        mSpriteOverSync.UpdateGraphicsSync();
        Show(true);
        // Chosen once per burst, before the first SetAnimation, so that the later animations of
        // both pictures keep the same side.
        mTrapOrientation = Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right;
        SetAnimation(mLogicToKill != null ? "Start" : "Complete");
        mCurrentTime = 0;
        mHasSetTrapEndAnimation = mLogicToKill == null;
        mHasCreatedBigBaba = false;
    }

    private StatePair UpdateActivated()
    {
        // The threshold is rolled anew on each update, which varies the moment of the goo. Frame 2
        // passes when the roll is at most 1/3, frame 3 when it is at most 2/3, and from frame 4 on
        // it surely passes; the flag limits it to one per burst.
        if (!mHasCreatedBigBaba && mSprite.GetCurrentFrame() > MathF.Ceiling(Dice.Value * 3))
        {
            var place = GetPosition() + new Vector3(0, mSprite.GetHeight() * Dice.Value * 0.3f, 0);
            LogicBabas.CreateNewBaba(place)?.SetBigBabas((1.2f + 0.3f * Dice.Value) * mSplashScale);
            mHasCreatedBigBaba = true;
        }
        if (mHasSetTrapEndAnimation)
            return CountToEnd();
        // The clock stands still during the start animation, so the victim's remaining time begins
        // only when that has finished.
        if (mSprite.IsAnimationDone())
        {
            mHasSetTrapEndAnimation = true;
            SetAnimation("Idle");
        }
        return currentState;
    }

    private StatePair CountToEnd()
    {
        var before = mCurrentTime;
        mCurrentTime += Time.Delta;
        if (mLogicToKill != null && mTrap != null)
        {
            var diesEarly = mLogicToKill.mType is InGameType.Vavove or InGameType.Ultor or InGameType.Soldier or InGameType.Fire;
            var moment = mTimeBeforeTrapEnd * (diesEarly ? 0.8f : 0.9f);
            // Comparing the time before and after the step sends the kill exactly once, in the
            // update that crosses the moment. At 1.5 seconds and a share of 0.8 that is 1.2,
            // crossed for instance by a step from 1.19 to 1.21. It precedes the end check below,
            // so one long step past both still kills.
            if (before < moment && mCurrentTime >= moment)
                mLogicToKill.OnBestiolaTrap(mTrap, mCollisionInfoToSend);
        }
        if (mCurrentTime < mTimeBeforeTrapEnd)
            return currentState;
        SetAnimation("End");
        return To(mLogicToKill != null ? BestiolaTrapGraphicsState.TrapEnd : BestiolaTrapGraphicsState.TrapFadeOut);
    }

    private void EnterFadeOut()
    {
        mLightController?.SetFadeOutTime(0.3f);
        SetAnimation("FadeOut");
        // UpdateState waits in TrapFadeOut until this light state has reached Off, and only then
        // deactivates the slime.
        mLightController?.SetLightState(LightState.FadeOut);
    }

    private void SetAnimation(string aAnimation)
    {
        mSprite.SetAnimation(aAnimation, mTrapOrientation);
        mSpriteOver.SetAnimation(SpriteNames.Get(aAnimation, "Over"), mTrapOrientation);
    }

    private void Show(bool isShown)
    {
        mSprite.SetEnabled(isShown);
        mSpriteOver.SetEnabled(isShown);
    }
}
