using System.Text.RegularExpressions;

namespace NightShift.Game.Tests;

/// <summary>A comma ends an argument even between quotes, so the rest of that face code is lost without a word.</summary>
public partial class ScriptFaceCodeTests(ScriptedLevels levels) : ScriptCheck(levels)
{
    protected override string WrongLine => """SetPicture("Vavove","aeo,aeQ")""";

    protected override bool IsWrong(ScriptCall call) => call.Name == "SetPicture" && CommaInCode().IsMatch(call.Line);

    [Fact]
    public void Round_brackets_reach_the_face_as_curly_ones()
    {
        var call = Compile("""SetPicture("Ro", "(a)Q")""");
        Assert.False(IsWrong(call));
        Assert.Equal("{a}Q", call.Text(1));
    }

    [GeneratedRegex("""SetPicture\([^,]*,\s*"[^"]*,""")]
    private static partial Regex CommaInCode();
}
