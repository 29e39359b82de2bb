namespace NightShift.Game;

/// <summary>Over which shoulder a character turns round.</summary>
public enum SpriteTurnMode { ForceLeft, ForceRight, Random }
