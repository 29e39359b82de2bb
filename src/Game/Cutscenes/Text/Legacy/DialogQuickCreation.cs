using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Marks an object as the place for a <see cref="DialogController"/>; it does nothing.</summary>
public sealed class DialogQuickCreation : Component;
