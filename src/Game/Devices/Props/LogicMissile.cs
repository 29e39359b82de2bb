/*
 * Flies a missile from its place to a target and blows it up there. A script places it with
 * SetPosition and fires it with Shot, which fixes target, speed and scatter angles; UpdateShot
 * then moves it each update until it arrives, and UpdateExplode sets off the space objects and
 * returns to Idle, where both sprites are hidden. Shot needs the light controller that
 * OnStartLevel creates. The blast count is static and shared by all missiles, and a reset puts it
 * back to the checkpoint's value.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A missile of a scripted scene: unseen until it is shot, gone after its blast, and harmless.</summary>
public class LogicMissile : LogicInGame
{
    public sealed class LogicMissileState : LogicState
    {
        public const int Shot = 2;
        public const int Explode = 3;
    }

    /// <summary>Degrees to either side of its heading in which the scenery flies off.</summary>
    private const float ScatterAngle = 110;

    private static readonly Vector2 sBlastSize = new(1560, 1501.5f);

    /// <summary>Blasts of all missiles so far, and how many there were at the last checkpoint.</summary>
    public static int mMissileLaunchCount;
    /// <summary>
    /// PreResetLevel copies this into mMissileLaunchCount, so blasts since the checkpoint do not
    /// count twice when the scene is played again.
    /// </summary>
    public static int mMissileLaunchCountAtReset;

    /// <summary>The things in space that it scatters.</summary>
    public GeneradorObjetosEspacio[] GroupsToActivate = [];

    public bool mPlayExplosion = true;

    /// <summary>The launch is heard.</summary>
    public bool mPlayDisparo = true;

    /// <summary>How far above its target the blast of a missile stands that comes from below.</summary>
    public float BlastLift = 525.52496f;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mSpriteExplosion = null!;
    private LightController mLightController = null!;
    private AudioComponent? mFxExplosion;
    private AudioComponent? mFxDisparo;
    private Vector2 mTarget;
    private Vector2 mDirection;
    private float mSpeed;
    /// <summary>
    /// Makes the scenery start once per blast, although UpdateExplode passes the mark on many
    /// updates.
    /// </summary>
    private bool mHasActivatedGroups;

    protected override string LogPrefix => "[ LOGIC MISSILE ]";

    private Vector2 Place => GetGraphicsWorldPosition().ToVector2();

    /// <summary>Degrees clockwise from up, 0 to 360.</summary>
    private float Heading => (float.RadiansToDegrees(MathF.Atan2(mDirection.X, mDirection.Y)) + 360) % 360;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteExplosion = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/SpriteExplosion");
        mFxExplosion = FindSound("FxExplosio");
        mFxDisparo = FindSound("FxDisparo");
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mLightController = new LightController(mSprite.GetSprite()!, GraphicsShaderMode.LightControllerHot);
        mLightController.SetLightState(LightState.BasicColorWithAlpha, Color.White);
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        mMissileLaunchCountAtReset = 0;
    }

    public override void PreResetLevel()
    {
        mMissileLaunchCount = mMissileLaunchCountAtReset;
        base.PreResetLevel();
        mGraphicsParent.Rotation = Quaternion.Identity;
    }

    public void SetPosition(LogicInGame aPosition)
    {
        // Placing also enters Idle, which hides the missile, so it stays unseen until Shot.
        MoveToPosition(aPosition.GetGraphicsWorldPosition().ToVector2(), true, false);
        SetNewState(To(LogicState.Idle));
    }

    /// <summary>The speed is in thousands of units a second.</summary>
    public void Shot(LogicInGame aPosition, float aSpeed)
    {
        // The fade takes 0.6 seconds and advances only through UpdateLight, which both the flight
        // and the blast call.
        mLightController.SetFadeInTime(0.6f);
        mLightController.SetLightState(LightState.FadeIn, Color.White);
        mTarget = aPosition.GetGraphicsWorldPosition().ToVector2();
        // Set before the groups are told their angles, because Heading is worked out from it.
        mDirection = (mTarget - Place).NormalizedOrZero();
        // A speed of 1.5 becomes 1500 units a second.
        mSpeed = aSpeed * 1000;
        // The bounds are not wrapped: a heading of 90 gives -20 to 200, one of 300 gives 190 to
        // 410.
        foreach (var group in GroupsToActivate)
            group.UpdateAngles(Heading - ScatterAngle, Heading + ScatterAngle);
        if (mPlayDisparo)
            ForcePlayDisparo();
        SetNewState(To(LogicMissileState.Shot));
    }

    public void AfterCrash()
    {
        foreach (var group in GroupsToActivate)
            group.AfterCrash();
    }

    /// <summary>Only while the blast lasts.</summary>
    public bool HasExploded() => SubState == LogicMissileState.Explode;

    public void ForcePlayDisparo() => mFxDisparo?.Play();

    /// <summary>It points where it flies.</summary>
    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics) { }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicMissileState.Shot, LogicMissileState.Explode);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => currentState,
        LogicMissileState.Shot => UpdateShot(),
        LogicMissileState.Explode => UpdateExplode(),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicState.Deactivated: Hide(); break;
            case LogicMissileState.Shot: EnterShot(); break;
            case LogicMissileState.Explode: EnterExplode(); break;
            default: LogUnknownState("[ LOGIC MISSILE  ]", "ChangeState", newState.subState); break;
        }
    }

    private void Hide()
    {
        mSprite.Disable();
        mSpriteExplosion.Disable();
    }

    private void EnterShot()
    {
        mSprite.Enable();
        mSprite.SetAnimation("Shot");
        mSpriteExplosion.Disable();
    }

    private StatePair UpdateShot()
    {
        mLightController.UpdateLight();
        mSprite.SetAnimation("Shot");
        // Aimed anew each update from the present place. If the missile is already at its target
        // this is zero, the dot product below is 0 and it explodes at once.
        mDirection = (mTarget - Place).NormalizedOrZero();
        var next = Place + mDirection * Time.Delta * mSpeed;
        // It flies straight at the target, so it has arrived once the target is no longer ahead.
        var hasArrived = Vector2.Dot(mTarget - next, mDirection) <= 0;
        // An overshoot is cut back to the target: 10 units away with a step of 25, it would land
        // 15 beyond, so it is set on the target itself.
        MoveToPosition(hasArrived ? mTarget : next, true, false);
        // Heading runs clockwise, hence the minus: flying right turns the picture by -90.
        mGraphicsParent.LocalAngles = new Vector3(0, 0, -Heading);
        return hasArrived ? To(LogicMissileState.Explode) : currentState;
    }

    private void EnterExplode()
    {
        GameManager.HasExplodedSomething = true;
        // The launch sound may still be running and would otherwise go on under the blast.
        mFxDisparo?.Stop();
        if (mPlayExplosion)
            mFxExplosion?.Play();
        mHasActivatedGroups = false;
        mSprite.Enable();
        mSprite.SetAnimation("Explode");
        mSpriteExplosion.SetSize(sBlastSize);
        // mDirection still holds the last direction of flight. Straight up lifts the blast by the
        // full BlastLift, a Y of 0.5 by half of it, and level or downward flight not at all.
        mSpriteExplosion.SetOffset(new Vector3(0, BlastLift * MathF.Max(0, mDirection.Y), 0));
        // The flight has turned the graphics parent, and the blast would lean with it if its own
        // rotation were not reset.
        mSpriteExplosion.Transform.Rotation = Quaternion.Identity;
        Blast.Start(mSpriteExplosion, ref mMissileLaunchCount);
    }

    private StatePair UpdateExplode()
    {
        mLightController.UpdateLight();
        // The scenery flies off in the last quarter of the missile's own animation: with 20
        // frames, from frame 15.
        if (!mHasActivatedGroups && mSprite.GetCurrentFrame() >= 0.75f * mSprite.GetNumberOfFrames())
        {
            mHasActivatedGroups = true;
            foreach (var group in GroupsToActivate)
                group.ActivateStartsDisabledGroups();
        }
        // The missile's sprite decides when the blast is over, not the explosion sprite; Idle then
        // hides both.
        return mSprite.IsAnimationDone() ? To(LogicState.Idle) : currentState;
    }
}
