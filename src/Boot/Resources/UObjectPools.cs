/*
 * Keeps inactive entities for reuse in one ordered map per PoolType, from id to a list of
 * entities. InitInstance makes the map of each kind, and the other methods index ObjPoolMap
 * without checking, so it has to run first. Push stores an entity and Pop hands out the one that
 * has waited longest under the same id. A new id that meets a full kind makes Push call GiveUp,
 * which releases the ids added first. Remove takes a single entity out and releases it.
 */
using System;
using System.Collections.Generic;
using Engine;

namespace framework.common;

public enum PoolType { Avatar, Furniture, AnimState, CommonPrefab }

/// <summary>A scene entity that a pool can keep.</summary>
public abstract class MonoEntity : Behaviour
{
    [Runtime] public bool isPooled;
    [Runtime] public bool isUsePool;
    [Runtime] public bool isCreateFromPool;
    [Runtime] public int poolID;
    [Runtime] public PoolType poolType;

    public virtual void OnAlloc() { }
    public virtual void OnRecycle() { }
    public virtual int GetCachID() => -1;
    public virtual void Release() { }
}

/// <summary>Inactive entities kept for reuse, by kind and id. Too many ids of one kind release the older half.</summary>
public class UObjectPools : SingletonBehaviour<UObjectPools>
{
    /// <summary>
    /// Limits on the number of different ids of a kind, not on entities: one id may hold a list of
    /// any length.
    /// </summary>
    const int AvatarPart_Count = 50, Furniture_Count = 10, AnimState_Count = 30, CommonPrefab_Count = 30;

    readonly Dictionary<PoolType, OrderedDictionary<int, List<MonoEntity>>> ObjPoolMap = new(4);
    readonly List<int> scratch = [];

    public event Action OnPoolOverflowRecovery;

    protected override void InitInstance()
    {
        foreach (var type in Enum.GetValues<PoolType>())
            ObjPoolMap[type] = new(GetTypeMaxCount(type));
    }

    /// <summary>
    /// A PoolType without an arm of its own gets the CommonPrefab limit.
    /// </summary>
    public int GetTypeMaxCount(PoolType type) => type switch
    {
        PoolType.Avatar => AvatarPart_Count,
        PoolType.Furniture => Furniture_Count,
        PoolType.AnimState => AnimState_Count,
        _ => CommonPrefab_Count,
    };

    /// <summary>Ids of that kind.</summary>
    public int GetCount(PoolType type) => ObjPoolMap[type].Count;

    public int GetTotalCount()
    {
        int count = 0;
        foreach (var pool in ObjPoolMap.Values)
            count += pool.Count;
        return count;
    }

    public void Push(MonoEntity entity, int id)
    {
        if (entity == null)
            return;
        var pool = ObjPoolMap[entity.poolType];
        // The limit matters only for an id the kind doesn't have yet. Pop leaves an emptied list
        // under its id, so pushing that id again never causes a clean-up.
        if (!pool.ContainsKey(id))
        {
            int limit = GetTypeMaxCount(entity.poolType);
            // Gives up enough ids to leave half the limit. With 50 Avatar ids, 50 - (50 - 25) = 25
            // are released; with 10 Furniture ids, 5 are.
            if (pool.Count >= limit)
                GiveUp(pool, pool.Count - (limit - limit / 2));
            pool.Add(id, []);
        }
        pool[id].Add(entity);
        // State and layer are set before OnRecycle, so an override sees the entity as already
        // pooled. Scale is put back in Pop.
        entity.isPooled = true;
        entity.SceneObject.SetLayerOfAll(Layers.Index("Default"));
        entity.OnRecycle();
    }

    void GiveUp(OrderedDictionary<int, List<MonoEntity>> pool, int count)
    {
        // An ordered dictionary keeps the order of insertion, so the lowest indexes are the ids
        // added first. The keys are copied because Release is virtual and may change the pool
        // during the walk.
        for (int i = 0; i < count; i++)
            scratch.Add(pool.GetAt(i).Key);
        // An id may be gone by its turn, hence TryGetValue; ToArray lets a Release take entities
        // out of the list that is being walked.
        foreach (int id in scratch)
            if (pool.TryGetValue(id, out var entities))
                foreach (var entity in entities.ToArray())
                    entity.Release();
        scratch.Clear();
        OnPoolOverflowRecovery?.Invoke();
    }

    /// <summary>The oldest one kept; the caller activates and places it.</summary>
    public MonoEntity Pop(PoolType type, int id)
    {
        if (!ObjPoolMap[type].TryGetValue(id, out var entities) || entities.Count == 0 || entities[0] == null)
            return null;
        var entity = entities[0];
        // The flag and scale are set before OnAlloc, so an override may change the scale and keep
        // its change.
        entity.isPooled = false;
        entity.Transform.LocalScale = System.Numerics.Vector3.One;
        entity.OnAlloc();
        entities.RemoveAt(0);
        return entity;
    }

    /// <summary>
    /// The kind is read from the entity, so poolType has to be the same as when it was pushed. An
    /// unknown id is logged, and the entity is then not released.
    /// </summary>
    public void Remove(int id, MonoEntity entity)
    {
        if (entity is null)
            return;
        var pool = ObjPoolMap[entity.poolType];
        if (!pool.TryGetValue(id, out var entities))
        {
            Log.Error($"There is no pool:{id}");
            return;
        }
        entities.Remove(entity);
        entity.Release();
        // Drops an id with nothing left, so that it no longer counts towards the limit.
        if (entities.Count == 0)
            pool.Remove(id);
    }

    public void Release() => EngineObject.Destroy(SceneObject);
}

/// <summary>Base of pooled components that know their pool.</summary>
public abstract class PoolMonoObject : Behaviour
{
    public virtual bool HasReCycled { get; set; }
    public virtual bool FromRecycle { get; set; }
    public virtual IMonoObjectPool Pool { get; set; }
    public virtual void OnAlloc() { }
    public virtual void OnRecycle() { }
}

public interface IMonoObjectPool;

public interface IObjectPool
{
    int GetFreeObjCnt();
}

public static class ObjectPoolManager
{
    static readonly List<IObjectPool> pools = [];

    /// <summary>
    /// Hands out the list itself, so what a caller adds or removes changes it for all users.
    /// </summary>
    public static List<IObjectPool> GetPoolList() => pools;
}
