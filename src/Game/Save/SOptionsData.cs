namespace NightShift.Game;

/// <summary>What each player sets for himself. All values go from 0 to 1.</summary>
public struct SOptionsData()
{
    public float Music = 0.2f;
    public float Effects = 0.3f;
    public float Voices = 0.8f;

    /// <summary>How fast the pointer moves.</summary>
    public float TVDistance = 0.5f;
}
