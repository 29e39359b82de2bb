namespace NightShift.Engine;

/// <summary>
/// Planar physics: everything lives at z = 0 and nothing turns. Bodies are swept to where they want to go and
/// slide along what stops them; those that still overlap are pushed apart; then everybody hears who touches whom.
/// </summary>
public static partial class Physics
{
    private static readonly int[] sCollidingLayers = CreateCollidingLayers();
    private static readonly List<Collider> sChanged = [];

    /// <summary>While off, nothing moves and no contacts are reported; queries still answer.</summary>
    public static bool AutoSimulation { get; set; } = true;

    internal static ColliderGrid Grid { get; } = new();

    internal static List<Body> Bodies { get; } = [];

    /// <summary>Whether solid colliders of two layers stop each other, and triggers notice; all do at first.</summary>
    public static bool DoLayersCollide(int first, int second) => (sCollidingLayers[first] & 1 << second) != 0;

    public static void SetLayersCollide(int first, int second, bool collide)
    {
        SetBit(first, second, collide);
        SetBit(second, first, collide);
    }

    internal static void Step()
    {
        if (!AutoSimulation)
            return;
        Refresh();
        MoveBodies();
        FindNeighbours();
        PushApart();
        PlaceObjects();
        Refresh();
        FindContacts();
        TellContacts();
    }

    internal static void NoteChanged(Collider collider) => sChanged.Add(collider);

    /// <summary>The radius that a sphere has where the plane cuts it.</summary>
    internal static float SectionRadius(float height, float radius)
    {
        if (height == 0)
            return radius;
        var square = radius * radius - height * height;
        return square > 0 ? MathF.Sqrt(square) : Shape.Nothing;
    }

    /// <summary>Brings the grid up to date with all changes of places and sizes.</summary>
    private static void Refresh()
    {
        foreach (var collider in sChanged)
        {
            collider.Refresh();
            if (collider.IsInWorld)
                Grid.Update(collider);
        }
        sChanged.Clear();
    }

    private static void SetBit(int layer, int other, bool collide)
    {
        if (collide)
            sCollidingLayers[layer] |= 1 << other;
        else
            sCollidingLayers[layer] &= ~(1 << other);
    }

    private static int[] CreateCollidingLayers()
    {
        var layers = new int[Layers.Count];
        Array.Fill(layers, -1);
        return layers;
    }
}
