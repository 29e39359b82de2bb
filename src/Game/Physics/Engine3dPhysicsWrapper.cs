/*
 * Turns contacts, from the engine or from other wrappers, into delegate calls and then into
 * records on the physics component. Initialize has to run first, because it finds the physics
 * component and the collider that the rest relies on; the physics component calls it when it
 * builds its wrapper list. Subclasses hand engine contacts to Report, which leads through OnEnter,
 * OnStay or OnExit to AddToPhysics. A new record makes the physics component report the contact to
 * the other object's main wrapper, so the same path then runs on that side. Disable uses the list
 * of wrappers that entered this one to send them exits.
 */
using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Stands beside one collider: passes the engine's contacts on to the <see cref="PhysicsComponent"/> and answers for
/// the collider's shape. The subclasses differ in which contacts they listen to.
/// </summary>
public abstract class Engine3dPhysicsWrapper : Component
{
    public enum EColliderType { BOX, SPHERE, CAPSULE }

    public delegate void DelegateOnAction(SceneObject aOther);

    // cos 45°
    private const float Diagonal = 0.7071f;

    /// <summary>The variant decides whether the collider is a trigger, whatever the scene says.</summary>
    public bool OverrideIsTrigger = true;

    /// <summary>
    /// Null when neither this object nor its parent has one; delegates still run then, but nothing
    /// is recorded.
    /// </summary>
    protected PhysicsComponent? mPhysics;
    protected Collider? mCollider;
    private EColliderType mMyColliderType;
    private CapsuleCollider? mCapsuleCollider;
    private BoxCollider? mBoxCollider;
    private SphereCollider? mSphereCollider;
    /// <summary>
    /// Filled from the other side: a wrapper that records an enter adds itself here.
    /// </summary>
    private List<Engine3dPhysicsWrapper> mWhosCollidingWithMe = [];
    private DelegateOnAction? mDelegateOnEnter;
    private DelegateOnAction? mDelegateOnExit;
    private DelegateOnAction? mDelegateOnStay;

    /// <summary>Whether bodies pass through it.</summary>
    protected abstract bool IsZone { get; }

    /// <summary>The engine takes a step before the level is initialised, and a solid zone would throw out whoever stands in it.</summary>
    protected override void OnCreated()
    {
        // Reaches a collider on this very object only; one on a child gets its flag in Initialize.
        if (OverrideIsTrigger && GetComponent<Collider>() is { } collider)
            collider.IsTrigger = IsZone;
    }

    public void Initialize()
    {
        // The search goes one level up and no further.
        mPhysics = GetComponent<PhysicsComponent>() ?? Owner.Parent?.GetComponent<PhysicsComponent>();
        if (mPhysics is null)
            Log.Warning($"ERROR! No tengo fisica, ni mi papa tampoco!!! Soy {Name}{ParentsOf(Owner)}");

        // Inactive children count, so a collider on a switched-off child is found as well.
        mCollider = GetComponent<Collider>() ?? GetComponentInChildren<Collider>(includeInactive: true);
        // The field that matches the shape is set and the others become null; the size methods
        // test these fields, not the collider type.
        mCapsuleCollider = mCollider as CapsuleCollider;
        mBoxCollider = mCollider as BoxCollider;
        mSphereCollider = mCollider as SphereCollider;
        // BOX is also the answer for a missing collider or another shape, so it does not prove
        // that mBoxCollider is set.
        mMyColliderType = mCollider switch
        {
            CapsuleCollider => EColliderType.CAPSULE,
            SphereCollider => EColliderType.SPHERE,
            _ => EColliderType.BOX,
        };
        if (mCapsuleCollider is not null)
            mCapsuleCollider.Axis = 2;
        if (mCollider is null)
            Log.Warning($"[ Engine3dPhysicsWrapper ] : Initialize() : no collider, or none of a valid type : {Name}");
        else if (OverrideIsTrigger)
            mCollider.IsTrigger = IsZone;
        mWhosCollidingWithMe = [];
    }

    /// <summary>
    /// Taking the handler off first keeps it from being held twice: subscribing A to [A, B] gives
    /// [B, A]. Removing one that is not there changes nothing.
    /// </summary>
    public void SubscribeDelegateOnEnter(DelegateOnAction aAction) => mDelegateOnEnter = mDelegateOnEnter - aAction + aAction;

    public void UnsubscribeDelegateOnEnter(DelegateOnAction aAction) => mDelegateOnEnter -= aAction;

    public void SubscribeDelegateOnStay(DelegateOnAction aAction) => mDelegateOnStay = mDelegateOnStay - aAction + aAction;

    public void UnsubscribeDelegateOnStay(DelegateOnAction aAction) => mDelegateOnStay -= aAction;

    public void SubscribeDelegateOnExit(DelegateOnAction aAction) => mDelegateOnExit = mDelegateOnExit - aAction + aAction;

    public void UnsubscribeDelegateOnExit(DelegateOnAction aAction) => mDelegateOnExit -= aAction;

    /// <summary>
    /// The delegate runs before any record is looked up, so handlers hear repeated reports of a
    /// contact that is already recorded.
    /// </summary>
    public void OnEnter(SceneObject aOther)
    {
        mDelegateOnEnter?.Invoke(aOther);
        AddToPhysics(aOther, CollisionPhase.CollisionEnter);
    }

    public void OnStay(SceneObject aOther)
    {
        mDelegateOnStay?.Invoke(aOther);
        AddToPhysics(aOther, CollisionPhase.CollisionStay);
    }

    public void OnExit(SceneObject aOther)
    {
        mDelegateOnExit?.Invoke(aOther);
        AddToPhysics(aOther, CollisionPhase.CollisionExit);
    }

    /// <summary>Reports a contact as the engine does.</summary>
    public void Report(CollisionPhase aPhase, SceneObject aOther)
    {
        switch (aPhase)
        {
            case CollisionPhase.CollisionEnter: OnEnter(aOther); break;
            case CollisionPhase.CollisionStay: OnStay(aOther); break;
            default: OnExit(aOther); break;
        }
    }

    /// <summary>
    /// Whatever is neither Enter nor Stay counts as an exit, as in the public overload.
    /// </summary>
    protected void Report(ContactPhase aPhase, SceneObject aOther) => Report(
        aPhase switch
        {
            ContactPhase.Enter => CollisionPhase.CollisionEnter,
            ContactPhase.Stay => CollisionPhase.CollisionStay,
            _ => CollisionPhase.CollisionExit,
        },
        aOther);

    /// <summary>
    /// One entry per wrapper, however often it enters, so a single removal is enough.
    /// </summary>
    public void AddWrapperCollidingWithMe(Engine3dPhysicsWrapper aWrapper)
    {
        if (!mWhosCollidingWithMe.Contains(aWrapper))
            mWhosCollidingWithMe.Add(aWrapper);
    }

    public void RemoveWrapperCollidingWithMe(Engine3dPhysicsWrapper aWrapper) => mWhosCollidingWithMe.Remove(aWrapper);

    public void Enable()
    {
        if (mCollider is not null)
            mCollider.Enabled = true;
    }

    /// <summary>The engine is silent about colliders that are switched off, so those in touch are told from here.</summary>
    public void Disable()
    {
        if (mCollider is not null)
            mCollider.Enabled = false;
        // Those told may part from others in turn.
        while (mWhosCollidingWithMe.Count > 0)
        {
            // Taken off the list before the call, so the loop ends even if OnExit records nothing.
            // The first entry is read afresh each time because OnExit can lead back here and
            // change the list.
            var other = mWhosCollidingWithMe[0];
            mWhosCollidingWithMe.RemoveAt(0);
            other.OnExit(Owner);
        }
    }

    public bool IsEnabled() => mCollider is { Enabled: true };

    public bool IsTrigger() => mCollider is { IsTrigger: true };

    /// <summary>
    /// Lasts until Initialize runs again, which sets the flag from IsZone while OverrideIsTrigger
    /// is on.
    /// </summary>
    public void SetAsTrigger() => SetIsTrigger(true);

    public void SetAsNotTrigger() => SetIsTrigger(false);

    private void SetIsTrigger(bool aIsTrigger)
    {
        if (mCollider is not null)
            mCollider.IsTrigger = aIsTrigger;
    }

    public EColliderType GetColliderType() => mMyColliderType;

    public PhysicsComponent? GetPhysicsComponent() => mPhysics;

    /// <summary>Together with the objects right below this one.</summary>
    public void MoveToLayer(int aLayer)
    {
        Owner.Layer = aLayer;
        for (var i = 0; i < Owner.Children.Count; i++)
            Owner.Children[i].Layer = aLayer;
    }

    public int GetLayer() => Owner.Layer;

    /// <summary>Moves the collider's centre off its object.</summary>
    public void SetDisplacement(Vector3 aDisplacement)
    {
        // Works for any shape, unlike the size methods, which need their own kind of collider.
        if (mCollider is not null)
            mCollider.Center = aDisplacement;
        else
            Complain("SetDisplacement()");
    }

    public Vector3 GetDisplacement()
    {
        if (mCollider is not null)
            return mCollider.Center;
        Complain("GetDisplacement()");
        return Vector3.Zero;
    }

    public void SetBoxSize(Vector3 aSize)
    {
        if (mBoxCollider is not null)
            mBoxCollider.Size = aSize;
        else
            Complain("SetBoxSize( VECTOR 3 )");
    }

    /// <summary>
    /// Zero can also mean that the collider is not a box; only the logged warning tells the two
    /// apart. The sphere and capsule getters answer 0 in the same way.
    /// </summary>
    public Vector3 GetBoxSize()
    {
        if (mBoxCollider is not null)
            return mBoxCollider.Size;
        Complain("GetBoxSize()");
        return Vector3.Zero;
    }

    public void SetSphereSize(float aRadius)
    {
        if (mSphereCollider is not null)
            mSphereCollider.Radius = aRadius;
        else
            Complain("SetSphereSize( FLOAT )");
    }

    public float GetSphereRadius()
    {
        if (mSphereCollider is not null)
            return mSphereCollider.Radius;
        Complain("GetSphereSize()");
        return 0;
    }

    public float GetCapsuleHeight()
    {
        if (mCapsuleCollider is not null)
            return mCapsuleCollider.Height;
        Complain("GetCapsuleHeight()");
        return 0;
    }

    public float GetCapsuleRadius()
    {
        if (mCapsuleCollider is not null)
            return mCapsuleCollider.Radius;
        Complain("GetCapsuleRadius()");
        return 0;
    }

    /// <summary>A point of the collider's outline, seen from its object.</summary>
    public Vector3 GetColliderRelativePosition(OrientationGraphics aOrientation)
    {
        if (mCollider is null)
            return Vector3.Zero;
        var (x, y) = aOrientation.Signs();
        // A box reaches half its size on each axis, so size (2, 1) gives (1, 0.5) for UpRight, its
        // true corner. A round shape is shortened on diagonals to stay on the circle: radius 0.5
        // gives about 0.354 on each axis. A capsule counts by its radius alone, not its height.
        var reach = mBoxCollider is not null
            ? mBoxCollider.Size.ToVector2() / 2
            : new Vector2(mSphereCollider?.Radius ?? mCapsuleCollider!.Radius) * (x != 0 && y != 0 ? Diagonal : 1);
        return mCollider.Center + new Vector3(reach.X * x, reach.Y * y, 0);
    }

    /// <summary>Whether the sphere, without its offset, overlaps anything of those layers; asked on occupied tiles only.</summary>
    public bool IsCollidingWith(int aLayerMask)
    {
        if (mSphereCollider is null)
        {
            Log.Warning("[ ENGINE3D PHYSICS WRAPPER] : IsCollidingWith() - EEEEEH no soy una ESFERA!");
            return false;
        }
        // The collider may sit on a child, so its own transform is used instead of this object's.
        var position = mSphereCollider.Transform.Position;
        var tile = TilemapModule.GetInstance().GetTile(position.ToVector2());
        return GameManager.GetInstance().CheckSphere(tile, position, mSphereCollider.Radius, aLayerMask);
    }

    /// <summary>Reports everything of those layers that overlaps the sphere, without waiting for the engine.</summary>
    public void ForceCheckCollisions(int aLayerMask)
    {
        if (mSphereCollider is null)
        {
            Log.Warning("[ ENGINE3D PHYSICS WRAPPER] : ForceCheckCollisions() - EEEEEH no soy una ESFERA!");
            return;
        }
        var found = new List<Collider>();
        Physics.FindInSphere(mSphereCollider.Transform.Position, mSphereCollider.Radius, aLayerMask, found);
        // Goes round OnEnter, so delegates here run only if the other side reports back. The
        // object's own colliders may be found too; AddToPhysics drops them because they share one
        // physics component.
        foreach (var collider in found)
            AddToPhysics(collider.Owner, CollisionPhase.CollisionEnter);
    }

    private void AddToPhysics(SceneObject aOther, CollisionPhase aPhase)
    {
        // A known contact in the same phase only has its deletion mark cleared, which carries it
        // through the next sweep. Stopping here also ends the exchange between two sides that
        // report the same contact to each other.
        if (mPhysics is not null && mPhysics.HasCollision(aOther.Id, aPhase))
        {
            mPhysics.MarkToNotDelete(aOther.Id);
            return;
        }
        // Nearest first: the object, its parent, then the whole tree from the root, so a collider
        // deep inside an object still leads to a physics component.
        var otherPhysics = aOther.GetComponent<PhysicsComponent>()
            ?? aOther.Parent?.GetComponent<PhysicsComponent>()
            ?? aOther.Root.GetComponentInChildren<PhysicsComponent>();
        // Parts of one object that touch each other make no contact.
        if (otherPhysics is null || mPhysics is null || ReferenceEquals(otherPhysics, mPhysics))
            return;
        // The key is the touched object, not its physics component, so two collider objects of one
        // body get a record each.
        mPhysics.AddCollision(aOther.Id, aPhase, aOther, otherPhysics);

        // Only a wrapper on the same object as the physics component keeps the list; wrappers on
        // its children are not told.
        if (otherPhysics.GetComponent<Engine3dPhysicsWrapper>() is not { } otherWrapper)
            return;
        if (aPhase == CollisionPhase.CollisionEnter)
            otherWrapper.AddWrapperCollidingWithMe(this);
        else
            otherWrapper.RemoveWrapperCollidingWithMe(this);
    }

    private void Complain(string aMethod) =>
        Log.Warning($"[ Engine3dPhysicsWrapper ] : {aMethod} : Don't call me bro! : {mPhysics?.Name}");

    /// <summary>
    /// Climbs to the root by calling itself: a lamp in Room in House gives ", parent: Room, parent:
    /// House", and an object without a parent gives nothing.
    /// </summary>
    private static string ParentsOf(SceneObject aObject) =>
        aObject.Parent is { } parent ? $", parent: {parent.Name}{ParentsOf(parent)}" : "";
}
