/*
 * Plays one water effect from a pool on the upper sprite and puts it away when its animation is
 * done. The static factory methods go through Create, which spawns and lists a splash, then set
 * its size and facing and start the matching state. Splash, Onda and SplashLittle just play out,
 * SplashOla also moves, and SplashDie finishes off a victim or repeats. They finish through End,
 * which becomes Deactivated in the next update, where Leave takes the splash off the static list.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One splash, ripple or wave; its state says which. There are none in a level without a sea gate.</summary>
public class LogicWaterSplash : LayeredWaterEffect
{
    public sealed class LogicWaterSplashState : LogicState
    {
        public const int Splash = 2;

        /// <summary>A ripple.</summary>
        public const int Onda = 3;

        /// <summary>Ends with its victim's death.</summary>
        public const int SplashDie = 4;

        /// <summary>A wave that travels.</summary>
        public const int SplashOla = 5;

        public const int End = 6;
        public const int SplashLittle = 7;
    }

    /// <summary>
    /// The speed at which a wave's animation time is exactly 0.25; EnterOla scales it for other
    /// speeds.
    /// </summary>
    private const float UsualOlaSpeed = 80;

    private static readonly Vector2 sWide = new(353, 315);
    private static readonly Vector2 sTall = new(315, 353);
    private static readonly Vector2 sWave = new(158.40001f, 108.9f);

    private static readonly string[] sWaves =
        ["OlaUp", "OlaDown", "OlaLeft", "OlaRight", "OlaOutUp", "OlaOutDown", "OlaOutLeft", "OlaOutRight"];

    public static readonly List<LogicWaterSplash> sWaterSplashInstances = [];
    public static ObjectPool? sWaterSplashPool;

    private LogicInGame? mLogicInGameToKill;
    private LogicInGame? mKiller;
    private Orientation8 mKillOrientation;
    private AudioComponent? _fxCrossWater;
    private AudioComponent? _fxOnda;

    /// <summary>The wave runs into the water, not out of it.</summary>
    private bool mIsInOla;

    private bool mPlaySound = true;
    private float mOlaSpeed = UsualOlaSpeed;
    private bool mDontKill;

    protected override string LogPrefix => "[ LOGIC WATER SPLASH ]";

    /// <summary>It looks the same in every facing.</summary>
    public static LogicWaterSplash? CreateNewWaterSplashNormal(Vector3 aPosition, Orientation8 aOrientation)
    {
        // Raised by half a tile, unlike the other kinds, which start right at the given position.
        var splash = Create(aPosition + new Vector3(0, TileMapElement.TileSize / 2, 0));
        splash?.SetSize(sWide);
        splash?.StartWaterSplashNormal();
        return splash;
    }

    public static LogicWaterSplash? CreateNewWaterSplashNormalLittle(Vector3 aPosition, Orientation8 aOrientation)
    {
        if (Create(aPosition) is not { } splash)
            return null;
        // Set here because Face skips diagonals: a diagonal splash still gets its own facing for
        // the animation, while its size is left alone.
        splash.InitialOrientation = aOrientation;
        splash.Face(aOrientation, aOrientation is Orientation8.Up or Orientation8.Down ? sWide : sTall);
        splash.StartWaterSplashNormalLittle();
        return splash;
    }

    public static LogicWaterSplash? CreateNewWaterSplashOnda(Vector3 aPosition, Orientation8 aOrientation, bool aPlaySound = true)
    {
        var splash = Create(aPosition);
        splash?.Face(aOrientation, sTall);
        splash?.StartWaterSplashOnda(aPlaySound);
        return splash;
    }

    public static LogicWaterSplash? CreateNewWaterSplashOla(Vector3 aPosition, Orientation8 aOrientation, bool aIsIn, float aSpeed)
    {
        var splash = Create(aPosition);
        splash?.Face(aOrientation, sWave);
        splash?.StartWaterSplasOla(aIsIn, aSpeed);
        return splash;
    }

    /// <param name="aDontKill">It then goes on until somebody ends it.</param>
    public static LogicWaterSplash? CreateNewWaterSplashDie(Vector3 aPosition, bool aDontKill)
    {
        var splash = Create(aPosition);
        splash?.Face(Orientation8.Up, sTall);
        splash?.StartWaterSplashDie(aDontKill);
        return splash;
    }

    public static LogicWaterSplash? CreateWaterSplashNormal(LogicInGame aLogic) =>
        CreateNewWaterSplashNormal(aLogic.GetPosition(), aLogic.GetOrientation8());

    public static LogicWaterSplash? CreateWaterSplashOla(LogicInGame aLogic, bool aIsIn, float aSpeed) =>
        CreateNewWaterSplashOla(aLogic.GetPosition(), aLogic.GetOrientation8(), aIsIn, aSpeed);

    /// <summary>
    /// The victim is handed over after the splash has started, which is early enough because
    /// UpdateDie reads it only when the animation is done. A null result means that neither of the
    /// two kill calls reaches the victim.
    /// </summary>
    public static LogicWaterSplash? CreateWaterSplashDie(LogicInGame? aKiller, LogicInGame aVictim, bool aDontKill)
    {
        var splash = CreateNewWaterSplashDie(aVictim.GetPosition(), aDontKill);
        splash?.SetDieSplash(aVictim, aKiller);
        return splash;
    }

    public override void Initialize()
    {
        base.Initialize();
        _fxCrossWater = FindSound("FxCrossWater");
        _fxOnda = FindSound("FxOnda");
    }

    /// <summary>
    /// A pooled splash may carry these from its last use: a leftover victim would be killed again,
    /// and a leftover mDontKill would keep a death splash repeating.
    /// </summary>
    public override void PreResetLevel()
    {
        base.PreResetLevel();
        mPlaySound = true;
        mDontKill = false;
        mLogicInGameToKill = mKiller = null;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        // Whatever was playing is cut short; the splash then leaves the list by way of End and
        // Deactivated.
        EndWaterSplash();
    }

    public void SetDieSplash(LogicInGame? aVictim, LogicInGame? aKiller)
    {
        (mLogicInGameToKill, mKiller) = (aVictim, aKiller);
        if (aVictim != null)
            aVictim.KillBySplashStart(this, aKiller);
        // The killer's facing is stored now and handed over when the splash ends, so turning round
        // in the meantime does not change it. Without a killer it is Right.
        mKillOrientation = aKiller == null ? Orientation8.Right : aKiller.GetOrientation8();
    }

    public void StartWaterSplashNormal() => SetNewState(To(LogicWaterSplashState.Splash));

    public void StartWaterSplashNormalLittle() => SetNewState(To(LogicWaterSplashState.SplashLittle));

    public void StartWaterSplashOnda(bool aPlaySound)
    {
        mPlaySound = aPlaySound;
        SetNewState(To(LogicWaterSplashState.Onda));
    }

    public void StartWaterSplashDie(bool aDontKill)
    {
        mDontKill = aDontKill;
        SetNewState(To(LogicWaterSplashState.SplashDie));
    }

    /// <summary>
    /// Both values must be stored before the state changes, because EnterOla reads them. The speed
    /// is a divisor there and has to be above zero.
    /// </summary>
    public void StartWaterSplasOla(bool aIsIn, float aSpeed)
    {
        (mIsInOla, mOlaSpeed) = (aIsIn, aSpeed);
        SetNewState(To(LogicWaterSplashState.SplashOla));
    }

    public void EndWaterSplash() => SetNewState(To(LogicWaterSplashState.End));

    protected override void InitializeValidStates()
    {
        base.InitializeValidStates();
        AddStates(
            LogicWaterSplashState.Splash, LogicWaterSplashState.Onda, LogicWaterSplashState.SplashDie,
            LogicWaterSplashState.SplashOla, LogicWaterSplashState.End, LogicWaterSplashState.SplashLittle);
    }

    protected override StatePair UpdateState(ref bool rHasToForceNewState) => State switch
    {
        LogicState.Idle or LogicState.Deactivated => currentState,
        LogicWaterSplashState.Splash or LogicWaterSplashState.Onda or LogicWaterSplashState.SplashLittle => UpdatePlaying(),
        LogicWaterSplashState.SplashDie => UpdateDie(),
        LogicWaterSplashState.SplashOla => UpdateOla(),
        LogicWaterSplashState.End => Deactivated,
        _ => UnknownState(),
    };

    protected override void ChangeState(StatePair newState)
    {
        // Clears any offset on the upper sprite's depth helper before the new state is placed.
        mGraphicsTileSyncOver.Offset = Vector2.Zero;
        // One that was never used lies off the grid.
        SetGraphicsPositionParams(-35, GraphicsZ.PERSONAJES, newState != Deactivated);
        switch (newState.mainState)
        {
            case LogicState.Idle or LogicState.Deactivated: Leave(); break;
            case LogicWaterSplashState.Splash: Play("SplashDown", _fxCrossWater); break;
            // A null sound makes Play show the ripple silently.
            case LogicWaterSplashState.Onda: Play("Onda", mPlaySound ? _fxOnda : null); break;
            case LogicWaterSplashState.SplashDie: Play("Die", null); break;
            case LogicWaterSplashState.SplashOla: EnterOla(); break;
            case LogicWaterSplashState.SplashLittle: Play("SplashLittle", _fxCrossWater, isFacing: true); break;
            case LogicWaterSplashState.End: ShowOnly(null); break;
            default: UnknownState(newState); break;
        }
    }

    /// <summary>
    /// Gives null off the grid, without a pool or when the pool yields nothing, and the factory
    /// methods pass that on. The splash is listed but still has the size and facing of its last
    /// use, so the caller must set them and start a state.
    /// </summary>
    private static LogicWaterSplash? Create(Vector3 position)
    {
        // Beyond the grid it would have no depth.
        if (!TilemapModule.GetInstance().CheckPosition(position.ToVector2())
            || sWaterSplashPool?.Spawn<LogicWaterSplash>(position.ToVector2()) is not { } splash)
            return null;
        sWaterSplashInstances.Add(splash);
        return splash;
    }

    private void Leave()
    {
        ShowOnly(null);
        sWaterSplashInstances.Remove(this);
    }

    private StatePair UpdatePlaying()
    {
        // Replaces, from the first update on, the depth that ChangeState gave on entry. UpdateOla
        // ends with this method too, so waves share both the depth and the ending.
        SetGraphicsPositionParams(0, GraphicsZ.EFECTOS_INTERIOR_1);
        return mSpriteOver.animationDone ? To(LogicWaterSplashState.End) : currentState;
    }

    private StatePair UpdateDie()
    {
        SetGraphicsPositionParams(0, GraphicsZ.CASCO_1);
        if (!mSpriteOver.animationDone)
            return currentState;
        // Comes before the kill, so a splash with mDontKill starts its animation again and never
        // reaches KillBySplashEnd; EndWaterSplash or a reset has to stop it.
        if (mDontKill)
        {
            mSpriteOver.SetAnimation("Die");
            return currentState;
        }
        // The second half of the kill that SetDieSplash began, held back until the animation has
        // covered the victim. A splash without a victim simply ends.
        if (mLogicInGameToKill != null)
            mLogicInGameToKill.KillBySplashEnd(this, mKiller, mKillOrientation);
        return To(LogicWaterSplashState.End);
    }

    private void EnterOla()
    {
        // A faster wave gets a shorter animation time: speed 160 gives 80 / 160 * 0.25 = 0.125.
        // The names for both ways and all four facings are set, since Play picks among them by
        // mIsInOla and facing.
        foreach (var wave in sWaves)
            mSpriteOver.SetAnimationTime(wave, UsualOlaSpeed / mOlaSpeed * 0.25f);
        Play(mIsInOla ? "Ola" : "OlaOut", null, isFacing: true);
    }

    private StatePair UpdateOla()
    {
        // The pace counts only for waves running in. At speed 80 such a wave covers 4.5 * 80 = 360
        // units a second upwards, 320 sideways and 80 downwards, while one running out covers 40
        // in each direction. Diagonal facings stay in place.
        var (direction, pace) = InitialOrientation switch
        {
            Orientation8.Up => (Vector2.UnitY, 4.5f),
            Orientation8.Right => (Vector2.UnitX, 4),
            Orientation8.Down => (-Vector2.UnitY, 1),
            Orientation8.Left => (-Vector2.UnitX, 4),
            _ => (Vector2.Zero, 0),
        };
        var next = GetPosition().ToVector2() + direction * (mIsInOla ? pace : 0.5f) * mOlaSpeed * Time.Delta;
        // At the edge of the grid the wave stops moving, but its animation still plays to the end.
        if (mTilemapModule.CheckPosition(next))
            MoveToPosition(next, true, true);
        return UpdatePlaying();
    }

    private void Play(string animation, AudioComponent? sound, bool isFacing = false)
    {
        sound?.Play();
        ShowOnly(mSpriteOver);
        // With isFacing the animation is chosen by InitialOrientation, so the facing must be set
        // before the state is started.
        if (isFacing)
            mSpriteOver.SetAnimation(animation, InitialOrientation, SpriteNamesOrientationMode.UpDownLeftRight);
        else
            mSpriteOver.SetAnimation(animation);
    }

    /// <summary>Diagonals leave facing and size as they were.</summary>
    private void Face(Orientation8 facing, Vector2 size)
    {
        if (facing is not (Orientation8.Up or Orientation8.Right or Orientation8.Down or Orientation8.Left))
            return;
        InitialOrientation = facing;
        SetSize(size);
    }

    private void SetSize(Vector2 size)
    {
        // All three layers get the same size, although Play shows only the upper one.
        mSpriteOver.SetSize(size);
        mSpriteFloor.SetSize(size);
        mSpriteCasco.SetSize(size);
    }
}
