namespace NightShift.Engine;

/// <summary>One frame of the game, the same with and without a window.</summary>
public static class GameLoop
{
    private const int MostStepsPerFrame = 8;
    private static float sUnstepped;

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
