using System.Xml;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>One screen or mode: the elements it shows, and how it behaves when it opens over another one.</summary>
public class GameStateClass
{
    private const int NodesPerFrame = 6;

    protected readonly GameManager mGameManager = GameManager.GetInstance();
    protected readonly HudManager mHudManager = HudManager.GetInstance();

    /// <summary>What shows when the state starts.</summary>
    protected readonly List<HudElement> mInitialHudElements = [];

    internal readonly List<HudElement> mHudElements = [];
    internal GameState mStateType;
    internal string Name = "";

    /// <summary>Its part of the file, until all elements are there.</summary>
    internal XmlNodeList? mNodeList;

    private int mCurrentNode;
    private bool mIsStacked;
    private bool mFocus;
    private bool mHide;

    /// <summary>Opens over the current state instead of replacing it.</summary>
    public bool IsStacked() => mIsStacked;

    public void SetStacked(bool aStacked) => mIsStacked = aStacked;

    /// <summary>What lies below takes no touches.</summary>
    public bool Focus() => mFocus;

    /// <summary>What lies below does not show.</summary>
    public bool Hide() => mHide;

    public virtual void OnLoadState() { }

    public virtual void StartState()
    {
        DisableElements();
        foreach (var element in mInitialHudElements)
        {
            element.Enable();
            mHudManager.ActivateHudElement(element);
        }
    }

    public virtual void FinishState() => DisableElements();

    public virtual void UpdateState() { }

    public virtual void OnStartLevel() { }

    public virtual void OnEndLevel() { }

    public virtual void UpdateResolution() { }

    public virtual void SuspendState() => mHudElements.ForEach(mHudManager.SuspendHudElement);

    public virtual void HideState() => mHudElements.ForEach(mHudManager.HideHudElement);

    private void DisableElements()
    {
        foreach (var element in mHudElements)
        {
            mHudManager.DeactivateHudElement(element);
            element.Disable();
        }
    }

    /// <summary>Makes or finds the next few elements. True when the state has them all.</summary>
    internal bool Load(Dictionary<string, HudElement> instantiated, SceneObject? container)
    {
        if (mNodeList is { } nodes)
        {
            ReadFlags(nodes);
            var entries = nodes.Cast<XmlNode>().Where(node => node.Name == "ListHudElements").SelectMany(list => list.ChildNodes.Cast<XmlNode>());
            var handled = 0;
            foreach (var entry in entries.Skip(mCurrentNode))
            {
                if (entry.NodeType == XmlNodeType.Element)
                    LoadEntry(entry, instantiated, container);
                if (++handled < NodesPerFrame)
                    continue;
                mCurrentNode += handled;
                return false;
            }
        }
        TakeSceneElements();
        OnLoadState();
        return true;
    }

    private void TakeSceneElements()
    {
        foreach (var screen in World.FindAll<SceneScreen>().Where(screen => screen.State == mStateType))
        {
            foreach (var element in screen.Owner.Children.Select(static child => child.GetComponent<HudElement>()).OfType<HudElement>())
            {
                var isActive = element.Owner.ActiveSelf;
                element.Owner.SetActive(true);
                mGameManager.mGameObjectModule.Adopt(element.Owner, isPersistent: false, aActivateAfter: false);
                element.DisableHasToMaintainReferenceInManagerWhenDisableThis();
                Add(element, isActive, canBeInvisible: true);
            }
        }
    }

    private void Add(HudElement element, bool isActive, bool canBeInvisible)
    {
        element.SetCanBeInvisible(canBeInvisible);
        mHudElements.Add(element);
        mHudManager.AddHudElement(element);
        if (isActive)
            mInitialHudElements.Add(element);
    }

    private void ReadFlags(XmlNodeList nodes)
    {
        mIsStacked = Flag(nodes, 1, false);
        mFocus = mIsStacked && Flag(nodes, 2, false);
        mHide = mIsStacked && Flag(nodes, 3, false);
    }

    private static bool Flag(XmlNodeList nodes, int position, bool otherwise) =>
        position < nodes.Count && bool.TryParse(nodes[position]!.InnerText, out var flag) ? flag : otherwise;

    private void LoadEntry(XmlNode entry, Dictionary<string, HudElement> instantiated, SceneObject? container)
    {
        var isActive = Flag(entry.ChildNodes, 1, false);
        var canBeInvisible = Flag(entry.ChildNodes, 2, true);
        if (!IsForThisPlatform(entry.ChildNodes.Count > 3 ? entry.ChildNodes[3]!.InnerText : ""))
            return;
        foreach (XmlNode child in entry.ChildNodes)
        {
            var path = child.InnerText;
            if (child.Name != "ruta" || (GameManager.IsDLC && path is "GUI/HUD/HudParvus" or "GUI/HUD/HudPantallaRota"))
                continue;
            if (FindOrCreate(path, instantiated, container) is not { } element)
            {
                Log.Warning($"Error instantiating the {path} prefab.");
                continue;
            }
            Add(element, isActive, canBeInvisible);
        }
    }

    private static bool IsForThisPlatform(string filter) => filter == "" || (GameManager.IsPCorMAC
        ? filter.Contains("PC") || filter.Contains("Standalone")
        : filter.Contains("Mobile"));

    private HudElement? FindOrCreate(string path, Dictionary<string, HudElement> instantiated, SceneObject? container)
    {
        var name = path[(path.LastIndexOf('/') + 1)..];
        if (instantiated.TryGetValue(name, out var known) && !known.IsDestroyed)
            return known;
        if (Resources.LoadTemplate(path) is not { } template)
        {
            Log.Error($" ERROR ! NULL PREFAB {path}");
            return null;
        }
        var created = mGameManager.CreateDeactivatedGameObject(template);
        if (created.GetComponent<HudElement>() is not { } element)
            return null;
        instantiated[name] = element;
        if (container != null)
            created.SetParent(container);
        element.DisableHasToMaintainReferenceInManagerWhenDisableThis();
        return element;
    }
}
