namespace KivoroFramework;

// The room's chat and the bag, which lie over it.
public partial class RoomOperateStatePanel
{
    partial void JoinRoomChat()
    {
        if (!Net.isRoomChatInit)
            Net.ChatInit();
    }

    partial void OpenToys() => RoomTool.OpenToyPage(KnapsackMenuType.defaultType);
}
