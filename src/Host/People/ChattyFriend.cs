using System;
using System.Threading.Tasks;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.People;

/// <summary>Answers in a private chat: reads, types for a while, writes.</summary>
sealed class ChattyFriend(Visitor me, int seed)
{
    const string TextMessage = "RC:TxtMsg", Action = "QV:ActiveAction", Poke = "pokeMessage";
    readonly Random random = new(seed);
    int heard;

    public void Hear(string sender, JObject message)
    {
        var number = ++heard;
        var content = Json.Object(message["content"]);
        switch (message.Get("objectName", ""))
        {
            case TextMessage:
                me.Act(() => Answer(sender, number, SmallTalk.Answer(content.Get("content", ""), me.Profile.Temper, random)));
                break;
            case Action when content.Get("assetId", "") == Poke:
                me.Act(() => Answer(sender, number, SmallTalk.Poked(random)));
                break;
        }
    }

    async Task Answer(string to, int number, string text)
    {
        await me.Wait(0.6 + random.NextDouble());
        await me.Post("phone/chat/read", new JObject { ["targetId"] = to });
        if (number != heard) return; // one answer to several messages in a row
        await Type(to, "QV:TxtMsg");
        await me.Wait(Math.Min(4, 0.8 + text.Length * 0.05));
        await Type(to, "QV:End");
        await me.Post("phone/chat/send", new JObject { ["targetId"] = to, ["objectName"] = TextMessage, ["content"] = Json.Text(new JObject { ["content"] = text }) });
    }

    Task Type(string to, string what) => me.Post("phone/chat/input", new JObject { ["targetId"] = to, ["actionType"] = what });
}
