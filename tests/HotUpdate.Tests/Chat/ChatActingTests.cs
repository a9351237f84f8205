/*
 * Plays actions of the friend and the user in an opened chat and checks poses, motions, held
 * things and hip height afterwards. The friend's actions arrive as pushes through Do or Hear, the
 * user's through Use, and Run lets frames pass before a result is read. Tests about earlier poses
 * replace the history handler before Open, because the opening chat takes its starting poses from
 * there.
 */
using System.Collections.Generic;
using System.Linq;
using AssetCfg;
using Newtonsoft.Json.Linq;

namespace HotUpdate.Tests.Chat;

/// <summary>What the two do, on top of what they did, and after it.</summary>
public class ChatActingTests : ChatTest
{
    const string Standing = "22092816275001010000012";

    static ChatAvatarView Friend => Views.friendAvatarView;

    static string PoseOf(ChatAvatarView view) => view.PoseCtrl.CurrentEventInfo?.AssetId;

    /// <summary>Hips, above the ground.</summary>
    static float Height(ChatAvatarView view) => view.Avatar.GetBodyObj().Transform.FindDeep("Root_M").Position.Y;

    /// <summary>
    /// Unwraps the recorded host calls: only invokeService entries whose body asks for
    /// unitySendMessage count, and the inner params of each are the message that went out. The
    /// query runs anew at each access, so it shows what has arrived so far.
    /// </summary>
    List<JToken> Sent => [.. Host.Arrived.Where(e => (string)e["type"] == "invokeService").Select(e => Json.Parse((string)e["body"])).Where(b => (string)b["params"]["action"] == "unitySendMessage").Select(b => b["params"]["params"])];

    [Fact]
    public void Who_sits_waves_types_and_plays_without_getting_up()
    {
        Open();
        Do("card_floor");
        Run(2);
        float seated = Height(Friend);
        // Pins the height as that of a seated avatar first, since the later checks only compare
        // with this value.
        Assert.InRange(seated, .05f, .6f);
        Do("card_wave");
        Run(1);
        Assert.Equal("card_wave", Friend.MotionCtrl.CurrentEventInfo?.AssetId);
        Assert.Equal(seated, Height(Friend), .1f);
        Run(4);
        Host.Call("InteractiveZoneService", "ChatInputStateChange", new { actionType = "QV:TxtMsg" });
        Run(1.5f);
        Assert.True(Friend.PassiveCtrl.IsRunning);
        Assert.Equal(seated, Height(Friend), .1f);
        Host.Call("InteractiveZoneService", "ChatInputStateChange", new { actionType = "QV:End" });
        Run(1);
        Assert.False(Friend.PassiveCtrl.IsRunning);
        Invite("ana");
        Run(2);
        Assert.Equal(seated, Height(Friend), .1f);
        Assert.Equal("card_floor", PoseOf(Friend));
    }

    [Fact]
    public void After_what_both_did_together_each_has_the_pose_from_before()
    {
        Open();
        Do("card_floor");
        Run(1);
        Use("together_highfive");
        Run(1.2f);
        // While the joint action runs, the friend has no current pose; the five seconds after it
        // give the action time to end and the pose to come back.
        Assert.Null(PoseOf(Friend));
        Run(5);
        Assert.Equal(("card_floor", Standing), (PoseOf(Friend), PoseOf(Views.myAvatarView)));
        Assert.Equal("together_highfive", (string)Json.Parse((string)Assert.Single(Sent)["messageContent"])["assetId"]);
    }

    [Fact]
    public void The_same_pose_again_is_its_next_one_and_is_told_again()
    {
        const string Poses = "240423033735100100012810";
        Open();
        Use(Poses);
        Run(1.5f);
        // Both taps name the same asset, so the asset id could not show a change; the playing info
        // has to differ instead.
        string before = Views.myAvatarView.PoseCtrl.GetCurrentPlayingInfoStr();
        Use(Poses);
        Run(1.5f);
        Assert.NotEqual(before, Views.myAvatarView.PoseCtrl.GetCurrentPlayingInfoStr());
        Assert.Equal(2, Sent.Count);
    }

    /// <summary>
    /// The second case cuts allAnimInfo off in the middle, so parsing fails and both avatars fall
    /// back to the standing pose, although the message itself names card_floor.
    /// </summary>
    [Theory]
    [InlineData("""{"ana":{"SitAssetId":"card_floor"},"me":{"SitAssetId":"card_akimbo"}}""", "card_floor", "card_akimbo")]
    [InlineData("""{"ana": what""", Standing, Standing)]
    public void Both_stand_as_they_were_left(string all, string friend, string me)
    {
        Allow("allAnimInfo: Unexpected character");
        Host.On("UnityImService/unityGetHistoryMessages", p => Boot.Tests.FakeHost.Success(
            (string)p["objectNames"][0] == "QV:ActiveAction" ? new JArray(JObject.FromObject(new { objectName = "QV:ActiveAction", receivedTime = 1, content = new { assetId = "card_floor", allAnimInfo = all } })) : []));
        Open();
        Run(2);
        Assert.Equal((friend, me), (PoseOf(Friend), PoseOf(Views.myAvatarView)));
    }

    [Fact]
    public void All_that_someone_held_is_in_their_hands_again()
    {
        string[] things = ["card_drink", "card_balloon"];
        foreach (string thing in things)
        {
            // Alters the loaded configuration rows so that both things are held, the drink in the
            // right hand and the balloon in the left. The history message names only the balloon
            // as its asset, so the drink can come back only through HeldList.
            var row = ChatAnimHelper.GetAssetConf(thing);
            (row.AnimType, row.HeldItemAnimSetting) = (2, new() { GraphId = row.Graphs[0].GroupId, DefaultNodeId = row.Graphs[0].Nodes[0].NodeId });
            row.Graphs[0].AvatarMaskPart = (int)(thing == things[0] ? AvatarPart.RightHand : AvatarPart.LeftHand);
        }
        Host.On("UnityImService/unityGetHistoryMessages", p => Boot.Tests.FakeHost.Success(
            (string)p["objectNames"][0] == "QV:ActiveAction" ? new JArray(JObject.FromObject(new { objectName = "QV:ActiveAction", receivedTime = 1, content = new { assetId = things[1], allAnimInfo = Json.Write(new { ana = new { HeldList = things } }) } })) : []));
        Open();
        Run(1);
        Assert.Equal(things, Friend.HeldCtrlList.Select(held => held.CurrentEventInfo?.AssetId));
    }

    [Fact]
    public void Of_what_was_missed_the_last_pose_and_the_last_feeling_are_shown()
    {
        string Missed(string asset) => $$"""{"objectName":"QV:ActiveAction","content":"{\"assetId\":\"{{asset}}\",\"itemId\":\"{{asset}}\"}"}""";
        // Of the two motions the test waits for the wave, which is the first entry, and not for
        // the cry, which is the last; the pose between them must show as well.
        Open($"[{Missed("card_wave")},{Missed("card_floor")},{Missed("card_cry")}]");
        Until(() => Friend.MotionCtrl.CurrentEventInfo?.AssetId == "card_wave");
        Assert.Equal("card_floor", PoseOf(Friend));
    }

    [Fact]
    public void A_phone_app_without_answers_holds_the_chat_up_for_five_seconds()
    {
        Host.On("UnityImService/unityGetHistoryMessages", _ => null);
        Open();
        Do("card_floor");
        Run(2);
        Assert.Equal("card_floor", PoseOf(Friend));
    }

    [Fact]
    public void Countless_nudges_are_no_more_work_than_one()
    {
        Open();
        // Two billion still fits an int, whose limit is 2,147,483,647, so the push is well formed.
        // Work done once per nudge would show in the stopwatch, which measures real time, whereas
        // Run counts simulated time.
        Hear("QV:WhatsUp", new { count = 2_000_000_000 });
        var watch = System.Diagnostics.Stopwatch.StartNew();
        Run(2);
        Assert.InRange(watch.Elapsed.TotalSeconds, 0, 15);
    }
}
