/*
 * Works out how large a button's sprites are and where they stand. UpdateButtonZoomAndPosition is
 * the way in: UpdateHudButtonZoom adds up three shares of growth (zoom, press, focus) and sizes
 * the sprites, then UpdateHudButtonSpritePosition pushes them towards the middle of the HUD and
 * adds the bob. The initial sizes stay free of growth, so that each pass starts from them and
 * nothing piles up. SetSizes has to run before UpdateBaseSizes or a look uses the base sizes.
 * ResetPlacement puts the running state back to its start.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Size and place. The button grows with the zoom, under a finger and while a controller points at it; it leans
// towards the middle of the screen, so that it stays within reach at the edges.
public partial class HudElementConnectableButton
{
    /// <summary>
    /// Share of the push that is left while the disc shows or the displacement is reduced: 70 *
    /// 0.65 = 45.5 units at the edge.
    /// </summary>
    private const float ReducedPush = 0.65f;
    private const float ClickMargin = 25;
    /// <summary>
    /// Top of the bob in the far view: 0.4 * 50 = 20 units, before the zoom multiplies it.
    /// </summary>
    private const float BobInFarView = 0.4f;

    /// <summary>Stays right over its device.</summary>
    public bool IgnoreHudScreenDisplacement;

    /// <summary>It floats beside its device: the tail of its base turns towards that.</summary>
    public bool PointsAtDevice;

    /// <summary>Takes the touches of its device too, and without power only those.</summary>
    public bool IncludesDevice;

    public float mHudCenterDisplacementRadium = 70;
    public float mUpDownSpeed = 3.7f;
    public float mUpDownMaxDisplacement = 50;

    protected Vector3 mHudButtonInitialSize;
    protected Vector2 mVeryBigBaseSize, mBigBaseSize, mMediumBaseSize, mTerminalBaseSize, mTerminalBaseSizeForDown;
    protected Vector2 mSmallBaseSize, mSmallBaseSizeForDown, mVerySmallBaseSize, mVerySmallBaseSizeForDown;
    /// <summary>
    /// Growth as a fraction of the initial size: 0.2 turns a side of 170 into 204.
    /// </summary>
    protected float mCurrentPressEffectIncr;
    protected HudMapController? mHudMapController;
    protected bool mDoingUpDownAnimation;
    protected bool mIsCurrentConnectable;

    // As the look wants them, before any growth.
    private Vector2 mHudSpriteInitialSpriteSizeDown;
    private Vector2 mHudSpriteInitialSpriteSizeUpUnaCapa;
    private Vector2 mHudSpriteInitialSpriteSizeUpUnaCapaOnlyColor;

    private FadesBeforeHim? mFade;

    private bool mDisplacementIsReduced;

    /// <summary>How high it has bobbed, from 0 to 1.</summary>
    private float mMainPositionDisplacementUpDown;
    private bool mGoingUp;

    private bool mWasCurrentConnectable;
    private float mCurrentPressEffectIncrExtraForCurrentConnectable;

    // The focus blinks and swells; both phases swing between -1 and 1, fast for the first few turns.
    private float mPercForFocus;
    private float mPercForFocusIncr;
    private bool mFocusGoingUp;
    private bool mFocusIncrGoingUp;
    /// <summary>
    /// Turns of the blink that still run at the fast step; each end that mPercForFocus passes takes
    /// one off.
    /// </summary>
    private int mIterationsPendingSinceFocus;

    public float GetHudScaleForDeviceSize() => mGameManager.mDEVICEButtonHudScale;

    public float GetButtonScaleForDeviceSize() => mGameManager.mDEVICEButtonScale;

    public float GetZoomForHudScaling() => mGameManager.GetZoomForHudScaling();

    public float GetPressButtonIncrSpeed() => mGameManager.mPressButtonIncrSpeed;

    public Vector3 GetHelperPosition() => Base.Transform.Position;

    public override Vector3 GetCurrentConnectablePosition() => Base.Transform.Position;

    /// <summary>Bobs until it gets another look.</summary>
    public void MoveUpDown() => mDoingUpDownAnimation = true;

    public override void StartIsCurrentConnectable()
    {
        // The old flag is renewed only at the end of the late update, so losing and regaining the
        // focus within one frame lets the pulse run on.
        if (!mWasCurrentConnectable)
            RestartFocusPulse(fastTurns: 3);
        mIsCurrentConnectable = true;
    }

    public override void EndIsCurrentConnectable()
    {
        mIterationsPendingSinceFocus = 0;
        mIsCurrentConnectable = false;
    }

    /// <summary>Takes the sizes for the present screen.</summary>
    public void SetSizes()
    {
        var scale = new Vector2(GetButtonScaleForDeviceSize());
        (mVeryBigBaseSize, mBigBaseSize, mMediumBaseSize) = (201 * scale, 170 * scale, 160 * scale);
        (mTerminalBaseSize, mTerminalBaseSizeForDown) = (115 * scale, 125 * scale);
        (mSmallBaseSize, mSmallBaseSizeForDown) = (95 * scale, 85 * scale);
        (mVerySmallBaseSize, mVerySmallBaseSizeForDown) = (75 * scale, 80 * scale);
        // A look already chosen is set again, to pick up the new sizes; while the name is empty
        // there is nothing to repeat.
        if (mCurrentHudButtonAnimation.Length > 0)
            SetButtonAnimation(mCurrentHudButtonAnimation);
    }

    /// <summary>The sizes of a button that has no look yet.</summary>
    public void UpdateBaseSizes()
    {
        // Copies what SetSizes has filled, so it must come after it, or the sides would be 0.
        SetSpriteSizes(mBigBaseSize, mBigBaseSize);
        mHudSpriteInitialSpriteSizeUpUnaCapaOnlyColor = mVerySmallBaseSize;
    }

    /// <summary>
    /// The cap for UpdatePressGrowth. In the far view a finger gets 1.75 times as much, so 0.4
    /// becomes 0.7.
    /// </summary>
    public virtual float GetMaxPressButtonIncr() => IsPointerClick
        ? mGameManager.mLARGEPressButtonIncr
        : mGameManager.mTOUCHPressButtonIncr * (mCameraManager.IsFarViewActive() ? 1.75f : 1);

    /// <param name="aIsSettingAnimation">No time has passed: growth and pulse stand still.</param>
    public void UpdateButtonZoomAndPosition(bool aIsSettingAnimation)
    {
        if (!IsEnabled())
            return;
        if (mGameManager.mUpdateButtonSizeWithZoom)
            UpdateHudButtonZoom(false, aIsSettingAnimation);
        UpdateHudButtonSpritePosition();
    }

    public void UpdateHudButtonZoom(bool aForce, bool aIsSettingAnimation)
    {
        var scaling = GetZoomForHudScaling();
        var isLarge = mGameManager.GetDeviceSize() == DeviceSize.Large;
        // Raises the zoom's share past two thresholds: 0.05 becomes 0.075 on a large device and
        // 0.09 on others, while 0.04 stays as it is. The bounds are exclusive, so 0.045 itself is
        // not raised.
        scaling *= scaling > 0.066f ? (isLarge ? 1.6f : 2) : scaling > 0.045f ? (isLarge ? 1.5f : 1.8f) : 1;
        var size = mHudButtonInitialSize.ToVector2() * (1 + scaling);
        if (aForce || Transform.LocalScale.ToVector2() != size)
        {
            Transform.LocalScale = new Vector3(size, 1);
            SetClickQuad();
        }
        if (!aIsSettingAnimation)
        {
            UpdatePressGrowth();
            UpdateFocusPulse();
        }
        SetNewSize(mHudSpriteInitialSpriteSizeUpUnaCapa, Face, scaling, aForce);
        SetNewSize(mHudSpriteInitialSpriteSizeUpUnaCapaOnlyColor, Disc, scaling, aForce);
        SetNewSize(mHudSpriteInitialSpriteSizeDown, Base, scaling, aForce);
        SetNewSize(mHudSpriteInitialSpriteSizeDown, mSign, scaling, aForce);
    }

    public void SetNewSize(Vector2 aInitialSize, GraphicsSprite aSprite, float aHudScaling, bool aForce)
    {
        // Only the height of the initial size counts, and the sprite comes out square. The shares
        // are added, not multiplied: 100 with press 0.2, focus 0.13 and zoom 0.09 gives 142.
        var side = aInitialSize.Y * (1 + mCurrentPressEffectIncr + mCurrentPressEffectIncrExtraForCurrentConnectable + aHudScaling);
        if (aForce || aSprite.GetSize() != new Vector2(side))
            aSprite.SetSize(side, side);
    }

    public void UpdateHudButtonSpritePosition()
    {
        var place = PlanePosition;
        // Distance to the middle in half sizes of the HUD: 0 in the middle, 1 at an edge. Both the
        // click margins and the push are taken from it.
        var towardsMiddle = (mHudManager.GetHudCenter() - place) / mHudManager.GetHudHalfSize();
        UpdateClickQuadOffset(towardsMiddle.ToVector3());
        UpdateBobbing();
        if (!IgnoreHudScreenDisplacement)
        {
            // Half way out with the disc on, 0.5 * 70 * 0.65 gives 22.75 units. The far view takes
            // the push back to nothing as its share nears 1.
            var share = mDisplacementIsReduced || Disc.IsEnabled() ? ReducedPush : 1;
            place += towardsMiddle * mHudCenterDisplacementRadium * share * (1 - FarViewShare());
        }
        place.Y += mMainPositionDisplacementUpDown * mUpDownMaxDisplacement * mCameraManager.mZoom;
        // The base keeps its depth and the others are set off from it, which holds the order of
        // base, face and disc, sign, count.
        var depth = Base.Transform.Position.Z;
        Base.Transform.Position = new Vector3(place, depth);
        Face.Transform.Position = Disc.Transform.Position = new Vector3(place, depth - 0.015f);
        mSign.Transform.Position = new Vector3(place, depth - 0.018f);
        PlaceCountDown(depth - 0.02f);
        mFade?.IsPointedAt = mIsUnderMouse || mHasTouch || mIsCurrentConnectable;
        if (!PointsAtDevice)
            return;
        // Measured from the place after push and bob. A device straight below gives 0 degrees, one
        // to the right 90, one straight above 180.
        var way = mLogicConnectable.GetPosition().ToVector2() - place;
        Base.Transform.LocalAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(way.X, -way.Y)));
    }

    /// <summary>The area that takes touches reaches after the pushed sprites, but never leaves the finger that presses it.</summary>
    public virtual void UpdateClickQuadOffset(Vector3 aDirection)
    {
        if (mHasTouch)
            return;
        // Only a side towards the middle gains a margin, and only past half way out: a direction
        // of 0.8 in X gives 0.8 * 25 = 20 on the right and 0 on the left.
        var margins = (Margin(-aDirection.X), Margin(aDirection.X), Margin(-aDirection.Y), Margin(aDirection.Y));
        if (margins == (clickQuadOffsetLeft, clickQuadOffsetRight, clickQuadOffsetBottom, clickQuadOffsetTop))
            return;
        (clickQuadOffsetLeft, clickQuadOffsetRight, clickQuadOffsetBottom, clickQuadOffsetTop) = margins;
        SetClickQuad();

        static float Margin(float push) => push > 0.5f ? push * ClickMargin : 0;
    }

    public override void SetClickQuad()
    {
        // The base has to fill the quad first, since the device's tile is added to it. Power is
        // read at the time of the call.
        base.SetClickQuad();
        if (!IncludesDevice || mLogicConnectable == null)
            return;
        var device = new Quad(mLogicConnectable.GetPosition(), TileMapElement.TileSize, TileMapElement.TileSize);
        if (mLogicConnectable.mIsPowered)
            quad.AddQuadToTotalArea(device);
        else
            quad = device;
    }

    private void SetSpriteSizes(Vector2 face, Vector2 under) =>
        (mHudSpriteInitialSpriteSizeUpUnaCapa, mHudSpriteInitialSpriteSizeDown) = (face, under);

    private void UpdatePressGrowth()
    {
        var step = Time.Delta * GetPressButtonIncrSpeed();
        mCurrentPressEffectIncr = IsPressed() && !HasATouch()
            ? MathF.Min(mCurrentPressEffectIncr + step, GetMaxPressButtonIncr())
            : MathF.Max(mCurrentPressEffectIncr - step, 0);
    }

    private void UpdateFocusPulse()
    {
        // The swell drops to 0 at once, but both phases stay where they were and go on from there.
        if (!mIsCurrentConnectable || IsPressed() || (mGameManager.GetCursor() is var cursor && cursor != null && cursor.mHideHud))
        {
            mCurrentPressEffectIncrExtraForCurrentConnectable = 0;
            return;
        }
        // A swing from -1 to 1 takes 2 / 5 = 0.4 seconds, or about 0.1 while fast turns remain.
        var step = Time.Delta * 5 * (mIterationsPendingSinceFocus > 0 ? 4.166f : 1);
        mPercForFocus += mFocusGoingUp ? step : -step;
        // Set back to the end just passed, the phase gives the new direction by its sign: down
        // from 1, up from -1.
        if (MathF.Abs(mPercForFocus) > 1)
        {
            mPercForFocus = MathF.Sign(mPercForFocus);
            mFocusGoingUp = mPercForFocus < 0;
            mIterationsPendingSinceFocus = Math.Max(0, mIterationsPendingSinceFocus - 1);
        }
        // Half the step of the blink, so the button swells one way while the blink goes there and
        // back.
        mPercForFocusIncr += (mFocusIncrGoingUp ? step : -step) / 2;
        // The face is lit when the button is at its largest.
        if (mFocusIncrGoingUp && mPercForFocusIncr > 1)
            (mFocusIncrGoingUp, mPercForFocus) = (false, 1);
        else if (mPercForFocusIncr < -1)
            (mFocusIncrGoingUp, mPercForFocusIncr) = (true, -1);
        // Turns the phase from -1 to 1 into a growth from 0 to 0.13.
        mCurrentPressEffectIncrExtraForCurrentConnectable = (mPercForFocusIncr + 1) * 0.065f;
        SetHover(mPercForFocus > -0.5f);
    }

    private void RestartFocusPulse(int fastTurns)
    {
        mFocusGoingUp = mFocusIncrGoingUp = true;
        mPercForFocus = mPercForFocusIncr = 0;
        mIterationsPendingSinceFocus = fastTurns;
    }

    private void UpdateBobbing()
    {
        ref var height = ref mMainPositionDisplacementUpDown;
        var step = Time.Delta * mUpDownSpeed;
        // Once the bobbing is off, the button sinks from wherever it is; from 1 that takes 1 /
        // 3.7, about 0.27 seconds.
        if (!mDoingUpDownAnimation)
            height -= step;
        else
        {
            var top = mCameraManager.IsFarViewActive() ? BobInFarView : 1;
            // The step shrinks with the top, so one way up takes equally long in both views.
            height += (mGoingUp ? step : -step) * top;
            if (height >= top)
            {
                mGoingUp = false;
                // When the far view begins it may be much higher: from there it sinks.
                if (top == 1 || height < 0.45f)
                    height = top;
            }
        }
        if (height <= 0)
            (height, mGoingUp) = (0, true);
    }

    /// <summary>From 0 as the far view begins to 1 when the whole level shows.</summary>
    private float FarViewShare()
    {
        if (mHudMapController == null || !mHudMapController.IsFarViewState())
            return 0;
        var before = mHudMapController.mRealZoomBeforeFarView;
        // With a far view begun at zoom 2 and a level that shows whole at 6, a zoom of 4 gives
        // 0.5. If it began at the widest zoom, the division would be by 0, so the share counts as
        // 1.
        var whole = mCameraManager.mLevelMaxZoomScale - before;
        return MathF.Abs(whole) < 1e-5f ? 1 : (mCameraManager.mZoom - before) / whole;
    }

    private void ResetPlacement()
    {
        mIsCurrentConnectable = mWasCurrentConnectable = false;
        RestartFocusPulse(fastTurns: 0);
        mDoingUpDownAnimation = mDisplacementIsReduced = false;
        mGoingUp = true;
        mMainPositionDisplacementUpDown = 0;
        // It pops up.
        mCurrentPressEffectIncr = 1;
    }
}
