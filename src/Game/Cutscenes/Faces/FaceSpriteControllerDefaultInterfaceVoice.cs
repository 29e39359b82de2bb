namespace NightShift.Game;

/// <summary>The ship's loudspeaker: the same whatever is said.</summary>
public sealed class FaceSpriteControllerDefaultInterfaceVoice : FaceSpriteController;
