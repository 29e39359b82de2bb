/*
 * Measures the dressing of a 60 by 40 level: loading it until its map is there, then frames with
 * rising water, then frames in which one tile changes. Grid draws the level as text, and Run loads
 * it as the scene Ship. The later measurements use the map from the last timed load, so they have
 * to follow it.
 */
using System.Text;
using NightShift.Engine;
using NightShift.Game;

namespace NightShift.Bench;

/// <summary>The dressing of a large level of many rooms, of which a third floods and a third tears.</summary>
internal static class ShipBench
{
    private const int Columns = 60;
    private const int Rows = 40;

    public static void Run()
    {
        GameSetup.Forget();
        Resources.Supply("scenes/Ship.xml", $"<scene><tilemap>\n{Grid()}</tilemap><object><ShipDressing Mood='Alarm'/></object></scene>");
        Measure.Print("60 x 40 tiles, lit, baked and ready", 500, 5, static () =>
        {
            var before = World.FindFirst<TileMapGame>();
            Scenes.Load("Ship");
            // The new map shows up only while frames run, so frames go on until the search finds
            // another map than before the load. On the first run that is any map at all.
            do
                GameLoop.RunFrame(0.01f);
            while (ReferenceEquals(World.FindFirst<TileMapGame>(), before));
        });

        var map = World.FindFirst<TileMapGame>()!;
        // The wet tiles are collected once, to keep the search for them out of the timed frames.
        var (wet, loose) = (map.TileList.Where(tile => tile.CanBeWater()).ToArray(), map.GetTile(24, 35)!);
        var frame = 0;
        Measure.Print("frame of its beacons and of rising water", 0.5, 200, () =>
        {
            frame++;
            // The water rises from 0 to 0.99 in steps of 0.01 and drops back to 0 every 100
            // frames.
            foreach (var tile in wet)
                tile.SetFloodedGraphics(frame % 100 / 100f);
            GameLoop.RunFrame(0.01f);
        });
        Measure.Print("frame in which a tile is torn out", 2, 200, () =>
        {
            // Every other run puts the tile back, so both changes are in the figure.
            loose.SetIsTemporaryVoid(!loose.IsTemporaryVoid());
            GameLoop.RunFrame(0.01f);
        });
        GameSetup.Forget();
    }

    private static string Grid()
    {
        var text = new StringBuilder();
        for (var y = 0; y < Rows; y++)
        {
            for (var x = 0; x < Columns; x++)
            {
                var (across, down) = (x % 10, y % 8);
                // A room is 10 by 8 tiles with walls two thick on two sides. Row 4 opens the side
                // wall and column 5 the other, so rooms connect.
                var isWall = across < 2 && down != 4 || down < 2 && across != 5;
                // The floor kind changes from room to room: x = 12, y = 9 is room 1,1, so index 2.
                // Of the 30 rooms each kind gets 10.
                text.Append(isWall ? '#' : (across, down) is (2 or 3, 2) ? 'x' : ".~?"[(x / 10 + y / 8) % 3]);
            }
            text.AppendLine();
        }
        return text.ToString();
    }
}
