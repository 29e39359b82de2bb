namespace NightShift.Game;

/// <summary>
/// Which mouth a letter of a face code means. Written as "letters name" pairs, of which the later one holds; a name with a
/// minus plays backwards.
/// </summary>
public sealed class MouthTable
{
    private readonly Dictionary<char, TransitionStep> mMouths = [];
    private readonly TransitionStep mOtherSpoken;
    private readonly TransitionStep mOtherSilent;

    /// <summary>With the mouths for small letters and for capitals that the table does not name.</summary>
    public MouthTable(string aTable, string aOtherSpoken, string aOtherSilent)
    {
        (mOtherSpoken, mOtherSilent) = (new(aOtherSpoken), new(aOtherSilent));
        var words = aTable.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i + 1 < words.Length; i += 2)
        {
            foreach (var letter in words[i])
                mMouths[letter] = TransitionStep.Parse(words[i + 1]);
        }
    }

    /// <summary>Plain speech.</summary>
    public const string Speaking = """
        a speak1 b speak12 c speak10 d speak3 e speakfast3 f speak4 g speak5 h speak6 i speakslow1 j idle k speakslow4 l speakslow5
        m -speak2 n -speak1 o speakslow2 p speakslow3 q speakfast1 r speakfast4 s speak2 t -speakfast1 u -speakfast3 v speak11
        w speakfast2 x speak9 y -speakfast2 z speak8
        """;

    /// <summary>Plain speech by the rows of a keyboard: fast at the top, slow on the right.</summary>
    public static string Keyboard(string mood = "") => string.Join(' ',
        Numbered("qwertyu", $"speakfast{mood}"), Numbered("iopjklñ", $"speakslow{mood}"), Numbered("asdfghzxcvbnm", $"speak{mood}"));

    /// <summary>Speech in a mood, with its own capitals. Its animations bear the mood's name before their number.</summary>
    public static MouthTable ForMood(string mood, string closed, string silent = "") => new($"""
        a speak_{mood}1 bf speak_{mood}4 cs speak_{mood}2 d speak_{mood}3 e -speakfast_{mood}1 g -speak_{mood}1 h -speak_{mood}2
        ij speakslow_{mood}1 k {closed} lo speakslow_{mood}2 m -speak_{mood}2 n -speak_{mood}1 pñ speakslow_{mood}3 qu speakfast_{mood}1
        r -speakfast_{mood}2 t speakfast_{mood}3 v speak_{mood}3 w speakfast_{mood}2 x -speak_{mood}3 y -speakfast_{mood}3 z -speak_{mood}4
        {silent}
        """, $"speak_{mood}1", closed);

    /// <summary>The same for moods drawn with other numbers.</summary>
    public static MouthTable ForStrongMood(string mood, string closed, string silent = "") => new($"""
        av speak_{mood}1 b -speak_{mood}2 c -speak_{mood}5 dn speak_{mood}3 e speak_{mood}_fast3 f speak_{mood}4 g speak_{mood}5
        h -speak_{mood}1 il speakslow_{mood}1 jp speakslow_{mood}3 k {closed} m speak_{mood}4 oñ speakslow_{mood}2 qu speak_{mood}_fast1
        r -speak_{mood}_fast1 s speak_{mood}2 t -speak_{mood}_fast2 w speak_{mood}_fast2 x -speak_{mood}4 y -speak_{mood}_fast3 z -speak_{mood}3
        {silent}
        """, $"speak_{mood}", closed);

    public TransitionStep this[char letter] => mMouths.GetValueOrDefault(letter, char.IsUpper(letter) ? mOtherSilent : mOtherSpoken);

    private static string Numbered(string letters, string name) =>
        string.Join(' ', letters.Select((letter, i) => $"{letter} {name}{i + 1}"));
}
