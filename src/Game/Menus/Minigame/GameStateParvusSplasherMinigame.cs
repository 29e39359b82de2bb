using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A minute of squashing insects, more and more of them. The one on the main menu starts it.</summary>
public partial class GameStateParvusSplasherMinigame : GameStateClass
{
    private const float Seconds = 60;
    private const float JingleTime = 0.3f, FadeTime = 4, EndTime = 5;
    private const string ScoreFrame = "HudScoreFrame", ScoreBackground = "HudScoreBackground", ExitButton = "HudParvusMinigameExitButton";

    /// <summary>From that score on there are so many insects.</summary>
    private static readonly (int Score, int Insects)[] sStages = [(0, 8), (51, 15), (81, 17), (151, 20)];

    private static readonly string[] sSlidingAway = [ScoreFrame, ScoreBackground, ExitButton];

    private readonly DataSaveManager mDataSaveManager = DataSaveManager.GetInstance();
    private readonly LuaModule mLuaModule = LuaModule.GetInstance();
    private readonly AudioManager mAudioManager = AudioManager.GetInstance();

    private HudText? mCurrentParvusKill, mCurrentParvusHighScore, mCurrentFinalScore;
    private HudSprite? mHudFinalScoreFrame;
    private int mLastScore, mCurrentHighScore;

    /// <summary>Stages begun.</summary>
    private int mCurrentLevel;

    private int mCurrentMaxBugs;
    private bool mHasNewHighScore;
    private bool mExit;
    private bool mHasDoneEndDisperse, mHasDoneSaveAndStartCounting;
    private float mCurrentTimeSinceEnd;

    public override void OnLoadState()
    {
        GetElements();
        LoadData();
    }

    public override void StartState()
    {
        base.StartState();
        mHudManager.SetFocusedElementToNull();
        StartBackdrop();
        var layout = Layout;
        mCurrentParvusKill?.positionOffset = layout.Score;
        mCurrentParvusHighScore?.positionOffset = layout.Score - new Vector2(0, 80);
        ReleaseStarter();
        mHasNewHighScore = mHasDoneEndDisperse = mHasDoneSaveAndStartCounting = mExit = false;
        mLuaModule.SetCountdown(Seconds);
        mCurrentLevel = mLastScore = mCurrentMaxBugs = 0;
        mCurrentHighScore = mDataSaveManager.GetParvusPoints();
        StartBugs();
        Write(mCurrentParvusKill, 0);
        Write(mCurrentParvusHighScore, mCurrentHighScore);
        mHudManager.GetHudElement(ScoreFrame)?.positionOffset = Vector2.Zero;
        mHudManager.GetHudElement(ScoreBackground)?.positionOffset = Vector2.Zero;
        mHudManager.GetHudElement(ExitButton)?.positionOffset = new Vector2(30, 20);
        mHudManager.GetHudElement(ExitButton)?.RecalculateHudQuad();
        if (GameManager.IsTVMode)
            mHudManager.CancelNeedsMinimumDisplacement();
    }

    public override void FinishState()
    {
        base.FinishState();
        mGameManager.StopVideo();
        foreach (var bug in LogicParvus.sHudParvus)
        {
            mHudManager.DeactivateHudElement(bug);
            bug.Disable();
        }
        ReleaseStarter();
        mHudManager.SetFocusDependingOnSwitchMode();
    }

    public override void UpdateState()
    {
        UpdateBackdrop();
        UpdateScore();
        // Any that came after the others were sent off would stay for ever.
        if (!mHasDoneEndDisperse && mCurrentLevel < sStages.Length && mLastScore >= sStages[mCurrentLevel].Score)
            SetNextLevel(sStages[mCurrentLevel].Insects);
        if (mExit || mLuaModule.HasFinishedCountdown())
            UpdateEnd();
    }

    /// <summary>The player leaves; his score does not count.</summary>
    public void Exit() => mExit = true;

    /// <summary>Each script's digits sit differently in their line.</summary>
    private static (Vector2 Score, float FinalSize, Vector2 Final) Layout => TextModule.GetInstance().GetSelectedLanguage() switch
    {
        Language.Russian => (new(55, 124), 3.5f, new(159, 109)),
        Language.Japanese => (new(52, 120), 3.3f, new(159, 118)),
        Language.SimplifiedChinese => (new(56, 128), 3.4f, new(163, 110)),
        Language.Korean => (new(52, 128), 3.2f, new(157, 101)),
        _ => (new(56, 138), 3.8f, new(150, 85)),
    };

    private static void Write(HudText? text, int score) => text?.ForceText($"{score:000}");

    private void GetElements()
    {
        mCurrentParvusKill = mHudManager.GetHudElement<HudText>("HudTextCurrentScore");
        mCurrentParvusHighScore = mHudManager.GetHudElement<HudText>("HudTextMaxScore");
        mCurrentFinalScore = mHudManager.GetHudElement<HudText>("HudTextFinalScore");
        mHudFinalScoreFrame = mHudManager.GetHudElement<HudSprite>("HudFinalScoreFrame");
        mHudManager.GetHudElement<HudParvusMinigameExit>(ExitButton)?.SetGameState(this);
        if (Color.TryParse(mGameManager.YellowTextColor, out var yellow))
            mCurrentParvusHighScore?.SetTextColor(yellow);
    }

    private void ReleaseStarter() => mHudManager.GetHudElement<HudParvus>("HudParvus")?.EndIgnoreIsMainMenu();

    private void StartBugs()
    {
        HudParvus.mTotalKilledMinigame = 0;
        SetNextLevel(sStages[0].Insects);
    }

    private void SetNextLevel(int aMaxParvus)
    {
        mCurrentLevel++;
        foreach (var bug in LogicParvus.sHudParvus.Take(mCurrentMaxBugs..aMaxParvus))
        {
            mHudManager.ActivateHudElement(bug);
            bug.UpdateComponent();
        }
        mCurrentMaxBugs = aMaxParvus;
    }

    private void UpdateScore()
    {
        if (HudParvus.mTotalKilledMinigame == mLastScore)
            return;
        mLastScore = HudParvus.mTotalKilledMinigame;
        Write(mCurrentParvusKill, mLastScore);
        if (mLastScore <= mCurrentHighScore)
            return;
        (mCurrentHighScore, mHasNewHighScore) = (mLastScore, true);
        Write(mCurrentParvusHighScore, mCurrentHighScore);
    }

    private void UpdateEnd()
    {
        if (!mHasDoneEndDisperse)
            Disperse();
        else if (LogicParvus.sHudParvus.Exists(static bug => bug.IsEnabled()))
            return;
        else if (mExit)
            ForceEnd();
        else if (!mHasDoneSaveAndStartCounting)
            ShowFinalScore();
        else
            UpdateFinalScore();
    }

    private void Disperse()
    {
        mHasDoneEndDisperse = true;
        foreach (var bug in LogicParvus.sHudParvus.Where(static bug => bug.IsEnabled()))
            bug.Disperse();
    }

    private void ShowFinalScore()
    {
        mHasDoneSaveAndStartCounting = true;
        mDataSaveManager.SetParvusPoints(mCurrentHighScore);
        if (mHasNewHighScore)
            mGameManager.NewParvusMinigameHighScore(mCurrentHighScore);
        mCurrentTimeSinceEnd = 0;
        mLuaModule.DisableCountdown();
        foreach (var name in sSlidingAway)
            mHudManager.GetHudElement(name)?.DoHideAnimation();
        mHudManager.ActivateHudElement("HudFinalScoreBackground");
        mHudManager.ActivateHudElement("HudFinalScoreFrame");
        mHudManager.ActivateHudElement("HudTextFinalScore");
        UpdateParvusFinalScoreText();
        mHudFinalScoreFrame?.GetSprite().SetAnimation(mHasNewHighScore ? "Record" : "Normal");
        mGameManager.ForceHudEffect();
    }

    private void UpdateParvusFinalScoreText()
    {
        mCurrentParvusKill?.ForceText("");
        mCurrentParvusHighScore?.ForceText("");
        if (mCurrentFinalScore == null)
            return;
        (_, mCurrentFinalScore.initialCharacterSize, mCurrentFinalScore.positionOffset) = Layout;
        mCurrentFinalScore.SetNewFont();
        if (mCurrentParvusKill != null)
            mCurrentFinalScore.SetTextColor(mCurrentParvusKill.GetTextMesh().Color);
        Write(mCurrentFinalScore, mLastScore);
    }

    private void UpdateFinalScore()
    {
        foreach (var name in sSlidingAway)
            mHudManager.GetHudElement(name)?.UpdateShowAnimation();
        var before = mCurrentTimeSinceEnd;
        mCurrentTimeSinceEnd += Time.Delta;
        if (mHasNewHighScore && before <= JingleTime && mCurrentTimeSinceEnd > JingleTime)
            mAudioManager.PlayFx("FxLogro");
        if (before <= FadeTime && mCurrentTimeSinceEnd > FadeTime)
            mLuaModule.DoFadeEffect(1, 0, 0, 0);
        if (mCurrentTimeSinceEnd >= EndTime)
            ForceEnd();
    }

    private void ForceEnd()
    {
        mGameManager.SetGameState(GameState.MainMenu);
        mAudioManager.PlaySong(MenuSong);
        mGameManager.PlayVideo(MenuFilm, 0, false);
    }
}
