using NightShift.Engine;

namespace NightShift.Game;

// The wheel scrolls the catalogue. In a level, towards the player shows all of it and away from him comes closer; further
// notches the same way change nothing, so that a flick ends where it was meant to.
public sealed partial class InputPC
{
    /// <summary>A wheel that has scrolled the catalogue may run on after that has closed; so long it has to rest first.</summary>
    private const float SecondsOfRest = 0.3f;

    private readonly WheelScroll mWheel = new();

    private double mLastScrollTime = double.MinValue;

    /// <summary>The last notch asked for the whole level, or to come closer. None once it is so.</summary>
    private bool? mWantsWholeLevel;

    private bool IsScrolling => Time.SinceStart - mLastScrollTime < SecondsOfRest;

    private void ProcessMouseScroll()
    {
        var catalogue = mGameManager.mDMAController;
        if (Input.Wheel != 0 && (catalogue.mDMAActive || IsScrolling))
            mLastScrollTime = Time.SinceStart;
        MousePinch.IsAllowed = !catalogue.mDMAActive;
        // The other modes zoom little by little, as fingers do.
        MousePinch.FollowsWheel = mGameManager.MapControllerMode != MapControllerMode.LockedFarView;
        var way = mWheel.Advance(Input.Wheel, Time.Delta);
        if (!catalogue.mDMAActive || mUsingGamePad || way == 0)
            return;
        catalogue.Scroll(way);
        if (Input.Wheel != 0)
            catalogue.SetHasShownHint();
    }

    private void FollowWheel()
    {
        if (Input.Wheel != 0 && !MousePinch.FollowsWheel && !IsScrolling)
            mWantsWholeLevel = Input.Wheel < 0;
        if (mWantsWholeLevel is not { } isWanted || mHudManager.GetHudElement<HudMapController>("HudMapController") is not { } map)
            return;
        var isShown = map.IsFarViewModeOn() && !map.IsDoingBackToFarView();
        // A view that still glides is turned round when it has arrived.
        if (isShown != isWanted && mGameManager.mCanControlMainPlayer && !mGameManager.CanMoveCameraConditionsOnFarview() &&
            !mGameManager.mCameraManager.CameraHasFinishedTransition())
            return;
        mWantsWholeLevel = null;
        // Refused during a scene, it would show the sign for it into the level, where that looks like a rule.
        if (isShown != isWanted && mGameManager.mCanControlMainPlayer)
            ToggleFarView();
    }
}
