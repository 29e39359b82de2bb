/*
 * Lets scripts drive the props of staged scenes by forwarding each command to the addressed
 * object. CommandHandlers looks a method up by its name, which must therefore match the command's,
 * and reads the parameters after the first from the script line. Lift commands come as orders and
 * as questions such as IsOnFloor, with which a script can follow the ride. An object of another
 * class or kind never reaches these methods.
 */
namespace NightShift.Game;

// Commands for the props of scripted scenes: lift, capsule, debris, missile, tank, box and the light at the way out.
public static partial class FunctionCallerDelegates
{
    [For(InGameType.Elevator)]
    public static void SetFloor(LogicElevator target) => target.SetFloor();

    [For(InGameType.Elevator)]
    public static void SetDown(LogicElevator target) => target.SetDown();

    [For(InGameType.Elevator)]
    public static void SetUp(LogicElevator target) => target.SetUp();

    [For(InGameType.Elevator)]
    public static void GoUp(LogicElevator target) => target.GoUp();

    [For(InGameType.Elevator)]
    public static void GoDown(LogicElevator target) => target.GoDown();

    [For(InGameType.Elevator)]
    public static void GoToFloorFromDown(LogicElevator target) => target.GoToFloorFromDown();

    [For(InGameType.Elevator)]
    public static void GoToFloorFromUp(LogicElevator target) => target.GoToFloorFromUp();

    [For(InGameType.Elevator)]
    public static void ElevatorDead(LogicElevator target) => target.ElevatorDead();

    [For(InGameType.Elevator)]
    public static bool IsOnFloor(LogicElevator target) => target.IsOnFloor();

    [For(InGameType.Elevator)]
    public static bool IsHalfWay(LogicElevator target) => target.IsHalfWay();

    [For(InGameType.Elevator)]
    public static void OnSkip(LogicElevator target) => target.OnSkip();

    /// <summary>
    /// The goal is argument 0 of the script line, since the capsule itself comes from the address
    /// and not from the arguments.
    /// </summary>
    [For(InGameType.Capsule)]
    public static void TakeOff(LogicCapsule target, LogicInGame goal) => target.TakeOff(goal);

    [For(InGameType.FallingParts)]
    public static void Activate(LogicFallingParts target) => target.Activate();

    [For(InGameType.FallingParts)]
    public static void ForceActivate(LogicFallingParts target) => target.ForceActivate();

    [For(InGameType.Missile)]
    public static void SetPosition(LogicMissile target, LogicInGame place) => target.SetPosition(place);

    /// <summary>
    /// Guards know a Shot too; the class and kind of the addressed object choose between the two.
    /// Both methods must keep the same argument list, because the command has only one.
    /// </summary>
    [For(InGameType.Missile)]
    public static void Shot(LogicMissile target, LogicInGame goal, float speed) => target.Shot(goal, speed);

    [For(InGameType.Missile)]
    public static void AfterCrash(LogicMissile target) => target.AfterCrash();

    /// <summary>
    /// Lets a script wait for the hit, for example before it orders AfterCrash.
    /// </summary>
    [For(InGameType.Missile)]
    public static bool HasExploded(LogicMissile target) => target.HasExploded();

    /// <summary>
    /// With IgnoredByOthers, addressing something that is no tank does nothing and raises no type
    /// error. One such mark among the methods of a command silences misses for the whole command.
    /// </summary>
    [For(InGameType.NuclearTank, IgnoredByOthers = true)]
    public static void PressButton(LogicNuclearTank target) => target.PressButton();

    [For(InGameType.NuclearTank, IgnoredByOthers = true)]
    public static void Explosion(LogicNuclearTank target) => target.Explosion();

    [For(InGameType.NuclearTank, IgnoredByOthers = true)]
    public static void ExplosionWithCountdown(LogicNuclearTank target) => target.ExplosionWithCountdown();

    [For(InGameType.NuclearTank, IgnoredByOthers = true)]
    public static void ForceCrashedWithFire(LogicNuclearTank target) => target.ForceCrashedWithFire();

    [For(InGameType.NuclearTank, IgnoredByOthers = true)]
    public static void ForceCrashed(LogicNuclearTank target) => target.ForceCrashed();

    [For(InGameType.GameBox)]
    public static void Destroy(LogicMGSBox target) => target.Destroy();

    [For(InGameType.EndLevel)]
    public static void On(LogicEndLevelLight target) => target.On();

    [For(InGameType.EndLevel)]
    public static void Off(LogicEndLevelLight target) => target.Off();
}
