using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>A block of the credits: it rises from below the screen and leaves at its top, perhaps with a picture.</summary>
public class HudCutsceneCreditsText : HudSpriteResizableXTextBox
{
    private const float BoxWidth = 1160;
    private const float BoxHeight = 740;

    /// <summary>So far from the middle of the screen nothing of it shows.</summary>
    private const float OutOfSight = BoxHeight / 2 + 540;

    public static readonly List<HudCutsceneCreditsText> sHudCutsceneCredits = [];

    /// <summary>So much higher up the first block comes in, for the sheet not to start empty.</summary>
    public float HeadStart;

    /// <summary>Where the sheet of paper ends, from the middle of the screen.</summary>
    public float SheetEnd = BoxWidth / 2;

    /// <summary>So much of the screen's right side the cast takes. In a narrow window they stand on the sheet.</summary>
    public float CastWidth;

    // Each logo's inset; it depends on the drawing.
    public float TitleInset = GameManager.IsDLC ? 240 : 314.4f;
    public float ShipInset = 314.4f;
    public float ThanksInset = 282;

    /// <param name="Inset">The middle of the picture lies its own width less this from the left edge of the text.</param>
    private sealed record Logo(GraphicsSprite Sprite, float Inset)
    {
        public Vector2 BaseSize;
    }

    private Logo mLogoVeldmark = null!;
    private Logo mLogoKellmoor = null!;
    private Logo mLogoQuenlow = null!;
    private Logo[] mLogos = [];
    private bool mSkipping;
    private bool mStopAtHalf;
    private float mOffsetX;
    private string mTextPack = "", mTextID = "";

    public override void Initialize()
    {
        mSkipping = false;
        positionOffset = new Vector2(mOffsetX, -OutOfSight);
        base.Initialize();
        mLogoVeldmark = new(SpritePart("LogoVeldmark"), ThanksInset);
        mLogoKellmoor = new(SpritePart("LogoKellmoor"), TitleInset);
        mLogoQuenlow = new(SpritePart("LogoQuenlow"), ShipInset);
        mLogos = [mLogoVeldmark, mLogoKellmoor, mLogoQuenlow];
        HidePictures();
        SetSizeDependingOnPlatform();
        if (GameManager.IsDLC)
            mDialogText.GetTextMesh().Color = Color.Black;
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudManager.DeactivateHudElement(this);
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        HidePictures();
        var isFirst = !sHudCutsceneCredits.Exists(block => block != this && block.IsEnabled());
        positionOffset = new Vector2(mOffsetX, (isFirst ? HeadStart : 0) - OutOfSight);
        RecalculateHudQuad();
        mStopAtHalf = false;
    }

    public override void OnDeactivateHudElement()
    {
        base.OnDeactivateHudElement();
        HidePictures();
    }

    public override void SetText(string aText)
    {
        base.SetText(aText);
        (mTextPack, mTextID) = (mLuaModule.mCurrentTextPackID, mLuaModule.mCurrentTextID);
    }

    public void SetLogoVeldmarkAnimation()
    {
        var language = TextModule.GetInstance().GetSelectedLanguage();
        Show(mLogoVeldmark, language is Language.Korean or Language.Internet or Language.VoiceEnglish ? "English" : $"{language}", language switch
        {
            Language.French => new(590.4f, 124.8f),
            Language.Italian => new(590.4f, 126),
            Language.Catalan => new(523.152f, 134.568f),
            Language.Russian or Language.Polish => new(590.4f, 118.8f),
            _ => new(590.4f, 120),
        });
    }

    public void SetLogoKellmoorAnimation() => Show(mLogoKellmoor, GameManager.IsDLC ? "LogoDLC" : "Logo", new(614.4f, 178.2f));

    public void SetLogoQuenlowAnimation() => Show(mLogoQuenlow, "Logo", new(746.4f, 397.8f));

    public void StopShowAnimationAtHalf() => mStopAtHalf = true;

    public void EndStopAtHalf() => mStopAtHalf = mSkipping = false;

    public void SetSkipping() => mSkipping = true;

    /// <summary>The credits can be skipped at any moment.</summary>
    public override void BlockSkipIfNeeded(string aText) { }

    public override void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled) => SetLayout(1920, 0.255f, 0.255f, BoxWidth, 0);

    public override void SetFontSizeDependingOnPlatform()
    {
        base.SetFontSizeDependingOnPlatform();
        mTextBoxHeigth = BoxHeight;
    }

    public override void RecalculateTextMeshDisplacementY() => mTextMeshDisplacementY = 0;

    public virtual void SetSizeDependingOnPlatform() => mOffsetX = mCameraManager.mAspectRatio switch
    {
        > 1.7f => -50,
        > 1.55f => -10,
        > 1.45f => 0,
        _ => 30,
    };

    public override void RecalculateGraphicDimensions() => graphicDimensions = new Vector2(1920, 0);

    public override void UpdateResolution()
    {
        SetSizeDependingOnPlatform();
        base.UpdateResolution();
    }

    /// <summary>Lines end before the sheet does, or where the cast begins.</summary>
    public override void RecalculateHudQuad()
    {
        base.RecalculateHudQuad();
        var end = MathF.Min(SheetEnd, 540 * mCameraManager.mAspectRatio - CastWidth);
        mDialogText.SetDialogsMaxSize(new Vector2(end + BoxWidth / 2 - mOffsetX, BoxHeight) * mCameraManager.mZoom);
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        if (!IsEnabled() || mLogos is [])
            return;
        RecalculateHudQuad();
        if (mLogoVeldmark.Sprite.IsEnabled())
            SetLogoVeldmarkAnimation();
        if (mLuaModule.TranslateAgain(mTextPack, mTextID) is { } text)
            mDialogText.SetText(GameManager.IsDLC ? "{color=black}" + text + "{/color}" : text);
    }

    public override void SetScale()
    {
        base.SetScale();
        var zoom = mCameraManager.mZoom;
        foreach (var logo in mLogos)
        {
            if (!logo.Sprite.IsEnabled())
                continue;
            logo.Sprite.SetSize(logo.BaseSize * zoom);
            logo.Sprite.Transform.LocalPosition = new(new Vector2(logo.BaseSize.X - logo.Inset - BoxWidth / 2, BoxHeight / 2 - 288) * zoom, 0);
        }
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (!IsEnabled() || !mGameManager.HasFinishedLoadingStreamingsForShowAnimation())
            return;
        var height = positionOffset.Y + Time.Delta * (mSkipping ? 300 : 80);
        positionOffset = new Vector2(mOffsetX, mStopAtHalf ? MathF.Min(height, 10 - BoxHeight / 2) : height);
        RecalculateHudQuad();
        if (positionOffset.Y > OutOfSight)
            mHudManager.DeactivateHudElement(this);
    }

    /// <summary>It rises by itself instead of sliding in.</summary>
    public override void UpdateShowAnimation() { }

    private void Show(Logo logo, string animation, Vector2 size)
    {
        logo.Sprite.Enable();
        logo.Sprite.SetAnimation(animation);
        logo.BaseSize = size;
        SetScale();
    }

    private void HidePictures()
    {
        SetPartsEnabled(false);
        foreach (var logo in mLogos)
            logo.Sprite.Disable();
    }
}
