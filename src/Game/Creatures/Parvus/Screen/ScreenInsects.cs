using NightShift.Engine;

namespace NightShift.Game;

/// <summary>In a scene that has this, insects come onto the screen in whichever chapter: with swarms, and in the minigame.</summary>
public class ScreenInsects : Component;
