using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Levels: the intern, the devices, the camera and the scenes.
public sealed partial class InputPC
{
    /// <summary>World units a second at full tilt.</summary>
    private const float PanSpeed = 2000;

    /// <summary>So soon after a scene a press was meant for its last page.</summary>
    private const float SecondsAfterScene = 0.7f;

    private const string SkipBlocker = "HudSkipCutsceneClickMapBlocker";

    private const float SecondsToShakeOff = 1.5f;
    private const int PressesToShakeOffAll = 3;

    private static readonly GamepadButton[] sShaking =
    [
        GamepadButton.ActionUp, GamepadButton.ActionRight, GamepadButton.ActionDown, GamepadButton.ActionLeft,
        GamepadButton.LeftShoulder, GamepadButton.LeftTrigger, GamepadButton.RightShoulder, GamepadButton.RightTrigger,
    ];

    private static readonly GamepadButton[] sForDevices =
    [
        GamepadButton.ActionRight, GamepadButton.LeftShoulder, GamepadButton.LeftTrigger, GamepadButton.RightShoulder,
        GamepadButton.RightTrigger,
    ];

    /// <summary>When an insect was last made to fly.</summary>
    private readonly Queue<float> mTimeSinceLastForceFly = [];

    private double mLastSceneTime;

    /// <summary>He presses on through his death, or while a level comes, and notices late that the picture is there.</summary>
    private bool mPressesBlindly;

    private bool mIsPanning;
    private bool mIsPanRefused;

    private bool IsPlaying => mGameManager.GetCurrentGameState() == GameState.Playing && !mGameManager.IsGamePausedAndInMenu();

    private void ReadLevelKeys()
    {
        if (WasPausePressed)
            mGameManager.DoGameAction(EGameAction.ESC);
        if (!IsPlaying)
            return;
        NoticeBlindPresses();
        Walk();
        if (Input.WasPressed(Key.X) || Input.WasPressed(Key.Z) || mPad.WasPressed(GamepadButton.ActionLeft))
            ToggleFarView();
        FollowWheel();
        // Once the next scene has brought the button back, a press is meant for that.
        if (WasConfirmPressed && IsOnceTooOften && !LuaModule.GetInstance().IsSkipEnabled())
            mHudManager.ForceDoClick(SkipBlocker);
        if (mGameManager.mCanControlMainPlayer)
            UseDevices();
        else
            SkipScene();
        Pan();
        ShakeOffInsects();
    }

    private void ToggleFarView()
    {
        if (!mGameManager.CanMoveCameraConditionsOnFarview())
        {
            if (!mGameManager.mCanControlMainPlayer || !mGameManager.GetCanControlCamera() ||
                !mGameManager.mCameraManager.CameraHasFinishedTransition())
                mHudManager.ShowHudCantControl();
            return;
        }
        if (mHudManager.GetHudElement<HudMapController>("HudMapController") is not { } map)
            return;
        if (map.IsFarViewModeOn())
            map.ReturnToZoomBeforeFarView();
        else
            mGameManager.mCameraManager.CameraSetFarView();
    }

    // Who skips through a scene presses once too often; what takes such clicks takes such keys too.
    private bool IsOnceTooOften => mHudManager.GetHudElement<HudSkipCutsceneClickMapBlocker>(SkipBlocker) is { TakesKeys: true };

    // For a scene that is over, or for a life that is: until the picture has come back he presses blindly.
    private bool IsConfirmTooLate => IsOnceTooOften || Time.SinceStart - mLastSceneTime < SecondsAfterScene || IsDark;

    private bool IsDark => mGameManager.IsResetingLevel() || mGameManager.IsDoingFadeToGame();

    private void NoticeBlindPresses()
    {
        mPressesBlindly = IsDark && (mPressesBlindly || WasConfirmPressed);
        if (mPressesBlindly)
            mLastSceneTime = Time.SinceStart;
    }

    private void UseDevices()
    {
        if (WasConfirmPressed && IsConfirmTooLate)
            mMustReleaseConfirm = true;
        else if (WasConfirmPressed)
        {
            mMustReleaseConfirm = false;
            mGameManager.PressCurrentConnectableDown();
            mGameManager.CancelPauseWithoutMenu();
        }
        else if (IsConfirmDown && !mMustReleaseConfirm)
            mGameManager.PressCurrentConnectableStay();
        else if (WasConfirmReleased && !mMustReleaseConfirm)
            mGameManager.PressCurrentConnectableUp();
        UseTrigger(GamepadButton.RightTrigger, Key.R, true);
        UseTrigger(GamepadButton.LeftTrigger, Key.F, false);

        if ((Input.WasPressed(Key.Q) || mPad.WasPressed(GamepadButton.LeftShoulder)) && !IsConfirmDown)
            mHudManager.SetPreviousCurrentConnectable();
        if ((Input.WasPressed(Key.E) || mPad.WasPressed(GamepadButton.RightShoulder)) && !IsConfirmDown)
            mHudManager.SetNextCurrentConnectable();
        if (!mPad.WasPressed(GamepadButton.ActionRight))
            return;
        mGameManager.TryEndPuzzle();
        mGameManager.CancelPauseWithoutMenu();
    }

    private bool IsTriggerDown => Input.IsDown(Key.R) || Input.IsDown(Key.F) ||
        mPad.IsDown(GamepadButton.RightTrigger) || mPad.IsDown(GamepadButton.LeftTrigger);

    private void UseTrigger(GamepadButton trigger, Key key, bool moveUp)
    {
        if (mPad.WasPressed(trigger) || Input.WasPressed(key))
            mGameManager.TryActivateLConnectableDown(moveUp);
        else if (mPad.IsDown(trigger) || Input.IsDown(key))
            mGameManager.TryActivateLConnectableStay(moveUp);
        else if (mPad.WasReleased(trigger) || Input.WasReleased(key))
            mGameManager.TryActivateLConnectableUp(moveUp);
    }

    // Without control there is only the skip button. When it has just gone, no sign scolds who presses once too often.
    private void SkipScene()
    {
        mMustReleaseConfirm |= WasConfirmPressed;
        // A restart is no scene: whoever starts over knows what he wants to press.
        if (!mGameManager.IsResetingLevel())
            mLastSceneTime = Time.SinceStart;
        if (IsOnceTooOften)
            return;
        if (WasConfirmPressed && mHudManager.IsHudElementActive("HudSkipCutscene"))
        {
            if (!LuaModule.GetInstance().mSkipButtonHiddenEvenIfTouched)
                mHudManager.ForceDoClick("HudSkipCutscene");
        }
        else if (WasConfirmPressed || Input.WasPressed(Key.Q) || Input.WasPressed(Key.E) || Array.Exists(sForDevices, mPad.WasPressed))
            mHudManager.ShowHudCantControl();
    }

    private void Pan()
    {
        var tilt = new Vector2(Beyond(mPad.RightStick.X), Beyond(mPad.RightStick.Y));
        var wantsIntern = mPad.WasPressed(GamepadButton.ActionUp) || Input.WasMousePressed(2);
        var mayMove = mGameManager.CanMoveCameraConditions(true) && mHudManager.IsHudElementActive("HudMapController");
        var isPanning = mayMove && tilt != Vector2.Zero;
        if (mayMove)
        {
            var map = mHudManager.GetHudElement<HudMapController>("HudMapController")!;
            if (isPanning)
                map.Pan(tilt * PanSpeed * Time.Delta);
            else if (wantsIntern && mGameManager.mVavove != null)
                map.CenterCamToVavove();
        }
        else if (wantsIntern || (tilt != Vector2.Zero && !mIsPanRefused))
            mHudManager.ShowHudCantControl();
        mIsPanRefused = !mayMove && tilt != Vector2.Zero;
        if (isPanning != mIsPanning)
            mGameManager.SetIsMovingCamera(isPanning);
        mIsPanning = isPanning;

        static float Beyond(float tilt) => MathF.Sign(tilt) * MathF.Max(0, (MathF.Abs(tilt) - StickAtRest) / (1 - StickAtRest));
    }

    private void ShakeOffInsects()
    {
        if (!mGameManager.mCanControlMainPlayer || mGameManager.mVavove is not { IsDestroyed: false } intern || !intern.HasBugs() ||
            !Array.Exists(sShaking, mPad.WasPressed))
            return;
        if (!mPad.WasPressed(GamepadButton.ActionRight) && Dice.Range(0, 2) == 0)
            return;
        intern.ForceOneFly();
        while (mTimeSinceLastForceFly.TryPeek(out var first) && Time.SinceStart - first > SecondsToShakeOff)
            mTimeSinceLastForceFly.Dequeue();
        mTimeSinceLastForceFly.Enqueue((float)Time.SinceStart);
        if (mTimeSinceLastForceFly.Count < PressesToShakeOffAll)
            return;
        intern.DisperseBugsDueToAccelerometer();
        mTimeSinceLastForceFly.Clear();
    }
}
