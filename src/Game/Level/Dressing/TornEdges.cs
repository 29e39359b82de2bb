using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The jagged rim of the floor wherever it ends at space. It follows the tiles as they are torn out and come back.</summary>
public sealed class TornEdges : Component
{
    /// <summary>The same for every new rim, so that the infrared view knows them again.</summary>
    private readonly Dictionary<Texture, Material> mMaterials = [];

    private ShipPlan mPlan = null!;
    private SpriteAtlas mAtlas = null!;
    private TilePos[] mWatched = [];
    private bool[] mIsGone = [];
    private SceneObject? mShown;

    public void Watch(ShipPlan plan, SpriteAtlas atlas)
    {
        (mPlan, mAtlas) = (plan, atlas);
        mWatched = [.. plan.Tiles.Where(tile => plan.CanTear(tile.x, tile.y) || plan.CanBreak(tile.x, tile.y))];
        mIsGone = new bool[mWatched.Length];
        Lay();
    }

    protected override void OnLateFrame()
    {
        var hasChanged = false;
        for (var i = 0; i < mWatched.Length; i++)
        {
            var isGone = mPlan.IsSpace(mWatched[i].x, mWatched[i].y);
            hasChanged |= isGone != mIsGone[i];
            mIsGone[i] = isGone;
        }
        if (!hasChanged)
            return;
        Lay();
        // A ship that is only looked at has no game on it.
        if (GraphicsManager.GetInstance() is { } graphics)
            graphics.GetInfraredManager().AddToShip(mShown!);
    }

    private void Lay()
    {
        var mesh = new PieceMesh(mAtlas, mPlan.Map, MaterialOf);
        foreach (var (x, y) in mPlan.Floor)
        {
            Tear(mesh, x, y, "N", 0, 1);
            Tear(mesh, x, y, "E", 1, 0);
            Tear(mesh, x, y, "W", -1, 0);
            Tear(mesh, x, y, "S", 0, -1);
        }
        mShown?.Destroy();
        mShown = mesh.Show("TornEdges", ShipDepths.TornEdges(mPlan.Map));
    }

    private Material MaterialOf(Texture page)
    {
        if (!mMaterials.TryGetValue(page, out var material))
            mMaterials[page] = material = new Material(page) { Name = mAtlas.Name };
        return material;
    }

    private void Tear(PieceMesh mesh, int x, int y, string side, int dx, int dy)
    {
        if (!mPlan.IsSpace(x + dx, y + dy))
            return;
        var dice = mPlan.Dice;
        mesh.Add($"Torn{side}{dice.Between(x, y, 20, 1, 2)}", x + 0.5f, y + 0.5f);
        if (dice.Chance(x, y, 21 + dx, 0.4f))
            mesh.Add($"Shard{dice.Between(x, y, 24, 1, 2)}", x + 0.5f + dx * 0.52f + dy * 0.2f, y + 0.5f + dy * 0.5f);
    }
}
