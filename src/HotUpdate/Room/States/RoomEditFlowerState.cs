/*
 * Runs planting as a state: Enter opens the seed panel, subscribes to messages, adds the slot
 * markers and makes a backup, and Update reads taps and presses. A tap toggles the chosen flower
 * through OnSelectFlower, a press hands it to the room's brush and wishes for DragEditState, and
 * messages lead to Plant or to deletion. The chosen id and the focused id are kept apart, and
 * Update calls OnFocusFlower until they agree. Enter and Exit both return early around a drag, so
 * panel, listeners and backup last across it.
 */
using System.Collections.Generic;
using static BaseRoomStateMachine;

/// <summary>Planting: the panel lists the seeds, fingers choose flowers and carry them to other places.</summary>
public class RoomEditFlowerState(CRoomStateMachine machine) : BaseRoomState(machine)
{
    const string PlantingSound = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_ui/add_flower.wav";
    const float PressSeconds = .3f;

    readonly RoomWaitInput _roomWaitInput = new();
    CRoom _cRoom;

    // A flower is chosen at once; the camera and the panels follow as soon as they can.
    static string _curSelectFlowerObjectId = "";
    /// <summary>
    /// The flower that the camera has reached; it stays empty while the view or its model is
    /// missing, which is what makes Update try again.
    /// </summary>
    string _curFoucsFlowerObjectId = "";

    static RoomEditFlowerState() => TestReset.Register(static () => _curSelectFlowerObjectId = "");

    public static string CurSelectFlowerObjectId => _curSelectFlowerObjectId;

    CGardenSlot Garden => World.GetCGardenSlot(SpaceId);
    /// <summary>
    /// Enter adds this component and Exit removes it, so it is looked up at each use and may be
    /// null.
    /// </summary>
    CRoomSlotView Slots => World.GetCRoomSlotView(SpaceId);
    RoomInfoNew Room => Store.GetRoomInfo<RoomInfoNew>();

    public override void Enter(params object[] args)
    {
        // Back from carrying a flower.
        if (Panels.GetUIIsOpenning(UIType.RoomFlowerEditPanel))
            return;
        _cRoom = World.GetCRoom(SpaceId);
        _roomWaitInput.Initial(PressSeconds);
        Messenger.AddListener<bool, string, string>(MsgType.CreateNewFlower, CreatFlower);
        Messenger.AddListener<bool, string, string, int>(MsgType.CreateNewFlowerInSlot, CreatFlowerInSlot);
        Messenger.AddListener<string>(MsgType.DeleteCurSelectedFlower, DeleteCurSelectedFlower);
        Messenger.AddListener(MsgType.CancleFoucusFlower, OnCancleFoucusFlower);
        Messenger.AddListener<string>(MsgType.SelectFoucusFlower, OnSelectFlower);
        Messenger.AddListener(MsgType.RoomClickEmpty, OnRoomClickEmpty);
        Messenger.AddListener<bool>(MsgType.BackGesture, BackGesture);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration);
        // Both types must match: ["a1", 2] is passed on, while ["a1"] alone opens the panel with
        // "" and 0.
        bool hasSeed = args is [string, int, ..];
        Panels.ShowUI(UIType.RoomFlowerEditPanel, hasSeed ? args[0] : "", hasSeed ? args[1] : 0);
        _cRoomStateMachine.Args = null;
        World.AddRoomComponent<CRoomSlotView>(SpaceId, nameof(CRoomSlotView));
        Messenger.Broadcast(MsgType.DunZiPositionChanged);
        // The backup has to exist before the first planting, because cancelling takes the old
        // flowers from it.
        Store.DeepClone();
    }

    public override void Update()
    {
        _roomWaitInput.WaitInput(out var tapped, out var pressed, out _);
        if (tapped is Flower flower)
            OnSelectFlower(flower.flowerInsId);
        else if (pressed is Flower { flowerInsId.Length: > 0 } carried)
        {
            // Both ids are set at once, so the check below sees no difference and doesn't move the
            // camera to a flower being carried.
            _curSelectFlowerObjectId = _curFoucsFlowerObjectId = carried.flowerInsId;
            Panels.ShowUI(UIType.RoomFurniturePanel, carried.flowerInsId);
            Messenger.Broadcast(MsgType.FocusOnFurniture, false);
            _cRoom.RoomBrushController.PressedFlower = carried;
            Wish = StateType.DragEditState;
        }
        // If "a" is chosen while its model is still missing, the focused id is "" and this runs
        // again each frame until the camera has it.
        if (_curSelectFlowerObjectId != "" && _curSelectFlowerObjectId != _curFoucsFlowerObjectId)
            OnFocusFlower(true);
    }

    void OnSelectFlower(string flowerId)
    {
        // A second tap on the same flower lets go of it; the message comes back to
        // OnCancleFoucusFlower, which does the rest of the clearing.
        if (flowerId == _curSelectFlowerObjectId)
        {
            _curSelectFlowerObjectId = "";
            Messenger.Broadcast(MsgType.CancleFoucusFlower);
            return;
        }
        _curSelectFlowerObjectId = flowerId;
        OnFocusFlower(true);
        Messenger.Broadcast(MsgType.SelectedFlowerChanged, flowerId, Garden?.GetSortedFlowers() ?? []);
    }

    void OnFocusFlower(bool isFocused)
    {
        // Cleared first, so that an early return below leaves the two ids different and Update
        // repeats the attempt.
        _curFoucsFlowerObjectId = "";
        if (!isFocused)
        {
            if (Slots is { } markers)
                markers.SelectRoomPosIndex = -1;
            Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, false);
            Panels.CloseUI(UIType.RoomFurniturePanel);
            _curSelectFlowerObjectId = "";
            return;
        }
        if (World.GetCFlowerView(_curSelectFlowerObjectId, Store.SpaceId) is not { } view)
            return;
        Panels.ShowUI(UIType.RoomFurniturePanel, _curSelectFlowerObjectId);
        if (view.Go == null || RoomCamera is not { } camera || camera == null)
            return;
        camera.FocusOnAvatar(view.Go.Transform, true);
        _curFoucsFlowerObjectId = _curSelectFlowerObjectId;
        if (Slots is { } slots && Garden?.GetSlotDataByFlowerObjectId(_curSelectFlowerObjectId) is { } slot)
            slots.SelectRoomPosIndex = slot.RoomPosIndex;
    }

    void OnCancleFoucusFlower() => OnFocusFlower(false);

    void OnRoomClickEmpty()
    {
        Messenger.Broadcast(MsgType.FocusOnFurniture, false);
        Messenger.Broadcast(MsgType.CancleFoucusFlower);
    }

    /// <summary>A sheet on top only closes itself, and whoever carries a flower puts it down first.</summary>
    bool BackGesture()
    {
        // With no panel left the type is null, which counts like the two planting panels; under
        // another top panel the wish stays as it is.
        if (Wish != StateType.DragEditState
            && Panels.UIStack.FindLast(p => p != null)?.uiType is null or UIType.RoomFlowerEditPanel or UIType.RoomFurniturePanel)
            Wish = StateType.RoomEditFlowerCancelSaveState;
        return true;
    }

    /// <summary>Into the first free place. False when there is none.</summary>
    bool CreatFlower(string objectId, string assetId)
    {
        // A missing garden gives null as well, and Plant also refuses a flower that already has a
        // place or one beyond the limit.
        if (!Plant(objectId, assetId, Garden?.GetEmptySlotData()))
            return false;
        _curSelectFlowerObjectId = objectId;
        OnFocusFlower(true);
        return true;
    }

    bool CreatFlowerInSlot(string objectId, string assetId, int roomPosIndex) =>
        Plant(objectId, assetId, Garden?.GetSlotDataByRoomPosIndex(roomPosIndex));

    bool Plant(string objectId, string assetId, GardenSlotData? place)
    {
        if (Room is not { } room || place is not { } slot)
            return false;
        room.Flowers ??= [];
        var flower = room.GetFlowersInfo(objectId);
        // A negative spaceIndex marks a flower without a place, which may be planted again.
        // Without personal data the limit is 0, and even a count of 0 is refused, as 0 >= 0.
        if (flower is { spaceIndex: >= 0 } || room.GetCurRoomFlowerCount() >= (Store.PersonalRoomData?.GetUnlockFlowerCount() ?? 0))
            return false;
        // The refusals all lie above this line, so a failed planting leaves slots and flowers as
        // they were.
        Garden.SetSlotDataByRoomPosIndex(slot.RoomPosIndex, slot with { FlowerObjectId = objectId });
        // One that lost its place to a cube goes on growing in the new one.
        if (flower == null)
            room.Flowers.Add(flower = new() { object_id = objectId, asset_id = assetId, owner_userid = DataManager.GetMyUid() });
        (flower.spaceIndex, flower.posIndex) = (slot.SpaceIndex, slot.PosIndex);
        Messenger.Broadcast(MsgType.RefreshGardenFlowersShow);
        RoomAudioMgr.Instance.PlayAudioByPath(objectId, PlantingSound, false, false, .6f, -1, 1, 50, AudioRolloff.Logarithmic);
        return true;
    }

    /// <summary>
    /// The choice is dropped whichever flower the id names; an empty id changes nothing.
    /// </summary>
    void DeleteCurSelectedFlower(string objectId)
    {
        if (string.IsNullOrEmpty(objectId))
            return;
        Room?.Flowers?.RemoveAll(f => f.object_id == objectId);
        _curSelectFlowerObjectId = "";
        if (Slots is { } slots)
            slots.SelectRoomPosIndex = -1;
        if (RoomCamera is { } camera && camera != null)
            camera.SetTagetNull();
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
        OnFocusFlower(false);
    }

    public override void Exit()
    {
        // A drag comes back to this state, so everything stays in place, and the early return in
        // Enter matches this one.
        if (Wish == StateType.DragEditState)
            return;
        // RoomEditFlowerCancelSaveState still has to read the backup and clears it itself.
        if (Wish != StateType.RoomEditFlowerCancelSaveState)
            Store.ClearRoomBackupData();
        _curFoucsFlowerObjectId = "";
        // Goes before the change to the normal camera, since it sends the decoration camera
        // message itself.
        OnFocusFlower(false);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        Panels.CloseUI(UIType.RoomFlowerEditPanel);
        Messenger.RemoveListener<bool, string, string>(MsgType.CreateNewFlower, CreatFlower);
        Messenger.RemoveListener<bool, string, string, int>(MsgType.CreateNewFlowerInSlot, CreatFlowerInSlot);
        Messenger.RemoveListener<string>(MsgType.DeleteCurSelectedFlower, DeleteCurSelectedFlower);
        Messenger.RemoveListener(MsgType.CancleFoucusFlower, OnCancleFoucusFlower);
        Messenger.RemoveListener<string>(MsgType.SelectFoucusFlower, OnSelectFlower);
        Messenger.RemoveListener(MsgType.RoomClickEmpty, OnRoomClickEmpty);
        Messenger.RemoveListener<bool>(MsgType.BackGesture, BackGesture);
        if (Slots is { } slots)
        {
            slots.Destroy();
            slots.SelectRoomPosIndex = -1;
        }
        World.RemoveRoomComponent(SpaceId, nameof(CRoomSlotView));
        Messenger.Broadcast(MsgType.DunZiPositionChanged);
    }
}
