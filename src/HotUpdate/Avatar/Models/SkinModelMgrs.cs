/*
 * Offers one singleton per kind of model, each fixing the pool, the default for pooling and the
 * class it makes. Their creating methods lead to Make or MakeUni, which let SkinEntityMgr create
 * and register the model, then call Place, and only then hand it over. These managers keep no list
 * of what they made; a model is given back through its own SetDead.
 */
using System;
using System.Numerics;
using System.Threading.Tasks;

/// <summary>Makes models of one kind, and places them before anybody gets them.</summary>
public abstract class SkinKindMgr<TSelf> : SingletonBehaviour<TSelf> where TSelf : SkinKindMgr<TSelf>
{
    /// <summary>
    /// A static field of a generic class exists once per TSelf, so each kind has its own choice.
    /// Null means nobody has chosen, and PoolsByDefault answers.
    /// </summary>
    static bool? pooling;

    static SkinKindMgr() => TestReset.Register(static () => pooling = null);

    protected abstract PoolType _poolType { get; }
    protected virtual bool PoolsByDefault => true;

    /// <summary>For all that this kind makes from now on.</summary>
    public bool usePool
    {
        get => pooling ?? PoolsByDefault;
        set => pooling = value;
    }

    protected virtual void Place(SkinEntity entity, Vector3 position) => entity.Transform.PutBelow(Transform, position);

    /// <summary>
    /// Reads usePool at the time of the call, so a later change doesn't touch models already asked
    /// for.
    /// </summary>
    protected void Make<T>(int guid, string resName, Vector3 pos, Action<T> callback, E_ResLoadType loadType, bool hasPrefab, uint priority) where T : SkinEntity =>
        SkinEntityMgr.Instance.Create<T>(guid, resName, _poolType, usePool, loadType, entity =>
        {
            // A failed load still reaches the callback, as null and without Place.
            if (entity != null)
                Place(entity, pos);
            callback?.Invoke(entity);
        }, hasPrefab, priority);

    protected async Task<T> MakeUni<T>(int guid, string resName, Vector3 pos, E_ResLoadType loadType, bool hasPrefab, uint priority) where T : SkinEntity
    {
        var entity = await SkinEntityMgr.Instance.CreateUni<T>(guid, resName, _poolType, usePool, loadType, hasPrefab, priority);
        if (entity == null)
            return null;
        Place(entity, pos);
        return entity;
    }
}

public class SkinStaticModelMgr : SkinKindMgr<SkinStaticModelMgr>
{
    protected override PoolType _poolType => PoolType.CommonPrefab;
    /// <summary>
    /// Unless usePool is set, a dead model is destroyed rather than parked.
    /// </summary>
    protected override bool PoolsByDefault => false;

    public void Create(int guid, string resName, Vector3 pos, Action<SkinStaticModel> callback) =>
        Make(guid, resName, pos, callback, E_ResLoadType.Async, true, 0);
}

public class SkinDressPartModelMgr : SkinKindMgr<SkinDressPartModelMgr>
{
    protected override PoolType _poolType => PoolType.Avatar;

    /// <summary>
    /// Pools go by T as well as by resName, so parts of different classes stay apart.
    /// </summary>
    public void Create<T>(int guid, string resName, Vector3 pos, Action<T> callback, E_ResLoadType loadType, bool hasPrefab, uint priority) where T : SkinDressPartModel
    {
        YLog.Debug("create resName:" + resName);
        Make(guid, resName, pos, callback, loadType, hasPrefab, priority);
    }
}

public class SkinDressPartSkillGraphGroupMgr : SkinKindMgr<SkinDressPartSkillGraphGroupMgr>
{
    protected override PoolType _poolType => PoolType.AnimState;

    public void Create(int guid, string resName, Vector3 pos, Action<SkinDressPartSkillGraphGroup> callback, E_ResLoadType loadType, uint priority) =>
        Make(guid, resName, pos, callback, loadType, true, 0);
}

/// <summary>
/// usePool is only an upper limit here: SkinFurnitureModel clears isUsePool when it carries
/// behaviours other than SkinEntity and QualityComponent.
/// </summary>
public class SkinFurnitureModelMgr : SkinKindMgr<SkinFurnitureModelMgr>
{
    protected override PoolType _poolType => PoolType.Furniture;

    public void Create(int guid, string resName, Vector3 pos, Action<SkinFurnitureModel> callback, E_ResLoadType loadType, uint priority) =>
        Make(guid, resName, pos, callback, loadType, true, priority);

    public Task<T> CreateUni<T>(int guid, string resName, Vector3 pos, E_ResLoadType loadType, bool hasPrefab, uint priority) where T : SkinFurnitureModel =>
        MakeUni<T>(guid, resName, pos, loadType, hasPrefab, priority);
}

/// <summary>
/// Place relies on isCreateFromPool, which SkinEntityMgr has to set before it hands the model to
/// Make. A null parent takes a pooled one out from below the zero-scaled manager.
/// </summary>
public class SkinGamePrefabMgr : SkinKindMgr<SkinGamePrefabMgr>
{
    protected override PoolType _poolType => PoolType.CommonPrefab;

    /// <summary>It stays where it is, but comes out from among the dead.</summary>
    protected override void Place(SkinEntity entity, Vector3 position) => entity.Transform.PutBelow(entity.isCreateFromPool ? null : entity.Transform.Parent, position);

    public void Create<T>(int guid, string resName, Vector3 pos, Action<T> callback, E_ResLoadType loadType, uint priority) where T : SkinGamePrefab =>
        Make(guid, resName, pos, callback, loadType, true, priority);

    public Task<T> CreateUni<T>(int guid, string resName, Vector3 pos, E_ResLoadType loadType, uint priority) where T : SkinGamePrefab =>
        MakeUni<T>(guid, resName, pos, loadType, true, priority);
}
