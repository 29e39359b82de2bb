using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A leg leaves sparks outside, and inside a knock; in a wall that shows its face, a dent that stays a while.
public partial class LogicAraneaUtils
{
    /// <summary>From this frame on the dent is there, which infrared shows too.</summary>
    private const int FirstFrameOfDent = 4;

    /// <summary>Seconds before a dent fades.</summary>
    public float mLegTimeUntilDissapear = 5;

    private bool mIsLeftLeg;
    private bool mHasDoneFadeOut;
    private float mCurrentTime;

    private bool ShowsDent => mEffectOrientation == Orientation8.Down && mSpriteCold.GetCurrentFrame() >= FirstFrameOfDent;

    public static LogicAraneaUtils? CreateLegHit(Vector3 aPosition, Orientation8 aOrientation, bool aIsLeftLeg)
    {
        if (Put(aPosition.ToVector2()) is not { } hit)
            return null;
        hit.SetEffectOrientation(aOrientation);
        hit.mIsLeftLeg = aIsLeftLeg;
        hit.SetNewState(To(LogicAraneaUtilsState.LegHitStart));
        return hit;
    }

    public static LogicAraneaUtils? CreateLegExplosion(Vector3 aPosition, Orientation8 aOrientation, bool aIsTop)
    {
        if (Put(aPosition.ToVector2()) is not { } sparks)
            return null;
        sparks.SetEffectOrientation(aOrientation);
        sparks.SetNewState(To(LogicAraneaUtilsState.LegHitExplosion));
        if (sparks.IsUpright || sparks.IsSideways)
            sparks.SetDepth(sparks.IsUpright ? -200 : aIsTop ? -500 : 0, GraphicsZ.PERSONAJES);
        return sparks;
    }

    public override void OnInfraredEnabled()
    {
        if (State == LogicAraneaUtilsState.LegHitStart && !ShowsDent)
            Draw(false);
    }

    public override void OnInfraredDisabled()
    {
        if (State == LogicAraneaUtilsState.LegHitStart)
            Draw(true);
    }

    private void EnterLegHit()
    {
        SetDepth(-200, GraphicsZ.PERSONAJES);
        mSpriteCold.Enable();
        if (IsUpright)
        {
            mSpriteCold.SetSize(124, 136);
            mSpriteCold.SetAnimation(Dice.Value > 0.7f ? "HitADown" : "HitBDown", mIsLeftLeg ? Orientation8.Left : Orientation8.Right);
        }
        else if (IsSideways)
        {
            mSpriteCold.SetSize(116, 63);
            mSpriteCold.SetAnimation("HitX", mEffectOrientation);
        }
        Turn(mEffectOrientation == Orientation8.Up ? 180 : 0);
        Draw(!mGameManager.IsInfraredActive());
    }

    private StatePair UpdateLegHit()
    {
        if (ShowsDent)
            Draw(true);
        if (!mSpriteCold.animationDone)
            return currentState;
        return IsUpright ? To(LogicAraneaUtilsState.LegHitEnd) : Deactivated;
    }

    private void EnterDent()
    {
        SetDepth(-200, GraphicsZ.PERSONAJES);
        mSpriteCold.Enable();
        mHasDoneFadeOut = false;
        mCurrentTime = 0;
    }

    private StatePair UpdateDent()
    {
        if (mHasDoneFadeOut)
            return mLightController is null or { mLightstate: LightState.Off } ? Deactivated : currentState;
        mCurrentTime += Time.Delta;
        if (mCurrentTime >= mLegTimeUntilDissapear)
        {
            mHasDoneFadeOut = true;
            mLightController?.SetFadeOutTime(1);
            mLightController?.SetLightState(LightState.FadeOut);
        }
        return currentState;
    }

    private void EnterExplosion()
    {
        mSpriteCold.Enable();
        Turn(mEffectOrientation switch { Orientation8.Up => 180, Orientation8.Right => 90, Orientation8.Left => 270, _ => 0 });
        mSpriteCold.SetAnimation("HitExplosion", Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right);
        mSpriteCold.SetSize(248, 272);
    }

    private void Draw(bool isDrawn)
    {
        if (mSpriteCold.GetRenderer() is { } drawn)
            drawn.Enabled = isDrawn;
    }
}
