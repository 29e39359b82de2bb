using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>A picture on its way from its file. Another thread reads it, unless it is needed before that one has begun.</summary>
internal sealed unsafe class PictureReading : IDisposable
{
    private readonly Lock mGate = new();
    private readonly PictureFile mFile;
    private readonly Picture mPicture;
    private volatile bool mIsOver;
    private bool mIsGood;

    // The driver needs as much memory again, and the first touch of fresh memory is most of what a texture costs. So the
    // reading thread touches this block, and it is freed just before the driver asks.
    private readonly nuint mRoomSize;
    private void* mRoom;

    internal PictureReading(Texture texture)
    {
        mFile = texture.File!;
        mPicture = new Picture(texture.Width, texture.Height, withCopies: texture.IsSmooth);
        mRoomSize = (nuint)(texture.Bytes * 17 / 16);
        mRoom = NativeMemory.Alloc(mRoomSize);
        ThreadPool.QueueUserWorkItem(static reading => reading.Read(), this, preferLocal: false);
    }

    internal bool IsOver => mIsOver;

    /// <summary>Finishes it now, and answers the new texture; 0 when the file cannot be read.</summary>
    internal uint Send()
    {
        Read();
        FreeRoom();
        return mIsGood ? OpenGl.CreateTexture(mPicture) : 0;
    }

    public void Dispose()
    {
        lock (mGate)
        {
            mIsOver = true;
            FreeRoom();
            mPicture.Dispose();
        }
    }

    private void Read()
    {
        lock (mGate)
        {
            if (mIsOver)
                return;
            mIsGood = mPicture.Read(mFile);
            NativeMemory.Clear(mRoom, mRoomSize);
            mIsOver = true;
        }
    }

    private void FreeRoom()
    {
        NativeMemory.Free(mRoom);
        mRoom = null;
    }
}
