using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A button in the floor that is down while the intern stands on it. It drives nothing: a trigger does that.</summary>
public class LogicButtonTreeRoot : LogicInGame
{
    private GraphicsSprite mSprite = null!;
    private AudioComponent? mFxClick;
    private bool mPushed;
    private bool mButtonDisabled;

    /// <summary>How many stand on it.</summary>
    private int mPushingHeap;

    public override void Initialize()
    {
        base.Initialize();
        mPhysicsMainWrapper?.SubscribeDelegateOnEnter(ActionsOnCollisionEnter);
        mPhysicsMainWrapper?.SubscribeDelegateOnExit(ActionsOnCollisionExit);
        mSprite = Part<GraphicsSprite>();
        mFxClick = FindSound("FxClick");
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetPushed(false);
        mPushingHeap = 0;
        mButtonDisabled = false;
    }

    public bool IsPushed() => mPushed;

    public void SetPushed(bool aValue)
    {
        if (mPushed == aValue)
            return;
        mPushed = aValue;
        mSprite.SetAnimation(aValue ? "Press" : "Release");
    }

    public void SetDisablingButton() => mButtonDisabled = true;

    public void EnableButton() => mButtonDisabled = false;

    /// <summary>It counts as down, but looks released.</summary>
    public void DisableButton()
    {
        mButtonDisabled = true;
        SetPushed(true);
        mSprite.SetAnimation("Release");
    }

    public void ActionsOnCollisionEnter(SceneObject aWhoEntered)
    {
        if (Counts(aWhoEntered) && mPushingHeap++ == 0)
            Click(true);
    }

    public void ActionsOnCollisionExit(SceneObject aWhoEntered)
    {
        // Whoever came before a reset, or while it was disabled, was never counted.
        if (Counts(aWhoEntered) && mPushingHeap > 0 && --mPushingHeap == 0)
            Click(false);
    }

    private bool Counts(SceneObject who) => !mButtonDisabled && (mGameManager.LayerMaskVavove & (1 << who.Layer)) != 0;

    private void Click(bool isDown)
    {
        SetPushed(isDown);
        mFxClick?.Play();
    }
}
