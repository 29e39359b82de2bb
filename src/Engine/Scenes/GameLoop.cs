namespace NightShift.Engine;

/// <summary>One frame of the game, the same with and without a window.</summary>
public static class GameLoop
{
    /// <summary>In seconds. In a longer one somebody fast could leap over a bend, a door or his prey.</summary>
    private const float LongestFrame = 0.02f;

    private const int MostStepsPerFrame = 8;
    private static float sUnstepped;

    /// <summary>Plays on to the next picture: in one frame, or in several equal ones when it comes late.</summary>
    public static void RunToPicture(float elapsed)
    {
        var time = Math.Min(elapsed, Time.LongestDelta);
        // While a level loads, each frame is work that the player waits for.
        var frames = App.IsBusy?.Invoke() == true ? 1 : Math.Max(1, (int)MathF.Ceiling(time / LongestFrame));
        for (var i = 0; i < frames; i++)
            RunFrame(time / frames);
    }

    /// <summary>Runs fixed steps, physics, frame calls, routines and late calls. Drawing is up to the host.</summary>
    public static void RunFrame(float elapsed)
    {
        Scenes.ChangeIfWanted();
        World.Sweep();
        Renderer.Sweep();
        Time.Advance(elapsed);
        Input.Advance();

        sUnstepped += Time.Delta;
        for (var steps = 0; sUnstepped >= Time.FixedDelta && steps < MostStepsPerFrame; steps++)
        {
            sUnstepped -= Time.FixedDelta;
            FrameCalls.CallFixedStep();
            Physics.Step();
        }
        FrameCalls.CallFrame();
        Routines.Advance();
        FrameCalls.CallLateFrame();
        SoundEngine.OnFrame(Time.Delta);
    }

    public static void Pause(bool paused)
    {
        SoundEngine.IsPaused = paused;
        foreach (var component in World.FindAll<Component>())
            component.OnApplicationPause(paused);
    }

    public static void Quit()
    {
        foreach (var component in World.FindAll<Component>())
            component.OnApplicationQuit();
    }

    /// <summary>As if the program had just started; for tests.</summary>
    public static void Reset()
    {
        World.Clear();
        SongPlayer.Stop();
        SoundEngine.Reset();
        SpritePump.Reset();
        Dice.Seed(1);
        Scenes.Reset();
        Time.Reset();
        Input.Reset();
        App.Reset();
        sUnstepped = 0;
        Physics.AutoSimulation = true;
    }
}
