namespace NightShift.Game;

/// <summary>A tile that is a tunnel while enough of the doors beside it are closed.</summary>
public class TileWithDoorsToCheckClosed
{
    public int mMinimumDoorsClosed;
    private List<LogicDoorBase>? mDoorsToCheckThatAreClosed;

    public void AddDoorToCheckClosed(LogicDoorBase aDoor)
    {
        mDoorsToCheckThatAreClosed ??= [];
        if (!mDoorsToCheckThatAreClosed.Contains(aDoor))
            mDoorsToCheckThatAreClosed.Add(aDoor);
    }

    public bool CheckAllDoorsAreOk()
    {
        if (mDoorsToCheckThatAreClosed is null)
            return true;
        var closed = 0;
        foreach (var door in mDoorsToCheckThatAreClosed)
        {
            if (door.IsClosed() && ++closed >= mMinimumDoorsClosed)
                return true;
        }
        return false;
    }
}
