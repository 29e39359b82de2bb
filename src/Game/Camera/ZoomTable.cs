namespace NightShift.Game;

/// <summary>Zoom scales for one class of devices.</summary>
public sealed record ZoomTable(
    float Closest, float Closer, float Close, float Far, float Further, float Furthest,
    float MaxInGame, float ModificationSpeed);
