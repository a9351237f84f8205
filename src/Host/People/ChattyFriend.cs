using System;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Host.Bridge;
using Newtonsoft.Json.Linq;
using Accept = Kivoro.Im.Protobuf.IMRockPaperScissorsInviteAccept;

namespace Host.People;

/// <summary>Answers in a private chat: reads, types for a while, writes, and moves when the mood is right.</summary>
sealed class ChattyFriend(Visitor me, Gestures gestures, int seed)
{
    const string TextMessage = "RC:TxtMsg", Gesture = "QV:ActiveAction", Greeting = "QV:QuickGreeting", Poke = "pokeMessage", Nudge = "QV:WhatsUp";
    const double Silence = 9, Curious = 0.5;
    readonly Random random = new(seed);
    int heard;

    public void Hear(string sender, JObject message)
    {
        var content = Json.Object(message["content"]);
        me.Act(() => message.Get("objectName", "") switch
        {
            TextMessage => Answer(sender, ++heard, SmallTalk.Answer(content.Get("content", ""), me.Profile.Temper, random)),
            Gesture when content.Get("assetId", "") == Poke => Answer(sender, ++heard, SmallTalk.Poked(random)),
            Gesture => Join(sender, content.Get("assetId", "")),
            Nudge => Answer(sender, ++heard, SmallTalk.Nudged(random)),
            Greeting => Greet(sender),
            "QV:RockPaperScissorsInvite" => Play(content.Get("round_id", "")),
            _ => Task.CompletedTask,
        });
    }

    async Task Answer(string to, int number, Reply reply, bool isAsking = false)
    {
        await me.Wait(0.6 + random.NextDouble());
        await me.Post("phone/chat/read", new JObject { ["targetId"] = to });
        if (number != heard) return; // one answer to several messages in a row
        await me.Post("phone/chat/input", new JObject { ["targetId"] = to, ["actionType"] = "QV:TxtMsg" });
        await me.Wait(Math.Min(4, 0.8 + reply.Text.Length * 0.05));
        await me.Post("phone/chat/input", new JObject { ["targetId"] = to, ["actionType"] = "QV:End" });
        await Say(to, TextMessage, new JObject { ["content"] = reply.Text });
        if (reply.Mood != null) await Move(to, reply.Mood);
        if (isAsking || random.NextDouble() > Curious) return;
        await me.Wait(Silence * (1 + random.NextDouble()));
        if (number == heard) await Answer(to, number, SmallTalk.Ask(random), true);
    }

    /// <summary>Sits down beside who sits; is glad of everything else.</summary>
    async Task Join(string to, string asset)
    {
        var number = heard;
        await me.Wait(1 + random.NextDouble());
        if (number == heard && (gestures.Pose(asset) ?? gestures.Find("happy", random)) is { } gesture) await Act(to, gesture);
    }

    async Task Move(string to, string mood)
    {
        if (gestures.Find(mood, random) is not { } gesture) return;
        await me.Wait(0.5 + random.NextDouble());
        await Act(to, gesture);
    }

    async Task Act(string to, JObject gesture)
    {
        var last = (JArray)await me.Get("phone/chat/history", new JObject { ["targetId"] = to, ["objectNames"] = new JArray(Gesture), ["count"] = 1 });
        await Say(to, Gesture, Gestures.Message(gesture, me.Profile, to, last.FirstOrDefault()?["content"] as JObject));
    }

    async Task Greet(string to)
    {
        await me.Wait(1 + random.NextDouble());
        await Say(to, Greeting, new JObject { ["greet_type"] = random.Next(1, 6) });
    }

    async Task Play(string round)
    {
        await me.Wait(1 + 2 * random.NextDouble());
        await me.Post("kivoro-im-hub/api/v2/rock_paper_scissors/invite_accept", new Accept.Request { RoundId = round });
    }

    Task Say(string to, string name, JObject content) => me.Post("phone/chat/send", new JObject { ["targetId"] = to, ["objectName"] = name, ["content"] = Json.Text(content) });
}
