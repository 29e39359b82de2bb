/*
 * Switches a door's warning lights for three reasons that can overlap: a move, the alarm and a
 * script. Each switch ends in SetLights, which drives the door's own lights and the extra ones
 * alike. StartMoving turns them on and sets a countdown that runs once the door is at rest;
 * FollowAlarm, called at the head of UpdateState, turns them on for an alarm and off after it.
 * LightsOffExceptIfAlarmActive settles the overlap, as it gives way to the permanent flag first
 * and to a running alarm second.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The warning lights: on while it moves and a little longer, during an alarm, or because a script says so.
public partial class LogicSystemDoor
{
    /// <summary>Seconds that they stay on after a move.</summary>
    public float mTimeLightsOnAfterClose = 3;

    public bool HideLight1;
    public bool HideLight2;

    /// <summary>More of them, elsewhere in the level.</summary>
    public LogicInGame[] ExtraLights = [];

    private GraphicsSprite? mLightX1, mLightX2, mLightUp1, mLightUp2;
    private GraphicsSprite?[] mExtraLights = [];
    /// <summary>
    /// Counts down only in the updates of the closed and open states, so the 3 seconds start when
    /// the move ends, whichever way it went; zero or less means no countdown.
    /// </summary>
    private float mCurrentTimeLightsOnAfterClose;
    private bool mLightsAreOn;
    private bool mLightsAreOnPermanently;
    private bool mNeedsToCloseWhenAlarmIsOff;
    private bool mIgnoreAlarmForLights;

    public void LightsOn()
    {
        SetLights(true);
        mIgnoreAlarmForLights = false;
    }

    public void LightsOnPermanently()
    {
        SetLights(true);
        mLightsAreOnPermanently = true;
    }

    public void EndLightsOnPermanently() => mLightsAreOnPermanently = false;

    /// <summary>
    /// With aIngoreAlarm true, a running alarm cannot turn them back on until LightsOn clears the
    /// flag; the permanent flag is not asked here.
    /// </summary>
    public void LightsOff(bool aIngoreAlarm = true)
    {
        mIgnoreAlarmForLights = aIngoreAlarm;
        SetLights(false);
    }

    public void LightsOffExceptIfAlarmActive()
    {
        if (mLightsAreOnPermanently)
            return;
        if (mGameManager.IsScreenAlarmEffectActive())
            mNeedsToCloseWhenAlarmIsOff = true;
        else
            LightsOff(false);
    }

    public override void SetNewOrientation(Orientation8 aOrientation)
    {
        base.SetNewOrientation(aOrientation);
        if (aOrientation >= Orientation8.Default)
            return;
        Show(mLightX1, !IsSide(aOrientation) && !HideLight1);
        Show(mLightX2, !IsSide(aOrientation) && !HideLight2);
        Show(mLightUp1, IsSide(aOrientation) && !HideLight1);
        Show(mLightUp2, IsSide(aOrientation) && !HideLight2);
    }

    public override void SetRotationFromOrientation(Orientation8 aOrientation, Transform? aGraphics, Transform? aPhysics)
    {
        base.SetRotationFromOrientation(aOrientation, aGraphics, aPhysics);
        TurnScalerOf(mLightX1);
        TurnScalerOf(mLightUp1);
    }

    private void FindLights()
    {
        // A null entry or a missing sprite keeps its place as null, so the alternation by index in
        // SetLights does not shift.
        mExtraLights = [.. ExtraLights.Select(
            static light => light?.Owner.FindChild("GraphicsParent/GraphicsScaler/Sprite")?.GetComponent<GraphicsSprite>())];
        mLightX1 = OptionalPart<GraphicsSprite>("GraphicsParentSpriteLightX/GraphicsScaler/SpriteLightX1");
        mLightX2 = OptionalPart<GraphicsSprite>("GraphicsParentSpriteLightX/GraphicsScaler/SpriteLightX2");
        mLightUp1 = OptionalPart<GraphicsSprite>("GraphicsParentSpriteLightUp/GraphicsScaler/SpriteLightUp1");
        mLightUp2 = OptionalPart<GraphicsSprite>("GraphicsParentSpriteLightUp/GraphicsScaler/SpriteLightUp2");
    }

    private void FollowAlarm()
    {
        var isAlarm = mGameManager.IsScreenAlarmEffectActive();
        if (!mLightsAreOn && isAlarm && !mIgnoreAlarmForLights)
        {
            LightsOn();
            // Set after LightsOn, because SetLights clears it.
            mNeedsToCloseWhenAlarmIsOff = true;
        }
        if (mNeedsToCloseWhenAlarmIsOff && !isAlarm)
            LightsOffExceptIfAlarmActive();
    }

    private void UpdateTimeAfterClose()
    {
        if (mCurrentTimeLightsOnAfterClose <= 0)
            return;
        mCurrentTimeLightsOnAfterClose -= Time.Delta;
        if (mCurrentTimeLightsOnAfterClose <= 0)
            LightsOffExceptIfAlarmActive();
    }

    /// <summary>Neighbours turn against each other, and no two in step.</summary>
    private void SetLights(bool areOn)
    {
        mLightsAreOn = areOn;
        mNeedsToCloseWhenAlarmIsOff = false;
        Play(mLightX1, false);
        Play(mLightX2, true);
        Play(mLightUp1, false);
        Play(mLightUp2, true);
        // With neither own light hidden, entries 0, 1, 2 get false, true, false; with either one
        // hidden the pattern flips to true, false, true.
        for (var i = 0; i < mExtraLights.Length; i++)
            Play(mExtraLights[i], i % 2 == 1 != (HideLight1 || HideLight2));

        void Play(GraphicsSprite? light, bool isReversed)
        {
            light?.SetAnimation(areOn ? "Active" : "Idle", isReversed);
            light?.SetRandomFrame();
        }
    }
}
