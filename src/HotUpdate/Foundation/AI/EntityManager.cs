/*
 * Keeps the scene's entities by Id and owns the object their models hang under.
 * OnLoadSceneComplete makes that object and has to run before CreateEntity for the models to get
 * it as parent. Entities come from the ReferencePool and go back to it, singly or all together in
 * OnDestroy.
 */
using System.Collections.Generic;

namespace AI;

public class EntityManager
{
    readonly Dictionary<string, EntityView> mEntities = [];
    Transform mTrans;

    public int EntitiesCount => mEntities.Count;

    public bool OnInit() => true;

    public void OnLoadSceneComplete() => mTrans = new SceneObject("entity").Transform;

    public void CreateEntity()
    {
        var entity = ReferencePool.Acquire<EntityView>();
        entity.Init(this, mTrans);
        // Add throws on an Id already present, so Ids have to be unique.
        mEntities.Add(entity.Id, entity);
    }

    public void OnCreateEntity() => CreateEntity();

    public EntityView FindEntity(string id)
    {
        if (mEntities.TryGetValue(id, out var entity))
            return entity;
        YLog.Error($"Entity {id} not exist");
        return null;
    }

    public void ReleaseEntity(string id)
    {
        if (FindEntity(id) is not { } entity)
            return;
        ReferencePool.Release(entity);
        mEntities.Remove(id);
    }

    // For whoever fills the scene with people.
    public void InitialAvatar() { }

    public void OnDestroyEntity() { }

    public void OnDestroy()
    {
        // Released before the parent object is destroyed, while the models under it still exist.
        foreach (var entity in mEntities.Values)
            ReferencePool.Release(entity);
        mEntities.Clear();
        if (mTrans != null)
            EngineObject.Destroy(mTrans.SceneObject);
        mTrans = null;
    }
}
