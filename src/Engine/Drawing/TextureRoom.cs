using System.Runtime.InteropServices;

namespace NightShift.Engine;

/// <summary>
/// The first touch of fresh memory is most of what a new texture costs a driver that draws by software. So another thread
/// touches a block of that size, which is freed just before the driver asks for one.
/// </summary>
internal sealed unsafe class TextureRoom : IDisposable
{
    private readonly Lock mGate = new();
    private readonly nuint mSize;
    private void* mBlock;
    private volatile bool mIsTouched;

    /// <summary>On the thread that will make the texture, which may have a heap of its own.</summary>
    internal TextureRoom(Texture texture)
    {
        mSize = (nuint)(texture.Bytes * 17 / 16);
        mBlock = NativeHeap.Allocate(mSize);
    }

    internal bool IsTouched => mIsTouched;

    /// <summary>On any thread.</summary>
    internal void Touch()
    {
        lock (mGate)
        {
            if (mBlock is not null)
                NativeMemory.Clear(mBlock, mSize);
            mIsTouched = true;
        }
    }

    public void Dispose()
    {
        lock (mGate)
        {
            NativeMemory.Free(mBlock);
            mBlock = null;
        }
    }
}
