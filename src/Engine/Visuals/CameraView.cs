namespace NightShift.Engine;

/// <summary>What a camera sees, from far to near.</summary>
internal sealed class CameraView
{
    private static readonly Comparison<Entry> sFarToNear = FarToNear;

    private Entry[] mEntries = new Entry[1024];

    internal int Count { get; private set; }

    internal Renderer this[int index] => mEntries[index].Renderer;

    /// <summary>
    /// Larger z is farther. At the same depth the one further right lies in front, then the younger one.
    /// </summary>
    internal void Collect(Camera camera)
    {
        Count = 0;
        var view = new Bounds(new(-1, -1, 0), new(1, 1, 1));
        var toView = camera.View;
        var all = Renderer.All;
        for (var i = 0; i < all.Count; i++)
        {
            var renderer = all[i];
            if (renderer.Owner is not { } owner || !renderer.IsAlive || (camera.CullingMask & 1 << owner.Layer) == 0)
                continue;
            if (!renderer.IsInvisible && renderer.Bounds.Transformed(toView).Overlaps(view))
                Add(new Entry(renderer, renderer.SortDepth, owner.Transform.World.M41));
        }
        mEntries.AsSpan(0, Count).Sort(sFarToNear);
    }

    internal void Draw(DrawList list)
    {
        list.Clear();
        for (var i = 0; i < Count; i++)
            list.Add(mEntries[i].Renderer);
        list.Finish();
    }

    private void Add(Entry entry)
    {
        if (Count == mEntries.Length)
            Array.Resize(ref mEntries, Count * 2);
        mEntries[Count++] = entry;
    }

    private static int FarToNear(Entry a, Entry b)
    {
        if (a.Depth != b.Depth)
            return a.Depth > b.Depth ? -1 : 1;
        if (a.X != b.X)
            return a.X < b.X ? -1 : 1;
        return a.Renderer.Id.CompareTo(b.Renderer.Id);
    }

    private readonly record struct Entry(Renderer Renderer, float Depth, float X);
}
