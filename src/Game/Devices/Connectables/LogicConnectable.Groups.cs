using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

// Who belongs together. The groups are built anew at every fresh start of the level.
public partial class LogicConnectable
{
    public static LogicConnectable[]? AllConnectables;

    public ConnectableColor mConnectableColor;

    /// <summary>The others of its group. Sensors and wheels list themselves as well.</summary>
    public readonly List<LogicConnectable> mConnectedTo = [];

    public bool mIsConnectedToSensor;
    public bool mIsConnectedToRotationSwitch;

    /// <summary>Tells the colour in a scene that has not begun yet.</summary>
    private MeshRenderer? Icon => OptionalPart<MeshRenderer>("GraphicsParent/GraphicsScaler/ConnectableIcon");

    public static LogicConnectable[] GetAllConnectables() =>
        AllConnectables ??= [.. LogicManager.GetInstance().FindAllInLevel<LogicConnectable>()];

    public static void RecalculateAllConnectables()
    {
        ClearConnectables();
        foreach (var device in GetAllConnectables())
        {
            device.ClearConnectedTo();
            // Here, and not in each device's own reset: the switch may come before it.
            device.ForgetMaster();
        }
        GroupMasters.ReportMistakes(GetAllConnectables());
    }

    public static void ClearConnectables() => AllConnectables = null;

    /// <summary>Takes a device of the own colour in, and introduces it to the rest of the group.</summary>
    public void AddConnector(LogicConnectable aConnectable, ConnectableColor aColor)
    {
        if (ReferenceEquals(aConnectable, this) || mConnectedTo.Contains(aConnectable))
            return;
        if (mConnectableColor != ConnectableColor.NONE && mConnectableColor != aColor)
            return;
        mConnectedTo.Add(aConnectable);
        mConnectableColor = aColor;
        for (var i = 0; i < mConnectedTo.Count; i++)
            mConnectedTo[i].AddConnector(aConnectable, aColor);
        for (var i = 0; i < mConnectedTo.Count; i++)
            aConnectable.AddConnector(mConnectedTo[i], aColor);
    }

    public void ClearConnectedTo() => mConnectedTo.Clear();

    public bool IsConnectedToTerminal() => mType != InGameType.Terminal && IsConnectedTo(InGameType.Terminal);

    public void SetConnectedToRotationSwitch() => mIsConnectedToRotationSwitch = true;

    public ConnectableColor GetConnectableColor() => GetConnectableColor("");

    /// <summary>A device with several buttons has a colour for each of them.</summary>
    public virtual ConnectableColor GetConnectableColor(string aInfix) => mConnectableColor;

    /// <summary>Counts from the next fresh start on.</summary>
    public void SetConnectableColor(ConnectableColor aColor) => mConnectableColor = aColor;

    public void SetConnectableColorToMaterial(Material aMat) => aMat.SetColor("_Color", mConnectableColor.Tint());

    public virtual void InitializeConnectableColorGraphics()
    {
        if (Icon is not { } icon)
            return;
        icon.Enabled = mConnectableColor != ConnectableColor.NONE;
        icon.SharedMesh = mConnectableColor switch
        {
            ConnectableColor.BLACK => mGameManager.connectablesBlack,
            ConnectableColor.BLUE => mGameManager.connectablesBlue,
            ConnectableColor.BROWN => mGameManager.connectablesBrown,
            ConnectableColor.GREEN => mGameManager.connectablesGreen,
            ConnectableColor.ORANGE => mGameManager.connectablesOrange,
            ConnectableColor.PURPLE => mGameManager.connectablesPurple,
            ConnectableColor.RED => mGameManager.connectablesRed,
            ConnectableColor.WHITE => mGameManager.connectablesWhite,
            ConnectableColor.YELLOW => mGameManager.connectablesYellow,
            _ => null,
        };
        if (icon.Enabled)
            icon.Transform.Rotate(new Vector3(0, 180, 0));
    }

    public virtual bool IsAvailableForTerminal() => IsEnabled();

    /// <summary>A terminal shows the button of the device with the highest priority.</summary>
    public virtual void GetInfoForTerminal(out float aPriority, out bool aIsFunctionActivated)
    {
        aIsFunctionActivated = mIsFunctionActivated;
        aPriority = PriorityWithPosition(!WorksWhilePressed ? 1 : mType == InGameType.Door ? 299 : 300);
    }

    /// <summary>Among equals the one further left wins, then the one further down.</summary>
    public float PriorityWithPosition(float aOriginalPriority)
    {
        var position = GetPosition();
        return aOriginalPriority * 100 - position.X * 0.00001f - position.Y * 0.0000001f;
    }

    /// <summary>That may belong to the other version of the level only.</summary>
    protected virtual void ForgetMaster()
    {
        mDefaultNotActivated = mSceneDefaultNotActivated;
        mIsDefaultRemoteControlled = mDisconnectWhenRemoteAndNotFunctionActivated = mIsConnectedToRotationSwitch = false;
        mHudMode = mOriginalHudMode = mSceneHudMode;
    }

    private void JoinGroup()
    {
        if (mConnectableColor != ConnectableColor.NONE)
        {
            foreach (var device in GetAllConnectables())
                AddConnector(device, device.mConnectableColor);
        }
        if (mType != InGameType.Door && IsConnectedToTerminal() && mHudMode == ButtonMode.NormalButton)
            mHudMode = ButtonMode.OnlyColor;
        if (mHudMode != ButtonMode.NormalButton && mType != InGameType.Terminal)
            SetOriginalHudButtonMode();
        mIsConnectedToSensor = IsConnectedTo(InGameType.DetectorSensor);
    }

    private bool IsConnectedTo(InGameType kind)
    {
        foreach (var member in mConnectedTo)
        {
            if (member.mType == kind)
                return true;
        }
        return false;
    }
}
