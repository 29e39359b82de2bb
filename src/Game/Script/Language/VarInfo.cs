using System.Numerics;

namespace NightShift.Game;

/// <summary>One value of a script. Only the field that <see cref="Type"/> names counts.</summary>
public struct VarInfo
{
    public CType Type;
    public int IntValue;
    public bool BoolValue;
    public float FloatValue;
    public string? StringValue;
    public Vector3 Vector3Value;
    public LogicInGame? LogicInGameValue;
    public HudElement? HudElementValue;

    /// <summary>The nested call that brings the value.</summary>
    public CallInfo? FunctionCallInfoValue;

    /// <summary>That call as written.</summary>
    public string? FunctionStringValue;

    /// <summary>Where the nested call's answer is kept while the line runs.</summary>
    public int FunctionRealValueHash;

    public static implicit operator VarInfo(bool value) => new() { Type = CType.Bool, BoolValue = value };

    public static implicit operator VarInfo(int value) => new() { Type = CType.Int, IntValue = value };

    public static implicit operator VarInfo(float value) => new() { Type = CType.Float, FloatValue = value };

    public static implicit operator VarInfo(string value) => new() { Type = CType.String, StringValue = value };

    public static implicit operator VarInfo(Vector3 value) => new() { Type = CType.Vector3, Vector3Value = value };

    public static VarInfo Of(LogicInGame? value) => new() { Type = CType.Logic, LogicInGameValue = value };

    public static VarInfo Of(HudElement? value) => new() { Type = CType.HudElement, HudElementValue = value };
}
