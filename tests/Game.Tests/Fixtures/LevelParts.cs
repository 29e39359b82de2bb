namespace NightShift.Game.Tests;

/// <summary>Objects as scenes write them, with the parts that real ones have.</summary>
internal static class LevelParts
{
    internal static string Character(string name, string tile, string logic) => $"""
        <object name="{name}" tile="{tile}">{logic}
          <object name="GraphicsParent"><GraphicsTileSync/><object name="GraphicsScaler"/></object>
          <object name="PhysicsParent" layer="Character">
            <Body/><SphereCollider Radius="50"/><PhysicsMovableGuided/><PhysicsTileSync/>
            <Engine3dPhysicsCollisionDetectorWrapper/>
          </object>
        </object>
        """;

    internal static string Trigger(string name, string tile, string logic, string inside = "") => $"""
        <object name="{name}" tile="{tile}">{logic}{inside}
          <object name="PhysicsParent" layer="Trigger">
            <BoxCollider Size="120,120,32" IsTrigger="true"/><PhysicsComponent/><PhysicsTileSync/><Engine3dPhysicsTriggerWrapper/>
          </object>
        </object>
        """;
}
