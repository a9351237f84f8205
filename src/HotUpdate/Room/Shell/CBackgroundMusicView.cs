/*
 * Loads and plays the background music recorded for a room, and halts it while the app or scene is
 * out of sight. `InitParam` finds the asset; the first `PlayMusic` loads it and is called again by
 * `Load` when the clip is there. `isPaused` and `isInterrupted` together decide whether the music
 * resumes. The constructor subscribes to messages, so `Destroy` must be called to unsubscribe and
 * give the asset back.
 */
using static BaseRoomStateMachine;

/// <summary>The music that the room's owner has chosen, while somebody is inside.</summary>
public class CBackgroundMusicView : RoomBaseComponent
{
    /// <summary>
    /// Owned by this view until `Release`.
    /// </summary>
    AssetHandleWrapper _assetHandleWrapper;
    string _assetId;
    bool _isLoadModelDone, isLoading, isPaused, isGone;

    /// <summary>It goes on when the window is looked at again.</summary>
    bool isInterrupted;
    AudioClip audioClip;
    int delayed;

    static AudioPlay Player => AudioPlay.Instance;

    StateType? State => World?.GetCRoomStateMachine(SpaceId)?.CurState;

    public CBackgroundMusicView(string uid) : base(uid)
    {
        Messenger.AddListener<string, bool>(MsgType.SceneVisible, OnSceneVisible);
        Messenger.AddListener(MsgType.ApplicationWillResignActive, Interrupt);
        Messenger.AddListener(MsgType.ApplicationDidBecomeActive, GoOn);
        Messenger.AddListener<bool>(MsgType.PlayRoomBgMusic, OnPlayRoomBgMusic);
    }

    public override bool IsComplete() => _isLoadModelDone;

    public override void InitParam()
    {
        _isLoadModelDone = false;
        // If several records share the id, the last one counts. Anything missing on the way gives
        // null, and then nothing is loaded.
        _assetId = World?.GetCRoomDataModuleData(SpaceId)?.RoomDataModule?.RoomInfo?.GetAllBackgroundMusicInfos()?.FindLast(m => m?.object_id == BussinessId)?.asset_id;
        if (!string.IsNullOrEmpty(_assetId))
            PlayWhileChoosing();
    }

    void PlayWhileChoosing()
    {
        if (State is StateType.RoomGuestEditorState or StateType.WaitInputEditState or StateType.HardDecorationState)
            PlayMusic(0);
    }

    public void PlayMusic(float delay)
    {
        // Cleared even before there is a clip, so that `Load` plays when it ends, unless `Pause`
        // comes in between.
        isPaused = isInterrupted = false;
        if (audioClip == null)
        {
            Load(delay);
            return;
        }
        // In the profile it stays quiet.
        if (State == StateType.RoomAtHomeState)
            return;
        Player.UnPause();
        if (delay > 0)
            delayed = Timers.After(delay, Play);
        else
            Play();
    }

    void Play()
    {
        // Checked here again because a delayed call may come after `Destroy`.
        if (audioClip != null && !isGone)
            Player.PlayMusic(audioClip, true, AudioFocusManager.AudioFocusGainType.AUDIOFOCUS_GAIN_DUCK_FREE);
    }

    async void Load(float delay)
    {
        if (isLoading || string.IsNullOrEmpty(_assetId) || AssetUtility.LoadAssetItemResourcePath(_assetId) is not { Length: > 0 } path)
            return;
        isLoading = true;
        Release();
        var handle = _assetHandleWrapper = ResourcesMgr.LoadAssetAsyncByHandle<AudioClip>(path);
        try
        {
            await handle.Awaitable;
        }
        catch (System.Exception e)
        {
            YLog.Error(e, path);
        }
        isLoading = false;
        // The handle differs if it was released while loading. After a failure `isLoading` is
        // already false, so a later `PlayMusic` can try again.
        if (isGone || _assetHandleWrapper != handle || handle.GetAssetObject<AudioClip>() is not { } clip || clip == null)
            return;
        (audioClip, _isLoadModelDone) = (clip, true);
        DataManager.Instance.RoomDataModule.BroadcastSelectedIds();
        if (!isPaused)
            PlayMusic(delay);
    }

    void Release()
    {
        if (_assetHandleWrapper != null)
            ResourcesMgr.ReleaseAssetHandle(_assetHandleWrapper, "");
        _assetHandleWrapper = null;
    }

    public void Pause()
    {
        isPaused = true;
        isInterrupted = false;
        // The player is shared, so it is paused only if this clip is on.
        if (AudioManager.Instance.IsOn(audioClip))
            Player.Pause();
    }

    void Interrupt()
    {
        // Read before `Pause` clears `isInterrupted`. Playing music gives true, and a second
        // interruption keeps it true through the second half. Music that was paused on purpose
        // gives false.
        bool goesOn = !isPaused || isInterrupted;
        Pause();
        isInterrupted = goesOn;
    }

    void GoOn()
    {
        if (isInterrupted)
            PlayMusic(0);
        else
            PlayWhileChoosing();
    }

    public void StopMusic() => AudioManager.Instance.StopMusic(audioClip);

    void OnSceneVisible(string scene, bool isActive)
    {
        if (isActive)
            GoOn();
        else
            Interrupt();
    }

    void OnPlayRoomBgMusic(bool plays)
    {
        if (!plays)
            Pause();
        // One doesn't hear it beneath a record.
        else if (ContainerMusicMgr.Instance.MusicId == null)
            PlayMusic(0);
    }

    public override void Destroy()
    {
        // First, so that a load still running ends without effect. The music is stopped before its
        // asset is released, and the clip is forgotten last because `StopMusic` needs it.
        isGone = true;
        Messenger.RemoveListener<string, bool>(MsgType.SceneVisible, OnSceneVisible);
        Messenger.RemoveListener(MsgType.ApplicationWillResignActive, Interrupt);
        Messenger.RemoveListener(MsgType.ApplicationDidBecomeActive, GoOn);
        Messenger.RemoveListener<bool>(MsgType.PlayRoomBgMusic, OnPlayRoomBgMusic);
        Timers.Cancel(delayed);
        StopMusic();
        Release();
        audioClip = null;
    }
}
