namespace NightShift.Game;

/// <summary>Components in the order they came, each at most once. Walk it by index: it may grow meanwhile.</summary>
public sealed class ComponentSet
{
    private readonly List<BasicComponent> mOrder = [];
    private readonly HashSet<BasicComponent> mMembers = [];

    public int Count => mOrder.Count;

    public BasicComponent this[int index] => mOrder[index];

    public bool Contains(BasicComponent component) => mMembers.Contains(component);

    public bool Add(BasicComponent component)
    {
        if (!mMembers.Add(component))
            return false;
        mOrder.Add(component);
        return true;
    }

    public void Remove(BasicComponent component)
    {
        if (mMembers.Remove(component))
            mOrder.Remove(component);
    }

    /// <summary>
    /// Applies the changes queued in <paramref name="pending"/>. What leaves is taken out in one pass:
    /// a reset queues every component of a level.
    /// </summary>
    public void Apply(ComponentSet pending)
    {
        var hasLeavers = false;
        foreach (var component in pending.mOrder)
        {
            if (component.NeedsToAdd() && !component.IsDestroyed)
                Add(component);
            else
                hasLeavers |= mMembers.Remove(component);
        }
        if (!hasLeavers)
            return;
        var kept = 0;
        for (var i = 0; i < mOrder.Count; i++)
        {
            if (mMembers.Contains(mOrder[i]))
                mOrder[kept++] = mOrder[i];
        }
        mOrder.RemoveRange(kept, mOrder.Count - kept);
    }

    public void AddAll(ComponentSet others)
    {
        foreach (var component in others.mOrder)
            Add(component);
    }

    public void Clear()
    {
        mOrder.Clear();
        mMembers.Clear();
    }
}
