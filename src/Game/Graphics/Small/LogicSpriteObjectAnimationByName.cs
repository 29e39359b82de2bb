namespace NightShift.Game;

/// <summary>Decor that plays one animation: screens, lights, machines.</summary>
public class LogicSpriteObjectAnimationByName : LogicWithGraphicsBasic
{
    public string AnimationToPlay = "";

    /// <summary>So that several of them don't move in step.</summary>
    public bool startsInRandomFrame;

    private GraphicsSprite? mSprite;

    public override void Initialize()
    {
        base.Initialize();
        mSprite = GetComponentInChildren<GraphicsSprite>(includeInactive: true);
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (newState.subState == LogicState.Idle)
            PlayAnimation();
    }

    protected void PlayAnimation()
    {
        mSprite?.SetAnimation(AnimationToPlay);
        if (startsInRandomFrame)
            mSprite?.SetRandomFrame();
    }
}
