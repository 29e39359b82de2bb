namespace NightShift.Engine;

/// <summary>A picture on its way from its file. Another thread reads it, unless it is needed before that one has begun.</summary>
internal sealed class PictureReading : IDisposable
{
    private readonly Lock mGate = new();
    private readonly PictureFile mFile;
    private readonly Picture mPicture;
    private readonly TextureRoom mRoom;
    private volatile bool mIsOver;
    private bool mIsGood;

    internal PictureReading(Texture texture)
    {
        mFile = texture.File!;
        mPicture = new Picture(texture.Width, texture.Height, withCopies: texture.IsSmooth);
        mRoom = new TextureRoom(texture);
        PictureReaders.Add(this);
    }

    internal bool IsOver => mIsOver;

    /// <summary>Finishes it now, and answers the new texture; 0 when the file cannot be read.</summary>
    internal uint Send()
    {
        Read();
        mRoom.Dispose();
        return mIsGood ? OpenGl.CreateTexture(mPicture) : 0;
    }

    public void Dispose()
    {
        lock (mGate)
        {
            mIsOver = true;
            mRoom.Dispose();
            mPicture.Dispose();
        }
    }

    /// <summary>On any thread; only the first call does it.</summary>
    internal void Read()
    {
        lock (mGate)
        {
            if (mIsOver)
                return;
            mIsGood = mPicture.Read(mFile);
            mRoom.Touch();
            mIsOver = true;
        }
    }
}
