using System.Xml;
using System.Xml.Linq;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Trials;

/// <summary>Damages a save at random, every other time its backup too, and starts the game.</summary>
internal sealed class DamageTrial(string folder)
{
    private static readonly string[] sSaves = ["Global", "Profile1", "Profile2", "Profile3"];
    private static readonly string[] sLosses = ["SettingsLost", "ProfileLost"];

    private readonly Random mChance = new(11);

    /// <summary>The settings and every player's progress were there.</summary>
    public int Recovered { get; private set; }

    /// <summary>A profile or the settings were lost, and the menu said so.</summary>
    public int Told { get; private set; }

    /// <summary>The game did not start, or did not tell the truth about what it had lost.</summary>
    public List<string> Failures { get; } = [];

    private static DataSaveManager Save => DataSaveManager.GetInstance();

    private static (Language, bool, bool, EQuality) Settings =>
        (Save.mLanguage, Save.IsProfileSelected(2), GraphicsManager.GetInstance().Fullscreen, GraphicsManager.GetInstance().Quality);

    public void Run(int times)
    {
        SavedProfiles.Write(folder);
        // Not what a new game has, or their loss would not show.
        Save.SetLanguage(Language.Catalan);
        Save.SetCurrentProfile(2, aForce: true);
        Save.SaveGame();
        var settings = Settings;
        var sound = Directory.GetFiles(folder).ToDictionary(static file => file, File.ReadAllBytes);
        for (var round = 0; round < times; round++)
        {
            Array.ForEach(Directory.GetFiles(folder), File.Delete);
            var save = Path.Combine(folder, sSaves[mChance.Next(sSaves.Length)]);
            foreach (var (file, bytes) in sound)
                File.WriteAllBytes(file, file == $"{save}.save" || (round % 2 == 1 && file == $"{save}_Backup.save") ? Damage(bytes) : bytes);
            var isReadable = CanBeRead($"{save}.save") || CanBeRead($"{save}_Backup.save");
            try
            {
                var faults = SavedProfiles.StartGame(folder);
                Judge(round, Settings == settings, isReadable, faults);
            }
            catch (Exception exception)
            {
                Failures.Add($"round {round}: {exception}");
            }
        }
    }

    // What can be read counts, whatever the damage has made of it.
    private void Judge(int round, bool hasSettings, bool isReadable, List<string> faults)
    {
        var told = Array.Find(sLosses, IsShown);
        var lost = !hasSettings ? "SettingsLost" : !SavedProfiles.AreWhole() ? "ProfileLost" : null;
        if (told != lost && !(told is null && isReadable))
            Failures.Add($"round {round}: {lost ?? "nothing lost"}, told {told ?? "nothing"}, after {faults.FirstOrDefault()}");
        else if (lost is null)
            Recovered++;
        else if (told is not null)
            Told++;
    }

    private static bool CanBeRead(string file)
    {
        try
        {
            XDocument.Load(file);
            return true;
        }
        catch (XmlException)
        {
            return false;
        }
    }

    private static bool IsShown(string textId) => GameManager.GetInstance().GetCurrentGameState() == GameState.Confirmation
        && World.FindAll<TextMesh>().Any(mesh => mesh.Text == TextModule.GetInstance().GetTranslatedText("Confirmation", textId));

    private byte[] Damage(byte[] sound)
    {
        var start = mChance.Next(sound.Length);
        var end = mChance.Next(5) == 0 ? sound.Length : mChance.Next(start, sound.Length) + 1;
        var noise = new byte[end - start];
        mChance.NextBytes(noise);
        byte[] instead = mChance.Next(5) switch
        {
            0 => noise,
            1 => new byte[end - start],
            2 => [],
            3 => [.. sound[start..end], .. sound[start..end]],
            _ => [(byte)(sound[start] ^ 1 << mChance.Next(8)), .. sound[(start + 1)..end]],
        };
        return [.. sound[..start], .. instead, .. sound[end..]];
    }
}
