namespace NightShift.Game;

// One button can mirror another: that of a terminal shows the look and the count of the device it drives.
public partial class HudElementConnectableButton
{
    protected HudElementConnectableButton? mButtonToFollow;
    private readonly List<HudElementConnectableButton> mButtonToNotify = [];
    private bool mHasToFollowFrameByFrame;

    public bool IsFollowing() => mButtonToFollow is not null;

    public bool ButtonToFollowIsTouchable() => mButtonToFollow?.mShouldBeTouchableIfNormalButton ?? true;

    public bool CanBeActivated() => ButtonToFollowIsTouchable();

    public void SetFollowButton(HudElementConnectableButton aButtonToFollow)
    {
        mButtonToFollow = aButtonToFollow;
        aButtonToFollow.SetNotifyButton(this);
        UpdateIsTouchable();
    }

    public void SetNotifyButton(HudElementConnectableButton aButtonToNotify)
    {
        if (!mButtonToNotify.Contains(aButtonToNotify))
            mButtonToNotify.Add(aButtonToNotify);
        aButtonToNotify.NotifyAnimationChange(this, mCurrentHudButtonAnimation);
    }

    /// <summary>Ends the mirroring from here to the start of the chain.</summary>
    public void EndFollow(HudElementConnectableButton aButtonToNotify)
    {
        var followed = mButtonToFollow;
        mButtonToFollow = null;
        mButtonToNotify.Remove(aButtonToNotify);
        followed?.EndFollow(this);
    }

    public void NotifyAnimationChange(HudElementConnectableButton aSource, string aAnimation)
    {
        if (!ReferenceEquals(aSource, mButtonToFollow))
            return;
        mWillOpen = aSource.mWillOpen;
        // Being lit is each button's own affair, unless it shows that a device is being held.
        var keepsName = aAnimation.Contains("Memory") || !aAnimation.Contains("Hover");
        SetButtonAnimation(keepsName ? aAnimation : SpriteNames.Without(aAnimation, "Hover"));
        UpdateFollowButton();
        CopyCount(aSource, aSource.mPlayFxCountDown);
    }

    public void NotifyCountDownChange(HudElementConnectableButton aSource, string aAnimation, bool aPlayFx)
    {
        if (ReferenceEquals(aSource, mButtonToFollow))
            CopyCount(aSource, aPlayFx);
    }

    public void UpdateFollowButton()
    {
        if (mButtonToFollow is null)
            mHasToFollowFrameByFrame = false;
        else if (mHasToFollowFrameByFrame)
            Face.SetCurrentFrame(mButtonToFollow.GetSpriteUpFrame());
    }

    /// <summary>How far the face has played, whichever way it runs.</summary>
    public int GetSpriteUpFrame() => Face.LastLoopReverse() ? Face.GetNumberOfFrames() - 1 - Face.GetCurrentFrame() : Face.GetCurrentFrame();

    private void CopyCount(HudElementConnectableButton source, bool withSound)
    {
        UpdateCountDown(source.GetCountDownText(), withSound);
        var wasShown = IsNumberShown;
        SetNumberWanted(source.IsCountDownActive());
        RedrawNumberIfNew(wasShown);
    }

    private void TellMirrorsOfCount(bool withSound)
    {
        for (var i = 0; i < mButtonToNotify.Count; i++)
            mButtonToNotify[i].NotifyCountDownChange(this, "", withSound);
    }
}
