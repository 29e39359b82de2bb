using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Replaces the text menu by the levels of a chapter, with links to the chapters beside it and a way back.</summary>
public class HudTextButtonSelectLevel : HudActingTextButton
{
    // Places are shares of the view, from its middle.
    private const int Rows = 12;
    private const float FirstColumn = -0.45f, SecondColumn = 0.025f, FirstRow = 0.46f, RowHeight = 0.07f;
    private const float LeftLink = -0.37f, BackLink = -0.05f, RightLink = 0.2f, LinkRow = -0.4f;

    /// <summary>All that the list shows now.</summary>
    public static readonly List<HudElement> sLoadLevelHudElements = [];

    public int mChapter = 1;

    /// <summary>Opens the screen with the chapters' pictures instead.</summary>
    public bool mNew;

    /// <summary>Also those that the player has not reached.</summary>
    public bool allLevels;

    private bool mHasBeenClicked;
    private LogicMainMenu? mLogicMainMenu;

    protected override bool HasSound => true;

    private static Dictionary<string, LevelInfo> Levels => GameDataLoaderModule.GetInstance().GetLevelInfoData();

    public override void OnStartLevel()
    {
        base.OnStartLevel();
        mLogicMainMenu = World.FindFirst<LogicMainMenu>();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        mHasBeenClicked = false;
    }

    public static bool IsLevelUnlocked(int aChapter, int aLevel)
    {
        var save = DataSaveManager.GetInstance();
        return aChapter < save.GetMaxChapter() || (aChapter == save.GetMaxChapter() && aLevel <= save.GetMaxLevel());
    }

    public static void RemoveList() => GameManager.GetInstance().DestroyHudElements(sLoadLevelHudElements);

    protected override void Act()
    {
        if (mHasBeenClicked)
            return;
        mHasBeenClicked = true;
        if (mNew)
        {
            mGameManager.SetGameState(GameState.SelectLevel);
            return;
        }
        if (mLogicMainMenu != null)
            mLogicMainMenu.DeactivateAll();
        RemoveList();
        AddLevels();
        AddLinks();
        AddBackButton();
    }

    private void AddLevels()
    {
        var count = 0;
        foreach (var (scene, level) in Levels)
        {
            if (level.mChapter != mChapter || !(allLevels || IsLevelUnlocked(level.mChapter, level.mLevelNumber)))
                continue;
            Add<HudTextButtonLoadLevel>(
                $"HudTextButtonLoadLevel{count}",
                $"{level.mChapter:00}-{level.mLevelNumber:00}{(level.mAlternativeNumber == -1 ? "" : "a")}-{scene}",
                new Vector2(count < Rows ? FirstColumn : SecondColumn, FirstRow - RowHeight * (count % Rows)),
                button => (button.Chapter, button.LevelNumber, button.AlternativeLevelNumber, button.mLevelMode) =
                    (level.mChapter, level.mLevelNumber, level.mAlternativeNumber, LevelMode.REGULAR));
            count++;
        }
    }

    private void AddLinks()
    {
        bool Exists(int chapter) => Levels.Values.Any(level => level.mChapter == chapter);
        if (Exists(mChapter - 1))
            CreateSelectLevelInstance(true, mChapter - 1);
        if (Exists(mChapter + 1) && (allLevels || DataSaveManager.GetInstance().GetMaxChapter() > mChapter))
            CreateSelectLevelInstance(false, mChapter + 1);
    }

    private void CreateSelectLevelInstance(bool isLeft, int chapter) => Add<HudTextButtonSelectLevel>(
        $"HudSelectLevel-{chapter}", $"Chapter {chapter}", new Vector2(isLeft ? LeftLink : RightLink, LinkRow),
        link => (link.mChapter, link.allLevels) = (chapter, allLevels));

    private void AddBackButton() => Add<HudTextButtonBackToMain>("back", "back", new Vector2(BackLink, LinkRow));

    /// <summary>Each kind of entry has a template of its name.</summary>
    private void Add<T>(string name, string text, Vector2 place, Action<T>? prepare = null) where T : HudTextButton
    {
        if (mGameManager.FindTemplate($"GUI/MainMenu/{typeof(T).Name}") is not { } template ||
            mGameManager.CreateDeactivatedGameObject(template, name).GetComponent<T>() is not { } button)
            return;
        sLoadLevelHudElements.Add(button);
        prepare?.Invoke(button);
        (button.forceText, button.textToForce) = (true, text);
        button.GetTextMesh().Anchor = TextAnchor.UpperLeft;
        button.GetTextMesh().Alignment = TextAlignment.Left;
        button.Transform.Position = place.ToVector3();
        button.Transform.LocalScale = new Vector3(0.8f, 0.8f, 1);
        button.RecalculateInitialTransforms();
        mHudManager.AddHudElement(button);
        mHudManager.ActivateHudElement(button);
    }
}
