/*
 * Turns a group's colour into a picture name ending, which GroupMark uses to pick its sprite, and
 * into a drawing colour, which LogicConnectable writes into a material. The two tables are
 * independent: a colour added to the enum but not here gets an empty ending and plain white.
 */
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What each colour looks like.</summary>
public static class ConnectableColors
{
    /// <summary>Ends the names of its pictures. Black and brown have none of their own.</summary>
    public static string Suffix(this ConnectableColor color) => color switch
    {
        ConnectableColor.NONE => "_0",
        ConnectableColor.RED => "_1",
        ConnectableColor.BLACK or ConnectableColor.WHITE => "_2",
        ConnectableColor.YELLOW => "_3",
        ConnectableColor.PURPLE => "_4",
        ConnectableColor.GREEN => "_5",
        ConnectableColor.BROWN or ConnectableColor.ORANGE => "_6",
        ConnectableColor.BLUE => "_7",
        _ => "",
    };

    /// <summary>
    /// WHITE and NONE have no case and reach the default. Only brown passes an alpha, 204 / 255 =
    /// 0.8.
    /// </summary>
    public static Color Tint(this ConnectableColor color) => color switch
    {
        ConnectableColor.BLACK => new Color(0.5f, 0.5f, 0.5f),
        ConnectableColor.BLUE => new Color(0, 1, 1),
        ConnectableColor.BROWN => new Color(120 / 255f, 42 / 255f, 42 / 255f, 204 / 255f),
        ConnectableColor.GREEN => new Color(0, 1, 0),
        ConnectableColor.ORANGE => new Color(1, 0.4607843f, 0.0078431f),
        ConnectableColor.PURPLE => new Color(0.5f, 0, 0.5f),
        ConnectableColor.RED => new Color(1, 0, 0),
        ConnectableColor.YELLOW => new Color(1, 0.9215686f, 0.0156863f),
        _ => Color.White,
    };
}
