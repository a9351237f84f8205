/*
 * Brings murmurs from two queues into a band that hangs on the camera. SpawnQueue holds those of
 * the server's list, which drop from above; ExtrudeQueue holds those that come while the room is
 * open, which pop out in view. Refresh runs for the room in each update: it builds the band once
 * there is a camera, asks for the list once, lets each queue bring at most one murmur per
 * interval, and places the band last. Messages only create or destroy entities and fill
 * ExtrudeQueue; scene objects are made in LullenViewInit.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;
using static BaseRoomStateMachine;

/// <summary>Lets the room's murmurs fall one by one onto those that lie there already.</summary>
public class SRoomLullen : RoomSystemBase
{
    const string Prefabs = "Assets/IncludeRes/ExportBundle/ab_effect/ab_effect_common/default/prefab/", Band = "LulLenArea";

    /// <summary>Behind a room of one cube, but still before the ground: from its middle, seen along the camera.</summary>
    const float Behind = 6, Apart = 0.001f, DropSide = 0.5f, DropMost = 1, PopUp = 0.75f, LowestPop = 1.5f;

    readonly Action<string, CRoom, CRoomLullen, CRoomStateMachine> refresh;
    long _randomCount;

    public SRoomLullen(WorldBase world) : base(world) => refresh = Refresh;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;

    List<string> All => World.EntityManager.GetAllEntitiesByCompoentTypes([nameof(CLullen)]);

    CLullen Find(string objectId) => World.GetFurnitureComponent<CLullen>(objectId, DataManager.Instance.CurRoomSpaceId, nameof(CLullen));

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoom), nameof(CRoomLullen), nameof(CRoomStateMachine)];

    public override void RegisterEvent()
    {
        Life.Hear<int, RoomMutterItemData>(MsgType.RoomMutterChange, OnRoomMutterChange);
        Life.Hear<string>(MsgType.RoomMutterRemove, OnRoomMutterRemove);
    }

    public override void OnUpdate(ComponentGroup group)
    {
        if (Room.RoomSceneMsg != null && Room.IsJoinChatGroup)
            ECSUtil.ForEach(group.MetaGroupIndex, group.Types, World, refresh);
    }

    void Refresh(string uid, CRoom room, CRoomLullen lullen, CRoomStateMachine machine)
    {
        // The root is gone before the first run and again when the camera it hangs on is
        // destroyed, so this also builds anew for a new camera.
        if (lullen.LullenRoot == null && !Initialization(lullen, room))
            return;
        // Comes before the states are looked at, so the camera learns the height even while the
        // band is hidden.
        lullen.CameraControler.SetLullenHeightParam(SLullenView.Height, All.Count > 0);
        var band = lullen.LullenRoot.SceneObject;
        var state = machine.GetCurrentStateType();
        if (state is StateType.WaitInputEditState or StateType.HardDecorationState)
        {
            band.SetActive(false);
            return;
        }
        bool isOpen = state is StateType.RoomAtHomeState or StateType.WaitInputOperateState or StateType.RoomGuestEditorState;
        // A hidden band waits for one of the open states. One that is shown already stays through
        // other states and is still placed below, but nothing new falls into it.
        if (!band.ActiveSelf && !isOpen)
            return;
        band.SetActive(true);
        if (!lullen.IsListAsked)
        {
            // Set before asking, since the answer comes later and each frame until then would ask
            // again.
            lullen.IsListAsked = true;
            NetManager.Instance.RoomNet.GetPersonalSpaceMessage(lullen.SpaceId, found => OnGetLullenList(lullen, found));
        }
        if (isOpen)
        {
            Next(lullen, lullen.SpawnQueue, ref lullen.SpawnedTime, SpawnLullen);
            Next(lullen, lullen.ExtrudeQueue, ref lullen.ExtrudeTime, ExtrudeLullen);
        }
        RefreshCameraParam(lullen);
    }

    /// <returns>False as long as there is no camera.</returns>
    bool Initialization(CRoomLullen lullen, CRoom room)
    {
        var camera = Camera.Main;
        if (camera == null || camera.Get<RoomCameraComponent>() is not { } controller || room.RoomRoot == null)
            return false;
        // The last camera took its murmurs along.
        lullen.Destroy();
        lullen.CameraControler = controller;
        lullen.MgrObject = ResourcesMgr.InstantiateSync(Prefabs + "LulLenMgr.prefab");
        lullen.MgrObject.Transform.SetParent(room.RoomRoot.Transform, keepWorld: false);
        lullen.LullenMgr = lullen.MgrObject.Get<RoomLullenMgr>();
        lullen.LullenRoot = lullen.MgrObject.Transform.Find(Band);
        // The band leaves the manager's object for the camera, so it moves with the view, and
        // RefreshCameraParam can place it in the camera's own coordinates.
        lullen.LullenRoot.SetParent(camera.Transform, keepWorld: false);
        lullen.LullenRoot.LocalRotation = Quaternion.Identity;
        // The entities outlive their scene objects. Those that were shown count as not spawned
        // again and wait in SpawnQueue, so they fall anew into the new band.
        foreach (string uid in All)
            if (World.EntityManager.GetComponent(uid, nameof(CLullenView)) is CLullenView { Spawned: true } view)
            {
                view.Spawned = false;
                lullen.SpawnQueue.Enqueue(view.BussinessId);
            }
        return true;
    }

    void OnGetLullenList(CRoomLullen lullen, RoomMessageMsg found)
    {
        var murmurs = found?.MutterItems ?? [];
        // Only unknown ones get an entity, as a murmur may have come by message before the list
        // did.
        foreach (var murmur in murmurs.Where(m => Find(m.ObjectId) == null))
            RoomEntityFactory.CreateLullenEntity(murmur, lullen.SpaceId);
        var known = murmurs.Select(m => m.ObjectId).ToHashSet();
        // What has come since it was asked for is to pop out yet.
        known.UnionWith(lullen.ExtrudeQueue);
        foreach (string uid in All)
            if (!known.Contains(RoomEntityFactory.GetObjectIdByUID(uid)))
                World.DestroyEntity(uid);
        // Emptied first because Initialization may have queued some of the same murmurs. Those
        // already lying in the band are left out by the Spawned test.
        lullen.SpawnQueue.Clear();
        foreach (var murmur in murmurs)
            if (ViewOf(murmur.ObjectId, lullen) is { Spawned: false })
                lullen.SpawnQueue.Enqueue(murmur.ObjectId);
    }

    CLullenView ViewOf(string objectId, CRoomLullen lullen) => World.GetFurnitureComponent<CLullenView>(objectId, lullen.SpaceId, nameof(CLullenView));

    /// <summary>One at a time, and each only once its picture is there. Others don't wait for one whose picture can't be had.</summary>
    void Next(CRoomLullen lullen, Queue<string> waiting, ref float passed, Action<CRoomLullen, CLullenView> bring)
    {
        passed += Time.Delta;
        // The time runs on while the queue is empty, so after a quiet spell the next murmur comes
        // at once instead of waiting a full interval.
        if (passed <= lullen.LullenMgr._timer2SpawnLullen || waiting.Count == 0)
            return;
        // Reset even if no picture turns out to be ready; the next look is then one interval
        // later, not in the next frame.
        passed = 0;
        // The count is taken once, so each name is looked at no more than once although some go
        // back in. With A lacking its picture and B having it, A moves to the end, B is brought,
        // and A is left for next time.
        for (int i = waiting.Count; i > 0; i--)
        {
            string next = waiting.Dequeue();
            var view = ViewOf(next, lullen);
            if (view != null && view.Texture == null)
            {
                waiting.Enqueue(next);
                continue;
            }
            // A name whose entity has been destroyed has no view: it is dropped here and uses up
            // this turn.
            if (view is { Spawned: false } && LullenViewInit(lullen, view))
                bring(lullen, view);
            return;
        }
    }

    bool LullenViewInit(CRoomLullen lullen, CLullenView view)
    {
        // The entity's data is needed to fill the item; without it nothing is made, and the name
        // has already left the queue.
        if (World.GetFurnitureComponent<CLullen>(view.BussinessId, view.SpaceId, nameof(CLullen)) is not { Data: { } murmur })
            return false;
        var made = ResourcesMgr.InstantiateSync(Prefabs + "LulLenItem.prefab");
        made.Name = murmur.ObjectId;
        made.Transform.SetParent(lullen.LullenRoot, keepWorld: false);
        view.MonoItem = made.Get<LullenMonoItem>();
        view.MonoItem.Init(murmur, view.Texture, RoomNewDataUtil.GetConf(view.AssetId), lullen.LullenMgr);
        // Keeps the murmur from being made twice if its name is queued again; only Initialization
        // takes it back.
        view.Spawned = true;
        return true;
    }

    /// <summary>To the right and to the left in turn.</summary>
    void SpawnLullen(CRoomLullen lullen, CLullenView view)
    {
        // Between 0.5 and 1 from the middle. The even counts, beginning with 0, go to the right
        // and the odd ones to the left, so the pile grows on both sides.
        float away = DropSide + Random.Shared.NextSingle() * (DropMost - DropSide);
        // Both queues count on in the same Count, so neighbours differ by 0.001: the third murmur
        // gets 0.003, however it came.
        view.MonoItem.BeforeDown(new(_randomCount++ % 2 == 0 ? away : -away, lullen.LullenMgr.startPoint), ++lullen.Count * Apart);
    }

    void ExtrudeLullen(CRoomLullen lullen, CLullenView view)
    {
        view.MonoItem.BeforeDown(GetExtrudePos(lullen), ++lullen.Count * Apart);
        view.MonoItem.StartExtrude();
    }

    static Vector2 GetExtrudePos(CRoomLullen lullen)
    {
        var at = GetRadioPos(lullen, lullen.LullenRoot, 0.5f, PopUp);
        // Three quarters up the view may lie low in the band, depending on scroll and scale. A
        // height of 1.2 becomes 1.5, while 4 stays 4.
        return at with { Y = MathF.Max(at.Y, LowestPop) };
    }

    /// <summary>Where a place of the view is, as an object sees it.</summary>
    static Vector2 GetRadioPos(CRoomLullen lullen, Transform root, float vx, float vy)
    {
        var at = root.ToLocalPoint(lullen.CameraControler.Camera.ViewportToWorld(new(vx, vy, 0)));
        return new(at.X, at.Y);
    }

    static void RefreshCameraParam(CRoomLullen lullen)
    {
        var param = lullen.CameraControler.LullenParam;
        // Without a size the scale would be zero or negative, so the band keeps its last
        // placement.
        if (param.Size <= 0)
            return;
        // Measured in the camera's coordinates because the band is the camera's child; its origin
        // thus sits at the middle of the view's lower edge, moved by Scroll.
        var bottom = GetRadioPos(lullen, lullen.CameraControler.Transform, 0.5f, 0);
        lullen.LullenRoot.LocalScale = new(param.Size * param.BaseScale);
        // The depth follows BaseScale alone, so a change of Size makes the band larger or smaller
        // without moving it nearer or farther.
        lullen.LullenRoot.LocalPosition = new(param.Scroll + bottom, RoomCameraController.CameraDistence + Behind * param.BaseScale);
    }

    void OnRoomMutterChange(int operation, RoomMutterItemData murmur)
    {
        if (murmur == null)
            return;
        // A removal goes on to the test below and ends there, as its operation isn't Added.
        if (operation == RoomLullenMgr.Removed)
            OnRoomMutterRemove(murmur.ObjectId);
        string space = DataManager.Instance.CurRoomSpaceId;
        // A murmur told of twice, or already known from the list, is not created again.
        if (operation != RoomLullenMgr.Added || Find(murmur.ObjectId) != null
            || World.GetCRoomLullen(space) is not { } lullen)
            return;
        RoomEntityFactory.CreateLullenEntity(murmur, space);
        // Only the name waits here. SLullenView fetches the picture in the meantime, and Next lets
        // the murmur out once it is there.
        lullen.ExtrudeQueue.Enqueue(murmur.ObjectId);
    }

    void OnRoomMutterRemove(string objectId)
    {
        // Its name may still stand in a queue; Next drops it there when it finds no view.
        if (Find(objectId) is { } gone)
            World.DestroyEntity(gone.UID);
    }
}
