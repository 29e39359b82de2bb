namespace NightShift.Engine;

/// <summary>A scene as its author wrote it.</summary>
internal sealed class SceneFile
{
    internal static SceneFile Load(string path) => throw new NotImplementedException(path);

    internal void BuildScene() => throw new NotImplementedException();
}
