using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Unseen, it catches what was still meant for the skip button, so that nobody walks or opens a door by mistake. Whoever hammers
/// through a scene notices its end late: so each press starts its time anew, but no place and no key may stay deaf for long.
/// </summary>
public class HudSkipCutsceneClickMapBlocker : HudSprite
{
    /// <summary>Size of the skip button too.</summary>
    internal static readonly Vector2 Size = new(293, 283);

    /// <summary>Seconds in which a press starts its time anew.</summary>
    private const float TimeToExtend = 2.2f;

    /// <summary>
    /// Seconds in which it takes the confirm key too, if the player has just skipped: longer than clicks on the speech, for a key is
    /// aimed at nothing.
    /// </summary>
    private const float TimeForKeys = 1.1f;

    /// <summary>Seconds.</summary>
    public float TimeToDisappear = 0.5f;

    /// <summary>Seconds in which it lies over the speech too, if the player has just skipped.</summary>
    public float TimeOverSpeech = 0.85f;

    private float mCurrentTime;
    private float mTimeSinceScene;
    private bool mHasSkipped;

    public bool TakesKeys => mHudManager.IsHudElementActive(Name) && mHasSkipped && mCurrentTime < TimeForKeys;

    public override void Initialize()
    {
        InitializeSprite();
        mSprite.SetSize(Size);
        base.Initialize();
    }

    public void SetSkipCutscene(HudSkipCutscene aHudSkipCutscene)
    {
        SetSpriteSize(aHudSkipCutscene.GetSpriteBaseSize());
        mCurrentTime = mTimeSinceScene = 0;
        mHasSkipped = !aHudSkipCutscene.TimeSinceLastSkipIsOver();
        clickQuadOffsetRight = mHasSkipped ? aHudSkipCutscene.WidthOfSpeech : 0;
        SetClickQuad();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mCurrentTime = 0;
    }

    public override void Enable()
    {
        base.Enable();
        if (GetRenderer() is { } renderer)
            renderer.Enabled = false;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        mTimeSinceScene += Time.Delta;
        mCurrentTime = mHasTouch && mTimeSinceScene < TimeToExtend ? 0 : mCurrentTime + Time.Delta;
        if (clickQuadOffsetRight > 0 && mCurrentTime >= TimeOverSpeech)
        {
            clickQuadOffsetRight = 0;
            SetClickQuad();
        }
        if (mCurrentTime >= TimeToDisappear)
            mHudManager.DeactivateHudElement(this);
        return currentState;
    }
}
