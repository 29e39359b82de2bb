namespace NightShift.Game;

/// <summary>In which modes of a level an object takes part.</summary>
public enum ChallengeFlag
{
    ONLY_CHALLENGE,
    ONLY_REGULAR,
    REGULAR_AND_CHALLENGE,
}
