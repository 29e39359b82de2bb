/*
 * Draws a pulsing arrow and turns the page through HudScrollDMA when it is pressed or merely gains
 * the focus. InitData sets the direction from mIsLeft and looks up that element; without it the
 * action does nothing.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The arrow to the next or the previous page of the catalogue.</summary>
public class HudDMASwitch : HudSpriteButton
{
    public bool mIsLeft;

    /// <summary>The smallest of its pulse.</summary>
    public Vector2 mSpriteBaseSize = new(40, 90);

    /// <summary>Half of what it grows by.</summary>
    public float PulseAmplitude = 0.2f;

    private HudScrollDMA? mScroll;

    public override void Initialize()
    {
        base.Initialize();
        InitData();
    }

    public void InitData()
    {
        mOrientation = mIsLeft ? Orientation8.Left : Orientation8.Right;
        SetButtonAnimation("Normal", mOrientation);
        mScroll = mHudManager.GetHudElement<HudScrollDMA>(nameof(HudScrollDMA));
    }

    /// <summary>
    /// The sine plus one runs from 0 to 2, so with an amplitude of 0.2 and an offset of 1 the
    /// factor runs from 1 to 1.4: 40 by 90 up to 56 by 126.
    /// </summary>
    public Vector2 GetSpriteSize(double time, float frequency, float amplitude, float offset) =>
        mSpriteBaseSize * (offset + ((float)Math.Sin(time * frequency) + 1) * amplitude);

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        // The sine of pi / 2 is 1, which holds the arrow at its largest while pressed.
        var size = SubState == Clicked
            ? GetSpriteSize(Math.PI / 2, 1, PulseAmplitude, 1)
            : GetSpriteSize(Time.SinceStart, 2, PulseAmplitude, 1);
        SetSpriteSizeForScale(size * mCameraManager.mZoom);
    }

    public override void OnFocus()
    {
        base.OnFocus();
        DoButtonAction();
    }

    public override void DoButtonAction()
    {
        if (mScroll != null)
            mScroll.ChangePage(mIsLeft ? -1 : 1);
    }
}
