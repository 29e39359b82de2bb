using System.Numerics;

namespace NightShift.Engine;

/// <summary>An object with all below it, kept in a file, that can be placed any number of times.</summary>
public sealed class Template
{
    private static readonly List<string> sBeingRead = [];

    private Template(string path, Blueprint blueprint)
    {
        Path = path;
        Blueprint = blueprint;
    }

    /// <summary>Path below the templates folder, without its ending: "Devices/Door".</summary>
    public string Path { get; }

    internal Blueprint Blueprint { get; }

    /// <summary>Builds the object; its components have been told before this returns.</summary>
    public SceneObject Create(Vector3? position = null, SceneObject? parent = null) => Blueprint.Build(parent, position);

    internal static Template? Load(string path)
    {
        var file = $"templates/{path}.xml";
        if (BlueprintReader.ReadRoot(file, "object") is not { } root)
            return null;
        if (sBeingRead.Contains(path))
        {
            ContentProblems.Add(SourceText.Of(root, file), "the template contains itself: " + string.Join(" > ", sBeingRead) + " > " + path);
            return null;
        }
        sBeingRead.Add(path);
        var blueprint = new BlueprintReader(file).Read(root);
        sBeingRead.Remove(path);
        blueprint.TemplateSource = blueprint.Source;
        if (root.Attribute("name") is null)
            blueprint.Name = path[(path.LastIndexOf('/') + 1)..];
        return new Template(path, blueprint);
    }
}
