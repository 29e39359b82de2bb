using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Who taps the sign would be sent to the floor behind it, perhaps in another room.</summary>
public class ExitSignCheck : SceneCheck<LogicLevelExit>
{
    protected override string Grid => """
        #####
        #...#
        #...#
        #####
        """;

    protected override string WrongObjects => """<object template="Triggers/LevelExitLift" tile="2,1"/>""";

    protected override string? FindMistake(LogicLevelExit exit)
    {
        var sign = exit.GetComponentsInChildren<AtlasSprite>(includeInactive: true).Find(static sprite => sprite.Animation == "Sign");
        var behind = sign == null ? null : TilemapModule.GetInstance().GetTile(sign.Bounds.Center.ToVector2());
        return behind?.IsWalkable() == true && behind != TilemapModule.GetInstance().GetTile(exit.GetPosition().ToVector2())
            ? "the sign hangs over other floor"
            : null;
    }
}
