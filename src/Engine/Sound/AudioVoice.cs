/*
 * Plays one clip from a moving position into a pair of output buffers, block by block. After Reset
 * come the settings and then StartAt, which needs the loop to be known. Each block goes through
 * Mix, or through Skip when it is not to be heard; both ask FramesToPlay how much is due, move
 * fade and position, and let EndFade act on a fade that is over. On a sounding voice, Hold,
 * FadeOut and Release only set a goal, so their effect comes with later blocks.
 */
namespace NightShift.Engine;

/// <summary>One sounding clip. Every member is used with the sound engine's gate held.</summary>
internal sealed class AudioVoice
{
    // Short enough not to be heard as a fade, long enough not to click.
    private const float DeclickSeconds = 0.004f;

    private ClipStream? mStream;
    /// <summary>
    /// In frames of the clip, with a fraction, since pitch and sample rate can make a step that is
    /// not whole.
    /// </summary>
    private double mPosition;
    private int mClipFrames;
    private float mGain;
    /// <summary>
    /// False until the first block is mixed or skipped; HasStarted answers with it, so StartAt
    /// alone does not start a voice.
    /// </summary>
    private bool mHasGain;
    private float mFade;
    private float mFadeGoal;
    private float mFadePerFrame;
    private bool mFinishAfterFade;
    private bool mHoldAfterFade;

    public AudioClip Clip { get; private set; } = null!;
    public AudioMixerGroup? Group { get; set; }
    public float Volume { get; set; }
    public float Pitch { get; set; }

    /// <summary>Where the repeated part starts and ends, in frames of the clip; an end of 0 plays it once.</summary>
    public int LoopStart { get; set; }
    public int LoopEnd { get; set; }

    /// <summary>The frame of the audio clock at which the voice ends.</summary>
    public long EndFrame { get; set; }

    public bool IsHeld { get; private set; }
    public bool IsFinished { get; private set; }
    public bool IsListed { get; set; }

    /// <summary>A source or song player still looks at this voice, so it may not be used again yet.</summary>
    public bool IsOwned { get; set; }

    public bool IsFading => mFade != mFadeGoal;
    public bool IsFadingOut => IsFading && mFinishAfterFade;
    public bool IsFadingIn => IsFading && mFadeGoal > mFade;

    public double Seconds => mPosition / Clip.SampleRate;

    public void Reset(AudioClip clip)
    {
        Clip = clip;
        Group = null;
        Volume = Pitch = 1;
        LoopStart = LoopEnd = 0;
        EndFrame = long.MaxValue;
        IsHeld = IsFinished = mFinishAfterFade = mHoldAfterFade = mHasGain = false;
        IsListed = IsOwned = true;
        mStream = null;
        mPosition = 0;
        mClipFrames = 0;
        mFade = mFadeGoal = 1;
    }

    public void StartAt(double seconds)
    {
        // An open stream stands at the old place; HasSamples opens another at the new one.
        mStream = null;
        mPosition = Math.Max(0, seconds * Clip.SampleRate);
        // With a loop from 100 to 300, position 750 becomes 100 + 650 % 200 = 150.
        if (LoopEnd > 0 && mPosition >= LoopEnd)
            mPosition = LoopStart + (mPosition - LoopStart) % (LoopEnd - LoopStart);
        // Away from its beginning the clip starts in mid-wave, which would click without a fade.
        if (mPosition > 0)
        {
            mFade = 0;
            FadeTo(1, DeclickSeconds);
        }
    }

    public void FadeIn(float seconds)
    {
        mFade = 0;
        FadeTo(1, seconds);
    }

    /// <summary>Fades away and is finished then.</summary>
    public void FadeOut(float seconds)
    {
        // Such a voice is silent already, and a held one gets no frames in which a fade could end.
        if (IsHeld || !HasStarted)
        {
            Finish();
            return;
        }
        FadeTo(0, seconds);
        mFinishAfterFade = true;
    }

    public void Hold(float seconds = DeclickSeconds)
    {
        if (!HasStarted)
        {
            IsHeld = true;
            return;
        }
        // FadeTo clears both flags for what follows the fade, so the flag must be set after it.
        FadeTo(0, seconds);
        mHoldAfterFade = true;
    }

    public void Resume(float seconds = DeclickSeconds)
    {
        // A hold whose fade is still on its way down is called off, and the level rises from where
        // it is.
        IsHeld = mHoldAfterFade = false;
        FadeTo(1, seconds);
    }

    public void Finish()
    {
        IsFinished = true;
        mStream = null;
        IsHeld = false;
    }

    /// <summary>Ends without a click; nobody looks at the voice any more.</summary>
    public void Release(float seconds = DeclickSeconds)
    {
        // A voice is recycled here only when it is finished and off the list; one that still
        // sounds fades out first.
        IsOwned = false;
        if (!IsFinished)
            FadeOut(seconds);
        else if (!IsListed)
            SoundEngine.Recycle(this);
    }

    public bool HasStarted => mHasGain;

    private void FadeTo(float goal, float seconds)
    {
        // The latest fade wins: a Hold during a FadeOut cancels the finish.
        mFinishAfterFade = mHoldAfterFade = false;
        mFadeGoal = goal;
        // At 48000 frames a second, 0.004 seconds makes 192 frames of 1/192 each. With no time
        // given, one block reaches the goal.
        mFadePerFrame = seconds <= 0 ? float.MaxValue : 1 / (seconds * SoundEngine.SampleRate);
    }

    /// <summary>Moves on by one block in silence.</summary>
    public void Skip(long clock)
    {
        var frames = FramesToPlay(clock);
        if (frames == 0)
            return;
        mHasGain = true;
        // A stream does not follow a skipped block, so the next Mix opens one at the new position.
        mStream = null;
        MoveFade(frames);
        Move(frames * Step);
        EndFade(clock, frames);
    }

    public void Mix(long clock, float[] left, float[] right)
    {
        var frames = FramesToPlay(clock);
        // While samples are missing nothing moves, so the voice waits instead of losing a part;
        // EndFrame does not wait with it.
        if (frames == 0 || !HasSamples(frames))
            return;
        // A loop has no beginning: it starts in mid-wave.
        var first = LoopEnd > 0 ? 0 : Volume * mFade;
        var before = mHasGain ? mGain : first;
        mHasGain = true;
        MoveFade(frames);
        // The last factor brings the level down towards EndFrame: with 1.25 blocks left, 0.25
        // remain after this one, so it ends at a quarter, and the short block after it ends at 0.
        mGain = Volume * mFade * Math.Clamp((EndFrame - clock - frames) / (float)SoundEngine.BlockFrames, 0, 1);
        // A stream is read even in silence, so that it keeps pace with mPosition.
        if (mStream is { } stream)
            MixStream(stream, left, right, frames, before);
        else if (before == 0 && mGain == 0)
            Move(frames * Step);
        else if (Clip.Channels == 1)
            MixMono(Clip.Samples!, left, right, frames, before);
        else
            MixStereo(Clip.Samples!, left, right, frames, before);
        EndFade(clock, frames);
    }

    /// <summary>
    /// Clip frames for each frame of the mix: a clip of 22050 hertz in a mix of 44100 moves by 0.5
    /// at pitch 1.
    /// </summary>
    private double Step => (double)Pitch * Clip.SampleRate / SoundEngine.SampleRate;

    private int FramesToPlay(long clock)
    {
        if (IsHeld || IsFinished)
            return 0;
        // Until the clip is loaded the voice stays where it is. One that failed is ended, or it
        // would wait for good.
        switch (Clip.State)
        {
            case AudioLoadState.Failed:
                Finish();
                return 0;
            case AudioLoadState.Unloaded:
                Clip.Load();
                return 0;
            case AudioLoadState.Loading:
                return 0;
        }
        if (mClipFrames == 0)
            mClipFrames = Clip.Frames;
        if (EndFrame <= clock || mClipFrames == 0)
        {
            Finish();
            return 0;
        }
        // The last block is cut short, so nothing is played at or after EndFrame.
        return (int)Math.Min(SoundEngine.BlockFrames, EndFrame - clock);
    }

    private bool HasSamples(int frames)
    {
        if (Clip.IsStreamed)
            return (mStream ??= Clip.OpenStream((int)mPosition, LoopStart, LoopEnd)).Has(frames * Step);
        if (Clip.Samples is not null)
            return true;
        // This block stays silent, and a later one looks for the samples again.
        Clip.EnsureSamples();
        return false;
    }

    private void MixStream(ClipStream stream, float[] left, float[] right, int frames, float gain)
    {
        var step = Step;
        var gainStep = (mGain - gain) / frames;
        for (var i = 0; i < frames; i++)
        {
            var sample = stream.Take(step);
            left[i] += sample.Left * gain * (1f / 32768);
            right[i] += sample.Right * gain * (1f / 32768);
            gain += gainStep;
            if (!Move(step))
                return;
        }
    }

    private void MixMono(short[] samples, float[] left, float[] right, int frames, float gain)
    {
        var step = Step;
        var gainStep = (mGain - gain) / frames;
        var ready = Clip.ReadyFrames;
        for (var i = 0; i < frames; i++)
        {
            var at = (int)mPosition;
            // Frames that are not ready add nothing, yet gain and position move on past them.
            if (at < ready)
            {
                var next = NextFrame(at, ready);
                // Position 10.25 between samples of 100 and 200 gives 125.
                var sample = samples[at] + (samples[next] - samples[at]) * (float)(mPosition - at);
                sample *= gain * (1f / 32768);
                left[i] += sample;
                right[i] += sample;
            }
            gain += gainStep;
            if (!Move(step))
                return;
        }
    }

    private void MixStereo(short[] samples, float[] left, float[] right, int frames, float gain)
    {
        var step = Step;
        var gainStep = (mGain - gain) / frames;
        var ready = Clip.ReadyFrames;
        for (var i = 0; i < frames; i++)
        {
            var at = (int)mPosition;
            if (at < ready)
            {
                var next = NextFrame(at, ready) * 2;
                var part = (float)(mPosition - at);
                // Left and right lie in turn, so frame 5 is at 10 and 11.
                at *= 2;
                var scale = gain * (1f / 32768);
                left[i] += (samples[at] + (samples[next] - samples[at]) * part) * scale;
                right[i] += (samples[at + 1] + (samples[next + 1] - samples[at + 1]) * part) * scale;
            }
            gain += gainStep;
            if (!Move(step))
                return;
        }
    }

    private int NextFrame(int at, int ready)
    {
        // The last frame of a loop blends into its first, which keeps the seam smooth.
        if (at + 1 == LoopEnd)
            return LoopStart;
        // The last ready frame has no neighbour yet and blends with itself.
        return at + 1 < ready ? at + 1 : at;
    }

    private bool Move(double frames)
    {
        mPosition += frames;
        if (LoopEnd > 0)
        {
            // The remainder keeps the overshoot, so a loop does not drift. LoopEnd must lie above
            // LoopStart.
            if (mPosition >= LoopEnd)
                mPosition = LoopStart + (mPosition - LoopStart) % (LoopEnd - LoopStart);
            return true;
        }
        if (mPosition < mClipFrames)
            return true;
        Finish();
        return false;
    }

    private void MoveFade(int frames)
    {
        if (!IsFading)
            return;
        var change = Math.Min(1, mFadePerFrame * frames);
        mFade = mFadeGoal > mFade ? Math.Min(mFadeGoal, mFade + change) : Math.Max(mFadeGoal, mFade - change);
    }

    private void EndFade(long clock, int frames)
    {
        // Runs after the block is mixed, so the fade is heard to its end before the voice finishes
        // or is held.
        if (!IsFading)
        {
            if (mFinishAfterFade)
                Finish();
            IsHeld |= mHoldAfterFade;
            mHoldAfterFade = false;
        }
        if (clock + frames >= EndFrame)
            Finish();
    }
}
