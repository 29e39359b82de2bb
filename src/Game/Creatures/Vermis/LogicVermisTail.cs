using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A segment of a worm. Its head makes and moves it and answers most questions about it; it is an object of its own
/// so that the body can be touched, bitten and killed anywhere.
/// </summary>
public partial class LogicVermisTail : LogicInGame
{
    private LogicVermis? mVermisHead;
    private WormPiece mPiece = null!;
    private Collider? mCollider;
    private AudioComponent? mFxDieByFlame;
    private bool mIgnoreReset;
    private bool mIsTailPaused;

    /// <summary>0 is next to the head.</summary>
    private int mTailPosition;

    private bool mIsLastTail;

    internal WormPiece Piece => mPiece;

    protected override string LogPrefix => "[ LOGIC VERMIS TAIL ]";

    /// <summary>Nothing happens to a segment before it has one.</summary>
    private LogicVermis Head => mVermisHead!;

    public override void Initialize()
    {
        mMightHaveTextMeshes = true;
        base.Initialize();
        mFxDieByFlame = FindSound("FxDieByFlame");
        if (mFxDieByFlame is AudioComponentFadeWhenOutsideScreen burning)
            burning.mActivatePitchVariation = true;
        mPiece = new WormPiece(this, Part<GraphicsSprite>, Part<GraphicsTileSync>) { mUsesTurnStopPositionPerFrame = true };
        mCollider = GetComponentInChildren<Collider>(includeInactive: true);
        // Neighbours overlap in a bend and must not push each other.
        GetPhysicsMovable()?.SetIsMovable(false);
    }

    public void SetVermisHead(LogicVermis aVermisHead)
    {
        mVermisHead = aVermisHead;
        mTailPosition = aVermisHead.GetTailPosition(this);
        mIsLastTail = aVermisHead.IsLastTail(mTailPosition);
        SetTimesForDientes();
    }

    public void SetIgnoreReset(bool aIsKept = true)
    {
        mPiece.mSprite.SetIgnoreReset(aIsKept);
        mIgnoreReset = aIsKept;
    }

    public override void PreResetLevel()
    {
        mPiece.Straighten();
        mPiece.mDoingKillByVoidInsideShip = mIsTailPaused = false;
        if (mIgnoreReset)
        {
            mPiece.RestoreFacing();
            return;
        }
        SetTimesForDientes();
        mPiece.Reset();
        mPiece.mDoingDienteAnimation = true;
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        if (!mIgnoreReset)
            base.ResetLevel();
    }

    public override void EnableAndSetInitialLogicState()
    {
        if (!mIgnoreReset)
            base.EnableAndSetInitialLogicState();
    }

    public override void PostResetLevel()
    {
        if (mIgnoreReset)
            return;
        base.PostResetLevel();
        mPiece.HideEffects();
    }

    public override bool IsEnabled() => mVermisHead != null && mVermisHead.IsEnabled();

    public override void Enable()
    {
        base.Enable();
        if (mCollider != null)
            mCollider.Enabled = true;
    }

    public override void Disable()
    {
        base.Disable();
        if (mCollider != null)
            mCollider.Enabled = false;
    }

    public override LogicInGame? GetHead() => mVermisHead;

    public int GetTailNumber() => mTailPosition;

    public bool IsLastTail() => Head.GetTailCount() == mTailPosition + 1;

    public bool IsBlocked() => Head.mBlocked;

    public override bool NoNeedToFear() => Head.NoNeedToFear();

    public Orientation8 GetLastOrientation8() => GetOrientation8();

    public void SaveBlockStartPosition() => mPiece.SaveBlockStartPosition();

    public void RestoreToBlockStartPosition() => mPiece.RestoreToBlockStartPosition();

    public bool IsAnimationPaused() => mIsTailPaused;

    public void PauseAnimation()
    {
        mPiece.mSprite.PauseAnim();
        mIsTailPaused = true;
        mPhysicsComponent?.ForceNotMovable(true);
    }

    public void ResumeAnimation()
    {
        mPhysicsComponent?.ForceNotMovable(false);
        mPiece.mSprite.ResumeAnim();
        mIsTailPaused = false;
    }
}
