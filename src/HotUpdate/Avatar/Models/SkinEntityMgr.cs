/*
 * Keeps the register of models by id and runs their lives from creation to destruction. Create and
 * CreateUni first ask the pool, under a number made from type and resource name, and otherwise
 * build the model through Begin, which registers it. Each frame DoUpdate walks a copy of the
 * register and lets Age advance the states; models that are done are gathered and destroyed after
 * the walk. A parked model keeps its entry in allEntities until it is reused or its time in the
 * pool runs out.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Text;
using System.Threading.Tasks;

/// <summary>All models by id: makes them, from the pool where it can, and parks or destroys them once they are given back.</summary>
public partial class SkinEntityMgr : SingletonBehaviour<SkinEntityMgr>
{
    static readonly Dictionary<(Type, string), int> poolIds = [];

    static SkinEntityMgr() => TestReset.Register(static () => avatars = plainer = 0);

    readonly Dictionary<int, SkinEntity> allEntities = [];
    readonly List<KeyValuePair<int, SkinEntity>> walked = [];
    readonly List<KeyValuePair<int, SkinEntity>> _destoryEntities = [];
    bool _isReleased;

    protected override void InitInstance()
    {
        Transform.Position = new Vector3(-6000, 0, 0);
        // What is dead hangs below: there, but nowhere to be seen.
        Transform.LocalScale = Vector3.Zero;
        ListenToQuality();
    }

    public SkinEntity GetEntity(int id) => allEntities.GetValueOrDefault(id);

    public int Count => allEntities.Count;

    static int PoolId(Type type, string resName)
    {
        // The type is part of the key, so one resource used by two classes gets two pools. Numbers
        // start at 1, and a null name counts as empty.
        var key = (type, resName ?? "");
        if (!poolIds.TryGetValue(key, out int id))
            poolIds.Add(key, id = poolIds.Count + 1);
        return id;
    }

    T FromPool<T>(int id, int poolId, PoolType poolType) where T : SkinEntity
    {
        if (UObjectPools.Instance is not { } pools || pools.Pop(poolType, poolId) is not T entity)
            return null;
        // A parked model is still registered under its former id, so that entry has to go before
        // Create gives it another.
        allEntities.Remove(entity.ID);
        entity.Create(id);
        if (!allEntities.TryAdd(entity.ID, entity))
            throw new InvalidOperationException(Environment.StackTrace);
        entity.isCreateFromPool = true;
        // Set again because recycling may have made it forget, as SkinFurnitureModel does through
        // ForgetQuality.
        ApplyQuality(entity);
        return entity;
    }

    T Begin<T>(SceneObject o, int id, string resName, int poolId, PoolType poolType, bool usePool, bool mayExist = true) where T : SkinEntity
    {
        var entity = o.GetOrAdd<T>();
        // ResName and isUsePool must be set before Create: the name is built from the first, and
        // SkinFurnitureModel may clear the second there, which a later assignment would undo.
        entity.ResName = resName;
        entity.isCreateFromPool = false;
        entity.State = E_EntityState.Alive;
        entity.isUsePool = usePool;
        entity.poolID = poolId;
        entity.poolType = poolType;
        entity.Create(id);
        ApplyQuality(entity);
        // When the id is taken, TryAdd leaves the former model registered, while Add throws.
        if (mayExist)
            allEntities.TryAdd(entity.ID, entity);
        else
            allEntities.Add(entity.ID, entity);
        return entity;
    }

    /// <summary>The callback gets null when the resource can't be had.</summary>
    /// <param name="hasPrefab">False for an empty object, made within the call.</param>
    public void Create<T>(int id, string resName, PoolType poolType, bool usePool, E_ResLoadType loadType, Action<T> callback, bool hasPrefab, uint priority) where T : SkinEntity
    {
        int poolId = PoolId(typeof(T), resName);
        // A pooled model, or an empty object when hasPrefab is false, reaches the callback before
        // Create returns, so the caller must be ready for it by then.
        if (usePool && FromPool<T>(id, poolId, poolType) is { } pooled)
        {
            callback?.Invoke(pooled);
            return;
        }
        if (!hasPrefab)
        {
            callback?.Invoke(Begin<T>(new SceneObject(typeof(T).Name), id, resName, poolId, poolType, usePool));
            return;
        }
        ResourcesMgr.Instantiate(resName, made =>
        {
            if (made == null)
            {
                YLog.Error(resName + " handle IS NULL Error");
                callback?.Invoke(null);
                return;
            }
            callback?.Invoke(Begin<T>(made, id, resName, poolId, poolType, usePool));
        }, loadType, priority, usePool);
    }

    public async Task<T> CreateUni<T>(int id, string resName, PoolType poolType, bool usePool, E_ResLoadType loadType, bool hasPrefab, uint priority) where T : SkinEntity
    {
        int poolId = PoolId(typeof(T), resName);
        if (usePool && FromPool<T>(id, poolId, poolType) is { } pooled)
            return pooled;
        if (!hasPrefab)
            return Begin<T>(new SceneObject(typeof(T).Name), id, resName, poolId, poolType, usePool);
        var made = await ResourcesMgr.InstantiateUni(resName, loadType, priority);
        // Another model may have taken the id during the load; mayExist false then makes the task
        // fail.
        if (made != null)
            return Begin<T>(made, id, resName, poolId, poolType, usePool, mayExist: false);
        YLog.Error(resName + " handle IS NULL Error");
        return null;
    }

    public void KillEntity(int id)
    {
        if (GetEntity(id) is { } entity && entity != null)
            entity.SetDead(0, -1);
    }

    void Update()
    {
        ChooseDetail();
        DoUpdate(Time.Delta);
    }

    public void DoUpdate(float deltaTime)
    {
        // Models may come and go while it walks; new ones begin with the next frame.
        walked.Clear();
        foreach (var entry in allEntities)
            walked.Add(entry);
        foreach (var entry in walked)
        {
            if (entry.Value == null)
                _destoryEntities.Add(entry);
            else if (entry.Value.State != E_EntityState.None && Age(entry.Value, deltaTime))
                _destoryEntities.Add(entry);
        }
        foreach (var (id, entity) in _destoryEntities)
        {
            // The id may have passed to another model during the walk, and that one's entry must
            // stay.
            if (allEntities.TryGetValue(id, out var registered) && ReferenceEquals(registered, entity))
                allEntities.Remove(id);
            if (entity != null)
                Destroy(entity.SceneObject);
        }
        _destoryEntities.Clear();
    }

    /// <returns>It is time to destroy it.</returns>
    static bool Age(SkinEntity entity, float deltaTime)
    {
        // The checks fall through, so one call can pass several states. An unpooled model with
        // LifeTime 2 and DeadTime 0 that reaches 2.1 seconds turns Dead and then Destroy in the
        // same step; a pooled one with CachTime 0 is pushed and removed again at once.
        if (entity.State == E_EntityState.Alive && entity.CheckLifeTime(deltaTime))
            entity.State = E_EntityState.Dead;
        if (entity.State == E_EntityState.Dead && entity.CheckDeadTime(deltaTime))
        {
            if (!entity.isUsePool || UObjectPools.Instance is not { } pools)
            {
                // Whoever still sits on it stays.
                if (entity is SkinFurnitureModel)
                    entity.OnRecycle();
                entity.State = E_EntityState.Destroy;
                return true;
            }
            entity.State = E_EntityState.Cach;
            pools.Push(entity, entity.poolID);
        }
        if (entity.State == E_EntityState.Cach && entity.CheckCachTime(deltaTime))
        {
            // Taken out first, or the pool could hand out a model that is about to be destroyed.
            if (UObjectPools.Instance is { } pools)
                pools.Remove(entity.poolID, entity);
            entity.State = E_EntityState.Destroy;
            return true;
        }
        // A Dead model still waiting for its DeadTime is updated as well.
        if (entity.State is not (E_EntityState.Cach or E_EntityState.Destroy) && entity.AutoUpdate)
            entity.DoUpdate(deltaTime);
        return false;
    }

    public void Release()
    {
        // Static, so the value would outlast this manager; it is put back even on a repeated call.
        CameraCustomData.enableShadows = true;
        if (_isReleased)
            return;
        _isReleased = true;
        StopListeningToQuality();
        // Models aren't destroyed here: SkinEntity's Release sets CachTime to 0, and the register
        // then lets go of them.
        foreach (var entity in allEntities.Values)
            if (entity != null)
                entity.Release();
        allEntities.Clear();
    }

    protected override void OnDestroy()
    {
        Release();
        base.OnDestroy();
    }

    public string DebugStr()
    {
        var text = new StringBuilder($"all entity:{allEntities.Count}\n");
        foreach (var (id, entity) in allEntities)
            text.Append(entity == null ? $"id:{id} entity:\n" : $"id:{id} entity:{entity.ID} isDead:{entity.IsDead()}\n");
        return text.ToString();
    }
}
