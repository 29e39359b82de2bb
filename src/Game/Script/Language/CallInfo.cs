namespace NightShift.Game;

/// <summary>A compiled call: a line of a script, or a call inside one. A label line has none of the values.</summary>
public sealed class CallInfo
{
    /// <summary>Keeps the answers of nested calls while a line runs.</summary>
    internal static FunctionCaller sFunctionCaller = null!;

    private VarInfo[] mParamList = [];

    public string mFunctionName = "";
    public FunctionInfo? mFunctionInfo;

    /// <summary>The line addresses somebody.</summary>
    public bool mIsObjectFunction;

    public ObjectInfo? mObjectInfo;

    /// <summary>The addressed one as written.</summary>
    public string mObjectName = "";

    /// <summary>The value of a parameter; for a nested call, its answer of this run.</summary>
    public VarInfo GetParam(int i) =>
        mParamList[i].Type == CType.Function ? sFunctionCaller.GetFunctionValue(mParamList[i].FunctionRealValueHash) : mParamList[i];

    /// <summary>The parameter as compiled.</summary>
    public ref readonly VarInfo GetParamWithoutTransformingFunctions(int i) => ref mParamList[i];

    public int GetParamCount() => mParamList.Length;

    public void SetParameters(VarInfo[] aParameters) => mParamList = aParameters;
}
