using System.Collections.Generic;
using KivoroFramework.RoomECS;

/// <summary>
/// The entities of a room. An object's uid is made of its space's and its own id; what a room has once hangs on the room's own entity.
/// Adding a component there switches its system on.
/// </summary>
public partial class ECSRoomWorld(RoomSystemMgr systems, RoomEntityMgr entities, RoomComponentFactory components) : WorldBase(systems, entities, components)
{
    public RoomEntityMgr RoomEntityMgr => EntityManager as RoomEntityMgr;

    public override void DestroyEntity(string uid)
    {
        RoomEntityMgr?.RemoveIndex(uid);
        base.DestroyEntity(uid);
    }

    public List<ComponentBase> GetAllComponentByUID(string uid)
    {
        var components = new List<ComponentBase>();
        if (EntityManager?.FindEntity(uid) is { } entity && EntityManager.GetMeraGroupByIndex(entity.GroupIndex) is { } group)
            foreach (string type in group.MetaType.Componenttypes)
                if (group.GetComponent(uid, type) is { } component)
                    components.Add(component);
        return components;
    }

    /// <summary>Null where there is none of that class.</summary>
    public T GetFurnitureComponent<T>(string id, string spaceId, string type) where T : ComponentBase =>
        EntityManager?.GetComponent(RoomEntityFactory.GetEntityUid(spaceId, id), type) as T;

    T OfRoom<T>(string spaceId) where T : ComponentBase => EntityManager?.GetComponent(RoomUid(spaceId), typeof(T).Name) as T;

    static string RoomUid(string spaceId) => RoomEntityFactory.GetEntityUid(spaceId, RoomEntityFactory.GetRoomEntityUid(spaceId));

    /// <summary>The one that is there, or a new one that isn't initialised yet.</summary>
    public ComponentBase AddRoomComponent(string spaceId, string type) => AddComponent(RoomUid(spaceId), type);

    public T AddRoomComponent<T>(string spaceId, string type) where T : ComponentBase
    {
        if (AddRoomComponent(spaceId, type) is not T component)
            return null;
        component.InitParam();
        return component;
    }

    /// <summary>It isn't ended.</summary>
    public void RemoveRoomComponent(string spaceId, string type) => RemoveComponent(RoomUid(spaceId), type, false);

    public void RemoveRoomComponent<T>(string spaceId) where T : ComponentBase => RemoveComponent(RoomUid(spaceId), typeof(T).Name, true);

    public void DestroyRoomComponent(string spaceId, string type) => EntityManager.DestroyComponent(RoomUid(spaceId), type);

    /// <summary>Of the class that fits the furniture's kind, or a box when it is too new for this program.</summary>
    public CFurnitureView GetCFurnitureView(string id, string spaceId) =>
        GetFurnitureComponent<CFurnitureView>(id, spaceId, FurnitureViewType(GetCFurnitureData(id, spaceId)?.FurnitureConf?.furnitureType));

    static string FurnitureViewType(string type) => type switch
    {
        null => nameof(CFurnitureView),
        _ when RoomEntityFactory.IsTooNew(type) => nameof(CDefaultBoxView),
        nameof(FURNITURETYPE.cube) => nameof(CCubeView),
        nameof(FURNITURETYPE.clothing) => nameof(CClothView),
        nameof(FURNITURETYPE.ornament) => nameof(COrnamentView),
        nameof(FURNITURETYPE.windows) or nameof(FURNITURETYPE.lightwindows) => nameof(CWindowView),
        _ => nameof(CFurnitureView),
    };
}
