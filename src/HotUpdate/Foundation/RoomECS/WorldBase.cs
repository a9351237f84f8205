using System.Collections.Generic;

namespace KivoroFramework.RoomECS;

/// <summary>Entities, the factory of their components, and the systems that work on them every frame.</summary>
public class WorldBase
{
    public SystemManagerBase SystemManagerBase { get; }
    public EntityManager EntityManager { get; }
    public ComponentFactory ComponentFactory { get; }

    /// <summary>The systems are made here, before a derived constructor has run.</summary>
    public WorldBase(SystemManagerBase systemManagerBase, EntityManager entityManager, ComponentFactory componentFactory)
    {
        SystemManagerBase = systemManagerBase;
        EntityManager = entityManager;
        ComponentFactory = componentFactory;
        SystemManagerBase.WorldBase = this;
        EntityManager.WorldBase = this;
        SystemManagerBase.InitSystem();
    }

    /// <summary>An entity that exists already keeps its components and initialises them again.</summary>
    public EntityBase CreateEntity(string uid, HashSet<string> componenttypes)
    {
        var entity = EntityManager.CreateEntity(uid, componenttypes);
        if (EntityManager.GetMeraGroupByIndex(entity.GroupIndex) is not { } group)
            return entity;
        // An initialisation may move the entity to another group.
        var components = new List<ComponentBase>();
        foreach (string type in group.MetaType.Componenttypes)
            if (group.GetComponent(uid, type) is { } component)
                components.Add(component);
        foreach (var component in components)
            component.InitParam();
        return entity;
    }

    public virtual void DestroyEntity(string uid) => EntityManager.DestroyEntity(uid);

    /// <summary>Not initialised yet.</summary>
    public ComponentBase AddComponent(string uid, string componenttype) => EntityManager.AddComponent(uid, componenttype);

    public void RemoveComponent(string uid, string componenttype, bool isDestroy) => EntityManager.RemoveComponent(uid, componenttype, isDestroy);

    public T GetComponent<T>(string uid, string componenttype) where T : ComponentBase => EntityManager.GetComponent(uid, componenttype) as T;

    public void Update() => SystemManagerBase?.Update();

    public void Init() => SystemManagerBase.InitSystem();

    public void Destroy()
    {
        SystemManagerBase?.Destroy();
        EntityManager?.Destroy();
    }
}
