using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The grate of an air duct. It opens for what comes through the duct (LogicVentilation.Openers.cs), offers a hunter
/// a place for an ambush, and scripts can make a wall of it. Idle is closed.
/// </summary>
public partial class LogicVentilation : LogicInGame
{
    public sealed class LogicVentilationState : LogicState
    {
        public const int Open = 2;
        public const int Opening = 3;
        public const int Closing = 4;
    }

    /// <summary>It does not turn into a wall while somebody is this near.</summary>
    private const float RoomForCharacters = 87;

    public static readonly List<LogicVentilation> AllVentilation = [];

    /// <summary>A hunter lies in wait here until one of these is entered.</summary>
    public LogicTrigger[] mAmbushTriggers = [];

    public bool mAmbushEnabled = true;

    /// <summary>It is a wall after every reset.</summary>
    public bool mDefaultBlockVentilation;

    /// <summary>Seconds that its broken pieces fly, and units a second.</summary>
    public float mTotalTimePiezasRotas = 0.5f;
    public float mPiezasRotasSpeed = 100;

    private GraphicsSprite mSprite = null!;

    /// <summary>Where the hunter waits.</summary>
    private Node mNode = null!;
    private FlyingPieces mPiezasRotas = null!;
    private AudioComponent? mFxOpenClose;
    private Tile? mTile;
    private bool mHasToBlock;

    protected override string LogPrefix => "[ LOGIC VENTILATION ]";

    /// <summary>The others lie in walls whose face is not seen.</summary>
    private bool IsSeen => InitialOrientation == Orientation8.Down;

    public override void Initialize()
    {
        base.Initialize();
        mFxOpenClose = FindSound("FxOpenClose");
        mNode = Part<Node>();
        SetRotationFromOrientation(InitialOrientation, mGraphicsParent, mPhysicsParent);
        mSprite = Part<GraphicsSprite>("GraphicsParent/GraphicsScaler/Sprite");
        mPiezasRotas = new FlyingPieces(Owner.FindChild("GraphicsParentPiezas"));
        InitializeOpeners();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        AllVentilation.Add(this);
    }

    public override void PreResetLevel()
    {
        SetBlocked(mDefaultBlockVentilation);
        ResetOpeners();
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mTile = GetCurrentTile();
    }

    // The reset has given back the layer, and has switched on all its parts.
    public override void PostResetLevel()
    {
        base.PostResetLevel();
        SetBlocked(mDefaultBlockVentilation);
        mSprite.SetEnabled(IsSeen);
        if (!IsSeen)
            mTriggerOpenerDetector.Disable();
        mPiezasRotas.Stop();
    }

    /// <summary>It becomes a wall as soon as nobody is in it.</summary>
    public void Block() => mHasToBlock = true;

    public void BlockReal() => SetBlocked(true);

    public void Unblock() => SetBlocked(false);

    public void EnableAmbush() => mAmbushEnabled = true;

    public void DisableAmbush() => mAmbushEnabled = false;

    public bool IsInside(LogicInGame aLogicInGame)
    {
        if (aLogicInGame.IsDead())
            return false;
        var tile = aLogicInGame.GetCurrentTile();
        return tile == GetAmbushTile() || tile == GetCurrentTile()
            || aLogicInGame.GetMainWrapper()?.IsCollidingWith(mGameManager.LayerMaskVentilation) == true;
    }

    public Vector2 GetAmbushPosition() => mNode.Transform.Position.ToVector2();

    public Tile? GetAmbushTile() => mNode.GetCurrentTile();

    public override bool HasToAmbush() => mAmbushEnabled && mAmbushTriggers.Length > 0
        && Array.TrueForAll(mAmbushTriggers, static trigger => trigger.IsEnabled() && !trigger.IsActivated());

    /// <summary>A hunter bursts out of it.</summary>
    public void ThrowPiezasRotas()
    {
        mPiezasRotas.Stop();
        mPiezasRotas.Throw((GetPosition().ToVector2() - GetAmbushPosition()).NormalizedOrZero().ToVector3(), GetCurrentTile());
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicVentilationState.Open, LogicVentilationState.Opening, LogicVentilationState.Closing);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mPiezasRotas.Update(mPiezasRotasSpeed, mTotalTimePiezasRotas);
        if (mHasToBlock && !HasCharacterInside())
            BlockReal();
        return State switch
        {
            LogicState.Idle => HasToOpen() ? To(LogicVentilationState.Opening) : currentState,
            LogicState.Deactivated => currentState,
            LogicVentilationState.Open => HasToOpen() ? currentState : To(LogicVentilationState.Closing),
            LogicVentilationState.Opening => mSprite.IsAnimationDone() ? To(LogicVentilationState.Open) : currentState,
            LogicVentilationState.Closing => mSprite.IsAnimationDone() ? To(LogicState.Idle) : currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: mSprite.SetAnimation("Closed"); break;
            case LogicState.Deactivated: break;
            case LogicVentilationState.Open: mSprite.SetAnimation("Open"); break;
            case LogicVentilationState.Opening: Swing(isClosing: false); break;
            case LogicVentilationState.Closing: Swing(isClosing: true); break;
            default: LogUnknownState("[ LOGIC VENTILATION  ]", "ChangeState", newState.subState); break;
        }
    }

    private void Swing(bool isClosing)
    {
        mSprite.SetAnimation("Opening", isClosing);
        mFxOpenClose?.Play();
    }

    private bool HasCharacterInside() => GetCurrentTile() is { } tile
        && mGameManager.CheckSphere(
            tile, tile.GetTileCenterWorldPosition().ToVector3(), RoomForCharacters, mGameManager.LayerMaskCharacters);

    private void SetBlocked(bool isBlocked)
    {
        mHasToBlock = false;
        MoveToLayer(Layers.Find(isBlocked ? "GameElementWall" : "Ventilation"));
        if (GetCurrentTile() is not { } tile)
            return;
        tile.SetTileInformation(isBlocked ? ETileInformation.WALL : ETileInformation.WALKABLE);
        tile.PrecalculateStuff();
    }
}
