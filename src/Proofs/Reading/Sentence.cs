using System.Reflection;

namespace NightShift.Proofs;

/// <summary>A word with the things that a line names, ready to be done or asked.</summary>
public sealed class Sentence(WordAttribute word, MethodInfo method, object[] arguments)
{
    public WordAttribute Word => word;

    public IEnumerable<object> Things => arguments.Skip(1);

    /// <summary>Does a deed; answers whether a sight or a secret is so.</summary>
    public bool Say() => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, null) is true;
}
