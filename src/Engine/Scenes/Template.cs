using System.Numerics;

namespace NightShift.Engine;

/// <summary>An object with all below it, kept in a file, that can be placed any number of times.</summary>
public sealed class Template
{
    private readonly Blueprint mBlueprint;

    private Template(string path, Blueprint blueprint)
    {
        Path = path;
        mBlueprint = blueprint;
    }

    /// <summary>Path below the content folder's templates, without its ending: "Devices/Door".</summary>
    public string Path { get; }

    /// <summary>Builds the object; its components are told before this returns.</summary>
    public SceneObject Create(Vector3? position = null, SceneObject? parent = null)
    {
        World.HoldCreations();
        var created = mBlueprint.Build(parent);
        if (position is { } place)
            created.Transform.Position = place;
        World.ReleaseCreations(created);
        return created;
    }

    internal static Template? Load(string path) => null;
}
