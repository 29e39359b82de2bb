using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Pools by the type of object they hold, for who does not know the class.</summary>
public class AssetsPoolModule
{
    private static AssetsPoolModule? mInstance;

    public readonly Dictionary<InGameType, ObjectPool> mAssets = [];

    public static AssetsPoolModule GetInstance() => mInstance ??= new AssetsPoolModule();

    public void DisablePool()
    {
        foreach (var pool in mAssets.Values)
            pool.DeactivatePool();
    }

    public void AddAssetsToPool(InGameType aType, int aPrecreated) =>
        Find(aType, "[ ASSETS POOL MODULE ] : AddAssetToPool() : Asset not found : ")?.InitPool(aPrecreated);

    public void DestroyAssetsFromPool(InGameType aType, int aNumberToDestroy) =>
        Find(aType, "[ ASSETS POOL MODULE ] : DestroyAssetsFromPool() : Type not found : ")?.DestroyGameObjectsFromPool(aNumberToDestroy);

    /// <summary>A copy that will appear there; the caller resets it.</summary>
    public SceneObject? GetAsset(InGameType aType, Vector2 aPositionAppear, Quaternion aRotation)
    {
        if (Find(aType, "[ ALTEREDSTATEANDEFFECTPOOLMODULE ] : GetAsset() : Asset not found : ") is not { } pool)
            return null;
        var asset = pool.GetObjectFromPool();
        if (asset.GetComponent<LogicInGame>() is { } logic)
        {
            logic.SetInitialPosition(aPositionAppear);
            logic.SetInitialRotation(aRotation);
        }
        else
        {
            asset.Transform.Position = aPositionAppear.ToVector3();
            asset.Transform.Rotation = aRotation;
        }
        return asset;
    }

    private ObjectPool? Find(InGameType type, string whenMissing)
    {
        if (mAssets.TryGetValue(type, out var pool))
            return pool;
        Log.Warning(whenMissing + type);
        return null;
    }
}
