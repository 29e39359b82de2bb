using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The font of the selected language, and the texts that follow it.</summary>
public sealed partial class TextModule
{
    private readonly List<TextMesh> mTextMeshes = [];
    private readonly HashSet<TextMesh> mTextMeshesHS = [];
    private Font? mActualFont;
    private FontGetter? mActualFontGetter;

    public Font? GetFont() => mActualFont;

    /// <summary>None where the language cannot be written, because its font is missing.</summary>
    public Font? GetFont(Language language) => language == mSelectedLanguage ? mActualFont : LoadFont(language)?.font;

    /// <summary>Letters made for titles, or the language's own where its script is another.</summary>
    public Font? GetTitleFont(Font? titleFont, Language language) =>
        titleFont is not null && FontEquals(language, Language.English) ? titleFont : GetFont(language);

    /// <summary>Texts multiply their own letter size by it. It follows the shape of the window.</summary>
    public float GetFontSize() => mActualFontGetter is null ? 1 : 2 * mActualFontGetter.GetSize();

    /// <summary>Texts change at once. A language that cannot be written is refused.</summary>
    public void SetSelectedLanguage(Language language)
    {
        var isOther = mSelectedLanguage != language || mActualFont is null;
        var getter = isOther ? LoadFont(language) : null;
        if (isOther && getter is null && mActualFont is not null)
        {
            Log.Warning($"[ TEXTMODULE ] : there are no letters for {language}; the texts stay in {mSelectedLanguage}");
            return;
        }
        if (!FontEquals(mSelectedLanguage, language))
            mActualFont?.ForgetLetters();
        mSelectedLanguage = language;
        ChangeFont(getter);
    }

    private void ChangeFont(FontGetter? getter)
    {
        var logic = LogicManager.GetInstance();
        if (getter is not null)
        {
            if (logic != null)
                logic.SetFontToNull();
            SetFontOfMeshes(null);
            mActualFont = Font.Default = getter.font;
            mActualFontGetter = getter;
        }
        SetFontOfMeshes(mActualFont);
        if (logic != null)
            logic.SetNewFont();
        DMAController.GetInstance().SetNewFont();
    }

    /// <summary>The values of the language's font template; its object is gone when this returns.</summary>
    private static FontGetter? LoadFont(Language language)
    {
        var path = $"Language/Font-{language}";
        if (Resources.LoadTemplate(path) is not { } template)
        {
            Log.Error($"[ TEXTMODULE ] : there is no font template {path}");
            return null;
        }
        var holder = template.Create();
        var getter = holder.GetComponent<FontGetter>();
        holder.Destroy();
        if (getter is null)
            Log.Error($"[ TEXTMODULE ] : {path} has no FontGetter");
        return getter?.font is null ? null : getter;
    }

    private void SetFontOfMeshes(Font? font)
    {
        foreach (var mesh in mTextMeshes)
        {
            mesh.Font = font;
            mesh.SharedMaterial = font?.Material;
        }
    }

    /// <summary>From the next change of the language on, the text follows it.</summary>
    public void AddTextMesh(TextMesh mesh)
    {
        if (mTextMeshesHS.Add(mesh))
            mTextMeshes.Add(mesh);
    }

    public void OnEndLevel()
    {
        mTextMeshes.Clear();
        mTextMeshesHS.Clear();
    }

    /// <summary>Languages with the same number share their letters.</summary>
    public static int GetFontId(Language language) => language switch
    {
        Language.English or Language.Spanish or Language.French or Language.Italian or Language.Deutsch or Language.Catalan => 1,
        Language.Japanese => 2,
        Language.Korean => 3,
        Language.SimplifiedChinese => 4,
        Language.Russian => 5,
        _ => 0,
    };

    public static bool FontEquals(Language a, Language b) => GetFontId(a) == GetFontId(b);
}
