using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The shock, and whom it reaches.
public partial class LogicFulgidus
{
    /// <summary>In shares of a shock: the body has swollen to its size; it has overshot, and snaps back.</summary>
    private const float Swollen = 0.03f, Overshot = 0.075f;

    private const float QuieterShock = 0.7f;

    private static readonly Vector2 sShockSize = new(313, 374);

    private PhysicsComponent mTriggerShock = null!;
    private int mTimesToPlayShock;

    /// <summary>This shock began while the level was still filling with water.</summary>
    private bool mDontShockWaterFirstTime;

    private bool IsFryingIntern => mGameManager.mVavove != null
        && mGameManager.mVavove.GetCurrentState().mainState == LogicVavove.LogicVavoveState.DieByShock;

    public bool IsShocked() => State == LogicFulgidusState.Shock;

    /// <summary>Water that the shock has only just reached gets all of it.</summary>
    public void ResetShockTime() => mActualTime = 0;

    private void EnterShock()
    {
        _fxMove?.Stop();
        mTriggerShock.Enable();
        PlayShock(mTimesToPlayShock-- < 1 ? QuieterShock : 1);
        mChorroSprite.Disable();
        ShowRays();
        mSprite.ForceOnOutsideWater();
        SetGraphicsPositionParams(0, GraphicsZ.EFECTOS_OVER_THE_TOP_0);
        mSprite.SetAnimation("Shock");
        if (!IsShocked())
            mActualTime = 0;
        mDontShockWaterFirstTime = mGameManager.IsResetLevelCutsceneFrames();
        ShockWater();
    }

    private StatePair UpdateShock(bool hasPrey)
    {
        if (FindVictim(mTriggerShock) is { } victim)
            Strike(victim);
        if (!mDontShockWaterFirstTime)
            ShockWater();
        var share = (mActualTime += Time.Delta) / mTimeShock;
        mSprite.SetSize(share < Overshot ? Vector2.Lerp(sSize, sShockSize, share / Swollen) : sShockSize);
        if (mActualTime >= mTimeShock && !IsFryingIntern)
        {
            mActualTime = mTimeShock;
            return To(hasPrey ? LogicFulgidusState.Move : LogicState.Idle);
        }
        mSprite.ForceOnOutsideWater();
        return currentState;
    }

    private void Strike(LogicInGame victim)
    {
        if (victim.mType == InGameType.Vavove)
            mGameManager.SetNextResetIsInterferences();
        _fxShock?.Stop();
        PlayShock(1);
        victim.KillByShock();
    }

    private void PlayShock(float volume)
    {
        if (_fxShock == null)
            return;
        _fxShock.volumeFactor = volume;
        _fxShock.Play();
        _fxShock.SetRandomTime();
    }

    private bool HasToShockByContact() => FindVictim(mPhysicsComponent!) != null;

    /// <summary>The first victim that touches decides: a rolling ball does not set it off, and hides those after it.</summary>
    private LogicInGame? FindVictim(PhysicsComponent toucher)
    {
        foreach (var contact in toucher.GetCollisions())
        {
            if (!IsTouching(contact, false) || TakeCollided(contact) is not { } other || other.IsDead() || !IsVictim(other.mType))
                continue;
            return other is LogicOrbis orbis && !IsShocked() && !orbis.CanBeKilledByShock() ? null : other;
        }
        return null;
    }

    private static bool IsVictim(InGameType kind) => kind
        is InGameType.Vavove or InGameType.RandomGuy or InGameType.Soldier or InGameType.Sagitta or InGameType.Ro
        or InGameType.BlackFurax or InGameType.Ultor or InGameType.Bestiola or InGameType.Orbis or InGameType.Spore;

    /// <summary>In the doorway of a shut door in a wall that runs across, it reaches the water on its own side too.</summary>
    private void ShockWater()
    {
        if (mGameManager.IsResetLevelCutsceneFrames() || GetCurrentTile() is not { } tile)
            return;
        var water = LogicWater.GetWaterInTile(tile);
        ShockTile(water, tile);
        var zones = TileZonesController.GetInstance();
        if (!zones.IsClosedDoorTileExceptEnergyDoor(tile)
            || zones.GetDoor(tile) is not { InitialOrientation: Orientation8.Up or Orientation8.Down })
            return;
        var isAbove = GetPosition().Y > tile.GetTileCenterWorldPosition().Y;
        if (mTilemapModule.GetTile(tile, isAbove ? Orientation8.Up : Orientation8.Down) is { } side)
            ShockTile(side.IsFlooded(true) ? LogicWater.GetWaterInTile(side) : water, side);
    }

    private void ShockTile(LogicWater? lWater, Tile tile)
    {
        if (lWater != null && lWater.IsEnabled() && tile.IsFlooded(true))
            lWater.Shock(this);
    }
}
