/*
 * Carries current through touching water and shows it. Shock and Unshock run from tile to tile at
 * once, changing the flag, the remembered creatures and the terminals that face the water.
 * UpdateShock follows with the look: it starts the churning, flashes lightning at random and puts
 * the idle look back when the current has gone. The shock ends from there too, when a flash is
 * showing and no remembered creature is shocked any more.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Under current.
public partial class LogicWater
{
    private const float LightningWidth = 332;

    private static readonly (string Name, float Height)[] sLightnings =
        [("Shock1", 92), ("Shock2", 178), ("Shock3", 136), ("Shock4", 202), ("Shock5", 228)];

    /// <summary>
    /// Also what ends the run of Shock: water that already knows the creature turns back at once.
    /// </summary>
    private readonly List<LogicFulgidus> mFulgidusShocking = [];
    private GraphicsSprite mSpriteShock = null!;
    private bool mShocked;

    /// <summary>It also looks it.</summary>
    private bool mStartShockedAnimation;

    /// <summary>Under current, with something of it on the floor.</summary>
    public bool IsShockedAndFlooded() => mShocked && GetCurrentTile() is { mFloodedPerc: > 0 };

    /// <summary>Runs through all water that touches. Every tile remembers every creature, for any tile may end the shock.</summary>
    public void Shock(LogicFulgidus aFulgidus)
    {
        if (mFulgidusShocking.Contains(aFulgidus))
            return;
        // Added before the neighbours are called, for they call back here.
        mFulgidusShocking.Add(aFulgidus);
        aFulgidus.ResetShockTime();
        var wasShocked = mShocked;
        SetShocked(true);
        foreach (var side in (ReadOnlySpan<Tile?>)[tUp, tDown, tRight, tLeft])
            ActiveWaterIn(side)?.Shock(aFulgidus);
        // Terminals are shocked only when the water was not under current before, so a second
        // creature does not shock them again.
        if (wasShocked || IsJustAfterReset)
            return;
        foreach (var terminal in mTileZonesController.AllTerminals)
        {
            if (IsFacedBy(terminal))
                terminal.ShockTerminal(true);
        }
    }

    public void Unshock()
    {
        if (!mShocked)
            return;
        // Lowered before the neighbours are called; their calls back then end at the first check.
        SetShocked(false);
        mFulgidusShocking.Clear();
        _fxShock?.Stop();
        foreach (var side in (ReadOnlySpan<Tile?>)[tUp, tDown, tRight, tLeft])
            ActiveWaterIn(side)?.Unshock();
        foreach (var terminal in mTileZonesController.AllTerminals)
        {
            // Only a terminal that is still shocked is released.
            if (terminal.IsShocked() && IsFacedBy(terminal))
                terminal.UnShockTerminal();
        }
    }

    public bool HasShockedFulgidus() => !IsJustAfterReset && mFulgidusShocking.Exists(static fulgidus => fulgidus.IsShocked());

    public void DoShockAnimation()
    {
        var (name, height) = sLightnings[Dice.Range(0, sLightnings.Length)];
        const float reach = TileMapElement.TileSize / 2;
        mSpriteShock.Enable();
        // The flash lands up to half a tile from the centre in either direction.
        mSpriteShock.SetOffset(new Vector3(Dice.Range(-reach, reach), Dice.Range(-reach, reach), 0));
        mSpriteShock.SetAnimation(name);
        mSpriteShock.SetSize(LightningWidth + AddRandomSize(20), height + AddRandomSize(10));
        mSpriteShock.SetRandomFrame();
        mSpriteShock.Transform.LocalAngles = new Vector3(0, 0, 360 * Dice.Value);
    }

    private void ResetShock()
    {
        // Ends the current for this tile alone; neighbours and terminals are not told.
        if (mShocked)
            SetShocked(false);
        mStartShockedAnimation = false;
        mFulgidusShocking.Clear();
        mSpriteShock.Disable();
    }

    private void SetShocked(bool isShocked)
    {
        mShocked = isShocked;
        if (GetCurrentTile() is { } tile)
            tile.mTileMap.Flood?.ShowShock(tile, isShocked);
    }

    /// <summary>
    /// A terminal looks at the water from the opposite side: one facing down has to stand on the
    /// tile above. With another orientation the result is null, which matches no place.
    /// </summary>
    private bool IsFacedBy(LogicTerminal terminal) => terminal.GetCurrentTile() is { } place && place == terminal.InitialOrientation switch
    {
        Orientation8.Down => tUp,
        Orientation8.Up => tDown,
        Orientation8.Left => tRight,
        Orientation8.Right => tLeft,
        _ => null,
    };

    private void PassShockOn(LogicWater water)
    {
        // The new water gets each creature in turn and carries it further itself.
        for (var i = 0; i < mFulgidusShocking.Count; i++)
            water.Shock(mFulgidusShocking[i]);
    }

    private void UpdateShock()
    {
        if (mShocked && !mStartShockedAnimation)
            StartShockedLook();
        if (mShocked)
            UpdateLightning();
        // Asked again, because UpdateLightning may just have ended the shock; the look is then put
        // back in the same call.
        if (mShocked)
            return;
        if (mSpriteShock.IsEnabled())
            mSpriteShock.Disable();
        if (mStartShockedAnimation)
            EndShockedLook();
    }

    private void StartShockedLook()
    {
        _fxShock?.Play();
        ShowChurning(mSprite);
        if (mEnableSpriteOver)
            ShowChurning(mSpriteOver);
        mStartShockedAnimation = true;
        // About one tile in ten flashes at once, so a whole pool does not light up together.
        if (Dice.Value < 0.1f)
            DoShockAnimation();
    }

    private void UpdateLightning()
    {
        // A finished flash is removed first, which leaves room for a new one in the same call.
        if (mSpriteShock.IsEnabled() && mSpriteShock.animationDone)
            mSpriteShock.Disable();
        if (!mSpriteShock.IsEnabled() && Dice.Value < 0.02f)
            DoShockAnimation();
        // So the shock outlasts its creature until some tile flashes.
        if (mSpriteShock.IsEnabled() && !HasShockedFulgidus())
            Unshock();
    }

    private void EndShockedLook()
    {
        mSprite.Disable();
        mSprite.SetAnimation("WaterIdle");
        mStartShockedAnimation = false;
        if (mEnableSpriteOver)
            SetWaterIdleOverAnimation();
    }
}
