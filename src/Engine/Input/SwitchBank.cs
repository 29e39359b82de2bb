/*
 * Press and Release note input as it comes in, and Advance turns it into the state that the
 * queries read, so a change shows only after the next Advance. Indexes out of range are ignored
 * and read as false.
 */
namespace NightShift.Engine;

/// <summary>Keys or buttons. One that goes down and up within a frame still counts as pressed, then as released.</summary>
internal sealed class SwitchBank(int count)
{
    private readonly bool[] mHeld = new bool[count];
    private readonly bool[] mTapped = new bool[count];
    private readonly bool[] mDown = new bool[count];
    private readonly bool[] mBefore = new bool[count];

    internal bool IsAnyDown => Array.IndexOf(mDown, true) >= 0;

    internal bool IsDown(int index) => IsKnown(index) && mDown[index];

    internal bool WasPressed(int index) => IsKnown(index) && mDown[index] && !mBefore[index];

    internal bool WasReleased(int index) => IsKnown(index) && !mDown[index] && mBefore[index];

    internal void Press(int index)
    {
        if (IsKnown(index))
            mHeld[index] = mTapped[index] = true;
    }

    internal void Release(int index)
    {
        if (IsKnown(index))
            mHeld[index] = false;
    }

    /// <summary>
    /// Taps are kept, so a key pressed since the last Advance is still down for one frame.
    /// </summary>
    internal void ReleaseAll() => Array.Clear(mHeld);

    internal void Advance()
    {
        // Must come before the new state is worked out, as WasPressed and WasReleased compare the
        // two.
        mDown.CopyTo(mBefore, 0);
        for (var i = 0; i < mDown.Length; i++)
            mDown[i] = mHeld[i] || mTapped[i];
        Array.Clear(mTapped);
    }

    internal void Reset()
    {
        Array.Clear(mHeld);
        Array.Clear(mTapped);
        Array.Clear(mDown);
        Array.Clear(mBefore);
    }

    private bool IsKnown(int index) => index >= 0 && index < mHeld.Length;
}
