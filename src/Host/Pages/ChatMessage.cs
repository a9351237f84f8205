using System;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>One message as the chat shows it: words in a bubble, or a note of what someone did.</summary>
sealed record ChatMessage(long Id, bool Mine, bool Note, string Text, long Time)
{
    public static ChatMessage Read(JObject message, string partner)
    {
        var mine = message.Get("senderUserId", "") != partner;
        var content = Json.Object(message["content"]);
        var (note, text) = message.Get("objectName", "") switch
        {
            "RC:TxtMsg" => (false, content.Get("content", "")),
            "RC:ImgMsg" => (true, "🖼️ A picture"),
            "QV:QuickGreeting" => (true, mine ? "👋 You waved" : "👋 Waves at you"),
            "QV:ActiveAction" when content.Get("assetId", "") == "pokeMessage" => (true, mine ? "👉 You poked" : "👉 Pokes you"),
            "QV:ActiveAction" => (true, "✨ " + Words(content)),
            "QV:RockPaperScissorsInvite" => (true, "✊ Rock, paper, scissors?"),
            _ => (true, "💬 A message for a newer app"),
        };
        var time = Math.Max(message.Get("sentTime", 0L), Math.Max(message.Get("receivedTime", 0L), message.Get("time", 0L)));
        return new ChatMessage(message.Get("messageId", 0L), mine, note, text, time);
    }

    static string Words(JObject action) => action.Get("actionDesc", "") is { Length: > 0 } words && !words.Contains('_') ? words : "A gesture";
}
