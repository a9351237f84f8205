/*
 * Holds a chat message, the bot action that can go with it, and the constants its type and status
 * are compared with. The status is brought to one spelling when it is set, so readers compare it
 * with words, not numbers.
 */
namespace App.Data.Models;

public class RoomChatInfo
{
    public ChatInfo CurChatMsg;
    public IMChatData CurIMChatMsg;
}

public enum IMChatAIBotActionType { None, Typing, Trigger, Normal, Hello }

public class IMChatAiBotActionData
{
    public string actionId;
    public IMChatAIBotActionType actionType;
}

/// <summary>Something said in a room.</summary>
public class IMChatData
{
    public const string Type_Text = "RC:TxtMsg", Type_Image = "RC:ImgMsg";
    /// <summary>
    /// The setter of sentStatus turns "20" into FAILED, for example; null or a string it doesn't
    /// list is kept as it came.
    /// </summary>
    public const string SENDING = "SENDING", FAILED = "FAILED", SENT = "SENT", RECEIVED = "RECEIVED", READ = "READ", DESTROYED = "DESTROYED", CANCELED = "CANCELED";

    string _sentStatus;

    public string aiBotActionId;
    public IMChatAIBotActionType aiBotActionType;
    public string aiBotActionFrom;
    /// <summary>
    /// Starts at -1, so it differs from a count of 0 until it is set.
    /// </summary>
    public int repeat_times = -1;
    public string targetId, senderUserId;
    public int messageId;
    public string content, mThumUri, localPath, mMediaUrl;
    public object allContent;
    public string messageType;

    /// <summary>Some phones send it as a number.</summary>
    public string sentStatus { get => _sentStatus; set => _sentStatus = value switch { "10" => SENDING, "20" => FAILED, "30" => SENT, _ => value }; }

    public bool IsText => messageType == Type_Text;
    public bool IsImage => messageType == Type_Image;
}
