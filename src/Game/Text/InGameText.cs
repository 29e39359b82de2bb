using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One text in all its languages.</summary>
public sealed class InGameText(string id)
{
    private readonly Dictionary<Language, string> mTranslations = [];
    private readonly Dictionary<Language, int> mTextCounts = [];
    private readonly AdditionalTextInfo[] mAdditionalTextInfo = new AdditionalTextInfo[3];
    private string mDialogMesh = "";

    public string GetID() => id;

    public Dictionary<Language, string> GetTranslations() => mTranslations;

    public void SetTranslation(Language language, string text)
    {
        // Only a replaced translation gets the game's own red; texts are written with the right colour to begin with.
        if (mTranslations.ContainsKey(language) && GameManager.IsDLC)
            text = text.Replace("=red", "=" + (GameManager.mInstance?.RedTextColor ?? "#ff0000ff"));
        mTranslations[language] = text;
        mTextCounts[language] = CountWords(text);
    }

    /// <summary>In the selected language; a missing translation is logged and shows as nothing.</summary>
    public string GetTranslatedText()
    {
        var language = TextModule.GetInstance().GetSelectedLanguage();
        if (mTranslations.TryGetValue(language, out var text))
            return text;
        Log.Warning($"[ TextModule - Text ] : {id} - language: {language} not found");
        return "";
    }

    public string GetTranslatedText(Language language) => mTranslations.GetValueOrDefault(language, "");

    /// <summary>-1 when there is no translation in that language.</summary>
    public int GetWordCount(Language language) => mTextCounts.GetValueOrDefault(language, -1);

    public void SetDialogMesh(string mesh) => mDialogMesh = mesh;

    public string GetDialogMesh() => mDialogMesh;

    public void SetAdditionalTextInfo(int position, AdditionalTextInfo info)
    {
        if (position is >= 0 and < 3)
            mAdditionalTextInfo[position] = info;
    }

    public AdditionalTextInfo GetAdditionalTextInfo(int position) =>
        position is >= 0 and < 3 ? mAdditionalTextInfo[position] : AdditionalTextInfo.None;

    /// <summary>Words between spaces and line ends; what stands in braces is markup and does not count.</summary>
    private static int CountWords(string text)
    {
        var count = 0;
        var afterSeparator = true;
        var inBraces = false;
        foreach (var letter in text)
        {
            if (letter == '{' || (inBraces && letter != '}'))
            {
                inBraces = true;
            }
            else if (letter is ' ' or '\r' or '\n')
            {
                if (!afterSeparator)
                    count++;
                afterSeparator = true;
            }
            else
            {
                afterSeparator = false;
                inBraces = false;
            }
        }
        return afterSeparator || inBraces ? count : count + 1;
    }
}
