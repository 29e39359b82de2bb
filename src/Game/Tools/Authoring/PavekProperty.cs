namespace NightShift.Game;

/// <summary>Anything else that is worth saying about a kind of tile.</summary>
public sealed class PavekProperty
{
    public string key = "";
    public string value = "";
}
