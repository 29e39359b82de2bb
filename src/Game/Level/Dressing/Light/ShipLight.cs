using System.Numerics;
using System.Runtime.InteropServices;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The light of a level on its floors, walls and decor. Figures, devices and hazards are never tinted: so they stand out.
/// Most of it is painted once; beacons, doors and live sources keep it moving.
/// </summary>
public sealed class ShipLight : Component
{
    private const float BeaconSeconds = 2.2f;

    /// <summary>The light behind a door comes and goes in this time.</summary>
    private const float DoorSeconds = 0.3f;

    /// <summary>How much of decor's own colour shows whatever the light.</summary>
    private const float DecorWhite = 0.68f;

    private readonly List<Light> mLive = [];
    private readonly List<Light> mShown = [];
    private ShipPlan mPlan = null!;
    private LogicDoorBase?[] mDoors = [];
    private float[] mOpenings = [];
    private float mBeaconPhase;

    public LightPicture OnFloor { get; private set; } = null!;

    public LightPicture OnFaces { get; private set; } = null!;

    public void Paint(ShipPlan plan, List<Light> lights)
    {
        mPlan = plan;
        var doors = World.FindAll<LogicDoorBase>(includeInactive: true);
        mDoors = [.. plan.Doors.Select(tile => doors.Find(door => plan.TileOf(door) == tile))];
        mOpenings = new float[mDoors.Length];
        OnFloor = new(plan, lights, isOfFaces: false);
        OnFaces = new(plan, lights, isOfFaces: true);
    }

    public Color OfStandingDecor(Vector2 place) => Color.Lerp(OnFloor.At(place), Color.White, DecorWhite);

    public Color OfHungDecor(Vector2 place) => Color.Lerp(OnFaces.At(place), Color.White, DecorWhite);

    protected override void OnLateFrame()
    {
        mLive.Clear();
        for (var i = 0; i < LightSource.Live.Count; i++)
        {
            if (LightSource.Live[i].IsAlive)
                mLive.Add(LightSource.Live[i].On(mPlan));
        }
        if (!FollowDoors() && !OnFloor.HasBeacons && CollectionsMarshal.AsSpan(mLive).SequenceEqual(CollectionsMarshal.AsSpan(mShown)))
            return;
        mShown.Clear();
        mShown.AddRange(mLive);
        mBeaconPhase = (mBeaconPhase + Time.Delta / BeaconSeconds) % 1;
        var ebb = 0.5f - 0.5f * MathF.Cos(mBeaconPhase * MathF.Tau);
        OnFloor.Show(ebb, mLive, mOpenings);
        OnFaces.Show(ebb, mLive, mOpenings);
    }

    /// <summary>True if one has moved.</summary>
    private bool FollowDoors()
    {
        var (hasMoved, step) = (false, Time.Delta / DoorSeconds);
        for (var i = 0; i < mDoors.Length; i++)
        {
            var door = mDoors[i];
            var isShut = door != null && door.IsClosedOrClosing();
            var opening = Math.Clamp(mOpenings[i] + (isShut ? -step : step), 0, 1);
            hasMoved |= opening != mOpenings[i];
            mOpenings[i] = opening;
        }
        return hasMoved;
    }
}
