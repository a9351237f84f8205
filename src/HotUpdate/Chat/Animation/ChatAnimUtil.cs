/// <summary>
/// Translates between message types, chat states and action names by fixed tables. Unlisted input
/// is no error: an unknown message type gives Free, and a kind without an action name, such as Held
/// or State, gives an empty string.
/// </summary>
public static class ChatAnimUtil
{
    public static ChatInputState CastActionType2InputState(string messageType) => messageType switch
    {
        "QV:TxtMsg" => ChatInputState.Type,
        "QV:VcMsg" => ChatInputState.Voice,
        "QV:PhotoMsg" => ChatInputState.Photo,
        "QV:ImgMsg" => ChatInputState.Image,
        _ => ChatInputState.Free,
    };

    public static string ChatResType2ActionType(ChatResType type) => type switch
    {
        ChatResType.Emotional => "emotional_motion",
        ChatResType.Hurry => "hurry_motion",
        ChatResType.Passive => "passive_motion",
        ChatResType.Pose => "posture_motion",
        ChatResType.Together => "together_motion",
        _ => "",
    };
}
