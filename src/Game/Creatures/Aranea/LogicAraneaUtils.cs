using System.Numerics;

namespace NightShift.Game;

/// <summary>Webs and other traces of the spider.</summary>
[Placeholder]
public partial class LogicAraneaUtils : LogicInGame
{
    public enum WebType { Default }

    public static readonly TileTable<LogicAraneaUtils> sAraneaWebInstances = [];
    public static ObjectPool? sAraneaUtilsPool;

    public WebType mWebType;

    public static LogicAraneaUtils? CreateNewWeb(Vector3 aPosition, WebType aWebType) => null;

    public static Orientation8 GetWebTypeOrientation(WebType aType) => Orientation8.Default;

    public Orientation8 mEffectOrientationOriginal;
}
