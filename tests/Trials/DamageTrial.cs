using NightShift.Game;

namespace NightShift.Trials;

/// <summary>Damages a save at random, every other time its backup too, and starts the game.</summary>
internal sealed class DamageTrial(string folder)
{
    private static readonly string[] sSaves = ["Global", "Profile1", "Profile2", "Profile3"];

    private readonly Random mChance = new(11);

    /// <summary>Every player's progress was there.</summary>
    public int Recovered { get; private set; }

    /// <summary>A profile was lost, and the menu said so.</summary>
    public int Told { get; private set; }

    /// <summary>The game did not start, or lost progress without a word.</summary>
    public List<string> Failures { get; } = [];

    public void Run(int times)
    {
        SavedProfiles.Write(folder);
        var sound = Directory.GetFiles(folder).ToDictionary(static file => file, File.ReadAllBytes);
        for (var round = 0; round < times; round++)
        {
            Array.ForEach(Directory.GetFiles(folder), File.Delete);
            var save = Path.Combine(folder, sSaves[mChance.Next(sSaves.Length)]);
            foreach (var (file, bytes) in sound)
                File.WriteAllBytes(file, file == $"{save}.save" || (round % 2 == 1 && file == $"{save}_Backup.save") ? Damage(bytes) : bytes);
            try
            {
                Judge(round, SavedProfiles.StartGame(folder));
            }
            catch (Exception exception)
            {
                Failures.Add($"round {round}: {exception}");
            }
        }
    }

    private void Judge(int round, List<string> faults)
    {
        if (GameManager.GetInstance().GetCurrentGameState() == GameState.Confirmation)
            Told++;
        else if (SavedProfiles.AreWhole())
            Recovered++;
        else
            Failures.Add($"round {round}: progress was lost without a word after {faults.FirstOrDefault()}");
    }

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
