namespace NightShift.Game;

/// <summary>A face of the board: the same whatever is said.</summary>
public sealed class FaceSpriteControllerWarlord : FaceSpriteController;
