namespace NightShift.Game;

/// <summary>The texts of a level, a menu or a script, by id and in the order of their file.</summary>
public sealed class TextPack(string id)
{
    /// <summary>What a pack is for. All kinds are read alike.</summary>
    public enum ETextPackType
    {
        GENERAL,
        LEVEL,
        CUTSCENE,
    }

    private readonly Dictionary<string, InGameText> mTexts = [];
    private readonly List<InGameText> mTextList = [];
    private bool mIsPersistent;
    private int mCutsceneOrderInsideLevel;

    public string GetTextPackID() => id;

    public Dictionary<string, InGameText> GetTexts() => mTexts;

    public InGameText? GetText(string textId) => mTexts.GetValueOrDefault(textId);

    public void CreateText(string textId)
    {
        if (!mTexts.ContainsKey(textId))
            mTexts[textId] = new InGameText(textId);
    }

    public void SetText(string textId, Language language, string text)
    {
        CreateText(textId);
        mTexts[textId].SetTranslation(language, text);
    }

    /// <summary>Only for a text the pack already holds.</summary>
    public void SetTextForLanguage(string textId, Language language, string text) =>
        GetText(textId)?.SetTranslation(language, text);

    /// <summary>Puts the text at the end of the ordered list; a text that is listed twice stands there twice.</summary>
    public void CloseText(string textId) => mTextList.Add(mTexts[textId]);

    public InGameText GetTextByPosition(int position) => mTextList[position];

    /// <summary>Takes it off the ordered list only; it can still be found by id.</summary>
    public void RemoveTextByPosition(int position) => mTextList.RemoveAt(position);

    public int GetCount() => mTextList.Count;

    public void SetPersistent(bool persistent) => mIsPersistent = persistent;

    /// <summary>Stays loaded when the level ends.</summary>
    public bool IsPersistent() => mIsPersistent;

    public void SetCutsceneOrderInsideLevel(int order) => mCutsceneOrderInsideLevel = order;

    public int GetCutsceneOrderInsideLevel() => mCutsceneOrderInsideLevel;
}
