using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// A miss: it sticks to the wall or door, slides down it and drops back onto the tile before.
public partial class LogicBestiola
{
    /// <summary>Seconds before it begins to slide.</summary>
    public float mTimeJumpStunt = 1.5f;

    /// <summary>Seconds in which it is pressed flat: upwards and sideways, and downwards.</summary>
    public float mCrashStartTimeJumpStuntUpX = 0.1f, mCrashStartTimeJumpStuntDown = 2;

    /// <summary>World units a second, back to the tile.</summary>
    public float mJumpStuntGotToTileCenterSpeedLeftRight = 600, mJumpStuntGotToTileCenterSpeedUpDown = 600;

    /// <summary>World units a second, down the wall.</summary>
    public float mJumpStuntFallSpeed = 60;

    /// <summary>
    /// How far its picture sinks while it is pressed flat downwards, in widths of itself. A drawing that stands on its
    /// place would sink into the wall.
    /// </summary>
    public float mCrashSinkingDown = 0.7f;

    private const float BodyRadius = 60;
    private const float CrashedRadius = 30;

    private Tile? mTileAfterJumpStunt;
    private float mCurrentTimeJumpStunt, mOffSetYAtStartStunt, mExtraFallY, mClashEndPerc;
    private bool mHasSetStuntReversedAnimation;

    private void EnterJumpStunt()
    {
        mFxStunt?.Play();
        SetJumpCrashAnimation(false);
        mTileAfterJumpStunt = FindLandingTile();
        var splash = ShootsSideways ? new Vector2(mJumpDirection.X > 0 ? 70 : -65, 20) : new Vector2(0, ShootsUp ? 130 : 10);
        CreateBigBaba(mSplashScale, splash.X, splash.Y, GraphicsZ.PERSONAJES);
        mExtraFallY = ShootsSideways || (ShootsUp && mObstacleCollided != null) ? 25 : 0;
        mOffSetYAtStartStunt = ShootsSideways ? GraphicsOffset.Y + 25 : mTonguePhysicsOffset.Y + (ShootsUp ? -5 : 8);
        SetJumpStuntPhysicsOffsetAndSize();
        mClashEndPerc = 1;
        mHasSetStuntReversedAnimation = false;
        mCurrentTimeJumpStunt = 0;
    }

    private Tile? FindLandingTile()
    {
        var hitsDoor = mObstacleCollided != null;
        var crash = hitsDoor
            ? mObstacleCollided!.GetCurrentTile()
            : mTilemapModule.GetTile(mObstaclePosition - new Vector2(0, ShootsSideways ? 66 : 0));
        var landing = hitsDoor || ShootsDown ? mTilemapModule.GetTile(crash, -mJumpDirection) : crash;
        // Something may stand before the wall, and a tongue that is shot at one from right beside it starts behind the wall's face.
        var start = mTilemapModule.GetTile(mJumpStart);
        while (landing is not null && landing != start && !IsWalkable(landing))
            landing = mTilemapModule.GetTile(landing, -mJumpDirection);
        return landing ?? start;
    }

    private StatePair UpdateJumpStunt()
    {
        if (Burns(GetCurrentTile()))
            return To(LogicBestiolaState.DieExplosion);
        mCurrentTimeJumpStunt += Time.Delta;
        var pressed = Math.Clamp(mCurrentTimeJumpStunt / (ShootsDown ? mCrashStartTimeJumpStuntDown : mCrashStartTimeJumpStuntUpX), 0, 1);
        if (pressed == 1 && SlideDown() && DropBack())
        {
            SetGraphicsPositionParams(StandingCorrection, GraphicsZ.PERSONAJES);
            return To(LogicBestiolaState.Chase);
        }
        var squash = mSprite.GetWidth() * mClashEndPerc * (ShootsDown ? mCrashSinkingDown * pressed * pressed : 0.11f * pressed);
        GraphicsOffset = new Vector2(-mJumpDirection.X * squash, mOffSetYAtStartStunt - mTongueDirection.Y * squash);
        UpdateTileSyncComponents();
        return currentState;
    }

    /// <summary>True once it is down.</summary>
    private bool SlideDown()
    {
        var (left, step) = (mExtraFallY - mOffSetYAtStartStunt, mJumpStuntFallSpeed * Time.Delta);
        if (mCurrentTimeJumpStunt >= mTimeJumpStunt)
            mOffSetYAtStartStunt = MathF.Abs(left) <= step + 0.001f ? mExtraFallY : mOffSetYAtStartStunt + MathF.Sign(left) * step;
        return mOffSetYAtStartStunt == mExtraFallY;
    }

    /// <summary>True once it is back on its tile.</summary>
    private bool DropBack()
    {
        if (!mHasSetStuntReversedAnimation)
            SetJumpCrashAnimation(true);
        mHasSetStuntReversedAnimation = true;
        var fall = mJumpStuntFallSpeed * Time.Delta;
        mOffSetYAtStartStunt = MathF.Max(mOffSetYAtStartStunt - fall, 0);
        mClashEndPerc -= 0.3f * fall;
        if (mClashEndPerc >= 0)
            return false;
        mClashEndPerc = 0;
        var speed = ShootsSideways ? mJumpStuntGotToTileCenterSpeedLeftRight : mJumpStuntGotToTileCenterSpeedUpDown;
        MoveToPosition(Place - mJumpDirection * speed * Time.Delta, true, true);
        SetJumpStuntPhysicsOffsetAndSize();
        return IsJumpStuntEnd();
    }

    private bool IsJumpStuntEnd() => mTileAfterJumpStunt is null
        || Vector2.Dot(mTileAfterJumpStunt.GetTileCenterWorldPosition() - Place, mJumpDirection) > (ShootsDown ? 15 : 0);

    /// <summary>Its picture is on the wall; what can be touched of it stays on the tile before.</summary>
    private void SetJumpStuntPhysicsOffsetAndSize()
    {
        if (mTileAfterJumpStunt is null)
            return;
        var place = mTileAfterJumpStunt.GetTileCenterWorldPosition() + mJumpDirection * (ShootsSideways ? 50 : 80);
        ShapeBody(place - mPhysicsParent.Position.ToVector2(), CrashedRadius);
    }

    private void SetNormalPhysicsOffsetAndSize()
    {
        mTileAfterJumpStunt = null;
        ShapeBody(Vector2.Zero, BodyRadius);
    }

    private void ShapeBody(Vector2 offset, float radius)
    {
        mPhysicsMainWrapper?.SetSphereSize(radius);
        if (mPhysicsTileSyncInterface is not { } sync)
            return;
        sync.Offset = offset;
        sync.UpdatePhysicsDisplacement();
    }
}
