using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// With a controller in the hands one button of a device on the screen is the current one: the confirm button presses
// it, left and right choose another. With a touch screen alone there is none.
public sealed partial class HudManager
{
    private const float ConnectableSize = 200;
    private const float HeightAboveCharacter = 80;

    /// <summary>About a third of the button shows.</summary>
    private const float LeastInView = 0.45f;

    /// <summary>Seconds in which a second press is still meant for the same device.</summary>
    private const float TimeOfSecondPress = 1.5f;

    // Those that left and right move through, from left to right.
    private readonly List<HudElement> validCurrentConnectables = [];

    private LogicFire? mFire;
    private HudVavoveOutOfScreen? mVavoveOutOfScreen;
    private LogicConnectable? mDefaultConnectable;
    private HudElement? mCurrentConnectable;

    /// <summary>Took the press of the confirm button that is held now.</summary>
    public HudElement? mConnectableOnPressDown;

    private HudSwitchCurrentConnectable? mSwitchConnectableIcon;

    /// <summary>The player has chosen by hand: neither walking nor the camera changes the choice, until he has pressed it and goes away.</summary>
    private bool mIgnoreMoveVavoveForResetConnectable;

    private bool mAvoidIgnoreTerminalWhenControllingFire;

    /// <summary>
    /// A pulsar was pressed, or what the player has chosen by hand. He may want to do so again, so another button is not chosen
    /// at once.
    /// </summary>
    private bool mHasToResetCurrentConnectable;

    /// <summary>Where he stood as he pressed it, or was about to stand.</summary>
    private Tile? mTileAtLastPress;

    private double mTimeOfLastPress;

    private bool mIgnoreResetConnectable;
    private bool mConnectablesDisabled;

    private LogicVavove? Vavove => mGameManager.mVavove;

    public bool IsValidModeForCurrentConnectable() =>
        GameManager.IsTVMode ? !IsPointerMode : mGameManager.GetInputDeviceMode() == InputDeviceMode.Handheld;

    public float GetValidConnectableSize() => mCameraManager.mZoom * ConnectableSize;

    /// <summary>A button of a device that can be pressed now and is on the screen.</summary>
    public bool IsValidCurrentConnectable(HudElement? aHudElement, float aSize) =>
        aHudElement != null && aHudElement.IsConnectable() && aHudElement.isTouchable && !aHudElement.IsTempDisabled() &&
        IsWorldAreaInScreenQuad(aHudElement.Transform.Position, new Vector2(LeastInView * aSize), false, Vector2.One);

    public void SetCurrentConnectable(HudElement? aCurrentConnectable)
    {
        mHasToResetCurrentConnectable = false;
        if (mCurrentConnectable == null && aCurrentConnectable == null)
            return;
        mCurrentConnectable = aCurrentConnectable;
        if (mSwitchConnectableIcon == null)
            return;
        if (aCurrentConnectable == null)
            mSwitchConnectableIcon.Hide();
        else
            mSwitchConnectableIcon.SetConnectableToFollow(aCurrentConnectable);
    }

    public void ResetCurrentConnectable()
    {
        if (mGameManager.mIsMenuLevel || !IsValidModeForCurrentConnectable())
            return;
        mIgnoreMoveVavoveForResetConnectable = false;
        SetCurrentConnectable(mConnectablesDisabled || (Vavove != null && Vavove.IsDoingPuzzle()) ? null : FindConnectable());
    }

    /// <summary>The terminal at which the intern stands, the level's default device, or what is nearest to whom the player steers.</summary>
    private HudElement? FindConnectable()
    {
        var size = GetValidConnectableSize();
        var terminal = Vavove != null && Vavove.IsOnTerminal() ? Vavove.GetCurrentTerminalHud() : null;
        var hasTerminal = IsValidCurrentConnectable(terminal, size);
        var preferred = mDefaultConnectable == null ? null : mDefaultConnectable.GetHudElement();
        if (!hasTerminal && IsValidCurrentConnectable(preferred, size))
            return preferred;
        var isFire = ControllingFire();
        if (hasTerminal && (!isFire || mAvoidIgnoreTerminalWhenControllingFire))
            return terminal;
        var keepsNearButton = GameManager.IsDLC && (isFire || mIgnoreResetConnectable) && mCurrentConnectable != null &&
            mCameraManager.IsInsideCameraZone(mCurrentConnectable.Transform.Position.ToVector2(), 100, 100);
        LogicInGame? character = isFire ? mFire : Vavove;
        return keepsNearButton || character == null
            ? mCurrentConnectable
            : FindNearestConnectable(character.GetPosition().ToVector2() + new Vector2(0, HeightAboveCharacter), size);
    }

    private HudElement? FindNearestConnectable(Vector2 point, float size)
    {
        HudElement? nearest = null;
        var least = float.MaxValue;
        for (var i = 0; i < activatedHudElementsOrderedList.Count; i++)
        {
            var element = activatedHudElementsOrderedList[i];
            if (!IsValidCurrentConnectable(element, size))
                continue;
            var distance = Vector2.Distance(element.Transform.Position.ToVector2(), point);
            if (distance >= least)
                continue;
            least = distance;
            nearest = element;
        }
        return nearest;
    }

    /// <summary>True when another button has been chosen.</summary>
    public bool MoveCurrentConnectable(OrientationBasic aOriention)
    {
        // A press out of habit is no choice, but this is one.
        if (mConnectablesDisabled && aOriention is OrientationBasic.Left or OrientationBasic.Right)
        {
            EndDisableConnectables();
            return mCurrentConnectable != null;
        }
        var size = GetValidConnectableSize();
        if (aOriention is OrientationBasic.Up or OrientationBasic.Down || !IsValidModeForCurrentConnectable() ||
            (Vavove != null && Vavove.IsDoingPuzzle()) || mCurrentConnectable == null)
            return false;
        ListConnectables(size);
        var count = validCurrentConnectables.Count;
        if (count == 0)
            return false;
        // What he has pressed may have lost its button. Then it goes on from there.
        var index = validCurrentConnectables.LastIndexOf(mCurrentConnectable);
        var (left, right) = index < 0 ? (PlaceOf(mCurrentConnectable) - 1, PlaceOf(mCurrentConnectable)) : (index - 1, index + 1);
        var next = validCurrentConnectables[((aOriention == OrientationBasic.Left ? left : right) + count) % count];
        mIgnoreMoveVavoveForResetConnectable = true;
        var isOther = next != mCurrentConnectable;
        if (isOther)
            AudioManager.GetInstance().PlayFx("FxMoveCurrentConnectable");
        SetCurrentConnectable(next);
        return isOther;
    }

    /// <summary>Buttons keep their places; new ones come in from left to right, the lower one first.</summary>
    private void ListConnectables(float size)
    {
        validCurrentConnectables.RemoveAll(element => !IsValidCurrentConnectable(element, size));
        foreach (var element in activatedHudElementsOrderedList)
        {
            if (!IsValidCurrentConnectable(element, size) || validCurrentConnectables.Contains(element))
                continue;
            validCurrentConnectables.Insert(PlaceOf(element), element);
        }
    }

    private int PlaceOf(HudElement element)
    {
        var place = validCurrentConnectables.FindIndex(other => KeyOf(other) >= KeyOf(element));
        return place < 0 ? validCurrentConnectables.Count : place;

        static double KeyOf(HudElement element) => element.Transform.Position.X + element.Transform.Position.Y * 0.00001;
    }

    public void SetNextCurrentConnectable() => MoveCurrentConnectable(OrientationBasic.Right);

    public void SetPreviousCurrentConnectable() => MoveCurrentConnectable(OrientationBasic.Left);

    public bool IsCurrentConnectable(LogicConnectable aConnectable) =>
        mCurrentConnectable != null && aConnectable.GetHudElement() == mCurrentConnectable;

    public void PressCurrentConnectableDown()
    {
        mHasToResetCurrentConnectable = mIgnoreMoveVavoveForResetConnectable;
        if (mCurrentConnectable != null && !IsValidCurrentConnectable(mCurrentConnectable, GetValidConnectableSize()))
        {
            ShowHudCantControl();
            return;
        }
        mTileAtLastPress = Vavove == null ? null : Vavove.GetTargetWalkTile();
        mTimeOfLastPress = Time.SinceStart;
        if (mCurrentConnectable is { } button && TryAim(button))
        {
            mConnectableOnPressDown = button;
            LockTouchId(ETouchId.AButton, button);
            Click(button, EClickPhase.DOWN);
            if (button.IsActivateDeactivate())
            {
                button.UpdateComponent();
                button.LateUpdateComponent();
                Click(button, EClickPhase.UP);
                button.Release(ETouchId.AButton);
            }
        }
        if (Vavove != null && Vavove.IsOnTerminal() && Vavove.mLastPathfindIsJoystick)
            Vavove.StopPathfind();
    }

    public void PressCurrentConnectableStay()
    {
        if (mCurrentConnectable is { } button && button == mConnectableOnPressDown && TryAim(button) && !button.IsActivateDeactivate())
            Click(button, EClickPhase.STAY);
    }

    public void PressCurrentConnectableUp()
    {
        var pressed = mConnectableOnPressDown;
        mConnectableOnPressDown = null;
        if (mCurrentConnectable is not { IsDestroyed: false } button)
            return;
        var isLetGo = button == pressed && TryAim(button) && !button.IsActivateDeactivate();
        if (isLetGo)
            Click(button, EClickPhase.UP);
        mHasToResetCurrentConnectable |= isLetGo && button.IsPulsar();
        if (!mHasToResetCurrentConnectable)
            ResetCurrentConnectable();
    }

    /// <summary>The button lives in the level: the click has to fall there.</summary>
    private bool TryAim(HudElement button)
    {
        if (button.IsDestroyed || !button.CanClick(ETouchId.AButton))
            return false;
        mCurrentWorldClickPosition = button.Transform.Position.ToVector2();
        return true;
    }

    private static void Click(HudElement button, EClickPhase phase) =>
        button.DoClick(ETouchId.AButton, phase, button.Transform.Position.ToVector2());

    public void SetConnectableOnPressDown(HudElement? aHudConnectable) => mConnectableOnPressDown = aHudConnectable;

    public void SetDefaultConnectable(LogicConnectable? aElement)
    {
        mDefaultConnectable = aElement;
        if (!mIgnoreMoveVavoveForResetConnectable && !mGameManager.IsResetLevelCutsceneFrames())
            ResetCurrentConnectable();
    }

    public void StartIgnoreResetConnectable() => mIgnoreResetConnectable = true;

    public void EndIgnoreResetConnectable() => mIgnoreResetConnectable = false;

    public void DisableConnectables()
    {
        mConnectablesDisabled = true;
        SetCurrentConnectable(null);
    }

    public void EndDisableConnectables()
    {
        // What the player has chosen meanwhile stays.
        if (!mConnectablesDisabled)
            return;
        mConnectablesDisabled = false;
        ResetCurrentConnectable();
    }

    public void CancelIgnoreMoveVavoveForResetConnectable() => mIgnoreMoveVavoveForResetConnectable = false;

    public bool GetIgnoreMoveVavoveForResetConnectable() => mIgnoreMoveVavoveForResetConnectable;

    public void SetAvoidIgnoreTerminalWhenControllingFire(bool value) => mAvoidIgnoreTerminalWhenControllingFire = value;

    public bool GetAvoidIgnoreTerminalWhenControllingFire() => mAvoidIgnoreTerminalWhenControllingFire;

    /// <summary>The player steers the fire instead of the intern.</summary>
    public bool ControllingFire() =>
        mFire != null && GetHudElement("HudVavoveController") is { } walk && walk.IsTempDisabled() &&
        mVavoveOutOfScreen != null && mVavoveOutOfScreen.mForceHidden;

    private bool IsFireWalking => ControllingFire() && mFire!.HasMoved();

    private void UpdateCurrentConnectable()
    {
        var hasMoved = Vavove != null && Vavove.HasMoved();
        if (mHasToResetCurrentConnectable && !IsTouchIDLocked(ETouchId.AButton) && HasMovedSinceLastPress(hasMoved))
        {
            mHasToResetCurrentConnectable = false;
            ResetCurrentConnectable();
        }
        if (mGameManager.mIsMenuLevel || mConnectablesDisabled || !mGameManager.mCanControlMainPlayer || !IsValidModeForCurrentConnectable())
        {
            SetCurrentConnectable(null);
            return;
        }
        // Its button may go with the press, as that of a door that counts. Whoever presses again at once means no other one.
        if (mHasToResetCurrentConnectable && mIgnoreMoveVavoveForResetConnectable && mCurrentConnectable != null &&
            Time.SinceStart - mTimeOfLastPress < TimeOfSecondPress)
            return;
        var isFree = mCurrentConnectable == null || mCurrentConnectable.IsActivateDeactivate() || !mCurrentConnectable.HasATouch();
        var isAnythingNew = isFree && !mIgnoreMoveVavoveForResetConnectable &&
            (hasMoved || GetHudCenter() != mLastCameraPosition || IsFireWalking);
        if (!isAnythingNew && IsValidCurrentConnectable(mCurrentConnectable, GetValidConnectableSize()))
            return;
        ResetCurrentConnectable();
    }

    // What he has chosen by hand also stays while he ends his step, takes one aside, or is carried off.
    private bool HasMovedSinceLastPress(bool isWalking) => mGameManager.mIsMovingCamera || IsFireWalking ||
        (mIgnoreMoveVavoveForResetConnectable ? isWalking && IsGoingAway : isWalking || (Vavove != null && Vavove.IsInsideVoid()));

    private bool IsGoingAway => Vavove!.GetTargetWalkTile() is { } goal && mTileAtLastPress is { } before &&
        !ReferenceEquals(goal, before) && !TilemapModule.GetInstance().IsNextToTile(goal, before);
}
