using System.Numerics;

namespace NightShift.Engine;

/// <summary>What a scene or template file says of one object and all below it, ready to be built any number of times.</summary>
internal sealed class Blueprint
{
    internal string Name = "Object";
    internal string? Layer;
    internal bool IsActive = true;
    internal bool IsPersistent;
    internal Vector3 Position;
    internal Vector3 Angles;
    internal Vector3 Scale = Vector3.One;
    internal SourceText Source;

    /// <summary>The top of the template it is a copy of, while <see cref="Source"/> is where it was placed.</summary>
    internal SourceText? TemplateSource;

    internal readonly List<ComponentPlan> Components = [];
    internal readonly List<Blueprint> Children = [];
    internal readonly List<(SceneFormat.AttributeApplier Apply, SourceText Value)> Extras = [];

    /// <summary>Set when the game's own element stands here instead of an object.</summary>
    internal Action<SceneObject?>? BuildElement;

    internal Blueprint Copy()
    {
        var copy = new Blueprint
        {
            Name = Name,
            Layer = Layer,
            IsActive = IsActive,
            IsPersistent = IsPersistent,
            Position = Position,
            Angles = Angles,
            Scale = Scale,
            Source = Source,
            TemplateSource = TemplateSource,
            BuildElement = BuildElement,
        };
        copy.Components.AddRange(Components.Select(c => c.Copy()));
        copy.Children.AddRange(Children.Select(c => c.Copy()));
        copy.Extras.AddRange(Extras);
        return copy;
    }

    internal Blueprint? FindChild(string path)
    {
        var slash = path.IndexOf('/');
        var child = Children.Find(c => c.Name == (slash < 0 ? path : path[..slash]));
        return slash < 0 ? child : child?.FindChild(path[(slash + 1)..]);
    }

    /// <summary>A whole object: built, connected, and told that it exists.</summary>
    internal SceneObject Build(SceneObject? parent, Vector3? position = null)
    {
        World.HoldCreations();
        SceneObject built;
        try
        {
            built = BuildTree(parent)!;
            if (position is { } place)
                built.Transform.Position = place;
            Connect(built);
        }
        finally
        {
            World.EndHold();
        }
        World.CreatePending(built);
        return built;
    }

    /// <summary>Objects, components and their plain values; none where the game's own element builds instead.</summary>
    internal SceneObject? BuildTree(SceneObject? parent)
    {
        if (BuildElement is not null)
        {
            BuildElement(parent);
            return null;
        }
        var built = new SceneObject(Name, parent) { Blueprint = this };
        if (Layer is not null)
        {
            if (Layers.Find(Layer) is >= 0 and var layer)
                built.Layer = layer;
            else
                ContentProblems.Add(Source, $"there is no layer '{Layer}'");
        }
        if (IsPersistent)
            built.MakePersistent();
        built.Transform.LocalPosition = Position;
        built.Transform.LocalAngles = Angles;
        built.Transform.LocalScale = Scale;
        if (!IsActive)
            built.SetActive(false);
        foreach (var plan in Components)
        {
            var component = plan.Create();
            built.Attach(component);
            plan.Fill(component, namesObjects: false);
        }
        foreach (var child in Children)
            child.BuildTree(built);
        return built;
    }

    /// <summary>The values that name other objects, and the game's own attributes.</summary>
    internal void Connect(SceneObject built)
    {
        foreach (var (apply, value) in Extras)
        {
            try
            {
                apply(built, value.Text);
            }
            catch (FormatException e)
            {
                ContentProblems.Add(value, e.Message);
            }
        }
        for (var i = 0; i < Components.Count; i++)
        {
            Components[i].Fill(built.Components[i], namesObjects: true);
            built.Components[i].CheckValues();
        }
        var next = 0;
        foreach (var child in Children)
        {
            if (child.BuildElement is not null)
                continue;
            while (!ReferenceEquals(built.Children[next].Blueprint, child))
                next++;
            child.Connect(built.Children[next]);
        }
    }
}
