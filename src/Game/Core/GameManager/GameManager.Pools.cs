/*
 * Builds the object pools of a level in numbered stages, sized by the level's lists of doors,
 * creatures and devices. CreatePools does the work of one stage per call, and the stages must run
 * in rising order: the gas count from 132, the water count from 133 and the void start points from
 * 139 are read again by later ones. CreatePool finds the template, applies the scene's minimum
 * size and fills the pool. Most results are kept in static fields of the pooled types.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Short-lived things are made before play starts, as many as the level is likely to need at once.
public partial class GameManager
{
    private int DoorCount => lLevelDoors.Count + lLevelSystemDoors.Count;

    /// <summary>
    /// The first Aranea speaks for all of them when a template is chosen; without any, this is
    /// false.
    /// </summary>
    private bool IsFirstAraneaBurnt => lLevelAraneas.Count > 0 && lLevelAraneas[0].IsChamuscada;

    private void CreatePools(int stage)
    {
        // A stage whose condition fails, or a number not listed, does nothing.
        switch (stage)
        {
            case 132 when lLevelGasFountains.Count > 0:
                // A scene value of 0 or more is taken as it is, so 0 really means none; only a
                // negative one makes Wanted count the fitting tiles.
                lLevelGasPoolInstances = Wanted(mManagerController.mGasInstancesNumber, static tile =>
                    tile.GetSpecialTileOptions() is SpecialTileOptions.None or SpecialTileOptions.VentilationTile);
                LogicGas.sGasPool = CreatePool("GameElements/Gas", lLevelGasPoolInstances);
                GasMistakes.CheckPool(mManagerController.mGasInstancesNumber, lLevelGasFountains);
                break;
            case 133 when lLevelSeaGates.Count > 0:
                lLevelWaterPoolInstances = Wanted(
                    mManagerController.mWaterInstancesNumber, static tile => tile.GetWaterOptions() != WaterTileOptions.None);
                // Starts without instances of its own, unless the scene sets a minimum, so that
                // those under a ready-made WaterPool object can be taken in first.
                LogicWater.sWaterPool = CreatePool("GameElements/Water", 0);
                if (World.Find("WaterPool") is { } ready)
                    LogicWater.sWaterPool?.InitPoolWithObject(ready);
                // Makes only what is still lacking: with 200 wanted and 50 already there, 150 are
                // added. If the pool is null, the argument is not evaluated either.
                LogicWater.sWaterPool?.InitPool(lLevelWaterPoolInstances - LogicWater.sWaterPool.GetInstancesNumber());
                FloodMistakes.CheckPool(lLevelWaterPoolInstances);
                FloodMistakes.CheckGates(lLevelSeaGates, lLevelOstrakLeftArm);
                break;
            case 134 when lLevelSeaGates.Count > 0:
                // One for four water instances, rounded down: 90 give 22.
                LogicCharco.sCharcoPool = CreatePool("GameElements/Charco", lLevelWaterPoolInstances / 4);
                // One per door and sea gate, and two to spare: 3 doors and 1 gate give 6.
                LogicWaterTongue.sWaterTonguePool = CreatePool("GameElements/WaterTongue", lLevelDoors.Count + lLevelSeaGates.Count + 2);
                break;
            case 135 when lLevelSeaGates.Count > 0:
                LogicWaterTonguePart.sWaterTonguePartPool = CreatePool("GameElements/WaterTonguePart", 100);
                LogicWaterTongueJet.sWaterTongueJetPool = CreatePool("GameElements/WaterTongueJet", 30);
                break;
            case 136 when lLevelSeaGates.Count > 0:
                LogicWaterSplash.sWaterSplashPool = CreatePool("GameElements/WaterSplash", 30);
                LogicWaterBubble.sWaterBubblePool = CreatePool(
                    "GameElements/WaterBubble", lLevelFlameThrowers.Count > 0 || mCurrentLevelName == "NivellRun2" ? 40 : 20);
                FireMistakes.CheckBubblePool(lLevelFlameThrowers);
                break;
            case 137 when lLevelAraneas.Count > 0 && lLevelInfrared.Count > 0:
                mTileZonesController.SetHasToManageAraneaHeat(true);
                LogicAraneaHeat.sAraneaHeatPool = CreatePool(
                    IsFirstAraneaBurnt ? "GameElements/AraneaHeatAraneaQuemada" : "GameElements/AraneaHeat",
                    Wanted(mManagerController.mAraneaHeatInstancesNumber, static tile => tile.GetSpecialTileOptions() == SpecialTileOptions.None));
                break;
            case 138:
                CreateBabasPool();
                EmptyLevelTables(When.Reset);
                break;
            case 139:
                CreateVoidPools();
                TextModule.sSwitchKeysPool = CreatePool("GUI/SwitchCommon/SwitchKey", 5);
                break;
            case 148:
                CreateEffectPools();
                CreateCredits();
                CreateSwarmHud();
                break;
            case 149:
                CreateFlamePool();
                FireMistakes.CheckFlamePool(lLevelNuclearTanks);
                CreateTrapPool();
                break;
        }
    }

    private ObjectPool? CreatePool(string path, int size)
    {
        // A missing template has been logged by then. The pool stays null, so whoever uses it must
        // allow for that.
        if (FindTemplate(path) is not { } template)
            return null;
        var pool = new ObjectPool(this, template, Owner);
        // The scene can raise a size but not lower it: 10 asked for and 25 in LargerPools give 25,
        // while 10 and 5 give 10.
        pool.InitPool(Math.Max(size, LeastSizeOf(path)));
        return pool;
    }

    private int LeastSizeOf(string path) => mManagerController.LargerPools.Find(pool => pool.Of?.Path == path)?.Size ?? 0;

    /// <summary>The number that the scene sets, or one for each fitting tile.</summary>
    private int Wanted(int setByScene, Predicate<Tile> fits) => setByScene >= 0 ? setByScene
        : mTilemapModule.GetTileMapGame() is { } tileMap ? tileMap.TileList.Count(tile => fits(tile))
        : 0;

    private void CreateBabasPool()
    {
        var hasVoidDoor = lLevelDoors.Exists(
            door => mTilemapModule.GetTile(door.GetFloorPhysicsWorldPosition().ToVector2()) is { } tile && tile.CanBeTurnedIntoVoid());
        // The scene's minimum has to be tested here too, because CreatePool applies it only if it
        // is called at all.
        if (!hasVoidDoor && LeastSizeOf(LogicBabas.TemplatePath) == 0 &&
            lLevelFurax.Count + lLevelBoss.Count + lLevelParvus.Count + lLevelOrbis.Count + lLevelSagitta.Count +
            levelUltors.Count + levelBestiolas.Count + levelVermis.Count + levelSoldiers.Count + lLevelAraneas.Count +
            lLevelPinchos.Count + lLevelOstrakLeftArm.Count == 0)
            return;
        // Each worm counts once for itself and once for each entry of its tails: 3 entries give 4.
        var worms = levelVermis.Sum(static worm => worm.mVermisTailsAndOrientations.Length + 1);
        // Araneas add 6 together, however many there are, while a boss adds 3 each. Two Araneas,
        // one boss and a void door, with nothing else, give 6 + 3 + 3 = 12. With a void door the
        // worms are counted a second time.
        LogicBabas.sBabasPool = CreatePool(LogicBabas.TemplatePath,
            (lLevelAraneas.Count > 0 ? 6 : 0) +
            lLevelFurax.Sum(static furax => furax.mPrecreatedBabasInstances) +
            2 * lLevelOrbis.Count + 3 * lLevelBoss.Count +
            levelUltors.Sum(static ultor => ultor.mPrecreatedBabasInstances) +
            2 * (lLevelSagitta.Count + lLevelParvus.Count + levelSoldiers.Count) +
            levelBestiolas.Sum(static bestiola => bestiola.mPrecreatedBabasInstances) +
            levelVermis.Sum(static worm => worm.mPrecreatedBabasInstances) + worms +
            (hasVoidDoor ? worms + 3 : 0));
    }

    private void CreateVoidPools()
    {
        LogicVoidFlyingObject.mCount = 0;
        var voidTiles = mTilemapModule.GetTotalCanBeTurnedIntoVoidTiles();
        // Start points need both tiles that can become void and a door or Aranea in the level.
        if (voidTiles > 0 && DoorCount + lLevelAraneas.Count > 0)
        {
            // Kept in a field because CreateEffectPools later sizes the bounce effects by it.
            lLevelVoidStartPointInstances = DoorCount + lLevelAraneas.Sum(static aranea => aranea.mPrecreatedVoidStartPointInstances);
            LogicVoidStartPoint.sVoidStartPointPool = CreatePool("GameElements/VoidStartPoint", lLevelVoidStartPointInstances);
        }
        // Two and a half pieces per void tile, rounded up, and one per breakable tile: 3 void
        // tiles and 4 breakable ones give 8 + 4 = 12.
        var pieces = (int)MathF.Ceiling(voidTiles * 2.5f) + mTilemapModule.GetTotalBreakableTiles();
        if (pieces > 0)
            LogicVoidFlyingObject.sVoidFlyingObjectPool = CreatePool("GameElements/VoidFlyingTile", pieces);
    }

    private void CreateEffectPools()
    {
        if (mTilemapModule.GetTotalBreakableTiles() is > 0 and var breakable)
            LogicBreakableTile.sBreakableTilePool = CreatePool("GameElements/BreakableTile", breakable);
        if (lLevelAraneas.Count > 0)
        {
            LogicAraneaUtils.sAraneaUtilsPool = CreatePool(
                IsFirstAraneaBurnt ? "GameElements/AraneaUtilsAraneaQuemada" : "GameElements/AraneaUtils",
                DoorCount + lLevelAraneas.Sum(static aranea => aranea.mPrecreatedAraneaUtilsInstances));
        }
        if (levelUltors.Count > 0)
        {
            // Pulsars in the level multiply the trails by five: 4 become 20.
            LogicTrail.sTrailPool = CreatePool(
                "GameElements/Trail", levelUltors.Sum(static ultor => ultor.mPrecreatedTrailInstances) * (levelPulsars.Count > 0 ? 5 : 1));
        }
        // The list is static, so entries from an earlier level would stay in it. It is emptied
        // even when this level has no trail pool.
        LogicTrail.sTrailInstances.Clear();
        var bouncers = lLevelSagitta.Count + lLevelOrbis.Count + levelBlackfurax.Count;
        if (bouncers + lLevelAraneas.Count + lLevelVoidStartPointInstances > 0)
        {
            // The 30 for void start points is a flat amount. One Aranea, some start points and two
            // bouncers give 3 + 30 + 4 = 37.
            BounceEffect.sBounceEffectPool = CreatePool(
                "GameElements/BounceEffect", 3 * lLevelAraneas.Count + (lLevelVoidStartPointInstances > 0 ? 30 : 0) + 2 * bouncers);
        }
        if (DoorCount > 0)
            DoorCloseEffect.sDoorCloseEffectPool = CreatePool("GameElements/DoorCloseEffect", DoorCount);
    }

    private void CreateFlamePool()
    {
        // Wheels add to the size below, but do not by themselves cause a pool to be made.
        if (lLevelFlameThrowers.Count + lLevelGasFountains.Count + lLevelAraneas.Count + lLevelNuclearTanks.Count == 0)
            return;
        // Gas needs a flame thrower or a Bestiola in the level to count as burning; then each gas
        // instance gets a flame of its own.
        var gasCanBurn = lLevelGasFountains.Count > 0 && lLevelFlameThrowers.Count + levelBestiolas.Count > 0;
        // Always has 10 to spare. A thrower with 10 flames and a tank with 4 nodes, and nothing
        // else, give 20 + 20 + 10 = 50.
        LogicFlame.sFlamePool = CreatePool("GameElements/Flame",
            2 * lLevelFlameThrowers.Sum(static thrower => thrower.mInitMaxFlames) +
            2 * lLevelWheels.Sum(static wheel => wheel.mMaxValue) +
            5 * lLevelNuclearTanks.Sum(static tank => tank.mNodesToCreateFlames.Length) +
            (gasCanBurn ? lLevelGasPoolInstances : 0) + (IsFirstAraneaBurnt ? 3 : 0) + 10);
    }

    private void CreateTrapPool()
    {
        var trapRooms = levelRooms.FindAll(static room => room.mIsBestiolaTrapAllowed);
        // Rooms that allow traps are not enough: there must be at least four Bestiolas, or one
        // such room that starts with its trap active.
        if (trapRooms.Count == 0 || (levelBestiolas.Count <= 3 && !trapRooms.Exists(static room => room.mStartsWithActivatedBestiolaTrap)))
            return;
        // Adds up all rooms that allow a trap, including those where it does not start active.
        LogicBestiolaTrapGraphics.sBestiolaTrapGraphicsPool = CreatePool(
            "Characters/Creatures/BestiolaTrapGraphics", trapRooms.Sum(static room => room.mPrecreatedTrapGraphicsInstances));
    }
}
