using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Knows the commands and the objects that scripts may name, compiles lines (FunctionCaller.Compiler.cs) and runs them.
/// </summary>
public sealed partial class FunctionCaller
{
    private const string Module = " [ LUA Module ] ";
    private const int InitialPoolSize = 30;

    private readonly Dictionary<string, FunctionInfo> mFunctions = [];
    private readonly Dictionary<string, ObjectInfo> mObjects = [];
    private HudManager mHudManager = null!;
    private bool mError;

    // Answers of nested calls, as long as their line runs.
    private readonly List<VarInfo> mFunctionValues = new(InitialPoolSize);
    private readonly Dictionary<int, int> mFunctionValuesIndex = new(InitialPoolSize);

    public void Initialize()
    {
        CallInfo.sFunctionCaller = this;
        mHudManager = HudManager.GetInstance();
        FunctionCallerDelegates.Initialize(this);
        if (mFunctions.Count == 0)
            RegisterFunctions();
        mError = false;
    }

    /// <summary>What was first wrong with the line that was compiled or run last.</summary>
    public string? Mistake { get; private set; }

    public void OnStartLevel() => mObjects.Clear();

    /// <summary>Scripts may name this object from now on, unless another one has the same name.</summary>
    public void RegisterObject(string aName, LogicInGame aObject)
    {
        if (mObjects.TryGetValue(aName, out var known))
            known.mIsDuplicated = true;
        else
            mObjects[aName] = new ObjectInfo { mLogicInGame = aObject };
    }

    public LogicInGame? GetObject(string aName) => mObjects.GetValueOrDefault(aName)?.mLogicInGame;

    public void AddFunctionToTable(string aName, FunctionInfo aFunction)
    {
        if (!mFunctions.TryAdd(aName, aFunction))
            Fail($"Compiler Error: Function {aName} is duplicated.");
    }

    /// <summary>Runs a line. True when something in it went wrong.</summary>
    public bool Call(CallInfo? aCall)
    {
        if (aCall is null)
            return false;
        ReleaseFunctionValues();
        mError = false;
        Mistake = null;
        if (aCall.mFunctionInfo is not null)
            CallFunction(aCall);
        return mError;
    }

    /// <summary>First the nested calls, then the one that brings the target, then the command itself.</summary>
    public VarInfo CallFunction(CallInfo aCall)
    {
        var function = aCall.mFunctionInfo!;
        for (var i = 0; i < function.argTypes.Length; i++)
        {
            ref readonly var parameter = ref aCall.GetParamWithoutTransformingFunctions(i);
            if (parameter.Type == CType.Function)
                SaveFunctionValue(parameter.FunctionRealValueHash, CallFunction(parameter.FunctionCallInfoValue!));
        }
        if (aCall.mObjectInfo is { mIsFunctionObject: true, mFunctionObjectCallInfo: { } producer } target)
        {
            var value = CallFunction(producer);
            target.mHudElement = value.HudElementValue;
            target.mLogicInGame = value.LogicInGameValue;
        }
        return IsMissingAnObject(aCall, function) ? new VarInfo { Type = function.returnType } : function.functionDelegate(aCall);
    }

    /// <summary>Told by a command that could not do its work.</summary>
    public void SetError() => mError = true;

    /// <summary>Told by a command that the addressed object does not know.</summary>
    public void SetTypeError(CallInfo aCall)
    {
        var target = aCall.mObjectInfo?.mLogicInGame;
        Fail($"Type Error: Function {aCall.mFunctionName}() does not exist for type " +
            (target != null ? $"{target.mType} - object name: {target.Name}" : $"none - object name: {aCall.mObjectName}"));
    }

    public VarInfo GetFunctionValue(int aHash) => mFunctionValues[mFunctionValuesIndex[aHash]];

    private void SaveFunctionValue(int hash, in VarInfo value)
    {
        mFunctionValuesIndex[hash] = mFunctionValues.Count;
        mFunctionValues.Add(value);
    }

    private void ReleaseFunctionValues()
    {
        mFunctionValues.Clear();
        mFunctionValuesIndex.Clear();
    }

    /// <summary>A call may answer no object, and an object may be gone: no command has to reckon with that.</summary>
    private static bool IsMissingAnObject(CallInfo call, FunctionInfo function)
    {
        for (var i = 0; i < function.argTypes.Length; i++)
        {
            if (function.argTypes[i] == CType.Logic && call.GetParam(i).LogicInGameValue == null)
                return true;
        }
        return false;
    }

    private void RegisterFunctions()
    {
        foreach (var command in CommandTable.Read())
            AddFunctionToTable(command.mName, command);
    }

    /// <param name="what">For the log.</param>
    /// <param name="plain">For whoever wrote the line, if that can be said better.</param>
    private void Fail(string what, string? plain = null)
    {
        mError = true;
        Mistake ??= plain ?? what;
        Log.Error(Module + what);
    }
}
