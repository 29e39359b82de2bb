using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Something on the HUD that can be shown, pressed and focused. The <see cref="HudManager"/> knows it by the name
/// of its object, places it on the screen and brings it the touches; the element reads them in its own update.
/// </summary>
public partial class HudElement : LogicComponent
{
    /// <summary>Lives in the level instead of on the screen.</summary>
    public bool isMapElement;

    /// <summary>Refuses all touches for a while.</summary>
    public bool mTemporariliyDisabled;

    /// <summary>Takes touches.</summary>
    public bool isTouchable = true;

    /// <summary>A touch that starts here belongs to this element until it ends.</summary>
    public bool lockTouchId = true;

    /// <summary>Elements below get the same touch too.</summary>
    public bool canClickThrough;

    /// <summary>How many touches it can take at once.</summary>
    public int maxNumberOfClicks = 1;

    /// <summary>Can be reached with keys and controllers.</summary>
    public bool CanBeFocused;

    /// <summary>Takes touches while the rest of the HUD does not.</summary>
    public bool IgnoreHudDisabled;

    /// <summary>Stays in use when all elements are disabled for a while.</summary>
    public bool IgnoreHudTempDisabled;

    /// <summary>Name of another element to be placed by, instead of a corner of the screen.</summary>
    public string HudElementToUseAsPositionOffsetReference = "";

    /// <summary>From the anchoring corner towards the middle, in units of a 1920 x 1080 screen.</summary>
    public Vector2 positionOffset;

    /// <summary>Moves the area that can be pressed.</summary>
    public Vector2 positionQuadOffset;

    /// <summary>These make the area that can be pressed larger than what is seen.</summary>
    public float clickQuadOffsetLeft;
    public float clickQuadOffsetRight;
    public float clickQuadOffsetTop;
    public float clickQuadOffsetBottom;

    /// <summary>Draw layer.</summary>
    public GraphicsZ Order = GraphicsZ.HUD_1;

    /// <summary>The corner of the screen that holds it.</summary>
    public HudAlignment alignment;

    /// <summary>Class of elements under a pointer; buttons of devices have 2.</summary>
    public int MinOverHudPriority;

    /// <summary>Elements with a higher number are offered a touch first.</summary>
    public int clickPriority;

    /// <summary>Takes the second button of a pointer as well.</summary>
    public bool acceptsRightClickOnPC;

    /// <summary>Fine tuning of the depth within the draw layer.</summary>
    public float mHudZDisplacement;

    /// <summary>While it shows, a pointer does not reach what lies below its draw layer.</summary>
    public bool IsMinimumHover;

    // For scenes to come that lay their buttons out as a grid: each can name its neighbours. None does so today, and keys find
    // the next button by its place.
    public HudElement? UpHudElement;
    public HudElement? DownHudElement;
    public HudElement? LeftHudElement;
    public HudElement? RightHudElement;

    protected HudManager mHudManager = null!;
    protected CameraManager mCameraManager = null!;
    protected Renderer? myRenderer;
    protected HudElement[] mHudElementChildren = [];
    protected bool initIsTouchable = true;
    protected GraphicsZ initOrder = GraphicsZ.HUD_0;
    protected bool mCanBeInvisible;
    private HudElement? mReferenceElement;
    private int mHudPositionPriority;
    private bool isStacked;

    public override void Initialize()
    {
        mMightHaveTextMeshes = true;
        base.Initialize();
        CalculateUpdateHudPositionPriority();
        mHudManager = HudManager.GetInstance();
        mCameraManager = CameraManager.GetInstance();
        myRenderer = GetComponent<Renderer>();
        // A screen shows all its elements in one frame: too many to read on the spot.
        if (myRenderer is AtlasSprite sprite)
            sprite.KeepsReady = true;
        mClicksInfo = new HudClickInfo[maxNumberOfClicks];
        mLockedIds = new ETouchId[maxNumberOfClicks];
        Array.Fill(mLockedIds, ETouchId.None);
        lockedIdCount = 0;
        lockTouchId &= !canClickThrough;
        RecalculateInitialTransforms();
        mCanBeInvisible = true;
        initIsTouchable = isTouchable;
        initOrder = Order;
        mHudElementChildren = [.. GetComponentsInChildren<HudElement>(includeInactive: true)];
        EnableHasToMaintainReferenceInManagerWhenDisableThis();
    }

    public override void Enable()
    {
        base.Enable();
        isTouchable = initIsTouchable;
        Order = initOrder;
        SetPosition();
        SetRotation();
    }

    public override void Disable()
    {
        mHudManager.RemoveFromHudManager(this);
        base.Disable();
    }

    /// <summary>Stays where it is, but takes no touches until it is enabled again.</summary>
    public override void Suspend()
    {
        isTouchable = false;
        foreach (var child in mHudElementChildren)
        {
            if (child != this)
                child.Suspend();
        }
        base.Suspend();
    }

    public override void MakeInvisible()
    {
        Suspend();
        foreach (var part in mHudElementChildren)
        {
            if (part.mCanBeInvisible && part.GetRenderer() is { } renderer)
                renderer.Enabled = false;
        }
    }

    public override void PreResetLevel()
    {
        isStacked = false;
        base.PreResetLevel();
        ClearLockedIds();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        PrepareForNextInputRead();
        EndDisableTemporarily();
        if (mReferenceElement == null && HudElementToUseAsPositionOffsetReference != "")
            mReferenceElement = mHudManager.GetHudElement(HudElementToUseAsPositionOffsetReference);
    }

    /// <summary>Keys or a controller have arrived here.</summary>
    public virtual void OnFocus() { }

    public virtual void OnUnFocus() { }

    public virtual bool CanBeFocusedNow() => CanBeFocused && !isStacked && !IsPaused();

    /// <summary>The marker for controllers has chosen this button of a device.</summary>
    public virtual void StartIsCurrentConnectable() { }

    public virtual void EndIsCurrentConnectable() { }

    public virtual Vector3 GetCurrentConnectablePosition() => Transform.Position;

    public virtual Renderer? GetRenderer() => myRenderer;

    public virtual void SetMouseNotOver() { }

    public virtual void SetMouseOver() { }

    /// <summary>The HUD manager has just put it on the screen.</summary>
    public virtual void AfterActivateHudElement() { }

    /// <summary>The HUD manager is about to take it off the screen.</summary>
    public virtual void OnDeactivateHudElement() { }

    /// <summary>Takes it off the screen, at once unless a subclass makes a show of it.</summary>
    public virtual void DoHideAnimation() => mHudManager.DeactivateHudElement(this);

    public virtual void DoShowAnimation() { }

    public virtual void CancelHide() { }

    public virtual void UpdateShowAnimation() { }

    /// <summary>The confirm button can be held on it.</summary>
    public virtual bool CanAClickStay() => false;

    /// <summary>It belongs to a device or a terminal.</summary>
    public virtual bool IsConnectable() => false;

    public virtual bool IsPulsar() => false;

    /// <summary>A tab of the catalogue.</summary>
    public virtual bool IsDMATab() => false;

    /// <summary>A row of the catalogue.</summary>
    public virtual bool IsDMAElement() => false;

    /// <summary>One press of the confirm button is a whole click.</summary>
    public virtual bool IsActivateDeactivate() => false;

    public void StartDisableTemporarily() => mTemporariliyDisabled = true;

    public void EndDisableTemporarily() => mTemporariliyDisabled = false;

    public bool IsTempDisabled() => mTemporariliyDisabled;

    /// <summary>Another screen lies over the one this element belongs to.</summary>
    public void SetStacked() => isStacked = true;

    public void SetUnStacked() => isStacked = false;

    public bool IsStacked() => isStacked;

    public void SetCanBeInvisible(bool value) => mCanBeInvisible = value;

    public void SetInitOrder(GraphicsZ order) => initOrder = order;
}
