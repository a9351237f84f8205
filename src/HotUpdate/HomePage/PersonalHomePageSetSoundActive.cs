/// <summary>Voices on home pages sound while the page shows and is full.</summary>
public static class PersonalHomePageSetSoundActive
{
    public static void OpenSoundVisible(bool isPlay) => ShowOffAudioManager.Instance.SetSessionWorldMuteFlag(AudioSession.HomePage, isPlay);
    public static void OpenSoundScreen(bool isPlay) => ShowOffAudioManager.Instance.SetSessionLogicMuteFlag(AudioSession.HomePage, isPlay);
}
