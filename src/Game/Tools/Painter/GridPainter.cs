using System.Drawing;
using System.Numerics;
using System.Xml;
using NightShift.Engine;
using Color = NightShift.Engine.Color;

namespace NightShift.Game;

/// <summary>Paints the grid of a scene with the mouse: a brush for each sign of its legend, and a drag fills a rectangle.</summary>
public sealed class GridPainter : Component
{
    private const string SceneName = "Painter";
    private const float Cell = 100;
    private const float PanelWidth = 350;
    private const float LineHeight = 20;

    private static GridFile? sToOpen;

    private GridFile mFile = null!;
    private List<char> mSigns = [];
    private List<string> mBrushNames = [];
    private TileMap mMap = null!;
    private TileMapGame mGrid = null!;
    private PavekMarker mMarker = null!;
    private PreviewBrush mPreview = null!;
    private PanelStyle mPanel = null!;
    private int mBrush;
    private bool mIsChoosing;
    private TilePos? mDragStart;
    private string mTrouble = "";

    private TileLayer Floor => mMap.GetLayer(0);

    private IEnumerable<(int X, int Y)> Cells =>
        Enumerable.Range(0, mFile.Columns * mFile.Rows).Select(i => (i % mFile.Columns, i / mFile.Columns));

    /// <summary>Loads the painter with that scene file. Throws when the file has no grid that can be painted.</summary>
    public static void Open(string path)
    {
        var file = new GridFile(path);
        var legend = TileLegend.Find(file.Legend) ?? throw new FormatException($"there is no legend '{file.Legend}'");
        for (var i = 0; i < file.Columns * file.Rows; i++)
        {
            if (file[i % file.Columns, i / file.Columns] is var sign && legend[sign] is null)
                throw new FormatException($"the legend has no sign '{sign}'");
        }
        sToOpen = file;
        PavekManager.SetTileMapName(Path.GetFileNameWithoutExtension(path));
        Resources.Supply($"scenes/{SceneName}.xml", """<scene><object name="Painter"><GridPainter/></object></scene>""");
        Scenes.Load(SceneName);
    }

    public char SignAt(int x, int y) => mSigns[Floor.GetTileData(x, y)!.id];

    /// <summary>The pixel in the middle of a cell.</summary>
    public static Vector2 PixelOf(int x, int y) => Camera.Main!.WorldToScreen(new Vector3(x + 0.5f, y + 0.5f, 0) * Cell);

    protected override void OnCreated()
    {
        (mFile, sToOpen) = (sToOpen!, null);
        var legend = TileLegend.Find(mFile.Legend)!;
        mSigns = [.. legend.Signs];
        mBrushNames = mSigns.ConvertAll(sign => SignSheet.Describe(sign, legend[sign]!));
        new SceneObject("Camera").AddComponent<Camera>().ClearColor = Color.FromRgb(0x1b1030);
        mPanel = Owner.AddComponent<PanelStyle>();
        MakeMap(SignSheet.Paint(legend, mSigns));
        NameObjects();
        mMarker = PavekMarker.CreateMarker(mMap);
        mPreview = PreviewBrush.CreatePreviewBrush(mMap);
        TakeBrush();
        FitCamera();
    }

    protected override void OnFrame()
    {
        FitCamera();
        var place = Camera.Main!.ScreenToWorld(Input.MousePosition) / Cell;
        var pointed = new TilePos((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
        var isOnMap = Floor.GetTileData(pointed.x, pointed.y) is not null;
        ShowPanel(isOnMap ? $"{pointed.x},{pointed.y}" : "");

        if (Input.WasMousePressed(0) && isOnMap)
            mDragStart = pointed;
        mMarker.Owner.SetActive(isOnMap && mDragStart is null);
        mMarker.Transform.Position = new Vector3(pointed.x, pointed.y, 0) * Cell;
        mPreview.Owner.SetActive(mDragStart is not null);
        if (mDragStart is { } start)
            Drag(start, new(Math.Clamp(pointed.x, 0, mFile.Columns - 1), Math.Clamp(pointed.y, 0, mFile.Rows - 1)));
        else if (Input.IsDown(Key.LeftControl) || Input.IsDown(Key.RightControl))
            ObeyKeys();
    }

    private void MakeMap(Texture sheet)
    {
        mGrid = new SceneObject("Grid").AddComponent<TileMapGame>();
        PavekManager.instance.activeTileMap = mMap = Owner.AddComponent<TileMap>();
        mMap.material = mMap.materialNoOverlay = new Material(sheet);
        (mMap.tileSizeTexture, mMap.borderSize) = (new(SignSheet.Swatch), Vector2.Zero);
        (mMap.tileSizeOutput, mMap.tileMapSize) = (new(Cell), new(mFile.Columns, mFile.Rows));
        (mMap.numberOfHeightLayers, mMap.numberOfPaintingsLayers, mMap.tileHeight) = (1, 0, 1);
        mMap.MakeEmptyLayers();
        foreach (var (x, y) in Cells)
            Floor.GetTileData(x, y)!.id = mSigns.IndexOf(mFile[x, y]);
        Bake(Cells);
    }

    // Without them one would wall in a door.
    private void NameObjects()
    {
        foreach (var thing in mFile.Scene.Elements("object"))
        {
            if (((string?)thing.Attribute("tile"))?.Split(',') is not [var column, var row]
                || !int.TryParse(column, out var x) || !int.TryParse(row, out var y))
                continue;
            var text = new SceneObject("Name").AddComponent<TextMesh>();
            text.Text = (string?)thing.Attribute("name") ?? Path.GetFileName((string?)thing.Attribute("template")) ?? "?";
            (text.Anchor, text.OutlineWidth, text.CharacterSize) = (TextAnchor.MiddleCenter, 0.15f, 1.5f);
            text.Transform.Position = new((x + 0.5f) * Cell, (y + 0.5f) * Cell, -10);
        }
    }

    /// <summary>The whole grid, to the right of the panel.</summary>
    private void FitCamera()
    {
        var (camera, size) = (Camera.Main!, mMap.tileMapSize * Cell);
        var unit = MathF.Max((size.X + Cell) / MathF.Max(1, Screen.Width - PanelWidth), (size.Y + Cell) / Screen.Height);
        camera.OrthographicSize = unit * Screen.Height / 2;
        camera.Transform.Position = new(size.X / 2 - unit * PanelWidth / 2, size.Y / 2, -500);
    }

    private void ShowPanel(string pointed)
    {
        var isChanged = Cells.Any(cell => SignAt(cell.X, cell.Y) != mFile[cell.X, cell.Y] && !AreBothSpace(cell.X, cell.Y));
        mPanel.Label(Line(0), PavekManager.GetTileMapName(SceneName) + (isChanged ? "  (not saved)" : ""), isChanged);
        mPanel.Label(Line(1), "Ctrl + Z undo, Y redo, S save      " + pointed, false);
        if (mTrouble != "")
            mPanel.Label(new(0, Screen.Height - LineHeight, Screen.Width, LineHeight), mTrouble, true);
        Popup.List(Line(3), ref mIsChoosing, ref mBrush, "Brush (hold):  " + mBrushNames[mBrush], mBrushNames, mPanel, TakeBrush);

        static RectangleF Line(int number) => new(0, number * LineHeight, PanelWidth, LineHeight);
    }

    private bool AreBothSpace(int x, int y) => SignAt(x, y) == ' ' && mFile[x, y] == GridFile.VisibleBlank;

    private void TakeBrush()
    {
        mMap.selection.Clear();
        mMap.selection.selectedTilesList[0].id = mBrush;
        mMarker.Init(mMap.selection);
    }

    private void Drag(TilePos from, TilePos to)
    {
        var (across, along) = (Math.Abs(to.x - from.x) + 1, Math.Abs(to.y - from.y) + 1);
        mPreview.Transform.Position = new Vector3(from.x, from.y, 0) * Cell;
        mPreview.Init(mMap.selection, across, along, to.x >= from.x, to.y >= from.y, 0, 0);
        if (Input.IsMouseDown(0))
            return;
        mDragStart = null;
        var area = new Rectangle(Math.Min(from.x, to.x), Math.Min(from.y, to.y), across, along);
        Paint([.. Cells.Where(cell => area.Contains(cell.X, cell.Y) && SignAt(cell.X, cell.Y) != mSigns[mBrush])]);
    }

    private void Paint(List<(int X, int Y)> changed)
    {
        // A stroke that changes nothing must not take away what can be redone.
        if (changed.Count == 0)
            return;
        mMap.BeginActionStore();
        foreach (var (x, y) in changed)
        {
            var (cell, group, index) = (Floor.GetTileData(x, y)!, TileLayerUtil.TileToGroup(Floor, x, y), x + y * mFile.Columns);
            mMap.AddUndo(mMap, mGrid, Floor, cell.Clone(), index, x, y, group.x, group.y, false, -1);
            cell.id = mBrush;
            mMap.AddRedo(mMap, mGrid, Floor, cell.Clone(), index, x, y, group.x, group.y, false, -1);
        }
        Bake(changed);
    }

    private void Bake(IEnumerable<(int X, int Y)> cells)
    {
        foreach (var group in cells.Select(cell => TileLayerUtil.TileToGroup(Floor, cell.X, cell.Y)).Distinct())
            TileLayerUtil.RedrawGroup(mMap, mGrid, Floor, group.x, group.y, false, -1);
    }

    private void ObeyKeys()
    {
        if (Input.WasPressed(Key.Z))
            mMap.OnUndo();
        else if (Input.WasPressed(Key.Y))
            mMap.OnRedo();
        else if (Input.WasPressed(Key.S))
            Save();
    }

    private void Save()
    {
        try
        {
            // Its objects are written by hand, perhaps since the grid was opened.
            var file = mFile.ReadAgain();
            file.Save(SignAt);
            (mFile, mTrouble) = (file, "");
        }
        catch (Exception trouble) when (trouble is IOException or UnauthorizedAccessException or FormatException or XmlException)
        {
            mTrouble = "Not saved: " + trouble.Message;
        }
    }
}
