namespace NightShift.Game;

/// <summary>Which mouth a letter of a face code means. Written as "letters name" pairs; a name with a minus plays backwards.</summary>
public sealed class MouthTable
{
    private readonly Dictionary<char, (string Animation, bool IsReversed)> mMouths = [];
    private readonly (string, bool) mOther;

    public MouthTable(string aTable, string aOther)
    {
        mOther = (aOther, false);
        var words = aTable.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
        for (var i = 0; i + 1 < words.Length; i += 2)
        {
            foreach (var letter in words[i])
                mMouths[letter] = (words[i + 1].TrimStart('-'), words[i + 1][0] == '-');
        }
    }

    /// <summary>Plain speech.</summary>
    public const string Speaking = """
        a speak1 b speak12 c speak10 d speak3 e speakfast3 f speak4 g speak5 h speak6 i speakslow1 j idle k speakslow4 l speakslow5
        m -speak2 n -speak1 o speakslow2 p speakslow3 q speakfast1 r speakfast4 s speak2 t -speakfast1 u -speakfast3 v speak11
        w speakfast2 x speak9 y -speakfast2 z speak8
        """;

    /// <summary>Speech in a mood. Its animations bear the mood's name before their number.</summary>
    public static MouthTable ForMood(string mood, string closed) => new($"""
        a speak_{mood}1 bf speak_{mood}4 cs speak_{mood}2 d speak_{mood}3 e -speakfast_{mood}1 g -speak_{mood}1 h -speak_{mood}2
        ij speakslow_{mood}1 k {closed} lo speakslow_{mood}2 m -speak_{mood}2 n -speak_{mood}1 pñ speakslow_{mood}3 qu speakfast_{mood}1
        r -speakfast_{mood}2 t speakfast_{mood}3 v speak_{mood}3 w speakfast_{mood}2 x -speak_{mood}3 y -speakfast_{mood}3 z -speak_{mood}4
        """, $"speak_{mood}1");

    /// <summary>The same for moods drawn with other numbers.</summary>
    public static MouthTable ForStrongMood(string mood, string closed) => new($"""
        av speak_{mood}1 b -speak_{mood}2 c -speak_{mood}5 dn speak_{mood}3 e speak_{mood}_fast3 f speak_{mood}4 g speak_{mood}5
        h -speak_{mood}1 il speakslow_{mood}1 jp speakslow_{mood}3 k {closed} m speak_{mood}4 oñ speakslow_{mood}2 qu speak_{mood}_fast1
        r -speak_{mood}_fast1 s speak_{mood}2 t -speak_{mood}_fast2 w speak_{mood}_fast2 x -speak_{mood}4 y -speak_{mood}_fast3 z -speak_{mood}3
        """, $"speak_{mood}");

    public (string Animation, bool IsReversed) this[char letter] => mMouths.GetValueOrDefault(letter, mOther);
}
