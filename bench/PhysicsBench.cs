/*
 * Measures a physics step with moving bodies, then sphere overlaps and ray casts against the same
 * crowded scene. Place makes each collider on an object of its own, and movers get a Body on top.
 * The queries come last, so they meet the movers where the steps have left them. The seeded random
 * numbers are drawn in a fixed order, so positions and headings repeat from run to run.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Bench;

/// <summary>A level full of walls, trigger zones and walkers that keep bumping into things.</summary>
internal static class PhysicsBench
{
    private const int Columns = 60;
    private const int Rows = 40;
    private const float Tile = 166;

    public static void Run()
    {
        GameLoop.Reset();
        var random = new Random(1);
        Vector3 Anywhere() => new(random.NextSingle() * Columns * Tile, random.NextSingle() * Rows * Tile, 0);

        // Walls fill rows 0 to 32 and the first 20 columns of row 33. As 60 divides by 3, the full
        // blocks line up in columns 0, 3, 6 and so on, with thin walls between them.
        for (var i = 0; i < 2000; i++)
            Place<BoxCollider>(new Vector3(i % Columns * Tile, i / Columns * Tile, 0)).Size = new Vector3(i % 3 == 0 ? Tile : 20, Tile, 32);
        for (var i = 0; i < 500; i++)
        {
            var zone = Place<SphereCollider>(Anywhere());
            zone.IsTrigger = true;
            zone.Radius = 80;
        }
        var movers = new Body[150];
        var headings = new Vector3[movers.Length];
        for (var i = 0; i < movers.Length; i++)
        {
            var hull = Place<SphereCollider>(Anywhere());
            hull.Radius = 40;
            movers[i] = hull.Owner.AddComponent<Body>();
        }

        var steps = 0;
        Measure.Print("step: 2,000 walls, 500 triggers, 150 movers", 0.3, 500, () =>
        {
            for (var i = 0; i < movers.Length; i++)
            {
                // All movers turn together every 50 steps. Step 0 counts as well, so headings are
                // set before their first use. Each part of a heading lies within 8 units a step,
                // as 0.5 * 16 = 8.
                if (steps % 50 == 0)
                    headings[i] = new Vector3(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f, 0) * 16;
                movers[i].MoveTo(movers[i].Transform.Position + headings[i]);
            }
            steps++;
            // A frame as long as the fixed step keeps one run close to one physics step.
            GameLoop.RunFrame(Time.FixedDelta);
        });

        var places = new Vector3[10000];
        for (var i = 0; i < places.Length; i++)
            places[i] = Anywhere();
        // Counts the hits of both measurements, the warm-up runs included, so the printed number
        // is far above one pass of 10,000.
        var found = 0;
        Measure.Print("10,000 sphere overlaps", 6, 50, () =>
        {
            foreach (var place in places)
                found += Physics.OverlapsSphere(place, 50) ? 1 : 0;
        });
        Measure.Print("10,000 ray casts of up to 1,000 units", 12, 50, () =>
        {
            for (var i = 0; i < places.Length; i++)
            {
                // Each ray heads for the next place, and the last one for the first; the heading
                // is passed on without being normalized.
                var heading = places[(i + 1) % places.Length] - places[i];
                found += Physics.CastRay(places[i], heading, 1000, Physics.AllLayers, out _) ? 1 : 0;
            }
        });
        Console.WriteLine($"     ({found} hits in all)");
        GameLoop.Reset();
    }

    private static T Place<T>(Vector3 place) where T : Collider, new()
    {
        var thing = new SceneObject("Thing");
        thing.Transform.Position = place;
        return thing.AddComponent<T>();
    }
}
