using System;
using System.Linq;
using HotUpdate.Application.NAModuleManage;

namespace HotUpdate.Tests.Chat;

public class ChatSceneTests : ChatTest
{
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

    [Fact]
    public void A_finger_game_that_nobody_accepts_is_given_up()
    {
        Open();
        Invite("ana", 1);
        Until(() => States.Count == 2, 3000);
        Assert.Equal([1, 2], States);
    }

    [Fact]
    public void A_finger_game_ends_when_its_result_was_acted_out()
    {
        Open();
        Invite("ana");
        Hear("QV:RockPaperScissorsResult", new { round_id = "another", my_result = 1, my_play = 1, peer_play = 3 });
        Hear("QV:RockPaperScissorsResult", new { round_id = "r1", my_result = 1, my_play = 1, peer_play = 3 });
        Run(12);
        Assert.Equal([1, 3, 4], States);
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

    [Fact]
    public void An_invitation_is_gone_when_the_chat_is_opened_again()
    {
        var page = Open();
        Hear("QV:RockPaperScissorsInvite", new { round_id = "r1", timeout = 60, timestamp = ServerTimeTool.GetServerTime() * 1000, inviter_uid = "ana", invitee_uid = "me" });
        var bubble = PrivateChatScene.Instance.fingerGuessBubble;
        Until(() => bubble.SceneObject.IsActive);
        page.OnPause();
        page.OnResume();
        Start();
        Until(() => PrivateChatMgr.Instance.IsInChatState, 1500);
        Assert.False(bubble.SceneObject.IsActive);
    }

    [Fact]
    public void Pushes_that_make_no_sense_change_nothing()
    {
        Open();
        Hear("QV:RockPaperScissorsInvite", new { round_id = "r1", timeout = long.MaxValue / 2, timestamp = 1, inviter_uid = "ana", invitee_uid = "me" });
        Hear("QV:UserStatusUpdate", new { EffectStackItems = new object[] { null } });
        Run(1);
        Assert.False(PrivateChatScene.Instance.fingerGuessBubble.SceneObject.IsActive);
        Assert.False(DataManager.IsInFrozenState());
    }

    [Fact]
    public void A_pose_that_could_not_be_loaded_can_be_tried_again()
    {
        Open();
        PackageFaults.Add("card_floor", 0, true);
        try
        {
            Do("card_floor");
            Run(2);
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

    [Fact]
    public void A_background_is_let_go_when_another_takes_its_place()
    {
        static int Users(string id) => AssetSystem.Locate(PathOf(id))?.Loaded.FirstOrDefault(a => a.Path == PathOf(id)).Users ?? 0;
        static string PathOf(string id) => AssetUtility.LoadAssetItemResourcePath(id, 0);
        Open();
        foreach (string id in new[] { "chatbg_meadow", "chatbg_snow" })
        {
            Hear("QV:VipChatBackgroundSet", new { assetId = id, background_color = "#FFFFFF", isDark = false });
            Until(() => Users(id) > 0);
            Run(1);
        }
        Assert.Equal((0, 1), (Users("chatbg_meadow"), Users("chatbg_snow")));
    }

    [Fact]
    public void A_picture_widened_for_both_stays_wide_while_the_camera_moves()
    {
        Open();
        Host.Call(Zone, "ChangePrivateChatCameraFov", new { cameraParam = new { cameraFovType = 1 } });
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
        Until(() => loads.All(l => l.IsDone));
        bool waved = false;
        player.ChangeAnim(AvatarAnimPlayer.AnimData.Endless("card_wave", "") with { IsBasic = false, LoopCount = 1 }, () => waved = true, false);
        Run(.3f);
        player.ChangeAnim(AvatarAnimPlayer.AnimData.Endless("card_akimbo", "") with { IsBasic = false }, null, false);
        Run(4);
        Assert.Equal(("card_akimbo", false), (player.CurrentAnimAssetId, waved));
    }
}
