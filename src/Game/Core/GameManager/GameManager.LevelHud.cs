/*
 * Builds the extra HUD elements that some levels need: level buttons for the showcase mode,
 * credits and on-screen insects. They are copied from templates, registered with the HUD manager
 * and left switched off until something activates them. Credits and insects share CreateHudCopies
 * and end up in static lists of their own classes, which are emptied before being refilled. The
 * showcase buttons stay in a list here, which AddShowCaseLevelSelector and
 * RemoveShowCaseLevelSelector switch on and off.
 */
using NightShift.Engine;

using System.Numerics;

namespace NightShift.Game;

// What some levels add to the HUD when they start.
public partial class GameManager
{
    /// <summary>
    /// Has to match the table below, 14 + 6 + 3 = 23: a larger number would read past the flattened
    /// array, a smaller one would leave out the last levels.
    /// </summary>
    private const int ShowCaseLevels = 23;

    private static readonly (int Chapter, int[] Levels)[] sShowCaseLevels =
    [
        (1, [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 14, 16, 17]),
        (2, [3, 4, 6, 8, 9, 16]),
        (3, [6, 7, 20]),
    ];

    private readonly List<HudTextButtonLoadLevel> mShowCaseLevelSelectors = [];
    public bool mIsOnShowCaseMode;

    /// <summary>From now on the game shows a selection of its levels only.</summary>
    public void SetOnShowCaseMode() => mIsOnShowCaseMode = true;

    /// <summary>
    /// Answers for the mode alone; the current level is not looked at.
    /// </summary>
    public bool IsShowCaseLevel() => mIsOnShowCaseMode;

    public bool IsLoadingShowCaseLevel() => mIsOnShowCaseMode;

    public void AddShowCaseLevelSelector()
    {
        if (mIsOnShowCaseMode)
            mShowCaseLevelSelectors.ForEach(mHudManager.ActivateHudElement);
    }

    public void RemoveShowCaseLevelSelector()
    {
        if (mIsOnShowCaseMode)
            mShowCaseLevelSelectors.ForEach(mHudManager.DeactivateHudElement);
    }

    public void CreateShowCaseModeLevelSelectors()
    {
        if (!mIsOnShowCaseMode)
            return;
        mShowCaseLevelSelectors.Clear();
        if (FindTemplate("GUI/MainMenu/HudTextButtonLoadLevelPause") is not { } template)
            return;
        // Flattened in table order, so index 13 is chapter 1, level 17, and index 14 is chapter 2,
        // level 3.
        var levels = sShowCaseLevels.SelectMany(static c => c.Levels, static (c, level) => (c.Chapter, level)).ToArray();
        for (var i = 0; i < ShowCaseLevels; i++)
        {
            // Three buttons to a row: index 14 lands in row 4, column 2, at x = 2 * 0.19 - 0.45 =
            // -0.07 and y = 0.3 - 4 * 0.09 = -0.06, and is labelled Demo-15.
            var (row, column) = (i / 3, i % 3);
            var position = new Vector3(column * 0.19f - 0.45f, 0.3f - row * 0.09f, 0);
            var made = CreateDeactivatedGameObject(template, $"PauseButtonLevel_{row}_{column}", position, Vector3.Zero, isPersistent: false);
            // The copies share one template, so if one lacks the component the others would too,
            // and the loop gives up.
            if (made.GetComponent<HudTextButtonLoadLevel>() is not { } button)
                return;
            mShowCaseLevelSelectors.Add(button);
            mHudManager.AddHudElement(button);
            (button.Chapter, button.LevelNumber) = levels[i];
            button.forceText = true;
            button.textToForce = $"Demo-{mShowCaseLevelSelectors.Count}";
            button.UpdateText(false);
            button.RecalculateTransforms();
        }
    }

    /// <summary>Only the last level has credits, unless a scene asks for them.</summary>
    private void CreateCredits()
    {
        // Either of the two level names is enough, and so is HasCredits.
        if (mCurrentLevelName is not ("NivellFinal5" or "NivellRun2") && !mManagerController.HasCredits)
            return;
        HudCutsceneCreditsText.sHudCutsceneCredits.Clear();
        CreateHudCopies("GUI/HUD/HudCutsceneCreditsText", 20, "-", HudCutsceneCreditsText.sHudCutsceneCredits);
    }

    /// <summary>Insects that come onto the screen itself; IsDLC turns them off.</summary>
    private void CreateSwarmHud()
    {
        var isMinigame = mManagerController.startingGameState == GameState.MainMenu;
        // With IsDLC the insects still come if the world holds a ScreenInsects. Outside the
        // minigame the level also needs at least one Parvus.
        if ((IsDLC && World.FindFirst<ScreenInsects>() is null) || (!isMinigame && lLevelParvus.Count == 0))
            return;
        LogicParvus.sHudParvus.Clear();
        LogicParvus.sHudParvusWhenDie.Clear();
        // The largest demand counts, not the sum: 5 and 12 give 12 copies. Max would throw on an
        // empty list, but the check above rules that out outside the minigame.
        var bugs = isMinigame ? 20 : lLevelParvus.Max(static parvus => parvus.mMaxBugsOnHud);
        // The minigame may have no Parvus in the level; DefaultIfEmpty then yields 0, and no kill
        // copies are made.
        var killBugs = lLevelParvus.Select(static parvus => parvus.mMaxKillBugsOnHud).DefaultIfEmpty().Max();
        CreateHudCopies("GUI/HUD/HudParvus", bugs, "-", LogicParvus.sHudParvus);
        CreateHudCopies("GUI/HUD/HudParvus", killBugs, "- kill ", LogicParvus.sHudParvusWhenDie);
        var id = 0;
        // Numbers run on across both lists, so no two insects share one: with 20 and 5 copies, the
        // second list gets 20 to 24.
        foreach (var bug in LogicParvus.sHudParvus.Concat(LogicParvus.sHudParvusWhenDie))
        {
            bug.IsParvusSplasherStarter = false;
            bug.mHudParvusID = id++;
        }
        var broken = new List<HudTexture>();
        CreateHudCopies("GUI/HUD/HudPantallaRota", 1, "", broken);
        // Null when the template or its component is missing.
        LogicParvus.sHudParvusPantallaRota = broken.FirstOrDefault();
    }

    /// <summary>Copies that wait, switched off, under the HUD's container. Each name ends with the copy's number.</summary>
    private void CreateHudCopies<T>(string path, int count, string separator, List<T> into) where T : HudElement
    {
        if (count == 0 || FindTemplate(path) is not { } template)
            return;
        for (var i = 0; i < count; i++)
        {
            var made = CreateDeactivatedGameObject(template);
            if (made.GetComponent<T>() is not { } element)
                return;
            made.SetParent(lHudContainer);
            // An empty separator leaves the name without a number, as for the single broken
            // screen.
            if (separator.Length > 0)
                made.Name += $"{separator}{i}";
            mHudManager.AddHudElement(element);
            into.Add(element);
            mHudManager.DeactivateHudElement(element);
            element.Disable();
        }
    }
}
