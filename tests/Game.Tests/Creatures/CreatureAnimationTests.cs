using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>Puts each creature into each of its states, in each facing. An animation that it lacks is a logged fault.</summary>
public sealed class CreatureAnimationTests
{
    private const int FramesToSettle = 3;
    private const string Hall = "#########\n#.......#\n#.......#\n#.......#\n#.......#\n#.......#\n#########\n#.#######\n#########";

    // Its middle is 5,6; the cell at 1,1 is for the intern.
    private const string Cross = """
        ###########
        #####.#####
        #####.#####
        #####.#####
        #####.#####
        #.........#
        #####.#####
        #####.#####
        #####.#####
        #####.#####
        #.#########
        ###########
        """;

    // Windows at 3,6 and 9,6 and at 6,3 and 6,9; the door on ? gives the level its zones.
    private const string Hull = """
        *************
        *************
        *************
        ***###%###***
        ***#?????#***
        ***#?????#***
        ***%?????%***
        ***#?????#***
        ***#?????#***
        ***###%###***
        *************
        *************
        *************
        ###?#########
        #.#?#########
        #############
        """;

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

    /// <summary>The prey stands in the arm of a cross, on each side in turn.</summary>
    [Theory]
    [InlineData("Ultor", "Vavove", "Smell HitObstacle")]
    [InlineData("Ultor", "Sagitta", "HitProtectedSagitta")]
    [InlineData("Furax", "Vermis", "AttackVermisTail")]
    public void So_it_is_with_the_states_that_need_a_prey(string template, string prey, string states)
    {
        foreach (var side in sFacings)
        {
            var (x, y) = Sides.StepTo(side);
            string Away(int tiles) => $"{5 + tiles * x},{6 + tiles * y}";
            var others = prey switch
            {
                "Vavove" => $"<object template='Devices/Door' tile='{Away(2)}'><LogicDoor InitialOrientation='{side}'/></object>",
                "Sagitta" => $"<object template='Characters/Creatures/Sagitta' tile='{Away(2)}'/>",
                _ => $"<object template='Characters/Creatures/Vermis' tile='{Away(4)}'>" +
                    $"<LogicVermis InitialOrientation='{side}' mVermisTailsAndOrientations='{side}; {side}'/></object>",
            };
            using var room = RoomStage.Build(Cross, $"""
                <object template='Characters/Vavove' name='Vavove' tile='{(prey == "Vavove" ? Away(3) : "1,1")}'/>{others}
                <object template='Characters/Creatures/{template}' name='It' tile='5,6'>
                  {(template == "Furax" ? "<LogicFurax mDefaultIsCoordinated='true'/>" : "<LogicUltor mGuardAreaTileDistance='0'/>")}
                </object>
                """);
            Watch(room, states);
        }
    }

    [Theory]
    [InlineData("Aranea", "Clockwise")]
    [InlineData("Aranea", "CounterClockwise")]
    [InlineData("AraneaQuemada", "Clockwise")]
    public void So_it_is_with_the_spider_on_every_wall(string template, string sense)
    {
        foreach (var (wall, tile) in new[] { ("Down", "4,13"), ("Up", "8,5"), ("Right", "2,7"), ("Left", "10,11") })
        {
            using var room = RoomStage.Build(Hull, $"""
                <object template='Characters/Vavove' name='Vavove' tile='1,1'/><object template='Devices/Door' tile='3,2'/>
                <object template='Characters/Creatures/Sagitta' tile='6,9'/>
                <object template='Characters/Creatures/{template}' name='It' tile='{tile}'>
                  <LogicAranea InitialOrientation='{wall}' mAraneaInitialDirection='{sense}'/>
                </object>
                """);
            var spider = room.Get<LogicAranea>("It");
            spider.Climb();
            Watch(room, "Climb Patrol");
            spider.DestroyWall();
            Watch(room, "BreakWallStart Absorb", andThen: () => spider.CurrentMovement == LogicAranea.AraneaMovement.Hole);
            spider.KillByParvus();
            Watch(room, "DieByParvus");
            room.Reset();
            LogicFlame.CreateNewStandAloneFlame(spider.GetPosition(), 2);
            Watch(room, "DieByFlames");
        }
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
        var body = BodyOf(creature);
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

    /// <summary>Plays until it has been in all those states, and tries each of their loops as it begins.</summary>
    private static void Watch(RoomStage room, string states, Func<bool>? andThen = null)
    {
        var creature = room.Get<LogicInGame>("It");
        var body = BodyOf(creature);
        var awaited = states.Split(' ').ToHashSet();
        var frames = new Dictionary<(string, string), int>();
        room.Until(() =>
        {
            var state = Report.StateOf(creature);
            awaited.Remove(state);
            if (body.GetSprite()?.Current is { Source.Loops: true } loop && states.Contains(state) &&
                (frames[(state, loop.Name)] = frames.GetValueOrDefault((state, loop.Name)) + 1) == FramesToSettle)
                Assert.False(GoesOnAtItsEnd(creature, body), $"{state} waits for the end of '{loop.Name}', which loops");
            return awaited.Count == 0 && andThen?.Invoke() != false;
        }, $"it has been through {states}", seconds: 60);
    }

    private static GraphicsSprite BodyOf(LogicInGame creature) =>
        creature.Owner.FindChild("GraphicsParent")!.GetComponentInChildren<GraphicsSprite>()!;

    // Whoever goes on because he is told that a loop has ended would never have gone on.
    private static bool GoesOnAtItsEnd(LogicInGame creature, GraphicsSprite body)
    {
        var before = Doing();
        body.animationDone = true;
        creature.UpdateComponent();
        body.animationDone = false;
        return Doing() != before;

        (int, LogicAranea.AraneaMovement?) Doing() => (creature.GetCurrentState().subState, (creature as LogicAranea)?.CurrentMovement);
    }

    private static string? WaitsForLoop(RoomStage room, LogicInGame creature, GraphicsSprite body, int state, bool allLoop)
    {
        try
        {
            creature.SetNewState(new StatePair(state));
            room.Frames.Step(FramesToSettle);
        }
        catch (NullReferenceException)
        {
            // A few states need their prey, door or worm, and have a test of their own.
            creature.Disable();
        }
        if (!creature.IsEnabled() || creature.GetCurrentState().subState != state || body.GetSprite()?.Current is not { } loop
            || !(loop.Source.Loops || allLoop))
            return null;
        return GoesOnAtItsEnd(creature, body) ? loop.Name : null;
    }
}
