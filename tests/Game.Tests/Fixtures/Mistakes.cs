namespace NightShift.Game.Tests;

public static class Mistakes
{
    /// <summary>Fails with a whole line for each; <c>Assert.Empty</c> would cut them short.</summary>
    public static void AssertNone(IEnumerable<string> lines)
    {
        if (string.Join('\n', lines) is { Length: > 0 } all)
            Assert.Fail(all);
    }
}
