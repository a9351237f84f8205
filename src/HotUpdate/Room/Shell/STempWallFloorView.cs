/*
 * Bridges the wait for a wall or floor asset with a plain model. Start handles each
 * CTempWallFloorView once: it fetches the plain model unless the chosen asset is already cached,
 * and Show hangs it on the wall or floor view. When FurnitureViewLoadDone arrives, OnLoaded
 * destroys the plain model and removes its component. The fetch may end only after that, and
 * IsDeleted on the component settles this case.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Shows a plain wall or floor while the chosen one is fetched.</summary>
public class STempWallFloorView : RoomSystemBase
{
    readonly Action<string, CFurnitureData, CTempWallFloorView> start;

    public STempWallFloorView(WorldBase world) : base(world) => start = Start;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFurnitureData), nameof(CTempWallFloorView)];

    public override void RegisterEvent() => Messenger<string, string>.AddListener(MsgType.FurnitureViewLoadDone, OnLoaded);

    public override void UnRegisterEvent() => Messenger<string, string>.RemoveListener(MsgType.FurnitureViewLoadDone, OnLoaded);

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, start);

    void Start(string uid, CFurnitureData data, CTempWallFloorView plain)
    {
        if (plain.IsLoading)
            return;
        plain.IsLoading = true;
        // The component stays, without a model, until OnLoaded takes it away.
        if (AssetUtility.HasLocalCache(data.RoomObjInfo?.asset_id))
            return;
        // Only walls and floors have a plain model; for other kinds the component goes at once.
        if (plain.ObjAssetId == "")
            _worldBase.RemoveComponent(uid, nameof(CTempWallFloorView), false);
        else
            Fetch(data, plain);
    }

    void Fetch(CFurnitureData data, CTempWallFloorView plain) => AssetUtility.InstanceByAssetId(plain.ObjAssetId, o => Show(o, data, plain));

    void Show(SceneObject made, CFurnitureData data, CTempWallFloorView plain)
    {
        if (made == null)
            return;
        // Destroy ran while the model was on its way, so nothing would clear it up later.
        if (plain.IsDeleted)
        {
            SceneObject.Destroy(made);
            return;
        }
        plain.BoxGameObject = made;
        var (id, space) = (data.BussinessId, data.SpaceId);
        // Both calls fit one variable because a wall view is itself a floor view.
        var view = data.FurnitureConf?.furnitureType == nameof(FURNITURETYPE.floor) ? World.GetCFloorView(id, space) : World.GetCWallView(id, space);
        if (view?.Go is { } shown)
            made.Transform.SetParent(shown.Transform, false);
        (made.Transform.LocalPosition, made.Transform.LocalRotation, made.Transform.LocalScale) = (Vector3.Zero, Quaternion.Identity, Vector3.One);
    }

    void OnLoaded(string id, string spaceId)
    {
        if (World.GetFurnitureComponent<CTempWallFloorView>(id, spaceId, nameof(CTempWallFloorView)) is not { } plain)
            return;
        // Destroy comes first: it sets IsDeleted, by which Show recognises a model that arrives
        // late.
        plain.Destroy();
        _worldBase.RemoveComponent(plain.UID, nameof(CTempWallFloorView), false);
    }
}
