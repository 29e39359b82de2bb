/*
 * Works the view and the buttons of the screen through the stage's hand, and answers what is seen
 * and heard. Most deeds wait for a settled picture or for control before they touch anything.
 * LookAt repeats short drags until the tile is near the middle. Skip taps the skip button round by
 * round until the intern has control or has left the level.
 */
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Proofs;

/// <summary>The view, the buttons of the screen, and what is said.</summary>
public static class ScreenWords
{
    private const int MostDrags = 12;
    private const int MostSkips = 500;

    private static HudManager Hud => HudManager.GetInstance();

    [Deed("press {}")]
    public static void Press(Stage stage, HudElement button)
    {
        Hold(stage, button);
        stage.Hand.Release();
    }

    /// <summary>
    /// Keeps the button down; Press is this and a release.
    /// </summary>
    [Deed("hold {}")]
    public static void Hold(Stage stage, HudElement button)
    {
        stage.Until(() => Stage.IsSettled, "the picture");
        stage.Hand.Hold(button);
    }

    [Deed("release")]
    public static void Release(Stage stage) => stage.Hand.Release();

    /// <summary>Drags the view until that tile is well inside the picture.</summary>
    [Deed("look at {}")]
    public static void LookAt(Stage stage, Tile tile)
    {
        stage.AwaitControl();
        var middle = new Vector2(Screen.Width, Screen.Height) / 2;
        for (var drags = 0; drags < MostDrags; drags++)
        {
            var before = Hud.GetHudCenter();
            // The way in pixels from the middle of the screen to the tile.
            var way = Hud.WorldToScreen(tile.GetTileCenterWorldPosition()) - middle;
            // Limits a drag to half the screen either way, so that the hand stays between a
            // quarter and three quarters of it. For a tile 700 pixels to the right on a screen
            // 1920 wide, it goes from 1310 to 610.
            var stroke = Vector2.Clamp(way, -middle, middle);
            // Near enough is less than half way from the middle to the edge, on both axes: 480 by
            // 270 pixels at 1920 by 1080. The first drag is made in any case.
            if (drags > 0 && Vector2.Abs(way / middle) is { X: < 0.5f, Y: < 0.5f })
                break;
            stage.Hand.Down(middle + stroke / 2);
            stage.Hand.MoveToPixel(middle - stroke / 2);
            // At rest before it lets go, or the view would glide on.
            stage.Play.Play(0.2f);
            stage.Hand.Release();
            // The view has hardly moved, so it is at its limit and more drags would not help.
            if (Vector2.Distance(before, Hud.GetHudCenter()) < 1)
                break;
        }
        // At the limit the tile may still be visible away from the middle, and that is enough.
        if (!Eyes.CanSee(tile))
            throw new Refusal("the view does not go there");
    }

    /// <summary>Notches away from the player; towards him they count below 0.</summary>
    [Deed("turn the wheel {}")]
    public static void TurnWheel(Stage stage, float notches)
    {
        stage.Until(() => Stage.IsSettled, "the picture");
        Input.MoveMouse(new Vector2(Screen.Width, Screen.Height) / 2);
        Input.TurnWheel(notches);
        stage.Play.Play(1);
    }

    /// <summary>One press of the skip button: on to the next page or line.</summary>
    [Deed("next")]
    public static void Next(Stage stage)
    {
        stage.Until(CanSkip, "the skip button");
        stage.Hand.Tap(SkipButton!);
    }

    /// <summary>Presses the skip button until the scene is over.</summary>
    [Deed("skip")]
    public static void Skip(Stage stage)
    {
        // Leaving counts as well, because a scene may end in another level where he has no control
        // yet.
        bool IsOver() => WalkingWords.HasControl(stage) || WalkingWords.HasLeft(stage);
        for (var skips = 0; !IsOver(); skips++)
        {
            // Counts rounds, also those without a press, so that a scene which never gives control
            // back cannot hang the proof.
            if (skips == MostSkips)
                throw new ProofFailure("the scene does not end");
            if (CanSkip())
                stage.Hand.Tap(SkipButton!);
            // Looks for the end between presses, so that no tap falls into the level once he has
            // control.
            stage.Await(IsOver, 0.35f);
        }
    }

    [Sight("the screen reads {}")]
    public static bool Reads(Stage stage, string words) => stage.Eyes.Reads(words);

    [Sight("the screen shows {}")]
    public static bool Shows(Stage stage, string animation) => stage.Eyes.Shows(animation);

    [Sight("{} is on the screen")]
    public static bool IsOnScreen(Stage stage, string element) => Hud.IsHudElementActive(element);

    [Sight("somebody speaks")]
    public static bool SomebodySpeaks(Stage stage) => LuaModule.GetInstance().IsHudTextActive();

    [Sight("{} sounds")]
    public static bool Sounds(Stage stage, string clip) => Eyes.Hears(clip);

    [Sight("the whole level shows")]
    public static bool IsFarView(Stage stage) => Hud.GetHudElement<HudMapController>("HudMapController")?.IsFarViewModeOn() == true;

    /// <summary>
    /// The name alone is not enough: the picture must have settled too.
    /// </summary>
    [Sight("the scene is {}")]
    public static bool SceneIs(Stage stage, string scene) => Scenes.ActiveName == scene && Stage.IsSettled;

    private static HudSkipCutscene? SkipButton => Hud.GetHudElement<HudSkipCutscene>("HudSkipCutscene");

    /// <summary>
    /// The pattern fails on a missing button, which is why callers may use SkipButton! after this
    /// has held. The middle of the button must also be visible.
    /// </summary>
    private static bool CanSkip() => Stage.IsSettled && LuaModule.GetInstance().IsSkipEnabled() &&
        SkipButton is { IsBlocked: false } button && button.CanClick() && Eyes.Sees(Hand.AreaOf(button).center);
}
