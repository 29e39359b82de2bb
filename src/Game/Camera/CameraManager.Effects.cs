using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Shaking, the muffled sound of outer space, and what lies on the screen.
public partial class CameraManager
{
    /// <summary>From this zoom on the view is outside the ship.</summary>
    private const float OuterSpaceZoom = 2.6f;

    /// <summary>How much the scrolling layers behind and in front of the ship follow the camera.</summary>
    public float ScrollDisplacementMultiplier = 2;

    private Quad mCurrentCameraScreenQuad;
    private bool mIgnoreOuterSpaceEffect;
    private bool mForceSpaceEffect;
    private bool mIsDoingQuake;
    private float mQuakeAmount;
    private float mTotalTimeQuake;
    private float mCurrentTimeQuake;
    private Vector3 mInitialQuakePos;
    private Vector3 mLastBeforeQuakePos;

    public void CameraQuake(float aAmount, float aTime)
    {
        mIsDoingQuake = true;
        mQuakeAmount = aAmount;
        mTotalTimeQuake = aTime;
        mCurrentTimeQuake = 0;
        mInitialQuakePos = mLastBeforeQuakePos = GetCameraPosition();
    }

    public void StartIgnoreOuterSpaceEffect() => SetOuterSpaceSwitch(ref mIgnoreOuterSpaceEffect, true);

    public void EndIgnoreOuterSpaceEffect() => SetOuterSpaceSwitch(ref mIgnoreOuterSpaceEffect, false);

    public void StartForceOuterSpaceEffect() => SetOuterSpaceSwitch(ref mForceSpaceEffect, true);

    public void EndForceOuterSpaceEffect() => SetOuterSpaceSwitch(ref mForceSpaceEffect, false);

    public void UpdateOuterSpaceEffectPerc()
    {
        if (mForceSpaceEffect)
        {
            mAudioManager.SetOutterSpaceEffectPerc(1, false);
            return;
        }
        var perc = mZoom > OuterSpaceZoom && !mIgnoreOuterSpaceEffect && mLevelMaxZoomScale > OuterSpaceZoom
            ? (mZoom - OuterSpaceZoom) / (mLevelMaxZoomScale - OuterSpaceZoom)
            : 0;
        mAudioManager.SetOutterSpaceEffectPerc(perc, !IsFarViewActive());
    }

    public void UpdateCameraScreenQuad() =>
        mCurrentCameraScreenQuad = new Quad(mCamera.Transform.Position, adaptedViewPortSize.X, adaptedViewPortSize.Y);

    /// <summary>On the screen, or no further beside it than the borders; the very edge counts as on it.</summary>
    public bool IsInsideCameraZone(Vector2 aPosition, float bordersX, float bordersY) =>
        aPosition.X >= mCurrentCameraScreenQuad.leftBound - bordersX && aPosition.X <= mCurrentCameraScreenQuad.rightBound + bordersX
        && aPosition.Y >= mCurrentCameraScreenQuad.bottomBound - bordersY && aPosition.Y <= mCurrentCameraScreenQuad.topBound + bordersY;

    private void SetOuterSpaceSwitch(ref bool which, bool on)
    {
        which = on;
        UpdateOuterSpaceEffectPerc();
    }

    // Movements start from where the camera would be without the shaking.
    private void RestoreQuake()
    {
        if (!mIsDoingQuake)
            return;
        mCurrentTimeQuake += Time.Delta;
        if (mCurrentTimeQuake >= mTotalTimeQuake)
            mIsDoingQuake = false;
        if (!mIsDoingQuake || !CameraHasFinishedTransition())
            SetPosition(TakeCareOfMargins(mLastBeforeQuakePos, mZoom));
    }

    private void UpdateQuake()
    {
        if (!mIsDoingQuake)
            return;
        if (!CameraHasFinishedTransition())
            mInitialQuakePos = mLastBeforeQuakePos = GetCameraPosition();
        var shift = new Vector3(Dice.Range(-mQuakeAmount, mQuakeAmount), Dice.Range(-mQuakeAmount, mQuakeAmount), 0);
        SetPosition(mInitialQuakePos + shift);
    }
}
