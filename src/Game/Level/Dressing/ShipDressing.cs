using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Makes a ship of a level's grid: floors, walls, light and decor follow from the tiles and from what stands on them.
/// Each grid gets one by itself; an author who places one in the scene only writes what should be otherwise.
/// </summary>
public sealed class ShipDressing : Component
{
    public ShipMood Mood;

    /// <summary>Another word gives other decor; left empty, the name of the level decides.</summary>
    public string Seed = "";

    public List<DressedRoom> Rooms = [];

    public List<DressedSpot> Decor = [];

    protected override void OnCreated()
    {
        if (World.FindFirst<TileMapGame>() is not { TileList.Length: > 0 } map || SpriteAtlas.Load("props/props") is not { } propPictures
            || SpriteAtlas.Load("ship/plates") is not { } plates || SpriteAtlas.Load("ship/floors") is not { } floors
            || SpriteAtlas.Load("ship/faces") is not { } faces || SpriteAtlas.Load("ship/walls") is not { } walls)
            return;
        var dice = TileDice.For(Seed == "" ? Scenes.ActiveName : Seed);
        var plan = new ShipPlan(map, dice, Mood == ShipMood.ByChapter ? MoodOfChapter() : Mood);
        var lights = new LightPlan(plan);
        var (props, decor) = (new PropDressing(plan, propPictures, lights), new WallDecor(plan, lights));
        var onFloor = new List<(string, Vector2)>();
        ChooseThemes(plan);
        PlacedObjects.Note(plan, lights);
        foreach (var wish in Decor)
            Grant(wish.Piece, wish.At + new Vector2(0.5f));
        props.FillBlockedTiles();
        decor.DecorateAll();
        // The landmarks among what was hung are sprites of their own.
        var hung = decor.Hung.Where(thing => !props.Put(thing.Picture, new(thing.X, thing.Y + 0.5f))).ToList();
        lights.Complete();

        var light = map.Owner.AddComponent<ShipLight>();
        light.Paint(plan, lights.Lights);
        if (map.TileList.Any(tile => tile.CanBeWater()))
            (map.Flood = map.Owner.AddComponent<FloodMap>()).Cover(plan);
        var materials = new ShipMaterials(map, light);
        // The floor first: the void expects it as the first child of the graphics.
        new FloorDressing(plan, plates, floors, materials).Lay(onFloor);
        new KerbDressing(plan, floors, materials).Raise();
        map.Owner.AddComponent<TornEdges>().Watch(plan, floors);
        if (World.FindAll<LogicSoldier>(includeInactive: true) is { Count: > 0 } guards)
            map.Owner.AddComponent<WatchedFloor>().Cover(plan, guards, materials);
        new WallDressing(plan, faces, walls, materials).Raise(hung, lights.RimLamps, light);
        props.Show(light);
        new SpaceDressing(plan, map).Open();

        void Grant(string piece, Vector2 place)
        {
            var (x, y) = ShipPlan.TileAt(place);
            var isOnWall = plan.IsWall(x, y);
            if (piece == "")
                plan.Take(x, y);
            else if (piece == "Light")
                lights.AddPool(place);
            else if (isOnWall && plan.IsWall(x, y - 1))
                ContentProblems.Add(Owner, $"'{piece}' cannot show at {x},{y}: there is neither floor nor the face of a wall");
            else if (isOnWall && (piece == "Lamp" || walls.Find(piece) is not null))
                decor.Hang(piece, place.X, y);
            else if (!isOnWall && floors.Find(piece) is not null)
                LayOnFloor(piece, place);
            else if (!props.Put(piece, place))
                ContentProblems.Add(Owner, $"there is no '{piece}' for the {(isOnWall ? "wall" : "floor")} at {x},{y}");
        }

        void LayOnFloor(string piece, Vector2 place)
        {
            onFloor.Add((piece, place));
            plan.Take((int)place.X, (int)place.Y);
        }
    }

    // The last night begins in the garden and goes on in the shaft.
    private static ShipMood MoodOfChapter()
    {
        // A level that is started directly is dressed before its root has read the table of levels.
        var data = GameDataLoaderModule.GetInstance();
        if (data.GetLevelInfoData().Count == 0)
            data.LoadData();
        return (GameManager.GetLevelChapter(), GameManager.GetLevelNumber()) switch
        {
            (7, _) => ShipMood.Cold,
            (8, 1) => ShipMood.Garden,
            (8, _) => ShipMood.Alarm,
            _ => ShipMood.Service,
        };
    }

    private void ChooseThemes(ShipPlan plan)
    {
        foreach (var wish in Rooms)
        {
            if (plan.RoomAt((int)wish.At.X, (int)wish.At.Y) is { } room)
                room.Theme = wish.Theme;
            else
                ContentProblems.Add(Owner, $"there is no room at {wish.At.X},{wish.At.Y} to dress");
        }
    }
}
