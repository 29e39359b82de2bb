using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Lies unseen over a switch or a wheel and moves its handle with the finger.</summary>
public abstract class HudElementDeviceSlider : HudElementInGameButton
{
    public static readonly Vector2 SliderSize = new(384, 408);

    /// <summary>The ends of the handle's way, in the world.</summary>
    protected Vector2 mMins;
    protected Vector2 mMaxs;

    /// <summary>The next touch begins a drag.</summary>
    protected bool mHasToGetNewInitialPosition;

    /// <summary>The device had power when it was seen last.</summary>
    protected bool mWasConnected;

    protected abstract LogicSliderDevice Device { get; }

    protected Vector2 SliderPosition
    {
        get => Device.Slider.Transform.Position.ToVector2();
        set => Device.Slider.Transform.Position = new Vector3(value, Device.Slider.Transform.Position.Z);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasToGetNewInitialPosition = true;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        Play("Idle");
        Device.Slider.SetSize(SliderSize);
    }

    protected virtual void Play(string animation) => Device.Slider.SetAnimation(animation);

    /// <summary>Moves the handle along its track as near to that place as it can go, and shows which way is left.</summary>
    protected void DragTo(Vector2 place)
    {
        var inReach = Vector2.Clamp(place, mMins, mMaxs);
        SliderPosition = Device.IsSideways ? SliderPosition with { X = inReach.X } : SliderPosition with { Y = inReach.Y };
        Play(Maths.Approximately(inReach.Y, mMins.Y) ? "Up" : Maths.Approximately(inReach.Y, mMaxs.Y) ? "Down" : "UpDown");
    }

    protected void Gesture(ActivateTabletMode mode)
    {
        if (mGameManager.mVavove != null)
            mGameManager.mVavove.SetActivateTablet(mode);
    }
}
