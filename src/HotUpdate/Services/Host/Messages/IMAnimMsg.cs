using Newtonsoft.Json;

namespace App.Modules.Chat.PrivateChat.Net;

/// <summary>An instant message for the host to send.</summary>
public class IMAnimMsg
{
    public string senderUerId, targetId, conversationType, messageType;

    /// <summary>JSON.</summary>
    public string messageContent;

    public bool saveToDB = true;
    public string extendGid;
    public int extendGroupType;
    public string actionIcon, UId;
    [JsonProperty("pushMark")] public int PushMark;
}
