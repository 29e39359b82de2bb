using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Shows and hides parts of the HUD that a level needs otherwise than usual.</summary>
public class LogicHudElementAdder : LogicComponent
{
    /// <summary>Names of the elements to show after each reset.</summary>
    public string[] mHudElementsToAdd = [];

    /// <summary>Names of those to hide.</summary>
    public string[] mHudElementsToRemove = [];

    private HudManager mHudManager = null!;
    private bool mHasRemoved;

    public override void Initialize()
    {
        base.Initialize();
        mHudManager = HudManager.GetInstance();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        foreach (var name in mHudElementsToAdd)
        {
            // The world finds only what shows; one that was hidden since the last reset is in the manager's list.
            if (mHudManager.IsHudElementActive(name)
                || (mHudManager.GetHudElement(name) ?? World.Find(name)?.GetComponent<HudElement>()) is not { } element)
                continue;
            mHudManager.AddHudElement(element);
            mHudManager.ActivateHudElement(name);
        }
        mHasRemoved = false;
    }

    public override void UpdateComponent()
    {
        base.UpdateComponent();
        // Only now: the game state has shown its own elements after the reset.
        if (mHasRemoved)
            return;
        mHasRemoved = true;
        foreach (var name in mHudElementsToRemove)
            mHudManager.DeactivateHudElement(name);
    }
}
