/*
 * Takes pictures of a room with a sofa, a rug and a table and checks the ways in which they are
 * used: as a card to share, in an invitation and in a report. The constructor starts the snapshot
 * manager, stubs the upload and waits until the furniture is loaded. Take and Invite hide the
 * callbacks and tasks by running frames until an answer is there. Host stubs catch the page that
 * would open on the phone, so its parameters can be checked.
 */
using System;
using System.IO;
using System.Linq;
using App.Data.Models;
using Boot.Tests;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Snapshots;

/// <summary>Pictures of a furnished room.</summary>
public class RoomPictureTests : FurnishedRoomTest
{
    const string Mina = "20000002";

    public RoomPictureTests()
    {
        InnerSnapshotMgr.Instance.Init();
        // The address repeats the file name and the type of the upload, so the report test can
        // tell from it which picture was sent and as what.
        Host.On("ImageService/uploadImage", p =>
            FakeHost.Success(new { url = "http://x/" + Path.GetFileName((string)p["path"]) + "?" + p["type"], remoteUrl = "far" }));
        Open(Thing("sofa_cloud", 4, 1), Thing("rug_round", 6, 6), Thing("table_round", 7, 7));
        UntilLoaded();
    }

    /// <summary>
    /// The first owner becomes the user of the room, and the same ids go into the space's own list,
    /// so all three places agree.
    /// </summary>
    static void Owners(params (string Id, string Name)[] owners)
    {
        DataManager.Instance.RoomDataModule.RoomSceneMsg = new() { userId = owners[0].Id, SpaceId = Home };
        DataManager.Instance.RoomDataModule.RoomData = new RoomData(new()
        {
            space_info = Info, owned_space_info = new() { SpaceId = Home, SpaceType = 101 },
            user_list = [.. owners.Select(o => new room_user_info { userid = o.Id, nickname = o.Name, notename = "secret" })],
        });
        Info.UserIdsList = [.. owners.Select(o => o.Id)];
    }

    ImageResponse Take(InnerSnapshotMgr.SnapshotType type, ImageRequest wish)
    {
        ImageResponse answer = null;
        bool isAnswered = false;
        // A flag of its own marks the end, because the answer itself may be null.
        InnerSnapshotMgr.Instance.SnapshotWithMainCamera(type, wish, a => (answer, isAnswered) = (a, true));
        UntilPictured(() => isAnswered);
        return answer;
    }

    Texture2D Open(ImageResponse answer, string name)
    {
        var picture = TextureFile.Decode(File.ReadAllBytes(answer.LocalImagePath));
        Save(picture, name);
        return picture;
    }

    [Fact]
    public void The_card_to_share_shows_the_room_and_whose_it_is()
    {
        Owners((Home, "Kim"));
        var picture = Open(Take(InnerSnapshotMgr.SnapshotType.RoomShare, ImageRequest.CreateRoomShare("Kim")), "room_share");
        Assert.Equal((971, 1280), (picture.Width, picture.Height));
        // Two who share it, with long names.
        Owners((Home, "Bartholomew the Great"), (Mina, "李小龙王大明陈"));
        DataManager.Instance.RoomDataModule.RoomType = App.RoomType.CoupleRoom;
        Assert.NotEqual(picture.Pixels,
            Open(Take(InnerSnapshotMgr.SnapshotType.RoomShare, ImageRequest.CreateRoomShare("both")), "room_share_two").Pixels);
    }

    [Fact]
    public void An_invitation_shows_the_room_as_it_is_and_leads_there()
    {
        Owners((Home, "Kim"));
        DataManager.SetMe(Home);
        JToken page = null;
        Host.On("PageRouterService/openPage", p => FakeHost.Success(page = p["params"]));
        static JObject Content(JToken page) => page == null ? null : JObject.Parse(Json.TextOf(page["content"]));
        // Returns null if no page was opened. A failed share also counts as completed, so waiting
        // ends in that case, too.
        string Invite()
        {
            page = null;
            var sharing = RoomShareHelper.ShareImmediately(ShareEnum.PreviousPage.PageSpaceGrowthValue);
            UntilPictured(() => sharing.IsCompleted);
            return (string)Content(page)?["thumbnailPath"];
        }

        Allow("GetAvatarInfo is Null");
        // The server has no share link to give yet, so no page opens.
        Assert.Null(Invite());
        OnServer("api/proxy/userspace/share/link", new { share_url = "kivoro://room/" + Home });
        string first = Invite();
        Assert.Equal("kivoro://room/" + Home, (string)Content(page)["webUrl"]);

        RoomShareHelper.PrepareShareInAdvance();
        string again = Invite();
        // A picture prepared in advance lies under another path than one taken at once; after
        // ForgetPicture the path is the first one again.
        Assert.NotEqual(first, again);
        Assert.True(File.Exists(again));
        RoomShareHelper.ForgetPicture();
        Assert.Equal(first, Invite());
    }

    [Fact]
    public void A_report_opens_with_the_rooms_picture_and_one_wait()
    {
        RoomReportMgr.Instance.DoReport(ReportProcessKey.User_Space_Video_Report_Video, new() { UserId = Mina, Content = "v.mp4" });
        Assert.Equal(1, UIManager.Instance.showWaitingCount);
        JToken page = null;
        // Registering this after DoReport is early enough, as the page opens only in the frames
        // that follow.
        Host.On("PageRouterService/openPage", p => FakeHost.Success(page = p["params"]));
        UntilPictured(() => page != null);
        Assert.Equal(("User_Space_Video_Report_Video", Mina), ((string)page["processKey"], (string)page["reportedUserId"]));
        var content = JObject.Parse((string)page["reportedContent"]);
        Assert.Equal(("http://x/Report_ReportVideo.png?userspace", "v.mp4"), ((string)content["snapShotPath"], (string)content["content"]));
        Assert.Equal(0, UIManager.Instance.showWaitingCount);
    }
}
