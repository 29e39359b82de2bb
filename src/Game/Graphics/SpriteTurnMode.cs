namespace NightShift.Game;

/// <summary>The side through which a half turn between up and down is drawn.</summary>
public enum SpriteTurnMode { ForceLeft, ForceRight, Random }
