using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Reads the tuning constants and the level table, once a run, and at each level start what its scripts want preloaded.
/// </summary>
public class GameDataLoaderModule
{
    private const string Prefix = "[ GAMEDATALOADERMODULE ] : ";

    private static GameDataLoaderModule? mInstance;

    private readonly Dictionary<string, LevelInfo> mLevelInfo = [];
    private readonly Dictionary<string, string> mGameConstantsStrings = [];
    private readonly Dictionary<InGameType, Dictionary<string, string>> mAssets = [];
    private readonly Dictionary<string, CResourcePreloaded> mResourcesPreloadedFromThisLevel = [];
    private bool mIsLoaded;

    public static GameDataLoaderModule GetInstance() => mInstance ??= new GameDataLoaderModule();

    public Dictionary<string, LevelInfo> GetLevelInfoData() => mLevelInfo;

    public Dictionary<string, string> GetGameConstantsStrings() => mGameConstantsStrings;

    public Dictionary<InGameType, Dictionary<string, string>> GetAssets() => mAssets;

    public Dictionary<string, CResourcePreloaded> GetResourcePreloadedFromThisLevel() => mResourcesPreloadedFromThisLevel;

    public void LoadData()
    {
        mResourcesPreloadedFromThisLevel.Clear();
        if (mIsLoaded)
            return;
        mIsLoaded = true;
        LoadGameConstants("XML/gameconstants");
        if (mGameConstantsStrings.Count > 0)
            GameConstants.GetInstance().InitilizeGameConstants(mGameConstantsStrings);
        LoadLevelInfo("XML/levelinfo");
    }

    public void OnStartLevel()
    {
        mResourcesPreloadedFromThisLevel.Clear();
        PreloadResourcesGeneratedByLUA(LuaModule.GetInstance().mResourcesPreloadedFromThisLevel);
    }

    public void OnEndLevel() => mResourcesPreloadedFromThisLevel.Clear();

    public void LoadGameConstants(string aFileName)
    {
        if (Read(aFileName, $"{Prefix}LoadGameConstants() : gameconstants.xml not found!") is not { } document)
            return;
        foreach (var constant in document.Descendants("gameconstants").Elements())
        {
            if (!mGameConstantsStrings.TryAdd(constant.Name.LocalName, constant.Value))
                Log.Error($"{Prefix}LoadGameConstants() : {constant.Name.LocalName} is there twice; the first counts");
        }
    }

    /// <summary>A row begins with its level's name; what follows belongs to it until the next name.</summary>
    public void LoadLevelInfo(string aFileName)
    {
        if (Read(aFileName, $"{Prefix}LoadLevelInfo() : levelinfo.xml not found!") is not { } document)
            return;
        mLevelInfo.Clear();
        LevelInfo? current = null;
        foreach (var value in document.Descendants("Level").Elements())
        {
            if (value.Name.LocalName != "levelname")
            {
                if (current is null)
                    Log.Warning($"{Prefix}LoadLevelInfo() : Warning!! Level name is not valid. ");
                else
                    SetValue(current, value);
                continue;
            }
            if (mLevelInfo.TryGetValue(value.Value, out current))
                Log.Warning($"{Prefix}LoadLevelInfo() : Warning!! Level {value.Value} name is repeated. ");
            else
                mLevelInfo[value.Value] = current = new LevelInfo();
        }
    }

    /// <summary>Reads settings of effects by the type of object they belong to, from the files that the index names.</summary>
    public void LoadAssets(string aFileName)
    {
        if (Read(aFileName, $"{Prefix}LoadEffects() : alteredstates.xml not found!") is not { } index)
            return;
        foreach (var file in index.Descendants("effect"))
        {
            if (Read($"XML/effects/{file.Value}", $"{Prefix}LoadEffects() :Could not find {file.Value}.xml") is not { } document)
                continue;
            foreach (var effect in document.Descendants("effect"))
                AddAsset(effect);
        }
    }

    /// <summary>Each line is "kind;key;path". Of two lines with one key the later counts.</summary>
    public void PreloadResourcesGeneratedByLUA(List<string> aResources)
    {
        foreach (var line in aResources)
        {
            if (line.Split(';') is not [var kind, var key, var path, ..])
            {
                Log.Error($"{Prefix}'{line}' is not a resource to preload");
                continue;
            }
            if (kind == "lua" && TextFile.Load(path) is { } script)
                PreloadResourcesGeneratedByLUA(LuaModule.GetInstance().ReadCodeByAnotherCode(script));
            mResourcesPreloadedFromThisLevel[key] = new CResourcePreloaded(
                kind == "material" ? Material.Load(path) : null, kind == "mesh" ? Mesh.Load(path) : null);
        }
    }

    private void AddAsset(XElement effect)
    {
        if (!Enum.TryParse<InGameType>(effect.Element("name")?.Value, ignoreCase: true, out var type))
        {
            Log.Error($"{Prefix}LoadEffects() : '{effect.Element("name")?.Value}' is no type of object");
            return;
        }
        mAssets[type] = effect.Elements()
            .Where(static e => e.Name.LocalName is not ("name" or "prefab_path" or "precreated" or "parent"))
            .DistinctBy(static e => e.Name)
            .ToDictionary(static e => e.Name.LocalName, static e => e.Value);
    }

    private static XDocument? Read(string name, string whenMissing)
    {
        if (Resources.ReadText(name + ".xml") is not { } text)
        {
            Log.Error(whenMissing);
            return null;
        }
        try
        {
            return XDocument.Parse(text, LoadOptions.PreserveWhitespace);
        }
        catch (XmlException e)
        {
            Log.Error($"{Prefix}{name}.xml : {e.Message}");
            return null;
        }
    }

    private static void SetValue(LevelInfo info, XElement value)
    {
        switch (value.Name.LocalName)
        {
            case "chapter": SetNumber(ref info.mChapter, value); break;
            case "levelnumber": SetNumber(ref info.mLevelNumber, value); break;
            case "alternativenumber": SetNumber(ref info.mAlternativeNumber, value); break;
            case "path": info.mPath = value.Value; break;
            case "nextlevel": info.mNextLevel = value.Value; break;
            case "nextlevelalternative": info.mNextLevelAlternative = value.Value == " " ? "" : value.Value; break;
        }
    }

    private static void SetNumber(ref int field, XElement value)
    {
        if (int.TryParse(value.Value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number))
            field = number;
        else
            Log.Error($"{Prefix}LoadLevelInfo() : '{value.Value}' is no {value.Name.LocalName}");
    }
}
