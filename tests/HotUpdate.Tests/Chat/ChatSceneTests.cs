using System;
using System.Collections.Generic;
using System.Linq;
using Boot.Tests;
using HotUpdate.Application.NAModuleManage;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Chat;

/// <summary>The chat's scene as the phone app opens it, with both avatars.</summary>
public class ChatSceneTests : AvatarTest
{
    const string Records = "api/proxy/user/info/getusersdress", Zone = "InteractiveZoneService";

    readonly List<int> states = [];

    public ChatSceneTests()
    {
        new SceneObject("features").Add<Features>();
        NativeIMManager.Instance.Init();
        DataManager.Instance.Init();
        DataManager.SetMe("me");
        PrivateChatMgr.Initialize();
        Host.On("UnityImService/unityGetHistoryMessages", new JArray());
        Host.On("SceneUiUpdateService/moraState", p =>
        {
            states.Add((int)p["state"]);
            return FakeHost.Success(null);
        });
        OnServer(Records, p => new { user_profile_list = ((string)p["user_id"]).Split(',').Select(Record) });
    }

    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.PrivateChatWorld.DoUpdate(Time.Delta);
        }

        void LateUpdate() => AppEntry.LateUpdate();
    }

    static object Record(string id) => new { user_info = new { user_id = id }, equipments = Looks[id == "me" ? 0 : 1] };

    static ChatActionCtrlMgr Actions => ChatActionCtrlMgr.Instance;

    static PrivateChatViewMgr Views => PrivateChatViewMgr.Instance;

    void Open()
    {
        var page = new PrivateChatModuleEntry("PrivateChatScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Start();
        Until(() => PrivateChatMgr.Instance.IsInChatState, 1500);
    }

    void Start()
    {
        Host.Call(Zone, "StartPrivateChat", new
        {
            privateChatId = "ana", chatFriend = new { userId = "ana", accountState = 0 }, cameraParam = new { cameraFovType = 0 },
            chatBackGround = new { bgId = "", isDark = false, bgPath = "", bgOwnerId = "", VipURL = "" },
        });
        Host.Call(Zone, "PlayPrivateChatEvent", new JArray());
    }

    void Hear(string kind, object content, string sender = "ana", string chat = "ana") => Host.Call("UnityIM", "AllType", new
    {
        objectName = kind, conversationType = "private", targetId = chat, senderUserId = sender, sentStatus = "SENT", content = Json.Write(content),
    });

    void Do(string asset, string sender = "ana", string chat = "ana") => Hear("QV:ActiveAction", new { assetId = asset, itemId = asset, count = 1 }, sender, chat);

    static void Run(float seconds)
    {
        for (; seconds > 0; seconds -= .05f)
        {
            Loop.Frame(.05f);
            System.Threading.Thread.Sleep(4);
        }
    }

    [Fact]
    public void A_friend_without_a_record_comes_in_the_default_outfit()
    {
        int asked = 0;
        OnServer(Records, p =>
        {
            asked += (string)p["user_id"] == "ana" ? 1 : 0;
            return new { user_profile_list = (string)p["user_id"] == "ana" ? [] : new[] { Record("me") } };
        });
        Open();
        Assert.Equal(11, asked);
        Assert.True(Views.friendAvatarView.Avatar.IsSkinComplete());
    }

    [Fact]
    public void The_friend_s_avatar_ends_in_the_last_of_three_quick_poses()
    {
        Open();
        foreach (string pose in new[] { "card_floor", "card_lie", "card_floor" })
            Do(pose);
        Run(4);
        Assert.Equal("card_floor", Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
    }

    [Theory]
    [InlineData("zoe", "zoe")]
    [InlineData("zoe", "ana")]
    public void What_others_do_elsewhere_changes_nothing_here(string sender, string chat)
    {
        Open();
        string before = Views.friendAvatarView.GetOnePlayingSingleAnimAssetId();
        Do("card_floor", sender, chat);
        Run(2);
        Assert.Equal(before, Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
        Do("card_floor");
        Run(3);
        Assert.Equal("card_floor", Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
    }

    void Invite(long timeout) => Hear("QV:RockPaperScissorsInvite", new { round_id = "r1", timeout, timestamp = ServerTimeTool.GetServerTime() * 1000, inviter_uid = "me", invitee_uid = "ana" });

    [Fact]
    public void A_finger_game_that_nobody_accepts_is_given_up()
    {
        Open();
        Invite(timeout: 1);
        Until(() => states.Count == 2, 3000);
        Assert.Equal([1, 2], states);
    }

    [Fact]
    public void A_finger_game_ends_when_its_result_was_acted_out()
    {
        Open();
        Invite(timeout: 60);
        Hear("QV:RockPaperScissorsResult", new { round_id = "another", my_result = 1, my_play = 1, peer_play = 3 });
        Hear("QV:RockPaperScissorsResult", new { round_id = "r1", my_result = 1, my_play = 1, peer_play = 3 });
        Run(12);
        Assert.Equal([1, 3, 4], states);
    }

    [Fact]
    public void A_chat_left_while_it_loads_leaves_no_avatar()
    {
        var page = new PrivateChatModuleEntry("PrivateChatScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Start();
        Until(() => Requests.Contains(Records));
        page.OnPause();
        page.OnExit();
        Run(3);
        Assert.Null(SceneObject.Find("PrivateChatScene"));
        Assert.All(Views.friendAvatarView is { } view ? [view.Avatar] : Array.Empty<ET_Avatar>(), Assert.Null);
    }
}
