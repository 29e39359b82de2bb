namespace NightShift.Game;

/// <summary>Shows that a scene plays by itself.</summary>
[Placeholder]
public partial class HudCutsceneSign : HudElement
{
    public void UpdateRenderer() { }

    public bool IsActive() => false;

    /// <summary>Makes room for another sign for that many seconds.</summary>
    public void Hide(float aTime) { }
}
