namespace NightShift.Content;

/// <summary>For every level script a list of what it will need, so that a level loads it before the scene begins.</summary>
public sealed class ScriptKind : IContentKind
{
    private const string Faces = "templates/GUI/HUD/SpritesCaras";

    public IEnumerable<IContentStep> FindSteps(ContentFolder content)
    {
        string[] faces = [.. content.Find(Faces, ".xml")];
        return ScriptCall.FindScripts(content).Select(script => new ScriptNeedsStep(content.Relative(script) + " needs", script, faces));
    }
}
