using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game;

// Each file exists twice. The main copy is always written first, so it is the newer one whenever both can be read. It counts
// unless only the backup is still as it was written.
public sealed partial class DataSaveManager
{
    private const string ProfileLost = "ProfileLost";
    private const string SettingsLost = "SettingsLost";
    private const string BackupEnding = "_Backup.save";

    private readonly HashSet<string> mSoundFiles = [];
    private readonly HashSet<ESave> mUnsaved = [];
    private OrderedDictionary<string, string> mOptions = [];
    private string mDataSavePath = "";

    /// <summary>Some file could not be written, and has not been since.</summary>
    public bool HasFailedToSave => mUnsaved.Count > 0;

    /// <summary>
    /// Neither copy of some profile could be read, and the player has not heard of it yet. The settings remember it,
    /// since he may close the game before he does.
    /// </summary>
    public bool HasLostProfile
    {
        get => mOptions.ContainsKey(ProfileLost);
        set => Remember(ProfileLost, value);
    }

    /// <summary>The same for the settings.</summary>
    public bool HasLostSettings
    {
        get => mOptions.ContainsKey(SettingsLost);
        set => Remember(SettingsLost, value);
    }

    private void Remember(string loss, bool isUntold)
    {
        mOptions.Remove(loss);
        if (isUntold)
            mOptions.Add(loss, "");
    }

    private void SetPath() => mDataSavePath = App.DataFolder + "/";

    private string PathOf(ESave slot, bool isBackup) => $"{mDataSavePath}{slot}{(isBackup ? BackupEnding : ".save")}";

    public bool PerformSaveGlobal(string aFile) => WriteCopy(aFile, CurrentSettings().ToXml(), IsSoundGlobal);

    public void PerformSaveGlobalWithBackup() => Note(
        ESave.Global,
        PerformSaveGlobal(PathOf(ESave.Global, isBackup: false)) && PerformSaveGlobal(PathOf(ESave.Global, isBackup: true)));

    public bool PerformSaveProfile(ESave aProfile, bool aIsBackup) => WriteCopy(
        PathOf(aProfile, aIsBackup),
        ProfileFile.ToXml(mData[(int)aProfile], GameManager.GetInstance()?.mLogrosActive == true),
        IsSoundProfile);

    public void PerformSaveProfileWithBackup(ESave aProfile)
    {
        mData[(int)aProfile].Valid = true;
        Note(aProfile, PerformSaveProfile(aProfile, aIsBackup: false) && PerformSaveProfile(aProfile, aIsBackup: true));
    }

    private void Note(ESave slot, bool isSaved)
    {
        if (isSaved)
            mUnsaved.Remove(slot);
        else
            mUnsaved.Add(slot);
    }

    /// <summary>True when the whole file could be read; what stood before a mistake counts all the same.</summary>
    public bool PerformLoadGlobal(string aFile)
    {
        if (!File.Exists(aFile))
            return false;
        var settings = new GlobalSettings();
        var isSound = TryRead(aFile, settings.Read);
        Apply(settings);
        if (isSound && GraphicsManager.GetInstance() is { } graphics)
            GameManager.GetInstance()?.SetRunInBackground(graphics.Fullscreen);
        return isSound;
    }

    public bool PerformLoadGlobalWithBackup()
    {
        var isBackupFirst = IsOnlyBackupAsWritten(ESave.Global);
        return PerformLoadGlobal(PathOf(ESave.Global, isBackupFirst)) || PerformLoadGlobal(PathOf(ESave.Global, !isBackupFirst));
    }

    /// <summary>True when the copy was read; a copy that is there but cannot be read sets the error.</summary>
    public bool PerformLoadProfile(ESave aProfile, bool aIsBackup, ref bool error)
    {
        var path = PathOf(aProfile, aIsBackup);
        if (!File.Exists(path))
            return false;
        if (TryRead(path, root => mData[(int)aProfile] = ProfileFile.Read(root, GetInitProfile())))
            return true;
        error = true;
        return false;
    }

    public bool PerformLoadProfileWithBackup(ESave aProfile, ref bool error)
    {
        var isBackupFirst = IsOnlyBackupAsWritten(aProfile);
        return PerformLoadProfile(aProfile, isBackupFirst, ref error) || PerformLoadProfile(aProfile, !isBackupFirst, ref error);
    }

    private bool IsOnlyBackupAsWritten(ESave slot) => SaveFile.IsAltered(PathOf(slot, isBackup: false)) &&
        File.Exists(PathOf(slot, isBackup: true)) && !SaveFile.IsAltered(PathOf(slot, isBackup: true));

    private GlobalSettings CurrentSettings()
    {
        var graphics = GraphicsManager.GetInstance();
        return new GlobalSettings
        {
            // Empty as long as nobody has chosen, or the choice would never be offered again.
            Language = mHasLanguage ? mLanguage.ToString() : "",
            SelectedProfile = mCurrentProfile.ToString(),
            HasAskedRateApp = HasAskedRateAppVar,
            Fullscreen = graphics?.Fullscreen ?? true,
            Width = graphics?.GetResolutionWidth() ?? 0,
            Height = graphics?.GetResolutionHeight() ?? 0,
            Quality = graphics?.Quality ?? EQuality.Max,
            Options = mOptions,
        };
    }

    private void Apply(GlobalSettings settings)
    {
        if (settings.Language is { } language)
        {
            mHasLanguage = language != "";
            mLanguage = GameManager.GetDefaultLanguage();
            if (mHasLanguage)
                GetEnumValue.TryParse(language, out mLanguage);
        }
        TextModule.GetInstance().SetSelectedLanguage(mLanguage);
        // Without a profile nothing would ever be saved.
        if (settings.SelectedProfile is { } slot && (!GetEnumValue.TryParse(slot, out mCurrentProfile) || mCurrentProfile == ESave.Global))
            mCurrentProfile = ESave.Profile1;
        HasAskedRateAppVar = settings.HasAskedRateApp ?? HasAskedRateAppVar;
        mOptions = settings.Options;
        if (GraphicsManager.GetInstance() is not { } graphics)
            return;
        graphics.Fullscreen = settings.Fullscreen ?? graphics.Fullscreen;
        graphics.Quality = settings.Quality ?? graphics.Quality;
    }

    private static void IsSoundGlobal(XElement root) => new GlobalSettings().Read(root);

    private static void IsSoundProfile(XElement root) => ProfileFile.Read(root, new SProfileData());

    private bool TryRead(string path, Action<XElement> read)
    {
        try
        {
            read(SaveFile.Read(path));
            mSoundFiles.Add(path);
            return true;
        }
        catch (Exception fault)
        {
            // Whatever is wrong with it: the other copy may be sound.
            Log.Warning($"[ SAVE ] : {Path.GetFileName(path)}: {fault.Message}");
            return false;
        }
    }

    /// <summary>
    /// Never fails the caller, which may be in the middle of a level change. A file that could not be read, or that
    /// somebody has altered in vain, is not written over but set aside. So is a main copy that was away or locked at the
    /// start, even if it is sound now: the game knows nothing of what is in it.
    /// </summary>
    private bool WriteCopy(string path, XElement root, Action<XElement> check)
    {
        try
        {
            if (File.Exists(path) && !mSoundFiles.Contains(path) &&
                (!path.EndsWith(BackupEnding, StringComparison.Ordinal) || SaveFile.IsAltered(path) || !TryRead(path, check)))
                SaveFile.SetAside(path);
            SaveFile.Write(path, root);
            mSoundFiles.Add(path);
            return true;
        }
        catch (Exception fault)
        {
            Log.Error($"[ SAVE ] : {Path.GetFileName(path)} could not be written: {fault.Message}");
            return false;
        }
    }

    private static bool DeleteFile(string path)
    {
        try
        {
            if (Path.Exists(path))
                File.Delete(path);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"[ SAVE ] : {Path.GetFileName(path)} could not be deleted: {fault.Message}");
            return false;
        }
    }
}
