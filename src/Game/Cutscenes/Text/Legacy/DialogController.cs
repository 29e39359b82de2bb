using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A plain box that stands in the level and shows a text or a picture. The story uses the boxes of the HUD instead.</summary>
public class DialogController : LogicComponent
{
    public class DialogControllerState : LogicState
    {
        public const int OnPause = 2;
    }

    public enum EDialogFunctionMode { TEXT, PICTURE }

    public enum EElement { TOP, BOTTOM, LEFT, RIGHT }

    /// <summary>The left, right and bottom pictures come only when the text has ended.</summary>
    public bool mPutButtonsWhenEndText;

    /// <summary>By <see cref="EElement"/>.</summary>
    private DialogElementChangePhoto[] mAddOns = [];

    private readonly bool[] mClickedAddOns = new bool[4];

    /// <summary>What showed when the box was hidden.</summary>
    private readonly List<Renderer> mCurrentState = [];

    private EDialogFunctionMode mFunctionMode;
    private DialogElement mDialogTextContainer = null!;
    private DialogText mDialogText = null!;
    private Renderer mDialogContinue = null!;
    private Renderer mDialogScroll = null!;
    private bool mHasCode;
    private int mCode = -1;
    private LogicComponent? mBindedTo;
    private bool mClickedTop;
    private bool mForceClickedTopThisFrame;
    private bool mGoToOnPause;
    private bool mGoToIdle;

    private bool IsText => mFunctionMode == EDialogFunctionMode.TEXT;

    public override void Initialize()
    {
        mDialogTextContainer = Part<DialogElement>("DialogTextContainer");
        mDialogText = Part<DialogText>("DialogText");
        mAddOns = [.. new[] { "Top", "Bottom", "Left", "Right" }.Select(side => Part<DialogElementChangePhoto>("DialogAddOn" + side))];
        mDialogContinue = Part<MeshRenderer>("DialogContinue");
        mDialogScroll = Part<MeshRenderer>("DialogScroll");
        ResetPoolDependant();
        base.Initialize();
    }

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(DialogControllerState.OnPause);
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mFunctionMode = EDialogFunctionMode.TEXT;
        foreach (var addOn in mAddOns)
            addOn.SetValues(null, null);
        mPutButtonsWhenEndText = mGoToOnPause = mGoToIdle = false;
    }

    // Its parts have enabled themselves by now.
    public override void PostResetLevel()
    {
        base.PostResetLevel();
        HideParts();
    }

    public void SetText(string aText, string aMesh = "")
    {
        mDialogTextContainer.IsShown = true;
        mDialogText.Enable();
        mDialogText.SetText(aText);
        mFunctionMode = EDialogFunctionMode.TEXT;
    }

    public void PutImageAddOnLeft(string aMaterial, string aMesh) => PutImage(EElement.LEFT, aMaterial, aMesh);

    public void PutImageAddOnRight(string aMaterial, string aMesh) => PutImage(EElement.RIGHT, aMaterial, aMesh);

    public void PutImageAddOnBottom(string aMaterial, string aMesh) => PutImage(EElement.BOTTOM, aMaterial, aMesh);

    public void PutImageAddOnTop(string aMaterial, string aMesh)
    {
        var top = PutImage(EElement.TOP, aMaterial, aMesh);
        top.IsShown = true;
        top.Transform.LocalPosition = new(0, top.Height / 2, top.Transform.LocalPosition.Z);
        mFunctionMode = EDialogFunctionMode.PICTURE;
    }

    public void SetTimeBetweenCharacters(float aTime) => mDialogText.SetTimeBetweenCharacters(aTime);

    public void PrepareDialogController(LogicComponent aObject, int aCode) => (mBindedTo, mHasCode, mCode) = (aObject, true, aCode);

    public void PrepareDialogController(LogicComponent aObject) => (mBindedTo, mHasCode, mCode) = (aObject, false, 0);

    public void ResetPoolDependant() => (mBindedTo, mHasCode, mCode) = (null, false, -1);

    public LogicComponent? GetBindedObject() => mBindedTo;

    public bool GetHasCode() => mHasCode;

    public int GetCode()
    {
        if (!mHasCode)
            Log.Error("[ Dialog CONTROLLER ] : GetCode() - No tengo CODE - Binded : " + mBindedTo?.Name);
        return mHasCode ? mCode : 0;
    }

    public EDialogFunctionMode GetFunctionMode() => mFunctionMode;

    public bool GetIsTextEnd() => IsText && mDialogText.GetIsTextEnd();

    /// <summary>The player wants the text to go on: by a click on the box, or without control by any key.</summary>
    public bool GetHasToScroll() => IsText && (mGameManager.mCanControlMainPlayer ? mClickedTop : InputManager.GetInstance().mHasTouchedKey);

    public bool GetIsClickedTop() => IsText ? GetIsTextEnd() && GetHasToScroll() : mClickedAddOns[(int)EElement.TOP];

    public bool GetIsClickedLeft() => mClickedAddOns[(int)EElement.LEFT];

    public bool GetIsClickedRight() => mClickedAddOns[(int)EElement.RIGHT];

    public bool GetIsClickedBottom() => mClickedAddOns[(int)EElement.BOTTOM];

    public void ForceNextText() => mForceClickedTopThisFrame = State != DialogControllerState.OnPause;

    public void HideDialog() => mGoToOnPause = true;

    public void ShowDialog() => mGoToIdle = true;

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        HideParts();
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        HideParts();
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => UpdateRunning(),
        DialogControllerState.OnPause when mGoToIdle => ComeBack(),
        _ => currentState,
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState != DialogControllerState.OnPause)
            return;
        mCurrentState.Clear();
        mCurrentState.AddRange(GetComponentsInChildren<Renderer>().Where(part => part.Enabled));
        mCurrentState.ForEach(part => part.Enabled = false);
        mDialogText.GoToHide();
    }

    private StatePair UpdateRunning()
    {
        mClickedTop = mDialogTextContainer.mClicked || mForceClickedTopThisFrame;
        mForceClickedTopThisFrame = false;
        for (var i = 0; i < mAddOns.Length; i++)
            mClickedAddOns[i] = mAddOns[i].mClicked;
        if (mGoToOnPause)
        {
            mGoToOnPause = false;
            return To(DialogControllerState.OnPause);
        }
        if (IsText && mDialogText.IsEnabled())
            UpdateText();
        return currentState;
    }

    private void UpdateText()
    {
        var (hasEnded, isPageFull) = (mDialogText.GetIsTextEnd(), mDialogText.GetHasToScroll());
        (mDialogContinue.Enabled, mDialogScroll.Enabled) = (hasEnded, isPageFull);
        mDialogText.SetHasToScrollEndWaiting(isPageFull && GetHasToScroll());
        if (!isPageFull && GetHasToScroll())
            mDialogText.ForceFillText();
        for (var side = EElement.BOTTOM; mPutButtonsWhenEndText && side <= EElement.RIGHT; side++)
            mAddOns[(int)side].IsShown = hasEnded;
    }

    private StatePair ComeBack()
    {
        mGoToIdle = false;
        mCurrentState.ForEach(part => part.Enabled = true);
        mDialogText.GoToShow();
        return To(LogicState.Idle);
    }

    private DialogElementChangePhoto PutImage(EElement side, string material, string mesh)
    {
        var addOn = mAddOns[(int)side];
        addOn.SetValues(mGameManager.GetResourcePreloaded(material)?.MaterialPreloaded, mGameManager.GetResourcePreloaded(mesh)?.MeshPreloaded);
        addOn.IsShown |= !mPutButtonsWhenEndText;
        return addOn;
    }

    private void HideParts()
    {
        mDialogText.Disable();
        foreach (var part in GetComponentsInChildren<MeshRenderer>(includeInactive: true))
            part.Enabled = false;
    }
}
