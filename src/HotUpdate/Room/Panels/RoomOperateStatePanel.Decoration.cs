/*
 * Leads into editing furniture or flowers in two halves. A button asks the server through
 * AskToDecorate, whatever the kind of room, and a yes comes back as a broadcast message; the
 * furniture half then goes on in SelfDecorationFromEvent, the flower half in
 * OnCanEnterRoomFlowerEditState. Both end by changing the room's state or by starting the flower
 * onboarding.
 */
using static BaseRoomStateMachine;

namespace KivoroFramework;

// The ways to furniture and garden. A room of two asks the server first, whether the partner is at it.
public partial class RoomOperateStatePanel
{
    void OnClickSelfDecorationBtn()
    {
        if (IsFrozen())
            return;
        Track("decorate_card");
        // The time is noted in SelfDecorationFromEvent, not here, so a tap the server turns down
        // starts no rest.
        if (Time.Now - _selfDecorationBtnClickTime >= DecorationRest)
            AskToDecorate(MsgType.CanEnterRoomEditState);
    }

    static void AskToDecorate(int answer) => Net.OnPostRoomDecoratingSet(Room.SpaceId, 1, success =>
    {
        if (success)
            Messenger.Broadcast(answer);
    });

    void OnEnterRoomEditState() => SelfDecorationFromEvent();

    void SelfDecorationFromEvent()
    {
        if (Room.PersonalRoomData is { HasNewSpace: true } room)
        {
            Room.SetRoomEditPanelDefaultMenuType(RoomEditorMenuType.HardFurnishings);
            // Cleared at once, so that the editor opens on this menu one time for a new space.
            room.HasNewSpace = false;
        }
        (_selfDecorationBtnClickTime, _isAutoOpenEdit) = (Time.Now, false);
        if (!NetUtility.IsNetworkReachability())
        {
            Toast("global_networkerrorpage_network_popup_error");
            return;
        }
        Track("decorate_card");
        // The first two outcomes both go on to the editor; the third only shows the toast.
        AccountStateMgr.Instance.OnSelfAccountStateAction(SelfDecoration, SelfDecoration, () => Toast("mine_ootd_profile_toast_frozen"));
    }

    void SelfDecoration()
    {
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateDecoration, true);
        GoTo(StateType.WaitInputEditState);
        Net.GetCubeMsg(Uid, Room.SpaceId);
    }

    /// <summary>Now, or as soon as the lower bar shows.</summary>
    void GotoEditorPanelTab()
    {
        if (viewRef.SelfDecorationBtn != null && viewRef.SelfDecorationBtn.SceneObject.IsActive)
            OnClickSelfDecorationBtn();
        else
            _isAutoOpenEdit = true;
    }

    void OnClickEditFlowerBtn()
    {
        if (IsFrozen())
            return;
        Track("plant_flowers_card");
        AskToDecorate(MsgType.CanEnterRoomFlowerEditState);
    }

    void OnCanEnterRoomFlowerEditState()
    {
        Show(false, viewRef.SelfBtnFlowerBubble.SceneObject);
        Room.SetNoNeedFlowerTips();
        // Missing extra data counts as not yet shown, so the onboarding starts.
        if (Room.RoomExtraData?.NoNeedFlowerTips510 == true)
            GoTo(StateType.RoomEditFlowerState);
        else
            StartFlowerOnboarding();
    }
}
