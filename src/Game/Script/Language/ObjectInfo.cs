namespace NightShift.Game;

/// <summary>Whom a line addresses: an object of the level by its name, or what a call in front of the command answers.</summary>
public sealed class ObjectInfo
{
    public LogicInGame? mLogicInGame;

    /// <summary>Several objects of the scene have this name, so no line may use it.</summary>
    public bool mIsDuplicated;

    public HudElement? mHudElement;

    /// <summary>The target comes from <see cref="mFunctionObjectCallInfo"/>, anew each time the line runs.</summary>
    public bool mIsFunctionObject;

    public CallInfo? mFunctionObjectCallInfo;
}
