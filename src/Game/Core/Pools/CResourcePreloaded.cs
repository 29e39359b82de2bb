using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A look or a shape that a script of the level wants at hand.</summary>
public record CResourcePreloaded(Material? MaterialPreloaded, Mesh? MeshPreloaded);
