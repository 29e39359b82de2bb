using System.Numerics;
using NightShift.Engine;

namespace NightShift.Game;

/// <summary>Copies of one template to be used again and again. One is free while its logic is disabled.</summary>
public class ObjectPool
{
    private readonly GameManager mGameManager;
    private readonly List<LogicComponent> mObjects = [];
    private readonly SceneObject? mParent;
    private readonly Template mBaseObject;
    private bool mIsReportedTooSmall;

    public ObjectPool(GameManager aGameManager, Template aBaseObject, SceneObject? aParent = null)
    {
        mGameManager = aGameManager;
        mBaseObject = aBaseObject;
        mParent = aParent;
    }

    public void InitPool(int aPrecreatedObjects)
    {
        for (var i = 0; i < aPrecreatedObjects; i++)
            CreateNewObjectAndAddItToPool();
    }

    /// <summary>Takes over the copies that stand below an object of the scene.</summary>
    public void InitPoolWithObject(SceneObject aObject)
    {
        foreach (var child in aObject.Children)
            AddObjectToPool(child);
    }

    public SceneObject AddObjectToPool(SceneObject aObject)
    {
        if (aObject.GetComponent<LogicComponent>() is { } logic)
            mObjects.Add(logic);
        else
            Log.Error($"[ OBJECT POOL ] : {aObject.Name} has no logic to be pooled by");
        return aObject;
    }

    /// <summary>
    /// Takes a copy, places it and resets it, which enables it. What the reset reads, such as the first facing, is set
    /// in <paramref name="beforeReset"/>; all else afterwards, since the reset would undo it.
    /// </summary>
    public T? Spawn<T>(Vector2 position, Action<T>? beforeReset = null) where T : LogicInGame
    {
        if (Take<T>() is not { } logic)
            return null;
        logic.SetInitialPosition(position);
        beforeReset?.Invoke(logic);
        mGameManager.ResetGameObject(logic);
        return logic;
    }

    /// <summary>The logic of a free copy; none when the template has no such logic.</summary>
    public T? Take<T>() where T : LogicComponent
    {
        var logic = GetObjectFromPool().GetComponent<T>();
        if (logic == null)
            ContentProblems.Add($"The pooled template '{GameObjectModule.NameOf(mBaseObject)}' has no {typeof(T).Name}");
        return logic;
    }

    /// <summary>A free copy in its first state. It counts as free until the caller enables it.</summary>
    public SceneObject GetObjectFromPool() => GetObjectFromPool(out _);

    public SceneObject GetObjectFromPool(out bool aCreatedNewObject)
    {
        aCreatedNewObject = false;
        for (var i = 0; i < mObjects.Count; i++)
        {
            var logic = mObjects[i];
            if (logic.IsEnabled())
                continue;
            logic.SetStartsDeactivated(false);
            logic.CallResetToInitialStateAndChildrenComponents();
            return logic.Owner;
        }
        aCreatedNewObject = true;
        var created = CreateNewObjectAndAddItToPool();
        created.GetComponent<LogicComponent>()?.SetStartsDeactivated(false);
        Log.Info($"[ OBJECT POOL ] : Incrementado pool para: {GameObjectModule.NameOf(mBaseObject)}; Numero de instancias: {mObjects.Count}");
        ReportTooSmall($"the pool of '{mBaseObject.Path}' is too small: play took more than its {mObjects.Count - 1}");
        return created;
    }

    /// <summary>For a need that the level shows before it is played.</summary>
    public void CheckSize(int needed, string forWhat)
    {
        if (mObjects.Count < needed)
            ReportTooSmall($"the pool of '{mBaseObject.Path}' is too small: it holds {mObjects.Count}, {forWhat} can take {needed}");
    }

    /// <summary>A pool that grows makes the picture jerk. That is the level's mistake, and is said once.</summary>
    public void ReportTooSmall(string what)
    {
        if (!mIsReportedTooSmall)
            ContentProblems.Add(mGameManager.mManagerController.Owner, what);
        mIsReportedTooSmall = true;
    }

    public void DeactivatePool()
    {
        for (var i = 0; i < mObjects.Count; i++)
        {
            var logic = mObjects[i];
            if (logic.IsEnabled())
                mGameManager.DeactivateGameObject(logic);
            logic.SetStartsDeactivated(true);
        }
    }

    public void DestroyAllGameObjectsFromPool()
    {
        for (var i = mObjects.Count - 1; i >= 0; i--)
            DestroyAt(i);
    }

    /// <summary>Free copies go first.</summary>
    public void DestroyGameObjectsFromPool(int aHowMany)
    {
        for (var i = mObjects.Count - 1; i >= 0 && aHowMany > 0; i--)
        {
            if (mObjects[i].IsEnabled())
                continue;
            DestroyAt(i);
            aHowMany--;
        }
        for (; aHowMany > 0 && mObjects.Count > 0; aHowMany--)
            DestroyAt(mObjects.Count - 1);
    }

    public void SendMessageToAllObjectsFromPool(string message)
    {
        for (var i = mObjects.Count - 1; i >= 0; i--)
            mObjects[i].Owner.BroadcastMessage(message);
    }

    public List<LogicComponent> GetAllObjects() => mObjects;

    public int GetInstancesNumber() => mObjects.Count;

    private SceneObject CreateNewObjectAndAddItToPool()
    {
        var created = mGameManager.CreateDeactivatedGameObject(mBaseObject);
        if (mParent is null)
            mGameManager.MakePersistent(created);
        else
            created.SetParent(mParent);
        return AddObjectToPool(created);
    }

    private void DestroyAt(int index)
    {
        mGameManager.DestroyGameObject(mObjects[index]);
        mObjects.RemoveAt(index);
    }
}
