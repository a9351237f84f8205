/*
 * Checks the lists of people around a room: those present, would-be roommates, visitors and
 * friends' rooms. The peoplePages table maps a name to the steps that set the server's answers,
 * open one page and wait until it is drawn; a test calls an entry after Begin. RoomsOf and Fill
 * build the people, with pictures served from the tests' own address. The later tests go into what
 * such pages must hold to: no stale face, no doubled room, no flood of requests, and the right
 * choice of sign or door.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Data.Models;

namespace HotUpdate.Tests;

// Lists of who is here, who was, and who wants to be.
public partial class RoomPanelTests
{
    const string Mates = "api/proxy/userspace/roommate/";

    /// <summary>
    /// The table is static and so has no instance to work on. Each entry gets the running test as
    /// its argument.
    /// </summary>
    static readonly Dictionary<string, Action<RoomPanelTests>> peoplePages = new()
    {
        ["people"] = t =>
        {
            t.Fill();
            t.OnServer(Mates + "new_apply_count", new { count = 2 });
            t.Open(UIType.RoomVisitorListPanel);
            // Waits for the mark of the two requests before the faces, so both answers have
            // arrived when the page counts as ready.
            Until(() => t.Visitors.viewRef.RequestNumRoot.ActiveSelf);
            t.WaitForFaces();
        },
        ["nobody"] = t =>
        {
            // Takes out the second person, so the room must already hold at least two when this
            // runs.
            t.Room.GetRoomInfo<RoomInfoNew>().UserAvatarInfos.RemoveAt(1);
            t.OnServer(Mates + "new_apply_count", new { count = 0 });
            t.Open(UIType.RoomVisitorListPanel);
        },
        ["seeing out"] = t =>
        {
            t.OnServer(Mates + "new_apply_count", new { count = 0 });
            t.Open(UIType.RoomVisitorListPanel);
            // RowOf gives null for somebody who is not listed, so "leo" has to be among the people
            // the room starts with.
            t.Tap(t.RowOf("leo").BtnRemove);
            Frame(15);
        },
        ["moving in"] = t =>
        {
            room_user_info Person(string id, string name, string note, string picture) =>
                new() { userid = id, nickname = name, notename = note, profile = t.pictures.Address + picture, is_bff = 1, online_status = new() { status = 1 } };
            t.OnServer(Mates + "list", new RoommateRequestResultData
            {
                last_id = -1,
                user_list = [new() { user_info = Person("ivy", "Ivy", "", "hat_beret.png") }, new() { user_info = Person("leo", "Leonhard", "Leo 🌿", "mouth_grin.png") },
                    new() { user_info = Person("yu", "小雨", "", "hair_buns.png"), apply_result = 1 }, new() { user_info = Person("theo", "Theo", "", "hair_buns.png"), apply_result = 2 }],
            });
            t.Open(UIType.RoommateRequestListPanel, "");
            // Five row components are found for four people, so only the first four are expected
            // to get a picture.
            Until(() => t.Panels.CommonLayer.GetAllInChildren<RoomMateRequestItem>() is { Count: 5 } rows && rows.Take(4).All(r => r.iconImg.Sprite != null));
        },
        ["visits"] = t =>
        {
            long now = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();
            // A day is 24 * 60 * 60 * 1000 = 86,400,000 milliseconds. A visit two days ago thus
            // lies 172,800,000 before now, which puts Ivy on an earlier day than the other two.
            VisitRecord Visit(string name, string picture, double daysAgo) =>
                new() { userId = name, nick_name = name, icon = t.pictures.Address + picture, create_at = now - (long)(daysAgo * 86_400_000), online_status = new() { status = 1 } };
            t.Host.On("FriendService/getFriendInfo", Array.Empty<object>());
            t.OnServer("api/proxy/userspace/mile/visit_stats", new { total_visitor = 1200, day_visitor = 3 });
            t.OnServer("api/proxy/userspace/mile/visit_space_list", new { last_id = 1, space_list = Array.Empty<VisitRecord>() });
            t.OnServer("api/proxy/userspace/mile/my_visitor_list", new
            {
                last_id = 1, user_list = new[] { Visit("Leo 🌿", "mouth_grin.png", 0), Visit("小雨", "hair_buns.png", 0), Visit("Ivy", "hat_beret.png", 2) },
            });
            t.Open(UIType.RoomVisitorRecordPanel);
            Until(() => t.Panels.CommonLayer.GetAllInChildren<RoomVisitorRecordItem>() is { Count: 3 } rows && rows.All(r => r.viewRef.IconImage.Sprite != null));
            Frame(5);
        },
        ["dropping by"] = t =>
        {
            t.OnServer(Friends, t.RoomsOf(("leo", "Leo 🌿", "mouth_grin.png"), ("ivy", "Ivy", "hat_beret.png"), ("yu", "小雨", "hair_buns.png")));
            RoomGoFriendSpaceListPanel.OpenMySelf(RoomGoFriendSpaceListPanel.EntryType.MineTab_Friend);
            Until(() => t.Panels.CommonLayer.GetAllInChildren<RoomGoFriendRoomListItem>() is { Count: 3 } rows && rows.All(r => r.RoomIcon.Sprite != null));
            Frame(15);
        },
        ["who came by"] = t =>
        {
            t.OnServer("api/proxy/userspace/visitor/record", new RoomData.VisitorRecordInfo
            {
                LastId = -1,
                VisitorListInfo = [new() { SpaceId = Home, visit_time = 1_800_000_000_000, UserInfo = new() { userid = "leo", nickname = "Leo 🌿", profile = t.pictures.Address + "mouth_grin.png" } }],
            });
            RoomGoFriendSpaceListPanel.OpenMySelf(RoomGoFriendSpaceListPanel.EntryType.VisitorRecordTab);
            // The list pattern matches exactly one row, so the wait also fails if the visitor is
            // listed twice.
            Until(() => t.Panels.CommonLayer.GetAllInChildren<RoomVisitorRecordItemMono>() is [var row] && row.ProfileImg.Sprite != null);
            Frame(15);
        },
        ["living nowhere"] = t =>
        {
            t.OnServer(PinList, new RoomData.RoomPinListInfo { LastId = -1 });
            RoomGoFriendSpaceListPanel.OpenMySelf(RoomGoFriendSpaceListPanel.EntryType.MineTab);
            // An empty list brings no row or picture to wait for, hence a fixed number of frames.
            Frame(20);
        },
    };

    const string Friends = "api/proxy/userspace/friend/space_v2";

    /// <summary>
    /// LastTs is -1, which says that no page follows. A test that wants another page overwrites it.
    /// Only "leo" is marked is_bff.
    /// </summary>
    FriendRoomListInfo RoomsOf(params (string Id, string Name, string Picture)[] owners) => new()
    {
        LastTs = -1,
        RoomInfos = [.. owners.Select(o => new FriendRoomInfo
        {
            space_id = o.Id, space_img = pictures.Address + o.Picture, user_info_list = [new() { userid = o.Id, nickname = o.Name, is_bff = o.Id == "leo" ? 1 : 0 }],
        })],
    };

    RoomVisitorListPanel Visitors => Panels.GetUI<RoomVisitorListPanel>(UIType.RoomVisitorListPanel);

    RoomVisitorPanel_Item RowOf(string user) => Visitors.GetAllInChildren<RoomVisitorPanel_Item>().Find(row => row.uid == user);

    /// <summary>Two live here, two visit.</summary>
    void Fill()
    {
        var room = Room.GetRoomInfo<RoomInfoNew>();
        // The last number sets three fields: ivy with 1 becomes roommate and bff with vip_type 0,
        // theo with 0 becomes neither and gets vip_type 1.
        foreach (var (id, name, picture, livesHere) in new[] { ("ivy", "Ivy", "hat_beret.png", 1), ("theo", "Theodora-Maximiliane of Hill", "hair_buns.png", 0), ("yu", "小雨", "hair_buns.png", 1) })
        {
            // Each person goes into two lists, one for who is present and one for name and
            // picture. The id ties them together.
            room.UserAvatarInfos.Add(new() { userid = id, IsRoommate = livesHere });
            Room.RoomData.GetUserInfos().Add(new() { userid = id, nickname = name, profile = pictures.Address + picture, is_bff = livesHere, vip_type = 1 - livesHere });
        }
    }

    /// <summary>
    /// All is also true when there are no rows, so this is of use only once the list has been
    /// filled.
    /// </summary>
    void WaitForFaces() => Until(() => Panels.CommonLayer.GetAllInChildren<RoomVisitorPanel_Item>().All(row => row.iconImg.Sprite != null));

    [Fact]
    public void A_row_never_keeps_the_face_of_who_had_it_before()
    {
        Begin("en-US.json");
        peoplePages["moving in"](this);
        var row = Panels.CommonLayer.GetAllInChildren<RoomMateRequestItem>()[0];
        row.SetIcon(pictures.Address + "mouth_grin.png");
        // Follows with no frame between, so the picture asked for first may still be loading. When
        // it arrives it must not be put on the row.
        row.SetIcon("");
        Frame(20);
        Assert.Null(row.iconImg.Sprite);
    }

    [Fact]
    public void Rooms_of_friends_go_on_at_the_end_of_the_list_and_none_comes_twice()
    {
        Begin("en-US.json");
        string[] names = [.. Enumerable.Range(0, 17).Select(i => "friend" + i)];
        FriendRoomListInfo Page(IEnumerable<string> owners, long last)
        {
            var page = RoomsOf([.. owners.Select(o => (o, o, "hat_beret.png"))]);
            page.LastTs = last;
            return page;
        }
        // The first page has 13 entries, friend0 to friend11 and friend3 again, and must show 12.
        // The second has friend10 to friend16, of which two are known already, so 12 + 5 = 17
        // rooms remain.
        OnServer(Friends, asked => (long)asked["last_ts"] == 0 ? Page(names.Take(12).Append(names[3]), 12) : Page(names.Skip(10), -1));
        RoomGoFriendSpaceListPanel.OpenMySelf(RoomGoFriendSpaceListPanel.EntryType.MineTab_Friend);
        var panel = Panels.GetUI<RoomGoFriendSpaceListPanel>(UIType.RoomGoFriendSpaceListPanel);
        List<string> Shown() => [.. panel.GetAllInChildren<RoomGoFriendRoomListItem>().Select(r => r.RoomName.Text)];
        Frame(40);
        Assert.Equal(12, Shown().Count);
        // Far beyond the end of the content, which makes the list ask for its next page.
        panel.viewRef.FriendScrollView.Content.AnchoredPosition = new(0, 9000);
        Until(() => Shown().Count > 12);
        Frame(20);
        // Going to the end once more must add nothing, since the second page came with -1.
        panel.viewRef.FriendScrollView.Content.AnchoredPosition = new(0, 9000);
        Frame(20);
        // Both sides are sorted, so only the contents count; a room shown twice would still make
        // them differ.
        Assert.Equal(names.Order(), Shown().Order());
    }

    [Fact]
    public void A_page_of_rooms_that_fails_is_not_asked_for_with_every_move_of_the_list()
    {
        Begin("en-US.json");
        var page = RoomsOf([.. Enumerable.Range(0, 12).Select(i => ("friend" + i, "friend" + i, "hat_beret.png"))]);
        page.LastTs = 12;
        OnServer(Friends, page);
        RoomGoFriendSpaceListPanel.OpenMySelf(RoomGoFriendSpaceListPanel.EntryType.MineTab_Friend);
        var list = Panels.GetUI<RoomGoFriendSpaceListPanel>(UIType.RoomGoFriendSpaceListPanel).viewRef.FriendScrollView;
        Frame(40);
        // From here on the request fails. The first page promised more with its LastTs of 12, so
        // the list does try.
        OffServer(Friends);
        for (int i = 0; i < 4; i++)
        {
            // Goes to the end, back, to the end and back. The end is reached twice, yet the total
            // stays at 2: the first page and one failed attempt.
            list.Content.AnchoredPosition = new(0, i % 2 == 0 ? 9000 : 0);
            Frame(20);
        }
        Assert.Equal(2, Requests.Count(path => path == Friends));
    }

    /// <summary>
    /// With both signs due, the visitor's animation wins over the energy's. With neither, there is
    /// no animator and the plain door shows.
    /// </summary>
    [Theory]
    [InlineData(0, 0, null)]
    [InlineData(0, 1, "Eff_Ani_Kzone_Flower2_UI_chuanmen_idle_dz")]
    [InlineData(1, 1, "Eff_Ani_Kzone_Flower2_UI_chuanmen_idle_2_dz")]
    public void The_door_shows_that_energy_waits_and_sooner_that_somebody_came_by(int visitor, int energy, string expected)
    {
        Begin("en-US.json");
        OnServer("api/proxy/userspace/has_new_visitor", new { has_visitor = visitor });
        OnServer("api/proxy/userspace/has_energy", new HasEnergyModel { friend_has_energy = energy });
        Open(UIType.RoomOperateStatePanel);
        string Shown() => Operate.viewRef.VisitEffectRoot.GetInChildren<Animator>()?.GetState().Name;
        Until(() => Shown() == expected);
        Assert.Equal(expected == null, Operate.viewRef.VisitDoorImg.IsActive);
        // A tap counts as having looked, so the plain door must be there afterwards whichever sign
        // was shown.
        Tap(Operate.viewRef.VisitRootBtn);
        Assert.True(Operate.viewRef.VisitDoorImg.ActiveSelf);
    }

    /// <summary>
    /// Taken together the pairs rank the kinds: blocked before mutual, mutual before follows,
    /// follows before stranger. Between equals the first one is taken, wherever the better one
    /// stands in the list.
    /// </summary>
    [Theory]
    [InlineData("mutual", "blocked", 1)]
    [InlineData("follows", "mutual", 1)]
    [InlineData("follows", "stranger", 0)]
    [InlineData("blocked", "blocked", 0)]
    public void A_room_of_two_is_entered_through_one_of_them(string first, string second, int door)
    {
        // "mutual" sets both follow fields, "follows" only one's own, and "stranger" leaves the
        // three numbers at 0.
        room_user_info User(string kind) => new()
        {
            userid = kind, blockedStatus = kind == "blocked" ? 1 : 0, follow_status = kind is "mutual" or "follows" ? 1 : 0, followed_status = kind == "mutual" ? 1 : 0,
        };
        var room = new FriendRoomInfo { user_info_list = [User(first), User(second)] };
        Assert.Same(room.user_info_list[door], RoomGoFriendSpaceListPanel.DoorOf(room));
        // A room without people has no door, and asking for it must give null and not throw.
        Assert.Null(RoomGoFriendSpaceListPanel.DoorOf(new()));
    }
}
