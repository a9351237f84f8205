/*
 * Checks which sound is heard in a furnished room: its own looping tune, or a record played by the
 * host's YouTube player. The tune is steered by broadcasting PlayRoomBgMusic and judged by the
 * AudioSource that AudioManager hands out. Records go through ContainerMusicMgr, whose commands
 * are read back from Host.Told, while the tests play the host's part by sending status events. The
 * two meet in the music id: while one is set, a request for the room's tune stays without effect.
 */
using System.Linq;
using Xunit;

namespace HotUpdate.Tests;

/// <summary>The tune that a room's owner has chosen.</summary>
public class RoomMusicTests : FurnishedRoomTest
{
    static AudioSource Player => AudioManager.Instance.Get<AudioSource>();

    /// <summary>
    /// The pattern rules out a plain null. The comparison after it matters if the type has its own
    /// != operator, as engine objects often do for destroyed ones.
    /// </summary>
    static bool IsPlaying => Player is { } player && player != null && player.IsPlaying;

    /// <summary>
    /// The frames after the broadcast let its effect reach the player before a caller looks at
    /// IsPlaying.
    /// </summary>
    void Ask(bool plays)
    {
        Messenger.Broadcast(MsgType.PlayRoomBgMusic, plays);
        Frame(3);
    }

    [Fact]
    public void It_plays_inside_and_ends_with_the_room()
    {
        SoundPlay.Init();
        Open();
        UntilLoaded();
        Info.BackgroundMusic = [new() { object_id = "m1", asset_id = "music_stars" }];
        RoomEntityFactory.CreateBackgroundMusicEntity("m1", Home, "music_stars", false, false);
        var music = room.GetFurnitureComponent<CBackgroundMusicView>("m1", Home, nameof(CBackgroundMusicView));
        // Silenced while its tune is still on its way.
        Messenger.Broadcast(MsgType.PlayRoomBgMusic, true);
        // No frame has passed since the request to play, so this one overtakes the loading. A tune
        // that started by itself on arrival would fail the check after IsComplete.
        Ask(false);
        Until(music.IsComplete);
        Assert.False(IsPlaying);
        Ask(true);
        Assert.True(IsPlaying && Player.Loop);
        Ask(false);
        Assert.False(IsPlaying);
        // A record's id alone holds the tune back, though no record is played here. Clearing it
        // does not restart the tune in this sequence, which asks again.
        ContainerMusicMgr.Instance.SetMusicId("tram");
        Ask(true);
        Assert.False(IsPlaying);
        ContainerMusicMgr.Instance.ClearMusicId();
        Ask(true);
        Assert.True(IsPlaying);
        // A look at another window.
        Messenger.Broadcast(MsgType.ApplicationWillResignActive);
        Frame(3);
        Assert.False(IsPlaying);
        Messenger.Broadcast(MsgType.ApplicationDidBecomeActive);
        Frame(3);
        Assert.True(IsPlaying);
        room.DestroyEntity(RoomEntityFactory.GetEntityUid(Home, "m1"));
        Until(() => !IsPlaying);
    }

    [Fact]
    public void One_record_sounds_at_a_time_and_ends_with_the_room()
    {
        var player = ContainerMusicMgr.Instance;
        void Play(string record) => player.PlayInternal(new() { Page = "other", BusinessId = "player", MusicId = record, VideoDetail = ContainerMusicConst.GetNearVideoDetail() });
        void Tell(string record, YouTubeIfamePlayerStatus status)
        {
            // The status travels as its number, the way the event's receiver takes it.
            Host.Event("YouTubePlayerStatusChangedNotification", new { musicId = record, status = (int)status, errorCode = 0 });
            Frame(3);
        }
        Play("tram");
        Tell("tram", YouTubeIfamePlayerStatus.playing);
        Assert.True(player.IsPlaying("tram"));
        player.Pause();
        // Asking for the paused record again yields "play", not a second "playYoutubeVideo".
        // Another record yields "closeVideo" and a new start.
        Play("tram");
        Play("lighthouse");
        // The first one's end is told when the next is on.
        Tell("tram", YouTubeIfamePlayerStatus.stop);
        Tell("lighthouse", YouTubeIfamePlayerStatus.playing);
        Assert.True(player.IsPlaying("lighthouse"));
        // Another page lies over the room for a while.
        Messenger.Broadcast(MsgType.SceneVisible, "PersonalSpaceScene", false);
        Messenger.Broadcast(MsgType.SceneVisible, "PersonalSpaceScene", true);
        // Whoever paused it hears nothing afterwards either.
        Tell("lighthouse", YouTubeIfamePlayerStatus.pause);
        // The record is already paused by somebody else, so hiding and showing the scene must add
        // neither "pause" nor "play" to the list below.
        Messenger.Broadcast(MsgType.SceneVisible, "PersonalSpaceScene", false);
        Messenger.Broadcast(MsgType.SceneVisible, "PersonalSpaceScene", true);
        Ask(false);
        Ask(false);
        Play("tram");
        bool isQuiet = true;
        // Added only after both Ask(false) calls, so the listener hears just what the record's end
        // sets off: a broadcast of true that gives the room its tune back.
        Messenger.AddListener<bool>(MsgType.PlayRoomBgMusic, plays => isQuiet = !plays);
        Tell("tram", YouTubeIfamePlayerStatus.ended);
        Assert.False(isQuiet);
        // The order is the point. Only one closeVideo stands between the second play and the last
        // start, although two Ask(false) calls and a new record come there.
        Assert.Equal(["playYoutubeVideo", "pause", "play", "closeVideo", "playYoutubeVideo", "pause", "play", "closeVideo", "playYoutubeVideo"],
            Host.Told.Where(told => told.StartsWith("YouTube")).Select(told => told.Split('/')[1]));
    }

    /// <summary>
    /// Both cases save the choice. They differ in whether the room's requests are cleared while the
    /// server is still working on its answer.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void A_record_chosen_on_the_way_out_stays_silent(bool isLeaving)
    {
        const string contents = "api/proxy/order-api/orvane/merrow/assets/props_content_";
        // The room stands already.
        Allow("LoadRoomData failed", "get_space_data");
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        DataManager.SetMe(Home);
        Open(Thing("sofa_cloud", 4, 4));
        DataManager.Instance.RoomDataModule.RoomSceneMsg = new() { userId = Home, SpaceId = Home };
        UntilLoaded();
        bool isSaved = false;
        OnServer(contents + "list", new { list = new object[0] });
        OnServer(contents + "update", _ =>
        {
            if (isLeaving)
                NetManager.Instance.RoomNet.Clear();
            isSaved = true;
            return new { };
        });
        UIManager.Instance.ShowUI(UIType.ContainerMusicPreviewPanel, room.GetCFurnitureData("sofa_cloud1", Home));
        UIManager.Instance.GetUI<KivoroFramework.ContainerMusicPreviewPanel>(UIType.ContainerMusicPreviewPanel).viewRef.SelectBtn.OnClick.Invoke();
        Host.Event("kMusicContainerEditCompleteNotification", new { musicId = "tram" });
        Until(() => isSaved);
        // isSaved is set before the answer is returned, so these frames give the panel time to act
        // on it. Without them the silent case would prove little.
        Frame(5);
        Assert.Equal(!isLeaving, Host.Told.Any(told => told.Contains("playYoutubeVideo")));
    }
}
