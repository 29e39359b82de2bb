using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Time on the button: the number of a timer, and the ring of a held button that runs out.
public partial class HudElementConnectableButton
{
    /// <summary>The ring plays backwards; it ticks as it starts and at these frames.</summary>
    private const int SecondTickFrame = 11;
    private const int LastTickFrame = 6;

    /// <summary>Where the plate of a timer at rest lies, and how large its numbers are beside one that counts.</summary>
    private static readonly Vector2 sPlatePlace = new(-0.2f, 0.27f);
    private const float NumbersOnPlate = 0.56f;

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
            place += sPlatePlace * mSign.GetSize();
        mCountDownText.Transform.Position = new Vector3(place.X + 1, place.Y, depth);
        mCountDownText.Color = mCountDownText.Color.WithAlpha(mFade?.Alpha ?? 1);
        // Its parent turns with the device.
        mCountDownText.Transform.Rotation = Quaternion.Identity;
    }

    /// <summary>Whoever has just started a count has his pointer on it.</summary>
    private void KeepCountReadable()
    {
        if (!mIsBlockingAnimation || !IsNumberShown || mGameManager.mCursor == null || Face.GetRenderer() is not { } face)
            return;
        if (face.Bounds.Contains(mGameManager.mCursor.Transform.Position with { Z = face.Transform.Position.Z }))
            mGameManager.mCursor.LetThrough();
    }

    /// <summary>At rest the way down to it, "4-3-2": a single number would be taken for the time that a door stays open.</summary>
    private void WriteNumber()
    {
        if (mCountDownText is null)
            return;
        var number = mLastCount.ToString("0");
        var size = GetCharacterSize(number);
        // The plate has room for three numbers of one digit, or for two of two.
        var steps = number.Length < 2 ? Math.Min(3, (int)mLastCount) : 2;
        mCountDownText.Text = mIsBlockingAnimation || steps < 1 ? number
            : string.Join('-', Enumerable.Range(0, steps).Select(passed => (int)mLastCount - passed));
        mCountDownText.CharacterSize = size * (mIsBlockingAnimation ? 1 : NumbersOnPlate);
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
