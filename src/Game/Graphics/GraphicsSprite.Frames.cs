/*
 * Sets and reads single frames, measures and changes how long animations take, and reports when a
 * chosen frame shows. Frame counts and times come from mDrawing, and without one they are 0. The
 * setters pass their call on to the sprites in mSpritesToFollow, so that these keep up.
 * SetNotification marks a frame and GetNotification has to be asked regularly, because nothing is
 * called when the frame comes.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Single frames and the time an animation takes.
public partial class GraphicsSprite
{
    /// <summary>A frame whose showing is reported once.</summary>
    public record struct TFrameNotification(int FrameNumber, bool FrameNotificated);

    /// <summary>
    /// Marked frames by animation name, each frame at most once per name.
    /// </summary>
    private readonly Dictionary<string, List<TFrameNotification>> mSpriteNotifications = [];

    public int GetCurrentFrame() => mDrawing?.Frame ?? 0;

    /// <summary>In an animation that plays backwards, counted from its end.</summary>
    public void SetCurrentFrame(int aFrameNumber)
    {
        var frames = GetNumberOfFrames();
        // The cast turns a negative number into a huge one, so a single comparison rejects both
        // ends: -1 and, with 8 frames, 8. With no frames every number is rejected.
        if ((uint)aFrameNumber < (uint)frames)
        {
            // With 8 frames, 2 becomes 8 - 1 - 2 = 5.
            if (mLastLoopReverse)
                aFrameNumber = frames - 1 - aFrameNumber;
            mDrawing?.SetFrame(aFrameNumber);
        }
        foreach (var follower in mSpritesToFollow)
            follower.SetCurrentFrame(aFrameNumber);
    }

    /// <summary>Starts anew at that frame, which is counted from the beginning in either direction.</summary>
    public void PlayFrom(string animation, int frame, bool isReversed)
    {
        // Without this, a request for the animation already playing would be ignored and would not
        // start anew.
        ForceEndAnimation();
        SetAnimation(animation, isReversed);
        // SetCurrentFrame counts a reversed animation from its end, so the number is turned round
        // beforehand. With 8 frames, 2 goes in as 5 and comes out as 2.
        SetCurrentFrame(isReversed ? GetNumberOfFrames() - 1 - frame : frame);
    }

    public void SetCurrentFrameAndDontMove(int aFrameNumber)
    {
        // Stays set until SetAnimation accepts a new request.
        mIsPausedByCode = true;
        SetPartsPausedByCode(true);
        SetCurrentFrame(aFrameNumber);
        Pause();
        foreach (var follower in mSpritesToFollow)
            follower.SetCurrentFrameAndDontMove(aFrameNumber);
    }

    public void SetRandomFrame()
    {
        // The draw is made once here, and the followers are handed its result instead of drawing
        // their own.
        mDrawing?.SetFrame(Dice.Range(0, GetNumberOfFrames()));
        foreach (var follower in mSpritesToFollow)
            follower.SetCurrentFrame(GetCurrentFrame());
    }

    public int GetNumberOfFrames(string aName) => mDrawing?.FrameCountOf(aName) ?? 0;

    public int GetNumberOfFrames() => GetNumberOfFrames(GetCurrentAnimation());

    /// <summary>In seconds.</summary>
    public float GetAnimationDuration(string aAnimation) => mDrawing?.DurationOf(aAnimation) ?? 0;

    public float GetAnimationDuration() => GetAnimationDuration(GetCurrentAnimation());

    /// <summary>Makes the animation take that many seconds on this sprite.</summary>
    public void SetAnimationTime(string animation, float time)
    {
        mDrawing?.SetDuration(animation, time);
        foreach (var follower in mSpritesToFollow)
            follower.SetAnimationTime(animation, time);
    }

    public void SkipTime(float aTime)
    {
        mDrawing?.Step(aTime);
        SetPartsPausedByCode(true);
        foreach (var follower in mSpritesToFollow)
            follower.SkipTime(aTime);
    }

    public void SetAnimFrameDelegate(Action<AtlasSprite, int>? aDelegate) => mDrawing?.SetFrameShown(aDelegate);

    public void SetNotification(string aAnimationName, int aFrameToNotificate)
    {
        if (!mSpriteNotifications.TryGetValue(aAnimationName, out var frames))
            mSpriteNotifications[aAnimationName] = frames = [];
        // The old mark goes first, so setting a frame again makes it reportable once more without
        // a second entry.
        frames.RemoveAll(f => f.FrameNumber == aFrameToNotificate);
        frames.Add(new TFrameNotification(aFrameToNotificate, false));
        foreach (var follower in mSpritesToFollow)
            follower.SetNotification(aAnimationName, aFrameToNotificate);
    }

    /// <summary>True once when that frame shows, until it is set again.</summary>
    public bool GetNotification(string aAnimationName, int aFrameToRead)
    {
        // Looks only at the frame on show now, so one that came and went between two calls is not
        // reported. The name selects the list of marks and is not compared with the animation
        // playing.
        if (GetCurrentFrame() != aFrameToRead || !mSpriteNotifications.TryGetValue(aAnimationName, out var frames))
            return false;
        var index = frames.FindIndex(f => f.FrameNumber == aFrameToRead);
        if (index < 0 || frames[index].FrameNotificated)
            return false;
        // The entry is a struct and the list hands out copies, so the changed one has to be
        // written back.
        frames[index] = new TFrameNotification(aFrameToRead, true);
        return true;
    }

    public void SetTextureOffset(string textureName, Vector2 textureOffset)
    {
        foreach (var drawn in subSprites)
            drawn.Material.SetTextureOffset(textureName, textureOffset);
        foreach (var follower in mSpritesToFollow)
            follower.SetTextureOffset(textureName, textureOffset);
    }
}
