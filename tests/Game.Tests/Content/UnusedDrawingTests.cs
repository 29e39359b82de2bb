using NightShift.Engine;

namespace NightShift.Game.Tests;

/// <summary>A drawing, or a set of pictures in one, that nothing shows any more.</summary>
public sealed class UnusedDrawingTests : IDisposable
{
    private static readonly string sDrawings = ReadAll(TestGame.ContentFolder, ".svg", ".anim", ".moves");

    private static readonly string sUses = ReadAll(TestGame.ContentFolder, ".xml", ".txt", ".mat") +
        ReadAll(Path.Combine(TestGame.ContentFolder, "..", "src", "Game"), ".cs");

    private readonly ShippedGame mGame = new();

    public void Dispose() => mGame.Dispose();

    [Fact]
    public void No_drawing_is_left_over() => Mistakes.AssertNone(Directory
        .EnumerateFiles(Resources.PathOf("sprites"), "*.atlas", SearchOption.AllDirectories)
        .Select(static file => Path.ChangeExtension(Path.GetRelativePath(Resources.PathOf("sprites"), file), null).Replace('\\', '/'))
        .SelectMany(static drawing => SetsOf(drawing).Prepend(drawing)).Where(static name => !IsUsed(name)).Order());

    [Theory]
    [InlineData("landmarks/Elephant")]
    [InlineData("hud/buttons#Elephant")]
    public void One_that_is_would_be_found(string name) => Assert.False(IsUsed(name));

    private static IEnumerable<string> SetsOf(string drawing) => SpriteAtlas.Load(drawing)!.Animations
        .Where(static picture => picture.Name.Contains('/')).Select(picture => $"{drawing}#{picture.Name.Split('/')[0]}").Distinct();

    /// <summary>By its whole name, as a mesh's texture, or as a part of other drawings. Landmarks are also placed by their own name alone.</summary>
    private static bool IsUsed(string name)
    {
        var file = name.Split('/')[^1];
        var part = file.Contains('#') ? [file.Replace("#", ".svg#")] : new[] { file + ".svg", file + ".anim" };
        return new[] { "\"", "#", "-0" }.Any(end => sUses.Contains(name + end, StringComparison.Ordinal))
            || part.Any(static use => sDrawings.Contains(use, StringComparison.Ordinal))
            || (name.StartsWith("landmarks/", StringComparison.Ordinal)
                && new[] { "Piece=", "new(" }.Any(start => sUses.Contains($"{start}\"{file}\"", StringComparison.Ordinal)));
    }

    private static string ReadAll(string folder, params string[] endings) => string.Join('\n', Directory
        .EnumerateFiles(folder, "*", SearchOption.AllDirectories).Where(file => endings.Contains(Path.GetExtension(file))).Select(File.ReadAllText));
}
