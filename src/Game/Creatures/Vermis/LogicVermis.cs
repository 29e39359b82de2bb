using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The head of a worm, and the one part of it that a level places. It makes its segments and drives them. It never
/// stops, never backs up and plans nothing: at each tile it takes the free neighbour nearest to its target.
/// What all that looks like is in the folder Looks.
/// </summary>
public partial class LogicVermis : LogicInGame
{
    /// <summary>Hands each worm of a level a frame of its own to start in, so that no two choose a tile at once.</summary>
    public static int sCurrentInt;

    /// <summary>World units a second, when angry.</summary>
    public float mSpeed = 2;

    /// <summary>Share of that when calm.</summary>
    public float mSpeedSlowPercWhenNotTransformed = 0.75f;

    /// <summary>Never fuses and never searches; the intern cannot be sent onto its body.</summary>
    public bool mIsGiantVermis;

    /// <summary>Dies where another would stop, and after as many tiles as it is long.</summary>
    public bool mIsFinalBoss;

    /// <summary>Blobs of goo that the level keeps ready for it.</summary>
    public int mPrecreatedBabasInstances = 3;

    private readonly List<LogicVermisTail> mVermisTails = [];
    private List<LogicVermis> mOtherVermis = [];
    private TileZonesController mTileZoneController = null!;
    private Collider? mCollider;
    private bool mIgnoreReset;
    private int mFramesToWait;
    private int mCurrentFramesToWait;

    private AudioComponentRandomFootStep mFxWalk = null!;
    private AudioComponent? mFxTransform;
    private AudioComponent? mFxBuscarPresa;
    private AudioComponent? mFxAttack;
    private AudioComponent? mFxBlocked;
    private AudioComponent? mFxLove;
    private AudioComponent? mFxDieByFlame;

    protected override string LogPrefix => "[ LOGIC VERMIS ]";

    /// <summary>A worm that outlives resets lies still while the level around it starts anew.</summary>
    private bool IsSittingOutReset => mIgnoreReset && mGameManager.IsResetLevelCutsceneFrames();

    public override void Initialize()
    {
        mMightHaveTextMeshes = true;
        base.Initialize();
        mTileZoneController = TileZonesController.GetInstance();
        mCollider = GetComponentInChildren<Collider>(includeInactive: true);
        mLayerMaskForRayCast = mGameManager.LayerMaskWallsAndHoles | mGameManager.LayerMaskVentilation;
        layerMaskCharacter = Layers.Find("Character");
        layerMaskBlockedCharacter = Layers.Find("BlockedCharacter");
        GetPhysicsOriented()?.SetNumberOfDirections(8);
        FindSounds();
        FindSprites();
        CalculateTransformAnimationTimes();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mFramesToWait = sCurrentInt++;
        mLightControllerWave = AddLightController(mWaveGraphics.GetRenderer()!, mWaveGraphics.mGraphicsShaderMode);
        mLightControllerWaveTarget = AddLightController(mWaveTargetGraphics.GetRenderer()!, mWaveTargetGraphics.mGraphicsShaderMode);
        CheckBody();
        RememberSceneLayout();
        CreateTails();
        InitializeOtherVermis();
    }

    public void InitializeOtherVermis() =>
        mOtherVermis = World.FindAll<LogicVermis>(includeInactive: true).FindAll(other => other != this && other.IsInitialized());

    public override void ResetToInitialLevelState()
    {
        base.ResetToInitialLevelState();
        // The circuits are looked for anew before the reset ends its fusion.
        EndCurrentVermisTilesBlockedForClickAndWalk();
        KeepThroughResets(false);
        RestoreSceneLayout();
        FindHumanTargets();
    }

    public override void PreResetLevel()
    {
        mHasToKillOnceBlocked = mNullTarget = mPiece.mDoingKillByVoidInsideShip = false;
        mCurrentFramesToWait = mFramesToWait;
        mGameManager.SubscribeToDoorChanges(this);
        mVermisTarget = null;
        mPiece.mDoingDienteAnimation = false;
        mPiece.Straighten();
        mPiece.RestartTeethTimers();
        mWaveGraphics.Disable();
        SaveBlockStartPosition();
        foreach (var tail in mVermisTails)
            tail.SaveBlockStartPosition();
        ReleaseDoor();
        if (mIgnoreReset)
        {
            mPiece.RestoreFacing();
            return;
        }
        ResetFusion();
        ResetMood();
        ResetSteering();
        ResetWalkStep();
        mPiece.Reset();
        mUltorWhoKilledMe = null;
        SetUnBlocked();
        base.PreResetLevel();
    }

    public override void ResetLevel()
    {
        if (mIgnoreReset)
            return;
        base.ResetLevel();
        mHasSetWalkAnimationAfterTurnWithoutTwoParts = mHasChangedDirection = true;
        mHasToBlockOnceWalkPercReached = false;
        mWalkTilePercForBlock = 0;
        mIsChasingHumans = !mDefaultInLove;
        mCurrentPulsarEffectTime = 0;
        ResetDeaths();
    }

    public override void EnableAndSetInitialLogicState()
    {
        if (!mIgnoreReset)
        {
            base.EnableAndSetInitialLogicState();
        }
        else if (State == LogicState.Idle)
        {
            // The doors and the sounds around it have started anew.
            HoldDoorOn(GetNextTile());
            if (!mBlocked && !mHeadIsPaused)
                mFxWalk.Play();
        }
    }

    public override void PostResetLevel()
    {
        if (mIgnoreReset)
            return;
        base.PostResetLevel();
        mPiece.HideEffects();
        mSpriteOver.Disable();
        mLastOrientation = mVermisTails.Count > 0 ? mVermisTails[0].InitialOrientation : Orientation8.DownLeft;
        mHasToTransform = mHasToUntransform = false;
        SetForm(mAlwaysTransformed ? TransformState.Transformed : TransformState.Normal);
        RecalculateSpeeds();
        mPiece.mIsDoingTurn = false;
        foreach (var tail in mVermisTails)
        {
            // A script may have woken the worm since.
            tail.mStartsDeactivated = mStartsDeactivated;
            mGameManager.ResetGameObject(tail);
            mGameManager.AddObjectThatOccupyTiles(tail);
        }
        SetVermisInitialPositions();
        mPiece.mCurrentAnimationNumberOfTurnStopPositions = -1;
        mSprite.Transform.LocalPosition = Vector3.Zero;
        mSprite.SetCurrentFrame(0);

        UpdateIsInsideTunnelAndCruilla();
        mCircuit = null;
        if (!mIsGiantVermis)
            UpdateHasToDetect();
        HideWave();
        ResetHeart();
        if (mVermisDeRepuestoForMultiExplosion != null && mVermisDeRepuestoForMultiExplosion != this)
            mVermisDeRepuestoForMultiExplosion.Disable();
    }

    public override void Enable()
    {
        base.Enable();
        if (mCollider != null)
            mCollider.Enabled = true;
        foreach (var tail in mVermisTails)
        {
            if (IsEnabled() && tail.GetCurrentState() == Deactivated)
                tail.EnableEvenIfGameEvents();
        }
    }

    public override void Disable()
    {
        base.Disable();
        if (mCollider != null)
            mCollider.Enabled = false;
    }

    public override void ReiniciarSaveNewPosition(Vector3 aPosition)
    {
        ReleaseDoor();
        base.ReiniciarSaveNewPosition(aPosition);
    }

    /// <summary>Resets leave it as it is, until the level starts from its beginning.</summary>
    public void SetIgnoreReset() => KeepThroughResets(true);

    private void KeepThroughResets(bool isKept)
    {
        mIgnoreReset = isKept;
        mSprite.SetIgnoreReset(isKept);
        mSpriteOver.SetIgnoreReset(isKept);
        mSpriteLove.SetIgnoreReset(isKept);
        foreach (var tail in mVermisTails)
            tail.SetIgnoreReset(isKept);
    }

    private void FindSounds()
    {
        mFxWalk = Part<AudioComponentRandomFootStep>("FxCaminar");
        mFxTransform = FindSound("FxTransformarse");
        mFxBuscarPresa = FindSound("FxBuscarPresa");
        mFxAttack = FindSound("FxAtacar");
        mFxBlocked = FindSound("FxBloquejarse");
        mFxLove = FindSound("FxLove");
        mFxDieByFlame = FindSound("FxDieByFlame");
        if (mFxDieByFlame is AudioComponentFadeWhenOutsideScreen burning)
            burning.mActivatePitchVariation = true;
    }
}
