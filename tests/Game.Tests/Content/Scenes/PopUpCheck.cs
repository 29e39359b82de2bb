using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>The game would notice only when somebody steps in.</summary>
public class PopUpCheck : SceneCheck<LogicTriggerPopUp>
{
    protected override string WrongObjects => """<object template="PopUps/Text" tile="5,3"><LogicTriggerPopUp TextId="Goose"/></object>""";

    protected override string? FindMistake(LogicTriggerPopUp trigger) =>
        trigger.GetComponentInChildren<TextMesh>(includeInactive: true) == null
        || TextModule.GetInstance().GetText(Scenes.ActiveName, trigger.TextId) is not null
            ? null
            : $"the level's pack has no text '{trigger.TextId}'";
}
