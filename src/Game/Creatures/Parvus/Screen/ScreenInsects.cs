using NightShift.Engine;

namespace NightShift.Game;

/// <summary>In a scene that has this, swarms bring their insects onto the screen in whichever chapter.</summary>
public class ScreenInsects : Component;
