/*
 * Drives the network services, the common animation menus and the friend lookups against a
 * scripted host and server, and checks the state or the callbacks that result. The constructor
 * signs in a user "me" and initialises the network and message managers, so each test starts from
 * a known account. A test scripts answers with OnServer for a server path or Host.On for a host
 * call, then triggers the request by a broadcast or a direct call. Answers arrive in later frames,
 * so assertions come after Until or Frame.
 */
using System.Collections.Generic;
using Boot.Tests;

namespace HotUpdate.Tests;

public class GlobalNetTests : FeatureTest
{
    public GlobalNetTests()
    {
        // The avatar record is stored before SetMe and the two Init calls, so that "me" already
        // has data when something looks the user up.
        new AvatarRecord("me").Keep();
        DataManager.SetMe("me");
        NetManager.Instance.Init();
        NativeIMManager.Instance.Init();
    }

    /// <summary>
    /// Gives DataManager an avatar entry made from nothing but an id; the other fields are what
    /// TryGetAvatarInfo makes of an otherwise empty user_info.
    /// </summary>
    record AvatarRecord(string Id)
    {
        public void Keep()
        {
            new asset_user_info { user_info = new user_info { user_id = Id } }.TryGetAvatarInfo(out var info);
            DataManager.Instance.SetAvatarInfo(info);
        }
    }

    /// <summary>
    /// An empty uid counts as the user's own, so 300 suspends the account, while state 0 for "me"
    /// gives Normal. With the same 300, a sentStatus of "FAILED" or the uid of somebody else leaves
    /// the account Normal.
    /// </summary>
    [Theory]
    [InlineData("", 300, null, AccountState.Suspended)]
    [InlineData("me", 0, "30", AccountState.Normal)]
    [InlineData("me", 300, "FAILED", AccountState.Normal)]
    [InlineData("someone", 300, null, AccountState.Normal)]
    public void A_pushed_account_state_is_the_users_own(string uid, int state, string sent, AccountState expected)
    {
        // The content is JSON written into a string, not a nested object, so the receiver has to
        // parse it a second time.
        var message = new Dictionary<string, object> { ["objectName"] = "QV:UserStatus", ["content"] = Json.Write(new { uid, accountState = state }) };
        if (sent != null)
            message["sentStatus"] = sent;
        string seq = Host.Call("UnityIM", "AllType", message);
        // The reply under seq shows that the message was handled. Without this wait the rows that
        // expect Normal could pass before anything had been processed.
        Until(() => Host.Replies.ContainsKey(seq));
        Assert.Equal(expected, DataManager.GetMyAvatarInfo().accountState);
    }

    [Fact]
    public void A_membership_counts_from_the_moment_it_changes()
    {
        // The order -1, 1, 0 goes from no member to member and back, so the last step shows that a
        // membership is also withdrawn.
        foreach (var (type, isMember) in new[] { (-1, false), (1, true), (0, false) })
        {
            Host.Event("MembershipVipStatusUpdate", new { vipType = type });
            Until(() => DataManager.IsVip() == isMember);
            // The model has to agree as soon as the static check has changed, without further
            // waiting.
            Assert.Equal(isMember, DataManager.GetMyModel().GetUserIsVip(out _));
        }
    }

    [Fact]
    public void Only_the_newest_menu_request_is_heard_and_pages_end()
    {
        Expect("No CommonAnimAssetListMsg in an answer");
        Expect("CommonAnim | StartGetCommonAnimCategoryAssetListFromServer :");
        var menus = CommonAnimMod.Instance;
        menus.SetEnable(true);
        menus.SetCommonAnimCategoryListUrl("menu");
        menus.SetCommonAnimCategoryAssetListUrl("page");
        int trees = 0;
        Messenger.AddListener(MsgType.CommonAnimCategoryListUpdate, () => trees++);
        OnServer("menu", new { cdn_domain = "http://pictures/", list = new[] { new { menu_id = 3, menu_type = 9 } } });
        Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
        Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
        // Two broadcasts send two requests, but just one answer may raise the update event. The
        // three extra frames give a second event time to show up before trees is compared with 1.
        Until(() => Requests.Count == 2 && trees > 0);
        Frame(3);
        Assert.Equal((1, 9, "http://pictures/"), (trees, menus.GetMenuTypeByMenuId(3), GlobalNet.imageDomain));

        // The answer depends on the cursor: last_id 0 gives card "a" twice and the cursor 7,
        // another one gives an empty page and 9. The slice [..0] keeps the anonymous element type,
        // which both branches of the conditional must share.
        OnServer("page", p => (long)p["last_id"] == 0
            ? new { menu_id = 3, last_id = 7, list = new[] { new { card_id = "a" }, new { card_id = "a" } } }
            : new { menu_id = 3, last_id = 9, list = new[] { new { card_id = "b" } }[..0] });
        Messenger.Broadcast(MsgType.CommonAnimGetCategoryAssetListFromServer, 0L, (3, 1L));
        Until(() => menus.GetAssetItemData(3).lastId == 7);
        // The page held card "a" twice, and the repeated card_id is kept once.
        Assert.Single(menus.GetAssetItemData(3).assetList);
        Messenger.Broadcast(MsgType.CommonAnimGetCategoryAssetListFromServer, 7L, (3, 1L));
        // An empty page stores -1 as the cursor, although the server said 9. A request from -1 is
        // then not sent, so the total stays at four: two for the menu and two for pages.
        Until(() => menus.GetAssetItemData(3).lastId == -1);
        Messenger.Broadcast(MsgType.CommonAnimGetCategoryAssetListFromServer, -1L, (3, 1L));
        Frame(3);
        Assert.Equal(4, Requests.Count);

        bool hasFailed = false;
        Messenger.AddListener(MsgType.GetAssetListError, () => hasFailed = true);
        // A list that is a string can't be read as an array, and the failure has to surface as
        // GetAssetListError. Menu 4 has not been asked for before, so the ended menu 3 can't hold
        // the request back.
        OnServer("page", new { list = "unreadable" });
        Messenger.Broadcast(MsgType.CommonAnimGetCategoryAssetListFromServer, 0L, (4, 1L));
        Until(() => hasFailed);
    }

    [Theory]
    [InlineData("menu")]
    [InlineData("page")]
    [InlineData("single")]
    [InlineData("api/proxy/economy-go/asset/getechoasset")]
    public void What_the_server_cannot_tell_for_ten_seconds_is_there_afterwards(string path)
    {
        Allow("CommonAnim | Start", "LoadItemEffect");
        var menus = CommonAnimMod.Instance;
        menus.SetEnable(true);
        menus.SetCommonAnimCategoryListUrl("menu");
        menus.SetCommonAnimCategoryAssetListUrl("page");
        menus.SetCommonAnimCategoryOnlyAssetListUrl("single");
        // The listeners count for the three menu paths, while the callback of FetchEchoItemList
        // updates the same pair itself, which lets one assertion serve all four rows.
        int told = 0, came = 0;
        Messenger.AddListener(MsgType.GetAssetListError, () => told++);
        Messenger.AddListener(MsgType.CommonAnimCategoryListUpdate, () => came++);
        Messenger.AddListener<int>(MsgType.CommonAnimCategoryAssetListUpdate, _ => came++);
        InTrouble(path);
        // Of two questions only the second goes on.
        for (int i = 0; i < 2; i++)
            if (path == "menu")
                Messenger.Broadcast(MsgType.CommonAnimCategoryListFromServer);
            else if (path == "page")
                Messenger.Broadcast(MsgType.CommonAnimGetCategoryAssetListFromServer, 0L, (3, 1L));
            else if (path == "single")
                Messenger.Broadcast(MsgType.CommonAnimGetCategoryOnlyAssetListFromServer, new Dictionary<string, object>());
            else if (i == 0)
                NetManager.Instance.GlobalNet.FetchEchoItemList(new(), answer => (told, came) = answer.IsGood ? (told, came + 1) : (told + 1, came));
        Frame(300);
        // After 300 frames of trouble there is one report of failure, even where two questions
        // were asked, and no data.
        Assert.Equal((1, 0), (told, came));
        // One answer serves all four paths, so its entry carries both a menu_id and a card_id.
        // Nothing is asked again from here on: the data can arrive only through a later attempt by
        // the code itself.
        OnServer(path, new { menu_id = 3, list = new[] { new { menu_id = 3, card_id = "a" } } });
        Frame(300);
        Assert.Equal((1, 1), (told, came));
    }

    [Fact]
    public void A_present_is_asked_for_once_a_day_whatever_was_stored()
    {
        var net = NetManager.Instance.GlobalNet;
        OnServer("api/proxy/economy-go/asset/initplatpresent", new { });
        // CurrentTime must not hold the request back when it can't be read as a time. The first
        // call replaces it, and the second then finds a valid value and sends nothing, which
        // leaves one request.
        SharePreference.SaveString("CurrentTime", "not a time");
        net.InitPlatPresent();
        Until(() => SharePreference.GetString("CurrentTime") != "not a time");
        net.InitPlatPresent();
        Frame(3);
        Assert.Single(Requests);
    }

    [Fact]
    public void People_come_with_the_users_own_names_for_them()
    {
        OnServer("api/proxy/user/info/getusersdress", p =>
        {
            // The ids travel as one string joined by commas, in the order they were given.
            Assert.Equal("a,me", (string)p["user_id"]);
            return new { user_profile_list = new[] { new { user_info = new { user_id = "a", true_nickname = "Ann" } }, new { user_info = new { user_id = "me", true_nickname = "Mia" } } } };
        });
        Host.On("FriendService/getFriendInfo", p =>
        {
            // The friend service is asked about "a" only; the user's own id is left out.
            Assert.Equal("""["a"]""", Json.Write(p["userIds"]));
            return FakeHost.Success(new[] { new { friends_userid = "a", notename = "Annie" } });
        });
        List<AvatarInfo> people = null;
        NetManager.Instance.GlobalNet.FetchAvatarDetailInfos(["a", "me"]).AddCallback(list => people = list);
        // Waiting for the note name rather than for the list keeps the check valid whether it is
        // merged before or after the callback. It goes to notename_native, so the name itself
        // stays "Ann".
        Until(() => people?[0].assetInfo.user_info.notename_native == "Annie");
        Assert.Equal(["Ann", "Mia"], people.ConvertAll(p => p.name));
    }

    [Fact]
    public void A_gap_in_an_answer_about_friends_leaves_nobody_waiting()
    {
        // Both answers put a null entry ahead of the wanted one. It has to be skipped, because an
        // exception there would keep the callbacks below from being called.
        Host.On("FriendService/getFriendInfo", _ => FakeHost.Success(new object[] { null, new { friends_userid = "a", notename = "Annie" } }));
        OnServer("friends/friends/friends/showfriendsstatus", _ => new { data = new object[] { null, new { friends_userid = "a", friends_status = 100 } } });
        string name = null;
        // The nullable type tells a callback that never came from one that came with false.
        bool? stored = null;
        NetManager.Instance.FriendsNet.GetFriendInfoFromNative("a", friend => name = friend.notename);
        NetManager.Instance.FriendsNet.GetFriendAccountStateMsg("a", success => stored = success);
        Until(() => name == "Annie" && stored == true);
    }
}
