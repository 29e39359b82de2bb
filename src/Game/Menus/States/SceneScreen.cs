using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The HUD elements below it belong to a screen, in this scene only. Those that are active show when it opens.</summary>
public class SceneScreen : Component
{
    public GameState State;
}
