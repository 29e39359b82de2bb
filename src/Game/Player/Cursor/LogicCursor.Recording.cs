using NightShift.Engine;

namespace NightShift.Game;

// Keys for those who film the game, while cheats are allowed: T, or F6 or F7 held, takes the HUD away, F6 the texts of
// scenes, F5 all but the HUD; F8 shows the system's pointer instead of the game's. The digits do what their F keys do.
// J, K and L together allow cheats or forbid them.
public partial class LogicCursor
{
    private static readonly string[] sHud = ["HudPause"];

    private static readonly string[] sCutscenes =
    [
        "HudSkipCutscene", "HudCutsceneDialogsPicture", "HudCutsceneDialogsText", "HudCutsceneBlackScreenTitleText",
        "HudChapterTitle", "HudCutsceneAchievementUnlockedText", "HudCutsceneTutorialsText",
        "HudCaraCutsceneVavove", "HudCaraCutsceneDefaultInterfaceVoice", "HudCaraCutsceneFire", "HudCaraCutsceneZizeRidu",
        "HudCaraCutsceneInterferences", "HudCaraCutscenePlato", "HudCaraCutsceneProfessorOstrak",
    ];

    /// <summary>Hides the HUD, for pictures.</summary>
    public bool mHideHud;

    private bool mIsHudToggled;
    private bool mHideCutscenes;
    private bool mHasToPressUpCheats;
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
        ReadCheatSwitch();
        var mayCheat = mGameManager.AreCheatsAllowed;
        mHideHud = mayCheat && (mIsHudToggled || IsDown(Key.F6, Key.Digit6) || IsDown(Key.F7, Key.Digit7));
        mHideCutscenes = mayCheat && mHideCutscenes != WasPressed(Key.F6, Key.Digit6);
        mHiddenDueToDebug = mayCheat && mHiddenDueToDebug != WasPressed(Key.F8, Key.Digit8);
        if (mayCheat && (Input.WasPressed(Key.Digit5) || (Input.WasPressed(Key.F5) && !Scenes.ActiveName.Contains("ermis"))))
            ToggleChroma();

        static bool IsDown(Key key, Key other) => Input.IsDown(key) || Input.IsDown(other);

        static bool WasPressed(Key key, Key other) => Input.WasPressed(key) || Input.WasPressed(other);
    }

    // All of them must be let go before it counts again, also the key beside them that a finger may have caught.
    private void ReadCheatSwitch()
    {
        var (j, k, l) = (Input.IsDown(Key.J), Input.IsDown(Key.K), Input.IsDown(Key.L));
        if (j && k && l && !mHasToPressUpCheats)
        {
            mGameManager.Debugging.DebuggingGeneral.AllowCheats ^= true;
            mHasToPressUpCheats = true;
        }
        mHasToPressUpCheats &= j || k || l || Input.IsDown(Key.H);
    }

    private void ToggleChroma()
    {
        if (mCameraManager.HasSetMaskForChroma())
            mCameraManager.EndSetCullingMaskDialogsChroma();
        else
            mCameraManager.SetCullingMaskDialogsChroma();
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
