using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A web is a wall to the spider and death to the intern. It lasts until the next reset.
public partial class LogicAraneaUtils
{
    /// <summary>The first four leave the side to chance.</summary>
    public enum WebType { Horizontal, Vertical, VerticalWide, HorizontalWide, Up, Down, Left, Right, UpWide, DownWide, LeftWide, RightWide }

    public static readonly TileTable<LogicAraneaUtils> sAraneaWebInstances = [];

    private static readonly Vector2 sTallWebSize = new(166, 332);

    /// <summary>An old web that the level places. It is only to look at.</summary>
    public bool IsTilemapWeb;

    /// <summary>How such a one is drawn: in the tall form; over the walls.</summary>
    public bool isWideWeb, isOverWeb = true;

    public WebType mWebType;

    /// <summary>A web that is there already is spun anew.</summary>
    public static LogicAraneaUtils? CreateNewWeb(Vector3 aPosition, WebType aWebType)
    {
        var tile = TilemapModule.GetInstance().GetTile(aPosition.ToVector2());
        if (tile is null || Put(aPosition.ToVector2(), sAraneaWebInstances.At(tile)) is not { } web)
            return null;
        // Only now: the reset takes a web out of the table.
        sAraneaWebInstances[tile] = web;
        web.SetEffectOrientation(aWebType);
        web.SetNewState(To(LogicAraneaUtilsState.WebStart));
        return web;
    }

    public static Orientation8 GetWebTypeOrientation(WebType aType) => aType switch
    {
        WebType.Up or WebType.UpWide => Orientation8.Up,
        WebType.Down or WebType.DownWide => Orientation8.Down,
        WebType.Left or WebType.LeftWide => Orientation8.Left,
        WebType.Right or WebType.RightWide => Orientation8.Right,
        _ => Orientation8.Default,
    };

    public static WebType GetWebType(bool isVertical, bool isWide) => (isVertical, isWide, Dice.Value > 0.5f) switch
    {
        (true, true, var heads) => heads ? WebType.LeftWide : WebType.RightWide,
        (true, false, var heads) => heads ? WebType.Left : WebType.Right,
        (false, true, var heads) => heads ? WebType.UpWide : WebType.DownWide,
        (false, false, var heads) => heads ? WebType.Down : WebType.Up,
    };

    public static WebType GetWebType(Orientation8 aOrientation, bool isWide) => aOrientation switch
    {
        Orientation8.Up => isWide ? WebType.LeftWide : WebType.Left,
        Orientation8.Right => isWide ? WebType.UpWide : WebType.Up,
        Orientation8.Down => isWide ? WebType.RightWide : WebType.Right,
        Orientation8.Left => isWide ? WebType.DownWide : WebType.Down,
        _ => WebType.Down,
    };

    public void SetEffectOrientation(WebType aWebType)
    {
        mWebType = aWebType >= WebType.Up ? aWebType : GetWebType(
            isVertical: aWebType is WebType.Vertical or WebType.VerticalWide,
            isWide: aWebType is WebType.VerticalWide or WebType.HorizontalWide);
        SetEffectOrientation(GetWebTypeOrientation(mWebType) switch
        {
            Orientation8.Up => Orientation8.Right,
            Orientation8.Down => Orientation8.Left,
            Orientation8.Left => Orientation8.Down,
            _ => Orientation8.Up,
        });
    }

    private void EnterWebStart()
    {
        MoveToTileCentre();
        SetWebAnimation("WebStart");
        if (IsUpright)
            mEffectOrientation = mEffectOrientation == Orientation8.Down ? Orientation8.Left : Orientation8.Right;
    }

    private void EnterWebIdle()
    {
        if (!IsTilemapWeb)
        {
            MoveToTileCentre();
            SetWebAnimation("WebIdle");
            return;
        }
        mSpriteCold.Disable();
        mEffectOrientation = GetCurrentTile() is { } tile && (tile.mPosX + tile.mPosY) % 2 == 1 ? Orientation8.Right : Orientation8.Left;
        var sprite = isOverWeb && !isWideWeb ? mSpriteOverCold : mSpriteCold;
        sprite.Enable();
        sprite.SetSize(isWideWeb ? sTallWebSize : new Vector2(250, 166));
        sprite.SetAnimation(isWideWeb ? "WebIdleVertical" : "WebIdle", mEffectOrientation);
        sprite.Transform.LocalPosition = sprite.Transform.LocalPosition with { Z = -0.0001f * Dice.Value };
    }

    private void SetWebAnimation(string aAnimation)
    {
        var isVertical = GetWebTypeOrientation(mWebType) is Orientation8.Left or Orientation8.Right;
        var isWide = mWebType >= WebType.UpWide;
        mSpriteCold.Enable();
        mSpriteCold.SetAnimation(isVertical ? SpriteNames.Get(aAnimation, "Vertical") : aAnimation, mEffectOrientation);
        mSpriteCold.SetSize(isVertical ? sTallWebSize : new Vector2(isWide ? 350 : 250, 166));
        if (isVertical)
            SetDepth(GetGraphicsPositionParamsBaseCorrection(), GraphicsZ.PERSONAJES, isWide ? -50 : -30);
    }
}
