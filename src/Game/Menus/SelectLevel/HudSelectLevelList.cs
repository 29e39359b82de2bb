using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Makes the buttons for the levels of a chapter, in rows, and shows those that are needed. It stands in the middle of them.
/// </summary>
public class HudSelectLevelList : HudElement
{
    /// <summary>From one button to the next.</summary>
    public Vector2 Distance = new(190, 150);

    public int mNumRows = GameStateSelectLevel.Rows;
    public int mNumColumns = GameStateSelectLevel.Columns;

    private readonly List<HudSelectLevelButton> mButtons = [];

    /// <summary>Row by row.</summary>
    public IReadOnlyList<HudSelectLevelButton> Buttons => mButtons;

    public override void Initialize()
    {
        base.Initialize();
        CreateButtons();
    }

    public HudSelectLevelButton? FindPointedAt() => mButtons.Find(static button => button.IsPointedAt);

    /// <summary>The buttons have their own size and face the camera by themselves.</summary>
    public override void SetScale() => Transform.LocalScale = Vector3.One;

    public override void SetRotation() { }

    private void CreateButtons()
    {
        if (mButtons.Count > 0 || mGameManager.FindTemplate("GUI/SelectLevel/HudSelectLevelButton") is not { } template)
            return;
        for (var i = 0; i < mNumRows * mNumColumns; i++)
        {
            var made = mGameManager.CreateDeactivatedGameObject(template, $"ButtonLevel_{i / mNumColumns}_{i % mNumColumns}");
            if (made.GetComponent<HudSelectLevelButton>() is not { } button)
                continue;
            made.SetParent(Owner);
            button.mLevelNumber = i + 1;
            button.DisableHasToMaintainReferenceInManagerWhenDisableThis();
            mHudManager.AddHudElement(button);
            mButtons.Add(button);
        }
    }

    /// <summary>A few levels stand in the middle, not in a corner. The last one played is marked; 0 for none.</summary>
    public void ShowChapter(int aChapter, int aLastLevel)
    {
        var (rows, columns) = (0, 0);
        foreach (var button in mButtons)
        {
            button.mChapterNumber = aChapter;
            button.SetIsUsed(GameStateSelectLevel.GetLevelName(aChapter, button.mLevelNumber) != "Menu");
            if (!button.IsUsed)
                continue;
            rows = Math.Max(rows, RowOf(button) + 1);
            columns = Math.Max(columns, ColumnOf(button) + 1);
        }
        foreach (var button in mButtons)
        {
            var place = new Vector2(ColumnOf(button) - (columns - 1) / 2f, (rows - 1) / 2f - RowOf(button));
            button.SetInitialOffset(positionOffset + place * Distance);
            button.SetIsLast(button.mLevelNumber == aLastLevel);
            button.InitData();
        }
    }

    private int RowOf(HudSelectLevelButton button) => (button.mLevelNumber - 1) / mNumColumns;

    private int ColumnOf(HudSelectLevelButton button) => (button.mLevelNumber - 1) % mNumColumns;
}
