/*
 * Turns a door into a field that walkers may always cross while water still obeys it. The plain
 * queries give fixed answers, and the ones ending in Base pass on the real state from LogicDoor,
 * so callers must choose by what they need. A door that faces up or down also carries water on its
 * own tile: UpdateComponent creates it once the tile above is flooded, and ChangeState stops or
 * resumes it as the door moves.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A door that is a field of energy: shut, it holds back water and some creatures, but never the intern.</summary>
public class LogicEnergyDoor : LogicDoor
{
    /// <summary>Works without being seen.</summary>
    public bool mHidden;

    private PhysicLayerDisplacer _physicLayerDisplacer;
    private AudioComponent? mFxOpenCloseEnergy;
    private AudioComponent? mFxOpenCloseEnergyClose;

    /// <summary>Seen from the front, the water behind it shows through: it stands on the door's own tile too.</summary>
    private bool ShowsWater => InitialOrientation is Orientation8.Up or Orientation8.Down;

    protected override bool NeedsWalls => !mHidden;

    public override void Initialize()
    {
        // Set before base.Initialize, which prepares the damage and should find this already off.
        mCreatePiezasRotasForBlackFurax = false;
        base.Initialize();
        mFxOpenCloseEnergy = FindSound("FxOpenCloseEnergy");
        mFxOpenCloseEnergyClose = FindSound("FxOpenCloseEnergyClose");
        if (ShowsWater)
            mTilemapModule.GetTile(mInitialPosition)?.SetIsEnergyDoorFlooded();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        _physicLayerDisplacer = new PhysicLayerDisplacer(this, new Vector2(0, -166));
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        _physicLayerDisplacer.Reset();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        var tile = GetCurrentTile();
        // True also when the tile holds no water object at all. Once water stands there the test
        // fails, so it is not created again on each update.
        if (ShowsWater && tile is not null && LogicWater.GetWaterInTile(tile)?.IsWater() != true && IsFlooded(Orientation8.Up))
            SetOnWater(tile, Neighbour(Orientation8.Up));
        _physicLayerDisplacer.Evaluate(mGameManager.mVavove != null && mGameManager.mVavove.GetCurrentTile() == tile);
        // Comes after the base update, so that it has the last word: taps must get through even
        // when the field is shut, since the intern can cross it.
        SetTilesClicable(true);
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        if (!mHidden)
            return;
        // Repeated each frame because SetDoorAnimation and SetNewOrientation show sprites again;
        // hiding them once would not last.
        foreach (var sprite in mSprites)
            sprite.Disable();
    }

    public override bool IsEnergyDoor() => true;

    public override bool IsOpen() => true;

    public override bool IsClosed() => false;

    /// <summary>
    /// False here and in IsClosedOrClosing, so CheckWater does not count water that stands only
    /// above.
    /// </summary>
    public override bool IsOpenOrOpening() => false;

    public override bool IsClosedOrClosing() => false;

    public override bool IsOpenBase() => base.IsOpen();

    public override bool IsClosedBase() => base.IsClosed();

    public override bool IsOpenOrOpeningBase() => base.IsOpenOrOpening();

    public override bool IsClosedOrClosingBase() => base.IsClosedOrClosing();

    /// <summary>
    /// Somebody standing in the field does not stop it from shutting; only an explicit
    /// SetBlockedForClose does.
    /// </summary>
    public override bool CharacterIsBlockingOpenDoor() => mIsBlockedForClose > 0;

    /// <summary>The sounds are named after the field, which closes down when the door opens.</summary>
    public override void PlayOpenOrCloseFX(bool aOpen)
    {
        if (!mGameManager.IsRotationSwitchSilenced())
            (aOpen ? mFxOpenCloseEnergyClose : mFxOpenCloseEnergy)?.Play();
    }

    /// <summary>
    /// One pair of sizes serves all animations, so the name is not looked at.
    /// </summary>
    public override void SetSpriteSize(string aAnimation) => SetSpriteSizes(new Vector2(194, 400), new Vector2(371, 265));

    /// <summary>It has no lamps.</summary>
    public override void LoadDoorLightIfNull() { }

    protected override void ChangeState(StatePair newState)
    {
        // The water is told before the base changes the state, and only for the two moves; other
        // states leave it alone.
        if (ShowsWater && LogicWater.GetWaterInTile(GetCurrentTile()) is { } water)
        {
            if (newState.mainState == LogicDoorState.Closing)
                water.StopCreateWater();
            else if (newState.mainState == LogicDoorState.Opening)
                water.ResetTryCreateNewWater(false, true, false, false);
        }
        base.ChangeState(newState);
    }

    private static void SetOnWater(Tile myTile, Tile? atileFromWaterComesFrom)
    {
        var place = myTile.GetTileCenterWorldPosition().ToVector3();
        // If no water could be made, nothing is linked or started, and the next update tries
        // again.
        if (LogicWater.CreateNewWater(place, Orientation8.Down, false, myTile, null, true) is not { } water)
            return;
        var source = LogicWater.GetWaterInTile(atileFromWaterComesFrom);
        water.GoToIdle();
        // The new water takes over the gates of the water above; without a source the loop has
        // nothing to do.
        foreach (var gate in source?.GetConnectedSeagates() ?? [])
            water.ConnectToSeaGate(gate);
        water.StartWater();
        water.StopCreateWater();
        // Checked last, because StartWater has just set the new water going: it rests only if its
        // source does.
        if (source?.IsIdleWater() == true)
            water.GoToIdle();
    }
}
