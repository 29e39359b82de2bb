using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The laser trembles and pulses while he aims, stands while he fires, and draws back after a kill.
public partial class LogicSoldier
{
    private const float LaserWidth = 25;
    private const float WidestJitter = 166;

    /// <summary>Where the laser starts, seen from his feet; to the left it is the right one mirrored.</summary>
    public Vector3 mMuzzleUp = new(-4, 210, 10), mMuzzleRight = new(67, 110, -10), mMuzzleDown = new(-2.5f, 25, -10);

    /// <summary>On a diagonal he is drawn from the side and aims like that. Otherwise it goes from feet to feet.</summary>
    public bool mAimsDiagonalsLikeSides;

    /// <summary>Units a second.</summary>
    public float mLaserLenghtIncrSpeed = 5000;

    /// <summary>The frame from which a deadly shot draws the laser back.</summary>
    public int mLaserGoesDownFrame = 5;

    /// <summary>Opacity a second, in the pulse and in the shot.</summary>
    public float mInitCurrentAlphaSpeed = 6, mAlphaSpeedEnd = 20;

    /// <summary>The pulse sinks to the first of these; each further one less by a step, as far as the last.</summary>
    public float mInitAlphaMinimumAmount = 0.3f, mMinAlphaDecr = 0.07f, mMaxAlphaMinimumAmount = 0.9f;

    private MeshRenderer mLaserRenderer = null!;
    private float mLaserLength;
    private bool mLaserGoesDown;
    private float mCurrentAlpha;
    private float mCurrentMinAlpha;
    private bool mIsGoingUpAlpha;

    public bool IsLaserOn => mLaserRenderer.Enabled;

    private Orientation8 AimingSide => mAimsDiagonalsLikeSides ? Sideways(GetOrientation8()) : GetOrientation8();

    private static Vector2 GetVictimOffsetFromLeft(InGameType kind, float ahead, bool isUpright) => kind switch
    {
        InGameType.Sagitta => new(-50, 60),
        InGameType.Vavove => new(-30, 140),
        InGameType.Bestiola => isUpright ? new(-10, 45) : ahead == 0 ? Vector2.Zero : new(-20 * ahead, 45),
        InGameType.Furax => new(0, 65),
        _ => new(-35, 110),
    };

    private void InitializeLaser()
    {
        mLaserRenderer = Part<MeshRenderer>("GraphicsParentLaser/GraphicsScaler/Graphics");
        mCurrentAlpha = 1;
        ShowAlpha();
    }

    private void InitLaser()
    {
        mCurrentAlpha = 0;
        mIsGoingUpAlpha = true;
        mCurrentMinAlpha = mInitAlphaMinimumAmount;
        mLaserRenderer.Enabled = true;
        mLaserGoesDown = false;
    }

    private void UpdateLaser(int aState)
    {
        if (!mLaserRenderer.Enabled || mTargetToShot == null || mTargetToShot.IsDead())
        {
            if (mFxLaser?.IsPlaying() == true)
                mFxLaser.Stop();
            mLaserRenderer.Enabled = false;
            return;
        }
        if (mFxLaser?.IsPlaying() == false)
            mFxLaser.Play();
        var isAiming = aState is LogicSoldierState.StartShot or LogicSoldierState.StartShotAndChase;
        var aim = mTargetToShot.GetPosition().ToVector2() + GetVictimOffset(mTargetToShot.mType, mTargetToShot.GetOrientation8());
        PlaceLaser(GetPosition() + GetLaserInitialOffset(), isAiming ? aim + GetJitter() : aim);
        if (isAiming)
            Pulse();
        else
            mCurrentAlpha = MathF.Max(0, 1 - Time.Delta * mAlphaSpeedEnd);
        ShowAlpha();
    }

    private Vector2 GetJitter()
    {
        var haste = mStartShotTime > 0 ? 1 - mCurrentTime / mStartShotTime : 0;
        return new Vector2(0.5f - Dice.Value, 0.5f - Dice.Value) * (haste * haste * WidestJitter);
    }

    private void PlaceLaser(Vector3 muzzle, Vector2 aim)
    {
        var way = aim - muzzle.ToVector2();
        var step = Time.Delta * mLaserLenghtIncrSpeed;
        mLaserLength = mLaserGoesDown ? MathF.Max(mLaserLength - step, 0) : MathF.Min(mLaserLength + step, way.Length());
        var beam = mLaserRenderer.Transform;
        beam.Position = muzzle + (way.NormalizedOrZero() * mLaserLength / 2).ToVector3();
        beam.LocalScale = new Vector3(LaserWidth, mLaserLength, 1);
        beam.LocalAngles = new Vector3(0, 180, 180 + float.RadiansToDegrees(MathF.Atan2(way.X, way.Y)));
    }

    private void Pulse()
    {
        var step = Time.Delta * mInitCurrentAlphaSpeed;
        if (mIsGoingUpAlpha)
        {
            mCurrentAlpha = MathF.Min(mCurrentAlpha + step, 1);
            mIsGoingUpAlpha = mCurrentAlpha < 1;
        }
        else if ((mCurrentAlpha -= step) <= mCurrentMinAlpha)
        {
            mCurrentAlpha = mCurrentMinAlpha;
            mIsGoingUpAlpha = true;
            mCurrentMinAlpha = MathF.Min(mCurrentMinAlpha + mMinAlphaDecr, mMaxAlphaMinimumAmount);
        }
    }

    // On his own copy of the material, or all lasers would pulse alike.
    private void ShowAlpha() => mLaserRenderer.Material.SetColor(Material.ColorName, new Color(1, 0, 0, mCurrentAlpha));

    private Vector3 GetLaserInitialOffset() => AimingSide switch
    {
        Orientation8.Up => mMuzzleUp,
        Orientation8.Right => mMuzzleRight,
        Orientation8.Down => mMuzzleDown,
        Orientation8.Left => mMuzzleRight with { X = -mMuzzleRight.X },
        _ => Vector3.Zero,
    };

    private Vector2 GetVictimOffset(InGameType aType, Orientation8 aOrientation)
    {
        var rightwards = aOrientation switch { Orientation8.Right => 1, Orientation8.Left => -1, _ => 0 };
        var isUpright = aOrientation is Orientation8.Up or Orientation8.Down;
        return (AimingSide, aType) switch
        {
            (Orientation8.Right, _) => GetVictimOffsetFromLeft(aType, rightwards, isUpright),
            (Orientation8.Left, _) => GetVictimOffsetFromLeft(aType, rightwards, isUpright) * new Vector2(-1, 1),
            (Orientation8.Up, InGameType.Sagitta) => new(-4, 0),
            (Orientation8.Up, InGameType.Bestiola) => new(-4, -10),
            (Orientation8.Up, InGameType.Furax) => new(-4, 65),
            (Orientation8.Up, _) => new(-4, 160),
            (Orientation8.Down, InGameType.Sagitta or InGameType.Bestiola) => new(-4, 20),
            (Orientation8.Down, InGameType.Furax) => new(-4, 45),
            (Orientation8.Down, _) => new(-2.5f, 130),
            _ => Vector2.Zero,
        };
    }
}
