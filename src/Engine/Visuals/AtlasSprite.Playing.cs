namespace NightShift.Engine;

public sealed partial class AtlasSprite
{
    /// <summary>Those that may be running: a sprite joins when it starts or wakes, and leaves when its turn finds it idle.</summary>
    private static readonly Roster<AtlasSprite> sRunning = new();

    private Run mRun;
    private float mFrameTime;
    private int mPlays;
    private bool mIsFrameNew;

    private enum Run { Stopped, Forward, Backward }

    /// <summary>Called once when an animation that does not loop has shown its last frame to the end.</summary>
    public Action<AtlasSprite>? Completed { get; set; }

    /// <summary>Called with the number of each frame that comes up.</summary>
    public Action<AtlasSprite, int>? FrameShown { get; set; }

    /// <summary>Has not come to its end; also true while paused.</summary>
    public bool IsPlaying => mRun != Run.Stopped;

    public bool IsPaused { get; private set; }

    private bool IsRunning => IsPlaying && !IsDestroyed && Owner is { ActiveInHierarchy: true };

    /// <summary>
    /// Mirrors at once and plays from the first frame. An animation that already runs goes on undisturbed.
    /// False when there is none of that name.
    /// </summary>
    public bool Play(string name, bool mirrorX = false, bool mirrorY = false)
    {
        if (Find(name) is not { } animation)
            return false;
        (IsMirroredX, IsMirroredY) = (mirrorX, mirrorY);
        IsPaused = false;
        if (!ReferenceEquals(animation, Current) || mRun != Run.Forward)
            Start(animation, Run.Forward, 0);
        return true;
    }

    /// <summary>Mirrors at once and plays from the last frame to the first, always from the start.</summary>
    public bool PlayReversed(string name, bool mirrorX = false, bool mirrorY = false)
    {
        if (Find(name) is not { } animation)
            return false;
        (IsMirroredX, IsMirroredY) = (mirrorX, mirrorY);
        IsPaused = false;
        Start(animation, Run.Backward, animation.FrameCount - 1);
        return true;
    }

    /// <summary>Ends without a call to <see cref="Completed"/>; the frame stays.</summary>
    public void Stop()
    {
        mRun = Run.Stopped;
        IsPaused = false;
        mPlays++;
    }

    public void Pause() => IsPaused = true;

    public void Unpause() => IsPaused = false;

    /// <summary>Shows a frame of the current animation, which then runs on from there if it was running.</summary>
    public void SetFrame(int frame)
    {
        if (Current is not { } current || frame < 0 || frame >= current.FrameCount)
            return;
        current.Frame = frame;
        mFrameTime = 0;
    }

    /// <summary>Moves on by that many seconds at once, paused or not, with all calls that are due.</summary>
    public void Step(float seconds)
    {
        if (mRun == Run.Stopped || Current is not { FrameCount: > 0 } current)
            return;
        var play = mPlays;
        if (mIsFrameNew && !Show(current, current.Frame, play))
            return;
        if (current.FramesPerSecond <= 0)
            return;
        mFrameTime += seconds * current.FramesPerSecond;
        while (mFrameTime >= 1)
        {
            mFrameTime -= 1;
            var next = current.Frame + (mRun == Run.Forward ? 1 : -1);
            if (next < 0 || next >= current.FrameCount)
            {
                if (!current.Source.Loops)
                {
                    mRun = Run.Stopped;
                    Completed?.Invoke(this);
                    return;
                }
                next = next < 0 ? current.FrameCount - 1 : 0;
            }
            if (!Show(current, next, play))
                return;
        }
    }

    internal static void AdvanceAll(float seconds)
    {
        sRunning.BeginRound();
        while (sRunning.Next() is { } sprite)
        {
            if (!sprite.IsRunning)
                sRunning.Set(sprite, false);
            else if (!sprite.IsPaused && !sprite.IsPart)
                sprite.Step(seconds);
        }
    }

    protected internal override void OnAliveChanged()
    {
        base.OnAliveChanged();
        sRunning.Set(this, IsRunning);
    }

    private void Start(SpriteAnimation animation, Run run, int frame)
    {
        Current = animation;
        mRun = run;
        mFrameTime = 0;
        mPlays++;
        mIsFrameNew = true;
        animation.Frame = Math.Max(0, frame);
        sRunning.Set(this, IsRunning);
    }

    // False when the callback started or stopped something: the step that led here is then over.
    private bool Show(SpriteAnimation animation, int frame, int play)
    {
        animation.Frame = frame;
        mIsFrameNew = false;
        FrameShown?.Invoke(this, frame);
        return play == mPlays && !IsDestroyed;
    }
}
