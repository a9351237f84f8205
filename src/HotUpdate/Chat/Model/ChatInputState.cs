/// <summary>What the friend is about to send.</summary>
public enum ChatInputState { Free, Type, Voice, Photo, Image }

public class ChatInputStateChangeInfo
{
    public string userId;
    public ChatInputState actionType;
}

public class ChatShowWhatsUpInfo
{
    /// <summary>Sent by the user; else received.</summary>
    public bool press;

    public int count;
}
