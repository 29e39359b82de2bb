namespace NightShift.Game;

/// <summary>The narrowest screen that shows as much of a level as a 16:9 one.</summary>
public enum ResolutionModes { Res_16_9, Res_16_10, Res_3_2, Res_4_3 }
