namespace NightShift.Game;

/// <summary>The intern.</summary>
public partial class LogicVavove : LogicInGame
{
    public bool VavoveIsInFrontAndNotDoingPuzzle() => false;

    public bool HasBugsAndIsNotDead() => false;

    public bool HasToActivateTerminalInsteadCurrentConnectable(bool aIsDown) => false;

    public bool IsDoingPuzzle() => false;

    public bool IsOnTerminal() => false;

    public LogicTerminal? GetTerminal() => null;

    public void SetActivateTablet(ActivateTabletMode aMode) { }

    public void SetGodModeActive(bool aGodMode) { }

    public void UnDie() { }

    public LogicTriggerCameraInsteadFollow? mLastTrigger;

    public bool mPathBlocked;

    public bool mAvoidHide;

    public Node? GetNodeToFollow() => null;

    public void SetCameraToFollowInstead(
        bool aEnterTrigger, Node? aNode, LogicTriggerCameraInsteadFollow? aTrigger, bool aCount, bool aTryFollow, bool aChangeLevelDefaultZoom) { }
}
