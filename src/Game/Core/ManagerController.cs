using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Brings a scene up step by step and then drives all managers.</summary>
public partial class ManagerController : Component
{
}
