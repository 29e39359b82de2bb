using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A map of 10 by 10 cells of 10 units, with a sheet of 4 by 2 pictures of 8 pixels.</summary>
public class TileMapTests : IDisposable
{
    private readonly TileMapGame mGrid = new SceneObject("Grid").AddComponent<TileMapGame>();
    private readonly TileMap mMap = new SceneObject("Map").AddComponent<TileMap>();

    public TileMapTests()
    {
        mMap.tileSizeOutput = new(10);
        mMap.tileSizeTexture = new(8);
        mMap.material = new Material(new Texture("sheet", 40, 20, null));
        mMap.materialNoOverlay = new Material(mMap.material);
        mMap.tileset = mMap.Owner.AddComponent<PavekTileset>();
        mMap.tileset.tiles = [.. Enumerable.Range(0, 8).Select(_ => new PavekTile())];
        mMap.MakeEmptyLayers();
    }

    public void Dispose() => GameSetup.Forget();

    [Fact]
    public void A_floor_cell_becomes_a_quad_of_its_group_with_its_picture_of_the_sheet()
    {
        Paint(mMap.GetLayer(0), 9, 9, 5);
        Paint(mMap.GetPaintingsLayer(0, 0), 9, 9, 1);

        var group = Baked("Layer 0/group_1_1")!;
        Assert.Equal(new Vector3(90, 80, 0), group.Transform.LocalPosition);
        Assert.Equal([new(0, 20, 384), new(10, 20, 384), new(0, 10, 384), new(10, 10, 384)], MeshOf(group).Vertices);
        Assert.Equal([new(11, 9), new(19, 9), new(11, 1), new(19, 1)], PixelsOf(group));
        Assert.Equal(384 - 0.0032f, MeshOf(Baked("Paintings Level 1 - 0/group_1_1")!).Vertices[0].Z);
    }

    [Theory]
    [InlineData(TileInstance.Rotation.r90, false, 10, 10, 0)]
    [InlineData(TileInstance.Rotation.r90, true, 0, 10, 2)]
    [InlineData(TileInstance.Rotation.r270, false, 0, 0, 0)]
    public void A_cell_is_turned_and_then_flipped(TileInstance.Rotation rotation, bool flipped, float x, float y, int firstCorner)
    {
        Paint(mMap.GetLayer(0), 0, 0, 0, cell => (cell.rotation, cell.flippedHorizontally) = (rotation, flipped));
        var mesh = MeshOf(Baked("Layer 0/group_0_0")!);
        Assert.Equal(new Vector3(x, y, 384), mesh.Vertices[0]);
        Assert.Equal(firstCorner, mesh.Triangles[0]);
    }

    [Fact]
    public void A_turn_of_a_cell_with_one_flip_makes_it_the_other()
    {
        var cell = new TileInstance(0, default, default) { flippedHorizontally = true };
        var before = cell.Clone();
        cell.RotateRight();
        Assert.Equal((TileInstance.Rotation.r90, false, true), (cell.rotation, cell.flippedHorizontally, cell.flippedVertically));
        cell.RotateLeft();
        Assert.True(cell.HasSameParameters(before));
    }

    [Theory]
    [InlineData(false, 11, 15)]
    [InlineData(true, 15, 19)]
    public void What_can_flood_is_an_object_of_its_own_and_a_corridor_is_two(bool mirrored, float leftFrom, float leftTo)
    {
        const string path = "Layer 0/group_0_0/independant_tile_3_5";
        Paint(mMap.GetLayer(0), 3, 5, 1, cell => cell.waterTileOptions = WaterTileOptions.CanBeFlooded);
        Assert.Equal(new Vector3(35, 55, 0), Baked(path)!.Transform.Position);
        Assert.Same(mMap.material, Baked(path)!.GetComponent<MeshRenderer>()!.SharedMaterial);
        Assert.Empty(MeshOf(Baked(path)!.Parent!).Vertices);

        Paint(mMap.GetLayer(0), 3, 5, 1, cell =>
            (cell.waterTileOptions, cell.flippedHorizontally) = (WaterTileOptions.PasilloVerticalFlooded, mirrored));
        Assert.Null(Baked(path));
        var (left, right) = (Baked(path + "_LEFT")!, Baked(path + "_RIGHT")!);
        Assert.Equal((-5, 0, 5), (MeshOf(left).Bounds.Min.X, MeshOf(left).Bounds.Max.X, MeshOf(right).Bounds.Max.X));
        Assert.Equal((leftFrom, leftTo), (PixelsOf(left)[0].X, PixelsOf(left)[1].X));

        Paint(mMap.GetLayer(0), 3, 5, 1, cell => cell.waterTileOptions = WaterTileOptions.None);
        Assert.Empty(Baked("Layer 0/group_0_0")!.Children);
    }

    [Fact]
    public void Walls_of_one_depth_are_one_mesh_and_take_the_options_of_their_floor()
    {
        mMap.GetLayer(0).GetTileData(9, 9)!.specialOptions = SpecialTileOptions.AraneaBreakable;
        foreach (var (x, y, height) in ((int, int, int)[])[(1, 3, 1), (1, 4, 2), (4, 3, 1), (6, 3, 1), (1, 6, 1), (9, 9, 1)])
            Paint(mMap.GetLayer(height), x, y, 0);

        var slices = Baked("Layer Other/Group0_0")!.Children.Select(MeshOf);
        Assert.Equal([(4, 224f, 224f), (16, 128f, 128f)], slices.Select(mesh => (mesh.Vertices.Length, mesh.Bounds.Min.Z, mesh.Bounds.Max.Z)));
        Assert.Equal(new Vector3(95, 95, 0), Baked("Layer Other/Group1_1/group_1_1_0_NoOverlay/independant_tile_9_9")!.Transform.Position);
    }

    [Fact]
    public void Undo_and_redo_rewrite_and_rebake_and_a_new_edit_drops_what_was_undone()
    {
        var floor = mMap.GetLayer(0);
        for (var x = 0; x < 3; x++)
            Paint(floor, x, 0, x);
        mMap.BeginActionStore();
        mMap.BeginActionStore();
        mMap.OnUndo();
        mMap.OnUndo();
        Assert.Equal("0 1 -1, 2 quads", Row());
        mMap.OnUndo();
        Paint(floor, 2, 0, 7);
        mMap.OnRedo();
        Assert.Equal("0 -1 7, 2 quads", Row());

        mMap.UndoAll();
        mMap.OnUndo();
        Assert.Null(Baked("Layer 0/group_0_0"));
        mMap.OnRedo();
        Assert.Equal("0 -1 -1, 1 quads", Row());

        string Row() =>
            $"{string.Join(' ', floor.tileData![..3].Select(cell => cell.id))}, {MeshOf(Baked("Layer 0/group_0_0")!).Vertices.Length / 4} quads";
    }

    [Fact]
    public void There_is_nothing_off_the_map_and_beyond_the_tileset()
    {
        var floor = mMap.GetLayer(0);
        Assert.All([floor.GetTileData(-1, 0), floor.GetTileData(10, 0), floor.GetTileData(0, 10)], Assert.Null);
        floor.GetTileData(0, 0)!.id = 8;
        Assert.Null(floor.GetPavek(0, 0));
    }

    // As an editor does it: one step of the history, applied by undoing and redoing it.
    private void Paint(TileLayer layer, int x, int y, int id, Action<TileInstance>? change = null)
    {
        var old = layer.GetTileData(x, y)!;
        var cell = old.Clone();
        cell.id = id;
        change?.Invoke(cell);
        var (group, level) = (TileLayerUtil.TileToGroup(layer, x, y), old.levelPaintings);
        mMap.BeginActionStore();
        mMap.AddUndo(mMap, mGrid, layer, old.Clone(), x + 10 * y, x, y, group.x, group.y, level >= 0, level);
        mMap.AddRedo(mMap, mGrid, layer, cell, x + 10 * y, x, y, group.x, group.y, level >= 0, level);
        mMap.OnUndo();
        mMap.OnRedo();
    }

    private SceneObject? Baked(string path) => mGrid.Owner.FindChild($"Graphics/{path}");

    private static Mesh MeshOf(SceneObject baked) => baked.GetComponent<MeshRenderer>()!.SharedMesh!;

    private static Vector2[] PixelsOf(SceneObject baked) =>
        [.. MeshOf(baked).TextureCoordinates.Select(place => Vector2.Round(place * new Vector2(40, 20)))];
}
