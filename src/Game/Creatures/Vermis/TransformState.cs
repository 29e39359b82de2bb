namespace NightShift.Game;

/// <summary>A worm's mood: calm, getting angry, angry, calming down.</summary>
public enum TransformState { Normal, Transform, Transformed, UnTransform }
