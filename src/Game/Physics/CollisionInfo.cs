using System.Runtime.CompilerServices;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// One contact as the object's logic reads it. Records are lent by the <see cref="PhysicsManager"/>; a sweep takes
/// back those that the engine no longer reports.
/// </summary>
public sealed class CollisionInfo
{
    public CollisionPhase colPhase;
    public SceneObject otherObject = null!;
    public PhysicsComponent otherPhysics = null!;

    /// <summary>The other object's.</summary>
    public int id;

    public bool markedToDelete;
    private bool isUsed;

    public CollisionInfo(CollisionPhase aPhase, SceneObject aOtherObject, PhysicsComponent aOtherPhysics) =>
        Fill(aPhase, aOtherObject, aOtherPhysics);

    public void Fill(CollisionPhase aPhase, SceneObject aOtherObject, PhysicsComponent aOtherPhysics)
    {
        colPhase = aPhase;
        otherObject = aOtherObject;
        otherPhysics = aOtherPhysics;
        id = aOtherObject.Id;
        markedToDelete = false;
    }

    public bool IsUsed() => isUsed;

    public void SetIsUsed(bool aIsUsed) => isUsed = aIsUsed;

    public int CompareTo(CollisionInfo other) => Equals(other) ? 0 : 1;

    public bool Equals(CollisionInfo? other) =>
        other is not null && colPhase == other.colPhase
        && ReferenceEquals(otherObject, other.otherObject) && ReferenceEquals(otherPhysics, other.otherPhysics);

    public override bool Equals(object? obj) => Equals(obj as CollisionInfo);

    // The content changes while the record is in use, its place in tables must not.
    public override int GetHashCode() => RuntimeHelpers.GetHashCode(this);

    public static bool operator ==(CollisionInfo? a, CollisionInfo? b) => a is null ? b is null : a.Equals(b);

    public static bool operator !=(CollisionInfo? a, CollisionInfo? b) => !(a == b);
}
