using System.Globalization;
using System.Xml.Linq;

namespace NightShift.Engine;

/// <summary>
/// The groups that sounds run through on their way to the mix, and the parameters that the game may turn.
/// Read from a small file: one element for each group, in it one for each effect.
/// </summary>
public sealed class AudioMixer
{
    private readonly Dictionary<string, AudioMixerGroup> mGroups = [];
    private readonly Dictionary<string, Parameter> mParameters = [];

    /// <summary>The mixer of that path below the built content; none when there is no such file.</summary>
    public static AudioMixer? Load(string path) =>
        Resources.ReadText(path + ".xml") is { } text ? Read(XElement.Parse(text)) : null;

    public static AudioMixer Read(XElement file)
    {
        var mixer = new AudioMixer();
        foreach (var element in file.Elements("group"))
        {
            var group = mixer.AddGroup((string?)element.Attribute("name") ?? "");
            group.Decibels = Number(element, "volume", 0);
            foreach (var effect in element.Elements())
            {
                var value = Number(effect, "value", 0);
                Action<float> set = effect.Name.LocalName switch
                {
                    "attenuation" => decibels => group.Attenuation = decibels,
                    "highPass" => hertz => group.HighPass = hertz,
                    "presence" => gain => group.Presence = gain,
                    var other => throw new FormatException($"unknown mixer effect \"{other}\""),
                };
                mixer.Expose((string?)effect.Attribute("parameter") ?? "", value, set);
            }
        }
        return mixer;
    }

    public AudioMixerGroup AddGroup(string name) => mGroups[name] = new AudioMixerGroup();

    public void Expose(string parameter, float value, Action<float> set)
    {
        mParameters[parameter] = new Parameter(set) { Value = value };
        set(value);
    }

    /// <summary>The group of exactly this name, or none.</summary>
    public AudioMixerGroup? FindGroup(string name) => mGroups.GetValueOrDefault(name);

    /// <summary>Turns an exposed parameter; false when the mixer has none of that name.</summary>
    public bool SetFloat(string parameter, float value)
    {
        if (!mParameters.TryGetValue(parameter, out var found))
            return false;
        if (found.Value != value)
        {
            found.Value = value;
            found.Set(value);
        }
        return true;
    }

    private static float Number(XElement element, string name, float otherwise) =>
        element.Attribute(name) is { } attribute
            ? float.Parse(attribute.Value, CultureInfo.InvariantCulture)
            : otherwise;

    private sealed class Parameter(Action<float> set)
    {
        public Action<float> Set { get; } = set;
        public float Value { get; set; }
    }
}
