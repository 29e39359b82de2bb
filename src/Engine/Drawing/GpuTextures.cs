namespace NightShift.Engine;

/// <summary>All pictures on the graphics card. What is not used for a while makes room.</summary>
internal sealed class GpuTextures : IDisposable
{
    private const long Budget = 512L << 20;
    private const double SecondsKept = 30;
    private const int MostTakenWhileBusy = 8;

    private readonly Dictionary<Texture, GpuTexture> mAll = [];
    private double mLastSweep;

    internal GpuTextures() => TextureFiles.Wanted += Prepare;

    /// <summary>0 while the picture is still being read: then nothing is drawn with it.</summary>
    internal uint Find(Texture texture)
    {
        var found = Get(texture);
        found.LastUsed = Time.Real;
        found.Refresh();
        return found.Id;
    }

    internal uint FindBuffer(RenderTexture target)
    {
        Find(target);
        return Get(target).Buffer;
    }

    /// <summary>
    /// Once a picture: takes in a few that have been read, so that many at once do not hold up the game, and drops old ones.
    /// </summary>
    internal void Tidy()
    {
        var (taken, coming) = (0, 0);
        var most = App.IsBusy?.Invoke() == true ? MostTakenWhileBusy : 1;
        foreach (var copy in mAll.Values)
        {
            if (!copy.IsComing)
                continue;
            if (taken < most && copy.HasArrived)
            {
                copy.Refresh();
                taken++;
            }
            coming += copy.IsComing ? 1 : 0;
        }
        TextureFiles.AreComing = coming > 0;
        DropOld();
    }

    private void DropOld()
    {
        if (Time.Real - mLastSweep < 1)
            return;
        mLastSweep = Time.Real;
        var bytes = mAll.Values.Sum(t => t.Bytes);
        foreach (var (texture, copy) in mAll.Where(t => t.Value.CanComeAgain && !t.Value.IsComing && t.Value.LastUsed < Time.Real - SecondsKept)
            .OrderBy(t => t.Value.LastUsed).ToArray())
        {
            // Pictures made in code come back at once when they are wanted; files take a moment, so they stay while there is room.
            if (texture.File is not null && bytes < Budget)
                continue;
            bytes -= copy.Bytes;
            copy.Free();
            mAll.Remove(texture);
        }
    }

    public void Dispose()
    {
        TextureFiles.Wanted -= Prepare;
        TextureFiles.AreComing = false;
        foreach (var texture in mAll.Values)
            texture.Free();
        mAll.Clear();
    }

    private void Prepare(Texture texture)
    {
        var copy = Get(texture);
        copy.LastUsed = Time.Real;
        copy.Prepare();
        TextureFiles.AreComing |= copy.IsComing;
    }

    private GpuTexture Get(Texture texture)
    {
        if (!mAll.TryGetValue(texture, out var copy))
            mAll[texture] = copy = new GpuTexture(texture);
        return copy;
    }
}
