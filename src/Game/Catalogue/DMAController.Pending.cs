namespace NightShift.Game;

public partial class DMAController
{
    public string GetIDFromData(string aData) => "";

    public string GetExtrasIDFromData(string aData) => "";
}
