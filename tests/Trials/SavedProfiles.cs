/*
 * Builds a folder of three saved games with known contents and later checks them through the save
 * manager. Write starts a game on the folder, then fills each slot with values derived from its
 * number. AreWhole reads the same values back from whichever game is running, so its expectations
 * must change together with Write.
 */
using NightShift.Engine;
using NightShift.Game;
using NightShift.Proofs;

namespace NightShift.Trials;

/// <summary>Three players' games in a folder, which can be told apart afterwards.</summary>
internal static class SavedProfiles
{
    private static readonly int[] sSlots = [3, 2, 1];

    private static DataSaveManager Save => DataSaveManager.GetInstance();

    public static void Write(string folder)
    {
        StartGame(folder);
        Save.SetLanguage(Language.English);
        foreach (var slot in sSlots)
        {
            Save.SetCurrentProfile(slot, aForce: true);
            // Slot 3 gets the third level, 6 and 4, and below 333 points; AreWhole expects exactly
            // 333, 6 and 4 there.
            Save.OnLevelStartLoad(Campaign.Levels[slot - 1], 6, slot + 1);
            Save.UnlockLogro($"{Campaign.Levels[0]}_A");
            Save.SetGameEventPersistentHappened($"Met{slot}");
            Save.SetParvusPoints(slot * 111);
        }
    }

    /// <summary>A fresh game, until its menu shows. Answers the faults that it logged.</summary>
    public static List<string> StartGame(string folder)
    {
        List<string> faults = [];
        GameSetup.Forget();
        App.DataFolder = folder;
        Log.Faulted += faults.Add;
        try
        {
            var stage = new Stage(new Rehearsal());
            stage.Open("Menu");
            stage.Play.Play(1);
        }
        finally
        {
            // Unsubscribing works because both delegates have the same list and method; faults
            // after this are not collected.
            Log.Faulted -= faults.Add;
        }
        return faults;
    }

    /// <summary>In the game that runs.</summary>
    public static bool AreWhole() => Array.TrueForAll(sSlots, slot =>
    {
        Save.SetCurrentProfile(slot, aForce: true);
        return (Save.GetParvusPoints(), Save.GetMaxChapter(), Save.GetMaxLevel()) == (slot * 111, 6, slot + 1)
            && Save.IsLogroUnlock($"{Campaign.Levels[0]}_A") && Save.GameEventHappened($"Met{slot}");
    });
}
