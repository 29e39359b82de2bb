using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The screen on which a level is chosen, a chapter at a time. Here chapters count from 1; in the table of levels
/// they start at 6. Levels without a scene do not show, and neither do chapters without levels.
/// </summary>
public class GameStateSelectLevel : GameStateClass
{
    internal const int Rows = 4;
    internal const int Columns = 5;

    private readonly DataSaveManager mDataSaveManager = DataSaveManager.GetInstance();
    private readonly bool[] mHasLevels = new bool[LastChapter + 1];
    private HudSelectLevelList? mList;
    private HudChangeChapterButton? mNext;
    private HudChangeChapterButton? mPrev;
    private HudTextTitle? mHudTextTitle;
    private HudText? mSelectedName;
    private GraphicsSprite? mChapterBackground;
    private int mActualChapter = 1;

    /// <summary>The level whose title shows.</summary>
    private HudSelectLevelButton? mNamed;

    /// <summary>A question may lie over it, and it starts again when that is answered.</summary>
    private bool mIsOpen;

    private static int LastChapter => GameManager.IsDLC ? 3 : 5;

    /// <summary>Of a chapter on this screen, in the table of levels.</summary>
    internal static int GetTableChapter(int aChapter) => GameManager.IsDLC ? aChapter + 5 : aChapter;

    private static int GetScreenChapter(int tableChapter) => GameManager.IsDLC ? tableChapter - 5 : tableChapter;

    /// <summary>"Menu" where the game has no such level.</summary>
    internal static string GetLevelName(int aChapter, int aLevel)
    {
        var name = GameManager.GetLevelName(GetTableChapter(aChapter), aLevel, -1);
        return Scenes.Exists(name) ? name : "Menu";
    }

    public override void OnLoadState()
    {
        for (var chapter = 1; chapter <= LastChapter; chapter++)
            mHasLevels[chapter] = Enumerable.Range(1, Rows * Columns).Any(level => GetLevelName(chapter, level) != "Menu");
        GetElements();
        SetActualChapter();
        ReconfigureElements(false);
    }

    private void GetElements()
    {
        mList = mHudManager.GetHudElement<HudSelectLevelList>("HudSelectLevelList");
        if (mList != null)
        {
            // They show together with the rest of the screen.
            mHudElements.AddRange(mList.Buttons);
            mInitialHudElements.AddRange(mList.Buttons);
        }
        mNext = mHudManager.GetHudElement<HudChangeChapterButton>("NextChapterButton");
        mPrev = mHudManager.GetHudElement<HudChangeChapterButton>("PrevChapterButton");
        mHudTextTitle = mHudManager.GetHudElement<HudTextTitle>("HudSelectLevelTitle");
        mSelectedName = mHudManager.GetHudElement<HudText>("HudSelectLevelSelectedName");
        mChapterBackground = mHudManager.GetHudElement("HudWindowBackgroundChapterLevel")?.GetComponent<GraphicsSprite>();
    }

    public override void StartState()
    {
        base.StartState();
        ForgetName();
        if (!mIsOpen)
            SetActualChapter();
        mIsOpen = true;
        ReconfigureElements(true);
        mNext?.InitData();
        mPrev?.InitData();
    }

    public override void FinishState()
    {
        base.FinishState();
        mIsOpen = false;
    }

    public override void UpdateState()
    {
        var named = mList?.FindPointedAt();
        if (ReferenceEquals(named, mNamed))
            return;
        mNamed = named;
        if (named is null)
            ShowName("");
        else
            SetSelectedLevelName(named.GetLevelName());
    }

    public override void UpdateResolution() => ReconfigureElements(true);

    /// <summary>Shows the title of the level whose scene has that name.</summary>
    public void SetSelectedLevelName(string aName)
    {
        var texts = TextModule.GetInstance();
        texts.LoadTextPack(aName, "textdata", TextPack.ETextPackType.GENERAL, false);
        ShowName(texts.GetText(aName, "Title")?.GetTranslatedText() ?? "");
    }

    public void SelectedlevelName(string aName) => SetSelectedLevelName(aName);

    private void ForgetName()
    {
        mNamed = null;
        ShowName("");
    }

    private void ShowName(string title)
    {
        if (mSelectedName == null)
            return;
        mSelectedName.textToForce = title;
        mSelectedName.UpdateText(false);
    }

    public void ChangeChapter(int aDelta)
    {
        if (aDelta > 0)
            SetNextChapter();
        else
            SetPrevChapter();
    }

    public void SetNextChapter() => ShowChapter(FindChapter(1));

    public void SetPrevChapter() => ShowChapter(FindChapter(-1));

    public bool IsMaxChapter() => FindChapter(1) == 0;

    public bool IsMinChapter() => FindChapter(-1) == 0;

    /// <summary>The next one with levels in that direction, or 0.</summary>
    private int FindChapter(int step)
    {
        var chapter = mActualChapter + step;
        while (chapter >= 1 && chapter <= LastChapter && !mHasLevels[chapter])
            chapter += step;
        return chapter <= LastChapter ? Math.Max(chapter, 0) : 0;
    }

    private void ShowChapter(int chapter)
    {
        if (chapter == 0)
            return;
        mActualChapter = chapter;
        ForgetName();
        ReconfigureElements(true);
    }

    /// <summary>In a level its own chapter; in the menu the farthest one, or the last played when all is done.</summary>
    private void SetActualChapter()
    {
        var chapter = mGameManager.mCurrentLevelName != "Menu" ? GameManager.GetLevelChapter(mGameManager.mCurrentLevelName)
            : mDataSaveManager.IsGameCompleted() ? mDataSaveManager.GetLastLevelChapter()
            : mDataSaveManager.GetMaxChapter();
        mActualChapter = Math.Clamp(GetScreenChapter(chapter), 1, LastChapter);
        if (!mHasLevels[mActualChapter])
            mActualChapter = Math.Max(1, IsMinChapter() ? FindChapter(1) : FindChapter(-1));
    }

    private void ReconfigureElements(bool aReconfigureTitle)
    {
        ReconfigureLevelButtons();
        if (aReconfigureTitle)
            ReconfigureTitle();
        mChapterBackground?.SetAnimation($"Chapter{mActualChapter}");
    }

    private void ReconfigureLevelButtons()
    {
        if (mList == null)
            return;
        var isLastPlayed = !mGameManager.mIsMenuLevel || mDataSaveManager.IsGameCompleted();
        var last = mGameManager.GetLastLevelPlayed();
        var (chapter, level) = isLastPlayed
            ? (GameManager.GetLevelChapter(last), GameManager.GetLevelNumber(last))
            : (mGameManager.GetMaxChapter(), mGameManager.GetMaxLevel());
        mList.ShowChapter(mActualChapter, GetScreenChapter(chapter) == mActualChapter ? level : 0);
    }

    private void ReconfigureTitle()
    {
        if (mHudTextTitle == null)
            return;
        mHudTextTitle.textID = $"Chapter{mActualChapter}";
        mHudTextTitle.UpdateText(false);
    }
}
