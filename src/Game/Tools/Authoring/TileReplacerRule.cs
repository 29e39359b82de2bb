/*
 * A block of cells to look for and a block to write in its place. TileReplacerSet.Apply tries the
 * active rules in list order, cell by cell.
 */
using System.Numerics;

namespace NightShift.Game;

/// <summary>Where a map looks like <see cref="source"/>, it may get <see cref="destination"/> instead.</summary>
public sealed class TileReplacerRule(string name)
{
    public string name = name;
    public bool visible = true;
    public Vector2 size = Vector2.One;
    public PavekTemplate source = OneEmptyCell("Source");
    public PavekTemplate destination = OneEmptyCell("Destination");
    public bool active = true;

    /// <summary>In percent.</summary>
    public float chance = 100;

    public TileReplacerRule Clone()
    {
        // The suffix is added once: "Grass" becomes "Grass (Clone)", and cloning that keeps the
        // name.
        var clone = new TileReplacerRule(name.Contains("(Clone)") ? name : name + " (Clone)")
        {
            visible = visible,
            size = size,
            active = active,
            chance = chance,
        };
        // The clone already has its own templates from the field initializers, so only their
        // content is copied.
        source.CopyTo(clone.source, false);
        destination.CopyTo(clone.destination, false);
        return clone;
    }

    private static PavekTemplate OneEmptyCell(string name)
    {
        var template = new PavekTemplate { name = name };
        template.Clear();
        return template;
    }
}
