using System.Collections.Generic;

namespace App.Modules.Chat.PrivateChat.Net;

/// <summary>Asks the host for earlier messages of a conversation.</summary>
public struct HistoryParam
{
    public string conversationType, targetId;
    public List<string> objectNames;
    public long timestamp;
    public int count, direction, oldestMessageId;
}
