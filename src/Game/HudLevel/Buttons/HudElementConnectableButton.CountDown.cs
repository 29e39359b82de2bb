using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Time on the button: the number of a timer, and the ring of a held button that runs out.
public partial class HudElementConnectableButton
{
    /// <summary>The ring plays backwards; it ticks as it starts and at these frames.</summary>
    private const int SecondTickFrame = 11;
    private const int LastTickFrame = 6;

    /// <summary>Where the watch of a timer at rest is drawn, and how large its number is beside one that counts.</summary>
    private static readonly Vector2 sWatchPlace = new(-0.088f, 0.76f);
    private const float NumberOnWatch = 0.8f;

    /// <summary>How large the number is while it runs: more where it must be read from the corner of an eye.</summary>
    public float mCountSize = 1;

    private TextMesh? mCountDownText;

    /// <summary>The look wants the number; the mode may hide it all the same.</summary>
    private bool mCountDownEnabled;

    /// <summary>-1: none yet.</summary>
    private float mLastCount = -1;
    private bool mPlayFxCountDown;

    /// <summary>Ticks of the ring still to come.</summary>
    private int mNeedsToDoMemoryClosingFx;

    private bool IsNumberShown
    {
        get => mCountDownText is { Enabled: true };
        set => mCountDownText?.Enabled = value;
    }

    public float GetCountDownText() => mCountDownText is null ? -1 : mLastCount;

    public bool IsCountDownActive() => mCountDownText is not null && mCountDownEnabled;

    public bool GetPlayCountDown() => mPlayFxCountDown;

    public static float GetCharacterSize(string aText) => aText.Length < 2 ? 26 : aText[0] == '1' ? 22 : 18;

    public void ShowCountDown()
    {
        if (mCountDownText is null)
            return;
        var wasShown = IsNumberShown;
        IsNumberShown = mButtonMode == ButtonMode.NormalButton && !IsDoneForGood;
        mCountDownEnabled = true;
        PlaceCountDown(Face.Transform.Position.Z - 0.1f);
        RedrawNumberIfNew(wasShown);
        TellMirrorsOfCount(withSound: false);
    }

    public void UpdateCountDown(float aText, bool aPlayFx)
    {
        var isNew = MathF.Abs(aText - mLastCount) > 1e-5f;
        // Before the mirrors ask for it.
        mLastCount = aText;
        if (mCountDownText is null)
            return;
        mPlayFxCountDown = aPlayFx;
        if (isNew)
        {
            if (aPlayFx && IsNumberShown && !mLogicConnectable.DontPlayTimerFx)
                mFxTimer?.Play();
            WriteNumber();
        }
        TellMirrorsOfCount(aPlayFx);
    }

    public void HideCountDown()
    {
        if (mCountDownText is null)
            return;
        SetNumberWanted(false);
        mCountDownText.Text = "";
        if (mTimerFromAfar is not null && mButtonMode == ButtonMode.NormalButton)
        {
            IsNumberShown = true;
            WriteNumber();
        }
        TellMirrorsOfCount(withSound: false);
    }

    /// <summary>Only these three colours are fitted to their doors; the others run out in two seconds.</summary>
    public void SetMemoryClosingTime(float aTime)
    {
        if (GroupColor is not (ConnectableColor.GREEN or ConnectableColor.ORANGE or ConnectableColor.YELLOW))
            return;
        Face.SetAnimationTime(GetColorUnaCapaSufix("MemoryClosing"), aTime);
        Disc.SetAnimationTime(GetColorUnaCapaSufix("ConnectedMemoryClosing"), aTime);
    }

    private void FindCountDownText()
    {
        var text = mLogicConnectable.Owner.FindChild("GraphicsParent/GraphicsScaler/CountDownText")?.GetComponent<TextMesh>();
        text?.Enabled = false;
        mCountDownText = mLogicConnectable.mUsesCountDownText ? text : null;
    }

    private void SetNumberWanted(bool isWanted)
    {
        if (mCountDownText is null)
            return;
        mCountDownEnabled = isWanted;
        IsNumberShown = isWanted && !IsDoneForGood;
    }

    private void RedrawNumberIfNew(bool wasShown)
    {
        if (wasShown || !IsNumberShown)
            return;
        var count = mLastCount;
        mLastCount = -1;
        UpdateCountDown(count, false);
    }

    private void PlaceCountDown(float depth)
    {
        if (mCountDownText is null)
            return;
        var place = Face.Transform.Position.ToVector2();
        if (!mIsBlockingAnimation)
            place += sWatchPlace * mSign.GetSize();
        mCountDownText.Transform.Position = new Vector3(place.X + 1, place.Y, depth);
        mCountDownText.Color = mCountDownText.Color.WithAlpha(mFade?.Alpha ?? 1);
        // Its parent turns with the device.
        mCountDownText.Transform.Rotation = Quaternion.Identity;
    }

    /// <summary>Whoever has just started a count has his pointer on it, and so has who is about to press what must be held.</summary>
    private void KeepReadable()
    {
        if (!(mIsBlockingAnimation && IsNumberShown) && !HasToBeHeld)
            return;
        if (mGameManager.mCursor == null || !Face.IsEnabled() || Face.GetRenderer() is not { } face)
            return;
        if (face.Bounds.Contains(mGameManager.mCursor.Transform.Position with { Z = face.Transform.Position.Z }))
            mGameManager.mCursor.LetThrough();
    }

    private void WriteNumber()
    {
        if (mCountDownText is null)
            return;
        mCountDownText.Text = (mTimerFromAfar?.mTimeToOpenOrClose ?? mLastCount).ToString("0");
        mCountDownText.CharacterSize = GetCharacterSize(mCountDownText.Text) *
            (mIsBlockingAnimation ? mCountSize : NumberOnWatch * mHudSpriteInitialSpriteSizeDown.Y / mBigBaseSize.Y);
    }

    private void UpdateMemoryTicks()
    {
        var isDue = mNeedsToDoMemoryClosingFx switch
        {
            3 => true,
            2 => Face.GetCurrentFrame() <= SecondTickFrame,
            1 => Face.GetCurrentFrame() <= LastTickFrame,
            _ => false,
        };
        if (!isDue || mLogicConnectable.DontPlayTimerFx)
            return;
        mFxTimer?.Play();
        mNeedsToDoMemoryClosingFx--;
    }
}
