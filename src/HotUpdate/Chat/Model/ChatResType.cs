/// <summary>Kinds of chat actions.</summary>
public enum ChatResType
{
    None, Emotional, Hurry, Passive, Pose, Together, GroupChatHammer, State, Held, EchoTogether, EchoShowoff,
    /// <summary>
    /// The implicit values above run from 0 to 10, so names added there keep clear of this one
    /// until 100.
    /// </summary>
    TogetherWithoutItem = 100,
}

public static class ChatResTypes
{
    /// <summary>Moves both avatars.</summary>
    public static bool IsForTwo(this ChatResType type) => type is ChatResType.Together or ChatResType.EchoTogether or ChatResType.TogetherWithoutItem;
}
