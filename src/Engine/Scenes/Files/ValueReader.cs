/*
 * Reads text or XML into a PlannedValue, a recipe that makes the value for a given owner.
 * Malformed text throws while it is read; missing objects and resources show only when the recipe
 * runs, and are then reported and left null. The text reader tries plain types, references, lists
 * and resources in turn, while the element reader handles lists and parts and hands simple content
 * to the text reader. Lists and objects with parts take over NamesObjects from what they contain.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using System.Reflection;
using System.Xml.Linq;

namespace NightShift.Engine;

/// <summary>Turns the texts of content files into values of the fields they are meant for.</summary>
internal static class ValueReader
{
    /// <summary>
    /// Numbers use a point for decimals whatever the system's language is: "0.5" is a half
    /// everywhere.
    /// </summary>
    private static readonly CultureInfo sCulture = CultureInfo.InvariantCulture;

    /// <summary>Throws a <see cref="FormatException"/> that says what is wrong with the text.</summary>
    internal static PlannedValue Read(Type type, SourceText source)
    {
        var text = source.Text;
        // A nullable type is read as the type inside it, so int? takes the same texts as int.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (type == typeof(string))
            return PlannedValue.Constant(text);
        if (ReadPlain(type, text) is { } plain)
            return PlannedValue.Constant(plain);
        if (IsObject(type))
            return ReadReference(type, source);
        if (ItemTypeOf(type) is { } item)
            return ReadList(type, item, source);
        // An empty text means no resource. Numbers, enums and vectors have already thrown on it by
        // now, and a list has become an empty one.
        if (text.Length == 0)
            return PlannedValue.Constant(null);
        if (LoaderOf(type) is { } load)
            return ReadResource(type, load, source);
        throw new FormatException($"a value of type {type.Name} can't be written as text");
    }

    /// <summary>A value with parts of its own, written as an element: its attributes and elements set its fields.</summary>
    internal static PlannedValue Read(Type type, XElement element, string file)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        // Each child element is one item; its tag name plays no part.
        if (ItemTypeOf(type) is { } item && element.HasElements)
            return Join(type, item, element.Elements().Select(e => Read(item, e, file)).ToArray());
        // Without attributes and children the element counts as text. The exception is a blank
        // element whose type has parts: it goes on below and becomes an object with its default
        // values.
        if (!element.HasAttributes && !element.HasElements && (!HasParts(type) || element.Value.Trim().Length > 0))
            return Read(type, SourceText.Of(element, file));
        var parts = new List<(MemberInfo Member, PlannedValue Value)>();
        foreach (var attribute in element.Attributes())
            Add(attribute.Name.LocalName, member => Read(member, SourceText.Of(attribute, file)));
        foreach (var child in element.Elements())
            Add(child.Name.LocalName, member => Read(member, child, file));
        // Made anew for each owner, so that owners don't share one object. A single part that
        // names objects puts off the whole value.
        return new PlannedValue(owner =>
        {
            // Kept as object on purpose: for a struct, reflection then writes into the very box
            // that is returned and not into a copy.
            var made = Activator.CreateInstance(type)!;
            foreach (var (member, value) in parts)
                Designed.Set(member, made, value.Make(owner));
            return made;
        }, parts.Any(p => p.Value.NamesObjects));

        void Add(string name, Func<Type, PlannedValue> read)
        {
            // An unknown name fails here, at reading time, before any object is made.
            var member = Designed.Find(type, name) ?? throw new FormatException($"{type.Name} has no field '{name}'");
            parts.Add((member, read(Designed.TypeOf(member))));
        }
    }

    /// <summary>
    /// Null means only that the type isn't a plain one, and the caller goes on to the next kind.
    /// Bad text for a plain type throws instead.
    /// </summary>
    private static object? ReadPlain(Type type, string text)
    {
        if (type == typeof(bool))
            return bool.TryParse(text, out var truth) ? truth : throw Wrong("true or false", text);
        if (type.IsEnum)
            return ReadEnum(type, text);
        if (type == typeof(float))
            return ReadFloat(text);
        if (type == typeof(double))
            return double.TryParse(text, NumberStyles.Float, sCulture, out var number) ? number : throw Wrong("a number", text);
        // Whole numbers are parsed as long and then narrowed with a range check. "300" for a byte
        // overflows and gets the same message as "abc".
        if (type.IsPrimitive)
        {
            try
            {
                return Convert.ChangeType(long.Parse(text, NumberStyles.AllowLeadingSign, sCulture), type, sCulture);
            }
            catch (Exception e) when (e is FormatException or OverflowException)
            {
                throw Wrong("a whole number", text);
            }
        }
        if (type == typeof(Color))
            return Color.TryParse(text, out var color) ? color : throw Wrong("a colour such as #ff8800", text);
        if (type == typeof(Vector2))
            return ReadFloats(text, 2, 2) is var two ? new Vector2(two[0], two[1]) : null;
        // The third number is optional: "1, 2" gives (1, 2, 0).
        if (type == typeof(Vector3))
            return ReadFloats(text, 2, 3) is var three ? new Vector3(three[0], three[1], three.Length > 2 ? three[2] : 0) : null;
        return null;
    }

    /// <summary>
    /// Names must match in case. Several with commas between them are combined, as Enum.TryParse
    /// does.
    /// </summary>
    private static object ReadEnum(Type type, string text)
    {
        // A number would pass unchecked; names only, so that files stay readable.
        if (text.Length > 0 && !char.IsAsciiDigit(text[0]) && text[0] != '-' && Enum.TryParse(type, text, out var value))
            return value!;
        throw Wrong("one of " + string.Join(", ", Enum.GetNames(type).Take(12)) + (Enum.GetNames(type).Length > 12 ? ", ..." : ""), text);
    }

    private static float ReadFloat(string text) =>
        float.TryParse(text, NumberStyles.Float, sCulture, out var number) ? number : throw Wrong("a number", text);

    private static float[] ReadFloats(string text, int least, int most)
    {
        // Spaces around the commas don't matter, but an empty part is kept and then fails as a
        // number: "1,,2" is an error.
        var parts = text.Split(',', StringSplitOptions.TrimEntries);
        if (parts.Length < least || parts.Length > most)
            throw Wrong($"{most} numbers with commas", text);
        return Array.ConvertAll(parts, ReadFloat);
    }

    /// <summary>
    /// Null can't come back here, since ReadPlain either makes a Vector3 or throws a
    /// FormatException.
    /// </summary>
    internal static Vector3 ReadVector(string text) => (Vector3)ReadPlain(typeof(Vector3), text)!;

    private static bool IsObject(Type type) =>
        type == typeof(SceneObject) || type == typeof(Transform) || typeof(Component).IsAssignableFrom(type);

    private static PlannedValue ReadReference(Type type, SourceText source)
    {
        // An empty text names no object, so it is a constant that needn't wait for the others to
        // exist.
        if (source.Text.Length == 0)
            return PlannedValue.Constant(null);
        // The search runs for each owner, because one path can lead to different objects from
        // different places.
        return new PlannedValue(owner =>
        {
            var found = References.Find(owner!, source.Text);
            if (found is null)
            {
                ContentProblems.Add(source, $"there is no object '{source.Text}'");
                return null;
            }
            if (type == typeof(SceneObject))
                return found;
            if (type == typeof(Transform))
                return found.Transform;
            // The object's own components go before those of its children, so a path may also name
            // an object above the component.
            var component = found.Components.FirstOrDefault(type.IsInstanceOfType)
                ?? found.GetComponentsInChildren<Component>(includeInactive: true).Find(type.IsInstanceOfType);
            if (component is null)
                ContentProblems.Add(source, $"'{source.Text}' has no {type.Name}");
            return component;
        }, NamesObjects: true);
    }

    // Without any, an element of such a type is one with all its first values.
    private static bool HasParts(Type type) =>
        type.IsClass && type != typeof(string) && !IsObject(type) && ItemTypeOf(type) is null
        && LoaderOf(type) is null && type.GetConstructor(Type.EmptyTypes) is not null;

    private static Type? ItemTypeOf(Type type)
    {
        if (type.IsArray)
            return type.GetElementType();
        return type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : null;
    }

    private static PlannedValue ReadList(Type type, Type item, SourceText source)
    {
        // Semicolons part the items because vectors use commas: "1,2; 3,4" is two vectors. Blank
        // pieces are dropped, so a semicolon at the end adds no item.
        var texts = source.Text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        return Join(type, item, Array.ConvertAll(texts, text => Read(item, source with { Text = text })));
    }

    // Each object gets a list of its own.
    private static PlannedValue Join(Type type, Type item, PlannedValue[] values) => new(owner =>
    {
        // An array has its full length at once and is filled by index. For a list the number is
        // only the capacity; it starts empty and grows by Add.
        var made = type.IsArray
            ? (IList)Array.CreateInstance(item, values.Length)
            : (IList)Activator.CreateInstance(type, values.Length)!;
        for (var i = 0; i < values.Length; i++)
        {
            if (type.IsArray)
                made[i] = values[i].Make(owner);
            else
                made.Add(values[i].Make(owner));
        }
        return made;
    }, values.Any(v => v.NamesObjects));

    // A class of resources says how it is loaded with a static method Load(path).
    private static MethodInfo? LoaderOf(Type type) =>
        type.GetMethod("Load", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic, [typeof(string)])
            is { } method && type.IsAssignableFrom(method.ReturnType)
            ? method
            : null;

    // Loaded when the first object needs it, so that a scene's reader doesn't wait for pictures and sounds.
    private static PlannedValue ReadResource(Type type, MethodInfo load, SourceText source) => new(_ =>
    {
        var resource = Resources.Get(type, source.Text, path => load.Invoke(null, [path]));
        if (resource is null)
            ContentProblems.Add(source, $"there is no {type.Name} '{source.Text}'");
        return resource;
    });

    private static FormatException Wrong(string wanted, string text) => new($"'{text}' should be {wanted}");
}
