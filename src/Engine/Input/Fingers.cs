using System.Numerics;

namespace NightShift.Engine;

/// <summary>
/// Turns what happened to the fingers between two frames into phases, so that no press and no release is ever lost:
/// a tap shorter than a frame begins in one frame and ends in the next.
/// </summary>
internal sealed class Fingers
{
    internal const int Count = 5;

    private readonly Finger[] mFingers = [new(), new(), new(), new(), new()];
    private readonly List<Touch> mTouches = new(Count);

    internal IReadOnlyList<Touch> Touches => mTouches;

    internal void Press(int finger, Vector2 position) => Add(finger, new(Change.Press, position));

    internal void Move(int finger, Vector2 position) => Add(finger, new(Change.Move, position));

    internal void Release(int finger, Vector2 position) => Add(finger, new(Change.Release, position));

    /// <summary>Takes every finger away without an end to what it did.</summary>
    internal void CancelAll()
    {
        for (var i = 0; i < Count; i++)
        {
            if (IsHeld(i))
                Add(i, new(Change.Cancel, mFingers[i].LastKnown));
        }
    }

    /// <summary>Down, counting what has not been told to the game yet.</summary>
    internal bool IsHeld(int finger) => mFingers[finger].WillBeDown;

    internal void Advance()
    {
        mTouches.Clear();
        for (var i = 0; i < Count; i++)
        {
            if (mFingers[i].Advance() is { } phase)
                mTouches.Add(new Touch(i, mFingers[i].Position, mFingers[i].Position - mFingers[i].Before, phase));
        }
    }

    internal void Reset()
    {
        mTouches.Clear();
        for (var i = 0; i < Count; i++)
            mFingers[i] = new();
    }

    private void Add(int finger, Event change)
    {
        if (finger is >= 0 and < Count)
            mFingers[finger].Add(change);
    }

    private enum Change { Press, Move, Release, Cancel }

    private readonly record struct Event(Change Change, Vector2 Position);

    private sealed class Finger
    {
        private readonly Queue<Event> mWaiting = new();
        private bool mIsDown;

        internal Vector2 Position { get; private set; }

        internal Vector2 Before { get; private set; }

        internal Vector2 LastKnown { get; private set; }

        internal bool WillBeDown { get; private set; }

        internal void Add(Event change)
        {
            // Moves and releases of a finger that is not down come from a press before the window had the focus.
            if (change.Change == Change.Press == WillBeDown)
                return;
            LastKnown = change.Position;
            if (change.Change != Change.Move)
                WillBeDown = change.Change == Change.Press;
            mWaiting.Enqueue(change);
        }

        /// <summary>One phase a frame at most; the rest waits for the next.</summary>
        internal TouchPhase? Advance()
        {
            Before = Position;
            if (!mIsDown)
            {
                if (!mWaiting.TryDequeue(out var press))
                    return null;
                mIsDown = true;
                Position = Before = press.Position;
                return TouchPhase.Began;
            }
            while (mWaiting.TryDequeue(out var change))
            {
                Position = change.Position;
                if (change.Change is not (Change.Release or Change.Cancel))
                    continue;
                mIsDown = false;
                return change.Change == Change.Cancel ? TouchPhase.Cancelled : TouchPhase.Ended;
            }
            return Position == Before ? TouchPhase.Stationary : TouchPhase.Moved;
        }
    }
}
