using NightShift.Engine;

namespace NightShift.Game;

/// <summary>In a scene that has this, swarms bring their insects onto the screen whatever the edition.</summary>
public class ScreenInsects : Component;
