/*
 * Draws a text of performance figures and refreshes it on each update in the Normal substate.
 * UpdateState starts the statistics if a reset has cleared mStarted, passes the frame time to
 * Count, and then builds the text, which SetText also measures for the click area. The averages
 * therefore run from the first such update after a reset.
 */
using System.Numerics;
using NightShift.Engine;
using static System.FormattableString;

namespace NightShift.Game;

/// <summary>Two lines of figures over the game: the picture's size, its rate and the memory.</summary>
public class HudDebugMode : HudElement
{
    /// <summary>
    /// A float, so that dividing the byte counts, which are whole numbers, keeps the decimals.
    /// </summary>
    private const float Megabyte = 1048576;

    /// <summary>Of the whole program and of the managed heap: bytes, the last growth, and the highest sample.</summary>
    public sealed class TMemInfo
    {
        public long allocMemRAM;
        public long allocRateRAM;
        public long lastAllocMemoryRAM;
        public long allocMemCode;
        public long allocRateCode;
        public long lastAllocMemoryCode;
    }

    private TextMesh textMesh = null!;
    private Vector2 graphicDimensions;
    private string mExtraData = "";
    private float mTimerFPS;
    private float mTimerMem;
    private float mFrames;
    private float mFramesAvg;
    private float mMsAvg;
    private long mCounter;
    private bool mStarted;
    private TMemInfo mMemInfo = new();

    public override void Initialize()
    {
        textMesh = Part<TextMesh>("Text");
        graphicDimensions = textMesh.Bounds.Size.ToVector2();
        base.Initialize();
    }

    public virtual void SetText(string text)
    {
        textMesh.Text = text;
        // Measured after the text is set, since SetClickQuad works from this size and the text
        // changes with the figures.
        graphicDimensions = textMesh.Bounds.Size.ToVector2();
        RecalculateHudQuad();
    }

    /// <summary>A third line, until the next reset.</summary>
    public void SetExtraDataToShow(string text) => mExtraData = text;

    public override void ResetLevel()
    {
        base.ResetLevel();
        mStarted = false;
        mExtraData = "";
    }

    public override void SetScale() { }

    public override void SetRotation() { }

    public override void SetClickQuad()
    {
        // Reads the anchor as a number counted in rows of three from the upper left. For 0, column
        // and row are 0, so a text of 200 by 40 has its middle at (100, -20) from the anchor; for
        // 8 it is (-100, 20).
        var (column, row) = ((int)textMesh.Anchor % 3, (int)textMesh.Anchor / 3);
        var toMiddle = new Vector2(1 - column, row - 1) * graphicDimensions / 2;
        var growth = new Vector2(clickQuadOffsetLeft - clickQuadOffsetRight, clickQuadOffsetTop - clickQuadOffsetBottom) / 2;
        quad = new Quad(
            new Vector3(HudPosition + toMiddle + growth, 0), graphicDimensions.X + clickQuadOffsetLeft + clickQuadOffsetRight,
            graphicDimensions.Y + clickQuadOffsetTop + clickQuadOffsetBottom);
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        textMesh.Enabled = true;
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        textMesh.Enabled = false;
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        // In other substates neither the text nor the averages move on.
        if (SubState != Normal)
            return currentState;
        if (!mStarted)
            StartStatistics();
        Count(Time.Delta);
        SetText(
            Invariant($"Resolution: ({Screen.Width}x{Screen.Height}) - Ortho size: {mCameraManager.GetOrthographicSize()}")
            + Invariant($" - FPS: {mFrames:00.00} - Avg: {mFramesAvg:00.00} - Avg ms  : {mMsAvg:000.0000}\n")
            + Invariant($"TotalMem : {Environment.WorkingSet / Megabyte:0000.0000}mb")
            + Invariant($" - CodeMem : {GC.GetTotalMemory(false) / Megabyte:000.0000}mb\n") + mExtraData);
        return currentState;
    }

    private void StartStatistics()
    {
        mStarted = true;
        mFrames = mFramesAvg = mMsAvg = mCounter = 0;
        // Both are due at once.
        mTimerFPS = mTimerMem = 2;
        mMemInfo = new();
    }

    private void Count(float seconds)
    {
        mTimerFPS += seconds;
        mTimerMem += seconds;
        var rate = MathF.Round(1 / seconds);
        // Raised before the divisions, so the divisor is at least 1.
        mCounter++;
        // A running mean that needs no stored samples: rates of 60 and 30 give 60, then 60 + (30 -
        // 60) / 2 = 45. The milliseconds are averaged on their own, so the two means need not be
        // each other's inverse; here they are 45 a second and 25 ms, which would be 40.
        mFramesAvg += (rate - mFramesAvg) / mCounter;
        mMsAvg += (1000 * seconds - mMsAvg) / mCounter;
        // Shows the rate of this single frame and holds it for a tenth of a second, so that the
        // figure can be read.
        if (mTimerFPS >= 0.1f)
            (mFrames, mTimerFPS) = (rate, 0);
        if (mTimerMem < 1)
            return;
        mTimerMem = 0;
        Sample(mMemInfo.allocMemRAM = Environment.WorkingSet, ref mMemInfo.allocRateRAM, ref mMemInfo.lastAllocMemoryRAM);
        Sample(mMemInfo.allocMemCode = GC.GetTotalMemory(false), ref mMemInfo.allocRateCode, ref mMemInfo.lastAllocMemoryCode);
    }

    private static void Sample(long now, ref long growth, ref long before)
    {
        // A lower reading changes nothing, so growth is measured from the highest one so far.
        // Readings of 100, 130, 120 and 150 give growths of 100, 30, 30 and 20, the first counted
        // from zero.
        if (now >= before)
            (growth, before) = (now - before, now);
    }
}
