using Raylib_cs;

namespace NightShift.Engine;

/// <summary>A texture's copy on the graphics card.</summary>
internal sealed unsafe class GpuTexture(Texture source)
{
    private Task<Picture?>? mReading;
    private byte[] mScratch = [];
    private int mVersion = -1;
    private int mWidth;
    private int mHeight;

    /// <summary>0 until the picture has come.</summary>
    internal uint Id { get; private set; }

    /// <summary>The frame buffer of a picture that a camera draws.</summary>
    internal uint Buffer { get; private set; }

    internal double LastUsed { get; set; }

    internal long Bytes => Id == 0 ? 0 : (long)mWidth * mHeight * 4;

    internal bool IsComing => mReading is not null;

    internal bool HasArrived => mReading is { IsCompleted: true };

    internal bool CanComeAgain => source is not RenderTexture;

    /// <summary>Starts to read the file in the background, if there is one.</summary>
    internal void Prepare()
    {
        if (Id == 0 && mReading is null && source.File is { } file)
            mReading = Picture.Read(file, withCopies: source.IsSmooth);
    }

    /// <summary>On the window's thread: brings the copy up to date as far as the content is there.</summary>
    internal void Refresh()
    {
        if (source is RenderTexture)
        {
            if (Id == 0)
                CreateTarget();
        }
        else if (source.File is null)
        {
            if (mVersion != source.Version && !source.Pixels.IsEmpty)
                Send();
        }
        else if (mReading is { IsCompleted: true })
        {
            Take(mReading.Result);
            mReading = null;
        }
        else
        {
            Prepare();
        }
    }

    internal void Free()
    {
        mReading?.ContinueWith(reading => reading.Result?.Dispose(), TaskScheduler.Default);
        mReading = null;
        if (Buffer != 0)
            Rlgl.UnloadFramebuffer(Buffer);
        if (Id != 0)
            Rlgl.UnloadTexture(Id);
        Id = Buffer = 0;
        mVersion = -1;
    }

    private void Take(Picture? picture)
    {
        if (picture is null)
        {
            Log.Error($"{source.Name} cannot be read");
            Id = Rlgl.GetTextureIdDefault();
            return;
        }
        (mWidth, mHeight) = (picture.Width, picture.Height);
        Id = Rlgl.LoadTexture(picture.Pixels, mWidth, mHeight, PixelFormat.UncompressedR8G8B8A8, picture.Levels);
        picture.Dispose();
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
