using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Single frames and the time an animation takes.
public partial class GraphicsSprite
{
    /// <summary>A frame whose showing is reported once.</summary>
    public record struct TFrameNotification(int FrameNumber, bool FrameNotificated);

    private readonly Dictionary<string, List<TFrameNotification>> mSpriteNotifications = [];

    public int GetCurrentFrame() => sprite != null && sprite.Current is { } current ? current.Frame : 0;

    /// <summary>In an animation that plays backwards, counted from its end.</summary>
    public void SetCurrentFrame(int aFrameNumber)
    {
        if (sprite != null && sprite.Current is { } current && (uint)aFrameNumber < (uint)current.FrameCount)
        {
            if (mLastLoopReverse)
                aFrameNumber = current.FrameCount - 1 - aFrameNumber;
            sprite.SetFrame(aFrameNumber);
        }
        foreach (var follower in mSpritesToFollow)
            follower.SetCurrentFrame(aFrameNumber);
    }

    public void SetCurrentFrameAndDontMove(int aFrameNumber)
    {
        mIsPausedByCode = true;
        SetCurrentFrame(aFrameNumber);
        Pause();
        foreach (var follower in mSpritesToFollow)
            follower.SetCurrentFrameAndDontMove(aFrameNumber);
    }

    public void SetRandomFrame()
    {
        if (sprite != null && sprite.Current is { } current)
            sprite.SetFrame(Dice.Range(0, current.FrameCount));
        foreach (var follower in mSpritesToFollow)
            follower.SetCurrentFrame(GetCurrentFrame());
    }

    public int GetNumberOfFrames(string aName) => sprite != null && sprite.Find(aName) is { } animation ? animation.FrameCount : 0;

    public int GetNumberOfFrames() => GetNumberOfFrames(GetCurrentAnimation());

    /// <summary>In seconds.</summary>
    public float GetAnimationDuration(string aAnimation) =>
        sprite != null && sprite.Find(aAnimation) is { } animation ? animation.Duration : 0;

    public float GetAnimationDuration() => GetAnimationDuration(GetCurrentAnimation());

    /// <summary>Makes the animation take that many seconds on this sprite.</summary>
    public void SetAnimationTime(string animation, float time)
    {
        if (sprite != null && sprite.Find(animation) is { } found && time > 0)
            found.FramesPerSecond = found.FrameCount / time;
        foreach (var follower in mSpritesToFollow)
            follower.SetAnimationTime(animation, time);
    }

    public void SkipTime(float aTime)
    {
        if (sprite != null)
            sprite.Step(aTime);
        foreach (var follower in mSpritesToFollow)
            follower.SkipTime(aTime);
    }

    public void SetAnimFrameDelegate(Action<AtlasSprite, int>? aDelegate)
    {
        if (sprite != null)
            sprite.FrameShown = aDelegate;
    }

    public void SetNotification(string aAnimationName, int aFrameToNotificate)
    {
        if (!mSpriteNotifications.TryGetValue(aAnimationName, out var frames))
            mSpriteNotifications[aAnimationName] = frames = [];
        frames.RemoveAll(f => f.FrameNumber == aFrameToNotificate);
        frames.Add(new TFrameNotification(aFrameToNotificate, false));
        foreach (var follower in mSpritesToFollow)
            follower.SetNotification(aAnimationName, aFrameToNotificate);
    }

    /// <summary>True once when that frame shows, until it is set again.</summary>
    public bool GetNotification(string aAnimationName, int aFrameToRead)
    {
        if (GetCurrentFrame() != aFrameToRead || !mSpriteNotifications.TryGetValue(aAnimationName, out var frames))
            return false;
        var index = frames.FindIndex(f => f.FrameNumber == aFrameToRead);
        if (index < 0 || frames[index].FrameNotificated)
            return false;
        frames[index] = new TFrameNotification(aFrameToRead, true);
        return true;
    }

    public void SetTextureOffset(Vector2 textureOffset)
    {
        if (myRenderer != null)
            myRenderer.Material.MainTextureOffset = textureOffset;
        foreach (var follower in mSpritesToFollow)
            follower.SetTextureOffset(textureOffset);
    }
}
