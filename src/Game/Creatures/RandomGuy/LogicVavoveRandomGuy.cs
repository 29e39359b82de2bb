/*
 * Shows a background figure that swaps between the Idle and Alert poses after random times.
 * EnterPose draws the time and shows the picture, and UpdatePose counts until it is over and names
 * the other pose. Flames end this: OnInsideFlames creates a killing flame, KillByFlame moves him
 * to DieByFlame, which no update leaves, and KillByFlameEnd deactivates him.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Another intern, in the background. He is calm and nervous by turns, and burns if a flame reaches him.</summary>
public class LogicVavoveRandomGuy : LogicInGame
{
    public sealed class LogicVavoveRandomGuyState : LogicState
    {
        public const int Alert = 3;
        public const int DieByFlame = 4;
    }

    /// <summary>
    /// An old one shows the same picture in both poses and has a death animation of his own.
    /// CaricaturaAnimation, when set, comes before either.
    /// </summary>
    public bool mIsOld;

    /// <summary>The fewest and the most seconds that he keeps a pose.</summary>
    public Vector2 mMinMaxTimeToChangeAnimation;

    /// <summary>If there is one, he shows nothing else.</summary>
    public string CaricaturaAnimation = "";

    private GraphicsSprite mSprite = null!;
    private Renderer? mSpriteRenderer;
    private AudioComponent? mFxDieByFlame;
    /// <summary>
    /// The length drawn for the present pose, and the seconds of it that have passed.
    /// </summary>
    private float mTotalAnimTime, mCurrentAnimTime;

    public override void Initialize()
    {
        base.Initialize();
        mFxDieByFlame = FindSound("FxDieByFlame");
        if (mFxDieByFlame is AudioComponentAudioSource scream)
            scream.mActivatePitchVariation = true;
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Graphics");
        ShowPose("Idle");
        mSpriteRenderer = mSprite.GetRenderer();
    }

    /// <summary>
    /// He is passed as both the source and the victim, since nobody else brought the flame.
    /// </summary>
    public override void OnInsideFlames() => LogicFlame.CreateDieFlame(this, this);

    public override void KillByFlame() => SetNewState(To(LogicVavoveRandomGuyState.DieByFlame));

    public override void KillByFlameStart(LogicFlame aFlame, LogicInGame? aKiller) => KillByFlame();

    public override void KillByFlameEnd(LogicFlame aFlame, LogicInGame? aKiller, Orientation8 aOrientation)
    {
        FinishDead();
        StopForcedDisplacement();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicVavoveRandomGuyState.Alert, LogicVavoveRandomGuyState.DieByFlame);
    }

    /// <summary>
    /// DieByFlame and Deactivated fall to the last arm and stay as they are; the way out of the
    /// burning is KillByFlameEnd.
    /// </summary>
    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => UpdatePose(next: LogicVavoveRandomGuyState.Alert),
        LogicVavoveRandomGuyState.Alert => UpdatePose(next: LogicState.Idle),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterPose("Idle"); break;
            case LogicVavoveRandomGuyState.Alert: EnterPose("IdleAlert"); break;
            case LogicVavoveRandomGuyState.DieByFlame: EnterDieByFlame(); break;
        }
    }

    private void EnterPose(string whenYoung)
    {
        mCurrentAnimTime = 0;
        // With limits of 2 and 5 the draw may be 3.2; the pose then changes on the first update
        // that brings the count above 3.2. The count has to start again from zero here, or the
        // next pose would end at once.
        mTotalAnimTime = Dice.Range(mMinMaxTimeToChangeAnimation.X, mMinMaxTimeToChangeAnimation.Y);
        ShowPose(whenYoung);
    }

    private StatePair UpdatePose(int next) => (mCurrentAnimTime += Time.Delta) > mTotalAnimTime ? To(next) : currentState;

    private void ShowPose(string whenYoung)
    {
        // The order decides: a caricature hides age, and age hides the difference between calm and
        // nervous. Only the last case takes account of where he faces.
        if (CaricaturaAnimation != "")
            mSprite.SetAnimation(CaricaturaAnimation);
        else if (mIsOld)
            mSprite.SetAnimation("IdleOld");
        else
            mSprite.SetAnimation(whenYoung, GetOrientation8(), SpriteNamesOrientationMode.XUpDownAndTurns90, this);
    }

    private void EnterDieByFlame()
    {
        mFxDieByFlame?.Play();
        // The same order of precedence as in ShowPose, so a caricature burns without changing its
        // picture.
        mSprite.SetAnimation(CaricaturaAnimation != "" ? CaricaturaAnimation : mIsOld ? "DieOld" : "Die");
    }

    private void FinishDead()
    {
        if (mSpriteRenderer != null)
            mSpriteRenderer.Enabled = true;
        SetNewState(Deactivated);
    }
}
