using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// The solid part of a scene object. The wrappers beside its colliders write down what they touch; the object's logic
/// reads the records in its own update. It also owns the layer that the colliders are on.
/// </summary>
public partial class PhysicsComponent : BasicComponent
{
    /// <summary>The object flies.</summary>
    public bool mIsFlying;

    /// <summary>Hazards tell this object's logic that they touched it.</summary>
    public bool RecieveLogicInGameNotify = true;

    /// <summary>The logic of the object it belongs to.</summary>
    public LogicInGame? mLogicAssociated;

    /// <summary>What it touches, in order of first contact. Exits stay for a frame at least.</summary>
    public readonly List<CollisionInfo> mCollisionsList = [];

    protected PhysicsManager mPhysicsManager = null!;
    private readonly Dictionary<int, CollisionInfo> mCollisionsDictionary = [];
    private List<Engine3dPhysicsWrapper>? mWrapperInterfaces;
    private int mOriginalLayer;
    private int mSavedLayer;
    private bool mHasUpdatedLogic;

    /// <summary>Who is being told of a contact that this side keeps no record of; it must not tell back.</summary>
    private PhysicsComponent? mBeingTold;

    public override void Initialize()
    {
        base.Initialize();
        ClearCollisions();
        mPhysicsManager = PhysicsManager.GetInstance();
        InitializeWrappersList();
        mLogicAssociated = GetComponentInParent<LogicInGame>();
        mOriginalLayer = Owner.Layer;
        mHasUpdatedLogic = false;
    }

    public override void SetManager() => mComponentManager = PhysicsManager.GetInstance();

    public override void ResetLevel()
    {
        base.ResetLevel();
        ClearCollisions();
        mSavedLayer = mOriginalLayer;
    }

    public override void LateUpdateComponent()
    {
        base.LateUpdateComponent();
        mHasUpdatedLogic = true;
    }

    public override void Enable()
    {
        base.Enable();
        if (mWrapperInterfaces is null)
            return;
        foreach (var wrapper in mWrapperInterfaces)
            wrapper.Enable();
        RestoreToOriginalLayer();
    }

    public override void Disable()
    {
        base.Disable();
        ClearCollisions();
        if (mWrapperInterfaces is null)
            return;
        foreach (var wrapper in mWrapperInterfaces)
            wrapper.Disable();
    }

    public LogicInGame? GetLogicAssociated() => mLogicAssociated;

    public void SetLogicAssociated(LogicInGame? aLogic) => mLogicAssociated = aLogic;

    public bool GetIsFlying() => mIsFlying;

    public void SetIsFlying(bool aIsFlying) => mIsFlying = aIsFlying;

    public virtual void ForceNotMovable(bool aIsBlocked) { }

    public virtual void MoveToPosition(Vector2 aPosition) =>
        Transform.Position = aPosition.ToVector3(Transform.Position.Z);

    public virtual void ForceMovement() { }

    /// <summary>The wrapper on this object; it speaks for the object's size.</summary>
    public Engine3dPhysicsWrapper? GetMainWrapper() => mWrapperInterfaces?[0];

    public List<Engine3dPhysicsWrapper>? GetWrappersList()
    {
        InitializeWrappersList();
        return mWrapperInterfaces;
    }

    /// <summary>Puts the wrapper on this very object first.</summary>
    public void InitializeWrappersList()
    {
        if (mWrapperInterfaces is not null)
            return;
        var wrappers = GetComponentsInChildren<Engine3dPhysicsWrapper>(includeInactive: true);
        if (wrappers.Count == 0)
            return;
        if (GetComponent<Engine3dPhysicsWrapper>() is { } main)
        {
            wrappers.Remove(main);
            wrappers.Insert(0, main);
        }
        mWrapperInterfaces = wrappers;
        foreach (var wrapper in wrappers)
            wrapper.Initialize();
    }

    public bool IsColliderEnabled() => GetMainWrapper()?.IsEnabled() ?? false;

    public void SetOriginalLayer(int aLayer) => mOriginalLayer = aLayer;

    public virtual void MoveToLayer(int aLayer)
    {
        if (mWrapperInterfaces is not null)
        {
            foreach (var wrapper in mWrapperInterfaces)
                wrapper.MoveToLayer(aLayer);
        }
        Owner.Layer = aLayer;
    }

    public int GetCurrentLayer() => Owner.Layer;

    public void SaveLayer() => mSavedLayer = Owner.Layer;

    public int GetSavedLayer() => mSavedLayer;

    public virtual void RestoreToSavedLayer()
    {
        if (mWrapperInterfaces is not null)
            MoveToLayer(mSavedLayer);
    }

    public virtual void RestoreToOriginalLayer()
    {
        if (mWrapperInterfaces is not null)
            MoveToLayer(mOriginalLayer);
    }
}
