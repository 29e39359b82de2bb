using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>What the dressing makes of the objects of a scene: decor keeps away from them, and light falls on those that matter.</summary>
public static class PlacedObjects
{
    public static void Note(ShipPlan plan, LightPlan lights)
    {
        foreach (var thing in World.FindAll<LogicInGame>(includeInactive: true).Where(thing => !thing.Owner.Root.IsPersistent))
        {
            var tile = plan.TileOf(thing);
            plan.Take(tile.x, tile.y);
            if (thing.mType is InGameType.Door or InGameType.SystemDoor)
                plan.Doors.Add(tile);
            if (thing is LogicConnectable { mStartsRemote: false, mHudMode: not ButtonMode.Hide } device)
                NoteButton(device, plan);
            if (IsDevice(thing) && plan.Devices.Add(tile))
                lights.AddSpot(tile);
            if (IsHardToSee(thing.mType, plan.Mood))
                FollowWithLight(thing);
            if (thing is NodeTileTypeChanger { MakesTearable: true })
                plan.MakeTearable(tile);
        }
        foreach (var source in World.FindAll<LightSource>().Where(source => !source.IsLive))
            lights.Add(source.On(plan));
        foreach (var (x, y) in plan.Tiles.Where(tile => plan.IsAtBreakable(tile.x, tile.y)))
            plan.Take(x, y);
    }

    private static void NoteButton(LogicConnectable device, ShipPlan plan)
    {
        if (device.GetComponentInChildren<HudElementConnectableButton>(includeInactive: true) is not { } button)
            return;
        device.SetHudElementPosition(button);
        // That of a door floats over the upper edge of a wall, and what hangs there sticks out below it.
        plan.BehindButtons.Add(ShipPlan.TileAt(plan.PlaceOf(button) - new Vector2(0, 0.2f)));
    }

    private static bool IsDevice(LogicInGame thing) => thing
        is LogicConnectable and not LogicEnergyDoor { mHidden: true }
        or LogicVentilation or LogicElevator or LogicPincho or LogicNuclearTank or LogicCapsule;

    // Black in the shade, and green on the grass.
    private static bool IsHardToSee(InGameType type, ShipMood mood) =>
        type == InGameType.BlackFurax || (type, mood) is (InGameType.Ultor, ShipMood.Garden);

    private static void FollowWithLight(LogicInGame thing)
    {
        var holder = new SceneObject("Light", thing.Owner.FindChild("GraphicsParent") ?? thing.Owner);
        holder.SetActive(false);
        var light = holder.AddComponent<LightSource>();
        (light.IsLive, light.Strength) = (true, 0.55f);
        holder.SetActive(true);
    }
}
