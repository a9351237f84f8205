namespace KivoroFramework;

/// <summary>The sign-up's music. Muting it leaves all other sounds alone.</summary>
public static class NewUserBgmHelper
{
    const string Folder = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_newuser/";

    public const string NewUserRegister = Folder + "newuserregister.ogg", NewUserGenerateAvatar = Folder + "newusergenerateavatar.ogg";

    static AssetHandleWrapper _teamwaitingAudioClipHandle;

    public static void PlayBGM(string path)
    {
        Release();
        if (string.IsNullOrEmpty(path))
        {
            YLog.Error("NewUserBgmHelper PlayBGM path is null,path=>" + path);
            return;
        }
        _teamwaitingAudioClipHandle = ResourcesMgr.LoadAssetSyncByHandle<AudioClip>(path);
        AudioPlay.Instance.PlayMusic(_teamwaitingAudioClipHandle.GetAssetObject<AudioClip>(), true,
            AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
    }

    public static void StopBGM() => AudioPlay.Instance.StopMusic();

    public static void Dispose()
    {
        AudioPlay.Instance.StopMusicImmediately();
        Release();
    }

    static void Release()
    {
        if (_teamwaitingAudioClipHandle != null)
            ResourcesMgr.ReleaseAssetHandle(_teamwaitingAudioClipHandle, nameof(NewUserBgmHelper));
        _teamwaitingAudioClipHandle = null;
    }
}
