namespace NightShift.Game;

/// <summary>Names of the sounds that the audio manager's own object has to carry as children. It may carry more.</summary>
public static class GlobalSounds
{
    public static readonly string[] Effects =
    [
        "GameTitle", "FxFireGiveWalkie", "FxNoBullets", "FxTimer", "FxTimer2", "FxMenuButton", "FxPlatoActivateElement",
        "FxPlatoCompleted", "FxSystemError", "FxSystemErrorRestartButton", "FxPlatoCollapse", "FxInterference",
        "FxCall", "FxCallEnd", "FxChangeRoute", "FxCutsceneVermis1", "FxVideoPassaVavove1", "FxVideoPassaVavove2",
        "FxVideoPassaVavove3", "FxVideoPassaAlien1", "FxVideoPassaAlien2", "FxVideoPassaAlien3", "FxVideoMissil",
        "FxVideoExplosio", "FxVideoTirarLlengua", "FxVideoTransformacioOsculum", "FxVideoFallarLlengua",
        "FxVideoTransformacioVermis", "FxVideoTransformacioSagitta", "FxVideoTransformacioUltor", "FxVideoBadall",
        "FxVideoCopUltor", "FxVideoBabes1", "FxVideoBabes2", "FxVideoBombeta", "FxAscensor", "FxAscensorBaixant",
        "FxVideoTableta", "FxVideoMovimentNau", "FxVideoPassaMetall1", "FxVideoPassaMetall2", "FxVideoPassaMetall3",
        "FxVideoRugido1", "FxVideoRugido2", "FxEfectoCapsula", "FxVideoAscensorEnMoviment", "FxVideoBadall2",
        "FxVoidTile", "FxSetLogro", "FxBabasReset", "FxInterferenceReset", "FxLogro", "FxVideoCollapse", "FxVideoQuake",
        "FxVideoCopsPorta", "FxButtonAceptar", "FxQuake", "FxButtonCancelar", "FxButton", "FxButton1", "FxButton2",
        "FxButton3", "FxPorta", "FxVideoCarraspeo", "FxVideoLaunchMissile1", "FxVideoLaunchMissile2",
        "FxVideoLaunchMissile3", "FxVideoPassaAranea1", "FxVideoPassaAranea2", "FxVideoParpadeoAranea1",
        "FxVideoFuraxOlorar", "FxParvusFly", "FxGasExplosion1", "FxGasExplosion2", "FxVideoRiduSpaceship",
        "FxMoveFocusedElement", "FxMoveCurrentConnectable", "FxDMADesplegar", "FxVideoMissile1", "FxVideoMissile2",
        "FxVideoMissile3", "FxDieAranea", "FxDieFurax", "FxVideoRoDinsAigua", "FxVideo-presentacion-ro-gotas",
        "FxVideo-presentacion-ro-caida", "FxVideo-temblor", "aire fresco_final0", "brakkis-final",
        "brakkis-final_secret", "brakkis-padres_clon_00_05_09", "brakkis-padres_reconcilicion_00_04_19",
        "FxVideoBlackFurax1", "FxVideoBlackFurax2", "FxVideoBlackFurax3", "brakkis-la_historia_part2_00_00_00",
        "brakkis-la_historia_part1_00_03_11", "brakkis-presentar_black_furax_00_00_09",
    ];

    /// <summary>One loop for each hazard that covers many tiles.</summary>
    public static readonly string[] SharedLoops =
    [
        "FxFlame", "FxGas", "FxVoid", "FxShower", "FxSwimSharkOrbis", "FxSwimSmallOrbis", "FxWaterTongue",
        "FxDrainWater", "FxFillWater", "FxShockWater", "FxWavesWater",
    ];
}
