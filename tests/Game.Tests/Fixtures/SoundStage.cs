using NAudio.Wave;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A small level with a sound system: a few global sounds, two songs and clips of known length.</summary>
internal sealed class SoundStage : IDisposable
{
    public const string LevelSong = "1-ZonaResidencial", OtherSong = "Other";

    private readonly TestGame mGame = new();

    public SoundStage(string objects = "")
    {
        AddClip("Sounds/Short", 0.5f);
        AddClip("Sounds/Long", 10);
        foreach (var song in new[] { LevelSong, OtherSong })
        {
            AddClip($"Songs/{song}", 8);
            mGame.Add($"Songs/{song}.song", $"file={song}.wav\nloopStart=44100\nloopEnd=352800\n");
            mGame.Add($"templates/Songs/SongPrefab-{song}.xml",
                $"""<object><LogicSong/><AudioComponentSong soundLayer="Songs" myIntroloopAudio="Songs/{song}"/></object>""");
        }
        mGame.Add("Engine/AudioMixer.xml",
            """<mixer><group name="Music"/><group name="FX"/><group name="FxMenu"/><group name="FxInGameInterface"/><group name="Voices"/></mixer>""");
        mGame.Add("templates/Audio.xml", """
            <object>
              <AudioManager/><AudioSource/>
              <object name="FxButton"><AudioSource Clip="Sounds/Short"/><AudioComponentAudioSource soundLayer="FXMenu"/></object>
              <object name="FxPorta"><AudioSource Clip="Sounds/Short"/><AudioComponentAudioSource/></object>
              <object name="FxCall"><AudioSource Clip="Sounds/Short"/><AudioComponentAudioSource soundLayer="FXInGameInterface"/></object>
              <object name="FxTimer"><AudioSource Clip="Sounds/Long"/><AudioComponentAudioSource soundLayer="FXInGameInterface"/></object>
              <object name="FxFlame"><AudioSource Clip="Sounds/Long" Loop="true"/><AudioComponentFOSMultipleElement/></object>
            </object>
            """);
        mGame.AddLevel("Level", objects, """mAudioManagerPrefab="Audio" """);
        TestGame.Play("Level");
        TestGame.RunUntil(() => !Audio.mIsFadingOutAllFx);
        Audio.SetVolumes(1, 1, 1);
        TestGame.RunSeconds(0.3f);
    }

    public static AudioManager Audio => AudioManager.GetInstance();

    public List<string> Lines => mGame.Lines;

    public static AudioComponentAudioSource Fx(string name) => Audio.Owner.FindChild(name)!.GetComponent<AudioComponentAudioSource>()!;

    public static T Find<T>(string name) where T : AudioComponent => World.Find(name)!.GetComponentInChildren<T>()!;

    public static AudioClip Clip(string name, float seconds) => new(name, new short[(int)(seconds * SoundEngine.SampleRate)]);

    public void Dispose() => mGame.Dispose();

    private static void AddClip(string path, float seconds)
    {
        var file = Resources.PathOf(path + ".wav");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var writer = new WaveFileWriter(file, new WaveFormat(SoundEngine.SampleRate, 16, 1));
        writer.Write(new byte[(int)(seconds * SoundEngine.SampleRate) * 2]);
    }
}
