using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Spikes in the floor. They catch the intern, or break under anybody else; either way the tile is free afterwards,
/// until the next reset.
/// </summary>
public class LogicPincho : LogicInGame
{
    public sealed class LogicPinchoState : LogicState
    {
        /// <summary>Waiting for somebody.</summary>
        public const int Start = 2;
        public const int Crash = 3;
        public const int End = 4;
    }

    /// <summary>The first pictures of the idle animation stir, which all traps of a level would do at once.</summary>
    private const int FrameAtRest = 10;

    /// <summary>As for everybody who stands on a tile.</summary>
    private const float BaseCorrectionOfVictim = -80;

    private static readonly HazardContacts<LogicPincho> sContacts = new(
        static (other, spikes, contact) => other.NotifyEnterPinchos(spikes, contact),
        static (other, spikes, contact) => other.NotifyExitPinchos(spikes, contact));

    /// <summary>They no longer harm anyone.</summary>
    public bool isBroken;

    private GraphicsSprite mSprite = null!;
    private PhysicsComponent? mTrigger;
    private AudioComponent? _fxRomper;
    private AudioComponent? _fxClavar;

    /// <summary>Seconds until the spikes stir again.</summary>
    private float mTimeBetweenPinchos;

    protected override string LogPrefix => "[ LOGIC PINCHO ]";

    protected override GraphicsSprite SpriteInWater => mSprite;

    public override void Initialize()
    {
        TurnParts();
        base.Initialize();
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mTrigger = GetComponentInChildren<PhysicsComponent>(includeInactive: true);
        _fxRomper = FindSound("FxRomper");
        _fxClavar = FindSound("FxClavar");
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // Whoever is caught becomes a part of their picture.
        if (mGameManager.mVavove is LogicClon && mSprite.GetSprite() is { } sprite && SpriteAtlas.Load("hazards/spikes-clone") is { } atlas)
            sprite.Atlas = atlas;
        SetNewState(To(LogicState.Idle));
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetGraphicsPositionParams(0, mOriginalGraphicsZ);
        mSprite.defaultSpritesSidesDirectionIsRight = true;
        SetTileOptions(SpecialTileOptions.Spikes);
        TurnParts();
        isBroken = false;
    }

    public bool IsBroken() => isBroken;

    /// <summary>Breaks them at once and without a sound.</summary>
    public void ForceCrash()
    {
        Play("Crash");
        SetNewState(To(LogicPinchoState.End));
    }

    /// <summary>They are drawn from above and turn with their facing.</summary>
    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        if (aGraphics is not null)
            aGraphics.LocalAngles = Turned(IsSideways(aOrientation) ? 90 : 270);
        if (aPhysics is not null)
            aPhysics.LocalAngles = Turned(aOrientation == Orientation8.Default ? 0 : (270 - 45 * (int)aOrientation + 360) % 360);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicPinchoState.Start, LogicPinchoState.Crash, LogicPinchoState.End);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => To(LogicPinchoState.Start),
        LogicPinchoState.Start => UpdateStart(),
        LogicPinchoState.Crash => UpdateCrash(),
        LogicPinchoState.End => currentState,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        SetTrapOffset();
        switch (newState.mainState)
        {
            case LogicState.Idle: break;
            case LogicPinchoState.Start: EnterStart(); break;
            case LogicPinchoState.Crash: EnterCrash(); break;
            case LogicPinchoState.End: EnterEnd(); break;
            // Spikes are never switched off, so here Deactivated is unknown too.
            default: UnknownState(newState); break;
        }
    }

    private void EnterStart()
    {
        SetNextTimeBetweenPinchos();
        SetTrapSize();
        mSprite.SetAnimation("Idle", FrameAtRest, InitialOrientation, false, SpriteNamesOrientationMode.XUpDown);
    }

    private StatePair UpdateStart()
    {
        mTimeBetweenPinchos -= Time.Delta;
        if (mTimeBetweenPinchos <= 0)
        {
            Play("Idle");
            SetNextTimeBetweenPinchos();
        }
        return CheckEnterPinchos() ? To(LogicPinchoState.Crash) : currentState;
    }

    private void EnterCrash()
    {
        if (HasCollidedWith(InGameType.Vavove))
            CatchIntern();
        else
            Break();
    }

    private StatePair UpdateCrash() => mSprite.IsAnimationDone() ? To(LogicPinchoState.End) : currentState;

    private void EnterEnd()
    {
        // A caught intern stays in the picture.
        if (mSprite.GetLastAnimationWithInfix() == "Crash")
        {
            SetTrapSize();
            Play("Broken");
        }
        SetTileOptions(SpecialTileOptions.None);
        isBroken = true;
    }

    private void SetNextTimeBetweenPinchos() => mTimeBetweenPinchos = Dice.Range(4f, 8f);

    /// <summary>Tells all who touch the spikes; true when there is somebody.</summary>
    private bool CheckEnterPinchos() => !mGameManager.IsResetLevelCutsceneFrames() && sContacts.Tell(this, mTrigger);

    private void Break()
    {
        _fxRomper?.Play();
        SetTrapSize();
        Play("Crash");
    }

    private void CatchIntern()
    {
        _fxClavar?.Play();
        mGameManager.mVavove?.SetDieByPinchos();
        mSprite.SetOffset(InitialOrientation switch
        {
            Orientation8.Up => new Vector3(0, 72, 0),
            Orientation8.Down => new Vector3(0, 36, 0),
            Orientation8.Right or Orientation8.Left => new Vector3(-36, 0, 0),
            _ => mSprite.GetOffset(),
        });
        mSprite.defaultSpritesSidesDirectionIsRight = false;
        // He lies on the floor's pit, but before the wall behind it.
        SetGraphicsPositionParams(BaseCorrectionOfVictim, GraphicsZ.PERSONAJES);
        mSprite.SetTurnSizes(new Vector2(360, 360), new Vector2(360, 360), new Vector2(360, 300));
        Play("ClonDie");
        if (IsSideways(InitialOrientation))
            mGraphicsParent.LocalAngles = Turned(270);
    }

    private void SetTileOptions(SpecialTileOptions aOptions)
    {
        if (GetCurrentTile() is not { } tile)
            return;
        tile.SetSpecialTileOptionsKeepingWater(aOptions);
        if (aOptions == SpecialTileOptions.None)
            tile.mIsWalkableNormal = true;
    }

    private void Play(string aAnimation) => mSprite.SetAnimation(aAnimation, InitialOrientation, SpriteNamesOrientationMode.XUpDown);

    private void SetTrapOffset() => mSprite.SetOffset(InitialOrientation switch
    {
        Orientation8.Up or Orientation8.Down => new Vector3(0, 30, 0),
        Orientation8.Right or Orientation8.Left => new Vector3(-30, 0, 0),
        _ => mSprite.GetOffset(),
    });

    private void SetTrapSize() => mSprite.SetTurnSizes(new Vector2(300, 300), new Vector2(300, 300), new Vector2(300, 250));

    private void TurnParts() => SetRotationFromOrientation(
        InitialOrientation, Owner.FindChild("GraphicsParent")?.Transform, Owner.FindChild("PhysicsParent")?.Transform);

    private Vector3 Turned(float aDegrees) => new(0, 0, mGraphicsOrientationOffsetAngle + aDegrees);

    private static bool IsSideways(Orientation8 aOrientation) => aOrientation is Orientation8.Right or Orientation8.Left;
}
