/*
 * A voice loads unloaded clips, waits while loading, ends on failure.
 */
namespace NightShift.Engine;

public enum AudioLoadState
{
    Unloaded,
    Loading,
    Loaded,
    Failed,
}
