using NightShift.Engine;
using NightShift.Proofs;

namespace NightShift.Game.Tests;

/// <summary>
/// Puts every device, hazard, prop and element of the HUD into each of its states, on each wall, and takes the power from it.
/// An animation that it lacks is a logged fault. For creatures see <see cref="CreatureAnimationTests"/>.
/// </summary>
public sealed class AskedAnimationTests
{
    // A doorway at 4,2.
    private const string Rooms = """
        #########
        #...#...#
        #.......#
        #...#...#
        #########
        """;

    private static readonly string[] sFolders = ["Devices/", "Hazards/", "GameElements/", "Items/", "Decor/", "Markers/"];

    /// <summary>Whoever spills a puddle also chooses its shape.</summary>
    private static readonly string[] sShapeless = ["GameElements/Charco"];

    public static TheoryData<string> Templates => [.. ContentFiles.NamesIn("templates").Except(sShapeless)
        .Where(static name => sFolders.Any(name.StartsWith) && !name.Contains("/Parts/"))];

    [Theory]
    [MemberData(nameof(Templates))]
    public void A_thing_has_what_its_states_ask_for(string template)
    {
        using var game = new ShippedGame();
        var scene = LoadedScene.Small($"<object template='{template}' name='It' tile='4,2'/>", Rooms);
        Mistakes.AssertNone(FindMissing(game, scene.Play, scene.Placed<LogicComponent>().Where(static part => PathOf(part.Owner).Contains("It"))));
    }

    [Fact]
    public void So_has_the_hud()
    {
        using var game = new ShippedGame();
        var play = LoadedScene.Small("", Rooms).Play;
        Mistakes.AssertNone(FindMissing(game, play, World.FindAll<HudElement>(includeInactive: true)));
    }

    // What it lacks is left out in silence, so a misspelt name would never show.
    [Fact]
    public void A_follower_has_nothing_that_its_leader_never_asks_for()
    {
        using var game = new ShippedGame();
        Mistakes.AssertNone(
            from template in ContentFiles.NamesIn("templates")
            from leader in Resources.LoadTemplate(template)!.Create().GetComponentsInChildren<GraphicsSprite>(includeInactive: true)
            from follower in leader.mSpritesToFollow
            let asked = leader.GetComponent<AtlasSprite>()
            let drawn = follower.GetComponent<AtlasSprite>()
            where asked != null && drawn != null
            // The first may be there only for its size.
            from animation in drawn.Animations.Skip(1)
            where !asked.Has(animation.Name)
            select $"{template}: {follower.Owner.Name}: {animation.Name}");
    }

    private static IEnumerable<string> PathOf(SceneObject? part) => part is null ? [] : PathOf(part.Parent).Append(part.Name);

    private static IEnumerable<string> FindMissing(ShippedGame game, Rehearsal play, IEnumerable<LogicComponent> things)
    {
        var placed = things.ToList();
        foreach (var facing in new[] { Orientation8.Up, Orientation8.Right, Orientation8.Left, Orientation8.Down })
        {
            placed.OfType<LogicInGame>().ToList().ForEach(thing => thing.InitialOrientation = facing);
            GameManager.GetInstance().ReturnToLastCheckpoint();
            play.WaitUntil(static () => GameManager.GetInstance().IsNotResetingOrLoadingNextLevel(), "the restart");
            foreach (var thing in placed)
                ShowAll(play, thing, facing);
        }
        return game.TakeFaults().Where(static fault => fault.Contains("there is no animation"));
    }

    private static void ShowAll(Rehearsal play, LogicComponent thing, Orientation8 facing)
    {
        if (thing is LogicConnectable device)
            ShowWithoutPower(play, device);
        foreach (var state in Report.StatesOf(thing.GetType()).Select(static state => (int)state.GetRawConstantValue()!).Distinct())
            Show(play, thing, state, facing);
    }

    // Open and shut. What moves does so to its end first.
    private static void ShowWithoutPower(Rehearsal play, LogicConnectable device)
    {
        foreach (var step in new Action[] { device.ActivateFunction, device.PowerOff, device.PowerOn, device.DeactivateFunction, device.PowerOff, device.PowerOn })
        {
            step();
            play.Play(2);
        }
        device.EnableRemote();
    }

    private static void Show(Rehearsal play, LogicComponent thing, int state, Orientation8 facing)
    {
        try
        {
            (thing as LogicInGame)?.ForceSetRotation(facing);
            thing.SetNewState(new StatePair(state));
            play.Step(3);
        }
        catch (Exception e) when (e is NullReferenceException or ArgumentOutOfRangeException)
        {
            // Some states need what leads to them.
        }
    }
}
