/*
 * Turns plain static methods into handlers that all take a CallInfo and answer a VarInfo. Find
 * looks up the methods of a command by name, Bind wraps each in a typed delegate, and Join returns
 * one closure that chooses among them by the addressed object. Reflection is used while binding; a
 * running call goes through ready delegates. Get then supplies each parameter, either from the
 * script line or from the address, and Answer packs the result.
 */
using System.Numerics;
using System.Reflection;

namespace NightShift.Game;

/// <summary>
/// Makes the handler of a command from the method of its name in <see cref="FunctionCallerDelegates"/>. Such a method is
/// written with plain parameters; one parameter more than the command has stands for the addressed object. Where several
/// classes of objects know a command, each has a method. A method that has to know more takes the
/// <see cref="CallInfo"/> and answers a <see cref="VarInfo"/>.
/// </summary>
public static class CommandHandlers
{
    /// <summary>
    /// A public static method of FunctionCallerDelegates is a candidate for the command of its
    /// name; helpers have to stay private or internal.
    /// </summary>
    private const BindingFlags Methods = BindingFlags.Static | BindingFlags.Public | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Func cannot declare an in parameter, hence an own delegate type.
    /// </summary>
    private delegate T Reader<out T>(in VarInfo value);

    /// <summary>
    /// Overloads share one entry. An unknown name gives an empty sequence, not an exception, and
    /// case matters.
    /// </summary>
    private static readonly ILookup<string, MethodInfo> sMethods =
        typeof(FunctionCallerDelegates).GetMethods(Methods).ToLookup(static method => method.Name);

    public static IEnumerable<CommandMethod> MethodsOf(FunctionInfo command) =>
        sMethods[command.mName].Select(method => new CommandMethod(method, command));

    /// <summary>Whether an object of this class and kind carries out the command.</summary>
    public static bool IsKnownTo(FunctionInfo command, Type type, InGameType kind) =>
        MethodsOf(command).Any(method => method.IsFor(type, kind));

    /// <summary>Joins the methods of a command into its handler. Of those that fit an object, the most specific one runs.</summary>
    public static FunctionCallerDelegate Join(FunctionInfo command, IEnumerable<CommandMethod> methods)
    {
        // Binding happens here at once, so a method with too many parameters fails when handlers
        // are made and not in the middle of a script. The sort is stable: equally specific methods
        // keep their order in the lookup.
        var choices = methods.OrderByDescending(static method => method.Specificity)
            .Select(static method => (Method: method, Run: Bind(method))).ToArray();
        // Boxes of the HUD come and go: their commands deal with a missing one.
        if (choices is [{ Method.IsForLevelObjects: false } only])
            return only.Run;
        // One marked method is enough to silence misses for the whole command.
        var isMissSilent = choices.Any(static choice => choice.Method.Kinds is { IgnoredByOthers: true });
        return call =>
        {
            // Null for a HUD box as well as for a missing object; then no method for level objects
            // fits.
            var target = TargetOf(call) as LogicInGame;
            foreach (var (method, run) in choices)
            {
                // A method without a target fits every call. Its depth is 0, so it sorts last and
                // serves as the fallback.
                if (!method.IsForLevelObjects || (target is not null && method.IsFor(target.GetType(), target.mType)))
                    return run(call);
            }
            // Also reached on every call if the command has no method at all, since the list is
            // then empty.
            if (!isMissSilent)
                CallInfo.sFunctionCaller.SetTypeError(call);
            // Only the type is set, so that a line asking for a value still gets one of the
            // expected kind.
            return new VarInfo { Type = command.returnType };
        };
    }

    internal static FunctionCallerDelegate Find(FunctionInfo command) => Join(command, MethodsOf(command));

    /// <summary>
    /// The number is the index of the first parameter in the script line. With a target it is -1:
    /// parameter 0 is the target and parameter 1 is argument 0.
    /// </summary>
    private static FunctionCallerDelegate Bind(CommandMethod method) => method.TakesTheCall
        ? method.Info.CreateDelegate<FunctionCallerDelegate>()
        : Wrap(method.Info, method.Parameters, method.Target is null ? 0 : -1);

    /// <summary>
    /// A level object goes before a HUD element; null means nobody is there.
    /// </summary>
    private static object? TargetOf(CallInfo call)
    {
        if (call.mObjectInfo is not { } info)
            return null;
        if (info.mLogicInGame != null)
            return info.mLogicInGame;
        return info.mHudElement != null ? info.mHudElement : null;
    }

    /// <summary>
    /// The wrapper is found by a composed name, so renaming a Do or Ask method breaks it.
    /// Shot(LogicMissile, LogicInGame, float) answers nothing and has three parameters, the target
    /// included, which gives Do3. The limit is four parameters for Do and three for Ask.
    /// </summary>
    private static FunctionCallerDelegate Wrap(MethodInfo method, Type[] types, int first)
    {
        var answers = method.ReturnType != typeof(void);
        var name = (answers ? "Ask" : "Do") + types.Length;
        var wrapper = typeof(CommandHandlers).GetMethod(name, BindingFlags.Static | BindingFlags.NonPublic)
            ?? throw new NotSupportedException($"{method.Name} has too many parameters: let it take the CallInfo");
        // The result type goes last, where the Ask methods declare R. A new array is made, so the
        // method's own Parameters stay unchanged.
        if (answers)
            types = [.. types, method.ReturnType];
        // Do0 is not generic, and MakeGenericMethod would throw on it.
        if (types.Length > 0)
            wrapper = wrapper.MakeGenericMethod(types);
        return (FunctionCallerDelegate)wrapper.Invoke(null, [method, first])!;
    }

    private static FunctionCallerDelegate Do0(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Action>();
        return _ =>
        {
            run();
            return default;
        };
    }

    /// <summary>
    /// The delegate is created once, outside the closure, and reused by each call.
    /// </summary>
    private static FunctionCallerDelegate Do1<A>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Action<A>>();
        return call =>
        {
            run(Get<A>(call, first));
            return default;
        };
    }

    private static FunctionCallerDelegate Do2<A, B>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Action<A, B>>();
        return call =>
        {
            run(Get<A>(call, first), Get<B>(call, first + 1));
            return default;
        };
    }

    /// <summary>
    /// For a missile's Shot first is -1, so A is the target, B argument 0 and C argument 1.
    /// </summary>
    private static FunctionCallerDelegate Do3<A, B, C>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Action<A, B, C>>();
        return call =>
        {
            run(Get<A>(call, first), Get<B>(call, first + 1), Get<C>(call, first + 2));
            return default;
        };
    }

    private static FunctionCallerDelegate Do4<A, B, C, D>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Action<A, B, C, D>>();
        return call =>
        {
            run(Get<A>(call, first), Get<B>(call, first + 1), Get<C>(call, first + 2), Get<D>(call, first + 3));
            return default;
        };
    }

    private static FunctionCallerDelegate Ask0<R>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Func<R>>();
        return _ => Answer<R>.Wrap(run());
    }

    /// <summary>
    /// IsPercentageDone(int) comes with first 0 and reads argument 0; IsOnFloor comes with -1 and
    /// reads the lift.
    /// </summary>
    private static FunctionCallerDelegate Ask1<A, R>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Func<A, R>>();
        return call => Answer<R>.Wrap(run(Get<A>(call, first)));
    }

    private static FunctionCallerDelegate Ask2<A, B, R>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Func<A, B, R>>();
        return call => Answer<R>.Wrap(run(Get<A>(call, first), Get<B>(call, first + 1)));
    }

    private static FunctionCallerDelegate Ask3<A, B, C, R>(MethodInfo method, int first)
    {
        var run = method.CreateDelegate<Func<A, B, C, R>>();
        return call => Answer<R>.Wrap(run(Get<A>(call, first), Get<B>(call, first + 1), Get<C>(call, first + 2)));
    }

    /// <summary>
    /// From 0 on, GetParam also resolves nested calls to their answers. At -1 a target that is
    /// missing or of another class becomes null; Join has already sorted out unfit level objects,
    /// so this concerns HUD boxes.
    /// </summary>
    private static T Get<T>(CallInfo call, int i)
    {
        if (i >= 0)
            return Argument<T>.Read(call.GetParam(i));
        return TargetOf(call) is T target ? target : default!;
    }

    /// <summary>
    /// Each T has its own copy of the static field, so the chain of type tests runs once per type
    /// and not once per argument.
    /// </summary>
    private static class Argument<T>
    {
        internal static readonly Reader<T> Read = (Reader<T>)Find();

        private static Delegate Find()
        {
            if (typeof(T) == typeof(bool))
                return (Reader<bool>)(static (in VarInfo value) => value.BoolValue);
            if (typeof(T) == typeof(int))
                return (Reader<int>)(static (in VarInfo value) => value.IntValue);
            if (typeof(T) == typeof(float))
                return (Reader<float>)(static (in VarInfo value) => value.FloatValue);
            if (typeof(T) == typeof(string))
                return (Reader<string>)(static (in VarInfo value) => value.StringValue ?? "");
            if (typeof(T) == typeof(Vector3))
                return (Reader<Vector3>)(static (in VarInfo value) => value.Vector3Value);
            // The test is for exactly LogicInGame: a derived class may be a target but not an
            // argument. The value may be null in spite of the mark.
            if (typeof(T) == typeof(LogicInGame))
                return (Reader<LogicInGame>)(static (in VarInfo value) => value.LogicInGameValue!);
            if (typeof(T) == typeof(VarInfo))
                return (Reader<VarInfo>)(static (in VarInfo value) => value);
            throw new NotSupportedException($"no parameter of a command is a {typeof(T).Name}");
        }
    }

    private static class Answer<T>
    {
        /// <summary>
        /// The cast holds for derived classes because Func is contravariant: a function taking
        /// LogicInGame also serves as one taking a subclass.
        /// </summary>
        internal static readonly Func<T, VarInfo> Wrap = (Func<T, VarInfo>)Find();

        private static Delegate Find()
        {
            if (typeof(T) == typeof(bool))
                return (Func<bool, VarInfo>)(static value => value);
            if (typeof(T) == typeof(int))
                return (Func<int, VarInfo>)(static value => value);
            if (typeof(T) == typeof(float))
                return (Func<float, VarInfo>)(static value => value);
            if (typeof(T) == typeof(string))
                return (Func<string, VarInfo>)(static value => value);
            if (typeof(T) == typeof(Vector3))
                return (Func<Vector3, VarInfo>)(static value => value);
            // Unlike in Argument, derived classes are accepted here.
            if (typeof(LogicInGame).IsAssignableFrom(typeof(T)))
                return (Func<LogicInGame?, VarInfo>)(static value => VarInfo.Of(value));
            if (typeof(HudElement).IsAssignableFrom(typeof(T)))
                return (Func<HudElement?, VarInfo>)(static value => VarInfo.Of(value));
            throw new NotSupportedException($"no command answers a {typeof(T).Name}");
        }
    }
}
