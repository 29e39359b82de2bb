/*
 * Keeps the two extra colliders in step with the main one: switched on and off, sized and placed
 * together with it. Enable switches them on and then calls the base, whose Enable runs SizeUpdate
 * and UpdatePhysicsDisplacement and so reaches the overrides here. Both colliders are optional and
 * are looked up by child name in Initialize, so that has to come first. Later changes to the size
 * fields or to Offset take effect only when those two methods run again.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Characters carry two more colliders: one that detectors notice, and one for each other.</summary>
public class PhysicsTileSyncForCharacters : PhysicsTileSync
{
    public enum ECharacterTileSync { CHARACTER, TILEMAP_ASSET }

    public ECharacterTileSync CharacterTileSync;

    /// <summary>The detectors' collider has a size of its own instead of the main one's radius.</summary>
    public bool MagicDetectorUseOtherSize;

    public float MagicDetectorRadius;
    public float MagicDetectorHeight;
    public float MagicDetectorOffsetY;
    public float CharacterColliderRadius;

    private SphereCollider? mCharacterCollider;
    private CapsuleCollider? mExtraCollider;

    public override void Initialize()
    {
        base.Initialize();
        // The child's name has to match exactly; without the child or its collider the field stays
        // null and each later step passes it over.
        mCharacterCollider = Owner.FindChild("CharacterCollider")?.GetComponent<SphereCollider>();
        mExtraCollider = Owner.FindChild("ExtraCollider")?.GetComponent<CapsuleCollider>();
    }

    public override void Enable()
    {
        if (mExtraCollider is not null)
        {
            mExtraCollider.Enabled = true;
            mExtraCollider.IsTrigger = true;
        }
        if (mCharacterCollider is not null)
            mCharacterCollider.Enabled = true;
        base.Enable();
    }

    public override void Disable()
    {
        ResetMembers();
        if (mExtraCollider is not null)
            mExtraCollider.Enabled = false;
        if (mCharacterCollider is not null)
            mCharacterCollider.Enabled = false;
    }

    public override void SizeUpdate()
    {
        if (mExtraCollider is not null)
        {
            // Without a size of its own it follows the main sphere, whose radius reads as 0 if
            // there is no wrapper, and its height stays as it was.
            mExtraCollider.Radius = MagicDetectorUseOtherSize ? MagicDetectorRadius : GetMainSphereRadius();
            if (MagicDetectorUseOtherSize)
                mExtraCollider.Height = MagicDetectorHeight;
        }
        if (mCharacterCollider is not null)
            mCharacterCollider.Radius = CharacterColliderRadius;
        base.SizeUpdate();
    }

    public override void UpdatePhysicsDisplacement()
    {
        base.UpdatePhysicsDisplacement();
        Place(mExtraCollider, MagicDetectorOffsetY);
        Place(mCharacterCollider, 0);
    }

    public SphereCollider? GetCharacterCollider() => mCharacterCollider;

    public Vector3 GetExtraColliderPosition() =>
        mExtraCollider is null ? Vector3.Zero : mExtraCollider.Transform.Position + mExtraCollider.Center;

    private void Place(Collider? aCollider, float aExtraY)
    {
        if (aCollider is null)
            return;
        // The object is put back to its parent's origin so that Center alone carries the offset;
        // otherwise a displacement of the object would be added to it. With Offset.Y = -0.5 and an
        // extra 0.3 the centre lies at -0.2.
        aCollider.Transform.LocalPosition = Vector3.Zero;
        aCollider.Center = new Vector3(Offset.X, Offset.Y + aExtraY, 0);
    }
}
