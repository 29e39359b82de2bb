using Raylib_cs;

namespace NightShift.Engine;

/// <summary>A texture's copy on the graphics card.</summary>
internal sealed unsafe class GpuTexture(Texture source)
{
    private PictureReading? mReading;
    private TextureRoom? mRoom;
    private bool mIsUnreadable;
    private byte[] mScratch = [];
    private int mVersion = -1;
    private int mWidth;
    private int mHeight;

    internal Texture Source => source;

    /// <summary>0 while there is no picture.</summary>
    internal uint Id { get; private set; }

    /// <summary>The frame buffer of a picture that a camera draws.</summary>
    internal uint Buffer { get; private set; }

    /// <summary>When it was last drawn or asked for, and in which scene.</summary>
    internal (double Seconds, int Scene) LastWanted { get; set; }

    internal long Bytes => Id == 0 ? 0 : source.Bytes;

    /// <summary>Its file is being read, or will be soon.</summary>
    internal bool IsComing { get; private set; }

    internal bool HasArrived => mReading is { IsOver: true };

    /// <summary>Notes that the file is to be read. False when there is no need.</summary>
    internal bool Order()
    {
        if (Id != 0 || IsComing || mIsUnreadable || source.File is null)
            return false;
        return IsComing = true;
    }

    /// <summary>In the background, if it was ordered.</summary>
    internal void StartReading()
    {
        if (IsComing)
            mReading ??= new PictureReading(source);
    }

    /// <summary>On the window's thread: brings the copy up to date, and for that finishes the reading.</summary>
    internal void Refresh()
    {
        if (IsComing)
        {
            Take(mReading ?? new PictureReading(source));
            (mReading, IsComing) = (null, false);
        }
        else if (source is RenderTexture)
        {
            if (Id == 0)
                CreateTarget();
        }
        else if (mVersion != source.Version && !source.Pixels.IsEmpty && HasRoom())
        {
            Send();
        }
    }

    internal void Free()
    {
        mReading?.Dispose();
        (mReading, IsComing) = (null, false);
        mRoom?.Dispose();
        if (Buffer != 0)
            Rlgl.UnloadFramebuffer(Buffer);
        if (Id != 0)
            Rlgl.UnloadTexture(Id);
        Id = Buffer = 0;
    }

    /// <summary>A film rather begins a picture later than holds everything up; in a rehearsal no clock has a say.</summary>
    private bool HasRoom()
    {
        if (Id != 0 || source is not LiveTexture || !Time.HasWindow)
            return true;
        if (mRoom is null)
            ThreadPool.QueueUserWorkItem(static room => room.Touch(), mRoom = new TextureRoom(source), preferLocal: false);
        if (!mRoom.IsTouched)
            return false;
        mRoom.Dispose();
        return true;
    }

    private void Take(PictureReading reading)
    {
        using (reading)
            Id = reading.Send();
        if (Id == 0)
        {
            Log.Error($"{source.File!.Path} cannot be read");
            mIsUnreadable = true;
            return;
        }
        SetSampling(source.IsSmooth ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_NEAREST);
        // Rather a little too sharp than soft, and neighbours on a page shine through less.
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIPMAP_BIAS_RATIO, -50);
    }

    private void Send()
    {
        mVersion = source.Version;
        var pixels = source.Pixels;
        if (!source.IsPremultiplied)
        {
            if (mScratch.Length != pixels.Length)
                mScratch = new byte[pixels.Length];
            pixels.CopyTo(mScratch);
            Picture.Premultiply(mScratch);
            pixels = mScratch;
        }
        fixed (byte* data = pixels)
        {
            if (Id != 0 && (mWidth, mHeight) == (source.Width, source.Height))
            {
                Rlgl.UpdateTexture(Id, 0, 0, mWidth, mHeight, PixelFormat.UncompressedR8G8B8A8, data);
                return;
            }
            if (Id != 0)
                Rlgl.UnloadTexture(Id);
            (mWidth, mHeight) = (source.Width, source.Height);
            Id = Rlgl.LoadTexture(data, mWidth, mHeight, PixelFormat.UncompressedR8G8B8A8, 1);
        }
        SetSampling(source.IsSmooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST);
    }

    private void CreateTarget()
    {
        (mWidth, mHeight) = (source.Width, source.Height);
        Id = Rlgl.LoadTexture(null, mWidth, mHeight, PixelFormat.UncompressedR8G8B8A8, 1);
        SetSampling(Rlgl.TEXTURE_FILTER_LINEAR);
        Buffer = Rlgl.LoadFramebuffer();
        Rlgl.EnableFramebuffer(Buffer);
        Rlgl.FramebufferAttach(Buffer, Id, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        Rlgl.DisableFramebuffer();
    }

    private void SetSampling(int smaller)
    {
        var wrap = source.Repeats ? Rlgl.TEXTURE_WRAP_REPEAT : Rlgl.TEXTURE_WRAP_CLAMP;
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_S, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_WRAP_T, wrap);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, smaller);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, source.IsSmooth ? Rlgl.TEXTURE_FILTER_LINEAR : Rlgl.TEXTURE_FILTER_NEAREST);
    }
}
