using System.Collections.Generic;

namespace VoiceRooms;

public enum MessageType { StartGame, Chat, Prepare }

/// <summary>What the demonstration says: the content is one of the others as JSON.</summary>
public class Message
{
    public int Type;
    public string Content;

    public static string Of(MessageType type, object content) => Json.Write(new Message { Type = (int)type, Content = Json.Write(content) });
}

public class ChatMsg
{
    /// <summary>Whose place in the room.</summary>
    public int Index;

    public string Content;
}

public class StartGameMsg
{
    public List<int> Players;
}
