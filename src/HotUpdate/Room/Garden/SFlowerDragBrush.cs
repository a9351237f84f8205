/*
 * Plants flowers along the path of a finger. A long press on a seed hands over the asset and the
 * object ids and switches the brush on; from then on OnUpdate projects the garden's slots to the
 * screen each frame, and CheckMouseIntersection looks for the one nearest to the dragged picture.
 * Coming to a different slot calls Plant once, which asks other systems to create the flower and
 * counts the id as used. Lifting the finger ends it through LetGo, which clears the lists. The
 * collected slots are valid for the current frame.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using KivoroFramework.RoomECS;

/// <summary>A seed is drawn out of the panel and over the garden: it plants one flower in each free place that it comes to.</summary>
public class SFlowerDragBrush : RoomSystemBase
{
    /// <summary>
    /// SlotIndex is the slot's RoomPosIndex, not its position in the list.
    /// </summary>
    public readonly record struct SlotScreenData(int SlotIndex, Vector2 ScreenPosition, string FlowerObjectId);

    /// <summary>
    /// Radius shrinks as the camera shows more, because the places then lie closer together on the
    /// screen.
    /// </summary>
    const float CAMERA_SIZE_MIN = 8, CAMERA_SIZE_MAX = 20, RADIUS_AT_SIZE_MIN = 100, RADIUS_AT_SIZE_MAX = 40;

    /// <summary>The picture hangs above the finger; both distances are pixels of a screen so high.</summary>
    const float IconHeight = 100, PhoneHeight = 2400;

    readonly Action<string, CFlowerDragBrush, CGardenSlot> collect;
    readonly List<string> _availableObjectIds = [];
    /// <summary>
    /// Ids already planted stay in the available list as well; the difference between the two is
    /// what is left.
    /// </summary>
    readonly HashSet<string> _usedObjectIds = [];
    readonly List<SlotScreenData> _slotScreenDataList = [];
    readonly List<Vector2> _screenPositions = [];
    readonly List<bool> _cachedBoolList = [];
    RoomInfoNew _curRoomInfoNew;
    RoomData _curRoomData;
    Camera camera;
    bool _isEnabled;
    string _flowerAssetId = "";
    /// <summary>
    /// The place the picture was over in the last frame, -1 for none. It keeps a resting finger
    /// from planting again and again.
    /// </summary>
    int _lastIntersectedSlotIndex = -1;

    public SFlowerDragBrush(WorldBase worldBase) : base(worldBase)
    {
        collect = Collect;
        Instance = this;
    }

    /// <summary>Of the room that was made last.</summary>
    public static SFlowerDragBrush Instance { get; private set; }

    /// <summary>
    /// A live view of the list, not a copy: it is emptied and refilled while the brush is on, and
    /// empty once it is off.
    /// </summary>
    public IReadOnlyList<Vector2> ScreenPositions => _screenPositions;

    static RoomDataModule Store => DataManager.Instance.RoomDataModule;
    static RoomFlowerEditPanel Panel => UIManager.Instance.GetUI<RoomFlowerEditPanel>(UIType.RoomFlowerEditPanel);
    /// <summary>
    /// Turns distances meant for a screen 2400 high into real pixels: at a height of 1200 it is .5,
    /// so the picture hangs 50 above the finger.
    /// </summary>
    static float Scale => Screen.Height / PhoneHeight;
    int Left => _availableObjectIds.Count - _usedObjectIds.Count;

    public override void InitComponnentTypes() => _componenttypes = [nameof(CFlowerDragBrush), nameof(CGardenSlot)];

    public override void RegisterEvent()
    {
        Life.Hear<bool>(MsgType.SetFlowerDragBrushEnabled, OnSetFlowerDragBrushEnabled);
        Life.Hear<string, string, List<string>>(MsgType.LongPressFlowerSeedItem, OnLongPressFlowerSeedItem);
    }

    /// <summary>
    /// Switching on just sets the flag. Switching off also forgets the asset, ids and positions,
    /// but keeps the room data, which LetGo still needs afterwards.
    /// </summary>
    public void OnSetFlowerDragBrushEnabled(bool enabled)
    {
        _isEnabled = enabled;
        if (enabled)
            return;
        (_flowerAssetId, _lastIntersectedSlotIndex) = ("", -1);
        _slotScreenDataList.Clear();
        _screenPositions.Clear();
        _availableObjectIds.Clear();
        _usedObjectIds.Clear();
    }

    public void OnLongPressFlowerSeedItem(string path, string flowerAssetId, List<string> objectIds)
    {
        // Clears what the last drag left. It has to come before the asset and ids are set, as it
        // would wipe them; the brush goes on again once all is ready.
        OnSetFlowerDragBrushEnabled(false);
        SetFlowerAssetId(flowerAssetId);
        SetAvailableObjectIds(objectIds);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
        Panel?.SetDragIconImage(path);
        (_curRoomData, _curRoomInfoNew) = (Store.PersonalRoomData, Store.GetRoomInfo<RoomInfoNew>());
        OnSetFlowerDragBrushEnabled(true);
        World.GetCRoom(Store.SpaceId)?.RoomSlotRoot.Alive()?.SetActive(true);
    }

    public void SetFlowerAssetId(string assetId) => _flowerAssetId = assetId;

    /// <summary>
    /// Copies the ids, so later changes to the caller's list have no effect here. Null counts as an
    /// empty list.
    /// </summary>
    public void SetAvailableObjectIds(List<string> objectIds)
    {
        _availableObjectIds.Clear();
        _availableObjectIds.AddRange(objectIds ?? []);
    }

    public void AddAvailableObjectId(string objectId)
    {
        if (!string.IsNullOrEmpty(objectId) && !_availableObjectIds.Contains(objectId))
            _availableObjectIds.Add(objectId);
    }

    public void RemoveAvailableObjectId(string objectId) => _availableObjectIds.Remove(objectId);

    /// <summary>
    /// Gives null when nothing is left; removing null from the list then does nothing.
    /// </summary>
    public string PopAvailableObjectId()
    {
        string first = _availableObjectIds.FirstOrDefault();
        _availableObjectIds.Remove(first);
        return first;
    }

    public string GetUnusedObjectId() => _availableObjectIds.Find(id => !_usedObjectIds.Contains(id));

    public override void OnUpdate(ComponentGroup group)
    {
        if (!_isEnabled)
            return;
        // A page that was paused in between has missed the moment of letting go.
        if (!Input.IsPointerHeld)
        {
            LetGo();
            return;
        }
        // Held in a field because Collect runs as a callback and reads it there.
        camera = Camera.Main;
        if (camera == null)
            return;
        _slotScreenDataList.Clear();
        _screenPositions.Clear();
        ECSUtil.ForEach(group.MetaGroupIndex, Componenttypes, _worldBase, collect);
        CheckMouseIntersection();
    }

    void Collect(string uid, CFlowerDragBrush brush, CGardenSlot garden)
    {
        foreach (var slot in garden.GardenSlots)
        {
            var at = camera.WorldToScreen(slot.Middle);
            _slotScreenDataList.Add(new(slot.RoomPosIndex, new(at.X, at.Y), slot.FlowerObjectId));
            _screenPositions.Add(new(at.X, at.Y));
        }
    }

    void LetGo()
    {
        Panel?.HideDragIcon();
        // Also stops OnUpdate from coming here again on the next frame.
        OnSetFlowerDragBrushEnabled(false);
        if (Store.PersonalRoomData?.RoomExtraData is { NoNeedFlowerTips510: false })
        {
            var process = OnboardingManager.Instance.GetRoomFLowerOnboardingProcess();
            // The onboarding goes on if the room has a flower by now, otherwise the present step
            // is taken up again.
            if (_curRoomInfoNew?.Flowers is { Count: > 0 } flowers)
            {
                process?.NextStep();
                Panel?.ShowFlowerOnboarding4();
                Messenger.Broadcast(MsgType.SelectFoucusFlower, flowers[^1].object_id);
            }
            else
                process?.GetCurrentStep()?.ResumeStep();
        }
        Store.PersonalRoomData?.CheckRoomSlotViewActive(Store.SpaceId);
    }

    /// <summary>How near the picture must come to a place, on a phone's screen.</summary>
    public float GetCircleRadiusPixels() => Camera.Main is not { } main || main == null ? RADIUS_AT_SIZE_MAX
        : RADIUS_AT_SIZE_MIN + (RADIUS_AT_SIZE_MAX - RADIUS_AT_SIZE_MIN)
            * Math.Clamp((main.OrthographicSize - CAMERA_SIZE_MIN) / (CAMERA_SIZE_MAX - CAMERA_SIZE_MIN), 0, 1);

    void CheckMouseIntersection()
    {
        var icon = Input.PointerPosition + new Vector2(0, IconHeight * Scale);
        Panel?.SetDragIconPosition(icon.X, icon.Y, Left.ToString());
        float least = GetCircleRadiusPixels() * Scale;
        SlotScreenData? near = null;
        // The first hit may lie exactly on the radius; later ones must be strictly nearer, so on a
        // tie the earlier slot stays. With radius 70 and distances 70, 60 and 60 the second is
        // taken.
        foreach (var slot in _slotScreenDataList)
            if (Vector2.Distance(slot.ScreenPosition, icon) is var far && (near == null ? far <= least : far < least))
                (near, least) = (slot, far);
        int index = near?.SlotIndex ?? -1;
        if (index == _lastIntersectedSlotIndex)
            return;
        // Stored also when no place is near, so leaving a place and coming back counts as a new
        // arrival.
        _lastIntersectedSlotIndex = index;
        if (near is { } place)
            Plant(place);
    }

    void Plant(SlotScreenData place)
    {
        YLog.Debug($"[SFlowerDragBrush] 鼠标与槽位 {place.SlotIndex} 的圆交叉");
        if (!string.IsNullOrEmpty(place.FlowerObjectId))
        {
            YLog.Debug($"[SFlowerDragBrush] 槽位 {place.SlotIndex} 已有花，FlowerObjectId={place.FlowerObjectId}，跳过种花");
            return;
        }
        string id = GetUnusedObjectId();
        if (string.IsNullOrEmpty(id) || string.IsNullOrEmpty(_flowerAssetId))
        {
            // Tells the player when the seeds have run out; a missing asset id ends here without a
            // message.
            if (Left < 1)
                UIManager.Instance.ShowMessageWithKey("mine_kzone_flowers_toast_noseed");
            return;
        }
        // Both limits hold: the number of flowers unlocked and the number of places there are.
        int most = Math.Min(_curRoomData?.GetUnlockFlowerCount() ?? 0, _slotScreenDataList.Count);
        // Without room info the comparison with null is false, so the message at the end is shown
        // and nothing is planted.
        if (_curRoomInfoNew?.GetCurRoomFlowerCount() < most)
        {
            // Listeners put their answers into this list, so one left from the last planting would
            // pass for a new success.
            _cachedBoolList.Clear();
            Messenger.Broadcast(_cachedBoolList, MsgType.CreateNewFlowerInSlot, id, _flowerAssetId, place.SlotIndex);
            // What nobody has planted stays a seed.
            if (!_cachedBoolList.Contains(true))
                return;
            _usedObjectIds.Add(id);
            Messenger.Broadcast(MsgType.PlantNewFlower, _flowerAssetId, id);
            // Planting the last flower allowed falls through to the message too: with a limit of 4
            // and 3 flowers before, it appears right after the fourth.
            if (_curRoomInfoNew.GetCurRoomFlowerCount() < most)
                return;
        }
        UIManager.Instance.ShowMessageWithKey("mine_kzone_flowers_toast_noplot");
    }
}
