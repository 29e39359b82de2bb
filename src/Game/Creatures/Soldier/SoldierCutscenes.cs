using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What guards say.</summary>
[Placeholder]
public partial class SoldierCutscenes : Component
{
}
