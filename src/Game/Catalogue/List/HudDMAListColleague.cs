using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Stands above the facts of somebody who shares a page of the catalogue: a portrait, and the name beside it.</summary>
public class HudDMAListColleague : HudDMAListMainTitle
{
    private AtlasSprite mPortrait = null!;

    public override void Initialize()
    {
        mPortrait = Part<AtlasSprite>("Portrait");
        base.Initialize();
    }

    public override void SetInitialCharacterSize() => SetCharacterSize(2.1f);

    public void ShowPortrait(string name) => mPortrait.Play(name);

    public override void Hide()
    {
        base.Hide();
        mPortrait.Enabled = false;
    }

    public override void Show()
    {
        base.Show();
        mPortrait.Enabled = true;
    }
}
