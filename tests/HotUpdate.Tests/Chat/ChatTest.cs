/*
 * Prepares a chat between "me" and the friend "ana" on a faked phone app and server, and gives
 * derived tests the means to act in it. The constructor starts the managers and registers default
 * answers, which a test may replace before it opens the page. Open then goes through OnEnter,
 * OnResume and Start and returns when the chat is ready. After that Hear, Do and Invite bring
 * pushes, Use taps an action, and Run lets time pass, during which Features passes each frame on
 * to the app and the chat world.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Boot.Tests;
using HotUpdate.Application.NAModuleManage;
using HotUpdate.Tests.Avatar;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Chat;

/// <summary>The chat's scene as the phone app opens it, with both avatars.</summary>
public abstract class ChatTest : AvatarTest
{
    protected const string Records = "api/proxy/user/info/getusersdress", Zone = "InteractiveZoneService";

    /// <summary>What the phone app heard of the finger game.</summary>
    protected readonly List<int> States = [];

    /// <summary>When it was to show that an action loads, and when no more.</summary>
    protected readonly List<bool> Loading = [];

    protected ChatTest()
    {
        new SceneObject("features").Add<Features>();
        NativeIMManager.Instance.Init();
        DataManager.Instance.Init();
        DataManager.SetMe("me");
        // Nobody has signed in.
        Allow("GetAvatarInfo is Null");
        PrivateChatMgr.Initialize();
        // An empty history means that nobody has an earlier pose; tests about former poses
        // register their own answer before Open.
        Host.On("UnityImService/unityGetHistoryMessages", new JArray());
        Host.On("SceneUiUpdateService/moraState", p =>
        {
            States.Add((int)p["state"]);
            return FakeHost.Success(null);
        });
        Host.On("SceneUiUpdateService/updateLoadingStatus", p =>
        {
            Loading.Add((bool)p["isShow"]);
            return FakeHost.Success(null);
        });
        // One request may ask for several users with their ids joined by commas, and each id gets
        // a record of its own.
        OnServer(Records, p => new { user_profile_list = ((string)p["user_id"]).Split(',').Select(Record) });
    }

    /// <summary>
    /// Without this behaviour Loop.Frame would not reach the app or the chat world, and waiting for
    /// the chat to open would be in vain.
    /// </summary>
    sealed class Features : Behaviour
    {
        void Update()
        {
            AppEntry.Update(Time.Delta);
            Game.PrivateChatWorld.DoUpdate(Time.Delta);
        }

        void LateUpdate() => AppEntry.LateUpdate();
    }

    /// <summary>
    /// The user wears Looks[0] and anyone else Looks[1], so the two avatars can be told apart by
    /// their parts.
    /// </summary>
    protected static object Record(string id) => new { user_info = new { user_id = id }, user_asset = Looks[id == "me" ? 0 : 1] };

    protected static ChatActionCtrlMgr Actions => ChatActionCtrlMgr.Instance;

    protected static PrivateChatViewMgr Views => PrivateChatViewMgr.Instance;

    /// <summary>
    /// Takes the missed messages as the text of a JSON array and returns the page, which a test
    /// needs in order to pause, resume or leave it.
    /// </summary>
    protected PrivateChatModuleEntry Open(string unread = "[]")
    {
        var page = new PrivateChatModuleEntry("PrivateChatScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Start(unread);
        Until(() => PrivateChatMgr.Instance.IsInChatState, 1500);
        return page;
    }

    protected void Start(string unread = "[]")
    {
        Host.Call(Zone, "StartPrivateChat", new
        {
            privateChatId = "ana", chatFriend = new { userId = "ana", accountState = 0 }, cameraParam = new { cameraFovType = 0 },
            chatBackGround = new { bgId = "", isDark = false, bgPath = "", bgOwnerId = "", VipURL = "" },
        });
        // The missed messages follow the start message in a separate call, which is made even if
        // the list is empty.
        Host.Call(Zone, "PlayPrivateChatEvent", JArray.Parse(unread));
    }

    /// <summary>
    /// The content is serialized by itself and travels as a string inside the push, so the receiver
    /// has to parse twice.
    /// </summary>
    protected void Hear(string kind, object content, string sender = "ana", string chat = "ana") => Host.Call("UnityIM", "AllType", new
    {
        objectName = kind, conversationType = "private", targetId = chat, senderUserId = sender, sentStatus = "SENT", content = Json.Write(content),
    });

    protected void Do(string asset, string sender = "ana", string chat = "ana") => Hear("QV:ActiveAction", new { assetId = asset, itemId = asset, count = 1 }, sender, chat);

    /// <summary>The user taps an action.</summary>
    protected void Use(string asset) =>
        Host.Call(Zone, "ChatUseAsset", new { push_msg_key = asset, actionCount = 1, item_list = new[] { new { content_list = new[] { new { id = asset } } } } });

    /// <summary>
    /// The user is the inviter here. The server time is multiplied by 1000 for the timestamp,
    /// whereas the timeout is passed on as it is.
    /// </summary>
    protected void Invite(string friend, long timeout = 60) =>
        Hear("QV:RockPaperScissorsInvite", new { round_id = "r1", timeout, timestamp = ServerTimeTool.GetServerTime() * 1000, inviter_uid = "me", invitee_uid = friend });

    protected static void Run(float seconds)
    {
        // Splits the time into frames of .05 simulated seconds, each followed by 4 real
        // milliseconds in which work on other threads can go on. Run(1) is about 20 frames and at
        // least some 80 real milliseconds.
        for (; seconds > 0; seconds -= .05f)
        {
            Loop.Frame(.05f);
            System.Threading.Thread.Sleep(4);
        }
    }
}
