/*
 * Chains animations of several child sprites into named sequences. Sequences is parsed into a
 * list, Play or PlayReversed picks an entry, and ShowStep activates the part that has the step's
 * animation and starts it. AdvanceAll then calls Step, which moves that part on and, once it has
 * stopped, goes to the next step or calls Completed. Parts are marked so that
 * AtlasSprite.AdvanceAll leaves them alone; their time comes from here. The current sequence,
 * step, part and direction are shared state that ShowStep and Start keep in line.
 */
namespace NightShift.Engine;

/// <summary>
/// Plays sequences made of the animations of its parts: the sprites on its object's direct children.
/// Only the part that plays is active.
/// </summary>
public sealed class CompositeSprite : Component, IAnimated
{
    private static readonly List<CompositeSprite> sAll = [];

    /// <summary>
    /// Filled at the first use of Parts, so read it through that property.
    /// </summary>
    private readonly List<AtlasSprite> mParts = [];
    private List<CompositeAnimation> mAnimations = [];
    private CompositeAnimation? mCurrent;
    /// <summary>
    /// Null when no part has the animation of the current step.
    /// </summary>
    private AtlasSprite? mPart;
    private int mStep;
    private bool mIsReversed;
    /// <summary>
    /// Stays true between two steps, when the part itself has already stopped.
    /// </summary>
    private bool mIsPlaying;
    private bool mIsHidden;

    /// <summary>"Walk=Lift,Swing,Land; Idle=Breathe": each name with the part animations it plays in turn.</summary>
    public string Sequences
    {
        get => string.Join("; ", mAnimations.Select(a => $"{a.Name}={string.Join(',', a.Parts)}"));
        // An entry without "=" serves as both name and part: "Idle" plays the part animation Idle.
        // Splitting yields at least one part, so a sequence always has a step 0. The index is the
        // place in the list, which NextName counts on.
        set => mAnimations = value.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(entry => entry.Split('='))
            .Select((pair, index) => new CompositeAnimation(pair[0].Trim(), index, pair[^1].Split(',', StringSplitOptions.TrimEntries)))
            .ToList();
    }

    public int DefaultAnimation { get; set; }

    public bool PlaysOnStart { get; set; }

    public bool IsPaused { get; private set; }

    public Action<CompositeSprite>? Completed { get; set; }

    /// <summary>It plays on, but no part is active.</summary>
    public bool IsHidden
    {
        get => mIsHidden;
        set
        {
            mIsHidden = value;
            ShowPlayingPart();
        }
    }

    public string CurrentName => mCurrent?.Name ?? "";

    /// <summary>
    /// Wraps around: after the last sequence comes the first.
    /// </summary>
    public string? NextName => mCurrent is null ? null : mAnimations[(mCurrent.Index + 1) % mAnimations.Count].Name;

    /// <summary>Counted over the whole sequence.</summary>
    public int Frame => mCurrent is null ? 0 : FramesBefore(mCurrent, mStep) + (mPart?.Frame ?? 0);

    public CompositeAnimation? Find(string name)
    {
        foreach (var animation in mAnimations)
        {
            if (animation.Name == name)
                return animation;
        }
        return null;
    }

    public CompositeAnimation? FindByPrefix(string text) =>
        mAnimations.Find(a => a.Name.StartsWith(text, StringComparison.Ordinal));

    public bool Has(string name) => Find(name) is not null;

    public bool HasStartingWith(string text) => FindByPrefix(text) is not null;

    public int FrameCountOf(string name) => Find(name) is { } animation ? FramesBefore(animation, animation.Parts.Count) : 0;

    public float DurationOf(string name) => Find(name)?.Parts.Sum(step => PartOf(step)?.DurationOf(step) ?? 0) ?? 0;

    /// <summary>All steps of the sequence get the same speed.</summary>
    public void SetDuration(string name, float seconds)
    {
        var frames = FrameCountOf(name);
        // Each step gets time by its share of the frames: of 12 frames in 2 seconds, a step of 3
        // gets 0.5 seconds, thus 6 frames per second like the rest.
        foreach (var step in Find(name)?.Parts ?? [])
            PartOf(step)?.SetDuration(step, seconds * FramesOfPart(step) / frames);
    }

    public bool Play(string name, bool mirrorX = false, bool mirrorY = false)
    {
        if (Find(name) is not { } animation)
            return false;
        IsPaused = false;
        // A sequence already running forward goes on; only its pause and mirroring change.
        if (mCurrent != animation || !mIsPlaying || mIsReversed)
            Start(animation, reversed: false);
        // Reaches all parts, so that later steps, which keep their part's own mirroring, show it
        // too.
        SetMirroring(mirrorX, mirrorY);
        return true;
    }

    public bool PlayReversed(string name, bool mirrorX = false, bool mirrorY = false)
    {
        if (Find(name) is not { } animation)
            return false;
        IsPaused = false;
        Start(animation, reversed: true);
        SetMirroring(mirrorX, mirrorY);
        return true;
    }

    /// <summary>Always from the start, and not mirrored.</summary>
    public void Play(int index)
    {
        if (index >= 0 && index < mAnimations.Count)
        {
            // Without this, Play by name would let the same sequence run on instead of starting it
            // again.
            Stop();
            Play(mAnimations[index].Name);
        }
    }

    public void Stop() => mIsPlaying = IsPaused = false;

    public void Pause() => IsPaused = true;

    public void Unpause() => IsPaused = false;

    /// <summary>Shows a frame counted over the whole sequence.</summary>
    public void SetFrame(int frame)
    {
        if (mCurrent is null || frame < 0)
            return;
        // With parts of 4 and 6 frames, frame 5 is frame 1 of the second step. A number past the
        // end changes nothing.
        for (var i = 0; i < mCurrent.Parts.Count; i++)
        {
            var count = FramesOfPart(mCurrent.Parts[i]);
            if (frame < count)
            {
                // Comes first because it restarts the part, which would undo the frame set below.
                ShowStep(i);
                mPart?.SetFrame(frame);
                return;
            }
            frame -= count;
        }
    }

    public void SetMirroring(bool mirrorX, bool mirrorY)
    {
        foreach (var part in Parts)
            part.SetMirroring(mirrorX, mirrorY);
    }

    public void SetFrameShown(Action<AtlasSprite, int>? callback)
    {
        foreach (var part in Parts)
            part.FrameShown = callback;
    }

    public void Step(float seconds)
    {
        if (!mIsPlaying || mCurrent is null)
            return;
        mPart?.Step(seconds);
        // An animation that loops doesn't stop by itself, so the sequence stays at such a step.
        if (mPart is { IsPlaying: true })
            return;
        var next = mStep + (mIsReversed ? -1 : 1);
        if (next >= 0 && next < mCurrent.Parts.Count)
        {
            // Read before ShowStep, which resets the part's time. At 10 frames per second, a step
            // of 0.1 that needed only 0.04 to end leaves 0.06 for the next part. A step without a
            // part passes on all its time.
            var secondsLeft = mPart?.SecondsPastEnd ?? seconds;
            ShowStep(next);
            Step(secondsLeft);
            return;
        }
        // Cleared before the call, so that Completed can start another sequence.
        mIsPlaying = false;
        Completed?.Invoke(this);
    }

    protected internal override void OnCreated()
    {
        sAll.Add(this);
        if (PlaysOnStart)
            Play(DefaultAnimation);
    }

    protected internal override void OnDestroyed() => sAll.Remove(this);

    internal static void AdvanceAll(float seconds)
    {
        // Sprites that join during the round wait for the next one; the second test keeps the
        // index valid when a callback destroys some.
        for (int i = 0, count = sAll.Count; i < count && i < sAll.Count; i++)
        {
            if (!sAll[i].IsPaused && sAll[i].Owner.ActiveInHierarchy)
                sAll[i].Step(seconds);
        }
    }

    /// <summary>In the order of the children.</summary>
    public IReadOnlyList<AtlasSprite> Parts
    {
        get
        {
            // Once a part is found the children aren't searched again, so those added later don't
            // join.
            if (mParts.Count == 0)
            {
                foreach (var child in Owner.Children)
                {
                    if (child.GetComponent<AtlasSprite>() is { } part)
                    {
                        part.IsPart = true;
                        mParts.Add(part);
                    }
                }
            }
            return mParts;
        }
    }

    private int FramesOfPart(string name) => PartOf(name)?.FrameCountOf(name) ?? 0;

    private int FramesBefore(CompositeAnimation animation, int step)
    {
        var frames = 0;
        for (var i = 0; i < step; i++)
            frames += FramesOfPart(animation.Parts[i]);
        return frames;
    }

    private AtlasSprite? PartOf(string name)
    {
        // When several parts have the name, the first child wins.
        for (var i = 0; i < Parts.Count; i++)
        {
            if (Parts[i].Has(name))
                return Parts[i];
        }
        return null;
    }

    private void ShowPlayingPart()
    {
        foreach (var part in Parts)
            part.Owner.SetActive(part == mPart && !mIsHidden);
    }

    private void Start(CompositeAnimation animation, bool reversed)
    {
        mCurrent = animation;
        mIsReversed = reversed;
        mIsPlaying = true;
        // Needs the direction set above, as ShowStep plays the part by it.
        ShowStep(reversed ? animation.Parts.Count - 1 : 0);
    }

    private void ShowStep(int step)
    {
        mStep = step;
        var name = mCurrent!.Parts[step];
        mPart = PartOf(name);
        ShowPlayingPart();
        if (mPart is null)
            return;
        // Makes Play begin at the first frame even if the part is already running this animation.
        mPart.Stop();
        // Passes the part's own mirroring, since the defaults would switch it off.
        if (mIsReversed)
            mPart.PlayReversed(name, mPart.IsMirroredX, mPart.IsMirroredY);
        else
            mPart.Play(name, mPart.IsMirroredX, mPart.IsMirroredY);
    }
}
