using NightShift.Engine;

namespace NightShift.Game;

// Keys for those who film the game, while cheats are allowed: T or F7 held takes the HUD away, F6 the texts of scenes,
// F8 shows the system's pointer instead of the game's. J, K and L together allow cheats or forbid them.
public partial class LogicCursor
{
    private static readonly string[] sHud = ["HudPause"];

    private static readonly string[] sCutscenes =
    [
        "HudSkipCutscene", "HudCutsceneDialogsPicture", "HudCutsceneDialogsText", "HudCutsceneBlackScreenTitleText",
        "HudChapterTitle", "HudCutsceneAchievementUnlockedText", "HudCutsceneTutorialsText",
    ];

    /// <summary>Hides the HUD, for pictures.</summary>
    public bool mHideHud;

    private bool mIsHudToggled;
    private bool mHideCutscenes;
    private bool mHasToReleaseCheatKeys;
    private readonly List<Renderer> mRenderersToHideHud = [];
    private readonly List<Renderer> mRenderersToHideCutscenes = [];
    private readonly List<Renderer> mHiddenRenderers = [];

    public void ToggleHideHud() => mIsHudToggled = !mIsHudToggled;

    /// <summary>After a level has loaded.</summary>
    public void InitRenderersForHidingHud()
    {
        mHiddenRenderers.Clear();
        Find(sHud, mRenderersToHideHud);
        Find(sCutscenes, mRenderersToHideCutscenes);
    }

    /// <summary>Last in the frame, when everybody has shown what he wants to show.</summary>
    public void UpdateHideHud()
    {
        foreach (var renderer in mHiddenRenderers)
        {
            if (!renderer.IsDestroyed)
                renderer.Enabled = true;
        }
        mHiddenRenderers.Clear();
        if (mHideHud)
            Hide(mRenderersToHideHud);
        if (mHideCutscenes)
            Hide(mRenderersToHideCutscenes);
    }

    private void ReadDeveloperKeys()
    {
        var isCombination = Input.IsDown(Key.J) && Input.IsDown(Key.K) && Input.IsDown(Key.L);
        if (isCombination && !mHasToReleaseCheatKeys)
            mGameManager.Debugging.DebuggingGeneral.AllowCheats ^= true;
        mHasToReleaseCheatKeys = isCombination;
        var mayCheat = mGameManager.AreCheatsAllowed;
        mHideHud = mayCheat && (mIsHudToggled || Input.IsDown(Key.F7));
        mHideCutscenes = mayCheat && mHideCutscenes != Input.WasPressed(Key.F6);
        mHiddenDueToDebug = mayCheat && mHiddenDueToDebug != Input.WasPressed(Key.F8);
    }

    private void Find(string[] names, List<Renderer> renderers)
    {
        renderers.Clear();
        foreach (var name in names)
        {
            if (mHudManager.GetHudElement(name) is { } element)
                renderers.AddRange(element.GetComponentsInChildren<Renderer>(includeInactive: true));
        }
    }

    private void Hide(List<Renderer> renderers)
    {
        foreach (var renderer in renderers)
        {
            if (renderer.IsDestroyed || !renderer.Enabled)
                continue;
            renderer.Enabled = false;
            mHiddenRenderers.Add(renderer);
        }
    }
}
