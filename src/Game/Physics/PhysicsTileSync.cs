using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>
/// Ties the solid part of an object to the grid: keeps it in the plane z = 0, shapes its colliders and knows the tile
/// under its floor point. Its object drives it; it has no frames of its own.
/// </summary>
public class PhysicsTileSync : Component
{
    /// <summary>The floor point, seen from the main collider's object; also where that collider's centre is.</summary>
    public Vector2 Offset;

    /// <summary>The object may leave the grid.</summary>
    public bool mIgnoreKillOnNullTile;

    public Tile? mCurrentTile;
    protected TilemapModule mTileMapModule = null!;
    protected GameManager mGameManager = null!;
    private List<Engine3dPhysicsWrapper> mWrapperInterfaces = [];
    private LogicInGame? mLogic;

    private Engine3dPhysicsWrapper? MainWrapper => mWrapperInterfaces.Count > 0 ? mWrapperInterfaces[0] : null;

    public virtual void Initialize()
    {
        mTileMapModule = TilemapModule.GetInstance();
        mGameManager = GameManager.GetInstance();
        mWrapperInterfaces = GetComponent<PhysicsComponent>()?.GetWrappersList() ?? [];
        mLogic = Name == "PhysicsParent" ? Owner.Parent?.GetComponent<LogicInGame>() : null;
    }

    public virtual void ResetMembers() { }

    public virtual void Enable()
    {
        mCurrentTile = GetTile();
        if (mCurrentTile is null)
            Log.Warning($"[ PHYSICSTILESYNC ] - Enable() : Ojo! Empiezo fuera del mapa! {(mLogic == null ? Name : mLogic.Name)}");
        var flattened = mLogic?.GetPhysicsParentTransform() ?? Transform;
        flattened.Position = Transform.Position with { Z = 0 };
        SizeUpdate();
        UpdatePhysicsDisplacement();
        UpdatePhysicsSync();
    }

    public virtual void Disable() { }

    /// <summary>Boxes reach as high as the floor is thick.</summary>
    public virtual void SizeUpdate()
    {
        if (mTileMapModule.GetTileMapGame() is not { } tileMap)
            return;
        foreach (var wrapper in mWrapperInterfaces)
        {
            if (wrapper.GetColliderType() == Engine3dPhysicsWrapper.EColliderType.BOX)
                wrapper.SetBoxSize(wrapper.GetBoxSize() with { Z = tileMap.tileHeight });
        }
    }

    /// <summary>None off the grid.</summary>
    public virtual Tile? GetTile() => mTileMapModule.GetTile(GetFloor2DWorldPosition());

    public virtual void UpdatePhysicsDisplacement() => MainWrapper?.SetDisplacement(Offset.ToVector3());

    /// <summary>Looks the tile up again. Whoever has left the grid is lost.</summary>
    public void UpdatePhysicsSync()
    {
        mCurrentTile = GetTile();
        if (mCurrentTile is null && !mIgnoreKillOnNullTile && mLogic != null && mLogic!.IsEnabled())
            mLogic!.KillMe();
    }

    public Tile? GetCurrentTile() => mCurrentTile;

    public ETileInformation GetCurrentTileInformation() => mCurrentTile!.GetTileInformation();

    public Vector2 GetFloor2DWorldPosition() => GetMainPosition().ToVector2() + Offset;

    public Vector2 GetFloor2DRelativePosition() => Offset;

    /// <summary>A point of the main collider in the world; the centre is where the object stands.</summary>
    public Vector3 GetFloorWorldPosition(OrientationGraphics aOrientation) =>
        GetMainPosition() + GetRelativePosition(aOrientation);

    /// <summary>The same point, its height counted from the centre.</summary>
    public Vector3 GetFloorRelativeToFeetPosition(OrientationGraphics aOrientation) =>
        GetRelativePosition(aOrientation) - new Vector3(0, GetRelativePosition(OrientationGraphics.Center).Y, 0);

    public float GetMainSphereRadius() => MainWrapper?.GetSphereRadius() ?? 0;

    public List<Engine3dPhysicsWrapper> GetWrappersList() => mWrapperInterfaces;

    private Vector3 GetMainPosition() => (MainWrapper?.Transform ?? Transform).Position;

    private Vector3 GetRelativePosition(OrientationGraphics aOrientation) =>
        MainWrapper?.GetColliderRelativePosition(aOrientation) ?? Offset.ToVector3();
}
