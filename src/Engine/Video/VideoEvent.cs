namespace NightShift.Engine;

public enum VideoEvent
{
    /// <summary>After each opening: the first picture is there.</summary>
    FirstFrameReady,

    /// <summary>After each seek: the picture of the new time is there.</summary>
    FinishedSeeking,

    /// <summary>The end of a video that does not loop; its last picture stays.</summary>
    FinishedPlaying,

    /// <summary>The file is missing. The clock runs on, so that what waits for a time gets there.</summary>
    Failed,
}
