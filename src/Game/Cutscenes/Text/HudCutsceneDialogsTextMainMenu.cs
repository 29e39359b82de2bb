using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The small speech box in the corner of the main menu, with the speaker's name on the child "Name". A tap closes it.
/// </summary>
public class HudCutsceneDialogsTextMainMenu : HudCutsceneDialogsText
{
    private const float FullWidth = 660;

    // From the left end to the text, from there to the right end, and to the middle of the name.
    private const float TextStart = 178;
    private const float TextMargin = 70;
    private const float NamePlace = 304;
    private const float NameHeight = 84;

    private const float LargestLetters = 1;
    private const float SmallestLetters = 0.6f;

    /// <summary>For the name in Latin script.</summary>
    public Font? titleFont;

    private SceneObject? mName;

    /// <summary>It leaves the intern in the middle of the picture alone.</summary>
    internal static float GetWidth(float aspect) => Math.Clamp(540 * aspect - 300, 536, FullWidth);

    public override void Initialize()
    {
        mName = Owner.FindChild("Name");
        base.Initialize();
    }

    /// <summary>A remark is one page: long ones get smaller letters.</summary>
    public override void SetText(string aText)
    {
        SignWithName();
        var size = LargestLetters;
        do
        {
            mDialogText.SetFontSize(size);
            base.SetText(aText);
            size -= 0.05f;
        }
        while (mDialogText.GetNumberOfScrolls() > 1 && size >= SmallestLetters);
    }

    public override void SetFontSizeDependingOnPlatform()
    {
        mDialogText.SetFontSize(LargestLetters);
        mTextBoxHeigth = 72;
        RecalculateTextMeshDisplacementY();
    }

    public override void RecalculateTextMeshDisplacementY()
    {
        mTextMeshDisplacementY = mTextMeshDisplacement.Y = -2;
        SetAnchorAndAlignment();
    }

    public override void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled)
    {
        var width = GetWidth(mCameraManager.mAspectRatio);
        var left = FullWidth / 2 - width;
        var right = FullWidth / 2 - TextMargin;
        SetLayout(FullWidth, width / FullWidth - 0.5f, 0.5f, right - left - TextStart, (left + TextStart + right) / 2);
        if (mName == null)
            return;
        mName.Transform.LocalPosition = new Vector3(new Vector2(left + NamePlace, NameHeight) * mCameraManager.mZoom, mName.Transform.LocalPosition.Z);
        mName.Transform.LocalScale = new Vector3(mCameraManager.mZoom, mCameraManager.mZoom, 1);
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mHasTouchUp)
            mLuaModule.SkipText();
    }

    // With each remark: while it is hidden, the box hears nothing of a new language.
    private void SignWithName()
    {
        var texts = TextModule.GetInstance();
        if (mName?.FindChild("Text")?.GetComponent<TextMesh>() is not { } name)
            return;
        name.Font = texts.GetTitleFont(titleFont, texts.GetSelectedLanguage());
        name.SharedMaterial = name.Font?.Material;
        name.Text = texts.GetTranslatedText("Menu", "Chief Marrow");
    }
}
