using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A map of 6 by 6 cells of 10 units, with a sheet of 4 by 2 pictures of 8 pixels.</summary>
public sealed class BrushTests : IDisposable
{
    private readonly TileMap mMap = new SceneObject("Map").AddComponent<TileMap>();

    public BrushTests()
    {
        (mMap.tileSizeOutput, mMap.tileSizeTexture, mMap.tileMapSize) = (new(10), new(8), new(6));
        mMap.material = new Material(new Texture("sheet", 40, 20, null));
        mMap.MakeEmptyLayers();
    }

    public void Dispose() => GameSetup.Forget();

    [Fact]
    public void A_resized_brush_keeps_its_cells_in_their_places_and_a_copy_shares_none()
    {
        var (brush, copy) = (Block(2, 1, 2, 3, 4), new PavekTemplate());
        brush.otherSelectedTilesList.Add(new(0) { array = Block(1, 7).selectedTilesList });
        brush.lFlippedVertical = true;
        brush.Resize(3, 3);
        PavekManager.instance.templateCount = 4;
        copy.Init(brush);
        brush.GetTileData(0, 0)!.id = brush.otherSelectedTilesList[0].array[0].id = 9;

        Assert.Equal([1, 2, -1, 3, 4, -1, -1, -1, -1], copy.selectedTilesList.Select(cell => cell.id));
        Assert.Equal((7, false, "Template 4"), (copy.otherSelectedTilesList[0].array[0].id, copy.lFlippedVertical, copy.name));
        Assert.Equal("New Rule (Clone)", new TileReplacerSet().rules[0].Clone().Clone().name);
    }

    [Theory]
    [InlineData(TileInstance.Rotation.r0, false, false, 0, 0)]
    [InlineData(TileInstance.Rotation.r90, false, false, 1, 1)]
    [InlineData(TileInstance.Rotation.r90, true, false, 0, 0)]
    [InlineData(TileInstance.Rotation.r0, true, true, 3, 1)]
    public void The_top_left_of_a_picture_turns_and_flips(
        TileInstance.Rotation rotation, bool across, bool along, int inMarker, int inPreview)
    {
        var brush = Block(1, 5);
        var cell = brush.selectedTilesList[0];
        (cell.rotation, cell.flippedHorizontally, cell.flippedVertically) = (rotation, across, along);
        var (marker, preview) = (PavekMarker.CreateMarker(mMap), PreviewBrush.CreatePreviewBrush(mMap));
        marker.Init(brush);
        preview.Init(brush, 1, 1, true, true, 0, 0);

        var topLeft = new Vector2(11 / 40f, 1 - 11 / 20f);
        Assert.Equal(topLeft, marker.meshRenderer.SharedMesh!.TextureCoordinates[inMarker]);
        Assert.Equal(topLeft, preview.meshRenderer.SharedMesh!.TextureCoordinates[inPreview]);
    }

    [Fact]
    public void The_preview_repeats_the_brush_in_the_direction_of_the_drag_until_it_is_too_big()
    {
        var preview = PreviewBrush.CreatePreviewBrush(mMap);
        preview.Init(Block(2, 1, 2, 3, 4), 3, 2, false, true, 0, 0);
        var firstCorners = preview.meshRenderer.SharedMesh!.Vertices.Where((_, i) => i % 16 == 2).Select(corner => corner.ToVector2());
        Assert.Equal([new(0, 0), new(0, 20), new(-20, 0), new(-20, 20), new(-40, 0), new(-40, 20)], firstCorners);

        preview.Init(Block(1, 1), 125, 130, true, true, 0, 0);
        Assert.Null(preview.meshRenderer.SharedMesh);
    }

    [Fact]
    public void A_marker_keeps_nothing_of_the_brush_before()
    {
        var marker = PavekMarker.CreateMarker(mMap);
        marker.Init(Block(2, 1, 2));
        marker.Init(Block(2, 1, TileInstance.Empty));
        Assert.Equal(new Vector3[4], marker.meshRenderer.SharedMesh!.Vertices[4..]);
    }

    [Fact]
    public void Rules_replace_what_fits_within_their_area_and_strew_no_twins_side_by_side()
    {
        var layer = mMap.GetLayer(0);
        foreach (var cell in layer.tileData!)
            cell.id = 0;
        layer.GetTileData(1, 0)!.id = layer.GetTileData(1, 4)!.id = 1;
        var belowMark = new TileReplacerRule("Drip") { source = Block(1, 1, 0), destination = Block(1, TileInstance.Empty, 2) };
        new TileReplacerSet { rules = [belowMark] }.Apply(layer, default);
        var strewn = new TileReplacerRule("Dirt") { source = Block(1, 0), destination = Block(1, 3), chance = 99.99f };
        new TileReplacerSet { rules = [strewn], entireMap = false, area = new(3, 0, 3, 3) }.Apply(layer, default);

        var rows = layer.tileData.Chunk(6).Reverse().Select(row => string.Concat(row.Select(cell => cell.id)));
        Assert.Equal(["000000", "010000", "020000", "000303", "000000", "010303"], rows);
    }

    private static PavekTemplate Block(int width, params int[] ids) =>
        new() { selectedTilesWidth = width, selectedTilesList = [.. ids.Select(id => new TileInstance(id, default, default))] };
}
