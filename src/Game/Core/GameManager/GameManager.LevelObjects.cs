using NightShift.Engine;

namespace NightShift.Game;

// What the level holds, by kind: it decides how many short-lived things are made ahead.
public partial class GameManager
{
    public List<LogicFurax> lLevelFurax = [];
    public List<LogicSagitta> lLevelSagitta = [];
    public List<LogicUltor> levelUltors = [];
    public List<LogicBestiola> levelBestiolas = [];
    public List<LogicVermis> levelVermis = [];
    public List<LogicSoldier> levelSoldiers = [];
    public List<LogicDoor> lLevelDoors = [];
    public List<LogicFlameThrower> lLevelFlameThrowers = [];
    public List<LogicPincho> lLevelPinchos = [];
    public List<LogicNuclearTank> lLevelNuclearTanks = [];
    public List<LogicGasFountain> lLevelGasFountains = [];
    public List<LogicSeaGate> lLevelSeaGates = [];
    public List<LogicAranea> lLevelAraneas = [];
    public List<LogicInfrared> lLevelInfrared = [];
    public List<LogicParvus> lLevelParvus = [];
    public List<LogicOrbis> lLevelOrbis = [];
    public List<LogicOstrakLeftArm> lLevelOstrakLeftArm = [];
    public List<LogicBoss> lLevelBoss = [];
    public List<LogicPulsar> levelPulsars = [];
    public List<LogicSystemDoor> lLevelSystemDoors = [];
    public List<LogicBlackFurax> levelBlackfurax = [];
    public List<LogicWheel> lLevelWheels = [];
    public List<LogicRoom> levelRooms = [];

    /// <summary>Sizes of the pools made at the start of the level; 0 where there is none.</summary>
    public int lLevelVoidStartPointInstances;
    public int lLevelWaterPoolInstances;
    public int lLevelGasPoolInstances;

    private void FindLevelObjects()
    {
        lLevelFurax = World.FindAll<LogicFurax>();
        lLevelSagitta = World.FindAll<LogicSagitta>();
        levelUltors = World.FindAll<LogicUltor>();
        levelBestiolas = World.FindAll<LogicBestiola>();
        levelVermis = World.FindAll<LogicVermis>();
        levelSoldiers = World.FindAll<LogicSoldier>();
        lLevelDoors = World.FindAll<LogicDoor>();
        lLevelFlameThrowers = World.FindAll<LogicFlameThrower>();
        lLevelPinchos = World.FindAll<LogicPincho>();
        lLevelNuclearTanks = World.FindAll<LogicNuclearTank>();
        lLevelGasFountains = World.FindAll<LogicGasFountain>();
        lLevelSeaGates = World.FindAll<LogicSeaGate>();
        lLevelAraneas = World.FindAll<LogicAranea>();
        lLevelInfrared = World.FindAll<LogicInfrared>();
        lLevelParvus = World.FindAll<LogicParvus>();
        lLevelOrbis = World.FindAll<LogicOrbis>();
        lLevelOstrakLeftArm = World.FindAll<LogicOstrakLeftArm>();
        lLevelBoss = World.FindAll<LogicBoss>();
        levelPulsars = World.FindAll<LogicPulsar>();
        lLevelSystemDoors = World.FindAll<LogicSystemDoor>();
        levelBlackfurax = World.FindAll<LogicBlackFurax>();
        lLevelWheels = World.FindAll<LogicWheel>();
        levelRooms = World.FindAll<LogicRoom>();
        lLevelVoidStartPointInstances = lLevelWaterPoolInstances = lLevelGasPoolInstances = 0;
        lHudContainer = World.Find("HudContainer");
    }
}
