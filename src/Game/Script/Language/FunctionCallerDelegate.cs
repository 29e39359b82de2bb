namespace NightShift.Game;

/// <summary>Carries out a command and answers its value.</summary>
public delegate VarInfo FunctionCallerDelegate(CallInfo aCall);
