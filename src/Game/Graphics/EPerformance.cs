namespace NightShift.Game;

/// <summary>At which graphics quality something is still drawn.</summary>
public enum EPerformance { NotAffected, None, DisableIfNotMax, DisableIfNotMedium }
