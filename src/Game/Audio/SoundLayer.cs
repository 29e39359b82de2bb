namespace NightShift.Game;

/// <summary>The groups in which volumes, pauses and fades reach the sounds. No sound is on <see cref="All"/> itself.</summary>
public enum SoundLayer { FX, Songs, FXMenu, Voice, FXInGameInterface, All }
