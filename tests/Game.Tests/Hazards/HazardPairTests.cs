using static NightShift.Game.Tests.Gasworks;
using static NightShift.Game.Tests.Waterworks;

namespace NightShift.Game.Tests;

/// <summary>
/// What happens where two hazards meet, or a hazard and a door: all in a corridor along row 3.
/// A story is lines of a proof, and besides "open X", "shut X" and plans of what the corridor then holds.
/// </summary>
public sealed class HazardPairTests
{
    private const string Dry = "#.......#";
    private const string Wet = "#~~~~~~~#";
    private const string Divided = "#~~~|~~~#";

    /// <summary>Its airlock stands at 8,3.</summary>
    private const string Loose = "#????????****";

    private const string StartsOn = "mDefaultNotActivated='false'";

    private static readonly string sGas = Fountain("0,3", more: Filling);
    private static readonly string sFire = Thrower("0,3", more: Running);
    private static readonly string sGate = Gate("0,3", "Right");
    private static readonly string sAirlock = Device("Door", "Airlock", 8);
    private static readonly string sWorm = WormRoom.Worm("2,3", "Right");
    private static readonly string sWorms = sWorm + WormRoom.Worm("6,3", "Left", name: "Other");

    /// <summary>What lets whom through. Each stands at 4,3.</summary>
    private static readonly (string Kind, bool IsOn, string Passes)[] sBarriers =
    [
        ("Door", false, ""),
        ("Door", true, "gas fire water void worm"),
        ("SystemDoor", false, ""),
        ("SystemDoor", true, "gas fire water void worm"),
        ("EnergyDoor", false, "gas fire worm"),
        ("EnergyDoor", true, "gas fire water void worm"),
        ("Shower", false, "gas fire water void worm"),
        ("Shower", true, "water void worm"),
    ];

    private static readonly Dictionary<string, Meeting> sMeetings = Pairs().Concat(AtBarriers()).ToDictionary(static row => row.Name);

    public static TheoryData<string> Names => [.. sMeetings.Keys];

    [Theory]
    [MemberData(nameof(Names))]
    public void They_meet(string name)
    {
        var meeting = sMeetings[name];
        using var room = Build(meeting.Floor, meeting.Things);
        foreach (var line in meeting.Story.Split("; "))
        {
            if (line.Split(' ') is [("open" or "shut") and var deed, var device])
                room.Signal(device, deed == "open");
            else if (line.StartsWith('#'))
                room.AssertIs(line);
            else
                room.Do(line);
        }
        room.AssertResetRestoresAll();
    }

    [Fact]
    public void Fifty_resets_with_all_of_them_at_work_leave_nothing_behind()
    {
        using var room = Build(
            "#...#~~~~~#######/#.#.#~###~#######/#....~~~$$$$?****",
            WormRoom.Worm("2,5", "Right Up") + Fountain("3,6", "Down", Filling) + Thrower("0,3", flames: 3) + Gate("5,6")
            + Device("Door", "Door", 4) + Device("Door", "Airlock", 12));
        var chance = new Random(7);
        string[] devices = ["Fountain", "Thrower", "Gate", "Door", "Airlock"];
        for (var round = 0; round < 50; round++)
        {
            room.Manager.SetResetLevelExtraTime(0);
            for (var deeds = 1 + chance.Next(7); deeds > 0; deeds--)
            {
                room.Signal(devices[chance.Next(devices.Length)], chance.Next(4) > 0);
                room.Wait(1.5f * chance.NextSingle());
            }
            room.AssertResetRestoresAll(round % 5 == 0 ? EGameAction.ResetLevelToInitialPosition : EGameAction.ResetLevel);
        }
    }

    private static Meeting[] Pairs() =>
    [
        new("a flood ends fire and keeps it out", "#...~~~~#", sFire + Gate("6,4"), "#fffffff#; open Gate; wait 6; #fffwwww#"),
        new("fire comes back when the flood has gone", Wet, sFire + Gate("6,4", isOpen: true),
            "#wwwwwww#; shut Gate; wait 4; #fffffff#"),
        new("a stream puts fire out", Wet, sFire + Gate("8,3", "Left"),
            "open Gate; until a stream runs over 3,3; wait 0.05; expect not 3,3 burns and not 6,3 burns and 1,3 burns"),
        new("no thrower lights while a stream runs elsewhere", "#..#~~~~#", Thrower("0,3") + Gate("8,3", "Left"),
            "open Gate; until a stream runs over 6,3; open Thrower; expect 0 tiles burn for 0.2"),
        new("a flood ends gas and keeps it out", "#...~~~~#", sGas + Gate("6,4"), "#ggggggg#; open Gate; wait 6; #gggwwww#"),
        new("a stream leaves gas alone", "#......~#", sGas + Gate("8,3", "Left"),
            "open Gate; until a stream runs over 2,3; expect 3,3 is gassed and 5,3 is gassed"),
        new("a flame beside gas sets all of it off, and gas comes again", Dry, sGas + Thrower("8,3", "Left", 1),
            "open Thrower; wait 0.25; #fffffff#; expect there is no gas; until 1,3 is gassed within 2"),
        new("gas that creeps up to a flame goes up", Dry, Fountain("0,3") + Thrower("8,3", "Left", 4, Running),
            "open Fountain; wait 2; #gg.ffff#; until 1,3 burns within 1.5"),
        new("a shower is a fire break", Dry, sGas + Device("Shower", "Shower", 4, StartsOn) + Thrower("8,3", "Left", 3),
            "open Thrower; wait 2; #ggg.fff#"),
        new("a shower cuts off gas and lets it in again", Dry, sGas + Device("Shower", "Shower", 4),
            "open Shower; wait 3; #ggg....#; shut Shower; wait 8; #ggggggg#"),
        new("a shower cuts off fire and lets it in again", Dry, sFire + Device("Shower", "Shower", 4),
            "open Shower; wait 3; #fff....#; shut Shower; wait 3; #fffffff#"),

        new("fire crosses space", "#...*...#", sFire, "#fffffff#"),
        new("gas ends at space", "#...*...#", Fountain("0,3", more: Running), "wait 10; #ggg*...#"),
        new("stream and flood end at space", "#~~~*~~~#", sGate, "open Gate; expect not a stream runs over 5,3 for 3; #www*~~~#"),
        new("fire burns on over a breach", Loose, sFire + sAirlock, "open Airlock; wait 5; expect 1,3 is torn out; #fffffffv****"),
        new("a breach vents gas", "#...?????****", sGas + sAirlock, "open Airlock; wait 5; #gggvvvvv****"),
        new("a breach takes a flood's floor", "#~~~$$$$?****", Gate("2,4", isOpen: true) + sAirlock,
            "#wwwwwww?****; open Airlock; wait 5; #wwwvvvvv****"),
        new("a breach takes the worm", Loose, sWorm + sAirlock, "open Airlock; until Worm is dead within 10; wait 5; expect Worm is gone"),

        new("the worm burns", Dry, sWorm + Thrower("8,3", "Left", 2, Running), "wait 8; expect Worm is dead and Worm is gone"),
        new("the worm does not mind gas", Dry, sWorm + sGas, "wait 6; expect Worm is at 7,3 and not Worm is dead; #ggggggg#"),
        new("the worm burns when its gas goes up", Dry, sWorm + sGas + Thrower("8,3", "Left", 1),
            "open Thrower; until Worm is dead within 0.5"),
        new("the worm swims", Wet, sWorm + Gate("6,4", isOpen: true), "wait 6; expect Worm is at 7,3 and not Worm is dead; #wwwwwww#"),
        new("fire reaches worms that have fused", Dry, sWorms + Thrower("4,4", "Down", 3),
            "wait 3; expect Worm has fused; open Thrower; wait 4; expect Worm is gone and Other is gone"),
        new("a flood reaches past worms that have fused", Wet, sWorms + Gate("1,4"),
            "wait 3; expect Worm has fused; open Gate; wait 4; #wwwwwww#"),
        new("gas creeps past worms that have fused", Dry, sWorms + Fountain("0,3"),
            "wait 3; expect Worm has fused; open Fountain; wait 10; #ggggggg#"),
        new("no stream carries the worm", Wet, sWorm + Gate("8,3", "Left"),
            "open Gate; expect not Worm is swept along for 6; expect Worm is at 7,3"),
    ];

    // A barrier holds or yields alike to what grows and to what is there at once.
    private static IEnumerable<Meeting> AtBarriers()
    {
        foreach (var (kind, isOn, passes) in sBarriers)
        {
            var (name, barrier) = ($"{kind} {(isOn ? "on" : "off")}", Device(kind, "Barrier", 4, isOn ? StartsOn : ""));
            foreach (var meeting in GasAndFire(name, '.', barrier, passes))
                yield return meeting;
            var flood = passes.Contains("water") ? "#wwwwwww#" : "#www|~~~#";
            var stream = passes.Contains("water") ? "until a stream runs over 7,3" : "expect not a stream runs over 4,3 for 3";
            yield return new($"{name}: stream and flood", Divided, sGate + barrier, $"open Gate; {stream}; wait 4; {flood}");
            yield return new($"{name}: a flood at once", Divided, Gate("0,3", "Right", isOpen: true) + barrier, flood);
            yield return new($"{name}: the void", Loose, sAirlock + barrier,
                $"open Airlock; wait 5; expect 5,3 is torn out and {(passes.Contains("void") ? "" : "not ")}3,3 is torn out");
            yield return new($"{name}: the worm", Dry, sWorm + barrier,
                $"wait 6; expect Worm is stuck and Worm is at {(passes.Contains("worm") ? 7 : 4)},3");
        }
        foreach (var meeting in GasAndFire("grate", '=', Device("Grate", "Barrier", 4, logic: "Ventilation"), "gas")
            .Concat(GasAndFire("duct", '=', "", "gas")).Concat(GasAndFire("hole", 'o', "", "")))
            yield return meeting;
    }

    private static Meeting[] GasAndFire(string name, char sign, string barrier, string passes)
    {
        var floor = $"#...{sign}...#";
        var gas = passes.Contains("gas") ? "#ggggggg#" : $"#ggg{sign}...#";
        var fire = passes.Contains("fire") ? "#fffffff#" : $"#fff{sign}...#";
        return
        [
            new($"{name}: creeping gas", floor, Fountain("0,3") + barrier, $"open Fountain; wait 10; {gas}"),
            new($"{name}: gas at once", floor, sGas + barrier, gas),
            new($"{name}: growing fire", floor, Thrower("0,3") + barrier, $"open Thrower; wait 3; {fire}"),
            new($"{name}: fire at once", floor, sFire + barrier, fire),
        ];
    }

    private static string Device(string kind, string name, int column, string more = "", string? logic = null) =>
        $"<object template='Devices/{kind}' name='{name}' tile='{column},3'>" +
        $"<Logic{logic ?? kind} InitialOrientation='Right' {more}/></object>";

    private sealed record Meeting(string Name, string Floor, string Things, string Story);
}
