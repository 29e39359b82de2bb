/*
 * Turns the commands of one level script into pairs of type and path and writes them, without
 * repeats, as an XML list for that level.
 */
using System.Xml.Linq;

namespace NightShift.Content;

/// <summary>Lists the voices, faces, songs and pictures of one script.</summary>
public sealed class ScriptNeedsStep(string name, string script, IReadOnlyList<string> faces) : IContentStep
{
    private const string FacePrefix = "HudCaraCutscene";

    public string Name => name;
    public int Version => 2;
    /// <summary>
    /// The faces count as inputs because a new or removed one can change which entry SetPicture
    /// gives.
    /// </summary>
    public IReadOnlyList<string> Inputs { get; } = [script, .. faces];
    /// <summary>
    /// Nothing is converted, so the script and the faces are still copied as well.
    /// </summary>
    public IReadOnlyList<string> Converted => [];

    public void Build(StepOutput output)
    {
        // The pairs compare by value, so a voice played ten times is listed once.
        var needs = ScriptCall.ReadAll(script).SelectMany(NeedsOf).Distinct()
            .Select(need => new XElement("Resource", new XElement("type", need.Type), new XElement("path", need.Path)));
        // "Cellar_LUA.txt" becomes "RESOURCES-Cellar.xml".
        string level = Path.GetFileNameWithoutExtension(script).Replace("_LUA", "");
        output.Write($"Lua/UsedFiles/RESOURCES-{level}.xml", new XElement("resources", needs).ToString());
    }

    /// <summary>
    /// The arms are tried in order: SetPicture gives a face if a file matches the name exactly, and
    /// otherwise a speaker. Other commands need nothing.
    /// </summary>
    private IEnumerable<(string Type, string Path)> NeedsOf(ScriptCall call) => call.Name switch
    {
        "PlayVoice" or "PlayVoiceOffset" => [("Voice", call.First)],
        "PlaySong" or "PlaySongFadeIn" or "PlaySongAtTime" or "PlaySongFadeInAtTime" => [("Song", call.First)],
        "SetBackgroundImage" => [("Mesh", call.First), ("Material", call.Second)],
        "SetPicture" when faces.Any(face => Path.GetFileNameWithoutExtension(face) == FacePrefix + call.First) =>
            [("HudSpriteFace", $"Assets/Resources/GUI/HUD/SpritesCaras/{FacePrefix}{call.First}")],
        // Only the game knows which speakers share a face.
        "SetPicture" => [("Speaker", call.First)],
        _ => [],
    };
}
