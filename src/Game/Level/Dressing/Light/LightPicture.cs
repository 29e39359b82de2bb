using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The light on the floor, or that on the faces of the walls, as a picture of the grid with a colour every half tile.
/// Each pixel takes its light at a place on the floor: under itself, or before its wall.
/// </summary>
public sealed class LightPicture
{
    private const int Fineness = 2;
    private const float DarkestAtWall = 0.78f;
    private const float BeaconAtItsLowest = 0.62f;

    /// <summary>On plates that fly out into space.</summary>
    private const float Starlight = 0.55f;

    /// <summary>How many times a spot's colour counts beside that of a lamp.</summary>
    private const float SpotWeight = 3;

    private const int NoDoor = -1;

    private readonly ShipPlan mPlan;
    private readonly bool mIsOfFaces;
    private readonly int mWidth;
    private readonly int mHeight;
    private readonly Vector3 mShade;
    private readonly bool[] mIsWall;

    /// <summary>By tile, its door's place in the plan's list.</summary>
    private readonly int[] mDoorAt;

    private readonly Vector2?[] mPlaces;
    private readonly byte[] mStill;
    private readonly byte[]? mWithLowBeacons;
    private readonly byte[] mShown;

    /// <summary>What a door adds to the still picture when it stands open.</summary>
    private readonly (int Door, int Pixel, Vector3 Gain)[] mSpills;

    public LightPicture(ShipPlan plan, List<Light> lights, bool isOfFaces)
    {
        (mPlan, mIsOfFaces, mWidth, mHeight) = (plan, isOfFaces, plan.Columns * Fineness, plan.Rows * Fineness);
        mShade = ToVector(Color.Lerp(MoodColours.Of(plan.Mood).Shade, Color.White, isOfFaces ? 0.14f : 0));
        mIsWall = [.. plan.Tiles.Select(tile => plan.IsWall(tile.x, tile.y))];
        mDoorAt = [.. plan.Tiles.Select(tile => plan.Doors.IndexOf(tile))];
        mPlaces = new Vector2?[mWidth * mHeight];
        for (var i = 0; i < mPlaces.Length; i++)
            mPlaces[i] = FindPlace(new Vector2(i % mWidth + 0.5f, i / mWidth + 0.5f) / Fineness);
        var gathered = Gather(lights, 1, out var behindDoors);
        mStill = Paint(gathered);
        mSpills = FindSpills(gathered, behindDoors);
        if (lights.Exists(light => light.Kind == LightKind.Beacon))
            mWithLowBeacons = Paint(Gather(lights, BeaconAtItsLowest, out _));
        mShown = [.. mStill];
        Texture = new("Light", mWidth, mHeight, [.. mStill]) { Repeats = false };
    }

    /// <summary>Bottom row first.</summary>
    public Texture Texture { get; }

    public bool HasBeacons => mWithLowBeacons is not null;

    /// <summary>As it shows now.</summary>
    public Color At(Vector2 place)
    {
        var (x, y) = ShipPlan.TileAt(place * Fineness);
        var i = 4 * (Math.Clamp(x, 0, mWidth - 1) + mWidth * Math.Clamp(y, 0, mHeight - 1));
        return new(mShown[i] / 255f, mShown[i + 1] / 255f, mShown[i + 2] / 255f);
    }

    /// <summary>Paints the live lights over the still ones.</summary>
    /// <param name="ebb">From 0, with the beacons at their brightest, to 1.</param>
    /// <param name="openings">For each door of the plan, from 0 when it is shut to 1.</param>
    public void Show(float ebb, List<Light> live, float[] openings)
    {
        mStill.CopyTo(mShown, 0);
        var low = (int)(256 * ebb);
        for (var i = 0; mWithLowBeacons is not null && i < mShown.Length; i++)
            mShown[i] += (byte)((mWithLowBeacons[i] - mStill[i]) * low >> 8);
        foreach (var (door, pixel, gain) in mSpills)
        {
            for (var i = 0; openings[door] > 0 && i < 3; i++)
                mShown[4 * pixel + i] = (byte)Math.Clamp(mShown[4 * pixel + i] + 255 * gain[i] * openings[door], 0, 255);
        }
        foreach (var light in live)
        {
            Shine(light, (Picture: this, Openings: openings), static (on, light, pixel, share, door) =>
                on.Picture.Brighten(pixel, light.ColourAt(share), light.Strength * share * (door == NoDoor ? 1 : on.Openings[door])));
        }
        Texture.SetPixels(mShown);
    }

    private void Brighten(int pixel, Color colour, float part)
    {
        ReadOnlySpan<float> channels = [colour.R, colour.G, colour.B];
        for (var i = 0; i < channels.Length; i++)
            mShown[4 * pixel + i] += (byte)(int)((255 * channels[i] - mShown[4 * pixel + i]) * Math.Min(1, part));
    }

    // A pixel just off its surface takes the light of the surface's edge, or its own would bleed in.
    private Vector2? FindPlace(Vector2 pixel)
    {
        foreach (var dy in (ReadOnlySpan<float>)[0, -0.5f, 0.5f])
        {
            foreach (var dx in (ReadOnlySpan<float>)[0, -0.5f, 0.5f])
            {
                var place = pixel + new Vector2(dx, dy);
                var (x, y) = ShipPlan.TileAt(place);
                if (!mIsOfFaces && mPlan.IsFloor(x, y))
                    return place;
                if (mIsOfFaces && mPlan.IsWall(x, y) && mPlan.IsFloor(x, y - 1))
                    return new(place.X, y - 0.3f);
            }
        }
        return null;
    }

    private Gathered[] Gather(List<Light> lights, float beacons, out List<Ray> behindDoors)
    {
        var gathered = new Gathered[mPlaces.Length];
        behindDoors = [];
        foreach (var light in lights.Where(light => !mIsOfFaces || light.Kind != LightKind.Doorway))
        {
            var now = light.Kind == LightKind.Beacon ? light with { Strength = light.Strength * beacons } : light;
            Shine(now, (All: gathered, BehindDoors: behindDoors), static (on, light, pixel, share, door) =>
            {
                if (door == NoDoor)
                    on.All[pixel].Add(light, share);
                else
                    on.BehindDoors.Add(new(light, pixel, share, door));
            });
        }
        return gathered;
    }

    private byte[] Paint(Gathered[] gathered) => Blur([.. gathered.Select(ColourOf)]);

    private (int Door, int Pixel, Vector3 Gain)[] FindSpills(Gathered[] gathered, List<Ray> behindDoors)
    {
        var gains = new Dictionary<(int Door, int Pixel), Vector3>();
        foreach (var rays in behindDoors.GroupBy(ray => (ray.Door, ray.Pixel)))
        {
            var (door, pixel) = rays.Key;
            var sum = gathered[pixel];
            foreach (var ray in rays)
                sum.Add(ray.Light, ray.Share);
            var gain = ColourOf(sum, pixel) - ColourOf(gathered[pixel], pixel);
            // As soft as the rest of the picture.
            foreach (var near in (ReadOnlySpan<int>)[pixel, pixel, pixel - 1, pixel + 1, pixel - mWidth, pixel + mWidth])
            {
                if (IsOnSurface(near))
                    gains[(door, near)] = gains.GetValueOrDefault((door, near)) + gain / 6;
            }
        }
        return [.. gains.Select(spill => (spill.Key.Door, spill.Key.Pixel, spill.Value))];
    }

    private bool IsOnSurface(int pixel) => pixel >= 0 && pixel < mPlaces.Length && mPlaces[pixel] is not null;

    private Vector3 ColourOf(Gathered sum, int pixel)
    {
        var colour = sum.Weight > 0 ? Vector3.Lerp(mShade, sum.Colour / sum.Weight, Math.Min(1, sum.Strength)) : mShade;
        if (mIsOfFaces)
            return colour;
        if (mPlaces[pixel] is { } place)
            return colour * float.Lerp(DarkestAtWall, 1, Math.Min(1, DistanceToWall(place) + 2 * sum.Spot));
        return mPlan.IsSpace(pixel % mWidth / Fineness, pixel / mWidth / Fineness) ? Vector3.Lerp(mShade, Vector3.One, Starlight) : colour;
    }

    /// <param name="fallOn">Takes the target, the light, a pixel, its share of the light, and the door between them.</param>
    private void Shine<T>(in Light light, T target, Action<T, Light, int, float, int> fallOn)
    {
        // A face takes its light up to a tile and a half below its pixels.
        var from = (light.Place - new Vector2(light.Reach + 0.5f)) * Fineness;
        var to = (light.Place + new Vector2(light.Reach + 0.5f, light.Reach + 1.5f)) * Fineness;
        for (var y = Math.Max(0, (int)from.Y); y < Math.Min(mHeight, to.Y); y++)
        {
            for (var x = Math.Max(0, (int)from.X); x < Math.Min(mWidth, to.X); x++)
            {
                if (mPlaces[x + y * mWidth] is { } place && light.ShareAt(place) is > 0 and var share
                    && Reaches(light.Place, place, out var door))
                    fallOn(target, light, x + y * mWidth, share, door);
            }
        }
    }

    // Light passes one door at most. A door's own tile is always lit, and its own light shines to both sides.
    private bool Reaches(Vector2 from, Vector2 to, out int door)
    {
        door = NoDoor;
        var (first, last) = (IndexOf(from), IndexOf(to));
        var steps = (int)(Vector2.Distance(from, to) * 3) + 1;
        for (var step = 1; step < steps; step++)
        {
            var tile = IndexOf(Vector2.Lerp(from, to, (float)step / steps));
            if (tile == first || tile == last)
                continue;
            if (mIsWall[tile] || (door != NoDoor && mDoorAt[tile] != NoDoor && mDoorAt[tile] != door))
                return false;
            door = Math.Max(door, mDoorAt[tile]);
        }
        return true;

        int IndexOf(Vector2 place) =>
            Math.Clamp((int)place.X, 0, mPlan.Columns - 1) + mPlan.Columns * Math.Clamp((int)place.Y, 0, mPlan.Rows - 1);
    }

    private float DistanceToWall(Vector2 place)
    {
        var nearest = 1f;
        for (var i = 0; i < 9; i++)
        {
            var corner = new Vector2((int)place.X + i % 3 - 1, (int)place.Y + i / 3 - 1);
            if (mPlan.IsWall((int)corner.X, (int)corner.Y))
                nearest = Math.Min(nearest, Vector2.Distance(place, Vector2.Clamp(place, corner, corner + Vector2.One)));
        }
        return nearest;
    }

    private byte[] Blur(Vector3[] colours)
    {
        var pixels = new byte[4 * colours.Length];
        for (var i = 0; i < colours.Length; i++)
        {
            var (sum, count) = (2 * colours[i], 2);
            foreach (var near in (ReadOnlySpan<int>)[i - 1, i + 1, i - mWidth, i + mWidth])
            {
                if (IsOnSurface(i) && IsOnSurface(near))
                    (sum, count) = (sum + colours[near], count + 1);
            }
            var colour = 255 * sum / count;
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = ((byte)colour.X, (byte)colour.Y, (byte)colour.Z, 255);
        }
        return pixels;
    }

    private static Vector3 ToVector(Color colour) => new(colour.R, colour.G, colour.B);

    private readonly record struct Ray(Light Light, int Pixel, float Share, int Door);

    /// <summary>All the light that falls on one pixel.</summary>
    private struct Gathered
    {
        public Vector3 Colour;
        public float Weight, Strength, Spot;

        public void Add(in Light light, float share)
        {
            var (strength, isSpot) = (light.Strength * share, light.Kind == LightKind.Spot);
            var weight = isSpot ? strength * float.Lerp(1, SpotWeight, share) : strength;
            Colour += ToVector(light.ColourAt(share)) * weight;
            Weight += weight;
            Strength += strength;
            Spot += isSpot ? strength : 0;
        }
    }
}
