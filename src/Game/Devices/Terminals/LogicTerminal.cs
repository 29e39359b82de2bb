using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A console in a wall. Its colour group has power only while somebody stands before it, and its button then stands in
/// for one of the group's. Its topics have files of their own: states, group, look, puzzle and damage.
/// </summary>
public partial class LogicTerminal : LogicConnectable
{
    /// <summary>How near he must float to work it from beside a tile that is open to space for the moment.</summary>
    private const float ReachOverVoid = 282;

    /// <summary>A terminal has worked on his arrival. Tutorials ask.</summary>
    public static bool mHasActivatedTerminalWithItsHudThisLevel;

    /// <summary>The player has pressed the button of a terminal at which he stood already.</summary>
    public static bool mHasConnectedToActivatedTerminalWithoutTouchingTerminalThisLevel;

    /// <summary>Starts <see cref="HardLevelLUA"/> with each signal.</summary>
    public bool mIsHardLevelTerminal;

    public TextFile? HardLevelLUA;
    public TextFile? HardLevelTutorialLUA;

    /// <summary>He has turned away while he stands there; the button shows closed.</summary>
    public bool mVavoveHasTurnedAfterConnect;

    /// <summary>Its own tile, and the one that it faces.</summary>
    private Tile? mValidTile1;
    private Tile? mValidTile2;

    private HudElementTerminal mHudElement = null!;
    private CameraManager mCameraManager = null!;
    private LuaModule mLuaModule = null!;
    private AudioComponent? mFxFireBroke;
    private AudioComponent? mFxFar;
    private AudioComponent? mFxFront;
    private AudioComponent? mFxCancel;
    private AudioComponent? _fxShocked;
    private bool mIsReset;

    /// <summary>Makes the console itself a part of its button.</summary>
    public HudElementTerminalExtra PressArea => Part<HudElementTerminalExtra>("PressArea");

    /// <summary>It is of use without a device of its colour.</summary>
    public bool HasScript => (HardLevelLUA ?? LuaToExecuteOnStartPuzzleInsteadZoom ?? LuaToExecuteOnEndPuzzleInsteadZoom) is not null;

    private LogicVavove? Intern => mGameManager.mVavove == null ? null : mGameManager.mVavove;

    private bool IsInternInPlace => VavoveIsInValidTileAndHasNotMoved();

    public override void Initialize()
    {
        mHudElement = Part<HudElementTerminal>("HudElement");
        base.Initialize();
        mLuaModule = LuaModule.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        InitializeLook();
        InitializeSmoke();
        mFxFireBroke = FindSound("FxEspatllaFoc");
        mFxFar = FindSound("FxDistancia");
        mFxFront = FindSound("FxDavant");
        mFxCancel = FindSound("FxCancel");
        _fxShocked = FindSound("FxShocked");
    }

    /// <summary>Called by name while the level's scripts load.</summary>
    public void InitializeLua()
    {
        TextFile?[] scripts =
            [HardLevelLUA, HardLevelTutorialLUA, LuaToExecuteOnStartPuzzleInsteadZoom, LuaToExecuteOnEndPuzzleInsteadZoom];
        foreach (var script in scripts.OfType<TextFile>())
            LuaModule.GetInstance().ReadCode(script, true);
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        FindValidTiles();
        if (mValidTile2?.GetTileInformation() != ETileInformation.WALKABLE)
            ContentProblems.Add(Owner, "the terminal faces no floor");
        if (mIsPuzzleTerminal)
            CreatePuzzle();
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        if (mPuzzle is { mShowAtStart: true })
            mPuzzle.ShowPuzzle();
        SurveyGroup();
    }

    public override void PreResetLevel()
    {
        mIsReset = true;
        mHoldPressed = mHasToActivateWhenReachedAfterRemoteControl = mHasToActivateWhenReachedWhenWalkable = false;
        PreResetPuzzle();
        base.PreResetLevel();
        // Back under its own control, it may have missed a device that only comes back with its own reset.
        PreResetDamage();
        PreResetLook();
        FindValidTiles();
        if (mValidTile1 is not null)
            SetInitialPosition(mValidTile1.GetTileCenterWorldPosition());
        mWaitingForCountDownTerminal = false;
        mConnectableToCopy = null;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mIgnoreVavoveConnected = mRemoteControlEnabled = false;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        DisconnectConnectables();
        mPuzzle?.HidePuzzle();
        mIsReset = false;
    }

    public override void TempDisableHudElements()
    {
        if (!mIsRemoteControlled)
            mHudElement.StartDisableTemporarily();
        mPuzzle?.TempDisableHudElements();
    }

    public override void EndTempDisableHudElements()
    {
        mHudElement.EndDisableTemporarily();
        mPuzzle?.EndTempDisableHudElements();
        CancelAllowHudElementClickEvenIfControlDisabled();
    }

    public void AllowHudElementClickEvenIfControlDisabled() => mHudElement.AllowHudElementClickEvenIfControlDisabled();

    public void CancelAllowHudElementClickEvenIfControlDisabled() => mHudElement.CancelAllowHudElementClickEvenIfControlDisabled();

    public override HudElementTerminal GetHudElement() => mHudElement;

    public void CallHardLevelTutorialCutscene()
    {
        if (mIsHardLevelTerminal)
            StartScript(HardLevelTutorialLUA);
    }

    /// <summary>Where one stands to use it.</summary>
    public Tile? GetTerminalTile() => mValidTile2 is not null && mValidTile2.IsWalkable() ? mValidTile2 : mValidTile1;

    public bool IsInValidTile(LogicInGame aLogic) => IsValidTile(aLogic.GetCurrentTile());

    /// <summary>How he faces it.</summary>
    public Orientation8 GetVavoveOrientationForTerminal() =>
        InitialOrientation < Orientation8.Default ? (Orientation8)(((int)InitialOrientation + 4) % 8) : Orientation8.Default;

    public bool VavoveHasTurnedAfterConnect() => mVavoveHasTurnedAfterConnect;

    public bool VavoveIsInRightTerminalPosition() => IsInternInPlace;

    /// <summary>He stands at it, or takes his last step there. An unsolved puzzle cannot be worked while floating.</summary>
    public bool VavoveIsInValidTileAndHasNotMoved()
    {
        if (Intern is not { mIsInsideWaterTongue: false } intern || mIsControlledByFurax || intern.GetCurrentTile() is not { } tile)
            return false;
        if (!CanWorkFrom(tile, mValidTile1) && !CanWorkFrom(tile, mValidTile2))
            return false;
        return !intern.HasMoved() || intern.IsInsideVoid() || IsGoingTo(mValidTile1) || IsGoingTo(mValidTile2);

        bool IsGoingTo(Tile? valid) => valid is not null && intern.IsTileIAmGoing(valid);
    }

    /// <summary>The confirm button of a controller would mean this terminal.</summary>
    public bool VavoveIsInValidTileForPressA()
    {
        if (Intern is not { } intern || IsCrashedOrNotAvailable() || mIsControlledByFurax)
            return false;
        if (mValidTile1 is { mIsTemporaryVoid: true } && IsLockedByPuzzle)
            return false;
        return IsInValidTile(intern) || (intern.HasPathfind() && IsValidTile(intern.GetPath()!.GetTileIAmGoing(true)));
    }

    /// <summary>He has left the puzzle unsolved and still stands there.</summary>
    public bool VavoveIsInFrontAndNotDoingPuzzle() =>
        mValidTile2 is not null && State == LogicState.Idle && mPuzzle is { mPuzzleCompleted: false } && IsInternInPlace;

    private bool CanWorkFrom(Tile tile, Tile? valid)
    {
        if (valid is not { mIsTemporaryVoid: true })
            return tile == valid;
        return !IsLockedByPuzzle && (tile == valid || (mTilemapModule.IsNextToTile(tile, valid) &&
            Vector2.Distance(Intern!.GetPosition().ToVector2(), GetPosition().ToVector2()) < ReachOverVoid));
    }

    private bool IsValidTile(Tile? tile) => tile is not null && (tile == mValidTile1 || tile == mValidTile2);

    private void FindValidTiles()
    {
        mValidTile1 = mTilemapModule.GetTile(mGraphicsParent.Position.ToVector2());
        mValidTile2 = InitialOrientation is Orientation8.Up or Orientation8.Right or Orientation8.Down or Orientation8.Left
            ? mTilemapModule.GetTile(mValidTile1, InitialOrientation)
            : null;
    }

    private void StartScript(TextFile? script)
    {
        if (script is not null)
            mLuaModule.StartExecutingLua(script.Name, this);
    }
}
