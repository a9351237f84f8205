/*
 * Shows a grey marker on the free garden places and one green marker on the chosen place. Update
 * loads both templates on its first run, renews the grey markers when asked to or when the slot
 * data changed, and then follows SelectRoomPosIndex. Grey clones are held by the CRoomSlotView,
 * the two templates by this system. The green template is itself the marker that moves, while the
 * grey one is only cloned. Messages merely set a flag or hide the green marker; the rebuilding
 * waits for the next update.
 */
using System;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>Marks the free places of the garden while one plants, and the chosen one in green.</summary>
public class SRoomSlotView : RoomSystemBase
{
    public const string Green = "Assets/IncludeRes/ExportBundle/ui/aba_ui_effect/ui_flower/ui_flower_01.prefab";
    const string Grey = "Assets/IncludeRes/ExportBundle/ui/aba_ui_effect/ui_flower/ui_flower_02.prefab";

    readonly Action<string, CRoomSlotView, CGardenSlot> update;
    SceneObject _greenSlotView, _greySlotView;
    bool _isLoadSlotView;

    public SRoomSlotView(WorldBase world) : base(world) => update = Update;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CRoomSlotView), nameof(CGardenSlot)];

    public override void RegisterEvent()
    {
        Life.Hear(MsgType.RefreshGardenFlowersShow, OnRefreshGardenFlowersShow);
        Life.Hear(MsgType.RemoveCRoomSlotViews, OnRemoveCRoomSlotViews);
    }

    public override void OnUpdate(ComponentGroup group) => ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, update);

    void Update(string uid, CRoomSlotView view, CGardenSlot garden)
    {
        if (!_isLoadSlotView)
        {
            // Set before loading, so a failed load isn't repeated in each update. Its field then
            // stays null, and the checks below skip the work that needs it.
            _isLoadSlotView = true;
            Load(Green, made => _greenSlotView = made);
            Load(Grey, made => _greySlotView = made);
        }
        // Until the garden is complete and both templates are there, IsRefreshFlg isn't cleared,
        // so an early request for a refresh isn't lost.
        if (garden.IsComplete() && _greenSlotView != null && _greySlotView != null
            && (view.IsRefresh() || view.IsSlotDataChanged(garden.GardenSlots)))
        {
            InitializeAllSlots(view, garden);
            view.IsRefreshFlg = false;
        }
        // preRoomPosIndex is the last choice that was handled, so the marker moves only on a
        // change. While the green marker is missing it isn't updated, and the choice is applied
        // after loading.
        if (_greenSlotView == null || view.SelectRoomPosIndex == view.preRoomPosIndex)
            return;
        // A negative index means that no place is chosen.
        if (view.SelectRoomPosIndex < 0)
            _greenSlotView.SetActive(false);
        else if (garden.GetSlotDataByRoomPosIndex(view.SelectRoomPosIndex) is { } slot)
        {
            _greenSlotView.Transform.Position = slot.Ground;
            _greenSlotView.SetActive(true);
        }
        view.preRoomPosIndex = view.SelectRoomPosIndex;
    }

    /// <summary>
    /// Calls keep only for a loaded object, after it was put under the room's slot root, reset and
    /// switched off.
    /// </summary>
    static void Load(string path, Action<SceneObject> keep) => ResourcesMgr.Instantiate(path, made =>
    {
        if (made == null)
            return;
        RoomUtil.SetFurnitureToRoomSLotRoot(made.Transform, DataManager.Instance.RoomDataModule.SpaceId);
        (made.Transform.LocalPosition, made.Transform.LocalRotation, made.Transform.LocalScale) =
            (default, Quaternion.Identity, Vector3.One);
        made.SetActive(false);
        keep(made);
    });

    void InitializeAllSlots(CRoomSlotView view, CGardenSlot garden)
    {
        // Works on the difference only: removed keys leave the cache, and free places among the
        // added ones get a clone. Other places keep the marker they have.
        view.CheckAndRefreshSlots(garden.GardenSlots, out _, out var added, out var removed);
        foreach (int key in removed)
            view.RemoveSlotFromCache(key);
        // Numbered before filtering, unlike the new-place markers: if place 0 is taken and place 1
        // is free, the first name starts with Slot_1.
        foreach (var (i, slot) in garden.GardenSlots.Index().ToList())
        {
            if (!slot.IsFree || !added.Contains(CRoomSlotView.KeyOf(slot)))
                continue;
            var marker = EngineObject.Instantiate(_greySlotView);
            marker.Name = $"Slot_{i}_{slot.SpaceIndex}_{slot.PosIndex}";
            marker.Transform.Place(slot.Ground, Quaternion.Identity);
            marker.Transform.LocalScale = Vector3.One;
            RoomUtil.SetFurnitureToRoomSLotRoot(marker.Transform, view.SpaceId);
            marker.SetActive(true);
            view.SlotViewObjects.Add(marker);
            view.AddSlotToCache(CRoomSlotView.KeyOf(slot), marker);
        }
        view.IsSlotsInitialized = true;
    }

    void OnRefreshGardenFlowersShow()
    {
        // Only raises the flag, so several messages before the next update lead to one rebuilding.
        if (World?.GetCRoomSlotView(DataManager.Instance.RoomDataModule.SpaceId) is { } view)
            view.IsRefreshFlg = true;
    }

    void OnRemoveCRoomSlotViews()
    {
        if (_greenSlotView != null)
            _greenSlotView.SetActive(false);
    }

    public override void Destroy()
    {
        base.Destroy();
        SceneObject.Destroy(_greenSlotView);
        SceneObject.Destroy(_greySlotView);
    }
}
