namespace NightShift.Engine;

/// <summary>What a camera sees, from far to near.</summary>
internal sealed class CameraView
{
    private static readonly Comparison<Renderer> sByAge = static (a, b) => a.Id.CompareTo(b.Id);

    private Renderer[] mRenderers = new Renderer[1024];

    /// <summary>Depth and place of each in one number, which sorts faster than two that have to be compared.</summary>
    private ulong[] mKeys = new ulong[1024];

    internal int Count { get; private set; }

    internal Renderer this[int index] => mRenderers[index];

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
                Add(renderer, (ulong)~Ascending(renderer.SortDepth) << 32 | Ascending(owner.Transform.World.M41));
        }
        mKeys.AsSpan(0, Count).Sort(mRenderers.AsSpan(0, Count));
        SortTwinsByAge();
    }

    internal void Draw(DrawList list)
    {
        list.Clear();
        for (var i = 0; i < Count; i++)
            list.Add(mRenderers[i]);
        list.Finish();
    }

    private void Add(Renderer renderer, ulong key)
    {
        if (Count == mKeys.Length)
        {
            Array.Resize(ref mRenderers, Count * 2);
            Array.Resize(ref mKeys, Count * 2);
        }
        (mRenderers[Count], mKeys[Count]) = (renderer, key);
        Count++;
    }

    private void SortTwinsByAge()
    {
        for (int start = 0, end; start < Count; start = end)
        {
            for (end = start + 1; end < Count && mKeys[end] == mKeys[start];)
                end++;
            if (end - start > 1)
                mRenderers.AsSpan(start, end - start).Sort(sByAge);
        }
    }

    /// <summary>The bits of a number, so that they rise with it.</summary>
    private static uint Ascending(float value)
    {
        // Both zeros are the same place.
        var bits = BitConverter.SingleToUInt32Bits(value + 0f);
        return (bits & 1u << 31) != 0 ? ~bits : bits | 1u << 31;
    }
}
