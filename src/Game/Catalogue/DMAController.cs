using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The catalogue of the pause window: pages of entries that open as the player gets on. What is open stands in
/// DMAController.Unlocking.cs, opening and turning pages in .Pages.cs, the list in .Layout.cs and .Scrolling.cs.
/// </summary>
public partial class DMAController
{
    /// <summary>Rows of each kind. Row i shows the entry at place i of a page.</summary>
    public const int mMaxElements = 30;

    public const string ScrollBar = "HudPauseDMAScrollBarBackground";
    public const string ScrollBarSelector = "HudPauseDMAScrollBarSelector";

    private const string MainTitle = "HudDMAListMainTitle";
    private const string MainDescription = "HudDMAListMainDescription";

    private static readonly string[] sPauseButtons =
    [
        "HudPauseButtonSelectLevel", "HudPauseSettingsButton", "HudPauseLogrosButton", "HudPauseDMAButton",
        "HudPauseButtonContinue", "HudPauseMenuButton", "HudPauseButtonRestart",
    ];

    private static DMAController? mInstance;

    private readonly HudManager mHudManager = HudManager.GetInstance();
    private readonly List<HudDMAListTitle> mDMATitles = [];
    private readonly List<HudDMAListDescription> mDMADescriptions = [];
    private readonly List<HudDMAListLink> mDMALinks = [];
    private readonly List<HudDMAArrow> mDMAArrows = [];

    /// <summary>The four kinds together.</summary>
    private readonly List<HudElement> mPooledRows = [];

    private GameManager mGameManager = null!;
    private Color blueColor, blueColorHover, hintColor, hintColorHover, clickedColor;

    // Scenes without the pause window have none of these.
    private HudDMAListMainTitle? mDMAMainTitle;
    private HudDMAListColleague? mColleague;
    private HudDMAListDescription? mDMAMainDescription;
    private HudDMAListScroll? mHudDMAListScroll;
    private HudVideoPlayerDMA? mHudVideoPlayerDMA;
    private HudElement? mHudPauseDMAScrollBarSelector;

    public static DMAController GetInstance() => mInstance ??= new DMAController();

    /// <summary>The creatures and the letters.</summary>
    public CatalogueSection Main { get; } = new();

    /// <summary>The sub-pages of the last page; they show only without IsDLC.</summary>
    public CatalogueSection Extras { get; } = new();

    private bool IsSceneWithoutLevel => mGameManager.mCurrentLevelName is "Menu" or "InitLogos" or "Init";

    public void Initialize()
    {
        mGameManager = GameManager.GetInstance();
        ChooseTabs();
        new CatalogueReader(Main, Extras).Read(mPageTab.Length, mSubPageTab.Length);
        blueColorHover = ParseColor(mGameManager.DMATitleTextColor, "blue");
        hintColorHover = ParseColor(mGameManager.RedTextColor, "hint");
        clickedColor = ParseColor(mGameManager.DMAClickedColor, "clicked");
        (blueColor, hintColor) = (blueColorHover * 0.9f, hintColorHover * 0.9f);

        var container = World.Find(HudManager.ContainerName);
        FillPool(mDMATitles, container);
        FillPool(mDMADescriptions, container);
        FillPool(mDMALinks, container);
        FillPool(mDMAArrows, container);
    }

    private static Color ParseColor(string text, string which)
    {
        if (Color.TryParse(text, out var color))
            return color;
        Log.Error($" ERROR parsing {which} DMA color  ");
        return Color.Black;
    }

    private void FillPool<T>(List<T> pool, SceneObject? container) where T : HudElement
    {
        if (Resources.LoadTemplate($"GUI/PauseMenu/{typeof(T).Name}") is not { } template)
            return;
        for (var i = 0; i < mMaxElements; i++)
            pool.Add((T)CreateDMAElement(template, $"{typeof(T).Name}{i}", container));
        mPooledRows.AddRange(pool);
    }

    private HudElement CreateDMAElement(Template template, string aName, SceneObject? aHudContainer)
    {
        var row = mGameManager.CreateDeactivatedGameObject(template, aName).GetComponent<HudElement>()!;
        row.Owner.SetParent(aHudContainer);
        // Or each reset of a level would wake all rows.
        row.CallDisableHasToMaintainReferenceInChildren();
        mHudManager.AddHudElement(row);
        return row;
    }

    public void ResetToInitialLevelState()
    {
        mHasShownHintThisLevel = mHasShownHintAndDeactivated = false;
        if (IsSceneWithoutLevel)
            return;
        foreach (var (title, description, arrow) in mDMATitles.Zip(mDMADescriptions, mDMAArrows))
        {
            title.mDescription = description;
            description.mTitle = title;
            title.mArrow = description.mArrow = arrow;
        }
        mDMAMainTitle = mHudManager.GetHudElement<HudDMAListMainTitle>(MainTitle);
        mDMAMainDescription = mHudManager.GetHudElement<HudDMAListDescription>(MainDescription);
        mColleague = mHudManager.GetHudElement<HudDMAListColleague>(nameof(HudDMAListColleague));
        mHudDMAListScroll = mHudManager.GetHudElement<HudDMAListScroll>(nameof(HudDMAListScroll));
        mHudVideoPlayerDMA = mHudManager.GetHudElement<HudVideoPlayerDMA>(nameof(HudVideoPlayerDMA));
        mHudPauseDMAScrollBarSelector = mHudManager.GetHudElement(ScrollBarSelector);
    }

    public void DisableAllDMA()
    {
        if (IsSceneWithoutLevel)
            return;
        string[] names =
            [MainTitle, MainDescription, nameof(HudDMAListColleague), nameof(HudDMAListScroll), nameof(HudVideoPlayerDMA), .. sPauseButtons, ScrollBarSelector];
        foreach (var element in mPooledRows.Concat(names.Select(mHudManager.GetHudElement)))
        {
            if (element != null && element.IsEnabled())
                element.Disable();
        }
    }

    /// <summary>A question lies over the catalogue.</summary>
    public void SuspendState()
    {
        mPooledRows.ForEach(mHudManager.SuspendHudElement);
        if (mHudVideoPlayerDMA != null)
            mHudManager.SuspendHudElement(mHudVideoPlayerDMA);
    }

    /// <summary>Another screen takes its place: the list stays away until the catalogue is started again.</summary>
    public void HideState()
    {
        HideList();
        Deactivate(MainTitle, nameof(HudVideoPlayerDMA), ScrollBar, ScrollBarSelector);
        Block();
    }

    public void SetNewFont() => LayOutAnew();

    public void UpdateResolution() => LayOutAnew();

    private void LayOutAnew()
    {
        if (mDMAActive)
            UpdateDMAList(true, !mLastWasManualScroll && mCurrentElement > 0);
    }

    private void Activate(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            mHudManager.ActivateHudElement(name);
    }

    private void Deactivate(params ReadOnlySpan<string> names)
    {
        foreach (var name in names)
            mHudManager.DeactivateHudElement(name);
    }
}
