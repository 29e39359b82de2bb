/*
 * Times stretches of code that callers bracket with StartSection and EndSection under the same id.
 * EndSection adds each stretch to the total of its id, and UpdateManager counts frames and has
 * PrintStatus log the totals as shares of the time since the last reset. All of it rests while
 * activateProfiler is off, apart from direct calls to PrintStatus and ResetAllCounters.
 */
using NightShift.Engine;
using static System.FormattableString;

namespace NightShift.Game;

/// <summary>Sums up the real time of named stretches of code, and writes their shares to the log now and then.</summary>
public class PerformanceProfiler : BasicManager
{
    private static PerformanceProfiler? mInstance;

    public bool activateProfiler = true;
    public bool resetTimeEachPrint;
    public int numberOfFramesBetweenPrints = 1000;

    /// <summary>Leaves out the sections that take no more than <see cref="minPercToPrint"/> percent.</summary>
    public bool discardMinimals;

    public float minPercToPrint = 0.5f;

    private int frameCount;
    private Dictionary<string, float> profiledTotalTime = [];
    private Dictionary<string, double> profiledTimeEnd = [];
    private Dictionary<string, double> profiledTimeStart = [];
    private double elapsedTimeAtLastResetLevel;

    private float Elapsed => (float)(Time.Real - elapsedTimeAtLastResetLevel);

    public static PerformanceProfiler? GetInstance() => mInstance;

    public override void Initialize()
    {
        base.Initialize();
        frameCount = 0;
        elapsedTimeAtLastResetLevel = Time.Real;
        (profiledTotalTime, profiledTimeEnd, profiledTimeStart) = ([], [], []);
    }

    public void StartSection(string id)
    {
        // A second start under the same id replaces the first, so a section cannot be nested in
        // itself.
        if (activateProfiler)
            profiledTimeStart[id] = Time.Real;
    }

    public void EndSection(string id)
    {
        // An id that was never started is ignored. The start time is kept, so call this once for
        // each start, or the same stretch is counted again.
        if (!activateProfiler || !profiledTimeStart.TryGetValue(id, out var start))
            return;
        profiledTimeEnd[id] = Time.Real;
        profiledTotalTime[id] = profiledTotalTime.GetValueOrDefault(id) + (float)(profiledTimeEnd[id] - start);
    }

    public override void UpdateManager()
    {
        // Frames count only while the profiler is on, and Max keeps the modulo from dividing by
        // zero.
        if (!activateProfiler || ++frameCount % Math.Max(1, numberOfFramesBetweenPrints) != 0)
            return;
        PrintStatus();
        if (resetTimeEachPrint)
            ResetAllCounters();
    }

    public void PrintStatus()
    {
        Log.Info(Invariant($"---Profiler---framecount: {frameCount} elapsedTime: {Elapsed} {new string('-', 50)}"));
        foreach (var (id, total) in profiledTotalTime)
        {
            // With 0.25 seconds out of 10 the share is 2.5. Sections inside others count in both,
            // so the shares can add up to more than 100.
            var share = total / Elapsed * 100;
            if (!discardMinimals || share > minPercToPrint)
                Log.Info(Invariant($"       {id} - {share} %       elapsedTime {total}"));
        }
        Log.Info("...");
        Log.Info("...");
        Log.Info(Invariant($"Total allocated memory : {GC.GetTotalMemory(false) / 1048576f} Mb"));
    }

    public void ResetAllCounters()
    {
        elapsedTimeAtLastResetLevel = Time.Real;
        // Covers every total, since EndSection adds one only for an id that was started. The frame
        // count runs on.
        foreach (var id in profiledTimeStart.Keys)
            profiledTotalTime[id] = 0;
    }

    protected override void OnCreated() => mInstance = this;
}
