/*
 * Times whole frames of the menu scene, first with its HUD switched off and then with sixty
 * sliders, so that the two figures show what the sliders cost. Run loads the menu, empties it and
 * measures the local Frame twice, with AddSliders in between. Frame keeps the finger's place and
 * state across both measurements.
 */
using System.Numerics;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>A crowded HUD: whole frames of a menu with sixty sliders, while a finger taps all over them.</summary>
internal static class HudBench
{
    private const int Sliders = 60;

    public static void Run()
    {
        GameSetup.Forget();
        App.DataFolder = Directory.CreateTempSubdirectory("bench").FullName;
        Scenes.Load("Menu");
        do
            GameLoop.RunFrame(0.01f);
        while (!ManagerController.LevelIsLoaded || !GameManager.GetInstance().IsNotResetingOrLoadingNextLevel());
        World.Find("Picture")?.Destroy();
        HudManager.GetInstance().DeactivateAllHudElements();
        var (finger, isDown) = (0f, false);
        Measure.Print("frame of a menu without anything", 0.5, 1000, Frame);
        AddSliders();
        Measure.Print($"frame of it with {Sliders} sliders", 0.5, 1000, Frame);
        // App.DataFolder alone holds the path of the temporary folder, so it is used before the
        // reset.
        Directory.Delete(App.DataFolder, recursive: true);
        GameSetup.Forget();

        void Frame()
        {
            // The finger moves 7 to the right per frame at half the screen's height; on a width of
            // 1280, 1274 is followed by 1. It presses and lifts in turn, so a tap takes two
            // frames.
            var place = new Vector2(finger = (finger + 7) % Screen.Width, Screen.Height / 2f);
            if (isDown)
                Input.ReleaseFinger(0, place);
            else
                Input.PressFinger(0, place);
            isDown = !isDown;
            GameLoop.RunFrame(0.01f);
        }
    }

    private static void AddSliders()
    {
        var hud = HudManager.GetInstance();
        var template = Resources.LoadTemplate("GUI/HUD/SliderMusic")!;
        for (var i = 0; i < Sliders; i++)
        {
            var copy = GameManager.GetInstance().CreateDeactivatedGameObject(template);
            copy.Name = $"Slider{i}";
            var slider = copy.GetComponent<HudElement>()!;
            // Ten to a row, six rows: slider 37 gets 7 * 180 - 800 = 460 and 3 * 160 - 400 = 80.
            slider.positionOffset = new Vector2(i % 10 * 180 - 800, i / 10 * 160 - 400);
            hud.AddHudElement(slider);
            hud.ActivateHudElement(slider);
        }
        // Sliders that do not show would make the second figure look too good, so the benchmark
        // stops instead.
        if (hud.GetActiveHudCount() < Sliders)
            throw new InvalidOperationException("The sliders do not show");
    }
}
