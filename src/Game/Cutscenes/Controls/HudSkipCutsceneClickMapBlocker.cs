using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Unseen, it catches touches where the skip button was a moment ago, so that nobody walks by mistake.</summary>
public class HudSkipCutsceneClickMapBlocker : HudSprite
{
    /// <summary>Size of the skip button too.</summary>
    internal static readonly Vector2 Size = new(293, 283);

    /// <summary>Seconds.</summary>
    public float TimeToDisappear = 0.5f;

    /// <summary>Seconds in which it lies over the speech too, if the player has just skipped.</summary>
    public float TimeOverSpeech = 0.7f;

    private float mCurrentTime;

    public override void Initialize()
    {
        InitializeSprite();
        mSprite.SetSize(Size);
        base.Initialize();
    }

    public void SetSkipCutscene(HudSkipCutscene aHudSkipCutscene)
    {
        SetSpriteSize(aHudSkipCutscene.GetSpriteBaseSize());
        mCurrentTime = 0;
        clickQuadOffsetRight = aHudSkipCutscene.TimeSinceLastSkipIsOver() ? 0 : aHudSkipCutscene.WidthOfSpeech;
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
        mCurrentTime += Time.Delta;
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
