using NightShift.Engine;

namespace NightShift.Game;

// A song and films, drawn by lot, play behind the insects.
public partial class GameStateParvusSplasherMinigame
{
    private const string MenuSong = "19-MenuBrakkis", MenuFilm = "video_inicio_brakkis_menu";
    private const int EverythingDone = 101;

    private static readonly string[] sSongs =
    [
        "1-ZonaResidencial", "15-AuroraSubmergida", "16-AuroraSalvaje", "17-TensionBrakkis", "18-EmotiuBrakkis", MenuSong, "22-BossBrakkis",
    ];

    /// <summary>For those who have done everything.</summary>
    private static readonly string[] sSecretSongs = ["20-TriumfoBrakkis", "23-AireFresco"];

    private static readonly string[] sVideoNames =
        ["StaffVermis", "StaffSagitta", "StaffOsculum", "StaffUltor", "StaffFurax", "StaffAranea"];

    private string[] mSongNames = [];

    /// <summary>Updates until song and film begin.</summary>
    private int mHasToPlayVideo;

    private static string Draw(string[] names) => names[Dice.Range(0, names.Length)];

    private void LoadData()
    {
        foreach (var song in sSongs.Concat(sSecretSongs))
            mAudioManager.LoadSong(song, 0);
        // A film of the story hides all else. This player goes with its scene, so no level inherits the change.
        if (mHudManager.GetHudElement<HudVideoPlayer>("HudVideoPlayer") is not { } player)
            return;
        player.mUseCullingMasks = player.mChangeOrder = false;
        player.SetInitOrder(GraphicsZ.HUD_0);
    }

    private void StartBackdrop()
    {
        mSongNames = mDataSaveManager.GetPercentage() == EverythingDone ? [.. sSongs, .. sSecretSongs] : sSongs;
        mHasToPlayVideo = 3;
    }

    private void UpdateBackdrop()
    {
        var begins = mHasToPlayVideo > 0 && --mHasToPlayVideo == 0;
        if (begins)
            mAudioManager.PlaySongFadeInAtTime(Draw(mSongNames), Dice.Range(1f, 150f));
        // Each film's last picture stays until the next one has its first, or the menu would flash up between them.
        mGameManager.DontStopVideoAtEnd();
        var follows = mGameManager.ReachedVideoEnd();
        if ((begins || follows) && mGameManager.PlayVideo(Draw(sVideoNames), 0, false) && follows)
        {
            // Who waits for a film hides the player; this one starts by itself.
            mGameManager.CancelLoadVideo();
            mGameManager.GetVideoPlayer()?.EnableRenderer();
        }
    }
}
