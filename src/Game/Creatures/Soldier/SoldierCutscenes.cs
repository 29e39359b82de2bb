using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What guards say.</summary>
public partial class SoldierCutscenes : Component
{
}
