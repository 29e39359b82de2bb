/*
 * Keeps ready-made layer masks so that queries need not look layers up by name. The fields hold 0,
 * which matches no layer, until ComputeLayerMasks has filled them, so it has to run before the
 * first query. Some masks are joined from others with a bitwise or, which makes the order of the
 * assignments matter.
 */
using NightShift.Engine;

namespace NightShift.Game;

// Masks of the physics layers, for queries.
public partial class GameManager
{
    public int LayerMaskWalls;
    public int LayerMaskWallsOnlyDoors;
    public int LayerMaskWallsWithoutDoors;
    public int LayerMaskShower;
    public int LayerMaskWallsAndHoles;
    public int LayerMaskVavove;
    public int LayerMaskFulgidus;
    public int LayerMaskFuraxBlockers;
    public int LayerMaskFuraxBlockersOnlySoldiers;
    public int LayerMaskFuraxBlockersNotSoldiers;
    public int LayerMaskVavovePathBlocker;
    public int LayerMaskCharacters;
    public int LayerMaskCharactersExceptFulgidus;
    public int LayerMaskBlockedCharacters;
    public int LayerMaskVentilation;
    public int LayerMaskFuraxNotCoordinated;
    public int LayerMaskFuraxAll;
    public int LayerMaskFuraxCoordinated;
    public int LayerMaskAll;
    public int LayerMaskNone;
    public int LayerMaskPushables;
    public int LayerMaskTriggers;
    public int LayerMaskTriggerDetectable;
    public int LayerMaskUI;
    public int LayerMaskEnergyDoor;
    public int LayerMaskSpore;
    public int LayerMaskBoss;

    /// <summary>The number of a layer, not a mask: movers hide there from their own searches.</summary>
    public int AuxLayer;

    private void ComputeLayerMasks()
    {
        // The next two masks split this one: doors and fixtures on one side, plain walls on the
        // other. A layer added here belongs in one of them too, and in LayerMaskWallsAndHoles,
        // which repeats the names.
        LayerMaskWalls = Layers.Mask("Wall", "GameElementWall", "Fixture");
        LayerMaskWallsOnlyDoors = Layers.Mask("GameElementWall", "Fixture");
        LayerMaskWallsWithoutDoors = Layers.Mask("Wall");
        LayerMaskShower = Layers.Mask("Shower");
        LayerMaskWallsAndHoles = Layers.Mask("Wall", "Hole", "GameElementWall", "Fixture");
        LayerMaskVavove = Layers.Mask("Vavove");
        LayerMaskFulgidus = Layers.Mask("Fulgidus");
        // The union of the two masks that follow, for queries that do not care whom the blocker is
        // meant for.
        LayerMaskFuraxBlockers = Layers.Mask("FuraxBlocker", "FuraxBlockerSoldier");
        LayerMaskFuraxBlockersOnlySoldiers = Layers.Mask("FuraxBlockerSoldier");
        LayerMaskFuraxBlockersNotSoldiers = Layers.Mask("FuraxBlocker");
        LayerMaskVavovePathBlocker = Layers.Mask("VavovePathBlocker");
        LayerMaskCharactersExceptFulgidus = Layers.Mask(
            "Character", "BlockedCharacter", "CharCanWalkVentilation", "Furax", "FuraxCoordinated", "Boss", "Bystander");
        // Needs both of its parts computed above; moved higher up, it would lack their layers.
        LayerMaskCharacters = LayerMaskCharactersExceptFulgidus | LayerMaskFulgidus;
        LayerMaskBlockedCharacters = Layers.Mask("BlockedCharacter");
        LayerMaskVentilation = Layers.Mask("Ventilation");
        LayerMaskFuraxNotCoordinated = Layers.Mask("Furax");
        LayerMaskFuraxAll = Layers.Mask("Furax", "FuraxCoordinated");
        LayerMaskFuraxCoordinated = Layers.Mask("FuraxCoordinated");
        LayerMaskSpore = Layers.Mask("Spore");
        // Covers characters, walls, holes, Vavove and spores, not literally every layer: showers,
        // ventilation, triggers, pushables, energy doors and UI are left out. It must follow the
        // four masks it joins.
        LayerMaskAll = LayerMaskCharacters | LayerMaskWallsAndHoles | LayerMaskVavove | LayerMaskSpore;
        LayerMaskNone = 0;
        LayerMaskPushables = Layers.Mask("Pushable");
        // Includes TriggerDetectable, which also has its own mask below for queries that want only
        // those.
        LayerMaskTriggers = Layers.Mask("Trigger", "TriggerDetectable");
        LayerMaskTriggerDetectable = Layers.Mask("TriggerDetectable");
        LayerMaskUI = Layers.Mask("UI");
        LayerMaskEnergyDoor = Layers.Mask("EnergyDoor");
        LayerMaskBoss = Layers.Mask("Boss");
        // Found as a layer number, so it must not be joined with the masks above or passed where a
        // mask is expected.
        AuxLayer = Layers.Find("AuxLayer");
    }
}
