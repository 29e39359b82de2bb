/*
 * Keeps a player's values and events in two layers: a working one, which the getters and setters
 * use, and a secured one, which SaveGame writes. SecureDataNotSaved copies the working layer over
 * the secured one, and RemoveNotSavedData goes the other way. So changes reach the file only when
 * SecureDataNotSaved runs before SaveGame. After LoadGame, RemoveNotSavedData has to run before
 * the loaded events can be asked for. The names of the save point and the checkpoint stand outside
 * this scheme and change at once.
 */
using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// One player's values and story events, in a file of their own. What has changed since the last
/// <see cref="SecureDataNotSaved"/> can be taken back, and is not written.
/// </summary>
public sealed class DataSavePlayerProfile
{
    /// <summary>
    /// The root element when writing and the kind asked for when reading, so both sides must use
    /// the same name.
    /// </summary>
    private const string Profile = "profile";
    private const string Grimoire = "grimoire";
    /// <summary>
    /// Also the name Read searches for: after a change here, existing files would yield an empty
    /// level name.
    /// </summary>
    private const string LevelName = "last_save_point_level_name";
    private const string TravelNode = "last_save_point_travel_node_name";

    /// <summary>
    /// Events that RemoveNotSavedData puts back into the working set; only ResetProfile empties
    /// this.
    /// </summary>
    private readonly Dictionary<string, bool> mHappenedEventsPersistentDictionary = [];
    /// <summary>
    /// The secured events: filled by loading and securing, written by SaveGame.
    /// </summary>
    private readonly Dictionary<string, bool> mHappenedEventsDictionary = [];
    /// <summary>
    /// The working events, the only ones GameEventHappened looks at.
    /// </summary>
    private readonly Dictionary<string, bool> mHappenedEventsNotSavedDictionary = [];
    /// <summary>
    /// Each entry holds both layers of one key, valueNotSaved and valueSaved.
    /// </summary>
    private readonly Dictionary<string, TSaved<bool>> mSavedDataBool = [];
    private readonly Dictionary<string, TSaved<int>> mSavedDataInt = [];
    private readonly Dictionary<string, TSaved<float>> mSavedDataFloat = [];
    private readonly Dictionary<string, TSaved<string>> mSavedDataString = [];
    private bool mEmptyProfile = true;
    private bool mCorruptedProfile;
    private string mSavePointLevelName = "";
    private string mSavePointTravelNode = "";
    /// <summary>
    /// Lives in memory only; neither SaveGame nor Read knows it.
    /// </summary>
    private string mCheckpointName = "";

    /// <summary>
    /// Clears memory and leaves the files alone. LoadGame merges into what is already here, so
    /// without a reset before it, values of the former player would remain.
    /// </summary>
    public void ResetProfile()
    {
        (mEmptyProfile, mCorruptedProfile) = (true, false);
        mHappenedEventsPersistentDictionary.Clear();
        mHappenedEventsDictionary.Clear();
        mHappenedEventsNotSavedDictionary.Clear();
        mSavedDataBool.Clear();
        mSavedDataInt.Clear();
        mSavedDataFloat.Clear();
        mSavedDataString.Clear();
        mSavePointLevelName = mSavePointTravelNode = mCheckpointName = "";
    }

    public void CreateProfile(string aPath)
    {
        // Written before the flags change, so a write that throws leaves them as they were.
        SaveFile.Write(aPath, new XElement(Profile));
        (mEmptyProfile, mCorruptedProfile) = (false, false);
    }

    public void CreateGrimoire(string aPath) => SaveFile.Write(aPath, new XElement(Grimoire));

    /// <summary>
    /// Takes valueSaved and the secured events, not the working ones. A failed write is not caught
    /// here and reaches the caller.
    /// </summary>
    public void SaveGame(string aPath) => SaveFile.Write(aPath, new XElement(Profile,
        new XElement(LevelName, mSavePointLevelName),
        new XElement(TravelNode, mSavePointTravelNode),
        new XElement("saved_data",
            Group("bool_data", mSavedDataBool),
            Group("int_data", mSavedDataInt),
            Group("float_data", mSavedDataFloat),
            Group("string_data", mSavedDataString)),
        mHappenedEventsDictionary.Keys.Select(name => new XElement("event", name))));

    /// <summary>
    /// Each key becomes an element name, so it must be a valid XML name: one with a space in it
    /// throws. The invariant culture writes 0.5 with a point on any system, as ReadGroup expects.
    /// </summary>
    private static XElement Group<T>(string name, Dictionary<string, TSaved<T>> values) => new(name,
        values.Select(pair => new XElement(pair.Key, Convert.ToString(pair.Value.valueSaved, CultureInfo.InvariantCulture))));

    /// <summary>Adds what the file holds to a fresh profile. Nothing of a damaged file is taken, and it stays as it is.</summary>
    public void LoadGame(string aPath, out bool aCorrupted, out bool aEmpty)
    {
        // A missing file counts as empty, not as corrupted; a damaged one is corrupted and not
        // empty.
        aEmpty = !File.Exists(aPath);
        // Read into a separate object, since parsing may throw halfway and this profile must not
        // end up half filled.
        var loaded = new DataSavePlayerProfile();
        aCorrupted = !aEmpty && !TryRead(aPath, Profile, loaded.Read);
        if (!aEmpty && !aCorrupted)
            Take(loaded);
        (mCorruptedProfile, mEmptyProfile) = (aCorrupted, aEmpty);
    }

    private static bool TryRead(string path, string kind, Action<XElement> read)
    {
        try
        {
            // The parsing runs inside the try as well, so a bad number counts as an unreadable
            // file just like broken XML.
            read(SaveFile.Read(path, kind));
            return true;
        }
        catch (Exception error) when (error is XmlException or FormatException or OverflowException or IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[ SAVE ] : {Path.GetFileName(path)} cannot be read: {error.Message}");
            return false;
        }
    }

    private void Read(XElement root)
    {
        // The last match at any depth counts; a missing element gives an empty string, which Take
        // ignores.
        mSavePointLevelName = root.Descendants(LevelName).LastOrDefault()?.Value ?? "";
        mSavePointTravelNode = root.Descendants(TravelNode).LastOrDefault()?.Value ?? "";
        foreach (var happened in root.Descendants("event"))
            mHappenedEventsDictionary[happened.Value] = true;
        foreach (var group in root.Descendants("saved_data").Elements())
        {
            // A group with any other name is skipped without an error.
            switch (group.Name.LocalName)
            {
                case "bool_data": ReadGroup(group, mSavedDataBool, bool.Parse); break;
                case "int_data": ReadGroup(group, mSavedDataInt, text => int.Parse(text, CultureInfo.InvariantCulture)); break;
                case "float_data": ReadGroup(group, mSavedDataFloat, text => float.Parse(text, CultureInfo.InvariantCulture)); break;
                case "string_data": ReadGroup(group, mSavedDataString, text => text); break;
            }
        }
    }

    private static void ReadGroup<T>(XElement group, Dictionary<string, TSaved<T>> values, Func<string, T> parse)
    {
        foreach (var element in group.Elements())
        {
            // One bad value fails the whole file: "12x" among the integers throws a
            // FormatException, TryRead returns false and LoadGame takes nothing.
            var value = parse(element.Value);
            // Both layers start equal, so taking changes back right after loading alters no value.
            values[element.Name.LocalName] = new TSaved<T>(value, value);
        }
    }

    private void Take(DataSavePlayerProfile loaded)
    {
        // An empty name in the file does not erase the one already set.
        if (loaded.mSavePointLevelName != "")
            mSavePointLevelName = loaded.mSavePointLevelName;
        if (loaded.mSavePointTravelNode != "")
            mSavePointTravelNode = loaded.mSavePointTravelNode;
        // Fills only the secured events. SecureDataNotSaved would replace them with the working
        // set, so RemoveNotSavedData must come first.
        Copy(loaded.mHappenedEventsDictionary, mHappenedEventsDictionary);
        Copy(loaded.mSavedDataBool, mSavedDataBool);
        Copy(loaded.mSavedDataInt, mSavedDataInt);
        Copy(loaded.mSavedDataFloat, mSavedDataFloat);
        Copy(loaded.mSavedDataString, mSavedDataString);
    }

    /// <summary>
    /// Adds and overwrites but removes nothing. The TSaved objects themselves are shared, which
    /// does no harm in Take because the loaded profile is dropped afterwards.
    /// </summary>
    private static void Copy<T>(Dictionary<string, T> from, Dictionary<string, T> to)
    {
        foreach (var (key, value) in from)
            to[key] = value;
    }

    /// <summary>Only finds out whether the file can be read.</summary>
    public void LoadGrimoireProfile(string aPath, out bool aCorrupted) =>
        aCorrupted = File.Exists(aPath) && !TryRead(aPath, Grimoire, static _ => { });

    public void SetCorrupted() => mCorruptedProfile = true;

    public bool GetProfileEmpty() => mEmptyProfile;

    public bool GetProfileCorrupted() => mCorruptedProfile;

    public bool ExistsSavedDataBool(string aKey) => mSavedDataBool.ContainsKey(aKey);

    public bool ExistsSavedDataInt(string aKey) => mSavedDataInt.ContainsKey(aKey);

    public bool ExistsSavedDataFloat(string aKey) => mSavedDataFloat.ContainsKey(aKey);

    public bool ExistsSavedDataString(string aKey) => mSavedDataString.ContainsKey(aKey);

    public bool GetSavedDataBool(string aKey) => Get(mSavedDataBool, aKey, false);

    /// <summary>
    /// A missing key gives -1, which may also be a stored value; ExistsSavedDataInt tells them
    /// apart.
    /// </summary>
    public int GetSavedDataInt(string aKey) => Get(mSavedDataInt, aKey, -1);

    public float GetSavedDataFloat(string aKey) => Get(mSavedDataFloat, aKey, -1);

    public string GetSavedDataString(string aKey) => Get(mSavedDataString, aKey, "");

    public void SetSavedDataBool(string aKey, bool aValue) => Set(mSavedDataBool, aKey, aValue, false);

    public void SetSavedDataInt(string aKey, int aValue) => Set(mSavedDataInt, aKey, aValue, -1);

    public void SetSavedDataFloat(string aKey, float aValue) => Set(mSavedDataFloat, aKey, aValue, -1);

    public void SetSavedDataString(string aKey, string aValue) => Set(mSavedDataString, aKey, aValue, "");

    private static T Get<T>(Dictionary<string, TSaved<T>> values, string key, T none) =>
        values.TryGetValue(key, out var value) ? value.valueNotSaved : none;

    /// <summary>
    /// A new key gets none as its secured value, which must be the default its getter uses. An
    /// integer first set to 5 and then taken back reads -1 again, though its key still exists.
    /// </summary>
    private static void Set<T>(Dictionary<string, TSaved<T>> values, string key, T value, T none)
    {
        if (values.TryGetValue(key, out var known))
            known.valueNotSaved = value;
        else
            values[key] = new TSaved<T>(value, none);
    }

    /// <summary>
    /// RemoveNotSavedData does not undo this, and the next SaveGame writes it even without
    /// securing.
    /// </summary>
    public void SetSavePointLevelName(string aName) => mSavePointLevelName = aName;

    public string GetSavePointLevelName() => mSavePointLevelName;

    public void SetSavePointTravelNodeName(string aName) => mSavePointTravelNode = aName;

    public string GetSavePointTravelNodeName() => mSavePointTravelNode;

    public void SetCheckpointName(string aName) => mCheckpointName = aName;

    public string GetCheckpointName() => mCheckpointName;

    public bool GameEventHappened(string aEvent) => mHappenedEventsNotSavedDictionary.GetValueOrDefault(aEvent);

    /// <summary>False when it had happened before.</summary>
    public bool SetGameEventHappened(string aEvent) => mHappenedEventsNotSavedDictionary.TryAdd(aEvent, true);

    /// <summary>
    /// Touches the working set only: the file keeps the event until the next securing and saving,
    /// and a persistent one returns with RemoveNotSavedData.
    /// </summary>
    public bool RemoveGameEventHappened(string aEvent) => mHappenedEventsNotSavedDictionary.Remove(aEvent);

    /// <summary>Comes back whenever events are taken back.</summary>
    public void SetGameEventPersistentHappened(string aEvent) => mHappenedEventsPersistentDictionary.TryAdd(aEvent, true);

    public void SecureDataNotSaved()
    {
        // Copy only adds, so without clearing first an event removed since the last securing would
        // stay in the file.
        mHappenedEventsDictionary.Clear();
        Copy(mHappenedEventsNotSavedDictionary, mHappenedEventsDictionary);
        Secure(mSavedDataBool);
        Secure(mSavedDataInt);
        Secure(mSavedDataFloat);
        Secure(mSavedDataString);
    }

    public void RemoveNotSavedData()
    {
        // Cleared first so that events which happened after the last securing disappear.
        mHappenedEventsNotSavedDictionary.Clear();
        Copy(mHappenedEventsDictionary, mHappenedEventsNotSavedDictionary);
        // Once merged here, persistent events belong to the working set, and the next securing
        // makes them part of what is written.
        foreach (var (name, happened) in mHappenedEventsPersistentDictionary)
            mHappenedEventsNotSavedDictionary.TryAdd(name, happened);
        Revert(mSavedDataBool);
        Revert(mSavedDataInt);
        Revert(mSavedDataFloat);
        Revert(mSavedDataString);
    }

    private static void Secure<T>(Dictionary<string, TSaved<T>> values)
    {
        foreach (var value in values.Values)
            value.valueSaved = value.valueNotSaved;
    }

    private static void Revert<T>(Dictionary<string, TSaved<T>> values)
    {
        foreach (var value in values.Values)
            value.valueNotSaved = value.valueSaved;
    }
}
