/*
 * Builds up one list of lights, in tile coordinates, in two stages. Callers first put in the known
 * lamps and spots through the Add methods, which all end in the same step that moves a light out
 * of a wall. Complete then goes through the rooms and measures each gap against the list so far,
 * so a lamp added after it can't prevent a filler light. Each light it adds counts at once for the
 * next tile tested.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Gathers the lights of a level that stay where they are, and adds some where a room would be too dark.</summary>
public sealed class LightPlan(ShipPlan plan)
{
    private const int MinTilesBetweenRimLamps = 6;
    private const float FarFromLightForRimLamp = 3.4f;
    private const float FarFromLightForFill = 3;
    private const float FarFromLightInHall = 4.4f;

    private readonly MoodColours mColours = MoodColours.Of(plan.Mood);

    public List<Light> Lights { get; } = [];

    /// <summary>Tiles of floor with a lamp on the wall before them.</summary>
    public List<TilePos> RimLamps { get; } = [];

    /// <summary>One that is set into a wall shines on the floor beside it.</summary>
    public void Add(Light light)
    {
        // A light in a wall becomes one light for each floor tile beside it, or none if there is
        // no such tile. From the middle of a wall tile, 0.7 reaches 0.2 into the neighbour.
        var tile = ShipPlan.TileAt(light.Place);
        if (!plan.IsWall(tile.x, tile.y))
        {
            Lights.Add(light);
            return;
        }
        foreach (var near in ShipPlan.Beside(tile).Where(near => plan.IsFloor(near.x, near.y)))
            Lights.Add(light with { Place = light.Place + 0.7f * new Vector2(near.x - tile.x, near.y - tile.y) });
    }

    public void AddSpot(TilePos tile) =>
        Add(new(ShipPlan.MiddleOf(tile), LightSource.SpotColour, LightSource.SpotReach, LightSource.SpotStrength, LightKind.Spot));

    public void AddPool(Vector2 place) => Add(new(place, mColours.Lamp, 3, 0.9f));

    /// <summary>
    /// With row 5 the light lies at height 4.3, in the row below. The colour follows the given
    /// mood, not that of the level.
    /// </summary>
    public void AddWallLamp(float x, int row, ShipMood kind) => Add(new(
        new(x, row - 0.7f), MoodColours.Of(kind).Lamp, 2.7f, 1.1f, kind == ShipMood.Alarm ? LightKind.Beacon : LightKind.Lamp));

    /// <summary>Once all lamps are hung.</summary>
    public void Complete()
    {
        foreach (var room in plan.Rooms)
        {
            if (plan.Mood != ShipMood.Garden)
                AddRimLamps(room);
            // Fill comes after the rim lamps, so it only lights what they leave dark.
            Fill(room);
        }
        // Doorway lights come last, so they don't count as light when rooms are filled.
        var colour = Color.Lerp(mColours.Lamp, Color.White, 0.4f);
        foreach (var tile in plan.Floor.Where(tile => plan.IsDoorway(tile.x, tile.y) && !plan.Devices.Contains(tile)))
            Add(new(ShipPlan.MiddleOf(tile), colour, 1.6f, 0.6f, LightKind.Doorway));
    }

    private void AddRimLamps(ShipRoom room)
    {
        foreach (var (x, y) in room.Tiles.Order())
        {
            var place = new Vector2(x + 0.5f, y + 0.6f);
            // Lamps of one row stand at least 6 tiles apart, even across rooms: after x = 4 the
            // next may be at 10.
            var fits = HasRim(x - 1, y) && HasRim(x, y) && HasRim(x + 1, y) && !plan.IsTaken(x, y)
                && !RimLamps.Exists(other => other.y == y && Math.Abs(other.x - x) < MinTilesBetweenRimLamps);
            if (!fits || IsLit(room, place, FarFromLightForRimLamp))
                continue;
            RimLamps.Add(new(x, y));
            Add(new(place, mColours.Lamp, 2.2f, 0.7f));
        }
    }

    private bool HasRim(int x, int y) => plan.IsFloor(x, y) && plan.IsWall(x, y - 1) && !plan.IsAtBreakable(x, y - 1);

    private void Fill(ShipRoom room)
    {
        var colour = Color.Lerp(mColours.Shade, Color.White, 0.6f);
        // Right and Top are inclusive, hence the 1: columns 2 to 5 have their middle at 4.
        var middle = new Vector2(room.Left + room.Right + 1, room.Bottom + room.Top + 1) / 2;
        var far = FarFromLightForFill;
        foreach (var place in room.Tiles.Select(ShipPlan.MiddleOf).OrderBy(place => Vector2.DistanceSquared(place, middle)))
        {
            if (!IsLit(room, place, far))
                Add(new(place, colour, 3.6f, 0.3f));
            // Only the tile nearest the middle is held to the stricter 3 tiles; the rest may lie
            // up to 4.4 from a light.
            far = FarFromLightInHall;
        }
    }

    private bool IsLit(ShipRoom room, Vector2 place, float distance)
    {
        foreach (var light in Lights)
        {
            // A light in another room doesn't count, however near. Its own reach and strength play
            // no part.
            if (Vector2.DistanceSquared(light.Place, place) < distance * distance
                && plan.RoomAt((int)light.Place.X, (int)light.Place.Y) == room)
                return true;
        }
        return false;
    }
}
