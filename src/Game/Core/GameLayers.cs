using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The layers that objects of this game are sorted into, for contacts, queries and cameras.</summary>
public static class GameLayers
{
    public static void Define() => Layers.Define(
        "Default", "Wall", "GameElementWall", "Shower", "Hole", "Vavove", "Fulgidus", "FuraxBlocker", "FuraxBlockerSoldier",
        "VavovePathBlocker", "Character", "BlockedCharacter", "CharCanWalkVentilation", "Furax", "FuraxCoordinated", "Boss",
        "Ventilation", "Spore", "Pushable", "Trigger", "TriggerDetectable", "UI", "EnergyDoor", "AuxLayer");
}
