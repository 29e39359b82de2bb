namespace NightShift.Game;

/// <summary>Shapes of screens.</summary>
public enum ResolutionModes { Res_16_9, Res_16_10, Res_3_2, Res_4_3 }
