using System.Collections.Generic;
using framework.common;
using Newtonsoft.Json.Linq;

public enum YouTubeIfamePlayerStatus { none, start, playing, ended, pause, stop, buffering, error }

/// <summary>What the phone app's player says of itself.</summary>
public class MusicStatus
{
    public string musicId;
    public int status, errorCode;

    public YouTubeIfamePlayerStatus GetStatus() => (YouTubeIfamePlayerStatus)status;
}

/// <summary>The record that plays, instead of the room's own tune: the phone app has the player. It ends with the room.</summary>
public class ContainerMusicMgr : Singleton<ContainerMusicMgr>
{
    const string Service = "YouTubeIfamePlayerService", StatusChanged = "YouTubePlayerStatusChangedNotification", Page = "other";
    const int Once = 2;

    /// <summary>The last that was heard of the player.</summary>
    public MusicStatus MusicStatus { get; private set; }

    /// <summary>Null while none is on.</summary>
    public string MusicId { get; private set; }

    public bool IsPlaying(string musicId) => musicId != null && musicId == MusicId && MusicStatus?.GetStatus() == YouTubeIfamePlayerStatus.playing;

    protected override void InitInstance()
    {
        NativeManager.AddNativeEvent(StatusChanged, OnStatus);
        Messenger.AddListener<string, bool>(MsgType.SceneVisible, (_, isVisible) => OnRoomMusic(isVisible));
        Messenger.AddListener<bool>(MsgType.PlayRoomBgMusic, OnRoomMusic);
        Messenger.AddListener(MsgType.UserLogOutEvent, CloseVideo);
    }

    void OnRoomMusic(bool plays)
    {
        if (!plays)
            CloseVideo();
    }

    void OnStatus(JToken body)
    {
        MusicStatus = Json.Read<MusicStatus>(body);
        if (MusicStatus.GetStatus() is YouTubeIfamePlayerStatus.stop or YouTubeIfamePlayerStatus.error)
            MusicId = null;
        Messenger.Broadcast(MsgType.MusicStatusChange, MusicStatus);
    }

    /// <summary>One that rests goes on where it was.</summary>
    public void Play(string musicId)
    {
        if (string.IsNullOrEmpty(musicId))
            return;
        if (musicId == MusicId)
        {
            Send("play");
            return;
        }
        Messenger.Broadcast(MsgType.PlayRoomBgMusic, false);
        MusicId = musicId;
        Send("playMusic", new() { ["page"] = Page, ["musicId"] = musicId, ["playMode"] = Once });
    }

    public void Pause() => Send("pause");

    public void CloseVideo()
    {
        if (MusicId == null)
            return;
        MusicId = null;
        Send("closeVideo");
    }

    static void Send(string action, Dictionary<string, object> parameters = null) => NativeManager.SendNativeService(Service, action, parameters ?? []);
}
