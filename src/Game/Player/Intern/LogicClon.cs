/*
 * Puts the clone's own looks on the behaviour it inherits: GetOwnAnimation translates the
 * animation names, and a separate collar sprite shows flashes and pulses. ShowCollar starts a
 * collar animation, UpdateState decides at its end whether to repeat it, and LateUpdateComponent
 * moves it with the head once the base class has done its part. Water, streams, deaths and resets
 * switch the collar on or off through their overrides. A ride in a stream also sets
 * _ignoreCollisions, which makes UpdateState drop the collisions before the inherited update.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The intern's clone: behaves like him, has fewer looks of its own, and wears a collar that lights up.</summary>
public class LogicClon : LogicVavove
{
    private const float CollarAside = 8.48f;

    /// <summary>What the clone shows for the intern's animations.</summary>
    private static readonly Dictionary<string, string> sClonAnimation = new()
    {
        ["IdleAlert"] = "Idle",
        ["WalkAlert"] = "Walk",
        ["IdleAlertTurn"] = "IdleTurn",
        ["WalkAlertTurn"] = "WalkTurn",
        ["IdleHablando"] = "Idle",
        ["ActivateTablet"] = "Idle",
        ["ActivateTerminal"] = "Idle",
        ["ActivateTerminalPress"] = "Idle",
        ["ShowTablet"] = "Idle",
        ["HideTablet"] = "Idle",
        ["Hide"] = "Idle",
        ["IdleVar"] = "Idle",
        ["StartDieGas"] = "Die",
        ["DieVoid"] = "Die",
        ["DieGas"] = "Die",
        ["DieShoot"] = "Die",
    };

    /// <summary>
    /// Looked up with the result of sClonAnimation, so only the clone's own names belong here:
    /// WalkAlert becomes Walk and then Water_Walk. Die has no entry and looks the same in water.
    /// </summary>
    private static readonly Dictionary<string, string> sInsideWaterAnimation = new()
    {
        ["Idle"] = "Water_Idle",
        ["Walk"] = "Water_Walk",
        ["IdleTurn"] = "Water_IdleTurn",
        ["WalkTurn"] = "Water_WalkTurn",
    };

    private GraphicsSprite? mSpriteCollar;
    private readonly AudioComponent?[] _fxRideWaterJet = new AudioComponent?[3];
    private AudioComponent? _fxMorirRo;
    private bool mKneesAnimation;
    private bool _ignoreCollisions;

    public override void Initialize()
    {
        base.Initialize();
        mSpriteCollar = OptionalPart<GraphicsSprite>("GraphicsParent/GraphicsScaler/GraphicsCollar");
        // Multiplies the present size, so this may run only once per sprite; a second pass would
        // give 1.1236 times the first size.
        mSpriteCollar?.SetSize(mSpriteCollar.GetSize() * 1.06f);
        HideCollar();
        for (var i = 0; i < _fxRideWaterJet.Length; i++)
            _fxRideWaterJet[i] = FindSound($"FxRideWaterJet{i + 1}");
        _fxMorirRo = FindSound("FxMorirRo");
        // The bounce can report more than once, and the check keeps OutWaterTongue from being set
        // again while it is already showing.
        AnimationOnWaterTongueBounce = () =>
        {
            if (mSprite.GetCurrentAnimation() != "OutWaterTongue")
                OnBounceMiddle();
        };
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        HideCollar();
        mKneesAnimation = false;
        _ignoreCollisions = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        // Hidden a second time, in case a step of the reset has lit the collar since ResetLevel.
        HideCollar();
    }

    /// <summary>
    /// Only sets the flag; LateUpdateComponent holds the pose on each frame until EndKneesAnimation
    /// or ResetLevel.
    /// </summary>
    public void StartKneesAnimation() => mKneesAnimation = true;

    public void EndKneesAnimation() => mKneesAnimation = false;

    public override void IgnoreCollisions(bool aHasToIgnore) => _ignoreCollisions = aHasToIgnore;

    protected override string GetOwnAnimation(string aAnimation)
    {
        // A name without an entry passes through unchanged, so only the differences need listing.
        var own = sClonAnimation.GetValueOrDefault(aAnimation, aAnimation);
        return IsInsideWater() ? sInsideWaterAnimation.GetValueOrDefault(own, own) : own;
    }

    public override void OnRoIsDead(LogicFire aRo)
    {
        if (IsDead())
            return;
        _fxMorirRo?.Play();
        SetLookAtRotation(aRo.GetPosition());
    }

    public override void PlayCritCascada()
    {
        var cry = Dice.Value < 0.33f ? 0 : Dice.Value < 0.66f ? 1 : 2;
        _fxRideWaterJet[cry]?.Play();
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        if (!IsDead())
            ShowCollar("Flash");
    }

    public override void OnInsideWaterTongue()
    {
        // Asked before the base call, so the cry sounds on entering the stream and not when this
        // is called again during the ride.
        if (!mIsInsideWaterTongue)
            PlayCritCascada();
        base.OnInsideWaterTongue();
        // Stays set for the whole ride; OnOutsideWaterTongue or ResetLevel ends it.
        _ignoreCollisions = true;
        mSpriteCollar?.ForceEndAnimation();
        HideCollar();
    }

    public override void OnOutsideWaterTongue()
    {
        base.OnOutsideWaterTongue();
        _ignoreCollisions = false;
    }

    public override void OnBounceMiddle()
    {
        if (IsDead())
            return;
        SetRegularSize();
        SetAnimation("OutWaterTongue");
    }

    public override void DieCommonActions()
    {
        base.DieCommonActions();
        HideCollar();
    }

    public override void SetActivateTablet(ActivateTabletMode aMode)
    {
        base.SetActivateTablet(aMode);
        SetActivateTabletAnimation(aMode);
    }

    /// <summary>It has no tablet: its collar does the work.</summary>
    public override void SetActivateTabletAnimation(ActivateTabletMode aMode)
    {
        if (IsDead())
            return;
        // A single press starts the pulse anew each time. A held one waits until the last pulse
        // has run out, since restarting it on repeated calls would keep it at its first frame. The
        // PressEnd modes start nothing and let the pulse finish.
        var isOnce = aMode is ActivateTabletMode.OneTime or ActivateTabletMode.TerminalOneTime;
        var isHeld = aMode is ActivateTabletMode.PressStart or ActivateTabletMode.TerminalPressStart;
        if (isOnce || (isHeld && mSpriteCollar is { animationDone: true }))
            ShowCollar("Pulse");
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Flash plays once, so it is started again here for as long as the clone stands alive on a
        // flooded tile outside a stream.
        if (mSpriteCollar is { animationDone: true })
        {
            if (!mIsInsideWaterTongue && !IsDead() && GetCurrentTile() is { } tile && tile.IsFlooded(true))
                ShowCollar("Flash");
            else
                HideCollar();
        }
        // Emptied before the inherited update, so that it finds no collisions to react to.
        if (_ignoreCollisions)
            mPhysicsMovableGuided?.ResetCollisions();
        LeaveWetTrail();
        // Comes after the flooded check, so that the collar stays dark in the elevator even on a
        // wet tile.
        if (State == LogicVavoveState.InsideElevator)
            HideCollar();
        return base.UpdateState(ref rHasToForceNewState);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (mSpriteCollar is not null && mSpriteCollar.IsEnabled())
            PlaceCollar(mSpriteCollar);
        // Done last, so the final frame of Die wins over whatever animation this frame has set;
        // with 12 frames that is number 11.
        if (mKneesAnimation)
            mSprite.SetAnimation("Die", mSprite.GetNumberOfFrames("Die") - 1);
    }

    // The neck moves to the other side as the head turns.
    private void PlaceCollar(GraphicsSprite aCollar)
    {
        var aside = GetOrientation8() switch
        {
            Orientation8.Right => -CollarAside,
            Orientation8.Left => CollarAside,
            _ => 0,
        };
        // The orientation has already changed when the turn starts, so the collar begins on the
        // old side. Turning to the right it sits at 8.48 in frames 0 and 1, at 0 in frames 2 and
        // 3, and at -8.48 from then on.
        if (aCollar.IsDoingTurnAnimation() && aCollar.GetCurrentFrame() <= 3)
            aside = aCollar.GetCurrentFrame() <= 1 ? -aside : 0;
        aCollar.SetOffset(new Vector3(aside, 0, 0));
        aCollar.ForceUpdateOffset();
        if (aCollar.animationDone)
            HideCollar();
    }

    private void ShowCollar(string aAnimation)
    {
        // HideCollar disables the sprite, so it has to be enabled again before it can show
        // anything.
        mSpriteCollar?.Enable();
        mSpriteCollar?.SetAnimation(aAnimation);
    }

    private void HideCollar() => mSpriteCollar?.Disable();
}
