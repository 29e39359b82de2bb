namespace NightShift.Proofs;

/// <summary>
/// Makes a static method a word of the proofs. Its first parameter is the <see cref="Stage"/>; each {} of the pattern
/// stands for one of the others.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public abstract class WordAttribute(string pattern) : Attribute
{
    public string Pattern => pattern;
}
