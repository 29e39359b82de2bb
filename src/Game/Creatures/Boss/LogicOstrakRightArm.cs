using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Marks the arm that stays on the boss. It does nothing by itself.</summary>
public class LogicOstrakRightArm : Component;
