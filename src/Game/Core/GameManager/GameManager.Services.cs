using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Small questions and favours that the rest of the game asks.
public partial class GameManager
{
    public HudPause? mHudPause;
    public SoldierCutscenes? mSoldierCutscenes;

    private HudVavoveOutOfScreen? mHudVavoveOutOfScreen;
    private HudAraneaOutOfScreen? mHudAraneaOutOfScreen;
    public bool mRotationSwitchSilenced;
    public bool mLogrosActive;

    public LogicCursor GetCursor() => mCursor;

    public SceneObject? GetQuadCast() => mSwitchQuadCast;

    public HudPause? GetHudPause() => mHudPause;

    public DataSaveManager GetDataSaveManager() => mDataSaveManager;

    public SoldierCutscenes? GetSoldierCutscenes() => mSoldierCutscenes;

    public bool IsLogrosActive() => mLogrosActive;

    public float GetWaterTongueSpeed() => mWaterTongueSpeed;

    public void ResetGameObject(LogicInGame aLogicInGame, Vector3 aPosition)
    {
        aLogicInGame.SetInitialPosition(aPosition.ToVector2());
        aLogicInGame.SetInitialPositionIsFeet();
        ResetGameObject(aLogicInGame);
    }

    public bool PlayerHasLineOfSight(Vector3 aPosition) =>
        mVavove != null && mTilemapModule.LineOfSight_Check(mVavove.GetFloorPhysicsWorldPosition().ToVector2(), aPosition.ToVector2(), true);

    public CResourcePreloaded? GetResourcePreloaded(string aName) =>
        mGameDataLoaderModule.GetResourcePreloadedFromThisLevel().GetValueOrDefault(aName);

    public Dictionary<string, string>? GetAssetParameters(InGameType aType) =>
        mGameDataLoaderModule.GetAssets().GetValueOrDefault(aType);

    public bool CheckZones() => mAlienZoneModule.CheckZones();

    public ELogroIcon GetLogroCutsceneIcon() => mLogroCutscene != null ? mLogroCutscene.GetActualLogroIcon() : ELogroIcon.AlienZone;

    public string GetLogroCutsceneTitle() => mLogroCutscene != null ? mLogroCutscene.GetActualLogroTitle() : "";

    public string GetLogroCutsceneDescription() => mLogroCutscene != null ? mLogroCutscene.GetActualLogroDescription() : "";

    public void UnPauseCountdown() => mHudManager.GetHudElement<HudCountdown>("HudCountdown")?.Unpause();

    public bool IsHudVavoveOutOfScreenForceHidden() => mHudVavoveOutOfScreen != null && mHudVavoveOutOfScreen.mForceHidden;

    public void SetRotationSwitchSilenced(bool aSilenced) => mRotationSwitchSilenced = aSilenced;

    public bool IsRotationSwitchSilenced() => mRotationSwitchSilenced;

    public void SetHasToActivateCountdownHudElementOnInitPlayingState(bool aHasTo) =>
        mHasToActivateCountdownHudElementOnInitPlayingState = aHasTo;

    public bool GetHasToActivateCountdownHudElementOnInitPlayingState() => mHasToActivateCountdownHudElementOnInitPlayingState;

    public bool IsSpeaking(string aFace) => mLuaModule.IsSpeaking(aFace);

    public void EndHidePause() => mLuaModule.EndHidePause();

    public void SetNoCaraToLuaModule() => mLuaModule.SetNoCara();

    public bool IsDoingChapterTitleIntro() => mLuaModule.mChapterTitleActive;

    public void IgnoreCantControlNextDuringASecond() => mHudManager.mHudCantControl?.IgnoreCantControlNextDuringASecond();

    /// <summary>Taps only walk to where this object stands.</summary>
    public void BlockWalkUnlessThisTile(LogicInGame aLogic) => GetActiveWalkController()?.BlockWalkUnlessThisTile(aLogic);

    public void EndBlockWalkUnlessThisTile() => GetActiveWalkController()?.EndBlockWalkUnlessThisTile();

    public void NewParvusMinigameHighScore(int highScore) { }

    public void SetEndParvusMiniGame() => mEndParvusMinigame = true;

    public void CancelEndParvusMiniGame() => mEndParvusMinigame = false;

    public bool EndParvusMiniGame() => mEndParvusMinigame;

    public void DisperseParvusSlow()
    {
        if (mVavove != null && mVavove.HasBugsAndIsNotDead())
            LogicParvus.sHudParvus.ForEach(static bug => bug.DisperseSlow());
    }

    private HudVavoveController? GetActiveWalkController() =>
        mHudManager.IsHudElementActive(VavoveController) ? mHudManager.GetHudElement<HudVavoveController>(VavoveController) : null;
}
