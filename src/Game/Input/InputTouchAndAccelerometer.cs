using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Reads up to five fingers and the key that goes back.</summary>
public sealed class InputTouchAndAccelerometer(int maxTouches) : InputReader
{
    private readonly TouchInfo[] touches = new TouchInfo[maxTouches];
    private readonly TouchInfo[] lastTouches = new TouchInfo[maxTouches];

    public override void SetInputToInitialState()
    {
        UpdateLastTouchesAndPrepareForNextRead();
        for (var id = ETouchId.Touch_1; id <= ETouchId.Touch_Drag; id++)
            mHudManager.UnlockTouchId(id);
        // Else whoever dragged the view as he died would walk off on letting go.
        Input.CancelFingers();
    }

    public override void ProcessInput()
    {
        ProcessTouchScreenInput();
        if (Input.WasPressed(Key.Escape) || Input.WasPressed(Key.Back))
            mGameManager.DoGameAction(EGameAction.ESC);
    }

    public override void ProcessBufferInput() { }

    public void ProcessTouchScreenInput()
    {
        UpdateLastTouchesAndPrepareForNextRead();
        var fingers = Input.Touches;
        for (var i = 0; i < fingers.Count && i < touches.Length; i++)
        {
            ref var touch = ref touches[i];
            touch.Position = fingers[i].Position;
            touch.touchId = IntToTouchID(fingers[i].FingerId);
            touch.clickPhase = TouchPhaseToClickPhase(fingers[i].Phase);
            touch.hasTouch = fingers[i].Phase != TouchPhase.Cancelled;
            // Nobody has clicked: whoever held the finger only loses it.
            if (!touch.hasTouch)
                mHudManager.UnlockTouchId(touch.touchId);
            if (touch.clickPhase != EClickPhase.DOWN)
                continue;
            mInputManager.SetHasTouchedKey();
            mGameManager.mHasPressedAnyKeyCredits = true;
        }
        UpdateFingerUps();
        CallGameManagerFunctions();
    }

    public bool HasTouch(ETouchId aTouchId) => Array.Exists(touches, t => t.hasTouch && t.touchId == aTouchId);

    /// <summary>Whoever has more fingers than we count plays the first one.</summary>
    public static ETouchId IntToTouchID(int aFingerId) =>
        aFingerId is >= 0 and <= 4 ? ETouchId.Touch_1 + aFingerId : ETouchId.Touch_1;

    public static EClickPhase TouchPhaseToClickPhase(TouchPhase aPhase) => aPhase switch
    {
        TouchPhase.Began => EClickPhase.DOWN,
        TouchPhase.Ended or TouchPhase.Cancelled => EClickPhase.UP,
        _ => EClickPhase.STAY,
    };

    private void UpdateLastTouchesAndPrepareForNextRead()
    {
        Array.Copy(touches, lastTouches, touches.Length);
        for (var i = 0; i < touches.Length; i++)
            touches[i].hasTouch = false;
    }

    // An old entry keeps its id until another touch takes its place: only then has that finger vanished unseen.
    private void UpdateFingerUps()
    {
        foreach (ref readonly var last in lastTouches.AsSpan())
        {
            var isStillThere = false;
            foreach (ref readonly var touch in touches.AsSpan())
                isStillThere |= touch.touchId == last.touchId;
            // One that was seen to lift must not lift again: that would make a pinch of the next tap.
            if (!isStillThere && last.clickPhase != EClickPhase.UP)
                mGameManager.DoHudClick(last.Position, last.touchId, EClickPhase.UP);
        }
    }

    private void CallGameManagerFunctions()
    {
        for (var i = 0; i < touches.Length; i++)
        {
            if (touches[i].hasTouch)
                mGameManager.DoHudClick(touches[i].Position, touches[i].touchId, touches[i].clickPhase);
        }
    }
}
