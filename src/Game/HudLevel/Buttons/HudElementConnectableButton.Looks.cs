/*
 * Turns the name of a look into animations for face, base and disc, a sign, sizes and flags.
 * SetButtonAnimation is the way in: it clears the old look, may swap the name for a terminal or
 * lit one, draws it through ShowLook, tells the mirrors, and then lets the button mode hide or
 * shrink the result. Hovering takes the same road through SwapFace. While ShowLook runs,
 * mCurrentHudButtonAnimation still holds the previous name, and running counts use that to go on
 * instead of starting again.
 */
using NightShift.Engine;

namespace NightShift.Game;

// The names by which devices ask for a look, and the pictures, sizes and flags that each of them stands for.
public partial class HudElementConnectableButton
{
    /// <summary>
    /// The name after translation, not the one asked for: "Press" under the mouse is kept as
    /// "PressHover". It is empty until a first look is set.
    /// </summary>
    protected string mCurrentHudButtonAnimation = "";

    /// <summary>A count is running.</summary>
    public bool mIsBlockingAnimation;

    /// <summary>The face is lit.</summary>
    protected bool mIsHoverAnimation;
    /// <summary>
    /// Remembered so that a look which the device sets while the pointer rests here comes out lit
    /// at once.
    /// </summary>
    protected bool mIsUnderMouse;
    private bool mForceIsSmallButton;

    /// <summary>As a mere disc of its colour it would be a lit one.</summary>
    private bool mNeedsOnlyColorConnected;

    /// <summary>
    /// The count goes into the names of the press faces. The two names below keep the first counted
    /// face found, plain and lit apart.
    /// </summary>
    private string mFlameCount = "";
    private string mPressAnimation = "";
    private string mPressAnimationHover = "";

    private ConnectableColor GroupColor => mLogicConnectable.GetConnectableColor(mButtonSpriteInfix);

    public string GetHudButtonAnimation() => mCurrentHudButtonAnimation;

    public string GetCurrentAnimation() => mCurrentHudButtonAnimation;

    public bool IsBlockingAnimation() => mIsBlockingAnimation;

    public bool IsHudButtonEnabled() => Face.IsEnabled();

    public void SetButtonAnimation(string aAnimation)
    {
        // Read before ClearLook wipes them. A number that came from a timer afar counts as not
        // shown, so the button's own count is written anew at the end.
        var (wasNumberShown, wasBlocking, bobbed) =
            (IsNumberShown && mTimerFromAfar is null, mIsBlockingAnimation, mMainPositionDisplacementUpDown);
        ClearLook();
        NoteWhatFollows(aAnimation);
        // Done before the lit variant is sought. "TerminalMemory" has none in LitVariantOf, so a
        // touched terminal keeps this plain picture here.
        if (aAnimation == "MemoryDisconnected" && mLogicConnectable.mType == InGameType.Terminal)
            aAnimation = "TerminalMemory";
        if (mHasTouch || mIsUnderMouse)
        {
            // "BinaryOn" becomes "BinaryHover" here; a look without a lit variant goes on
            // unchanged. The memory looks are lit too, but do not raise the hover flag at this
            // point.
            var lit = LitVariantOf(aAnimation, mHasTouch);
            mIsHoverAnimation |= lit is "PressHover" or "BinaryHover" or "TemporizerHover";
            aAnimation = lit ?? aAnimation;
        }
        // Such a timer shows its disc in whatever mode. The mode step must be skipped for it,
        // because NormalButton would switch that disc off again.
        var ignoresMode = aAnimation == "TemporizerDisconnected" && GroupColor != ConnectableColor.NONE &&
            mLogicConnectable.mIsRemoteControlled;
        ShowLook(aAnimation, bobbed);
        if (ignoresMode)
            ShowRemoteTimer();
        // Only after drawing, since a mirror that follows frame by frame reads the frame of this
        // face while it is being told.
        for (var i = 0; i < mButtonToNotify.Count; i++)
            mButtonToNotify[i].NotifyAnimationChange(this, aAnimation);
        // Not earlier, or a running count would take itself for a redraw and skip into the old
        // frame; not later, because ShowOnlyColor looks at this name.
        mCurrentHudButtonAnimation = aAnimation;
        if (!ignoresMode)
            UpdateButtonModeStuff();
        // The size of the number depends on the blocking flag and the base size, which look and
        // mode have both settled by now.
        WriteNumber();
        UpdateButtonZoomAndPosition(true);
        // The end of a count frees the current connectable, just as its start does in
        // ShowRunningTimer.
        if (wasBlocking && !mIsBlockingAnimation && !mHudManager.GetIgnoreMoveVavoveForResetConnectable())
            mHudManager.ResetCurrentConnectable();
        RedrawNumberIfNew(wasNumberShown);
    }

    /// <summary>The name of that picture in the colour of the device.</summary>
    public string GetColorUnaCapaSufix(string aAnimation)
    {
        // The warning changes nothing: the name is still built if the colour has a suffix. A
        // colour without one gives an empty name.
        var color = GroupColor;
        if (color is ConnectableColor.BLACK or ConnectableColor.BROWN)
            Log.Warning($" WARNING {color} DOOR");
        return color.Suffix() is { Length: > 0 } suffix ? SpriteNames.Get(aAnimation, suffix) : "";
    }

    /// <summary>
    /// Stores the mode only. It shows once UpdateButtonModeStuff runs, by itself or as part of the
    /// next look.
    /// </summary>
    public void SetButtonMode(ButtonMode aMode) => mButtonMode = aMode;

    public void ForceUpdateButtonModeStuff() => UpdateButtonModeStuff();

    public void UpdateButtonModeStuff()
    {
        switch (mButtonMode)
        {
            // Returns at once, so the number and sign that the look has set survive; the other
            // modes go on to the lines that hide both.
            case ButtonMode.NormalButton:
                Disc.Disable();
                return;
            case ButtonMode.Hide:
                TempHide();
                break;
            case ButtonMode.OnlyColor:
                ShowOnlyColor();
                break;
        }
        IsNumberShown = false;
        mSign.Disable();
    }

    /// <summary>
    /// The name of the look is left alone, so that EndTempHide can draw it again.
    /// </summary>
    public void TempHide()
    {
        ForgetTimerFromAfar();
        Disc.Disable();
        HideFaceAndBase();
    }

    /// <summary>
    /// This passes through the mode as well: if that is still Hide, the button stays hidden.
    /// </summary>
    public void EndTempHide() => SetButtonAnimation(mCurrentHudButtonAnimation);

    public void ForceSmallPressButton() => mForceIsSmallButton = true;

    /// <summary>
    /// Has to follow the sizes that a look sets for itself, or they would overwrite the medium
    /// ones.
    /// </summary>
    public void SetForcedSmallSizeIfNeeded()
    {
        if (mForceIsSmallButton)
            SetSpriteSizes(mMediumBaseSize, mMediumBaseSize);
    }

    public override void SetMouseOver()
    {
        SetHover(true);
        mIsUnderMouse = true;
    }

    public override void SetMouseNotOver()
    {
        // First, or the plain face would be lit again at once.
        mIsUnderMouse = false;
        // This is said in every frame, and must not undo the pressed look of a group.
        if (mIsHoverAnimation && !mLogicConnectable.IsGroupTouched())
            SetNotHoverAnimation();
    }

    /// <summary>
    /// The flag is raised even for a look that has no lit face; SwapFace then leaves the picture as
    /// it is. Terminal names are handled here because LitVariantOf does not know them.
    /// </summary>
    public void SetHoverAnimation()
    {
        mIsHoverAnimation = true;
        SwapFace(mCurrentHudButtonAnimation is "Terminal" or "TerminalMemory" or "TerminalTemporizer"
            ? SpriteNames.Get(mCurrentHudButtonAnimation, "Hover")
            : LitVariantOf(mCurrentHudButtonAnimation, IsPressed()));
    }

    public void SetNotHoverAnimation()
    {
        mIsHoverAnimation = false;
        // With the pointer still noted, "MemoryOff" would be turned straight back into
        // "MemoryHover". The other looks keep the note, and so are lit again if this is called
        // while the mouse is over them.
        mIsUnderMouse &= mCurrentHudButtonAnimation != "MemoryHover";
        SwapFace(mCurrentHudButtonAnimation switch
        {
            "PressHover" => "Press",
            "BinaryHover" => "Binary",
            "TemporizerHover" => "Temporizer",
            "MemoryHover" => "MemoryOff",
            "TerminalHover" => "Terminal",
            "TerminalMemoryHover" => "TerminalMemory",
            "TerminalTemporizerHover" => "TerminalTemporizer",
            _ => null,
        });
    }

    /// <summary>A flame thrower's button shows how many flames it throws.</summary>
    public void SetFlameCount(int aCount)
    {
        mFlameCount = aCount.ToString("0");
        // Before the first look there is no name to draw again, and a remotely controlled button
        // does not show its count.
        if (!mLogicConnectable.mIsRemoteControlled && mCurrentHudButtonAnimation.Length > 0)
            SetButtonAnimation(mCurrentHudButtonAnimation);
    }

    /// <summary>
    /// "PressHover_5" becomes "PressHover_P3_5" on a flame thrower; the first such face that is found stays. On what has to
    /// be held it becomes "HoldHover_5".
    /// </summary>
    public string GetPressAnimation(string aBase)
    {
        if (mLogicConnectable.mType != InGameType.FlameThrower)
            return HasToBeHeld ? aBase.Replace("Press", "Hold") : aBase;
        ref var known = ref aBase.Contains("Hover") ? ref mPressAnimationHover : ref mPressAnimation;
        if (known.Length > 0)
            return known;
        var counted = aBase.Replace("_", $"_P{mFlameCount}_");
        // No face for this count: the plain one serves, and nothing is remembered, so the next
        // call tries again.
        if (!Face.HasAnimation(counted))
            return aBase;
        // A name built without a count is used but not kept, or it would block the counted one
        // later.
        if (mFlameCount.Length > 0)
            known = counted;
        return counted;
    }

    private bool HasToBeHeld => Device.WorksWhilePressed;

    /// <summary>
    /// On and Off share one lit face, and only memory looks ask whether they are held. Names that
    /// are already lit give null, which spares SwapFace a needless redraw.
    /// </summary>
    private static string? LitVariantOf(string look, bool isHeld) => look switch
    {
        "Press" or "PressOn" or "PressOff" => "PressHover",
        "Binary" or "BinaryOn" or "BinaryOff" => "BinaryHover",
        "Temporizer" or "TemporizerOn" or "TemporizerOff" => "TemporizerHover",
        "Memory" or "MemoryOn" or "MemoryOff" => isHeld ? "MemoryHoverActive" : "MemoryHover",
        _ => null,
    };

    /// <summary>
    /// Acts on a change only, so saying the same in every frame does not start the animation over.
    /// </summary>
    private void SetHover(bool isLit)
    {
        if (isLit && !mIsHoverAnimation)
            SetHoverAnimation();
        else if (!isLit && mIsHoverAnimation)
            SetNotHoverAnimation();
    }

    private void SwapFace(string? look)
    {
        if (look is null)
            return;
        // ClearLook stops the bobbing, but lighting a face should not; the flag is carried across.
        var isBobbing = mDoingUpDownAnimation;
        SetButtonAnimation(look);
        mDoingUpDownAnimation = isBobbing;
    }

    /// <summary>
    /// Takes back what an earlier look may have left, so each look need set only what differs. The
    /// hover flag and the current name are spared, because later steps still read them.
    /// </summary>
    private void ClearLook()
    {
        mHasToFollowFrameByFrame = false;
        ForgetTimerFromAfar();
        mNeedsToDoMemoryClosingFx = 0;
        Face.ResumeAnim();
        Face.Enable();
        Base.Enable();
        mSign.Disable();
        mIsBlockingAnimation = mDisplacementIsReduced = false;
        // Lit is the rule; looks that mean disconnected or hidden turn this off after drawing.
        mNeedsOnlyColorConnected = true;
        SetSpriteSizes(mBigBaseSize, mBigBaseSize);
        mMainPositionDisplacementUpDown = 0;
        mDoingUpDownAnimation = false;
    }

    private void ShowLook(string look, float bobbed)
    {
        switch (look)
        {
            case "Press" or "PressOn" or "PressOff": ShowPress("Press"); break;
            case "PressHover" or "PressOnHover" or "PressOffHover": ShowPress("PressHover"); break;
            case "PressRemote":
                ShowSmall("Connected");
                SetNumberWanted(false);
                break;
            case "PressDisconnected" or "TemporizerDisconnected":
                ShowDisconnected();
                SetNumberWanted(false);
                break;

            case "Binary" or "BinaryOn" or "BinaryOff": ShowBig("Binary"); break;
            case "BinaryHover" or "BinaryOnHover" or "BinaryOffHover": ShowBig("BinaryHover"); break;
            case "BinaryDisconnected" or "Disconnected" or "MemoryDisconnected": ShowDisconnected(); break;
            case "BinaryRemote": ShowSmall(IsLitWhileRemote() ? "Connected" : "Disconnected"); break;
            // ShowSmall sets small sizes, so the big ones must come after it. Without a group the
            // button stays hidden all the same.
            case "BinaryConnectedBig":
                ShowSmall("Connected");
                SetSpriteSizes(mBigBaseSize, mBigBaseSize);
                mNeedsOnlyColorConnected = false;
                break;

            case "Temporizer" or "TemporizerOn" or "TemporizerOff": ShowTimer("Temporizer"); break;
            case "TemporizerHover" or "TemporizerOnHover" or "TemporizerOffHover": ShowTimer("TemporizerHover"); break;
            case "TemporizerCountdown" or "TemporizerOnCountdown" or "TemporizerOffCountdown": ShowRunningTimer(); break;

            case "Memory" or "MemoryOn" or "MemoryOff": ShowMemory("Memory"); break;
            case "MemoryHover" or "MemoryOnHover" or "MemoryOffHover": ShowMemory("MemoryHover"); break;
            case "MemoryHoverActive": ShowMemory(look); break;
            case "MemoryOpening" or "MemoryClosing": ShowMemoryRunningOut(); break;
            case "MemoryRemote":
                ShowSmall("ConnectedMemory");
                SetSpriteSizes(mVerySmallBaseSize, mVerySmallBaseSizeForDown);
                break;

            case "Terminal" or "TerminalHover" or "TerminalMemory" or "TerminalMemoryHover" or "TerminalTemporizer"
                or "TerminalTemporizerHover":
                ShowTerminal(look);
                // ClearLook has set the displacement to 0; putting it back keeps a terminal from
                // jumping when its look changes.
                mMainPositionDisplacementUpDown = bobbed;
                break;
            case "Hidden":
                HideFaceAndBase();
                // Only the visibility goes. The count still passes for active, so mirrors that ask
                // for it can show it.
                IsNumberShown = mNeedsOnlyColorConnected = false;
                break;
            // An unknown name is logged but still becomes the current look and reaches the
            // mirrors, while face and base stay enabled with their former animations.
            default:
                Log.Error($" ERROR! Hud connectable element animation does not exist: {look}");
                break;
        }
    }

    private void ShowBig(string face)
    {
        Base.SetAnimation("BaseBig");
        Face.SetAnimation(GetColorUnaCapaSufix(face));
    }

    private void ShowPress(string face)
    {
        Base.SetAnimation("BaseBig");
        Face.SetAnimation(GetPressAnimation(GetColorUnaCapaSufix(face)));
        // The first size is for the face, the second for the base; the forced medium size comes
        // last so that it wins.
        SetSpriteSizes(mVeryBigBaseSize, mBigBaseSize);
        SetForcedSmallSizeIfNeeded();
        SetNumberWanted(false);
    }

    /// <summary>It says only which group the device belongs to: without a group there is nothing to say.</summary>
    private void ShowSmall(string face)
    {
        Base.SetAnimation("BaseSmall");
        if (GroupColor == ConnectableColor.NONE)
            HideFaceAndBase();
        else
            Face.SetAnimation(GetColorUnaCapaSufix(face));
        // Callers that want other sizes have to set them after this call.
        SetSpriteSizes(mSmallBaseSize, mSmallBaseSizeForDown);
        mDisplacementIsReduced = true;
    }

    private void ShowDisconnected()
    {
        ShowSmall("Disconnected");
        SetSpriteSizes(mVerySmallBaseSize, mVerySmallBaseSizeForDown);
        mNeedsOnlyColorConnected = false;
    }

    /// <summary>
    /// Any one of the three is enough. If the device disconnects when remote, has its function
    /// activated but has received the deactivate signal, only an activate signal lights it.
    /// </summary>
    private bool IsLitWhileRemote() => mLogicConnectable
        is { mDisconnectWhenRemoteAndNotFunctionActivated: false }
        or { mIsFunctionActivated: true, mDeactivateSignalRecieved: false }
        or { mActivateSignalRecieved: true };

    private void ShowTimer(string face)
    {
        ShowBig(face);
        SetNumberWanted(true);
        ShowSign("Timer");
    }

    private void ShowRunningTimer()
    {
        // Must be read before ShowTimer replaces the animation it belongs to.
        var frame = GetSpriteUpFrame();
        ShowTimer("TemporizerCountdown");
        // Takes the place of the "Timer" sign that ShowTimer has just put up.
        ShowSign("Count");
        if (mCurrentHudButtonAnimation == "TemporizerOnCountdown")
            GoOnAfter(frame);
        mHasToFollowFrameByFrame = IsFollowing();
        mIsBlockingAnimation = true;
        if (mIsCurrentConnectable && !mHudManager.GetIgnoreMoveVavoveForResetConnectable())
            mHudManager.ResetCurrentConnectable();
    }

    /// <summary>
    /// Undoes part of ShowDisconnected, which has run just before: the disc replaces the face, and
    /// the flag returns to lit.
    /// </summary>
    private void ShowRemoteTimer()
    {
        Face.Disable();
        Disc.Enable();
        Disc.SetAnimation(GetColorUnaCapaSufix("ConnectedTemporizer"));
        mHudSpriteInitialSpriteSizeUpUnaCapaOnlyColor = mSmallBaseSize;
        Base.SetAnimation("BaseMedium");
        mNeedsOnlyColorConnected = true;
    }

    private void ShowMemory(string face)
    {
        ShowBig(face);
        SetSpriteSizes(mVeryBigBaseSize, mBigBaseSize);
    }

    private void ShowMemoryRunningOut()
    {
        var frame = GetSpriteUpFrame();
        Base.SetAnimation("BaseBig");
        Face.SetAnimation(GetColorUnaCapaSufix("MemoryClosing"), true);
        SetSpriteSizes(mVeryBigBaseSize, mBigBaseSize);
        if (mCurrentHudButtonAnimation is "MemoryClosing" or "MemoryOpening")
            GoOnAfter(frame);
        ShowSign("Count");
        // UpdateMemoryTicks counts this down: the first tick is due at once, the others at frames
        // 11 and 6. Drawing the look again sets it back to 3.
        mNeedsToDoMemoryClosingFx = 3;
        mHasToFollowFrameByFrame = IsFollowing();
    }

    /// <summary>
    /// With 20 frames, 18 leads to 19, and 19 wraps round to 0.
    /// </summary>
    private void GoOnAfter(int frame) => Face.SetCurrentFrame(frame + 1 < Face.GetNumberOfFrames() ? frame + 1 : 0);

    private void ShowTerminal(string face)
    {
        Base.SetAnimation("BaseTerminal");
        Face.SetAnimation(GetColorUnaCapaSufix(face));
        SetSpriteSizes(mTerminalBaseSize, mTerminalBaseSizeForDown);
        if (face == "TerminalMemoryHover")
            mHudSpriteInitialSpriteSizeUpUnaCapaOnlyColor = mTerminalBaseSize;
        mDisplacementIsReduced = true;
        // The prefix takes in the plain and the lit form. ClearLook has dropped the former timer,
        // so this one is looked up anew.
        if (face.StartsWith("TerminalTemporizer", StringComparison.Ordinal))
            ShowTimerFromAfar();
    }

    private void HideFaceAndBase()
    {
        Face.Disable();
        Base.Disable();
        mSign.Disable();
    }

    /// <summary>The disc takes the place of the face, and says the same in small.</summary>
    private void ShowOnlyColor()
    {
        // Asked before the face is switched off below: a look that hides its face gets no disc
        // either.
        if (Face.IsEnabled())
            Disc.Enable();
        else
            Disc.Disable();
        // Both branches replace the sizes and base chosen by the look, which were meant for a full
        // face.
        if (mNeedsOnlyColorConnected)
        {
            ShowLitDisc();
            mHudSpriteInitialSpriteSizeUpUnaCapaOnlyColor = mSmallBaseSize;
            mHudSpriteInitialSpriteSizeDown = mSmallBaseSizeForDown;
            Base.SetAnimation("BaseMedium");
            Base.Enable();
            if (mCurrentHudButtonAnimation == "Hidden")
                TempHide();
        }
        else
        {
            Disc.SetAnimation(GetColorUnaCapaSufix("Disconnected"));
            mHudSpriteInitialSpriteSizeUpUnaCapaOnlyColor = mVerySmallBaseSize;
            mHudSpriteInitialSpriteSizeDown = mVerySmallBaseSizeForDown;
            Base.SetAnimation("BaseSmall");
        }
        mDisplacementIsReduced = true;
        Face.Disable();
    }

    private void ShowLitDisc()
    {
        var shown = Face.GetCurrentAnimation();
        // Cuts the colour suffix of two characters, so "Memory_5" is matched as "Memory". A suffix
        // of another length would end in the default disc. Names of three characters or fewer are
        // not cut but treated as empty.
        switch (shown.Length > 3 ? shown.AsSpan()[..^2] : "")
        {
            case "TemporizerCountdown": Disc.SetAnimation(GetColorUnaCapaSufix("ConnectedTemporizerCountdown")); break;
            case "Temporizer": Disc.SetAnimation(GetColorUnaCapaSufix("ConnectedTemporizer")); break;
            case "Memory": Disc.SetAnimation(GetColorUnaCapaSufix("ConnectedMemory")); break;
            case "MemoryHoverActive" or "MemoryHover":
                Disc.SetAnimation(GetColorUnaCapaSufix("ConnectedMemoryClosing"));
                // The ring stands still at its last frame, 19 of 20, where the backward run
                // begins: nothing is running out yet.
                Disc.SetCurrentFrame(Disc.GetNumberOfFrames() - 1);
                Disc.PauseAnim();
                break;
            case "MemoryOpening" or "MemoryClosing":
                // A lit memory look may have left the disc paused on this very animation, so that
                // is ended before the run starts.
                Disc.ForceEndAnimation();
                Disc.SetAnimation(GetColorUnaCapaSufix("ConnectedMemoryClosing"), true);
                break;
            default: Disc.SetAnimation(GetColorUnaCapaSufix("Connected")); break;
        }
    }
}
