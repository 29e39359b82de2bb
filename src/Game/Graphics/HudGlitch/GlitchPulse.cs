namespace NightShift.Game;

/// <summary>One kind of colour shift: how far it rises and falls, how fast, and how often it stays for a while.</summary>
internal sealed record GlitchPulse(GlitchRange Top, GlitchRange Bottom, GlitchRange Speed, float HoldChance);
