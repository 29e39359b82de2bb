/*
 * Drives the boss straight down a column of tiles at a script's command and plays scripted phrases
 * for him. Move builds the path and sets the Move state; UpdateMove follows the path and changes
 * to Wait when it is finished, and Wait holds until something else sets a new state. UpdateState
 * also pulls the trigger detector along and wrecks what is inside it, whichever of these states he
 * is in. InitializeLua reads the phrase scripts, which SayPhrase later starts by name.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The chief, as wide as the ship. Scripts push him down the level row by row, and he wrecks what he touches.</summary>
public partial class LogicBoss : LogicCreature
{
    public sealed class LogicBossState : LogicState
    {
        public const int Move = 3;
        public const int Wait = 4;
    }

    /// <summary>In multiples of the intern's.</summary>
    public float mSpeed = 0.5f;

    /// <summary>The scripts that <see cref="SayPhrase"/> starts.</summary>
    public TextFile?[] Phrases = [];

    private GraphicsSprite mSprite = null!;
    private Tile? mTargetTile;

    /// <summary>The third is heard only while he moves.</summary>
    private AudioComponent? _fxMove1, _fxMove2, _fxMove3;

    private LuaModule mLuaModule = null!;
    private string mLastPhrase = "";

    protected override string LogPrefix => "[ LOGIC BOSS ]";

    public override void Initialize()
    {
        SetIdleInitialState();
        mLastPhrase = "";
        base.Initialize();
        mLuaModule = LuaModule.GetInstance();
        SetSpeedFactor(mSpeed);
        mSprite = Part<GraphicsSprite>($"{SpritesPath}/Graphics");
        mTriggerEnemyDetector = Part<PhysicsComponent>("TriggerEnemyDetector");
        (_fxMove1, _fxMove2, _fxMove3) = (FindSound("FxMove1"), FindSound("FxMove2"), FindSound("FxMove3"));
        FindLooks();
    }

    public void InitializeLua()
    {
        foreach (var phrase in Phrases)
        {
            // Empty slots are allowed in Phrases; SayPhrase reports them as missing.
            if (phrase != null)
                mLuaModule.ReadCode(phrase, true);
        }
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // SwitchOffPassedSensors walks this list, which is empty until the first such reset.
        lLevelSensors = [.. LogicManager.GetInstance().FindAllInLevel<LogicDetectorSwitchSensor>()];
    }

    public override void PreResetLevel()
    {
        mLastPhrase = "";
        base.PreResetLevel();
        mShowFlames = false;
        // Stays off until PostResetLevel, so it is disabled while it is brought along and while
        // mLogicsKilled is cleared.
        mTriggerEnemyDetector.Disable();
        BringAlong(mTriggerEnemyDetector);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        // Without this, things destroyed before the reset would be skipped as already killed
        // afterwards.
        mLogicsKilled.Clear();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mTriggerEnemyDetector.Enable();
        CameraManager.GetInstance().BlockFarView();
        HideEffects();
    }

    /// <summary>Always downwards, and one row short of as many rows as lie between him and that place.</summary>
    public void Move(LogicInGame aPosition)
    {
        mTargetTile = aPosition.GetCurrentTile();
        if (GetCurrentTile() is not { } start || mTargetTile is null || mPath is null)
        {
            // Leaves his state and any path he is following as they were.
            Log.Error($"{LogPrefix} : {Name} - no way to '{aPosition.Name}': both must be on the grid");
            return;
        }
        var rows = Math.Abs(start.mPosY - mTargetTile.mPosY);
        StopPathfind();
        // From row 10 to a place in row 6, rows is 4 and the offsets are 0, -1, -2 and -3: his own
        // tile and three more. A missing tile ends the path early.
        for (var i = 0; i < rows && mTilemapModule.GetTile(start, 0, -i) is { } tile; i++)
            mPath.AddTileAtTheEnd(tile);
        // In the same row nothing is added and no path is forced, but the Move state is still set
        // below.
        if (rows > 0)
            mPath.ForceHasPath();
        SetNewState(To(LogicBossState.Move));
    }

    public bool IsStopped() => State == LogicBossState.Wait;

    /// <summary>
    /// Drops the path only; the change to Wait is left to UpdateMove.
    /// </summary>
    public void Stop() => StopPathfind();

    public void SayPhrase(int aPhrase)
    {
        // A negative index, one past the end and an empty slot all give null here, and the last
        // phrase then stays the one remembered.
        if (Phrases.ElementAtOrDefault(aPhrase) is not { } phrase)
        {
            Log.Error($"{LogPrefix} : {Name} - there is no phrase {aPhrase}");
            return;
        }
        mLuaModule.StartExecutingLua(phrase.Name, this);
        mLastPhrase = phrase.Name;
    }

    public bool HasFinishedPhrase() => mLuaModule.HasFinishedCutscene(mLastPhrase);

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(LogicBossState.Move, LogicBossState.Wait);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // Set again at each update, so that a change to mSpeed takes hold while he is moving.
        SetSpeedFactor(mSpeed);
        // The detector has to follow him before its contacts are read.
        BringAlong(mTriggerEnemyDetector);
        DestroyWhatIsInside();
        // Idle passes straight on to Move, without waiting for a script to call Move.
        return State switch
        {
            LogicState.Idle => To(LogicBossState.Move),
            LogicBossState.Move => UpdateMove(),
            LogicBossState.Wait => currentState,
            _ => UnknownState(),
        };
    }

    protected override void ChangeState(StatePair newState)
    {
        if (!mShowFlames)
            HideFlames();
        switch (newState.mainState)
        {
            case LogicState.Idle: Stand(isHeard: false, isMoving: false); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicBossState.Move: Stand(isHeard: true, isMoving: true); break;
            case LogicBossState.Wait: Stand(isHeard: true, isMoving: false); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>
    /// Serves for moving too: the animation is the same in all three states, and only the sounds
    /// tell them apart.
    /// </summary>
    private void Stand(bool isHeard, bool isMoving)
    {
        SetSounds(isHeard, isMoving);
        mSprite.SetAnimation("Idle");
    }

    private void EnterDeactivated()
    {
        SetSounds(isHeard: false, isMoving: false);
        StopPathfind();
    }

    private StatePair UpdateMove()
    {
        SwitchOffPassedSensors();
        if (HasNonIntermediatePathfind())
            ProcessPathfind();
        // Asked after the step above, so the update that ends the path also leaves the Move state.
        return HasFinishedPathfind() ? To(LogicBossState.Wait) : currentState;
    }

    private void SetSounds(bool isHeard, bool isMoving)
    {
        SetPlaying(_fxMove3, isMoving);
        SetPlaying(_fxMove2, isHeard);
        SetPlaying(_fxMove1, isHeard);
    }

    private static void SetPlaying(AudioComponent? loop, bool isPlaying)
    {
        if (isPlaying)
            loop?.Play();
        else
            loop?.Stop();
    }
}
