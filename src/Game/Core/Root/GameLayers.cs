using NightShift.Engine;

namespace NightShift.Game;

/// <summary>The layers that objects of this game are sorted into, for contacts, queries and cameras.</summary>
public static class GameLayers
{
    // Only searches for a way see what is on these; on the last are those that nobody is to touch for now.
    private static readonly string[] sUntouchable =
        ["FuraxBlocker", "FuraxBlockerSoldier", "VavovePathBlocker", "Hole", "UI", "AuxLayer"];

    private static readonly (string Passer, string Passed)[] sPassing =
    [
        ("CharCanWalkVentilation", "Ventilation"), ("Furax", "Ventilation"), ("FuraxCoordinated", "Ventilation"),
        ("Fulgidus", "GameElementWall"), ("Fulgidus", "Fixture"), ("Vavove", "Bystander"),
    ];

    public static void Define()
    {
        DefineNames();
        foreach (var name in sUntouchable)
        {
            for (var other = 0; other < Layers.Count; other++)
                Physics.SetLayersCollide(Layers.Find(name), other, false);
        }
        foreach (var (passer, passed) in sPassing)
            Physics.SetLayersCollide(Layers.Find(passer), Layers.Find(passed), false);
    }

    private static void DefineNames() => Layers.Define(
        "Default", "Wall", "GameElementWall", "Shower", "Hole", "Vavove", "Fulgidus", "FuraxBlocker", "FuraxBlockerSoldier",
        "VavovePathBlocker", "Character", "BlockedCharacter", "CharCanWalkVentilation", "Furax", "FuraxCoordinated", "Boss",
        "Ventilation", "Spore", "Pushable", "Trigger", "TriggerDetectable", "UI", "EnergyDoor", "AuxLayer",
        "Bystander", "Fixture");
}
