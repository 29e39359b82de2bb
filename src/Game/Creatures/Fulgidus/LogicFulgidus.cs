namespace NightShift.Game;

/// <summary>IT. It flickers, shocks, and crawls for one beat towards the nearest prey; only energy doors hold it back.</summary>
public partial class LogicFulgidus : LogicCreature
{
    public static readonly List<LogicFulgidus> AllFulgidus = [];
    public static readonly Dictionary<LogicFulgidus, Tile> sFulgidusTiles = [];
    public static readonly TileTable<LogicFulgidus> sTilesFulgidus = [];
    public static readonly Dictionary<LogicFulgidus, Tile> sFulgidusTilesGoingTo = [];
    public static readonly TileTable<LogicFulgidus> sTilesFulgidusGoingTo = [];
    public static readonly TileClaims<LogicFulgidus> sClaims =
        new(sTilesFulgidus, sFulgidusTiles, sTilesFulgidusGoingTo, sFulgidusTilesGoingTo);

    /// <summary>How fast it crawls. A longer beat makes it faster too.</summary>
    public float mSpeed = 0.5f;

    /// <summary>Seconds that a shock lasts.</summary>
    public float mTimeShock = 1.8f;

    /// <summary>It begins with a shock, and so is out of step with the others.</summary>
    public bool mShockingPhase;

    /// <summary>Shocks at full volume after it has come into the picture.</summary>
    public int mMaxTimesToPlayShock = 2;

    public FulgidusFlickerConfig FulgidusFlickerConfig = new();

    /// <summary>Seconds from one shock to the next.</summary>
    private float mTimeMove = 2;

    private float[] _intermitenteTimeMarks = [];
    private float _bigIntermitenteTimeMark;

    protected override string LogPrefix => "[ LOGIC FULGIDUS ]";

    public static void UpdateAllFulgidusTileDictionary()
    {
        foreach (var fulgidus in AllFulgidus)
            fulgidus.UpdateFulgidusTileDictionary();
    }

    public override void Initialize()
    {
        SetIdleInitialState();
        base.Initialize();
        FindSounds();
        CreatePaths();
        SetSpeedFactor(mSpeed);
        FindSprites();
        mTriggerShock = Part<PhysicsComponent>("TriggerShock");
        UpdateFlickeringConfiguration();
        _startWithShock = mShockingPhase;
        OnBounceEnded = GetUp;
    }

    public void UpdateFlickeringConfiguration() =>
        FulgidusFlickerConfig.UpdateFlickeringConfiguration(ref mTimeMove, ref _intermitenteTimeMarks, ref _bigIntermitenteTimeMark);

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mTarget = null;
    }

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        if (!AllFulgidus.Contains(this))
            AllFulgidus.Add(this);
        GetTargets();
    }

    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mOrientationBeforeDoor = GetOrientation8();
        mTimesToPlayShock = mMaxTimesToPlayShock;
        mBabasKiller = null;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mLastTileDoorPassed = null;
        ResetHunting();
        _startWithShock = mShockingPhase;
        sClaims.Enter(this, GetCurrentTile());
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        GetTargets();
    }

    public override bool Check(string aQuestion) => aQuestion == "IsShocked" && IsShocked();

    public bool GetShockingPhase() => mShockingPhase;

    public void UpdateFulgidusTileDictionary() =>
        sClaims.Update(this, IsEnabled() ? GetCurrentTile() : null, HasPathfind() ? mPath!.GetTileIAmGoing(true) : null);

    /// <summary>They queue: none steps where another stands or is about to.</summary>
    public bool CanAdvanceToNextTile(Tile? t, bool aIgnoreIfCurrentTile)
    {
        if (t is null || (HasCollidedWith(InGameType.Fulgidus) && mLogicInGameCollided!.GetCurrentTile() == t))
            return false;
        return (aIgnoreIfCurrentTile && t == GetCurrentTile()) || !sClaims.IsTakenByOther(t, this);
    }

    private void ProcessPathfindOrWait()
    {
        if (CanAdvanceToNextTile(mPath!.GetTileIAmGoing(false), false))
            ProcessPathfind();
    }
}
