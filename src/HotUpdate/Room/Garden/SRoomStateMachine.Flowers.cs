/*
 * Answers flower messages in the room state machine: it focuses on a flower, opens its panel,
 * passes on the shake or enters the detail state. Both forms of SetCurSelectedFlowerId, with and
 * without a camera size, end in Focus. ListenToFlowers and UnlistenToFlowers must name the same
 * handlers with the same type arguments, so change them together.
 */
using System.Collections.Generic;
using static BaseRoomStateMachine;

// A tap on a flower, from whichever mode.
public partial class SRoomStateMachine
{
    void ListenToFlowers()
    {
        // The first type argument is what the handler returns, the rest are its parameters; they
        // pick the fitting overload of FocusFlower.
        Messenger.AddListener<bool, string>(MsgType.SetCurSelectedFlowerId, FocusFlower);
        Messenger.AddListener<bool, string, float>(MsgType.SetCurSelectedFlowerId, FocusFlower);
        Messenger.AddListener<string, List<string>>(MsgType.SelectedFlowerChanged, ShowFlowerDetail);
        Messenger.AddListener(MsgType.PokeRoomFlower, Shake);
    }

    void UnlistenToFlowers()
    {
        Messenger.RemoveListener<bool, string>(MsgType.SetCurSelectedFlowerId, FocusFlower);
        Messenger.RemoveListener<bool, string, float>(MsgType.SetCurSelectedFlowerId, FocusFlower);
        Messenger.RemoveListener<string, List<string>>(MsgType.SelectedFlowerChanged, ShowFlowerDetail);
        Messenger.RemoveListener(MsgType.PokeRoomFlower, Shake);
    }

    static void Shake() => Messenger.Broadcast(MsgType.FlowerPlayShakeAnim);

    bool FocusFlower(string flowerId) => Focus(flowerId, null);
    bool FocusFlower(string flowerId, float cameraSize) => Focus(flowerId, cameraSize);

    /// <summary>
    /// False only for an empty id. A flower without a view in this room gives true, though nothing
    /// is opened or focused. A null cameraSize leaves the size to the camera.
    /// </summary>
    bool Focus(string flowerId, float? cameraSize)
    {
        if (string.IsNullOrEmpty(flowerId))
        {
            YLog.Debug("_curSelectFlowerObjectId is null");
            return false;
        }
        if (World.GetCFlowerView(flowerId, Store.SpaceId) is not { } view)
            return true;
        UIManager.Instance.ShowUI(UIType.RoomFurniturePanel, flowerId);
        if (view.Go != null && Camera.Main is { } main && main != null && main.SceneObject.Get<RoomCameraComponent>() is { } camera
            && camera != null)
        {
            if (cameraSize is { } size)
                camera.FocusOnAvatar(view.Go.Transform, true, size);
            else
                camera.FocusOnAvatar(view.Go.Transform, true);
        }
        // SRoomSlotView compares this index with the last one in its update and then moves the
        // green marker to the flower's place.
        if (World.GetCRoomSlotView(Store.SpaceId) is { } slots
            && World.GetCGardenSlot(Store.SpaceId)?.GetSlotDataByFlowerObjectId(flowerId) is { } slot)
            slots.SelectRoomPosIndex = slot.RoomPosIndex;
        return true;
    }

    /// <summary>Not while one plants: there the panel follows.</summary>
    void ShowFlowerDetail(string flowerId, List<string> all)
    {
        if (UIManager.Instance.GetUIIsOpenning(UIType.RoomFlowerEditPanel) || Machine is not { } machine)
            return;
        // Set before the state, so that the arguments are there when the change of state takes
        // effect.
        machine.Args = [flowerId, all];
        machine.CurState = StateType.RoomFlowerDetailState;
    }
}
