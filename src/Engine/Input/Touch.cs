using System.Numerics;

namespace NightShift.Engine;

/// <summary>A finger on the screen, or the mouse standing in for one.</summary>
/// <param name="FingerId">0 to 4, kept while the finger is down.</param>
/// <param name="Position">In pixels from the lower left corner.</param>
/// <param name="Change">Way since the last frame.</param>
public readonly record struct Touch(int FingerId, Vector2 Position, Vector2 Change, TouchPhase Phase);
