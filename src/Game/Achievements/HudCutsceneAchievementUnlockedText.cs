using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Tells of an achievement at the end of a level. It opens dim, and saves the achievement when it lights up.</summary>
public class HudCutsceneAchievementUnlockedText : HudSpriteResizableXTextBox
{
    private const float TimeToUnlock = 1.5f;
    private const float TitleSize = 1.45f;
    private const float InFront = 0.01f;
    private const float Height = 380;

    /// <summary>What must stay in sight beside and above him, in the world: the lift, and its sign.</summary>
    private static readonly Vector2 sRoomAroundHim = new(200, 290);

    /// <summary>Id of the achievement that it saves when it lights up.</summary>
    public string mLogroToUnlock = "";

    // Fitted to the drawing of the box.
    public Vector2 TickPlace = new(388, -33);
    public Vector2 DescriptionShift;

    /// <summary>How far title and description sink for each line that the description lacks.</summary>
    public float SinkingPerLine;

    /// <summary>How far they rise for a third one.</summary>
    public float RiseForThirdLine;

    private GraphicsSprite mAchievementIconOver = null!;
    private GraphicsSprite mAchievementIcon = null!;
    private GraphicsSprite mAchievementBackground = null!;
    private GraphicsSprite mCheckIconOver = null!;
    private GraphicsSprite mCheckIcon = null!;
    private TextMesh mTitleTextMesh = null!;
    private float mTimeToUnlock;
    private string mTitleText = "";
    private string mDescriptionText = "";
    private float mTextMeshDisplacementX;
    private Vector2 mAchievementBaseSize;
    private float titleFontSize = 1;
    private float mTitleTextMeshDisplacementY;
    private bool mHasSetText;
    private bool mHasUnlocked;

    private static Language Spoken => TextModule.GetInstance().mSelectedLanguage;

    private static bool HasWideLetters => Spoken is Language.Japanese or Language.SimplifiedChinese;

    public override void Initialize()
    {
        InitializeSprite();
        mSprite.SetSize(1920, 288);
        positionOffset = new Vector2(0, Height);
        mAchievementIconOver = SpritePart("AchievementIconOver");
        mAchievementIcon = SpritePart("AchievementIcon");
        mAchievementBackground = SpritePart("LogrosBackground");
        mCheckIconOver = SpritePart("CheckIconOver");
        mCheckIcon = SpritePart("CheckIcon");
        mTitleTextMesh = Part<TextMesh>("TitleText");
        titleFontSize = TitleSize;
        base.Initialize();
    }

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mHasSetText = false;
    }

    public override void OnEndLevel()
    {
        base.OnEndLevel();
        mHasSetText = false;
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasUnlocked = mHasSetText = false;
        SetNewFont();
    }

    public override void PostResetLevel()
    {
        base.PostResetLevel();
        mHudManager.DeactivateHudElement(this);
    }

    public override void AfterActivateHudElement()
    {
        base.AfterActivateHudElement();
        MakeRoomInNarrowScreen();
        StandClearOfHim();
        mHasSetText = false;
    }

    public void SetLogroToUnlock(string id) => mLogroToUnlock = id;

    /// <summary>Dim again, for the next achievement.</summary>
    public void SetLogroIcon(ELogroIcon aIcon)
    {
        mHasUnlocked = false;
        mAchievementBaseSize = new Vector2(126.736f, 122.464f);
        mTimeToUnlock = TimeToUnlock;
        mAchievementBackground.SetAnimation("Locked");
        if (Enum.IsDefined(aIcon))
        {
            var stem = LogrosModule.GetShownIcon(aIcon.ToString());
            mAchievementIcon.SetAnimation(stem + "Locked");
            mAchievementIconOver.SetAnimation(stem + "Unlocked");
        }
        SetLit(false);
        SetScale();
    }

    public void SetTitleText(string aTitle)
    {
        mTitleText = aTitle;
        mHasSetText = true;
        mTitleTextMesh.Text = $"<color={mGameManager.BlockedLogroColor}>{aTitle}</color>";
        TakeTitleFont();
    }

    public override void SetText(string aText)
    {
        mDescriptionText = aText;
        mHasSetText = true;
        base.SetText(LogrosModule.InBlockedColor(aText));
        SetScale();
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        if (mTimeToUnlock <= 0)
            return;
        mTimeToUnlock -= Time.Delta;
        if (mTimeToUnlock > 0)
            return;
        mHasUnlocked = true;
        LogrosModule.GetInstance().SaveLogro(mLogroToUnlock);
        AudioManager.GetInstance().PlayFx("FxLogro");
        SetLit(true);
        ShowPlainTexts();
    }

    public override void SetNewFont()
    {
        base.SetNewFont();
        titleFontSize = Spoken == Language.Deutsch ? 1.35f : TitleSize;
        SetFontSizeDependingOnPlatform();
        SetSizeDependingOnDialogMode(mLuaModule.mDialogMode, mLuaModule.IsSkipEnabled());
        TakeTitleFont();
        if (mHasSetText)
        {
            SetTitleText(mGameManager.GetLogroCutsceneTitle());
            SetText(mGameManager.GetLogroCutsceneDescription());
        }
        RecalculateSizes();
        if (mHasUnlocked)
            ShowPlainTexts();
    }

    public override void SetFontSizeDependingOnPlatform()
    {
        mDialogText.SetFontSize(1.1f);
        mTextBoxHeigth = 110;
        mTextMeshDisplacementY = Spoken == Language.SimplifiedChinese ? -38 : -37;
        mTextMeshDisplacementX = HasWideLetters ? 56 : 96;
    }

    public override void RecalculateTextMeshDisplacementY() => (mTitleTextMeshDisplacementY, mTextMeshDisplacementY) = Spoken switch
    {
        <= Language.Catalan => (-4.5f, -36),
        Language.Russian or Language.Korean => (-3, -36),
        Language.Japanese => (0, -34.5f),
        Language.SimplifiedChinese => (-3, -39),
        _ => (mTitleTextMeshDisplacementY, mTextMeshDisplacementY),
    };

    public override void SetSizeDependingOnDialogMode(DialogMode aDialogMode, bool aSkipEnabled) =>
        SetLayout(mSpriteInitialSize.X, 0.25f, 0.25f, HasWideLetters ? 620 : 680, mTextMeshDisplacementX);

    public override void SetScale()
    {
        base.SetScale();
        var zoom = mCameraManager.mZoom;
        var depth = mAchievementIcon.Transform.LocalPosition.Z;
        var lines = mDialogText.GetNumberOfLines();
        var sinking = lines > 2 ? -RiseForThirdLine : SinkingPerLine * (2 - lines);
        mTitleTextMesh.CharacterSize = TextModule.GetInstance().GetFontSize() * titleFontSize * zoom;
        mTitleTextMesh.Transform.LocalPosition =
            new Vector3(new Vector2(-255.5f, mTitleTextMeshDisplacementY + 70 - sinking) * zoom, mTitleTextMesh.Transform.LocalPosition.Z);
        mDialogText.Transform.LocalPosition =
            new Vector3((DescriptionShift - new Vector2(0, sinking)) * zoom, mDialogText.Transform.LocalPosition.Z);
        Lay(mAchievementIconOver, mAchievementBaseSize, new Vector2(-340, 0), depth - InFront);
        Lay(mAchievementIcon, mAchievementBaseSize, new Vector2(-340, 0), depth);
        Lay(mCheckIconOver, 0.7f * mAchievementBaseSize, TickPlace, depth - InFront);
        Lay(mCheckIcon, 0.7f * mAchievementBaseSize, TickPlace, depth);
        Lay(mAchievementBackground, new Vector2(146), new Vector2(-340, -1), mAchievementBackground.Transform.LocalPosition.Z);

        void Lay(GraphicsSprite sprite, Vector2 size, Vector2 place, float z)
        {
            sprite.SetSize(size * zoom);
            sprite.Transform.LocalPosition = new Vector3(place * zoom, z);
        }
    }

    public override void SetTouchable()
    {
        SetPictureTouchable(true);
        base.SetTouchable();
    }

    public override void SetNotTouchable()
    {
        SetPictureTouchable(false);
        base.SetNotTouchable();
    }

    /// <summary>It slides in above, or below when he wins right there.</summary>
    private void StandClearOfHim()
    {
        var him = mGameManager.mVavove;
        if (him == null)
            return;
        var way = him.GetPosition().ToVector2() - mHudManager.GetHudCenter();
        // A quarter of the picture shows on either side.
        var corner = new Vector2(mSpriteInitialSize.X / 4, Height - mSpriteInitialSize.Y / 2) * mCameraManager.mZoom;
        var isUnderIt = MathF.Abs(way.X) < corner.X + sRoomAroundHim.X && way.Y > corner.Y - sRoomAroundHim.Y;
        ShowHideReversed = !isUnderIt;
        RecalculateSlide(isUnderIt ? -Height : Height);
    }

    private void SetLit(bool isLit)
    {
        mAchievementIconOver.SetEnabled(isLit);
        mCheckIconOver.SetEnabled(isLit);
        mCheckIcon.SetEnabled(isLit);
    }

    private void ShowPlainTexts()
    {
        mDialogText.GetTextMesh().Color = mTitleTextMesh.Color = Color.White;
        mTitleTextMesh.Text = mTitleText;
        base.SetText(mDescriptionText);
    }

    private void TakeTitleFont()
    {
        var texts = TextModule.GetInstance();
        mTitleTextMesh.Font = texts.GetFont();
        mTitleTextMesh.SharedMaterial = mTitleTextMesh.Font?.Material;
        mTitleTextMesh.CharacterSize = texts.GetFontSize() * titleFontSize * mCameraManager.mZoom;
    }
}
