/*
 * Lists plain values, not flags, so a variable holds one hint at a time; None is 0 and therefore
 * what an unset field holds.
 */
namespace NightShift.Game;

/// <summary>Hints to whoever voices a line.</summary>
public enum AdditionalTextInfo
{
    None,
    CommunicatorVoiceFX,
    SaySlowly,
    Grito,
    Ironic,
    Enfadado,
    Burlon,
    Alegre,
    Feliz,
    Contrariado,
    Sorprendido,
    Divertido,
    AlejadoDelMicro,
    MicrofoneInterferences,
    Ingenuo,
    Triste,
    Orgulloso,
    Moribundo,
    ConRepeticionesYFallos,
    Victorioso,
    Asustado,
    Enfermo,
    UseVariousVoiceTonesFX,
    MutantVoiceFX,
}
