using System.Collections.Generic;
using framework.common;
using Newtonsoft.Json.Linq;

/// <summary>The record that plays, instead of the room's own tune: the phone app has the player. It ends with the room.</summary>
public class ContainerMusicMgr : Singleton<ContainerMusicMgr>
{
    const string Service = "YouTubeIfamePlayerService", StatusChanged = "YouTubePlayerStatusChangedNotification";
    const int Once = 2, FromTop = 112;

    /// <summary>The last that was heard of the player.</summary>
    public MusicStatus MusicStatus { get; private set; }

    /// <summary>Null while none is on.</summary>
    public string MusicId { get; private set; }

    public bool IsPlaying(string musicId) => musicId != null && musicId == MusicId && MusicStatus?.GetStatus() == YouTubeIfamePlayerStatus.playing;

    bool isCovered;

    protected override void InitInstance()
    {
        NativeManager.AddNativeEvent(StatusChanged, OnStatus);
        Messenger.AddListener<string, bool>(MsgType.SceneVisible, (_, isVisible) => OnSceneVisible(isVisible));
        Messenger.AddListener<bool>(MsgType.PlayRoomBgMusic, OnRoomMusic);
        Messenger.AddListener(MsgType.UserLogOutEvent, CloseVideo);
    }

    void OnRoomMusic(bool plays)
    {
        if (!plays)
            CloseVideo();
    }

    /// <summary>While another page lies over the room it rests.</summary>
    void OnSceneVisible(bool isVisible)
    {
        if (MusicId == null || isCovered != isVisible)
            return;
        isCovered = !isVisible;
        if (isCovered)
            Pause();
        else
            Play(CurrentVideoParams);
    }

    void OnStatus(JToken body)
    {
        MusicStatus = Json.Read<MusicStatus>(body);
        // One that made way for another tells so when that is on already.
        if (MusicId != null && MusicStatus.musicId == MusicId && MusicStatus.GetStatus() is YouTubeIfamePlayerStatus.ended or YouTubeIfamePlayerStatus.stop or YouTubeIfamePlayerStatus.error)
        {
            MusicId = null;
            Messenger.Broadcast(MsgType.PlayRoomBgMusic, true);
        }
        Messenger.Broadcast(MsgType.MusicStatusChange, MusicStatus);
    }

    /// <summary>What was asked for last.</summary>
    public VideoParams CurrentVideoParams { get; private set; }

    /// <summary>One that rests goes on where it was.</summary>
    public void Play(VideoParams wanted)
    {
        if (wanted?.VideoDetail is not { } detail || string.IsNullOrWhiteSpace(wanted.MusicId) || string.IsNullOrWhiteSpace(wanted.BusinessId))
            return;
        var place = ContainerHelper.GetYouTubeVideoInfo(0, FromTop, 0);
        var parameters = new Dictionary<string, object>
        {
            ["page"] = wanted.Page, ["themeType"] = detail.ThemeType, ["width"] = place.Width, ["top"] = place.Top, ["left"] = place.Left,
        };
        if (wanted.MusicId == MusicId && wanted.BusinessId == CurrentVideoParams?.BusinessId)
        {
            parameters["isShowVideo"] = detail.IsShowVideo;
            Send("play", parameters);
        }
        else
        {
            Messenger.Broadcast(MsgType.PlayRoomBgMusic, false);
            (MusicId, parameters["musicId"], parameters["playMode"]) = (wanted.MusicId, wanted.MusicId, Once);
            Send(detail.IsNeedShowVideo ? "playYoutubeVideo" : "playMusic", parameters);
        }
        CurrentVideoParams = wanted;
    }

    public void Pause() => Send("pause");

    public void CloseVideo()
    {
        if (MusicId == null)
            return;
        (MusicId, CurrentVideoParams, isCovered) = (null, null, false);
        Send("closeVideo");
    }

    static void Send(string action, Dictionary<string, object> parameters = null) => NativeManager.SendNativeService(Service, action, parameters ?? []);
}
