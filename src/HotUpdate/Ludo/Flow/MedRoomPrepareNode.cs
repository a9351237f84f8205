using LiveRooms;

namespace KivoroGame;

/// <summary>People wait for a quiz in the board game's room: what they say meanwhile only passes by.</summary>
public class MedRoomPrepareNode : LudoBaseBusinessNode
{
    public override LudoBusinessNodeType NodeType => LudoBusinessNodeType.MedRoomPrepareNode;

    protected override void Show() => Front.Hear(LudoMdu.GameRoomMgr.OnReceivedChatMessage, OnReceivedChatMessage);

    static void OnReceivedChatMessage(ChatMessage said)
    {
        if (said.Content is { } content)
            UIManager.Instance.ShowMessage($"{TextLooks.Plain(content.UserInfo?.Name)}:{TextLooks.Plain(content.MessageContent)}");
    }
}
