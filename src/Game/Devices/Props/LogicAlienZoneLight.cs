using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A warning light below a zone controller: dark, half lit, or flashing when enough stand in its zones.</summary>
public class LogicAlienZoneLight : LogicInGame
{
    public sealed class LogicAlienZoneLightState : LogicState
    {
        public const int On = 2;
        public const int Off = 3;
    }

    /// <summary>Set by the controller above it.</summary>
    public LogicTriggerAlienZoneController? mZone;

    /// <summary>How many it takes. For one it has one lamp, otherwise two.</summary>
    public int mActivateThreshold = 1;

    /// <summary>Seconds from flash to flash.</summary>
    public float mTimeToFlicker = 0.4f;

    /// <summary>Without its lower third, for a low wall.</summary>
    public bool IsHalf;

    private GraphicsSprite mSprite = null!;
    private GraphicsSprite mSpriteOver = null!;
    private AudioComponent? mFxSwitch;

    protected override string LogPrefix => "[ LOGIC ALIEN ZONE LIGHT ]";

    private int Level => mZone == null ? 0 : mZone.GetActiveLevel();

    private string Dark => mActivateThreshold == 1 ? "OffA" : "OffB";

    private string Lit => mActivateThreshold == 1 ? "OnA" : "OnB";

    public override void Initialize()
    {
        base.Initialize();
        if (mGraphicsTileSyncInterface is { } sync)
            sync.BasePositionCorrectionGraphics = IsHalf ? -40 : -150;
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mSpriteOver = Part<GraphicsSprite>("GraphicsParentOver/GraphicsScaler/Sprite");
        mFxSwitch = FindSound("FxSwitch");
    }

    public void SetZone(LogicTriggerAlienZoneController aZone) => mZone = aZone;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicAlienZoneLightState.On, LogicAlienZoneLightState.Off);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => To(LogicAlienZoneLightState.Off),
        LogicAlienZoneLightState.Off => UpdateOff(),
        LogicAlienZoneLightState.On => UpdateOn(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState > LogicAlienZoneLightState.Off)
            UnknownState(newState);
        // Not at a reset, which leads through Idle.
        else if (State >= LogicAlienZoneLightState.On && newState.mainState >= LogicAlienZoneLightState.On)
            mFxSwitch?.Play();
    }

    private StatePair UpdateOff()
    {
        var level = Level;
        // A light with one lamp has no half: it would show the other kind for a frame.
        SetAnimation(level != 0 && mActivateThreshold != 1 ? "HalfB" : Dark);
        return level >= mActivateThreshold ? To(LogicAlienZoneLightState.On) : currentState;
    }

    private StatePair UpdateOn()
    {
        SetAnimation(Time.SinceStart % mTimeToFlicker > mTimeToFlicker / 2 ? Lit : Dark);
        return Level < mActivateThreshold ? To(LogicAlienZoneLightState.Off) : currentState;
    }

    private void SetAnimation(string animation)
    {
        mSprite.SetAnimation(animation, InitialOrientation);
        if (IsHalf)
            mSprite.Truncate(0.34f, OrientationBasic.Down);
        else
            mSprite.UnTruncate();
        mSpriteOver.SetAnimation(animation, InitialOrientation);
        mSpriteOver.Truncate(IsHalf ? 1 : 0.65f, OrientationBasic.Down);
    }
}
