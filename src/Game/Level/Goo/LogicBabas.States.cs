using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What each look does from frame to frame, and how its three sprites lie.</summary>
public partial class LogicBabas
{
    public class LogicBabasState : LogicState
    {
        public const int BigBabas = 4;
        public const int DieBabasStart = 5;
        public const int DieBabasIdle = 6;
        public const int DieBabasEnd = 7;
        public const int FuraxFloorBabasIdle = 8;
        public const int FuraxFloorBabasEnd = 9;
        public const int BigBabasDelay = 10;
        public const int DieBabasDelay = 11;
        public const int ShootBabas = 12;
        public const int ShootBabasDelay = 13;

    }

    private const float FloorCorrection = -70;
    private const float OverCorrection = -80;
    private const float FadeOutTime = 1.44f;
    private const float BeforePushedVictim = -7;

    /// <summary>Frame of the splash at which the victim is gone.</summary>
    private const int KillFrame = 5;

    private const int ShortSplashFrames = 10;

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        for (var state = LogicBabasState.BigBabas; state <= LogicBabasState.ShootBabasDelay; state++)
            AddStates(state);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle => currentState,
        LogicBabasState.BigBabas or LogicBabasState.ShootBabas => mSpriteOver.animationDone ? Deactivated : currentState,
        LogicBabasState.DieBabasStart => UpdateDieBabasStart(),
        LogicBabasState.DieBabasIdle => UpdateDieBabasIdle(),
        LogicBabasState.FuraxFloorBabasIdle => UpdateFloorBabasIdle(),
        LogicBabasState.DieBabasEnd or LogicBabasState.FuraxFloorBabasEnd => UpdateFading(),
        LogicBabasState.BigBabasDelay => UpdateDelay(LogicBabasState.BigBabas),
        LogicBabasState.DieBabasDelay => UpdateDelay(LogicBabasState.DieBabasStart),
        LogicBabasState.ShootBabasDelay => UpdateDelay(LogicBabasState.ShootBabas),
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        if (newState.mainState != LogicState.Deactivated)
            ResetLayout();
        mSpriteOver.Transform.LocalAngles = Vector3.Zero;
        switch (newState.mainState)
        {
            case LogicState.Idle: EnterIdle(); break;
            case LogicState.Deactivated: EnterDeactivated(); break;
            case LogicBabasState.BigBabas: EnterBigBabas(); break;
            case LogicBabasState.ShootBabas: EnterShootBabas(); break;
            case LogicBabasState.DieBabasStart: EnterDieBabasStart(); break;
            case LogicBabasState.DieBabasIdle: EnterDieBabasIdle(); break;
            case LogicBabasState.DieBabasEnd: EnterDieBabasEnd(); break;
            case LogicBabasState.FuraxFloorBabasIdle: EnterFloorBabasIdle(); break;
            case LogicBabasState.FuraxFloorBabasEnd: EnterFloorBabasEnd(); break;
            case LogicBabasState.BigBabasDelay or LogicBabasState.DieBabasDelay or LogicBabasState.ShootBabasDelay: Show(); break;
            default: UnknownState(newState); break;
        }
    }

    private void EnterIdle()
    {
        mCurrentTime = 0;
        Show();
        mLightControllerOver?.SetLightState(LightState.Idle);
        mLightControllerFloor?.SetLightState(LightState.Idle);
    }

    private void EnterDeactivated()
    {
        mCurrentTime = 0;
        Show();
    }

    private void EnterBigBabas()
    {
        Show(aOver: true);
        Sync(mGraphicsTileSyncOver, -220 * mBigBabasSizeFactor);
        mSpriteOver.SetOffset(Vector3.Zero);
        mSpriteOver.SetSize(220 * mBigBabasSizeFactor, 292 * mBigBabasSizeFactor);
        var side = Dice.Value > 0.5f ? Orientation8.Left : Orientation8.Right;
        mSpriteOver.SetAnimation("BigBabas", side, SpriteNamesOrientationMode.NoInfixButOrientate);
    }

    private void EnterShootBabas()
    {
        SetBabasDisparoConfig();
        Show(aOver: true);
        var animation = mShotIsWithoutBabas ? "DisparoSinBabas" : "Disparo";
        switch (mKillOrientation)
        {
            case Orientation8.Up:
                PlayTurned(animation, 270);
                break;
            case Orientation8.Right:
                mSpriteOver.SetAnimation(animation, Orientation8.Left, SpriteNamesOrientationMode.NoInfixButOrientate);
                break;
            case Orientation8.Down:
                PlayTurned(animation, 90);
                break;
            case Orientation8.Left:
                mSpriteOver.SetAnimation(animation);
                break;
        }
    }

    /// <summary>The offset is turned back, or the shot would hit the floor beside the victim.</summary>
    private void PlayTurned(string aAnimation, float aDegrees)
    {
        var up = mSpriteOver.GetOffset().Y;
        mSpriteOver.SetOffset(new Vector3(aDegrees < 180 ? up : -up, 0, 0));
        mSpriteOver.SetAnimation(aAnimation);
        mSpriteOver.Transform.LocalAngles = new Vector3(0, 0, aDegrees);
    }

    private void EnterDieBabasStart()
    {
        mHasDoneKillEnd = false;
        SetBabasExplosionConfig();
        Show(aOver: true, aFloor: !mIsShortDieBaba);
        mSpriteOver.SetAnimation("DieBabasStartUp");
        mSpriteFloor.SetAnimation("DieBabasStartDown");
        var tile = mLogicInGameToKill?.GetCurrentTile();
        if (tile is null || !HasWallBehind(tile))
            return;

        SetShown(mSpriteCasco, true);
        mSpriteCasco.SetAnimation("DieBabasStartUp");
        if (mTilemapModule.GetTile(tile, 0, -1) is { } below && below.IsWalkable())
        {
            mSpriteCasco.UnTruncate();
            SetShown(mSpriteOver, false);
            return;
        }
        mSpriteCasco.Truncate(0.75f, OrientationBasic.Down);
        if (!sCutNextBabas)
            return;
        sCutNextBabas = false;
        mSpriteOver.Truncate(0.15f, OrientationBasic.Down);
    }

    private StatePair UpdateDieBabasStart()
    {
        if (!mHasDoneKillEnd && (mSpriteOver.GetCurrentFrame() > KillFrame || mSpriteOver.animationDone))
        {
            mHasDoneKillEnd = true;
            mLogicInGameToKill?.KillByBabasEnd(this, mKiller, mKillOrientation);
        }
        return mSpriteOver.animationDone || (mIsShortDieBaba && mSpriteOver.GetCurrentFrame() >= ShortSplashFrames)
            ? To(LogicBabasState.DieBabasIdle)
            : currentState;
    }

    private void EnterDieBabasIdle()
    {
        mCurrentTime = 0;
        SetBabasExplosionConfig();
        Show(aFloor: !mIsShortDieBaba);
        mSpriteFloor.SetAnimation("DieBabasIdle");
    }

    private StatePair UpdateDieBabasIdle() =>
        HasTimePassed() || mIsShortDieBaba || IsOnVoid(mLogicInGameToKill) ? To(LogicBabasState.DieBabasEnd) : currentState;

    private void EnterDieBabasEnd()
    {
        SetBabasExplosionConfig();
        Show(aFloor: !mIsShortDieBaba);
        mSpriteFloor.SetAnimation("DieBabasEnd");
        FadeOutFloor();
    }

    private void EnterFloorBabasIdle()
    {
        mCurrentTime = 0;
        mBabasType = Dice.Range(1, 5);
        ShowStain("Idle");
    }

    private StatePair UpdateFloorBabasIdle() =>
        HasTimePassed() || IsOnVoid(this) ? To(LogicBabasState.FuraxFloorBabasEnd) : currentState;

    private void EnterFloorBabasEnd()
    {
        ShowStain("End");
        FadeOutFloor();
    }

    private StatePair UpdateFading() =>
        mLightControllerFloor is null or { mLightstate: LightState.Off } ? Deactivated : currentState;

    private StatePair UpdateDelay(int next)
    {
        mCurrentDelay -= Time.Delta;
        return mCurrentDelay < 0 ? To(next) : currentState;
    }

    private bool HasTimePassed()
    {
        mCurrentTime += Time.Delta;
        return mCurrentTime >= mTimeToDisappear;
    }

    private static bool IsOnVoid(LogicInGame? aLogic) => aLogic?.GetCurrentTile()?.IsVoid(false) ?? false;

    private void Show(bool aOver = false, bool aFloor = false, bool aCasco = false)
    {
        SetShown(mSpriteOver, aOver);
        SetShown(mSpriteFloor, aFloor);
        SetShown(mSpriteCasco, aCasco);
    }

    private static void SetShown(GraphicsSprite aSprite, bool aIsShown)
    {
        if (aIsShown)
            aSprite.Enable();
        else
            aSprite.Disable();
    }

    private void FadeOutFloor()
    {
        if (mLightControllerFloor is null)
            return;
        var floor = mSpriteFloor.GetRenderer();
        var worn = floor?.SharedMaterial?.Shader;
        mLightControllerFloor.mFadeOutTime = FadeOutTime;
        mLightControllerFloor.SetLightState(LightState.FadeOut);
        // What fades is a copy, which knows of no water.
        if (worn != null)
            floor!.SharedMaterial!.Shader = worn;
    }

    private static void Sync(GraphicsTileSync aSync, float aCorrection)
    {
        aSync.BasePositionCorrectionGraphics = aCorrection;
        aSync.UpdateGraphicsSync();
    }

    // Chance keeps two stains on one tile from flickering.
    private void SyncFloor()
    {
        mGraphicsTileSyncFloor.PositionType = GraphicsZ.GROUND_1;
        Sync(mGraphicsTileSyncFloor, FloorCorrection - Dice.Value);
    }

    private void ResetLayout()
    {
        SyncFloor();
        Sync(mGraphicsTileSyncOver, OverCorrection);
    }

    private bool HasWallBehind(Tile aTile) =>
        !(mTilemapModule.GetTile(aTile, 0, 1)?.IsWalkable() ?? false)
        && aTile.GetSpecialTileOptions() is not (SpecialTileOptions.VentilationTile or SpecialTileOptions.WalkableNotClickable);

    private void ShowStain(string aAnimation)
    {
        Show(aFloor: true);
        mSpriteFloor.SetOffset(Vector3.Zero);
        mSpriteFloor.SetSize(TileMapElement.TileSize, TileMapElement.TileSize);
        mSpriteFloor.SetAnimation(aAnimation + mBabasType);
    }

    private void SetBabasExplosionConfig()
    {
        var size = new Vector2(220, 295) * mDieBabasSizeFactor;
        SetSizeAndOffset(mSpriteOver, size, mIsVictimPushedForward ? BeforePushedVictim : 0);
        SetSizeAndOffset(mSpriteFloor, size);
        SetSizeAndOffset(mSpriteCasco, size);
        Sync(mGraphicsTileSyncOver, mLogicInGameToKill is { mType: InGameType.Vermis or InGameType.VermisTail } worm
            ? worm.GetGraphicsPositionParamsBaseCorrection() - 200
            : -100 * mDieBabasSizeFactor);
        SyncFloor();
    }

    private void SetBabasDisparoConfig()
    {
        var size = new Vector2(182, 204) * mBigBabasSizeFactor;
        SetSizeAndOffset(mSpriteOver, size);
        SetGraphicsPositionParams(-size.Y / 2, GraphicsZ.EFECTOS_INTERIOR_0);
        mGraphicsTileSyncOver.UpdateGraphicsSync();
    }

    private static void SetSizeAndOffset(GraphicsSprite aSprite, Vector2 aSize, float aDepth = 0)
    {
        aSprite.SetSize(aSize.X, aSize.Y);
        aSprite.SetOffset(new Vector3(0, aSize.Y / 4, aDepth));
    }
}
