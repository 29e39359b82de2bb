using System.Globalization;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Every text of the game, by pack and id, in the selected language, and that language's font.</summary>
public sealed partial class TextModule
{
    /// <summary>Shown in place of a text whose pack is not loaded.</summary>
    public const string MissingPack = "ERROR TEXTPACK";

    /// <summary>Shown in place of a text that its pack does not hold.</summary>
    public const string MissingText = "ERROR TEXTID";

    private static TextModule? sInstance;

    /// <summary>Key glyphs that stand inside dialog texts; the game manager fills and empties it with each level.</summary>
    public static ObjectPool? sSwitchKeysPool;

    private readonly Dictionary<string, TextPack> mTextPacks = [];
    private readonly List<string> mLuaTextPacksToLoad = [];

    public Language mSelectedLanguage;

    public static TextModule GetInstance() => sInstance ??= new TextModule();

    /// <summary>Selects the default language, which brings its font.</summary>
    public void Initialize()
    {
        OnEndLevel();
        mLuaTextPacksToLoad.Clear();
        mActualFont = null;
        SetSelectedLanguage(GameManager.GetDefaultLanguage());
    }

    public Language GetSelectedLanguage() => mSelectedLanguage;

    public static CultureInfo GetLanguageCulture(Language language) => Cultures.Create(language);

    public static string WriteDay(Language language, int day) => Cultures.WriteDay(language, day);

    public CultureInfo GetSelectedLanguageCulture() => GetLanguageCulture(mSelectedLanguage);

    /// <summary>
    /// One step of a level's loading: a group of texts, or the texts of one script. Each step moves the loading on
    /// before it reads its file, so that a broken file never holds up the level.
    /// </summary>
    public void LoadLevelTextPacks(List<GameState> gameStates)
    {
        var controller = GameManager.mInstance.mManagerController;
        switch (controller.LoadingInstruction)
        {
            case 150:
                controller.LoadingInstruction = 151;
                ClearNonPersistentTextPacks();
                LoadTextPack(Scenes.ActiveName, "textdata", TextPack.ETextPackType.GENERAL, true);
                break;
            case 151:
                controller.LoadingInstruction = 152;
                if (gameStates.Contains(GameState.Playing))
                    LoadPersistentPack("Game", "textdata");
                break;
            case 152:
                controller.LoadingInstruction = 153;
                if (gameStates.Contains(GameState.Playing))
                    LoadPersistentPack("Soldiers", "textdata");
                break;
            case 153:
                controller.LoadingInstruction = 154;
                if (gameStates.Contains(GameState.PauseLogros))
                    LoadAchievementTexts();
                break;
            case 154:
                controller.LoadingInstruction = 155;
                LoadPersistentPack("Menu", "textdata_MENU");
                break;
            case 155:
                controller.LoadingInstruction = 156;
                LoadPersistentPack("Confirmation", "textdata_CONFIRMATION");
                break;
            case 156:
                controller.LoadingInstruction = 157;
                ListScriptPacks(LuaModule.GetInstance().mLuaCodes.Keys);
                break;
            case 157:
                if (mLuaTextPacksToLoad.Count > 0)
                {
                    LoadNextScriptPack();
                    break;
                }
                controller.LoadingInstruction = 190;
                PrepareLetters();
                break;
        }
    }

    private void PrepareLetters()
    {
        if (mActualFont is null)
            return;
        foreach (var pack in mTextPacks.Values)
        {
            foreach (var text in pack.GetTexts().Values)
                mActualFont.Prepare(text.GetTranslatedText());
        }
    }

    public void LoadAchievementTexts() => LoadPersistentPack("Logros", GameManager.IsDLC ? "textdata_LOGROSDLC" : "textdata_LOGROS");

    private void LoadPersistentPack(string packId, string fileName)
    {
        if (mTextPacks.ContainsKey(packId))
            return;
        LoadTextPack(packId, fileName, TextPack.ETextPackType.GENERAL, true);
        SetPackPersistent(packId, true);
    }

    private void ListScriptPacks(IEnumerable<string> scripts)
    {
        mLuaTextPacksToLoad.Clear();
        foreach (var script in scripts)
        {
            var ending = script.IndexOf("_LUA", StringComparison.Ordinal);
            mLuaTextPacksToLoad.Add(ending < 0 ? script : script[..ending]);
        }
    }

    private void LoadNextScriptPack()
    {
        var packId = mLuaTextPacksToLoad[0];
        mLuaTextPacksToLoad.RemoveAt(0);
        var dash = packId.IndexOf('-');
        LoadTextPack(packId, "textdata_" + (dash < 0 ? packId : packId[..dash]), TextPack.ETextPackType.GENERAL, false);
    }

    public void SetPackPersistent(string packId, bool persistent) => GetTextPack(packId)?.SetPersistent(persistent);

    public void ClearNonPersistentTextPacks()
    {
        foreach (var (packId, pack) in mTextPacks)
        {
            if (!pack.IsPersistent())
                mTextPacks.Remove(packId);
        }
    }

    public void ClearAllTextPacks() => mTextPacks.Clear();

    public TextPack? GetTextPack(string packId) => mTextPacks.GetValueOrDefault(packId);

    public Dictionary<string, InGameText>? GetTextPackTexts(string packId) => GetTextPack(packId)?.GetTexts();

    public InGameText? GetText(string packId, string textId) => GetTextPack(packId)?.GetText(textId);

    public string GetTranslatedText(string packId, string textId) =>
        Find(packId, textId, out var error)?.GetTranslatedText() ?? error;

    public string GetTranslatedText(string packId, string textId, Language language) =>
        Find(packId, textId, out var error)?.GetTranslatedText(language) ?? error;

    private InGameText? Find(string packId, string textId, out string error)
    {
        var pack = GetTextPack(packId);
        error = pack is null ? MissingPack : MissingText;
        var text = pack?.GetText(textId);
        if (text is null && HasAllTexts)
            Log.Warning($"[ TEXTMODULE ] : {error}: {(pack is null ? "no pack" : $"no text '{textId}' in the pack")} '{packId}' of XML/textdata");
        return text;
    }

    // Screens are made before the texts of a level are read, and ask again afterwards.
    private static bool HasAllTexts => GameManager.GetInstance()?.mManagerController is not { LoadingInstruction: < 190 };

    /// <summary>Whether a player would see anything of it in some language.</summary>
    public static bool HasText(InGameText text)
    {
        foreach (var (language, translation) in text.GetTranslations())
        {
            if (language is not (Language.Internet or Language.VoiceEnglish) && translation.AsSpan().ContainsAnyExcept(" \r\n"))
                return true;
        }
        return false;
    }
}
