/// <summary>In which voice one is heard.</summary>
public static class FloatingChangeVoiceHelper
{
    const string SetVoiceChangerType = "setVoiceChangerType";

    /// <param name="voiceType">0 for one's own.</param>
    public static void ChangeVoice(int voiceType) => NativeManager.SendNativeService("LiveService", SetVoiceChangerType, new { type = voiceType });
}
