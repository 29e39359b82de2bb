/*
 * Resolves a path of object names, as seen from a given object, to a scene object or null. Steps
 * with dots are followed first; any other path is sought below the start, then below each
 * ancestor, then through the roots, and the first hit wins.
 */
namespace NightShift.Engine;

/// <summary>Finds the object a content file names: near the one that names it first, then anywhere in the scene.</summary>
internal static class References
{
    internal static SceneObject? Find(SceneObject from, string path)
    {
        if (path == ".")
            return from;
        // Lengths below 4 are ".." and "../", the parent itself. "../Door" resolves "Door" anew
        // from the parent.
        if (path.StartsWith("../", StringComparison.Ordinal) || path == "..")
            return from.Parent is null ? null : path.Length < 4 ? from.Parent : Find(from.Parent, path[3..]);
        for (var level = from; level is not null; level = level.Parent)
        {
            if (Below(level, path) is { } found)
                return found;
        }
        foreach (var root in World.Roots)
        {
            if (root.Name == path)
                return root;
            if (path.StartsWith(root.Name + "/", StringComparison.Ordinal) && root.FindChild(path[(root.Name.Length + 1)..]) is { } child)
                return child;
            if (Below(root, path) is { } found)
                return found;
        }
        return null;
    }

    private static SceneObject? Below(SceneObject level, string path)
    {
        if (level.FindChild(path) is { } direct)
            return direct;
        var slash = path.IndexOf('/');
        if (slash < 0)
            return level.FindDescendant(path);
        return level.FindDescendant(path[..slash])?.FindChild(path[(slash + 1)..]);
    }
}
