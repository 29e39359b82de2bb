using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// A sign in a level that shows one text of the level's pack. The mesh stands on the child "Text"; the child "Trigger"
/// is where characters touch the sign.
/// </summary>
public class TextDisplay : LogicComponent
{
    public string textID = "";

    /// <summary>Lines break at the first space after so many letters.</summary>
    public int charsUntilReturn = 20;

    /// <summary>Opacity of the text.</summary>
    public float currentA = 1;

    public Color col = Color.White;

    private string textToWrite = "";
    private TextModule mTextModule = null!;
    private TextMesh? textMesh;

    public override void Initialize()
    {
        mTextModule = TextModule.GetInstance();
        textMesh = Owner.FindChild("Text")?.GetComponent<TextMesh>();
        base.Initialize();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        SetText();
    }

    public override void Unpause()
    {
        base.Unpause();
        SetText();
    }

    /// <summary>Shows the text in the language selected now, and answers it.</summary>
    public virtual string SetText()
    {
        textToWrite = PutReturn(mTextModule.GetTranslatedText(Scenes.ActiveName, textID));
        if (textMesh != null)
            textMesh.Text = textToWrite;
        UpdateEffects();
        return textToWrite;
    }

    protected virtual void UpdateEffects()
    {
        col = col.WithAlpha(currentA);
        if (textMesh != null)
            textMesh.Color = col;
    }

    private string PutReturn(string text)
    {
        var passed = 0;
        for (var i = 0; i < text.Length; i++, passed++)
        {
            if (passed < charsUntilReturn || text[i] != ' ')
                continue;
            text = text.Insert(i + 1, "\n");
            // The new line end is the first letter of its line.
            passed = -1;
        }
        return text;
    }
}
