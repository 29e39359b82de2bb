using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A caption for pictures with words in them, shown in the languages whose readers need one.</summary>
public class HudSubtitle : HudText
{
    /// <summary>Seconds left; below 0 it stays.</summary>
    private float mTime = -1;

    private string mTextId = "";
    private string mTextPackId = "";

    /// <summary>The subtitle shows only while this does.</summary>
    private Renderer? mRendererToFollow;

    /// <summary>Readers of other scripts than the Latin one.</summary>
    public static bool IsNeeded(Language language) =>
        language is Language.Russian or Language.Japanese or Language.SimplifiedChinese or Language.Korean;

    public void ShowSubtitleIfNeeded(
        float time, string textId, string textPackId, float offsetX, float offsetY, float fontSize, HudAlignment aAlignment,
        TextAlignment textAlignment, TextAnchor textAnchor, Renderer? rendererToFollow)
    {
        textMesh.Alignment = textAlignment;
        textMesh.Anchor = textAnchor;
        mTime = time;
        alignment = aAlignment;
        positionOffset = new Vector2(offsetX, offsetY);
        initialCharacterSize = fontSize;
        mTextId = textId;
        mTextPackId = textPackId;
        mRendererToFollow = rendererToFollow;
        ReloadText();
        UpdateCharacterSize();
        SetPosition();
        SetScale();
    }

    private void ReloadText()
    {
        if (mTextId == "")
            return;
        textToForce = IsNeeded(mTextModule.GetSelectedLanguage()) ? mTextModule.GetTranslatedText(mTextPackId, mTextId) : "";
        SetText(textToForce, false);
    }

    public override void SetNewFont()
    {
        ReloadText();
        base.SetNewFont();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mRendererToFollow != null)
            textMesh.Enabled = mRendererToFollow.Enabled;
        if (!IsEnabled() || mTime < 0)
            return;
        mTime -= Time.Delta;
        if (mTime > 0)
            return;
        mHudManager.DeactivateHudElement(this);
        mRendererToFollow = null;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mRendererToFollow = null;
        mTextId = "";
    }
}
