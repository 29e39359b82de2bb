namespace NightShift.Game;

/// <summary>A plate in the floor that tells humans from creatures.</summary>
[Placeholder]
public partial class LogicDetectorSwitchSensor : LogicConnectable
{
    public sealed class LogicDetectorSwitchSensorState : LogicState
    {
        public const int DetectedCorrectType = 6;
    }
}
