using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The player's one pointer. All that a way does goes through here, as pixels and button presses.</summary>
public sealed class Hand(Stage stage)
{
    /// <summary>The middle first; where something lies over that, a player aims a little beside it.</summary>
    private static readonly Vector2[] sAims = [new(0, 0), new(0, -0.3f), new(0, 0.3f), new(-0.3f, 0), new(0.3f, 0)];

    private double mDownSince;

    public bool IsDown { get; private set; }

    private static HudManager Hud => HudManager.GetInstance();

    public void Tap(HudElement element)
    {
        Hold(element);
        Release();
    }

    public void Hold(HudElement element) => Hold(element, AreaOf(element));

    /// <summary>Presses an element within that part of the world.</summary>
    public void Hold(HudElement element, Quad area)
    {
        if (!element.IsEnabled() || !Hud.GetActivatedHudElementsList().Contains(element))
            throw new Refusal($"{element.Name} does not show");
        var aims = sAims.Select(aim => area.center + aim * new Vector2(area.width, area.height)).Where(Eyes.Sees).ToList();
        if (aims.Count == 0)
            throw new Refusal("it is not in the picture");
        var place = aims.FirstOrDefault(aim => CoverOf(element, aim) == null, aims[0]);
        if (CoverOf(element, place) is { } cover)
            throw new Refusal($"{cover.Name} lies over it");
        Down(Hud.WorldToScreen(place));
        if (element.IsClickedDownOrStay())
        {
            stage.Play.Step();
            return;
        }
        Release();
        throw new Refusal("it does not take the touch");
    }

    /// <summary>A short touch on the floor, which the intern must take as an order to go to just that tile.</summary>
    public void Tap(Tile tile)
    {
        var walker = Hud.GetHudElement<HudVavoveController>("HudVavoveController") ?? throw new Refusal("nobody walks here");
        var size = tile.GetTileMapTileSize();
        Tile? ordered = null;
        void Note(Tile goal) => ordered = goal;
        walker.Ordered += Note;
        try
        {
            Hold(walker, new Quad(tile.GetTileCenterWorldPosition().ToVector3(), size.X, size.Y));
            Release();
        }
        finally
        {
            walker.Ordered -= Note;
        }
        if (ordered != tile)
            throw new Refusal(ordered is null ? "he cannot be sent there" : $"the tap sends him to {Report.Of(ordered)}");
    }

    /// <summary>Presses whatever lies at a pixel, counted from the lower left corner.</summary>
    public void Down(Vector2 pixel)
    {
        if (IsDown)
            throw new ProofFailure("the pointer still holds something");
        Input.MoveMouse(pixel);
        Input.PressMouse(0);
        (IsDown, mDownSince) = (true, Time.SinceStart);
        stage.Play.Step();
    }

    /// <summary>Glides to a place in the world, held down or not.</summary>
    public void MoveTo(Vector2 place, float seconds = 0.3f) => MoveToPixel(Hud.WorldToScreen(place), seconds);

    public void MoveToPixel(Vector2 pixel, float seconds = 0.3f)
    {
        var to = Vector2.Clamp(pixel, Vector2.Zero, new Vector2(Screen.Width - 1, Screen.Height - 1));
        stage.Play.Glide(Input.MousePosition, to, seconds, Input.MoveMouse);
    }

    public void Release()
    {
        stage.Play.EndTap(mDownSince);
        Input.ReleaseMouse(0);
        IsDown = false;
        stage.Play.Step(2);
    }

    /// <summary>Where an element can be pressed, in the world.</summary>
    public static Quad AreaOf(HudElement element) => element.isMapElement
        ? element.quad
        : new Quad(Hud.HudToWorld(element.quad.center).ToVector3(), element.quad.width, element.quad.height);

    /// <summary>The element that would get a touch at that place instead.</summary>
    private static HudElement? CoverOf(HudElement element, Vector2 place) => Hud.GetActivatedHudElementsList()
        .Where(other => other != element && other.clickPriority > element.clickPriority)
        .FirstOrDefault(other => other.IsEnabled() && !other.IsPaused() && !other.IsStacked() && other.CanClick() &&
            !other.canClickThrough && AreaOf(other).IsPointInsideQuad(place));
}
