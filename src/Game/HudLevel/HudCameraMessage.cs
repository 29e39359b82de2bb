using System.Numerics;
using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A caption over the picture of a camera: it waits, writes itself, stays for a while and goes. The child "Text" holds
/// its letters, and below it "Back" the band behind them.
/// </summary>
public partial class HudCameraMessage : HudElement
{
    public class HudCameraMessageState : LogicState
    {
        /// <summary>Waits for its time.</summary>
        public const int Starting = 2;
        public const int Active = 3;
    }

    private const string Pack = "Menu";
    private const float Margin = 70;
    private const float BandMargin = 20;
    private const float BandHeight = 70;
    private const float SubtitleDistance = 36;
    private const float LettersPerSecond = 45;
    private const float FlickerTime = 0.07f;
    private const float FlickerChance = 0.03f;

    /// <summary>Letters of the camera. They are Latin: readers of other scripts get a subtitle.</summary>
    public Font? mFont;

    /// <summary>Empty for a text that is the same in all languages.</summary>
    public string mTextId = "";

    private readonly TextModule mTextModule = TextModule.GetInstance();
    private TextMesh mText = null!;
    private Renderer? mBackground;
    private string mCurrentText = "";
    private float mRelativeTextSize = 0.0005f;
    private float mTimeToStart;
    private float mTotalTime;
    private float mCurrentTime;
    private float mTimeToFlicker;
    private int mLettersWritten;
    private bool mBlackBackground;

    public override void Initialize()
    {
        mText = Part<TextMesh>("Text");
        mBackground = OptionalPart<Renderer>("Text/Back");
        TakeFont();
        base.Initialize();
        ShowBackground(false);
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(HudCameraMessageState.Starting, HudCameraMessageState.Active);
    }

    /// <summary>A text of the menu's pack.</summary>
    public void Init(string aTextId, float aTimeToStart, float aTotalTime, bool aBackground)
    {
        SetTextId(aTextId);
        Start(aTimeToStart, aTotalTime, aBackground);
    }

    /// <summary>This text as it is.</summary>
    public void InitForceText(string aText, float aTimeToStart, float aTotalTime, bool aBackground)
    {
        mTextId = "";
        SetForceText(aText);
        Start(aTimeToStart, aTotalTime, aBackground);
    }

    private void Start(float timeToStart, float totalTime, bool background)
    {
        (mTimeToStart, mTotalTime, mBlackBackground) = (timeToStart, totalTime, background);
        SetNewState(To(HudCameraMessageState.Starting));
    }

    /// <summary>Waits or shows; otherwise it is free for another text.</summary>
    public bool IsActive() => State is HudCameraMessageState.Starting or HudCameraMessageState.Active;

    public void Delete() => SetNewState(Deactivated);

    public void SetTextId(string aId)
    {
        mTextId = aId;
        SetForceText(HasSubtitle
            ? mTextModule.GetTranslatedText(Pack, aId, Language.English)
            : mTextModule.GetTranslatedText(Pack, aId));
    }

    public void SetForceText(string aText) => mCurrentText = Breaks().Replace(aText, "").ToUpperInvariant();

    private bool HasSubtitle => mTextModule.GetSelectedLanguage()
        is Language.Russian or Language.Japanese or Language.SimplifiedChinese or Language.Korean;

    /// <summary>Into a corner or the middle, that far from the upper or lower edge.</summary>
    public void SetPosition(HudAlignment aHudAlignement, float aHeight, float aOffset)
    {
        alignment = aHudAlignement;
        var isCentred = alignment is HudAlignment.Center or HudAlignment.None;
        mRelativeTextSize = isCentred ? 0.0012f : 0.0005f;
        positionOffset = new Vector2((isCentred ? 0 : Margin) + aOffset, aHeight);
        RecalculateTransforms();
        PlaceText();
    }

    /// <summary>The letters run to the right from where the first one belongs, so that they can be written one by one.</summary>
    private void PlaceText()
    {
        mText.Text = mCurrentText;
        var width = mText.Bounds.Size.X / Transform.LocalScale.X;
        mText.Transform.LocalPosition = new Vector3(-width * TextSide switch
        {
            TextAnchor.MiddleLeft => 0,
            TextAnchor.MiddleRight => 1,
            _ => 0.5f,
        }, 0, 0);
        if (mBackground == null)
            return;
        mBackground.Transform.LocalPosition = new Vector3(width / 2, 0, mBackground.Transform.LocalPosition.Z);
        mBackground.Transform.LocalScale = new Vector3(width + BandMargin, BandHeight, 1);
    }

    private TextAnchor TextSide => alignment switch
    {
        HudAlignment.TopLeft or HudAlignment.BottomLeft => TextAnchor.MiddleLeft,
        HudAlignment.TopRight or HudAlignment.BottomRight => TextAnchor.MiddleRight,
        _ => TextAnchor.MiddleCenter,
    };

    public override void SetScale()
    {
        var scale = mRelativeTextSize * mHudManager.GetHudSize().Y;
        Transform.LocalScale = new Vector3(scale, scale, 1);
    }

    /// <summary>Texts face the camera as they are.</summary>
    public override void SetRotation() { }

    public override void SetNewFont()
    {
        base.SetNewFont();
        TakeFont();
        if (mTextId == "")
            return;
        SetTextId(mTextId);
        PlaceText();
    }

    private void TakeFont()
    {
        mText.Font = mFont;
        mText.SharedMaterial = mFont?.Material;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        Delete();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        HudCameraMessageState.Starting => UpdateStarting(),
        HudCameraMessageState.Active => UpdateActive(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        switch (newState.mainState)
        {
            case LogicState.Idle: Restart(isShown: false); break;
            case LogicState.Deactivated: mHudManager.DeactivateHudElement(this); break;
            case HudCameraMessageState.Starting: EnterStarting(); break;
            case HudCameraMessageState.Active: EnterActive(); break;
        }
    }

    private void Restart(bool isShown)
    {
        mText.Enabled = isShown;
        mCurrentTime = 0;
    }

    private void EnterStarting()
    {
        Restart(isShown: false);
        mHudManager.ActivateHudElement(this);
        ShowBackground(mBlackBackground);
    }

    private StatePair UpdateStarting()
    {
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mTimeToStart ? To(HudCameraMessageState.Active) : currentState;
    }

    private void EnterActive()
    {
        Restart(isShown: true);
        // A clock is not written anew every second.
        mLettersWritten = mTextId == "" ? mCurrentText.Length : 0;
        mText.Text = mCurrentText[..mLettersWritten];
        TakeOver();
        ShowSubtitle();
    }

    private StatePair UpdateActive()
    {
        mCurrentTime += Time.Delta;
        if (mCurrentTime >= mTotalTime)
            return Deactivated;
        Write();
        Flicker();
        return currentState;
    }

    private void ShowBackground(bool isShown)
    {
        if (mBackground != null)
            mBackground.Enabled = isShown;
    }

    /// <summary>A caption at the same place goes: a clock must not show two seconds at once.</summary>
    private void TakeOver()
    {
        foreach (var other in GameManager.mCameraMessage)
        {
            if (other != this && other.State == HudCameraMessageState.Active
                && other.alignment == alignment && other.positionOffset == positionOffset)
                other.Delete();
        }
    }

    private void ShowSubtitle()
    {
        if (mTextId == "" || !HasSubtitle || alignment == HudAlignment.None || mTextModule.GetTranslatedText(Pack, mTextId) == mCurrentText)
            return;
        var (align, size, way) = alignment switch
        {
            HudAlignment.TopLeft or HudAlignment.BottomLeft => (TextAlignment.Left, 0.84f, 1),
            HudAlignment.TopRight or HudAlignment.BottomRight => (TextAlignment.Right, 0.84f, 1),
            _ => (TextAlignment.Center, 1.15f, 2),
        };
        // Below the caption, whichever edge its height counts from.
        var isFromTop = alignment is HudAlignment.TopLeft or HudAlignment.TopRight;
        mGameManager.ShowSubtitleIfNeeded(
            mTotalTime, mTextId, Pack, positionOffset.X, positionOffset.Y + (isFromTop ? way : -way) * SubtitleDistance, size,
            alignment, align, TextSide, null);
    }

    private void Write()
    {
        if (mLettersWritten == mCurrentText.Length)
            return;
        mLettersWritten = Math.Min((int)(mCurrentTime * LettersPerSecond), mCurrentText.Length);
        mText.Text = mCurrentText[..mLettersWritten];
    }

    /// <summary>Nobody has looked after the cameras for a while.</summary>
    private void Flicker()
    {
        mTimeToFlicker -= Time.Delta;
        if (mTimeToFlicker > 0)
            return;
        mTimeToFlicker = FlickerTime;
        mText.Color = mText.Color.WithAlpha(Dice.Value < FlickerChance ? 0.3f : 1);
    }

    [GeneratedRegex(@"[\t\r\n]|\\n")]
    private static partial Regex Breaks();
}
