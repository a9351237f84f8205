using System;
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.NAModuleManage;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Chat;

/// <summary>The chat's scene as the phone app opens it, with both avatars.</summary>
public class ChatSceneTests : AvatarTest
{
    const string Records = "api/proxy/user/info/getusersdress", Zone = "InteractiveZoneService";

    readonly List<JToken> states = [];

    public ChatSceneTests()
    {
        new SceneObject("features").Add<Features>();
        NativeIMManager.Instance.Init();
        DataManager.SetMe("me");
        PrivateChatMgr.Initialize();
        Host.On("UnityImService/unityGetHistoryMessages", new JArray());
        Host.On("NAEventBus/moraState", p =>
        {
            states.Add(p);
            return null;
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
        Host.Call(Zone, "StartPrivateChat", new
        {
            privateChatId = "ana", chatFriend = new { userId = "ana", accountState = 0 }, cameraParam = new { cameraFovType = 0 },
            chatBackGround = new { bgId = "", isDark = false, bgPath = "", bgOwnerId = "", VipURL = "" },
        });
        Host.Call(Zone, "PlayPrivateChatEvent", new JArray());
        try { Until(() => PrivateChatMgr.Instance.IsInChatState, 1500); }
        catch (TimeoutException) { throw new Exception($"{PrivateChatMgr.Instance.PrivateChatStateMachine?.CurrentStateType} {Views.MyMachine?.CurrentStateType} {Views.FriendMachine?.CurrentStateType} {DataManager.Instance.PrivateChatModel.IsFinish} {DataManager.GetMyUid()} scene {ChatCameraMgr.Ins != null} | {string.Join(",", Host.Told.TakeLast(12))} | {string.Join(",", Requests.TakeLast(5))} | {Json.Write(Host.Replies)}"); }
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
        if (Views.friendAvatarView.GetOnePlayingSingleAnimAssetId() != "card_floor") throw new Exception(string.Join("\n", Errors) + Json.Write(Host.Replies) + string.Join(",", Host.Told.TakeLast(9)));
        Assert.Equal("card_floor", Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
    }
}
