/*
 * Plays the part of the phone app for the television's panel and checks which calls the panel
 * makes, and in which order. The constructor registers handlers that note each call in told and
 * report success at once; Watch then opens a room with a television and its panel. Uploads are
 * checked through the tracked event and the path kept in the preferences.
 */
using System.Collections.Generic;
using App.Data.Models;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests;

/// <summary>The television's panel, over which the phone app plays.</summary>
public class RoomVideoTests : FurnishedRoomTest
{
    const string Telly = "tv_retro1", Address = "http://127.0.0.1/video.mp4";

    /// <summary>What the phone app was told to do, in order.</summary>
    readonly List<string> told = [];

    /// <summary>
    /// Read when the question is asked, not when the handler is registered, so a test can set it
    /// any time before Watch.
    /// </summary>
    string answer = "";

    public RoomVideoTests()
    {
        // The room stands already.
        Allow("LoadRoomData failed", "get_space_data");
        DataManager.SetMe(Home);
        ResourcesMgr.InstantiateSync(UITypeConst.Folder + "UIManager.prefab");
        Host.On("WidgetService/videoPlayer_widget", p => Tell((string)p["type"], null));
        Host.On("WidgetService/dialog_widget", _ => Tell("question", answer));
        Host.On("PageRouterService/openPage", _ => Tell("album", null));
        OnServer("api/proxy/order-api/orvane/merrow/assets/props_content_list", new { list = new[] { new { object_id = Telly, content = Address } } });
    }

    object Tell(string what, object result)
    {
        told.Add(what);
        return Boot.Tests.FakeHost.Success(result);
    }

    /// <summary>
    /// The address comes from the server after the room has loaded, and the panel is opened only
    /// when the view has it. The wait ends once the player has been asked for.
    /// </summary>
    void Watch()
    {
        Open(Thing("tv_retro", 4, 4));
        DataManager.Instance.RoomDataModule.RoomSceneMsg = new() { userId = Home, SpaceId = Home };
        UntilLoaded();
        var view = room.GetCVideoView(Telly, Home);
        Until(() => view.videoUrl != "");
        UIManager.Instance.ShowUI(UIType.RoomVideoPanel, view);
        Until(() => told.Contains("alloc"));
    }

    [Fact]
    public void A_video_plays_on_while_other_things_change_and_is_still_while_another_is_chosen()
    {
        Watch();
        // The message is about a different thing, though with the same address, so the running
        // player must get no further call.
        Messenger.Broadcast(MsgType.RoomPhotoBoardContentUpdateMessage, new RoomPropContentMsg { ObjectId = "frame", SpaceId = Home, Content = Address });
        Frame(3);
        Assert.Equal(["alloc"], told);
        UIManager.Instance.GetUI<KivoroFramework.RoomVideoPanel>(UIType.RoomVideoPanel).viewRef.AddVideoBtn.OnClick.Invoke();
        Frame(5);
        // The player lies over the page and has to be hidden before the album opens. The album
        // returns at once with nothing chosen, so the player comes back.
        Assert.Equal(["alloc", "hide", "album", "show"], told);
    }

    [Fact]
    public void What_was_cut_off_is_asked_about_before_the_last_video_plays()
    {
        // A saved path with a time marks an upload that never finished. The time is in seconds and
        // lies a minute back.
        SharePreference.SaveString($"RoomVideoPanel{Telly}_path", "video.mp4");
        SharePreference.SaveString($"RoomVideoPanel{Telly}_time", (TimeUtils.GetUtcTimeStamp() / 1000 - 60).ToString());
        answer = "negative";
        Watch();
        Assert.Equal(["question", "alloc"], told);
        // After the refusal no upload may be left pending.
        Assert.Equal(CVideoMgr.UploadState.None, CVideoMgr.GetCurFurnitureUploadState(Telly).State);
    }

    [Theory, InlineData(Address, "1"), InlineData("", "0")]
    public void An_upload_without_an_address_has_failed(string url, string outcome)
    {
        Watch();
        List<JToken> tracked = [];
        Host.On("VideoService/uploadVideo", _ => Boot.Tests.FakeHost.Success(new { url }));
        Host.On("StaticService/track", p =>
        {
            // Other events are tracked as well, so only those of an upload are gathered.
            if ((string)p["event"] == "picUpload")
                tracked.Add(p["params"]["action_id"]);
            return Boot.Tests.FakeHost.Success(null);
        });
        OnServer("api/proxy/order-api/orvane/merrow/assets/props_content_update", new { });
        CVideoMgr.SendNativeService_UploadVideo(room.GetCVideoView(Telly, Home), "video.mp4");
        Until(() => !CVideoMgr.VideoIsLoading(Telly));
        Assert.Equal([outcome], tracked.ConvertAll(id => (string)id));
        // Without an address the path stays saved, which is what lets the panel ask about it
        // later. After a success it is gone.
        Assert.Equal(url == "", SharePreference.GetString($"RoomVideoPanel{Telly}_path") != "");
    }
}
