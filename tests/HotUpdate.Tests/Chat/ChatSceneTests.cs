/*
 * Takes the chat scene from opening to leaving, using the calls and pushes of a faked phone app,
 * and judges it by the avatar views, the scene and the States and Loading lists. Most tests begin
 * with Open and so with a chat that is ready. Those about the loading phase create the page
 * themselves, call OnEnter, OnResume and Start in that order, and wait for the record request or a
 * download before they interfere. Faults in PackageFaults are cleared in finally blocks, so that a
 * failed assertion does not leave them behind.
 */
using System;
using System.Linq;
using Boot.Tests;
using HotUpdate.Application.NAModuleManage;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Chat;

public class ChatSceneTests : ChatTest
{
    [Fact]
    public void A_friend_without_a_record_comes_in_the_default_outfit_until_there_is_one()
    {
        Expect("infoMy is null. uid is ana");
        int asked = 0;
        OnServer(Records, p =>
        {
            asked += (string)p["user_id"] == "ana" ? 1 : 0;
            return new { user_profile_list = (string)p["user_id"] == "ana" ? [] : new[] { Record("me") } };
        });
        Open();
        // Eleven requests for ana have gone out by the time the chat is open: a missing record
        // delays the opening but does not prevent it.
        Assert.Equal(11, asked);
        var avatar = Views.friendAvatarView.Avatar;
        Assert.True(avatar.IsSkinComplete());
        string[] before = [.. avatar.GetAllPartIds()];
        OnServer(Records, _ => new { user_profile_list = new[] { Record("ana") } });
        // The part ids are compared as sets, so a mere change of order does not pass for new
        // clothes, and the new outfit must also be complete in the same check.
        Until(() => avatar.IsSkinComplete() && !avatar.GetAllPartIds().ToHashSet().SetEquals(before), 10);
    }

    [Fact]
    public void The_friend_s_avatar_ends_in_the_last_of_three_quick_poses()
    {
        Open();
        // No frame runs between the three pushes. The last pose equals the first, so ending in
        // card_lie would mean that the third push was dropped as a repeat.
        foreach (string pose in new[] { "card_floor", "card_lie", "card_floor" })
            Do(pose);
        Run(4);
        Assert.Equal("card_floor", Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
    }

    /// <summary>
    /// The first case is a stranger in another chat, the second a stranger who writes into ana's
    /// chat. The same pose sent by ana at the end shows that the chat does react to card_floor.
    /// </summary>
    [Theory]
    [InlineData("zoe", "zoe")]
    [InlineData("zoe", "ana")]
    public void What_others_do_elsewhere_changes_nothing_here(string sender, string chat)
    {
        Allow("zoe not valid!");
        Open();
        string before = Views.friendAvatarView.GetOnePlayingSingleAnimAssetId();
        Do("card_floor", sender, chat);
        Run(2);
        Assert.Equal(before, Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
        Do("card_floor");
        Run(3);
        Assert.Equal("card_floor", Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
    }

    [Fact]
    public void A_finger_game_that_nobody_accepts_is_given_up()
    {
        Open();
        // The short timeout of 1 replaces the default of 60, and no answer is sent. State 1 is
        // reported for the invitation and 2 once it is given up.
        Invite("ana", 1);
        Until(() => States.Count == 2, 3000);
        Assert.Equal([1, 2], States);
    }

    [Fact]
    public void A_finger_game_ends_when_its_result_was_acted_out()
    {
        Open();
        Invite("ana");
        var model = Views.friendAvatarView.Avatar.GetModelObj().Transform;
        // The model is squashed shortly after the invitation. About .4 seconds later the height
        // must be exactly 1 again, so the effect has to restore the scale and not just come near
        // it.
        Run(.15f);
        Assert.True(model.LocalScale.Y < 1);
        Run(.4f);
        Assert.Equal(1, model.LocalScale.Y);
        // Invite uses round r1. The result for another round comes first and must not end the
        // game; the second one does.
        Hear("QV:RockPaperScissorsResult", new { round_id = "another", my_result = 1, my_play = 1, peer_play = 3 });
        Hear("QV:RockPaperScissorsResult", new { round_id = "r1", my_result = 1, my_play = 1, peer_play = 3 });
        var hands = PrivateChatScene.Instance.fingerGuessHands;
        Run(1);
        Assert.True(hands.SceneObject.IsActive);
        // The expected sprites tie play 1 to rock and play 3 to scissors, with the user's own hand
        // first.
        Assert.Equal(("rock", "scissors"), (hands.myHand.Sprite.Name, hands.friendsHand.Sprite.Name));
        Run(11);
        Assert.Equal([1, 3, 4], States);
        Assert.False(hands.SceneObject.IsActive);
    }

    [Fact]
    public void A_finger_game_that_was_over_before_the_chat_had_begun_stays_over()
    {
        var page = new PrivateChatModuleEntry("PrivateChatScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Start();
        // The record request marks a moment at which the chat is still loading, so the invitation
        // and its result both arrive before IsInChatState.
        Until(() => Requests.Contains(Records));
        Invite("ana");
        // While the chat loads, the invitation is parked in PendingInviteData. The result must
        // wait until it is there, otherwise the test would not cover a parked game that is already
        // over.
        Until(() => PrivateChatMgr.Instance.PendingInviteData != null);
        Hear("QV:RockPaperScissorsResult", new { round_id = "r1", my_result = 1, my_play = 1, peer_play = 3 });
        Until(() => PrivateChatMgr.Instance.IsInChatState, 1500);
        Run(1);
        Assert.Empty(States);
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
        // The view may be gone or still exist. If it is gone the array is empty and the check
        // passes; if it exists, its Avatar must be null.
        Assert.All(Views.friendAvatarView is { } view ? [view.Avatar] : Array.Empty<ET_Avatar>(), Assert.Null);
    }

    /// <summary>While the friend's avatar comes on stage, which begins with how it stands.</summary>
    [Theory, InlineData("QV:QuickGreeting", "241122033854101100006410"), InlineData("QV:ActiveAction", "card_floor")]
    public void What_a_friend_does_while_the_chat_opens_keeps_nobody_off_the_stage(string kind, string asset)
    {
        // Delays the idle pose by a tenth of a second, which leaves a stretch in which
        // FriendPoseLoader is downloading and the push can hit it.
        PackageFaults.Add(ChatConf.TypeTable["Idle"], .1f, false);
        try
        {
            var page = new PrivateChatModuleEntry("PrivateChatScene", "{}", "1");
            page.OnEnter();
            page.OnResume();
            Start();
            Until(() => ChatResLoaderMgr.Instance.FriendPoseLoader.IsDownloading, 1500);
            Hear(kind, new { greet_type = 1, assetId = asset, itemId = asset, count = 1 });
            // Gives the opening eight seconds of game time at most, so that a chat which hangs
            // ends in the assertion below.
            for (double begun = Time.Now; !PrivateChatMgr.Instance.IsInChatState && Time.Now - begun < 8;)
                Run(.05f);
            Assert.True(PrivateChatMgr.Instance.IsInChatState);
            Until(() => Actions.GetPlayingInfo(asset, Views.friendAvatarView) != null, 100);
        }
        finally
        {
            PackageFaults.Clear();
        }
    }

    [Fact]
    public void A_greeting_that_comes_before_the_avatars_is_acted_out_all_the_same()
    {
        var page = new PrivateChatModuleEntry("PrivateChatScene", "{}", "1");
        page.OnEnter();
        page.OnResume();
        Start();
        Until(() => Requests.Contains(Records));
        Hear("QV:QuickGreeting", new { greet_type = 1 });
        // The greeting was sent before the friend's view had to exist, hence the null check; greet
        // type 1 leads to the animation named here.
        Until(() => Views.friendAvatarView?.IsPlayingTarget("241122033854101100006410") == true, 1500);
    }

    [Fact]
    public void An_invitation_is_gone_when_the_chat_is_opened_again()
    {
        var page = Open();
        // Here ana is the inviter, the reverse of what Invite sends, because the bubble is shown
        // to the one who is invited.
        Hear("QV:RockPaperScissorsInvite", new { round_id = "r1", timeout = 60, timestamp = ServerTimeTool.GetServerTime() * 1000, inviter_uid = "ana", invitee_uid = "me" });
        var bubble = PrivateChatScene.Instance.fingerGuessBubble;
        Until(() => bubble.SceneObject.IsActive);
        page.OnPause();
        page.OnResume();
        // Resuming alone does not start the chat in these tests; as on first opening, the phone
        // app sends its start message again.
        Start();
        Until(() => PrivateChatMgr.Instance.IsInChatState, 1500);
        Assert.False(bubble.SceneObject.IsActive);
    }

    [Fact]
    public void Pushes_that_make_no_sense_change_nothing()
    {
        Open();
        // The timeout fits a long, but multiplying it by 1000 would overflow, and the timestamp of
        // 1 lies far in the past. Neither may bring up the bubble.
        Hear("QV:RockPaperScissorsInvite", new { round_id = "r1", timeout = long.MaxValue / 2, timestamp = 1, inviter_uid = "ana", invitee_uid = "me" });
        // The list holds a null entry, which must not leave the user in the frozen state.
        Hear("QV:UserStatusUpdate", new { EffectStackItems = new object[] { null } });
        Run(1);
        Assert.False(PrivateChatScene.Instance.fingerGuessBubble.SceneObject.IsActive);
        Assert.False(DataManager.IsInFrozenState());
    }

    [Fact]
    public void A_pose_that_could_not_be_loaded_can_be_tried_again()
    {
        Expect("card_floor.prefab handle IS NULL");
        Open();
        // With true as its last argument the fault makes loading fail, so the friend must not end
        // up in card_floor until the fault is cleared.
        PackageFaults.Add("card_floor", 0, true);
        try
        {
            Do("card_floor");
            Run(4);
            Assert.NotEqual("card_floor", Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
        }
        finally
        {
            PackageFaults.Clear();
        }
        Do("card_floor");
        Run(3);
        Assert.Equal("card_floor", Views.friendAvatarView.GetOnePlayingSingleAnimAssetId());
    }

    /// <summary>With a file that is missing, for one avatar and for both.</summary>
    [Theory, InlineData("card_wave"), InlineData("together_hug")]
    public void An_action_that_can_t_be_had_is_told_once_and_holds_nothing_up(string asset)
    {
        Expect($"{asset}.prefab handle IS NULL");
        Open();
        PackageFaults.Add(asset, 0, true);
        try
        {
            Use(asset);
            // It is tried a few times.
            Run(4);
            Use("card_clap");
            Run(1);
            Assert.True(Views.myAvatarView.IsPlayingTarget("card_clap"));
            // Each true needs its false: the first pair belongs to the action that fails, the
            // second to card_clap. A failure without its false would leave the loading sign on the
            // screen.
            Assert.Equal([true, false, true, false], Loading);
        }
        finally
        {
            PackageFaults.Clear();
        }
        Use(asset);
        Run(1.5f);
        // A hug is run by the controller for joint actions and not by the user's own view, so the
        // two cases are looked up in different places.
        Assert.True(asset == "card_wave" ? Views.myAvatarView.IsPlayingTarget(asset) : Actions.TogetherWithoutItemCtrl.IsRunning);
    }

    [Theory, InlineData("card_wave"), InlineData("card_floor")]
    public void A_second_tap_calls_off_what_still_loads(string asset)
    {
        Open();
        // The asset takes .6 seconds to load and the second tap comes after .2, so it meets a load
        // in progress. The two seconds that follow outlast the delay and would reveal an action
        // that starts late.
        PackageFaults.Add(asset, .6f, false);
        try
        {
            Use(asset);
            Run(.2f);
            Use(asset);
            Run(2);
        }
        finally
        {
            PackageFaults.Clear();
        }
        Assert.False(Views.myAvatarView.IsPlayingTarget(asset));
        Assert.Equal([true, false], Loading);
        // The remembered base pose is checked too: a pose that was called off must not be kept as
        // the one the user returns to.
        Assert.NotEqual(asset, ChatAnimationDataCenter.Instance.GetCachedBaseOrCreate("me", false).AssetId);
    }

    [Fact]
    public void A_hug_goes_on_while_the_friend_begins_to_write()
    {
        Open();
        Use("together_hug");
        Until(() => Actions.TogetherWithoutItemCtrl.IsRunning);
        // The friend's typing starts an animation of its own in other situations; here it must not
        // break off the joint action.
        Host.Call(Zone, "ChatInputStateChange", new { actionType = "QV:TxtMsg" });
        Run(1);
        Assert.True(Actions.TogetherWithoutItemCtrl.IsRunning);
    }

    [Fact]
    public void A_friend_s_new_clothes_show_with_the_next_sign_of_life()
    {
        Open();
        var avatar = Views.friendAvatarView.Avatar;
        // Makes a sorted copy, so that the later comparison neither depends on the order of the
        // parts nor reads the same list twice.
        string[] Worn() => [.. avatar.GetAllPartIds().Order()];
        var before = Worn();
        // From now on ana's record carries Looks[4] in place of the Looks[1] she opened with. The
        // avatar is compared only after the status push.
        OnServer(Records, p => new { user_profile_list = new[] { new { user_info = new { user_id = "ana" }, user_asset = Looks[4] } } });
        Run(6);
        Hear("QV:ConversationStatus", "");
        Run(2);
        Assert.NotEqual(before, Worn());
        Assert.True(avatar.IsSkinComplete());
    }

    [Fact]
    public void The_default_background_makes_way_for_the_one_before_it()
    {
        Open();
        // A missing object and an inactive one both count as not shown.
        bool IsMeadow() => SceneObject.Find("BgObj") is { } shown && shown.IsActive;
        // The empty id selects the default background. Going back to the meadow afterwards shows
        // that the default does not stay in front of it.
        foreach (string id in new[] { "chatbg_meadow", "", "chatbg_meadow" })
        {
            PrivateChatMgr.Instance.ChatBackground.UseChatBg(id, false);
            Until(() => IsMeadow() == (id != ""));
        }
    }

    [Fact]
    public void Who_sat_sits_again_though_later_messages_make_no_sense()
    {
        Expect("unityGetHistoryMessages leaves out");
        string standing = Json.Write(new { ana = new { SitAssetId = "card_floor" } });
        // The two later messages carry no standing, and the count of 1e300 fits no integer type.
        // The pose must therefore come from the earliest message, whose allAnimInfo says that ana
        // sits.
        Host.On("UnityImService/unityGetHistoryMessages", p => FakeHost.Success((string)p["objectNames"]![0] != "QV:ActiveAction" ? new JArray() : JArray.FromObject(new object[]
        {
            new { objectName = "QV:ActiveAction", content = new { assetId = "x", count = 1e300 }, receivedTime = 3 },
            new { objectName = "QV:ActiveAction", content = new { assetId = "x", count = 1 }, receivedTime = 2 },
            new { objectName = "QV:ActiveAction", content = new { assetId = "card_floor", count = 1, allAnimInfo = standing }, receivedTime = 1 },
        })));
        Open();
        Run(2);
        Assert.True(Views.friendAvatarView.IsPlayingTarget("card_floor"));
    }

    [Fact]
    public void A_last_greeting_that_makes_no_sense_is_told_once()
    {
        Expect("[PlayEchoAnim]");
        // The data is a lone opening brace, so it can't be parsed. The error must be logged once,
        // not again with each frame or attempt.
        Host.On("UnityImService/unityGetHistoryMessages", p => FakeHost.Success((string)p["objectNames"]![0] != "QV:EchoGreeting" ? new JArray() : JArray.FromObject(new object[]
        {
            new { objectName = "QV:EchoGreeting", content = new { messageName = "QV:EchoGreeting", uid = "ana", data = "{" }, receivedTime = 1 },
        })));
        Open();
        Assert.Single(Errors, e => e.Contains("[PlayEchoAnim]"));
    }

    [Fact]
    public void A_background_is_let_go_when_another_takes_its_place()
    {
        // Yields 0 as long as the path can't be located, so Until can ask before anything is
        // loaded.
        static int Users(string id) => AssetSystem.Locate(PathOf(id))?.Loaded.FirstOrDefault(a => a.Path == PathOf(id)).Users ?? 0;
        static string PathOf(string id) => AssetUtility.LoadAssetItemResourcePath(id, 0);
        Open();
        foreach (string id in new[] { "chatbg_meadow", "chatbg_snow" })
        {
            Hear("QV:VipChatBackgroundSet", new { assetId = id, background_color = "#FFFFFF", isDark = false });
            Until(() => Users(id) > 0);
        }
        // Letting go of the meadow may take further frames after the snow is in use, so it is
        // waited for; the snow must then have exactly one user.
        Until(() => Users("chatbg_meadow") == 0);
        Assert.Equal(1, Users("chatbg_snow"));
    }

    [Fact]
    public void A_picture_widened_for_both_stays_wide_while_the_camera_moves()
    {
        Open();
        Host.Call(Zone, "ChangePrivateChatCameraFov", new { cameraParam = new { cameraFovType = 1 } });
        // The camera has begun its move when the size is set to 7. If the move still wrote the
        // size, a second later the value would be a different one.
        Run(.1f);
        ChatCameraMgr.Ins.SetSize(7);
        Run(1);
        Assert.Equal(7, ChatCameraMgr.Ins.controlCamera.OrthographicSize);
    }

    [Fact]
    public void The_end_of_one_animation_leaves_the_next_alone()
    {
        var avatar = Dressed(Looks[0]);
        var player = new AvatarAnimPlayer(avatar);
        var loads = new[] { "card_wave", "card_akimbo" }.Select(asset => new AvatarAnimLoader(player, avatar, asset)).ToList();
        // Both animations must be loaded before the first change, so that no loading time shifts
        // the moments at which they follow each other.
        Until(() => loads.All(l => l.IsDone));
        bool waved = false;
        player.ChangeAnim(AvatarAnimPlayer.AnimData.Endless("card_wave", "") with { IsBasic = false, LoopCount = 1 }, () => waved = true, false);
        Run(.3f);
        // The wave would play once and then report its end, but it is replaced after .3 seconds.
        // Four seconds later its callback must not have run, and card_akimbo must still be
        // current.
        player.ChangeAnim(AvatarAnimPlayer.AnimData.Endless("card_akimbo", "") with { IsBasic = false }, null, false);
        Run(4);
        Assert.Equal(("card_akimbo", false), (player.CurrentAnimAssetId, waved));
    }
}
