using System.Globalization;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The main menu: a security camera's picture with the buttons over it.</summary>
public class GameStateMainMenu : GameStateClass
{
    private const string Corner = "TopRight";
    private const float RecordingHeight = 80;
    private const float DateHeight = 122;
    private const float NameHeight = 164;

    /// <summary>Seconds until the camera's captions start over where no video does so.</summary>
    private const float FeedTime = 84;
    private const int CameraMessages = 12;
    private const int ProgressBeforeRating = 33;

    private readonly DataSaveManager mDataSaveManager = DataSaveManager.GetInstance();
    private readonly StatsModule mStatsModule = StatsModule.GetInstance();
    private readonly TextModule mTextModule = TextModule.GetInstance();
    private readonly SCamMessage[] mCameraMessages =
    [
        NameOf("External Camera 1", 1), NameOf("External Camera 2", 15), NameOf("External Camera 3", 24),
        NameOf("External Camera 4", 38), NameOf("External Camera 5", 52), NameOf("Indoor Camera 1", 60),
        NameOf("External Camera 6", 72),
    ];

    private HudContinueButton? mContinueButton;
    private float mLastVideoTime;

    /// <summary>Seconds since the state started, up to 2.</summary>
    private float mCurrentTime;

    private long mCurrentSecond;
    private bool mHideCameraDate;
    private bool mLastWasHidden;
    private bool mPlayedVideo;

    private static SCamMessage NameOf(string textId, float start) => new(textId, start, 5, Corner, NameHeight, false);

    public override void OnLoadState()
    {
        mContinueButton = mHudManager.GetHudElement<HudContinueButton>("ButtonContinue")
            ?? mHudManager.GetHudElement<HudContinueButton>("ButtonContinueSmall");
        mLastWasHidden = false;
    }

    public override void StartState()
    {
        base.StartState();
        mContinueButton?.Init();
        mGameManager.InitializeCameraMessages(CameraMessages);
        ForgetNames();
        mPlayedVideo = false;
        mCurrentTime = 0;
        mCurrentSecond = 0;
        mHideCameraDate = mLastWasHidden;
        // The menu's script has its first pictures ready when the menu shows.
        for (var i = 0; i < 3; i++)
            mGameManager.UpdateLua();
        UpdateLogo();
    }

    public override void FinishState()
    {
        base.FinishState();
        SkipLuaTextAndHide();
    }

    public override void SuspendState()
    {
        base.SuspendState();
        SkipLuaTextAndHide();
    }

    public override void UpdateState()
    {
        KeepVideoRunning();
        AskForRating();
        ShowDate();
        ShowCameraNames();
        UpdateLogo();
    }

    // Only where the menu has a player: one that is left from a level stays off.
    private void KeepVideoRunning()
    {
        if (!mHudManager.IsHudElementActive("HudVideoPlayer"))
            return;
        var isPlaying = mGameManager.IsVideoPlaying();
        var player = mGameManager.mHudVideoPlayer;
        if (mPlayedVideo && (isPlaying || (player != null && !player.HasFinishedLoadingVideo())))
            return;
        mPlayedVideo = true;
        if (isPlaying && player != null)
            player.PlayVideoReal();
        else
            mGameManager.PlayVideo(GameManager.IsDLC ? "video_inicio_brakkis_menu.mp4" : "MenuVideo.mp4", 0, true);
    }

    private void AskForRating()
    {
        mCurrentTime += Time.Delta;
        if (mCurrentTime <= 2)
            return;
        mCurrentTime = 2;
        if (!mDataSaveManager.HasAskedRateApp() && !mGameManager.AskedRateAppOnce && mDataSaveManager.GetPercentage() > ProgressBeforeRating)
            mGameManager.DisplayRateAppMessage();
    }

    /// <summary>Once a second.</summary>
    private void ShowDate()
    {
        var second = Now.Ticks / TimeSpan.TicksPerSecond;
        if (second == mCurrentSecond)
            return;
        mCurrentSecond = second;
        if (!mHideCameraDate)
            mGameManager.AddCameraMessageForceText(GetDate(), 0, 1, Corner, DateHeight, false);
        mGameManager.AddCameraMessage("Recording", 0, 0.5f, Corner, RecordingHeight, false);
    }

    private DateTime Now =>
        mDataSaveManager.GetStartDate().AddHours(mDataSaveManager.GetPlayTime()).AddSeconds(mStatsModule.GetCurrentCounter());

    /// <summary>The date on the ship.</summary>
    public string GetDate()
    {
        var language = mTextModule.GetSelectedLanguage();
        if (language is Language.SimplifiedChinese or Language.Korean)
            language = Language.English;
        var culture = TextModule.GetLanguageCulture(language);
        var now = Now;
        // The calendar ends long before the story takes place: the year is written by hand.
        var year = (now.Year + (GameManager.IsDLC ? 6000 : 1000)).ToString(CultureInfo.InvariantCulture);
        return now.ToString(culture.DateTimeFormat.ShortDatePattern.Replace("yyyy", $"'{year}'"), culture) +
            now.ToString(" HH:mm:ss", culture);
    }

    private void ShowCameraNames()
    {
        var time = mGameManager.IsVideoPlaying() ? mGameManager.GetCurrentVideoTime() : mStatsModule.GetCurrentCounter() % FeedTime;
        if (mLastVideoTime > time)
            ForgetNames();
        mLastVideoTime = time;
        foreach (var message in mCameraMessages)
        {
            if (message.Activated || time <= message.TimeToStart)
                continue;
            message.Activated = true;
            if (time < message.TimeToStart + message.TimeActive)
            {
                mGameManager.AddCameraMessage(
                    message.Name, 0, message.TimeActive, message.Alignement, message.Height, message.Background);
            }
        }
    }

    private void ForgetNames()
    {
        foreach (var message in mCameraMessages)
            message.Activated = false;
    }

    public void HideTimeMessage()
    {
        mGameManager.DeleteCameraMessage(DateHeight);
        mHideCameraDate = mLastWasHidden = true;
    }

    public void ShowTimeMessage() => mHideCameraDate = mLastWasHidden = false;

    private void UpdateLogo()
    {
        var isJapanese = !GameManager.IsDLC && mTextModule.GetSelectedLanguage() == Language.Japanese;
        var (shown, hidden) = isJapanese
            ? ("HudLogoMainMenuJapanese", "HudLogoMainMenu")
            : ("HudLogoMainMenu", "HudLogoMainMenuJapanese");
        if (!GameManager.IsDLC && !mHudManager.IsHudElementActive(hidden))
            return;
        mHudManager.DeactivateHudElement(hidden);
        mHudManager.ActivateHudElement(shown);
    }

    /// <summary>What the menu's script says ends when the player turns to something else.</summary>
    private void SkipLuaTextAndHide()
    {
        foreach (var name in new[] { "HudCutsceneDialogsPictureMainMenu", "HudCutsceneDialogsTextMainMenu" })
        {
            if (mHudManager.IsHudElementActive(name))
                mHudManager.GetHudElement(name)!.DoHideAnimation();
        }
        LuaModule.GetInstance().SkipText();
        AudioManager.GetInstance().StopVoice();
        mLastWasHidden = mHideCameraDate;
    }
}
