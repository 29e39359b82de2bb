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

    private float mCurrentTime;

    public override void Initialize()
    {
        InitializeSprite();
        mSprite.SetSize(Size);
        base.Initialize();
    }

    public void SetSkipCutscene(HudSkipCutscene aHudSkipCutscene) => SetSpriteSize(aHudSkipCutscene.GetSpriteBaseSize());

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
        if (mCurrentTime >= TimeToDisappear)
            mHudManager.DeactivateHudElement(this);
        return currentState;
    }
}
