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

    private static readonly StatePair sIdle = new(LogicState.Idle);
    private static readonly StatePair sStart = new(LogicPinchoState.Start);
    private static readonly StatePair sCrash = new(LogicPinchoState.Crash);
    private static readonly StatePair sEnd = new(LogicPinchoState.End);

    /// <summary>They no longer harm anyone.</summary>
    public bool isBroken;

    private GraphicsSprite mSprite = null!;
    private PhysicsComponent? mTrigger;
    private AudioComponent? _fxRomper;
    private AudioComponent? _fxClavar;

    /// <summary>Seconds until the spikes stir again.</summary>
    private float mTimeBetweenPinchos;

    protected override string LogPrefix => "[ LOGIC PINCHO ]";

    public override void Initialize()
    {
        TurnParts();
        base.Initialize();
        mSprite = Owner.FindChild("GraphicsParent/GraphicsScaler/Sprite")?.GetComponent<GraphicsSprite>()
            ?? throw new InvalidOperationException($"The spikes '{Name}' have no sprite");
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
        SetNewState(sIdle);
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
        SetNewState(sEnd);
    }

    /// <summary>They are drawn from above and turn with their facing.</summary>
    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        if (aGraphics is not null)
            aGraphics.LocalAngles = Turned(IsSideways(aOrientation) ? 90 : 270);
        if (aPhysics is not null)
            aPhysics.LocalAngles = Turned(aOrientation == Orientation8.Default ? 0 : (270 - 45 * (int)aOrientation + 360) % 360);
    }

    public override void OnInsideWater()
    {
        base.OnInsideWater();
        mSprite.OnInsideWater();
    }

    public override void OnOutsideWater()
    {
        base.OnOutsideWater();
        mSprite.OnOutsideWater();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        validStates.Add(sStart);
        validStates.Add(sCrash);
        validStates.Add(sEnd);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        switch (currentState.mainState)
        {
            case LogicState.Idle:
                return sStart;
            case LogicPinchoState.Start:
                Stir();
                return CheckEnterPinchos() ? sCrash : currentState;
            case LogicPinchoState.Crash:
                return mSprite.IsAnimationDone() ? sEnd : currentState;
            case LogicPinchoState.End:
                return currentState;
            default:
                return UnknownState();
        }
    }

    protected override void ChangeState(StatePair newState)
    {
        mSprite.SetOffset(InitialOrientation switch
        {
            Orientation8.Up or Orientation8.Down => new Vector3(0, 30, 0),
            Orientation8.Right or Orientation8.Left => new Vector3(-30, 0, 0),
            _ => mSprite.GetOffset(),
        });
        switch (newState.mainState)
        {
            case LogicState.Idle:
                break;
            case LogicPinchoState.Start:
                SetNextTimeBetweenPinchos();
                SetTrapSize();
                mSprite.SetAnimation("Idle", FrameAtRest, InitialOrientation, false, SpriteNamesOrientationMode.XUpDown);
                break;
            case LogicPinchoState.Crash when HasCollidedWith(InGameType.Vavove):
                CatchIntern();
                break;
            case LogicPinchoState.Crash:
                _fxRomper?.Play();
                SetTrapSize();
                Play("Crash");
                break;
            case LogicPinchoState.End:
                if (mSprite.GetLastAnimationWithInfix() == "Crash")
                {
                    SetTrapSize();
                    Play("Broken");
                }
                SetTileOptions(SpecialTileOptions.None);
                isBroken = true;
                break;
            default:
                UnknownState(newState);
                break;
        }
    }

    private void Stir()
    {
        mTimeBetweenPinchos -= Time.Delta;
        if (mTimeBetweenPinchos > 0)
            return;
        Play("Idle");
        SetNextTimeBetweenPinchos();
    }

    private void SetNextTimeBetweenPinchos() => mTimeBetweenPinchos = Dice.Range(4f, 8f);

    /// <summary>Tells all who touch the spikes; true when there is somebody.</summary>
    private bool CheckEnterPinchos()
    {
        if (mTrigger == null || mGameManager.IsResetLevelCutsceneFrames())
            return false;
        var isTouched = false;
        foreach (var contact in mTrigger.GetCollisions())
        {
            if (!contact.otherPhysics.RecieveLogicInGameNotify || contact.otherPhysics.GetLogicAssociated() is not { } other)
                continue;
            if (contact.colPhase == CollisionPhase.CollisionExit)
            {
                other.NotifyExitPinchos(this, contact);
                continue;
            }
            other.NotifyEnterPinchos(this, contact);
            isTouched = true;
        }
        return isTouched;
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

    /// <summary>Water on the tile keeps its look.</summary>
    private void SetTileOptions(SpecialTileOptions aOptions)
    {
        if (GetCurrentTile() is not { } tile)
            return;
        var (isFlooded, level) = (tile.IsFlooded(false), tile.GetFloodedPerc());
        tile.SetSpecialTileOptions(aOptions);
        if (isFlooded)
        {
            tile.SetFloodedGraphics(0);
            tile.SetFloodedGraphics(level);
        }
        if (aOptions == SpecialTileOptions.None)
            tile.mIsWalkableNormal = true;
    }

    private void Play(string aAnimation) => mSprite.SetAnimation(aAnimation, InitialOrientation, SpriteNamesOrientationMode.XUpDown);

    private void SetTrapSize() => mSprite.SetTurnSizes(new Vector2(300, 300), new Vector2(300, 300), new Vector2(300, 250));

    private void TurnParts() => SetRotationFromOrientation(
        InitialOrientation, Owner.FindChild("GraphicsParent")?.Transform, Owner.FindChild("PhysicsParent")?.Transform);

    private Vector3 Turned(float aDegrees) => new(0, 0, mGraphicsOrientationOffsetAngle + aDegrees);

    private static bool IsSideways(Orientation8 aOrientation) => aOrientation is Orientation8.Right or Orientation8.Left;
}
