using NightShift.Engine;

namespace NightShift.Game;

// Classes of level objects keep tables of what they have in the current level, and pools of short-lived effects.
// Their life is run from here: what belongs to a try is emptied at each reset, everything at the end of the level.
public partial class GameManager
{
    private readonly record struct LevelTable(Action Empty, bool AtReset = true, bool AtEnd = true);

    private delegate ref ObjectPool? PoolField();

    private readonly record struct LevelPool(PoolField Field, bool AtReset = true);

    private static readonly LevelTable[] sLevelTables =
    [
        new(LogicGas.sGasInstances.Clear),
        new(LogicWater.sWaterInstances.Clear),
        new(LogicWaterSplash.sWaterSplashInstances.Clear),
        new(LogicCharco.sCharcoInstances.Clear),
        new(LogicWaterBubble.sWaterBubbleInstances.Clear),
        new(LogicWaterTongue.sWaterTongueInstances.Clear),
        new(LogicWaterTonguePart.sWaterTonguePartInstances.Clear),
        new(LogicWaterTongueJet.sWaterTongueJetInstances.Clear),
        new(LogicAraneaHeat.sAraneaHeatInstances.Clear),
        new(LogicGroundCrash.sGroundCrashInstances.Clear),
        new(LogicFlame.sFlameInstances.Clear),
        new(LogicAraneaUtils.sAraneaWebInstances.Clear),
        new(LogicTrail.sTrailInstances.Clear),
        new(LogicVoidTile.sAllVoidTiles.Clear, AtReset: false),
        new(LogicVoidTile.sVoidTileInstances.Clear, AtReset: false),
        new(LogicVoidFlyingObject.sVoidTileGoingTo.Clear),
        new(LogicVoidFlyingObject.sGoingToVoidTile.Clear),
        new(LogicVoidFlyingObject.sVoidTileCurrent.Clear),
        new(LogicVoidFlyingObject.sCurrentVoidTile.Clear),
        new(LogicVoidFlyingObject.sEndInsideVoidTilesCharacter.Clear),
        new(LogicVoidStartPoint.sVoidStartPointInstances.Clear, AtReset: false),
        new(LogicVoidStartPoint.sAllVoidStartPoints.Clear, AtReset: false),
        new(LogicItem.sAllItems.Clear, AtReset: false),
        new(LogicBreakableTile.sAllBreakableTiles.Clear, AtReset: false),
        new(LogicBreakableTile.sBreakableTileInstances.Clear, AtReset: false),
        new(LogicDoor.AllDoors.Clear, AtReset: false),
        new(LogicVentilation.AllVentilation.Clear, AtReset: false),
        new(LogicShower.AllShowers.Clear, AtReset: false),
        new(LogicRoom.sAllRooms.Clear, AtReset: false),
        new(LogicBestiola.AllBestioles.Clear, AtReset: false),
        new(LogicBestiola.sBestiolaTiles.Clear),
        new(LogicBestiola.sTilesBestiola.Clear),
        new(LogicBestiola.sBestiolaTilesGoingTo.Clear),
        new(LogicBestiola.sTilesBestiolaGoingTo.Clear),
        new(LogicBestiola.sTilesOccupiedByTongue.Clear),
        new(static () => LogicBestiola.sCurrentLineUpID = 0),
        new(LogicFulgidus.AllFulgidus.Clear, AtReset: false),
        new(LogicFulgidus.sFulgidusTiles.Clear),
        new(LogicFulgidus.sTilesFulgidus.Clear),
        new(LogicFulgidus.sFulgidusTilesGoingTo.Clear),
        new(LogicFulgidus.sTilesFulgidusGoingTo.Clear),
        new(LogicFurax.sAllFurax.Clear, AtReset: false),
        new(LogicFurax.sFuraxTiles.Clear),
        new(LogicFurax.sTilesFurax.Clear),
        new(LogicFurax.sFuraxTilesGoingTo.Clear),
        new(LogicFurax.sTilesFuraxGoingTo.Clear),
        new(LogicFurax.sFuraxCoordinatedDoorTilesExcluded.Clear),
        new(LogicFurax.sListOfOccupiedDoorsAndTerminals.Clear),
        new(LogicSoldier.sAllSoldiers.Clear, AtReset: false),
        new(LogicSoldier.sSoldierTiles.Clear),
        new(LogicSoldier.sTilesSoldier.Clear),
        new(LogicSoldier.sSoldierTilesGoingTo.Clear),
        new(LogicSoldier.sTilesSoldierGoingTo.Clear),
        new(LogicParvus.AllBugs.Clear, AtReset: false),
        new(LogicParvus.sBugsTile.Clear),
        new(LogicParvus.sTilesBug.Clear),
        new(ClearVermisCircuits, AtReset: false),
        new(LogicWater.sWaterRenderers.Clear, AtReset: false),
        new(LogicWater.sWaterRenderersLEFT.Clear, AtReset: false),
        new(LogicWater.sWaterRenderersRIGHT.Clear, AtReset: false),
    ];

    private static readonly LevelPool[] sLevelPools =
    [
        new(static () => ref LogicGroundCrash.sGroundCrashPool),
        new(static () => ref LogicGas.sGasPool),
        new(static () => ref LogicWater.sWaterPool),
        new(static () => ref LogicWaterSplash.sWaterSplashPool),
        new(static () => ref LogicWaterBubble.sWaterBubblePool),
        new(static () => ref LogicWaterTongue.sWaterTonguePool),
        new(static () => ref LogicWaterTonguePart.sWaterTonguePartPool),
        new(static () => ref LogicWaterTongueJet.sWaterTongueJetPool),
        new(static () => ref LogicAraneaHeat.sAraneaHeatPool),
        new(static () => ref LogicBabas.sBabasPool),
        new(static () => ref LogicCharco.sCharcoPool),
        new(static () => ref LogicVoidFlyingObject.sVoidFlyingObjectPool),
        new(static () => ref TextModule.sSwitchKeysPool),
        new(static () => ref LogicBreakableTile.sBreakableTilePool, AtReset: false),
        new(static () => ref LogicTrail.sTrailPool),
        new(static () => ref BounceEffect.sBounceEffectPool),
        new(static () => ref DoorCloseEffect.sDoorCloseEffectPool),
        new(static () => ref LogicFlame.sFlamePool),
        new(static () => ref LogicBestiolaTrapGraphics.sBestiolaTrapGraphicsPool),
        new(static () => ref LogicAraneaUtils.sAraneaUtilsPool),
        new(static () => ref LogicVoidStartPoint.sVoidStartPointPool, AtReset: false),
    ];

    /// <summary>A run starts with nothing left of an earlier one.</summary>
    public void InitializeStaticStuff()
    {
        foreach (var table in sLevelTables)
            table.Empty();
        foreach (var pool in sLevelPools)
            pool.Field() = null;
    }

    public void ResetLevelStaticStuff()
    {
        mKillCount.Clear();
        mHasDoneAPlayingGameState = true;
        UpdateCheckSphereTilesDictionary();
        LogicGas.sDoingExplosionCount = 0;
        foreach (var pool in sLevelPools)
        {
            if (pool.AtReset)
                pool.Field()?.DeactivatePool();
        }
        EmptyTablesOfTry();
        mDoorChangesToNotify.Clear();
        mHasToSortDoorNotifications = false;
        mTileZonesController.PreResetLevel();
        mDMAController.ResetLevel();
        LogicParvus.sHudParvus.ForEach(static bug => bug.SetHasToKillToFalse());
        LogicParvus.sHudParvusWhenDie.ForEach(static bug => bug.SetHasToKillToFalse());
    }

    public void EndLevelStaticStuff()
    {
        mHudElementToScrollTo = null;
        mForcedScrollAmount = 0;
        mTilesOccupied.Clear();
        mLogicInGamesThatOccupyTiles.Clear();
        mLastTilesOccupied.Clear();
        foreach (var pool in sLevelPools)
        {
            ref var field = ref pool.Field();
            field?.DestroyAllGameObjectsFromPool();
            field = null;
        }
        for (var i = Owner.Children.Count - 1; i >= 0; i--)
            DestroyGameObject(Owner.Children[i].GetComponent<LogicComponent>());
        mDefaultWebTiles.Clear();
        mDefaultBrokenTiles.Clear();
        mDefaultBrokenByAraneaDoors.Clear();
        foreach (var table in sLevelTables)
        {
            if (table.AtEnd)
                table.Empty();
        }
        DestroyHudElements(HudCutsceneCreditsText.sHudCutsceneCredits);
        DestroyHudElements(LogicParvus.sHudParvus);
        DestroyHudElements(LogicParvus.sHudParvusWhenDie);
        if (LogicParvus.sHudParvusPantallaRota is { } broken)
            DestroyHudElement(broken);
        LogicParvus.sHudParvusPantallaRota = null;
        LogicConnectable.ClearConnectables();
        // They outlive scenes: left alone, each level would add a new set that nobody can find by name.
        DestroyHudElements(mCameraMessage);
        mTileZonesController.OnEndLevel();
        mAlienZoneModule.OnEndLevel();
        mWaterExpandSynchronizerModule.OnEndLevel();
        ClearDoorSubscriptions();
        mDoorChangesToNotify.Clear();
        mHasToSortDoorChanges = mHasToSortDoorNotifications = false;
        textModule.ClearNonPersistentTextPacks();
        textModule.OnEndLevel();
        mHudManager.EndLevel();
    }

    private static void EmptyTablesOfTry()
    {
        foreach (var table in sLevelTables)
        {
            if (table.AtReset)
                table.Empty();
        }
    }

    private static void ClearVermisCircuits()
    {
        CircuitVermis.sLevelCircuits.Clear();
        CircuitVermis.sLevelCruilles.Clear();
        CircuitVermis.sLevelTunnels.Clear();
    }

    private void DestroyHudElements<T>(List<T> elements) where T : HudElement
    {
        foreach (var element in elements)
            DestroyHudElement(element);
        elements.Clear();
    }

    private void DestroyHudElement(HudElement element)
    {
        mHudManager.RemoveHudElement(element);
        DestroyGameObject(element);
    }
}
