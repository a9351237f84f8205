/*
 * Starts and stops the sound of posts and echoes, and keeps in _audioSessionIsPlayDic which entity
 * sounds in each session. A start first stops what the session played before; a stop counts only
 * when it names the entity on record. Posts play at a fixed z-index, echoes at one that moves with
 * the click count and is remembered for the next stop. Init hooks up the login and foreground
 * events, and OnUpdate must keep running, since it learns the user id and drives the downloads.
 */
using System.Collections.Generic;
using System.Linq;

/// <summary>The voices of posts: fetched once, heard through the host, one in every session.</summary>
public partial class ShowOffAudioManager : Singleton<ShowOffAudioManager>
{
    public static readonly int ShowOffAudioZIndex = 10;

    const int EchoBarZIndex = 100;

    readonly Dictionary<AudioSession, string> _audioSessionIsPlayDic = [];
    int preZIndex = EchoBarZIndex;

    public void Init()
    {
        ForgetUser();
        // Each listener is removed before it is added, so a repeated Init doesn't register it
        // twice.
        Messenger.RemoveListener(MsgType.UserLogInEvent, OnUserLogInEvent);
        Messenger.AddListener(MsgType.UserLogInEvent, OnUserLogInEvent);
        Messenger.RemoveListener(MsgType.UserLogOutEvent, OnUserLogOutEvent);
        Messenger.AddListener(MsgType.UserLogOutEvent, OnUserLogOutEvent);
        Messenger.RemoveListener(MsgType.ApplicationDidBecomeActive, OnApplicationDidBecomeActive);
        Messenger.AddListener(MsgType.ApplicationDidBecomeActive, OnApplicationDidBecomeActive);
        Messenger.RemoveListener(MsgType.ApplicationWillResignActive, OnApplicationWillResignActive);
        Messenger.AddListener(MsgType.ApplicationWillResignActive, OnApplicationWillResignActive);
    }

    public void OnUpdate(float deltaTime)
    {
        LearnUser(deltaTime);
        UpdateDownloads(deltaTime);
    }

    /// <summary>Tells everybody and, with isAudioPlay, lets it be heard.</summary>
    public void PlayAudio(AudioSession session, string remoteUrl, string dataUid, float clipLength, bool isAudioPlay)
    {
        // Nothing reaches the host in this case, and what the session already plays goes on.
        if (!isAudioPlay)
        {
            Messenger.Broadcast(MsgType.ShowOffAudioMutePlay, dataUid);
            return;
        }
        Messenger.Broadcast(MsgType.ShowOffAudioPlay, dataUid, clipLength);
        Play(session, remoteUrl, dataUid);
    }

    /// <summary>Only what has been fetched; the session's voice before it ends.</summary>
    public void Play(AudioSession session, string remoteUrl, string entityId)
    {
        if (string.IsNullOrEmpty(remoteUrl))
        {
            YLog.Error("Warning!!!,PlayAudio fail! remoteUrl:" + remoteUrl + " is null");
            return;
        }
        // A voice that hasn't been fetched is skipped without an error, before the running one is
        // stopped.
        if (!_audioName2NativeUrl.TryGetValue(GetAudioName(remoteUrl), out string path))
            return;
        if (_audioSessionIsPlayDic.GetValueOrDefault(session) is { Length: > 0 } before)
            StopSession(session, before, ShowOffAudioZIndex);
        _audioSessionIsPlayDic[session] = entityId;
        // The start goes out for a muted session too, just with false as its flag.
        NativeAudioService.PlayAudio(session, new([new() { music_url = path }], CheckAudioPlayIsMute(session)), ShowOffAudioZIndex);
    }

    public void StopAudio(AudioSession session, string dataUid, bool isRestScroll)
    {
        if (string.IsNullOrEmpty(dataUid))
            return;
        Messenger.Broadcast(MsgType.ShowOffAudioStop, dataUid, isRestScroll);
        StopSession(session, dataUid, ShowOffAudioZIndex);
    }

    /// <summary>Only when it is that one's voice.</summary>
    public void StopSession(AudioSession session, string entityId, int zIndex)
    {
        // A late stop can't silence a successor: once B has replaced A, a stop for A finds B here
        // and returns.
        if (!_audioSessionIsPlayDic.TryGetValue(session, out string playing) || playing != entityId)
            return;
        // Null instead of removal; the checks for an earlier voice treat null and a missing entry
        // alike.
        _audioSessionIsPlayDic[session] = null;
        NativeAudioService.StopAudio(session, zIndex);
    }

    /// <summary>An echo's recording, which is here already. Heard whatever is muted.</summary>
    public void PlayEchoBarAudio(string remoteUrl, string entityId, int clickCount, AudioSession session)
    {
        if (string.IsNullOrEmpty(remoteUrl) || string.IsNullOrEmpty(entityId) || !CheckNativeHasClip(remoteUrl, out string path))
            YLog.Error("Warning!!!,PlayAudio fail! remoteUrl:" + remoteUrl + " is null，entityId:" + entityId + " is null！！！");
        else
            PlayEchoByNa(entityId, clickCount, session, path);
    }

    public void PlayEchoByNa(string entityId, int clickCount, AudioSession session, string nativeUrl)
    {
        // Must run before preZIndex changes: an echo started with clickCount 3 sits at 103 and has
        // to be stopped there, even if the next one goes to 104.
        if (_audioSessionIsPlayDic.GetValueOrDefault(session) is { Length: > 0 } before)
            StopSession(session, before, preZIndex);
        _audioSessionIsPlayDic[session] = entityId;
        preZIndex = clickCount + EchoBarZIndex;
        NativeAudioService.PlayAudio(session, new([new() { music_url = nativeUrl }], true), preZIndex);
    }

    void OnUserLogInEvent()
    {
        ForgetUser();
        // Drops the flags set for the last user; POIRoom's world flag, for one, starts as true
        // now.
        _sessionLogicMuteFlag = Flags(afterLogin: true);
        _audioSessionIsPlayDic.Clear();
    }

    void OnUserLogOutEvent()
    {
        // The copy lets StopSession write to the dictionary during the loop.
        foreach (var (session, playing) in _audioSessionIsPlayDic.ToArray())
            if (!string.IsNullOrEmpty(playing))
                StopSession(session, playing, ShowOffAudioZIndex);
    }
}
