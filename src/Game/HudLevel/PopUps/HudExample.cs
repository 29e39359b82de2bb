namespace NightShift.Game;

/// <summary>The least that a panel needs: hidden until it is asked for. A level may have several of one name.</summary>
public class HudExample : HudTexture
{
    private string? mOriginalName;

    public override void Initialize()
    {
        mOriginalName ??= Name;
        Name = $"{mOriginalName}{Owner.Id}";
        base.Initialize();
        SetRendererEnabled(false);
    }

    public void ShowPanel() => SetRendererEnabled(true);

    protected override void ChangeState(StatePair newState)
    {
        if (newState.subState is LogicState.Idle or LogicState.Deactivated)
            SetRendererEnabled(false);
    }
}
