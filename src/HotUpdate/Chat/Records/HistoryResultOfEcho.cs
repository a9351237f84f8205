/*
 * Differs from HistoryResult only in its content, a PrivateChatAnimMsg.
 */
namespace App.Modules.Chat.PrivateChat.Net;

/// <summary>A stored echo greeting.</summary>
public class HistoryResultOfEcho
{
    public string objectName;
    public PrivateChatNet.PrivateChatAnimMsg content;
    public long receivedTime;
}
