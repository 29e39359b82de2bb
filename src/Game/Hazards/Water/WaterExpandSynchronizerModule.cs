namespace NightShift.Game;

/// <summary>Holds new water back until it has stopped spreading and no stream runs, so that a room fills all at once.</summary>
public sealed class WaterExpandSynchronizerModule
{
    private const int QuietFrames = 11;

    private static WaterExpandSynchronizerModule? mInstance;

    private readonly List<LogicWater> mWater = [];
    private int mLastWaterNum;
    private int mTimes;
    private bool mForceSync;
    private int mActiveTongues;

    public static WaterExpandSynchronizerModule GetInstance() => mInstance ??= new WaterExpandSynchronizerModule();

    public void Initialize() => Empty();

    public void OnStartLevel() => mActiveTongues = 0;

    public void OnEndLevel() => Empty();

    public void PostResetLevel()
    {
        Empty();
        mActiveTongues = 0;
    }

    public void Add(LogicWater aWater)
    {
        if (!mWater.Contains(aWater))
            mWater.Add(aWater);
    }

    public void Remove(LogicWater aWater) => mWater.Remove(aWater);

    public bool HasTile(Tile? aTile) => LogicWater.GetWaterInTile(aTile) is { } water && mWater.Contains(water);

    /// <summary>What waits now starts with the next frame.</summary>
    public void ForceSync() => mForceSync = mWater.Count > 0;

    public void AddActiveTongue() => mActiveTongues++;

    public void RemoveActiveTongue() => mActiveTongues = Math.Max(0, mActiveTongues - 1);

    public int GetActiveTongues() => mActiveTongues;

    public void Update()
    {
        if (mWater.Count == 0)
        {
            mForceSync = false;
            return;
        }
        if (!mForceSync && (mWater.Count != mLastWaterNum || mActiveTongues != 0))
        {
            mLastWaterNum = mWater.Count;
            mTimes = 0;
            return;
        }
        if (++mTimes < QuietFrames && !mForceSync)
            return;
        for (var i = 0; i < mWater.Count;)
        {
            // Just after a reset it is full at once, and leaves the list.
            var water = mWater[i];
            water.StartWater();
            if (i < mWater.Count && ReferenceEquals(mWater[i], water))
                i++;
        }
        Empty();
    }

    private void Empty()
    {
        mWater.Clear();
        mLastWaterNum = mTimes = 0;
        mForceSync = false;
    }
}
