namespace KivoroFramework;

// The room's chat and the bag, which lie over it.
public partial class RoomOperateStatePanel
{
    void JoinRoomChat()
    {
        if (!Net.isRoomChatInit)
            Net.ChatInit();
    }

    /// <summary>What one's avatar is doing just now.</summary>
    void OnClickStatusItem()
    {
        if (IsFrozen())
            return;
        Track("status_card");
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, -6f);
        RoomTool.EnterRoomStatusState();
    }

    void OpenToys() => RoomTool.OpenToyPage(KnapsackMenuType.defaultType);
}
