using System.Numerics;

namespace NightShift.Game;

/// <summary>A player, with how much of the game he has done. A press makes him the one who plays.</summary>
public class HudSelectProfileButton : HudSpriteButton
{
    private const float SelectorX = -415;

    /// <summary>From 1 to 3.</summary>
    public int mProfileNum = 1;

    public bool IsBig;

    private readonly DataSaveManager mDataSaveManager = DataSaveManager.GetInstance();
    private HudText? mPercentage;
    private HudText? mProfileName;
    private bool mSelected;

    private float Width => IsBig ? 700 : 500;

    public override void Initialize()
    {
        manipulateButtonName = false;
        mPercentage = OptionalPart<HudText>("Percentage");
        mProfileName = OptionalPart<HudText>("ButtonName");
        base.Initialize();
        AdjustText(mProfileName, -0.4f);
        AdjustText(mPercentage, 0.4f);
    }

    private void AdjustText(HudText? text, float share)
    {
        if (text == null)
            return;
        text.alignment = alignment;
        text.positionOffset = GetPositionOffsetBasedOnAlignment() + new Vector2(share * Width, 0);
        text.isTouchable = text.lockTouchId = false;
    }

    /// <summary>Takes everything from the saved profile.</summary>
    public void InitData()
    {
        mSelected = mDataSaveManager.IsProfileSelected(mProfileNum);
        if (mSelected && mHudManager.GetHudElement("ProfileSelection") is { } selector)
            selector.positionOffset = new Vector2(SelectorX, positionOffset.Y);
        if (mPercentage != null)
        {
            mPercentage.forceText = true;
            mPercentage.textToForce = $"{mDataSaveManager.GetPercentage(mProfileNum)}%";
            mPercentage.UpdateText(false);
        }
        mProfileName?.UpdateText(false);
        SetButtonAnimation("Normal", mOrientation);
    }

    public override void SetButtonAnimation(string aAnimation, Orientation8 aOrientation) =>
        base.SetButtonAnimation(mSelected && aAnimation == "Normal" ? "Selected" : aAnimation, aOrientation);

    public override void DoButtonAction()
    {
        if (mDataSaveManager.SetCurrentProfile(mProfileNum, false))
            mGameStateModule.GetGameStateSelectProfile()?.ChangePlayer();
    }
}
