/*
 * Plays one record at a time through the phone app's player, in place of the room's tune. Play
 * throttles taps and leads to PlayInternal, which goes on with the current record or starts
 * another. The calls that start, pause or stop also note what was asked, while OnStatus takes in
 * what the player reports and brings the room's tune back when the record ends. MusicId says
 * whether one is on; CurrentVideoParams is what Resume and OnSceneVisible play again.
 */
using System;
using Newtonsoft.Json.Linq;
using static ServiceBusCaller;

/// <summary>The record that plays, instead of the room's own tune: the phone app has the player. It ends with the room.</summary>
public class ContainerMusicMgr : Singleton<ContainerMusicMgr>
{
    const string StatusChanged = "YouTubePlayerStatusChangedNotification", Page = "other";
    const int Once = 2, FromTop = 112, Rest = 100;

    ThrottleAction<VideoParams> _playThrottle;

    /// <summary>The last that was heard of the player.</summary>
    public MusicStatus MusicStatus { get; private set; }

    /// <summary>What it was told to do last.</summary>
    public YouTubeIfamePlayerStatus MusicStatusUnity { get; private set; }

    /// <summary>Null while none is on.</summary>
    public string MusicId { get; private set; }

    /// <summary>What was asked for last.</summary>
    public VideoParams CurrentVideoParams { get; private set; }

    public YouTubeVideoTheme YouTubeVideoTheme { get; private set; }

    /// <summary>Where it shows.</summary>
    public static YouTubeVideoInfo YouTubeVideoInfo => ContainerHelper.GetYouTubeVideoInfo(0, FromTop, 0);

    /// <summary>
    /// Goes by what the player last reported, not by what it was told, so it is still false between
    /// the command and the first report. A null id never counts as playing.
    /// </summary>
    public bool IsPlaying(string musicId) => musicId != null && musicId == MusicId && MusicStatus?.GetStatus() == YouTubeIfamePlayerStatus.playing;

    /// <summary>
    /// Set when a covering page has paused the record, so that its going away knows to start it
    /// again.
    /// </summary>
    bool isCovered;

    protected override void InitInstance()
    {
        _playThrottle = new(PlayInternal, Rest);
        NativeManager.AddNativeEvent(StatusChanged, OnStatus);
        Messenger.AddListener<string, bool>(MsgType.SceneVisible, (_, isVisible) => OnSceneVisible(isVisible));
        Messenger.AddListener<bool>(MsgType.PlayRoomBgMusic, OnRoomMusic);
        Messenger.AddListener(MsgType.UserLogOutEvent, CloseVideo);
    }

    /// <summary>
    /// Also hears the false that PlayInternal broadcasts itself; that is how the previous record
    /// gets closed before the next one starts.
    /// </summary>
    void OnRoomMusic(bool plays)
    {
        if (!plays)
            CloseVideo();
    }

    /// <summary>While another page lies over the room it rests. What somebody has paused doesn't begin by itself.</summary>
    void OnSceneVisible(bool isVisible)
    {
        // Lets through only real changes. Hidden while not covered pauses, if the record plays;
        // visible while covered goes on. Hidden twice, or visible without having been covered,
        // returns here, and so does hiding a record that somebody paused.
        if (MusicId == null || isCovered != isVisible || !isVisible && !IsPlaying(MusicId))
            return;
        isCovered = !isVisible;
        if (isCovered)
            Pause();
        else
            PlayInternal(CurrentVideoParams);
        Messenger.Broadcast(MsgType.MusicActive, isVisible);
    }

    void OnStatus(JToken body)
    {
        MusicStatus = Json.Read<MusicStatus>(body);
        // One that made way for another tells so when that is on already.
        if (MusicId != null && MusicStatus.musicId == MusicId && MusicStatus.GetStatus() is YouTubeIfamePlayerStatus.ended or YouTubeIfamePlayerStatus.stop or YouTubeIfamePlayerStatus.error)
        {
            // Cleared before the two broadcasts, so whoever hears them and asks finds no record
            // on.
            MusicId = null;
            Messenger.Broadcast(MsgType.PlayRoomBgMusic, true);
        }
        // Sent for reports about other records too; listeners have to compare the id.
        Messenger.Broadcast(MsgType.MusicStatusChange, MusicStatus);
    }

    /// <summary>Of taps that follow each other at once the first counts.</summary>
    public void Play(VideoParams wanted) => _playThrottle.OnClick(wanted);

    /// <summary>
    /// With nothing asked for yet this passes null, which PlayInternal ignores.
    /// </summary>
    public void Resume() => Play(CurrentVideoParams);

    /// <summary>One that rests goes on where it was.</summary>
    public void PlayInternal(VideoParams wanted)
    {
        // An incomplete request changes nothing: what plays goes on.
        if (wanted?.VideoDetail is not { } detail || string.IsNullOrWhiteSpace(wanted.MusicId) || string.IsNullOrWhiteSpace(wanted.BusinessId))
            return;
        // The thing has to match as well as the record. Record A resting on player 1 goes on when
        // asked for there, but the same record asked for on player 2 starts afresh.
        if (wanted.MusicId == MusicId && wanted.BusinessId == CurrentVideoParams?.BusinessId)
        {
            Play(wanted.Page, new PlayInfo { IsShowVideo = detail.IsShowVideo, ThemeType = detail.ThemeType });
        }
        else
        {
            Messenger.Broadcast(MsgType.PlayRoomBgMusic, false);
            if (detail.IsNeedShowVideo)
                PlayYoutubeVideo(wanted.Page, new() { MusicId = wanted.MusicId, PlayMode = Once, ThemeType = detail.ThemeType });
            else
                PlayMusic(wanted.Page, wanted.MusicId, Once);
        }
        // Has to come last: the broadcast above can end in CloseVideo, which clears this field.
        CurrentVideoParams = wanted;
    }

    public void PlayMusic(string page, string musicId, int playMode)
    {
        YouTubeIfamePlayerServiceNet.PlayMusic(page, musicId, playMode);
        SceneVisiblePlayMusic(musicId);
    }

    public void Play(string page, PlayInfo info)
    {
        YouTubeIfamePlayerServiceNet.Play(page, Placed(info));
        SceneVisiblePlay();
    }

    public void PlayYoutubeVideo(string page, PlayYoutubeVideoInfo info)
    {
        YouTubeIfamePlayerServiceNet.PlayYoutubeVideo(page, Placed(info));
        SceneVisiblePlayMusic(info.MusicId);
    }

    /// <summary>
    /// Writes the place into the caller's own object and returns it, so size and position set there
    /// beforehand are lost.
    /// </summary>
    static T Placed<T>(T info) where T : YouTubeVideoInfo
    {
        var place = YouTubeVideoInfo;
        (info.Width, info.Top, info.Left) = (place.Width, place.Top, place.Left);
        return info;
    }

    public void Replay() => YouTubeIfamePlayerServiceNet.Replay();
    public void Seek(float seconds) => YouTubeIfamePlayerServiceNet.Seek(seconds);
    public void CurrentSecond() => YouTubeIfamePlayerServiceNet.CurrentSecond();
    public AsyncService GetVideoViewShowStatus(Action isShow, Action isHide) => YouTubeIfamePlayerServiceNet.GetVideoViewShowStatus(isShow, isHide);

    public void Pause()
    {
        YouTubeIfamePlayerServiceNet.Pause();
        SceneVisiblePause();
    }

    /// <summary>
    /// Forgets the record at once, so the player's later report of the stop matches nothing in
    /// OnStatus and doesn't bring back the room's tune.
    /// </summary>
    public void Stop()
    {
        YouTubeIfamePlayerServiceNet.Stop();
        SceneVisibleStop();
        ClearMusicParams();
    }

    public void CloseVideo()
    {
        // With no record on there is nothing to close, and the player isn't bothered when the room
        // falls silent for another reason.
        if (MusicId == null)
            return;
        isCovered = false;
        // Forgotten before the player is told, for the same reason as in Stop.
        SceneVisibleStop();
        ClearMusicParams();
        YouTubeIfamePlayerServiceNet.CloseVideo();
    }

    public void MusicContainerCloseVideo() => CloseVideo();

    /// <summary>It no longer shows, and is known still.</summary>
    public void PauseVideo()
    {
        YouTubeIfamePlayerServiceNet.PauseVideo();
        SceneVisiblePause();
    }

    public void MusicContainerPause() => PauseVideo();

    // For who has told the player otherwise.
    public void SceneVisiblePlayMusic(string musicId) => (MusicStatusUnity, MusicId) = (YouTubeIfamePlayerStatus.playing, musicId);
    public void SceneVisiblePlay() => MusicStatusUnity = YouTubeIfamePlayerStatus.playing;
    /// <summary>
    /// Keeps MusicId, which is what lets PlayInternal go on instead of starting over;
    /// SceneVisibleStop drops it.
    /// </summary>
    public void SceneVisiblePause() => MusicStatusUnity = YouTubeIfamePlayerStatus.pause;
    public void SceneVisibleStop() => (MusicStatusUnity, MusicId) = (YouTubeIfamePlayerStatus.stop, null);
    public void SetMusicId(string id) => MusicId = id;
    public void ClearMusicId() => MusicId = null;
    public void ClearMusicParams() => CurrentVideoParams = null;
    public void SetYouTubeVideoTheme(YouTubeVideoTheme theme) => YouTubeVideoTheme = theme;
}
