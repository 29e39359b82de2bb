using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The achievement for having all zones of a level filled at once. It goes again when one of them empties.</summary>
public class AlienZoneModule
{
    private const string None = "None";
    private const float TimeToEarn = 1;

    private static AlienZoneModule? mInstance;

    private GameManager mGameManager = null!;
    private List<LogicTriggerAlienZoneController> mZones = [];
    private LogrosModule mLogrosModule = null!;
    private string mAlienZoneLogro = None;
    private bool mActive;
    private float mTimeInZones;

    /// <summary>The next look is the first after a reset.</summary>
    private bool mIsFirstCheck;

    public static AlienZoneModule GetInstance() => mInstance ??= new AlienZoneModule();

    private bool IsEarned => mLogrosModule.IsLogroLocalUnlocked(mGameManager.mCurrentLevelName, mAlienZoneLogro);

    public void Initialize()
    {
        mZones = [];
        mGameManager = GameManager.GetInstance();
        mLogrosModule = LogrosModule.GetInstance();
    }

    public void OnStartLevel()
    {
        var level = mGameManager.mCurrentLevelName;
        mZones = World.FindAll<LogicTriggerAlienZoneController>();
        mAlienZoneLogro = mLogrosModule.GetLevelLogrosIDs(level)
            .FindLast(id => mLogrosModule.GetIconLogro(level, id) == nameof(ELogroIcon.AlienZone)) ?? None;
        mActive = true;
    }

    public void PostResetLevel()
    {
        // Started over from within the exit.
        if (!mActive)
            OnStartLevel();
        mTimeInZones = 0;
        mIsFirstCheck = true;
    }

    public void Update()
    {
        if (!mActive || mAlienZoneLogro == None)
            return;
        if (CheckZones())
            UpdateFilled();
        else
            UpdateNotFilled();
    }

    /// <summary>At the exit it need not have lasted.</summary>
    public void OnEndLevel()
    {
        if (mAlienZoneLogro != None && CheckZones())
            mLogrosModule.SetLogro(mAlienZoneLogro);
        mZones.Clear();
        mActive = false;
    }

    public bool CheckZones() => mZones.Count > 0 && mZones.TrueForAll(static zone => zone.GetActive());

    private void UpdateFilled()
    {
        if (mGameManager.mDoingResetFadeOut || mGameManager.mIsResetingLevel)
            return;
        // What lasted through a reset is back at once, and is no news.
        if (mIsFirstCheck)
        {
            mTimeInZones = TimeToEarn;
            mIsFirstCheck = false;
            mLogrosModule.IgnoreNextLogrosFX();
        }
        if (Time.Delta < mGameManager.MaxDeltaTimeForUpdates)
            mTimeInZones += Time.Delta;
        if (mTimeInZones >= TimeToEarn && !IsEarned)
            mLogrosModule.SetLogro(mAlienZoneLogro);
    }

    private void UpdateNotFilled()
    {
        mIsFirstCheck &= mGameManager.mIsResetingLevel;
        mTimeInZones = 0;
        if (IsEarned)
            mLogrosModule.UnsetLogro(mAlienZoneLogro);
    }
}
