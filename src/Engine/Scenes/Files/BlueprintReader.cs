/*
 * Turns XML elements into blueprints, which are built into objects later. Read starts from an
 * empty blueprint or a copy of a template, and Change then applies the element's attributes and
 * children to it, going down through ReadChild, which calls Change for objects already there and
 * Read for new ones. Components become plans whose values are read by the type of their field.
 * Mistakes go to ContentProblems with their place in the file, and reading goes on with the next
 * attribute or element.
 */
using System.Xml;
using System.Xml.Linq;

namespace NightShift.Engine;

/// <summary>Reads the objects of a scene or template file. Every mistake is reported, and what is sound is kept.</summary>
internal sealed class BlueprintReader(string file)
{
    /// <summary>
    /// None for a file that is missing, is not valid XML or has another root. The last two are
    /// reported here; a missing file is not, so that is left to the caller.
    /// </summary>
    internal static XElement? ReadRoot(string path, string expected)
    {
        if (Resources.ReadText(path) is not { } text)
            return null;
        try
        {
            // Line info has to be asked for, or the elements would not know their lines when a
            // mistake is reported.
            var root = XDocument.Parse(text, LoadOptions.SetLineInfo | LoadOptions.PreserveWhitespace).Root!;
            if (root.Name.LocalName == expected)
                return root;
            ContentProblems.Add(SourceText.Of(root, path), $"the file should begin with <{expected}>");
        }
        catch (XmlException e)
        {
            ContentProblems.Add(new SourceText("", path, e.LineNumber), e.Message);
        }
        return null;
    }

    internal Blueprint Read(XElement element)
    {
        // The game's own elements are not read here: the builder gets the element each time the
        // blueprint is built, so its mistakes can only show then.
        if (SceneFormat.FindElement(element.Name.LocalName) is { } builder)
        {
            var own = new SceneElement(element, file);
            return new Blueprint { BuildElement = parent => builder(own, parent), Source = own.Source };
        }
        if (element.Name.LocalName != "object")
            Report(element, $"'{element.Name.LocalName}' can't stand here");
        // An element of a wrong name was reported above but is still read like an object, so what
        // it holds is not lost.
        if (Base(element) is { } blueprint)
        {
            Change(blueprint, element);
            return blueprint;
        }
        // What stands inside was meant for the missing template, and would only bring more mistakes.
        var empty = new Blueprint { Source = SourceText.Of(element, file) };
        SetAttributes(empty, element);
        return empty;
    }

    private Blueprint? Base(XElement element)
    {
        if (element.Attribute("template") is not { } attribute)
            return new Blueprint { Source = SourceText.Of(element, file) };
        if (Resources.LoadTemplate(attribute.Value) is { } template)
        {
            // The loaded template stays in memory for all its users, so changes must go to a copy.
            // Only the top gets the new source; the children keep the template's, by which
            // ReadChild tells them apart.
            var copy = template.Blueprint.Copy();
            copy.Source = SourceText.Of(element, file);
            return copy;
        }
        ContentProblems.Add(SourceText.Of(attribute, file), $"there is no template '{attribute.Value}'");
        return null;
    }

    private void SetAttributes(Blueprint target, XElement element)
    {
        foreach (var attribute in element.Attributes())
        {
            // Caught for each attribute, so one bad value costs only itself.
            try
            {
                SetAttribute(target, attribute);
            }
            catch (FormatException e)
            {
                ContentProblems.Add(SourceText.Of(attribute, file), e.Message);
            }
        }
    }

    private void Change(Blueprint target, XElement element)
    {
        SetAttributes(target, element);
        // Plans already used by this element, so that each further component element finds another
        // one.
        var changed = new List<ComponentPlan>();
        foreach (var child in element.Elements())
        {
            var name = child.Name.LocalName;
            if (name == "object" || SceneFormat.FindElement(name) is not null)
                ReadChild(target, child);
            else if (name == "remove")
                Remove(target, child);
            else
                ReadComponent(target, child, changed);
        }
    }

    private void SetAttribute(Blueprint target, XAttribute attribute)
    {
        var text = attribute.Value;
        switch (attribute.Name.LocalName)
        {
            // Base and ReadChild have dealt with these; without this case they would be reported
            // as unknown.
            case "template" or "path":
                break;
            case "name":
                target.Name = text;
                break;
            case "layer":
                target.Layer = text;
                break;
            case "active":
                target.IsActive = ReadBool(text);
                break;
            case "persistent":
                target.IsPersistent = ReadBool(text);
                break;
            case "at":
                target.Position = ValueReader.ReadVector(text);
                break;
            case "angles":
                target.Angles = ValueReader.ReadVector(text);
                break;
            case "scale":
                target.Scale = ValueReader.ReadVector(text);
                break;
            case var name when SceneFormat.FindAttribute(name) is { } applier:
                // A placed copy may bring this attribute from its template; the new value replaces
                // that one, or both would be applied in Connect.
                target.Extras.RemoveAll(e => e.Apply == applier);
                target.Extras.Add((applier, SourceText.Of(attribute, file)));
                break;
            default:
                throw new FormatException($"an object has no attribute '{attribute.Name.LocalName}'");
        }
    }

    /// <summary>
    /// The source has no place, as SetAttributes adds that to a FormatException.
    /// </summary>
    private static bool ReadBool(string text) => (bool)ValueReader.Read(typeof(bool), new SourceText(text, "", 0)).Make(null)!;

    // In a placed template, an object that the template has is changed; any other is added.
    private void ReadChild(Blueprint target, XElement element)
    {
        // A path such as 'arm/hand' reaches any depth, but only changes what is there and never
        // adds.
        if (element.Attribute("path") is { } path)
        {
            if (target.FindChild(path.Value) is { } inner)
                Change(inner, element);
            else
                ContentProblems.Add(SourceText.Of(path, file), $"'{target.Name}' has nothing at '{path.Value}'");
            return;
        }
        var name = (string?)element.Attribute("name");
        // One with a template of its own is always a new object, even when the name is taken.
        var existing = name is null || element.Attribute("template") is not null ? null : target.Children.Find(c => c.Name == name);
        // If a.xml places a template from b.xml with a child 'Bulb', that child's source is b.xml,
        // so 'Bulb' in a.xml changes it. A second new 'Bulb' directly below the placed object
        // finds a.xml three times and is added.
        if (existing is not null && target.Source.File == existing.Source.File && file == existing.Source.File)
            existing = null; // two children of one name in the same file are two children
        if (existing is not null)
            Change(existing, element);
        else
            target.Children.Add(Read(element));
    }

    private void Remove(Blueprint target, XElement element)
    {
        var path = (string?)element.Attribute("path") ?? "";
        var component = (string?)element.Attribute("component");
        var place = path.Length == 0 ? target : target.FindChild(path);
        // With a component named, all of that class go from the place; otherwise the object itself
        // goes. The target can't remove itself, and a path that leads nowhere gives false and is
        // reported.
        var removed = component is not null
            ? place?.Components.RemoveAll(c => c.Type.Name == component) > 0
            : place is not null && place != target && ParentOf(target, path).Children.Remove(place);
        if (!removed)
            Report(element, "there is nothing like that to remove");
    }

    /// <summary>
    /// Only for a path that FindChild has just found: then the part before the last slash is found
    /// too, and the result is not null.
    /// </summary>
    private static Blueprint ParentOf(Blueprint target, string path)
    {
        var slash = path.LastIndexOf('/');
        return slash < 0 ? target : target.FindChild(path[..slash])!;
    }

    // The template's component of that class is changed; a further one of the same class is added, and so is one marked new.
    private void ReadComponent(Blueprint target, XElement element, List<ComponentPlan> changed)
    {
        if (ComponentTypes.Find(element.Name.LocalName) is not { } type)
        {
            Report(element, $"there is no component '{element.Name.LocalName}'");
            return;
        }
        var isNew = (string?)element.Attribute("new") == "true";
        // With two lights in the template, the first light element changes the first, the second
        // the second, and a third adds one.
        var plan = isNew ? null : target.Components.Find(c => c.Type == type && !changed.Contains(c));
        if (plan is null)
            target.Components.Add(plan = new ComponentPlan(type));
        // Added ones are noted too, or the next element of that class would change them.
        changed.Add(plan);
        foreach (var attribute in element.Attributes())
        {
            if (attribute.Name.LocalName != "new")
                Set(plan, attribute.Name.LocalName, SourceText.Of(attribute, file), member => ValueReader.Read(member, SourceText.Of(attribute, file)));
        }
        foreach (var child in element.Elements())
            Set(plan, child.Name.LocalName, SourceText.Of(child, file), member => ValueReader.Read(member, child, file));
    }

    /// <summary>
    /// The reader is passed as a function because the type to read is known only once the field is
    /// found. When reading fails, the plan keeps the value it had, such as the template's.
    /// </summary>
    private static void Set(ComponentPlan plan, string name, SourceText source, Func<Type, PlannedValue> read)
    {
        if (Designed.Find(plan.Type, name) is not { } member)
        {
            ContentProblems.Add(source, $"{plan.Type.Name} has no field '{name}'");
            return;
        }
        try
        {
            plan.Set(member, read(Designed.TypeOf(member)));
        }
        catch (FormatException e)
        {
            ContentProblems.Add(source, $"{plan.Type.Name}.{name}: {e.Message}");
        }
    }

    private void Report(XElement element, string what) => ContentProblems.Add(SourceText.Of(element, file), what);
}
