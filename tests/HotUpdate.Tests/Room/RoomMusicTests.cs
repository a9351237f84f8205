using Xunit;

namespace HotUpdate.Tests;

/// <summary>The tune that a room's owner has chosen.</summary>
public class RoomMusicTests : FurnishedRoomTest
{
    static AudioSource Player => AudioManager.Instance.Get<AudioSource>();

    static bool IsPlaying => Player is { } player && player != null && player.IsPlaying;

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
        Ask(true);
        Until(music.IsComplete);
        Assert.True(IsPlaying && Player.Loop);
        Ask(false);
        Assert.False(IsPlaying);
        Ask(true);
        Assert.True(IsPlaying);
        room.DestroyEntity(RoomEntityFactory.GetEntityUid(Home, "m1"));
        Until(() => !IsPlaying);
    }
}
