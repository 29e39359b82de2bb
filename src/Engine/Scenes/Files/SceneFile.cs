/*
 * Turns the elements of a scene file into blueprints and builds these into the world. Creations
 * are held while the trees are built and then connected, so references can reach across trees.
 */
namespace NightShift.Engine;

/// <summary>A scene as its author wrote it.</summary>
internal sealed class SceneFile
{
    private readonly List<Blueprint> mObjects = [];

    internal static SceneFile? Load(string path)
    {
        if (BlueprintReader.ReadRoot(path, "scene") is not { } root)
            return null;
        var scene = new SceneFile();
        var reader = new BlueprintReader(path);
        foreach (var element in root.Elements())
            scene.mObjects.Add(reader.Read(element));
        return scene;
    }

    /// <summary>All objects are built and connected before the first component is told.</summary>
    internal void Build()
    {
        // Blueprints that build nothing leave a null here, so that index i still fits mObjects.
        var built = new List<SceneObject?>();
        World.HoldCreations();
        try
        {
            foreach (var blueprint in mObjects)
                built.Add(blueprint.BuildTree(null));
            for (var i = 0; i < built.Count; i++)
            {
                if (built[i] is { } root)
                    mObjects[i].Connect(root);
            }
        }
        finally
        {
            World.EndHold();
        }
        // Works on a copy, so that roots added or removed meanwhile can't break the loop.
        foreach (var root in World.Roots.ToArray())
            World.CreatePending(root);
    }
}
