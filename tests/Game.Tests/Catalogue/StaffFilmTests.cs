using System.Globalization;
using System.Text.RegularExpressions;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>Players plan by what the staff directory shows them.</summary>
public partial class StaffFilmTests
{
    /// <summary>The floors of staff.svg are drawn at that size.</summary>
    private const float PixelsPerTile = 214;

    [Fact]
    public void In_the_films_everybody_is_as_fast_as_in_the_game()
    {
        using var room = RoomStage.Play("rooms/Menagerie");
        var normal = GameConstants.GetInstance().Gameplay_ReferenceVelocityMovement;
        var speeds = new Dictionary<string, float>
        {
            ["intern.anim#WalkX"] = room.Intern.mSpeed * normal,
            ["furax.anim#WalkX"] = Any<LogicFurax>().mSpeed * normal,
            ["furax.anim#WalkTransformedX"] = Any<LogicFurax>().mSpeed * normal,
            ["bestiola.anim#WalkX"] = Any<LogicBestiola>().mSpeed * normal,
            ["bestiola.anim#ChaseX"] = Any<LogicBestiola>().mChaseSpeed * normal,
            ["sagitta.anim#WalkX"] = Any<LogicSagitta>().mSpeed * normal,
            ["ultor.anim#WalkX"] = Any<LogicUltor>().mSpeed * normal,
            ["ultor.anim#ChargeX"] = Any<LogicUltor>().mChaseSpeed * normal,
            ["head.anim#WalkX"] = Any<LogicVermis>().mSpeed,
            ["torax.anim#WalkX"] = Any<LogicVermis>().mSpeed,
            ["tail.anim#WalkX"] = Any<LogicVermis>().mSpeed,
            ["aranea.anim#Walk"] = Any<LogicAranea>().mWalkSpeed * 100,
        };
        var mistakes = new List<string>();
        var shown = new HashSet<string>();
        foreach (var file in Directory.GetFiles(Path.Combine(TestGame.ContentFolder, "videos"), "Staff*.film"))
        {
            var text = File.ReadAllText(file);
            var length = Number(Length().Match(text).Groups[1]);
            foreach (Match walk in Walk().Matches(text))
            {
                shown.Add(walk.Groups[1].Value);
                var seconds = (walk.Groups[5].Success ? Number(walk.Groups[5]) : length) - (walk.Groups[4].Success ? Number(walk.Groups[4]) : 0);
                var speed = MathF.Abs(Number(walk.Groups[3]) - Number(walk.Groups[2])) / seconds / PixelsPerTile * TileMapElement.TileSize;
                if (MathF.Abs(speed / speeds[walk.Groups[1].Value] - 1) > 0.03f)
                    mistakes.Add($"{Path.GetFileName(file)}: {speed:0} instead of {speeds[walk.Groups[1].Value]:0}: {walk.Value}");
            }
        }
        Mistakes.AssertNone(mistakes);
        Assert.Equal(speeds.Keys.Order(), shown.Order());
    }

    private static T Any<T>() where T : Component => World.FindAll<T>(includeInactive: true)[0];

    private static float Number(Group group) => float.Parse(group.Value, CultureInfo.InvariantCulture);

    [GeneratedRegex(@"seconds=(\S+)")]
    private static partial Regex Length();

    [GeneratedRegex(@"^walk \S*/(\S+) x=(\S+)>(\S+) .*?(?: from=(\S+))?(?: to=(\S+))?$", RegexOptions.Multiline)]
    private static partial Regex Walk();
}
