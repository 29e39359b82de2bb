using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The arrow to the next or the previous chapter. It is gone where there is none.</summary>
public class HudChangeChapterButton : HudSpriteButton
{
    /// <summary>1 for the next chapter, -1 for the previous one.</summary>
    public int mChangeValue = 1;

    private Vector2 mSpriteBaseSize;
    private HudScrollChapterSelectLevel? mScroll;
    private string switchButtonName = "";
    private bool mActive = true;

    public override void Initialize()
    {
        base.Initialize();
        mSpriteBaseSize = mSpriteInitialSize;
        switchButtonName = Name.Replace("Button", "SwitchButton");
    }

    public void InitData()
    {
        mScroll = mHudManager.GetHudElement<HudScrollChapterSelectLevel>("HudScrollChapterSelectLevel");
        mActive = true;
        UpdateMaxMinChapter();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mActive = true;
        UpdateMaxMinChapter();
    }

    /// <summary>Takes touches; not while the levels slide.</summary>
    public void SetActive(bool aActive) => mActive = aActive;

    public override bool CanBeFocusedNow() =>
        base.CanBeFocusedNow() && mSprite.IsEnabled() && mActive && mScroll?.IsChangingChapter() != true;

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        UpdateMaxMinChapter();
        Pulse();
    }

    private void UpdateMaxMinChapter()
    {
        if (mGameManager.GetGameStateSelectLevel() is not { } screen)
            return;
        isTouchable = mChangeValue > 0 ? !screen.IsMaxChapter() : !screen.IsMinChapter();
        if (isTouchable != mSprite.IsEnabled())
        {
            if (isTouchable)
                mSprite.Enable();
            else
                mSprite.Disable();
        }
        if (isTouchable && mGameManager.IsUsingGamepad())
            mHudManager.ActivateHudElement(switchButtonName);
        else
            mHudManager.DeactivateHudElement(switchButtonName);
    }

    private void Pulse()
    {
        var growth = currentState.subState == Clicked ? 2 : MathF.Sin((float)(Time.SinceStart * 2 % MathF.Tau)) + 1;
        SetSpriteSizeForScale(mSpriteBaseSize * (1 + growth * 0.2f) * mCameraManager.mZoom);
    }

    public override void DoButtonAction()
    {
        if (!mActive || mScroll == null)
            return;
        mScroll.ChangeChapter(mChangeValue);
    }
}
