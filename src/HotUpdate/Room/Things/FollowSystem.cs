/*
 * On each update Follow goes through the views of type T together with their furniture data. It
 * skips what isn't ready or needs no move, and then takes one of two ways. An outside record that
 * names a host in ShowBy goes to Host, which makes the model a child of the host's "props_point";
 * the others are placed by the view's own SyncPos. Subclasses steer this through the virtual
 * members, with OnHosted and OnSynced called after the model is in place.
 */
using System;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Keeps models where their records have them. What stands outside on a pier hangs on that.</summary>
public abstract class FollowSystem<T> : RoomSystemBase where T : CFurnitureView
{
    const string HostPlace = "props_point";

    /// <summary>
    /// Kept in a field so that no new delegate is made on each update.
    /// </summary>
    readonly Action<string, T, CFurnitureData> follow;

    protected FollowSystem(WorldBase world) : base(world) => follow = Follow;

    /// <summary>
    /// The order matches the parameters of Follow after the uid.
    /// </summary>
    public override void InitComponnentTypes() => _componenttypes = [typeof(T).Name, nameof(CFurnitureData)];

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, follow);

    protected virtual bool IsReady(T view) => view.IsComplete();

    /// <summary>Outside on no pier: whether it follows its record.</summary>
    protected virtual bool StandsAlone(FurnitureInfoOutRoom info) => false;

    protected virtual bool ClearsHost => false;

    /// <summary>A model without a parent is left alone.</summary>
    protected virtual bool NeedsParent => true;

    protected virtual void SetOnHost(Transform model, FurnitureConf conf, float scale) => model.LocalPosition = Vector3.Zero;

    protected virtual void OnHosted(T view) { }

    protected virtual void OnSynced(T view) { }

    void Follow(string uid, T view, CFurnitureData data)
    {
        if (data.FurnitureInfo is not { } info || !IsReady(view))
            return;
        // Null for furniture inside the room, which then needs only HasMoved. Outside furniture
        // passes the next check unmoved, because its host may become ready later.
        var outside = info as FurnitureInfoOutRoom;
        // The map's square shows rooms without moving anything.
        if (outside == null && !view.HasMoved(info) || RoomMgr.Instance.CurRoomWord is MapSquareWorld)
            return;
        if (outside is { ShowBy.Count: > 0 })
        {
            Host(view, data, outside);
            return;
        }
        // Outside without a host, it moves only if the subclass allows it and the record has
        // changed.
        if (outside != null && !(StandsAlone(outside) && view.HasMoved(info)))
            return;
        view.SyncPos(uid, false);
        OnSynced(view);
    }

    void Host(T view, CFurnitureData data, FurnitureInfoOutRoom info)
    {
        if (view.Go is not { } shown || NeedsParent && shown.Transform.Parent == null || data.FurnitureConf is not { } conf)
            return;
        var model = shown.Transform;
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, ((int)info.Rotation + 90) * MathF.PI / 180);
        // It hangs already, so only its turn is followed. Parent, scale and OnHosted belong to the
        // first hanging.
        if (model.Parent is { } parent && parent.Name == HostPlace)
        {
            if (model.LocalRotation != turn)
                model.LocalRotation = turn;
            return;
        }
        // Only the first key of ShowBy counts as the host.
        string hostId = null;
        foreach (string id in info.ShowBy.Keys)
        {
            hostId = id;
            break;
        }
        var host = World.GetCFurnitureView(hostId, view.SpaceId);
        var hostConf = host == null ? null : World.GetCFurnitureData(host.BussinessId, DataManager.Instance.RoomDataModule.SpaceId ?? view.SpaceId)?.FurnitureConf;
        // Nothing is changed until the host has its data and model; a later update tries again.
        if (hostConf == null || !host.IsComplete() || host.Go is not { } hostShown)
            return;
        float scale = RoomTool.ScaleCube(new(conf.blockXSize, conf.blockYSize, conf.blockZSize), hostConf.size);
        var place = hostShown.Transform.FindDeep(HostPlace);
        // Runs backwards, since removing a child can shift those after it. It starts at -1, and so
        // does nothing, when there is no place or ClearsHost is false. It must come before
        // SetParent, or the new model would be cleared as well.
        for (int i = place != null && ClearsHost ? place.ChildCount - 1 : -1; i >= 0; i--)
            End(place.GetChild(i).SceneObject);
        model.SetParent(place, false);
        SetOnHost(model, conf, scale);
        (model.LocalRotation, model.LocalScale) = (turn, new(scale));
        OnHosted(view);
    }

    // Its model goes back to the pool.
    static void End(SceneObject earlier)
    {
        // A child that no entity owns is destroyed outright.
        if (earlier.Get<EntityDestroyChecker>()?.owner is { } entity)
            entity.SetDestroy(true);
        else
            SceneObject.Destroy(earlier);
    }
}
