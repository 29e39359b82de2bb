using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Puts each creature into each of its states, in each facing. An animation that it lacks is a logged fault.</summary>
public sealed class CreatureAnimationTests
{
    private const string Hall = "#########\n#.......#\n#.......#\n#.......#\n#.......#\n#.......#\n#########\n#.#######\n#########";

    private static readonly Orientation8[] sFacings = [Orientation8.Up, Orientation8.Down, Orientation8.Left, Orientation8.Right];

    [Theory]
    [InlineData("Furax")]
    [InlineData("BlackFurax")]
    [InlineData("Ultor")]
    [InlineData("Bestiola")]
    [InlineData("Sagitta")]
    [InlineData("Spore", "<LogicSpore mPatrolNodes='Post'/>")]
    [InlineData("Fulgidus")]
    [InlineData("Orbis", "<LogicOrbis mPatrolNodes='Post; Far' mNodesToDoWhenCoordinated='Far'/>")]
    [InlineData("Soldier", "<LogicSoldier mCentinelModeNodes='Post; Far'/>")]
    public void It_has_what_its_states_ask_for_and_none_waits_for_the_end_of_a_loop(string template, string fields = "")
    {
        using var room = Build(template, fields);
        Mistakes.AssertNone(FindEndlessWaits(room));
    }

    [Fact]
    public void A_loop_that_is_waited_for_would_be_found()
    {
        using var room = Build("Fulgidus", "");
        Assert.Contains(FindEndlessWaits(room, allLoop: true), line => line.Contains("DoorPass"));
    }

    private static RoomStage Build(string template, string fields) => RoomStage.Build(Hall, $"""
        <object template='Characters/Vavove' name='Vavove' tile='1,1'/><object template='Utils/Node' name='Post' tile='4,5'/>
        <object template='Utils/Node' name='Far' tile='7,7'/>
        <object template='Characters/Creatures/{template}' name='It' tile='4,5'>{fields}</object>
        """);

    private static List<string> FindEndlessWaits(RoomStage room, bool allLoop = false)
    {
        var creature = room.Get<LogicInGame>("It");
        var body = creature.Owner.FindChild("GraphicsParent")!.GetComponentInChildren<GraphicsSprite>()!;
        var found = new List<string>();
        foreach (var state in Report.StatesOf(creature.GetType()).DistinctBy(state => state.GetRawConstantValue()))
        {
            foreach (var facing in sFacings)
            {
                room.Reset();
                creature.ForceSetRotation(facing);
                // Long enough for a turn to end.
                room.Frames.Step(20);
                if (WaitsForLoop(room, creature, body, (int)state.GetRawConstantValue()!, allLoop) is { } loop)
                    found.Add($"{state.Name} waits for the end of '{loop}', which loops");
            }
        }
        return found;
    }

    // Whoever leaves his state because he is told that a loop has ended would never have left it.
    private static string? WaitsForLoop(RoomStage room, LogicInGame creature, GraphicsSprite body, int state, bool allLoop)
    {
        try
        {
            creature.SetNewState(new StatePair(state));
            room.Frames.Step(3);
        }
        catch (NullReferenceException)
        {
            // A few states need their prey, door or worm. The rooms' proofs play those.
            creature.Disable();
        }
        if (!creature.IsEnabled() || creature.GetCurrentState().subState != state || body.GetSprite()?.Current is not { } loop
            || !(loop.Source.Loops || allLoop))
            return null;
        body.animationDone = true;
        creature.UpdateComponent();
        return creature.GetCurrentState().subState != state ? loop.Name : null;
    }
}
