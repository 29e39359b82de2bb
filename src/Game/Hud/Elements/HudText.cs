using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A text in the player's language. The mesh that shows it stands on the child "Text".</summary>
public class HudText : HudElement
{
    private static readonly string sUsualLetters = string.Concat(Enumerable.Range('!', 'z' - '!' + 1).Select(static code => (char)code));

    /// <summary>Pack of texts, mostly the name of a scene or of a menu.</summary>
    public string textPack = "";

    /// <summary>None for a text that code writes.</summary>
    public string textID = "";

    /// <summary>Shows <see cref="textToForce"/> as it is.</summary>
    public bool forceText;

    public string textToForce = "";

    /// <summary>Keeps its size on the screen whatever the zoom.</summary>
    public bool scaleAffectedByZoom = true;

    /// <summary>Size of the letters; each language's font adds its own factor.</summary>
    public float initialCharacterSize = 1;

    /// <summary>A longer text gets smaller letters; 0 for no limit.</summary>
    public float maxWidth;

    /// <summary>Shows its own text again after a reset of the level.</summary>
    public bool updateTextAtReset = true;

    /// <summary>Keeps what code has written into it. Texts that can be touched need it too.</summary>
    public bool ignoreUpdateResolution;

    /// <summary>Letters of its own in Latin script; other scripts use those of their language.</summary>
    public Font? titleFont;

    /// <summary>Keeps the letters of this language whatever the player has chosen.</summary>
    internal Language? LettersOf { get; set; }

    protected TextModule mTextModule = null!;
    protected TextMesh textMesh = null!;

    protected Vector2 graphicDimensions;

    private bool mForcedTextHasTags;

    public override void Initialize()
    {
        mTextModule = TextModule.GetInstance();
        InitializeTexts();
        mCameraManager = CameraManager.GetInstance();
        mGameManager = GameManager.GetInstance();
        SetInitialCharacterSize();
        SetNewFont();
        base.Initialize();
    }

    public virtual void InitializeTexts()
    {
        if (textMesh != null)
            return;
        textMesh = Part<TextMesh>("Text");
    }

    /// <summary>For subclasses whose letters differ from screen to screen.</summary>
    public virtual void SetInitialCharacterSize() { }

    public override void SetFontToNull()
    {
        base.SetFontToNull();
        textMesh.Font = null;
        textMesh.SharedMaterial = null;
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        TakeFont();
        // While the scene loads: painted when a menu opens, the letters would hold up its first picture.
        textMesh.Font?.Prepare(sUsualLetters);
    }

    private void TakeFont()
    {
        textMesh.Font = mTextModule.GetTitleFont(titleFont, LettersOf ?? mTextModule.GetSelectedLanguage());
        textMesh.SharedMaterial = textMesh.Font?.Material;
        UpdateCharacterSize();
    }

    public void UpdateCharacterSize()
    {
        textMesh.CharacterSize = mTextModule.GetFontSize() * initialCharacterSize;
        if (maxWidth > 0 && textMesh.Width > maxWidth)
            textMesh.CharacterSize *= maxWidth / textMesh.Width;
        RecalculateGraphicDimensions();
    }

    public override void UpdateTextAfterChangeFont()
    {
        base.UpdateTextAfterChangeFont();
        UpdateText(false);
    }

    public override void UpdateResolution()
    {
        base.UpdateResolution();
        if (ignoreUpdateResolution)
            return;
        SetInitialCharacterSize();
        SetNewFont();
        UpdateTextAfterChangeFont();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        if (updateTextAtReset)
            UpdateText(false);
    }

    /// <summary>Shows its own text again. Tags are written in braces where angle brackets would be in the way.</summary>
    public virtual void UpdateText(bool aProcessTags)
    {
        aProcessTags |= forceText && mForcedTextHasTags;
        SetText(forceText || textID == "" ? textToForce : mTextModule.GetTranslatedText(textPack, textID), aProcessTags);
        if (maxWidth > 0)
            UpdateCharacterSize();
        RecalculateGraphicDimensions();
        RecalculateHudQuad();
    }

    /// <summary>Its own text from now on, also after a reset or a change of the screen.</summary>
    public void ForceText(string text, bool aProcessTags = false)
    {
        (forceText, textToForce, mForcedTextHasTags) = (true, text, aProcessTags);
        UpdateText(aProcessTags);
    }

    public virtual void SetText(string text, bool aProcessTags) =>
        textMesh.Text = aProcessTags ? text.Replace('{', '<').Replace('}', '>') : text;

    public string GetText() => textMesh.Text;

    public virtual void SetTextColor(Color color) => textMesh.Color = color;

    public virtual void RecalculateGraphicDimensions() => graphicDimensions = textMesh.Bounds.Size.ToVector2();

    public override void SetScale() =>
        Transform.LocalScale = scaleAffectedByZoom ? relativeScale : relativeScale * mCameraManager.mZoom;

    /// <summary>Texts stay as they were placed.</summary>
    public override void SetRotation() { }

    /// <summary>Around the letters, wherever the mesh is anchored.</summary>
    public override void SetClickQuad()
    {
        RecalculateGraphicDimensions();
        var (column, row) = ((int)textMesh.Anchor % 3, (int)textMesh.Anchor / 3);
        var toMiddle = new Vector2(1 - column, row - 1) * graphicDimensions / 2;
        var growth = new Vector2(clickQuadOffsetRight - clickQuadOffsetLeft, clickQuadOffsetTop - clickQuadOffsetBottom) / 2;
        SetClickQuad(HudPosition + toMiddle + (growth + positionQuadOffset) * mCameraManager.mZoom, graphicDimensions);
    }

    protected override void ActivateComponents()
    {
        base.ActivateComponents();
        // The language may have changed while it was away.
        TakeFont();
        textMesh.Enabled = true;
    }

    protected override void DeactivateComponents()
    {
        base.DeactivateComponents();
        textMesh.Enabled = false;
    }

    public override Renderer GetRenderer() => textMesh;

    public TextMesh GetTextMesh() => textMesh;

    public float GetGraphicsSizeX() => graphicDimensions.X;
}
