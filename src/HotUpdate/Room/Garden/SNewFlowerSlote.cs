/*
 * Puts a green marker on free garden places, as many as new_slot_count says, and does so once for
 * each count. OnUpdate runs Update on the matching entities; it loads the marker template when
 * needed, clones it onto the places, then zeroes the count and removes the component.
 * OnRemoveNewFlowerSlot clears clones, template and load flag together, so a later Update starts
 * with a new template. It runs on the message and again from Destroy.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;
using static BaseRoomStateMachine;

/// <summary>Shows the owner once which places for flowers are new: a tap on one leads to planting.</summary>
public class SNewFlowerSlote : RoomSystemBase
{
    readonly Action<string, CNewFlowerSlote, CGardenSlot, CRoomStateMachine> update;
    readonly List<SceneObject> _greenSlotInstances = [];
    SceneObject _greenSlotView;
    bool _isLoadSlotView;

    public SNewFlowerSlote(WorldBase world) : base(world) => update = Update;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CNewFlowerSlote), nameof(CGardenSlot),
        nameof(CRoomStateMachine)];

    public override void RegisterEvent() => Life.Hear(MsgType.RemoveNewFlowerSlot, OnRemoveNewFlowerSlot);
    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);

    void Update(string uid, CNewFlowerSlote added, CGardenSlot garden, CRoomStateMachine machine)
    {
        // Waits until the player's own room is idle and a count above 0 is there. The property
        // pattern also fails when the room data or its flower infos are null.
        if (machine.CurState != StateType.WaitInputOperateState || !Store.IsMeRoom
            || Store.PersonalRoomData?.FlowerInfos is not { new_slot_count: > 0 } info)
            return;
        if (!_isLoadSlotView)
            LoadRoomSlotView();
        // The template may be loaded while the garden is still incomplete; the component then
        // stays, and a later update tries again.
        if (added.IsInit || !garden.IsComplete())
            return;
        PlaceGreenSlotViewsInEmptyPositions(garden, info.new_slot_count, garden.SpaceId);
        added.IsInit = true;
        // This is the shared room data, so zeroing it closes the check at the top of this method
        // for later updates too.
        info.new_slot_count = 0;
        World.RemoveRoomComponent(garden.SpaceId, nameof(CNewFlowerSlote));
    }

    void LoadRoomSlotView()
    {
        // Set before the request, so that a load that yields nothing isn't repeated in each
        // update.
        _isLoadSlotView = true;
        ResourcesMgr.Instantiate(SRoomSlotView.Green, made =>
        {
            if (made == null)
                return;
            _greenSlotView = made;
            RoomUtil.SetFurnitureToRoot(made.Transform, Store.SpaceId);
            (made.Transform.LocalPosition, made.Transform.LocalRotation, made.Transform.LocalScale) =
                (default, Quaternion.Identity, Vector3.One);
            made.SetActive(false);
        }, E_ResLoadType.Sync);
    }

    void PlaceGreenSlotViewsInEmptyPositions(CGardenSlot garden, int showCount, string spaceId)
    {
        if (_greenSlotView == null)
            return;
        // Numbers are given after filtering: with places 1, 4 and 5 free and a showCount of 2,
        // places 1 and 4 get markers, with k as 0 and 1.
        foreach (var (k, slot) in garden.GardenSlots.Where(s => s.IsFree).Take(showCount).Index().ToList())
        {
            var marker = EngineObject.Instantiate(_greenSlotView);
            marker.Add<NewFlowerSlot>();
            marker.Name = $"NewFlowerSlot_{k}_{slot.SpaceIndex}_{slot.PosIndex}";
            marker.Transform.Place(slot.Ground, Quaternion.Identity);
            marker.Transform.LocalScale = Vector3.One;
            marker.Add<BoxCollider>().Fit();
            RoomUtil.SetFurnitureToRoot(marker.Transform, spaceId);
            // The template was switched off when it was loaded, so its clone is switched on here,
            // once it is in place.
            marker.SetActive(true);
            _greenSlotInstances.Add(marker);
        }
    }

    void OnRemoveNewFlowerSlot()
    {
        foreach (var marker in _greenSlotInstances)
            SceneObject.Destroy(marker);
        _greenSlotInstances.Clear();
        // The template goes too, so the flag must fall with it; otherwise no later update would
        // load another.
        _isLoadSlotView = false;
        SceneObject.Destroy(_greenSlotView);
        _greenSlotView = null;
    }

    public override void Destroy()
    {
        OnRemoveNewFlowerSlot();
        base.Destroy();
    }
}
