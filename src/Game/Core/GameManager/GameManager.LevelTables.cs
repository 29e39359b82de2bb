namespace NightShift.Game;

// Classes of level objects keep tables of what they have in the current level, and pools of short-lived effects.
// Their life is run from here: what belongs to a try is emptied at each reset, everything at the end of the level.
public partial class GameManager
{
    /// <summary>All of them are emptied at the end of the level.</summary>
    private readonly record struct LevelTable(Action Empty, When Also = When.Reset);

    /// <summary>When a table is emptied during a level: at each reset, and before the level is put back to its start,
    /// where its objects enter themselves anew.</summary>
    [Flags]
    private enum When { Never = 0, Reset = 1, FreshStart = 2, Both = Reset | FreshStart }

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
        new(LogicFlame.sFlameInstances.Clear, When.Both),
        new(LogicAraneaUtils.sAraneaWebInstances.Clear),
        new(LogicTrail.sTrailInstances.Clear),
        new(LogicVoidTile.sAllVoidTiles.Clear, When.Never),
        new(LogicVoidTile.sVoidTileInstances.Clear, When.Never),
        new(LogicVoidFlyingObject.sVoidTileGoingTo.Clear, When.Both),
        new(LogicVoidFlyingObject.sGoingToVoidTile.Clear, When.Both),
        new(LogicVoidFlyingObject.sVoidTileCurrent.Clear, When.Both),
        new(LogicVoidFlyingObject.sCurrentVoidTile.Clear, When.Both),
        new(LogicVoidFlyingObject.sEndInsideVoidTilesCharacter.Clear, When.Both),
        new(LogicVoidStartPoint.sVoidStartPointInstances.Clear, When.Never),
        new(LogicVoidStartPoint.sAllVoidStartPoints.Clear, When.Never),
        new(LogicItem.sAllItems.Clear, When.Never),
        new(LogicBreakableTile.sAllBreakableTiles.Clear, When.Never),
        new(LogicBreakableTile.sBreakableTileInstances.Clear, When.Never),
        new(LogicDoor.AllDoors.Clear, When.FreshStart),
        new(LogicVentilation.AllVentilation.Clear, When.FreshStart),
        new(LogicShower.AllShowers.Clear, When.FreshStart),
        new(LogicRoom.sAllRooms.Clear, When.FreshStart),
        new(LogicBestiola.AllBestioles.Clear, When.FreshStart),
        new(LogicBestiola.sClaims.Clear, When.Both),
        new(LogicBestiola.sTilesOccupiedByTongue.Clear, When.Both),
        new(static () => LogicBestiola.sCurrentLineUpID = 0, When.Both),
        new(LogicFulgidus.AllFulgidus.Clear, When.FreshStart),
        new(LogicFulgidus.sClaims.Clear, When.Both),
        new(LogicFurax.sAllFurax.Clear, When.FreshStart),
        new(LogicFurax.sClaims.Clear, When.Both),
        new(LogicFurax.sFuraxCoordinatedDoorTilesExcluded.Clear),
        new(LogicFurax.mVermisTailPositions.Clear),
        new(LogicFurax.sListOfOccupiedDoorsAndTerminals.Clear, When.Both),
        new(LogicSoldier.sAllSoldiers.Clear, When.FreshStart),
        new(LogicSoldier.sClaims.Clear, When.Both),
        new(LogicParvus.AllBugs.Clear, When.FreshStart),
        new(LogicParvus.sClaims.Clear, When.Both),
        new(ClearVermisCircuits, When.FreshStart),
        new(LogicWater.sWaterRenderers.Clear, When.Never),
        new(LogicWater.sWaterRenderersLEFT.Clear, When.Never),
        new(LogicWater.sWaterRenderersRIGHT.Clear, When.Never),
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
        EmptyLevelTables();
        mCameraMessage.Clear();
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
        EmptyLevelTables(When.Reset);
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
        ForgetOccupiedTiles();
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
        EmptyLevelTables();
        DestroyHudElements(HudCutsceneCreditsText.sHudCutsceneCredits);
        DestroyHudElements(HudTextButtonSelectLevel.sLoadLevelHudElements);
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

    private static void EmptyLevelTables(When? when = null)
    {
        foreach (var table in sLevelTables)
        {
            if (when is null || (table.Also & when) != 0)
                table.Empty();
        }
    }

    private static void ClearVermisCircuits()
    {
        CircuitVermis.sLevelCircuits.Clear();
        CircuitVermis.sLevelCruilles.Clear();
        CircuitVermis.sLevelTunnels.Clear();
    }

    internal void DestroyHudElements<T>(List<T> elements) where T : HudElement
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
