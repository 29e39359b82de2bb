using System.Globalization;
using System.Numerics;
using System.Text;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Writes a text letter by letter, page by page, on the text mesh of its first child. A full page waits for its owner.
/// </summary>
public partial class DialogText : LogicComponent
{
    public class TextCutsceneDialogState : LogicState
    {
        public const int WritingText = 2;
        public const int Scrolling = 3;
        public const int WaitingForScroll = 4;
        public const int OnPause = 5;
    }

    /// <summary>Size of the letters, before the factor of the language's font.</summary>
    public float FontSize = 40;

    /// <summary>Takes the place of <see cref="FontSize"/> when <see cref="useInitialCharacterSize"/> is set.</summary>
    public float initialCharacterSize = 1;
    public bool useInitialCharacterSize;

    /// <summary>World units.</summary>
    public Vector2 mDialogsMaxSize;

    private readonly StringBuilder mShown = new();
    private readonly StringBuilder mHidden = new();
    private readonly List<float> mTextNumberOfLinesPerc = [];
    private TextMesh mTextMesh = null!;
    private List<List<TTextManagement>>? mTextManagement;

    /// <summary>The page to write. While a full page waits it is the next one already.</summary>
    private int mIndexInTextManagement;
    private int mIndexInsideCurrent;
    private float mCurrentTimeBetweenWritings;
    private bool mHasToWrite;
    private bool mHasToScroll;
    private bool mHasToScrollEndWaiting;
    private bool mForceFillText;
    private bool mGoToOnPause;
    private bool mGoToWriting;
    private StatePair mStateBeforeOnPause;
    private float mTimeBetweenCharacters;

    /// <summary>The owner's own speed, for when a tag's speed ends.</summary>
    private float mTimeBetweenCharactersOld;
    private int totalLines;

    public override void Initialize()
    {
        mMightHaveTextMeshes = true;
        base.Initialize();
        FindTextMesh();
        SetNewFont();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddSubStates(
            TextCutsceneDialogState.WritingText, TextCutsceneDialogState.Scrolling, TextCutsceneDialogState.WaitingForScroll);
        AddStates(TextCutsceneDialogState.OnPause);
    }

    /// <summary>Lays the text out and starts to write it.</summary>
    public void SetText(string aText)
    {
        ResetText();
        StopWaiting();
        var pieces = DialogMarkup.Read(aText.Replace("###", ""));
        mTextManagement = new DialogTypesetter(mTextMesh, mDialogsMaxSize, TextModule.GetInstance().mSelectedLanguage).SetType(pieces);
        CountLines();
        mTextMesh.Text = "";
        mHasToWrite = true;
        if (mTimeBetweenCharacters > 0)
            return;
        mForceFillText = true;
        UpdateNow();
    }

    public void SetTimeBetweenCharacters(float aTime) => mTimeBetweenCharacters = mTimeBetweenCharactersOld = aTime;

    public void SetDialogsMaxSize(Vector2 aSize) => mDialogsMaxSize = aSize;

    /// <summary>Lets the next page come, once this one is full.</summary>
    public void SetHasToScrollEndWaiting(bool aHasTo) => mHasToScrollEndWaiting = aHasTo;

    /// <summary>Writes the rest of the page at once.</summary>
    public void ForceFillText()
    {
        if (!mHasToWrite)
            return;
        mCurrentTimeBetweenWritings = 0;
        mForceFillText = true;
    }

    /// <summary>For owners who can't wait for the next frame.</summary>
    public void UpdateNow()
    {
        UpdateComponent();
        LateUpdateComponent();
    }

    public void GoToShow() => mGoToWriting = true;

    public void GoToHide() => mGoToOnPause = true;

    public void SetIsTextEndToTrue() => mHasToWrite = false;

    public bool GetIsTextEnd() => !mHasToWrite;

    /// <summary>A full page waits, and another one follows.</summary>
    public bool GetHasToScroll() => mHasToScroll;

    public int GetNumberOfScrolls() => mTextManagement?.Count ?? 1;

    public int GetNumberOfLines() => totalLines;

    public int GetCurrentScrollDialogs() => mTextNumberOfLinesPerc.Count;

    public int GetCurrentScrollIndex() => mIndexInTextManagement - 1;

    /// <summary>The page to read, also while a change of language has taken its letters.</summary>
    public int ShownPage { get; private set; }

    /// <summary>The page's part of all lines.</summary>
    public float GetCurrentScrollPercOutOfTotal() =>
        mTextNumberOfLinesPerc.Count == 0 ? 1 : mTextNumberOfLinesPerc[Math.Max(0, mIndexInTextManagement - 1)];

    /// <summary>Its part together with that of all pages before it.</summary>
    public float GetScrollPercSoFar() =>
        mTextNumberOfLinesPerc.Count == 0 ? 1 : mTextNumberOfLinesPerc.Take(Math.Max(1, mIndexInTextManagement)).Sum();

    /// <summary>Goes to a page, counted as <see cref="GetCurrentScrollIndex"/> does.</summary>
    public void SetCurrentScrollDialog(int aIndex)
    {
        if (mIndexInTextManagement == aIndex + 1)
            return;
        mIndexInTextManagement = Math.Clamp(aIndex + 1, 0, GetNumberOfScrolls() - 1);
        ForceFillText();
        UpdateNow();
    }

    public void SetFontSize(float aFontSize)
    {
        FontSize = aFontSize;
        FindTextMesh();
        SetNewFontOnlySize();
    }

    public void SetNewFontOnlySize() =>
        mTextMesh.CharacterSize = (useInitialCharacterSize ? initialCharacterSize : FontSize) * TextModule.GetInstance().GetFontSize();

    public TextMesh GetTextMesh()
    {
        FindTextMesh();
        return mTextMesh;
    }

    public override void SetFontToNull()
    {
        base.SetFontToNull();
        mTextMesh.Font = null;
        mTextMesh.SharedMaterial = null;
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        mTextMesh.Font = TextModule.GetInstance().GetFont();
        mTextMesh.SharedMaterial = mTextMesh.Font?.Material;
        SetNewFontOnlySize();
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        SetNewFontOnlySize();
    }

    public override int GetSetNewFontPriority() => 1;

    /// <summary>Its owner sets the text anew.</summary>
    public override void UpdateTextAfterChangeFont() => ResetText();

    public override void ResetLevel()
    {
        base.ResetLevel();
        ResetText();
        SetNewFontOnlySize();
    }

    /// <summary>The pause menu lets what lies behind it show through; letters among its own would look like a mistake.</summary>
    public override void Pause()
    {
        base.Pause();
        mTextMesh.Enabled = false;
    }

    public override void Unpause()
    {
        base.Unpause();
        mTextMesh.Enabled = IsEnabled() && State != TextCutsceneDialogState.OnPause;
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        mTextMesh.Text = "";
        DeactivateKeysIfNeeded();
        SetNewFontOnlySize();
        mTextMesh.Enabled = true;
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        mTextMesh.Text = "";
        mTextMesh.Enabled = false;
        DeactivateKeysIfNeeded();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => SubState switch
    {
        LogicState.Deactivated => currentState,
        TextCutsceneDialogState.OnPause => UpdateOnPause(),
        _ when mGoToOnPause => Interrupt(),
        LogicState.Idle => mHasToWrite ? ToSub(TextCutsceneDialogState.WritingText) : currentState,
        TextCutsceneDialogState.WritingText => Write(),
        TextCutsceneDialogState.WaitingForScroll when !mHasToScrollEndWaiting => currentState,
        TextCutsceneDialogState.WaitingForScroll => ToSub(TextCutsceneDialogState.Scrolling),
        _ => ToSub(TextCutsceneDialogState.WritingText),
    };

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        switch (newState.subState)
        {
            case TextCutsceneDialogState.WritingText: mCurrentTimeBetweenWritings = 0; break;
            case TextCutsceneDialogState.Scrolling: EnterScrolling(); break;
            case TextCutsceneDialogState.WaitingForScroll: mHasToScrollEndWaiting = false; break;
            case TextCutsceneDialogState.OnPause: EnterOnPause(); break;
        }
    }

    private void EnterScrolling()
    {
        mHasToScroll = false;
        mTextMesh.Text = "";
        DeactivateKeysIfNeeded();
    }

    private StatePair Interrupt()
    {
        mGoToOnPause = false;
        mStateBeforeOnPause = currentState;
        return To(TextCutsceneDialogState.OnPause);
    }

    private void EnterOnPause()
    {
        mTextMesh.Enabled = false;
        DeactivateKeysIfNeeded();
    }

    private StatePair UpdateOnPause()
    {
        if (!mGoToWriting)
            return currentState;
        mGoToWriting = false;
        mTextMesh.Enabled = true;
        return mStateBeforeOnPause;
    }

    /// <summary>At most one character a frame.</summary>
    private StatePair Write()
    {
        mCurrentTimeBetweenWritings -= Time.Delta;
        if (mCurrentTimeBetweenWritings > 0 && !mForceFillText)
            return currentState;
        if (!mHasToWrite || mTextManagement is null)
            return To(LogicState.Idle);
        var page = mTextManagement[mIndexInTextManagement];
        var length = LengthOf(page);
        if (mForceFillText)
            mIndexInsideCurrent = length;
        ShownPage = mIndexInTextManagement;
        ShowPage(page, mForceFillText || mTimeBetweenCharacters <= 0 ? length : mIndexInsideCurrent + 1, length);
        mForceFillText = false;
        mCurrentTimeBetweenWritings += mTimeBetweenCharacters;
        if (++mIndexInsideCurrent < length)
            return currentState;
        mIndexInsideCurrent = 0;
        mIndexInTextManagement++;
        mHasToWrite = mHasToScroll = mIndexInTextManagement < mTextManagement.Count;
        return mHasToScroll ? ToSub(TextCutsceneDialogState.WaitingForScroll) : To(LogicState.Idle);
    }

    private static int LengthOf(List<TTextManagement> page)
    {
        var length = 0;
        foreach (var run in page)
            length += run.StringToShow.Length;
        return length;
    }

    /// <summary>What is still to come is there already, but can't be seen: so no line moves while the page fills.</summary>
    private void ShowPage(List<TTextManagement> page, int visible, int length)
    {
        mShown.Clear();
        mHidden.Clear();
        mHasToReplaceButtonImages = false;
        var isPart = visible < length;
        if (!isPart)
            mTimeBetweenCharacters = mTimeBetweenCharactersOld;
        foreach (var run in page)
        {
            mHasToReplaceButtonImages |= run.HasSwitchButtons;
            var text = run.StringToShow;
            var shown = Math.Clamp(visible, 0, text.Length);
            if (shown > 0)
                mShown.Append(run.ShownOpening).Append(text, 0, shown).Append(run.ShownClosing);
            mHidden.Append(text, shown, text.Length - shown);
            if (isPart && shown > 0 && visible <= text.Length)
                SetSpeedOf(run);
            visible -= text.Length;
        }
        if (mHidden.Length > 0)
            mShown.Append("<color=#00000000>").Append(mHidden).Append("</color>");
        mTextMesh.Text = mShown.ToString();
        ReplaceSwitchButtonsIfNeeded();
    }

    private void SetSpeedOf(TTextManagement run)
    {
        if (!run.IsSpeed)
            mTimeBetweenCharacters = mTimeBetweenCharactersOld;
        else if (float.TryParse(run.SpeedText.Replace(',', '.').Replace('٫', '.'), NumberStyles.Float, CultureInfo.InvariantCulture, out var speed))
            mTimeBetweenCharacters = speed;
        else
            Log.Error("[DIALOGS] Error, time between characters {time= float}{/time} has to be a float value");
    }

    private void CountLines()
    {
        mTextNumberOfLinesPerc.Clear();
        foreach (var page in mTextManagement!)
            mTextNumberOfLinesPerc.Add(1 + page.Sum(static run => run.StringToShow.Count('\n')));
        totalLines = (int)mTextNumberOfLinesPerc.Sum();
        for (var i = 0; i < mTextNumberOfLinesPerc.Count; i++)
            mTextNumberOfLinesPerc[i] /= totalLines;
    }

    private void ResetText()
    {
        mTextMesh.Text = "";
        DeactivateKeysIfNeeded();
        mForceFillText = mGoToOnPause = mGoToWriting = mHasToWrite = mHasToScroll = false;
        mIndexInTextManagement = mIndexInsideCurrent = totalLines = 0;
        mCurrentTimeBetweenWritings = 0;
    }

    /// <summary>A page that was to be turned went with the text before.</summary>
    private void StopWaiting()
    {
        mStateBeforeOnPause = To(LogicState.Idle);
        if (State == LogicState.Idle)
            SetNewState(mStateBeforeOnPause);
    }

    private void FindTextMesh()
    {
        if (mTextMesh == null)
            mTextMesh = Part<TextMesh>();
    }
}
