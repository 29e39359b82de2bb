using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// The switches that the game is built with, and the values that designers set on the game manager's template.
public partial class GameManager
{
    /// <summary>
    /// Chooses chapters 6 to 8 instead of 1 to 5, and the texts, sounds and looks that go with them. Rules name levels of
    /// both, but only those of 6 to 8 have scenes.
    /// </summary>
    public static bool IsDLC => true;

    /// <summary>Also at a desk: the game is played by taps, and a mouse is one finger. Only scripts ask.</summary>
    public static bool IsMobile => true;
    public static bool IsSteam => false;
    public static bool IsTVMode => false;
    public static bool IsPCorMAC => false;

    public MapControllerMode MapControllerModeMobile = MapControllerMode.LockedFarView;
    public int mTargetFrameRate = 60;

    /// <summary>A script that starts ends those that run.</summary>
    public bool DisableCutscenesParalelExecution = true;

    /// <summary>A tap on a wall walks to the floor beside it.</summary>
    public bool GetNearestTileIfClickedNonWalkable = true;
    public bool ShowResetLevelButtonInGame = true;

    /// <summary>Seconds; longer frames do not advance timers that wait for the game to settle.</summary>
    public float MaxDeltaTimeForUpdates = 0.2f;

    /// <summary>Seconds the screen takes to go dark before another level.</summary>
    public float LoadLevelFadeOutTimeFromMenu = 0.5f;
    public float LoadLevelFadeOutTimeFromGame = 2;

    /// <summary>Seconds between a death and the fade of the reset.</summary>
    public float defaultDieResetLevelExtraTime = 1;

    /// <summary>Seconds a frame may spend on searching ways, and how many searches it makes at least.</summary>
    public float mMaxPathFindingUpdateTime = 0.005f;
    public float mMinimumPathsToCalculatePerFrame = 1;
    public float mMinimumPathsToUpdatePerFrame = 2;

    /// <summary>What a step to the side and a step up or down cost a search.</summary>
    public float mGHeuristicModifierX = 1;
    public float mGHeuristicModifierY = 0.9f;

    /// <summary>How fast what stands by a hole is drawn to its middle, in hundreds of units a second.</summary>
    public float mVoidTileCenterAproximationSpeed = 1;

    /// <summary>Seconds the spider still smells a room that everybody has left.</summary>
    public float mMaxTimeAraneaCanDetectAfterCharactersLeaveRoom = 5;
    public AraneaHeatMode mAraneaHeatMode = AraneaHeatMode.AraneaZone;

    /// <summary>Buttons on devices grow as the camera comes nearer.</summary>
    public bool mUpdateButtonSizeWithZoom = true;
    public float mHudZoomFactor = 0.6f;
    public float mHudZoomMaxExtraScale = 0.2f;

    /// <summary>How fast a held button fills, by the width of the screen.</summary>
    public float mBASEMaxPressButtonIncrCUT = 1;
    public float mBASEMaxPressButtonIncr = 1.7f;
    public float mBASEMinPressButtonIncr = 0.1f;
    public float mPressButtonIncrSpeed = 15;

    /// <summary>Sizes on a screen of <see cref="mBASEScreenInchSize"/> inches and on an endless one.</summary>
    public float mBASEMaxButtonScale = 1.4f;
    public float mBASEMinButtonScale = 1;
    public float mBASEMaxScreenEffectFingerSize = 0.15f;
    public float mBASEMinScreenEffectFingerSize = 0.05f;
    public float mBASEMaxButtonHudScale = 1.2f;
    public float mBASEMinButtonHudScale = 1;
    public float mBASEScreenInchSize = 4;
    public float mBASEScreenInchSizeForIncr = 2;

    /// <summary>Inches; a wider screen counts as large, or medium.</summary>
    public float mMinInchDeviceSizeLarge = 11;
    public float mMinInchDeviceSizeMedium = 7;

    /// <summary>Frames after a reset in which nothing searches its way yet.</summary>
    public int mFramesToWaitForResetCutscene = 4;

    public float mDefaultLightsFadeInTime = 0.2f;
    public float mDefaultLightsFadeOutTime = 0.2f;
    public float mDefaultLightsBlinkTime = 0.4f;

    public string RedTextColor = "#ff0000ff";
    public string YellowTextColor = "#ffff00ff";
    public string BlackTextColor = "#000000ff";
    public string BlockedLogroColor = "#3A99BC";
    public string DMATitleTextColor = "#ffff00ff";
    public string DMAClickedColor = "#F4964A";

    /// <summary>How far signs near the edge of the screen are drawn inwards, and from which distance on.</summary>
    public float mHudFloatRadium = 80;
    public Vector2 mFloatStartDistance = new(200, 100);

    /// <summary>With 3 every condition on the player's progress counts as met.</summary>
    public int ForceAllDMAToUnlockText = 3;

    /// <summary>Game events that have happened from the start while debugging.</summary>
    public string[] EventsToAutoUnlock = [];
    public bool mIsOnShowCaseModeDefault;

    /// <summary>A shape for the devices of each colour; where there is none, a device keeps its own.</summary>
    public Mesh? connectablesBlack;
    public Mesh? connectablesBlue;
    public Mesh? connectablesBrown;
    public Mesh? connectablesGreen;
    public Mesh? connectablesOrange;
    public Mesh? connectablesPurple;
    public Mesh? connectablesRed;
    public Mesh? connectablesWhite;
    public Mesh? connectablesYellow;

    /// <summary>Shapes of broken floor that fly into space.</summary>
    public Mesh[] TilesRotas = BrokenPlates.Create();

    public Texture? mSwitchTextureJoyCon;
    public Texture? mSwitchTextureProController;
    public float mWaterTongueSpeed = 3;

    /// <summary>The page in the shop, without and with IsDLC; opened by the question for a rating.</summary>
    public string StoreAddress = "";
    public string StoreAddressDLC = "";
}
