namespace NightShift.Game;

/// <summary>
/// The sources that feed one tile of water or gas. Gaining and losing one runs at once through all tiles that touch;
/// where a door may have cut the way, the sources are tested by path search, one after the other.
/// </summary>
public sealed class SourceLinks<T> where T : class
{
    private readonly LogicInGame mOwner;
    private readonly IFedHazard<T> mRules;
    private int mTested;
    private bool mIsTestForced;

    private SourceLinks(LogicInGame owner, IFedHazard<T> rules) => (mOwner, mRules) = (owner, rules);

    /// <summary>In the order in which they came.</summary>
    public List<T> Sources { get; } = [];

    public bool IsFed => Sources.Count > 0;

    public bool IsTesting { get; private set; }

    /// <summary>A script took the last source away: the tile goes without fading.</summary>
    public bool WasLastLossForced { get; private set; }

    public static SourceLinks<T> Of<TOwner>(TOwner owner) where TOwner : LogicInGame, IFedHazard<T> => new(owner, owner);

    public bool IsOnly(T source) => Sources.Count == 1 && ReferenceEquals(Sources[0], source);

    public void Connect(T source)
    {
        WasLastLossForced = false;
        if (Sources.Contains(source))
            return;
        Sources.Add(source);
        foreach (var side in Sides.Clockwise)
            Beside(side, isConnecting: true)?.Connect(source);
    }

    public void ConnectAll(List<T>? sources)
    {
        for (var i = 0; sources is not null && i < sources.Count; i++)
            Connect(sources[i]);
    }

    public void Disconnect(T source, bool isDueToTest, bool isForced)
    {
        var index = Sources.IndexOf(source);
        if (index < 0)
            return;
        Sources.RemoveAt(index);
        WasLastLossForced = isForced;
        if (IsTesting && index <= mTested)
        {
            var wasUnderTest = index == mTested--;
            if (wasUnderTest && !isDueToTest)
                TestNext(isForced);
        }
        foreach (var side in Sides.Clockwise)
            Beside(side, isConnecting: false)?.Disconnect(source, false, isForced);
    }

    /// <summary>Drops all sources and their tests, and tells no neighbour.</summary>
    public void Forget()
    {
        Sources.Clear();
        mTested = -1;
        TestNext(false);
    }

    public void Reset()
    {
        Forget();
        WasLastLossForced = false;
    }

    /// <summary>After a door has closed beside the tile.</summary>
    public void TestAll(bool isForced)
    {
        mTested = -1;
        TestNext(isForced);
    }

    public void TestNext(bool isForced)
    {
        IsTesting = ++mTested < Sources.Count;
        mIsTestForced = isForced && IsTesting;
        if (IsTesting)
            PathTest.Start(mOwner, mRules.OutletOf(Sources[mTested]), mRules.PathObstacles);
        else
            mOwner.StopPathfind();
    }

    /// <summary>Once a frame.</summary>
    public void UpdateTest()
    {
        if (!IsTesting || !PathTest.TryFinish(mOwner, out var isReachable))
            return;
        if (!isReachable)
            Disconnect(Sources[mTested], true, mIsTestForced);
        TestNext(mIsTestForced);
    }

    private SourceLinks<T>? Beside(TilePos side, bool isConnecting) =>
        mRules.PassesOnTo(TilemapModule.GetInstance().GetTile(mOwner.GetCurrentTile(), side.x, side.y), isConnecting);
}
