namespace KivoroFramework;

/// <summary>The sign-up's music. Muting it leaves all other sounds alone.</summary>
public static class NewUserBgmHelper
{
    const string Folder = "Assets/IncludeRes/ExportBundle/ab_audio/ab_audio_newuser/";

    public const string NewUserRegister = Folder + "newuserregister.ogg", NewUserGenerateAvatar = Folder + "newusergenerateavatar.ogg";

    static AssetHandleWrapper _teamwaitingAudioClipHandle, coming;

    /// <summary>What played before goes on until the new music is there.</summary>
    public static void PlayBGM(string path)
    {
        Release(ref coming);
        if (string.IsNullOrEmpty(path))
        {
            YLog.Error("NewUserBgmHelper PlayBGM path is null,path=>" + path);
            return;
        }
        coming = ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path);
        coming.Completed += loaded =>
        {
            if (loaded != coming)
                return;
            AudioPlay.Instance.PlayMusic(loaded.GetAssetObject<AudioClip>(), true, AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
            Release(ref _teamwaitingAudioClipHandle);
            (_teamwaitingAudioClipHandle, coming) = (coming, null);
        };
    }

    public static void StopBGM()
    {
        Release(ref coming);
        AudioPlay.Instance.StopMusic();
    }

    public static void Dispose()
    {
        Release(ref coming);
        AudioPlay.Instance.StopMusicImmediately();
        Release(ref _teamwaitingAudioClipHandle);
    }

    static void Release(ref AssetHandleWrapper handle)
    {
        if (handle != null)
            ResourcesMgr.ReleaseAssetHandle(handle, nameof(NewUserBgmHelper));
        handle = null;
    }
}
