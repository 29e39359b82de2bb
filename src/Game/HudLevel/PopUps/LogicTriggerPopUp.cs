using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Whoever steps in brings up the pop-up that is its part, of whichever sort.</summary>
public class LogicTriggerPopUp : LogicTrigger
{
    /// <summary>A text of the level's own pack.</summary>
    public string TextId = "";

    /// <summary>Moves a pop-up at the top left further down.</summary>
    public float OffsetY;

    private LogicComponent? mPopUp;

    public override void Initialize()
    {
        base.Initialize();
        mPopUp = mLogicComponentInChildren.Find(part => part != this);
        // The HUD knows its elements by name.
        if (mPopUp is HudFreeText)
            mPopUp.Name = $"PopUp{Owner.Id}";
    }

    // An element would take the trigger's place in the level for an offset on the screen.
    public override void OnStartLevel()
    {
        base.OnStartLevel();
        if (mPopUp is not HudElement element)
            return;
        (element.Transform.Position, element.Transform.LocalScale) = (Vector3.Zero, Vector3.One);
        element.RecalculateInitialTransforms();
    }

    public override void ResetLevel()
    {
        base.ResetLevel();
        (mPopUp as HudFreeText)?.SetText("");
    }

    /// <summary>Whoever changes the language in a pause may find it still there afterwards.</summary>
    public override void SetNewFont()
    {
        base.SetNewFont();
        if (mPopUp != null && mPopUp.GetComponentInChildren<TextMesh>(includeInactive: true) is { Text.Length: > 0 } text)
            text.Text = Translate();
    }

    protected override void ChangeState(StatePair newState)
    {
        base.ChangeState(newState);
        if (newState.mainState == LogicTriggerState.Activated)
            Show();
    }

    private void Show()
    {
        if (mPopUp is HudElement element)
            HudManager.GetInstance().ActivateHudElement(element);
        else
            mPopUp?.Enable();
        switch (mPopUp)
        {
            case HudInformationExposer information: information.InitializeData(Translate(), OffsetY); break;
            case HudFreeText line: line.SetTextWithTime(Translate()); break;
            case CountdownText label: label.SetText(Translate()); break;
            case HudExample panel: panel.ShowPanel(); break;
        }
    }

    private string Translate() => TextModule.GetInstance().GetTranslatedText(Scenes.ActiveName, TextId);
}
