/*
 * Plays through chats with a friend whom the host answers for, using the same service calls the
 * phone's app makes. Send posts a message to the friend and Last reads the newest one of a kind
 * from the history. Answers need time, so a test sends, lets the phone run, and then looks at the
 * calls that reached the app or at the list of chats. Restarts and jumps of the clock check that
 * no answer is lost or given twice.
 */
using System;
using System.IO;
using System.Linq;
using Google.Protobuf;
using Host.Bridge;
using Host.Records;
using Kivoro.Base.Protobuf;
using Newtonsoft.Json.Linq;
using Xunit;
using Invite = Kivoro.Im.Protobuf.IMRockPaperScissorsInvite;

namespace Host.Tests.Inside;

public sealed class ChatTests : IDisposable
{
    const string Me = "20000000", Friend = "20000015";

    /// <summary>
    /// The menu has to be written through this callback, which is handed the content folder. Of its
    /// two items only the wave has an act, so it is the pose expected as the friend's answer to a
    /// greeting.
    /// </summary>
    readonly TestPhone phone = new(content =>
    {
        Directory.CreateDirectory(Path.Combine(content, "server"));
        File.WriteAllText(Path.Combine(content, "server", "menus.json"), """
            {"chat": {"menus": [{"id": 1, "items": [{"asset_id": "wave", "mood": "hello", "act": "pose"}, {"asset_id": "grin", "mood": "happy"}]}]}}
            """);
    });

    public void Dispose() => phone.Dispose();

    /// <summary>
    /// The content travels as JSON text inside the JSON of the call, not as a nested object.
    /// </summary>
    void Send(string name, JObject content) => phone.Call("UnityImService", "unitySendMessage", new JObject { ["targetId"] = Friend, ["messageType"] = name, ["messageContent"] = Json.Text(content) });

    /// <summary>
    /// Gives null if there is no such message yet, so let the phone run long enough before reading
    /// its content.
    /// </summary>
    JToken Last(string name) => phone.Call("UnityImService", "unityGetHistoryMessages", new JObject { ["targetId"] = Friend, ["objectNames"] = new JArray(name), ["count"] = 1 })["result"].FirstOrDefault();

    [Fact]
    public void A_friend_types_answers_and_waves()
    {
        phone.Send("xevent", "postEvent", new JObject { ["name"] = "UnityContainerMgrInitFinish" });
        // Tells that Ann's side sits on the sofa. How both stand is itself JSON text, keyed by
        // user.
        Send("QV:ActiveAction", new JObject { ["assetId"] = "sofa", ["actionType"] = "posture_motion", ["allAnimInfo"] = """{"20000000":{"SitAssetId":"sofa"}}""" });
        // A poke doesn't say how both stand.
        Send("QV:ActiveAction", new JObject { ["assetId"] = "poke" });
        Send("RC:TxtMsg", new JObject { ["content"] = "hello!" });
        phone.Run(0.3);
        // The friend must not answer at once: after 0.3 nothing has come, after 10 more both
        // answers have.
        Assert.DoesNotContain(phone.Calls(), c => (string)c.Parameters["senderUserId"] == Friend);
        phone.Run(10);

        var heard = phone.Calls().Where(c => c.Service == "UnityIM" && (string)c.Parameters["senderUserId"] == Friend).Select(c => c.Parameters).ToList();
        Assert.Equal(["RC:TxtMsg", "QV:ActiveAction"], heard.Select(m => (string)m["objectName"]));
        Assert.All(heard, m => Assert.Equal(Friend, (string)m["targetId"]));
        // Two layers of text have to be parsed, first the content and then the animation info in
        // it.
        var standing = JObject.Parse((string)JObject.Parse((string)heard[1]["content"])["allAnimInfo"]);
        // The sofa must survive the poke, which came later and said nothing about it. The friend's
        // answer adds the wave beside it.
        Assert.Equal(("sofa", "wave"), ((string)standing[Me]["SitAssetId"], (string)standing[Friend]["SitAssetId"]));
        Assert.Equal(2, (int)phone.Ask("phone/chats")[0]["unread"]);
    }

    /// <summary>
    /// With the poke, the text is no longer the newest message when the phone goes off, and it must
    /// be answered all the same.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_said_before_the_phone_went_off_is_answered(bool withPoke)
    {
        Send("RC:TxtMsg", new JObject { ["content"] = "I am sad today, my dog died" });
        if (withPoke) Send("QV:ActiveAction", new JObject { ["assetId"] = "poke" });
        // Restarts before any time has run, so the answer has to come from what was stored.
        phone.Restart();
        phone.Run(5);
        var chat = phone.Ask("phone/chats").Select(m => ChatMessage.Read((JObject)m)).First();
        Assert.Equal((Friend, true), (chat.Sender, chat.Unread > 0));
        phone.Restart();
        phone.Run(5);
        // The same newest message after another restart shows that the friend doesn't answer a
        // second time.
        Assert.Equal(chat.Id, (long)phone.Ask("phone/chats")[0]["messageId"]);
    }

    [Fact]
    public void A_finger_game_has_a_winner_whom_both_agree_on()
    {
        // Messages go in and come back as Base64 of their protobuf bytes. The outer result holds
        // the code, and the response is packed inside its data.
        Result Request(string path, IMessage message) => Result.Parser.ParseFrom(ByteString.FromBase64((string)phone.Call("NAServerReq", "pbRequest", new JObject
        {
            ["apiServiceType"] = 0, ["path"] = "kivoro-im-hub/api/v2/rock_paper_scissors/" + path, ["parameters"] = new JObject { ["pbString"] = Convert.ToBase64String(message.ToByteArray()) },
        })["result"]["pbResult"]));

        for (var game = 0; game < 5; game++)
        {
            var invited = Request("invite", new Invite.Request { PeerUid = Friend });
            Assert.Equal((int)Code.ScSuccess, invited.Code);
            // A round is still open, so a second invitation is refused. Letting the phone run for
            // 4 ends it, which frees the next turn of the loop.
            Assert.Equal((int)Code.ApiImRockPaperScissorInviteAlready, Request("invite", new Invite.Request { PeerUid = Friend }).Code);
            phone.Run(4);
            var result = Last("QV:RockPaperScissorsResult")["content"];
            Assert.Equal(invited.Data.Unpack<Invite.Response>().RoundId, (string)result["round_id"]);
            var (mine, theirs) = ((int)result["my_play"], (int)result["peer_play"]);
            // One step ahead in the circle wins: 1 against 3 gives (1 - 3 + 3) % 3 = 1 and result
            // 1, while 3 against 1 gives 5 % 3 = 2 and result 3. A draw would count as 3 here, so
            // it is ruled out below.
            Assert.Equal((mine - theirs + 3) % 3 == 1 ? 1 : 3, (int)result["my_result"]);
            Assert.NotEqual(mine, theirs);
        }

        // A clock that was wrong for a while.
        phone.Clock.Advance(1e6);
        Assert.Equal((int)Code.ScSuccess, Request("invite", new Invite.Request { PeerUid = Friend }).Code);
        phone.Clock.Advance(-1e6);
        // The invitation before this one now lies far in the future and was never played. It must
        // not block new ones until the clock catches up.
        Assert.Equal((int)Code.ScSuccess, Request("invite", new Invite.Request { PeerUid = Friend }).Code);
    }
}
