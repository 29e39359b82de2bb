/*
 * Draws a line between two points, holds it in full white for decayDelay seconds and then fades it
 * out until the component is deactivated. PrepareToLaunch sets the two ends and UpdateState runs
 * the clock. mTimer serves both phases, and lDecaying, cleared in ResetLevel, tells which one it
 * is measuring.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A line that flashes up between two places and fades.</summary>
public class LogicLineRenderer : LogicComponent
{
    /// <summary>Seconds in full white.</summary>
    public float decayDelay;

    /// <summary>Seconds of fading.</summary>
    public float decayDuration = 0.5f;

    private LineRenderer? mLineRenderer;
    private float mTimer;
    private bool lDecaying;

    public override void Initialize()
    {
        base.Initialize();
        mLineRenderer = GetComponent<LineRenderer>();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        lDecaying = false;
        mTimer = 0;
        Show(1);
    }

    public void PrepareToLaunch(Vector2 aStartPosition, Vector2 aEndPosition)
    {
        mTimer = 0;
        if (mLineRenderer is not null)
        {
            mLineRenderer.SetPoint(0, OnFloor(aStartPosition));
            mLineRenderer.SetPoint(1, OnFloor(aEndPosition));
        }
        Show(1);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState)
    {
        if (SubState != LogicState.Idle)
            return currentState;
        mTimer += Time.Delta;
        if (!lDecaying)
        {
            if (mTimer <= decayDelay)
                return currentState;
            lDecaying = true;
            // The fade is timed from zero, and its first step follows in this same frame.
            mTimer = 0;
        }
        if (mTimer > decayDuration)
            return Deactivated;
        // With a duration of 0.5 and mTimer at 0.1 the alpha is 0.8. A zero duration would divide
        // zero by zero here, so the line is made fully transparent instead and ends once mTimer
        // grows.
        Show(decayDuration > 0 ? 1 - mTimer / decayDuration : 0);
        return currentState;
    }

    private static Vector3 OnFloor(Vector2 aPlace) =>
        new(aPlace, GraphicsTileSync.CalculateGraphicsZ(GraphicsZ.PERSONAJES, aPlace));

    private void Show(float aAlpha)
    {
        if (mLineRenderer is not null)
            mLineRenderer.StartColor = mLineRenderer.EndColor = Color.White.WithAlpha(aAlpha);
    }
}
