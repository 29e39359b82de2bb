namespace NightShift.Game;

// While a screen lies over another one, the elements below can neither be focused nor keep a touch.
public sealed partial class GameStateModule
{
    /// <summary>One list for each screen that lies over another: what showed when it opened.</summary>
    private readonly List<List<HudElement>> mStackedHudElements = [];

    /// <summary>What had the focus then.</summary>
    private readonly List<HudElement?> mSelectedHudElementBeforeStack = [];

    private HudElement? mHudElementToFocusWhenUnstack;

    private void StackCurrentStateHudElements()
    {
        mHudElementToFocusWhenUnstack = null;
        mStackedHudElements.Add([]);
        foreach (var element in mHudManager.GetActivatedHudElementsList())
            AddHudElementToStackedIfNotAlreadyStacked(element);
        mSelectedHudElementBeforeStack.Add(mHudManager.GetFocusedElement());
    }

    private void AddHudElementToStackedIfNotAlreadyStacked(HudElement aElement)
    {
        if (mStackedHudElements.Any(layer => layer.Contains(aElement)))
            return;
        aElement.SetStacked();
        mStackedHudElements[^1].Add(aElement);
    }

    private void UnStackOnStateHudElements()
    {
        mHudElementToFocusWhenUnstack = mSelectedHudElementBeforeStack.LastOrDefault();
        if (mStackedHudElements.Count == 0)
            return;
        UnStack(mStackedHudElements[^1]);
        mStackedHudElements.RemoveAt(mStackedHudElements.Count - 1);
        mSelectedHudElementBeforeStack.RemoveAt(mSelectedHudElementBeforeStack.Count - 1);
    }

    private void UnStackAllHudElementsAndClear()
    {
        mHudElementToFocusWhenUnstack = mSelectedHudElementBeforeStack.LastOrDefault();
        mStackedHudElements.ForEach(UnStack);
        mStackedHudElements.Clear();
        mSelectedHudElementBeforeStack.Clear();
    }

    private static void UnStack(List<HudElement> layer) => layer.ForEach(static element => element.SetUnStacked());
}
