/*
 * Shows debug messages with a fixed pool of text lines. Initialize makes the lines and hides them;
 * DebugLog then takes a hidden one for each message, and LateUpdateDebugLog hides the oldest
 * whenever the shared timer runs out. mPool keeps all the lines, and mDebugMessages just those on
 * show.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The last few debug messages in the top left corner, the newest on top. They go one by one.</summary>
public class DebugConsole
{
    private const int mNumberOfMessages = 5;
    private const float mSeparacionEntreTextos = -25;
    private const float mTimer = 2;

    private static DebugConsole? mInstance;

    /// <summary>Newest first.</summary>
    private readonly List<HudDebugConsoleMessage> mDebugMessages = [];

    private readonly List<HudDebugConsoleMessage> mPool = [];
    private float mCurrentTimer;

    public static DebugConsole GetInstance() => mInstance ??= new DebugConsole();

    public void Initialize()
    {
        var holder = new SceneObject("DebugConsole");
        var template = Resources.LoadTemplate("Test/HudDebugMessage");
        mDebugMessages.Clear();
        mPool.Clear();
        // Stops early if the template is missing or makes nothing. The pool is then smaller or
        // empty, so the other methods go by its count and not by mNumberOfMessages.
        for (var i = 0; i < mNumberOfMessages && template?.Create(Vector3.Zero) is { } line; i++)
        {
            line.SetParent(holder);
            line.SetActive(false);
            mPool.Add(line.GetComponent<HudDebugConsoleMessage>()!);
        }
        holder.MakePersistent();
        mCurrentTimer = 0;
    }

    /// <summary>Shows nothing before debug mode has been on.</summary>
    public void DebugLog(string text)
    {
        if (mPool.Count == 0)
            return;
        // The timer also runs while nothing is shown, so without this the first message could
        // vanish almost at once.
        if (mDebugMessages.Count == 0)
            mCurrentTimer = 0;
        if (mDebugMessages.Count == mPool.Count)
            HideOldest();
        // Finds one because a full console has just hidden its oldest line.
        var line = mPool.Find(line => !line.Owner.ActiveSelf)!;
        line.Owner.SetActive(true);
        line.SetText(text);
        mDebugMessages.Insert(0, line);
        ReorderActiveElements();
    }

    public void LateUpdateDebugLog()
    {
        // One timer serves all lines: messages logged at 0 and 1.5 seconds go at about 2 and 4.
        mCurrentTimer += Time.Delta;
        if (mCurrentTimer < mTimer)
            return;
        mCurrentTimer = 0;
        if (mDebugMessages.Count > 0)
            HideOldest();
    }

    public void ReorderActiveElements()
    {
        foreach (var (age, line) in mDebugMessages.Index())
        {
            line.SetOffset(age * mSeparacionEntreTextos);
            line.SetColorText(age == 0 ? Color.White : Color.Gray);
        }
    }

    private void HideOldest()
    {
        mDebugMessages[^1].Owner.SetActive(false);
        mDebugMessages.RemoveAt(mDebugMessages.Count - 1);
    }
}
