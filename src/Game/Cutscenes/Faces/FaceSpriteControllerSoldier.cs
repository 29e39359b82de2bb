namespace NightShift.Game;

/// <summary>A guard's face: the same whatever is said.</summary>
public sealed class FaceSpriteControllerSoldier : FaceSpriteController;
