/*
 * Turns one raw chat message, as JSON, into the line a chat can show. Read takes the sender, kind
 * and content apart, picks the words by kind, and leaves the outcome of a hand game to Result. An
 * unknown kind still gets a line, with the words of phone_chat_newer.
 */
using System;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>One message as the chat shows it: words in a bubble, or a note of what someone did.</summary>
/// <param name="Action">What can be done once more.</param>
sealed record ChatMessage(long Id, bool Mine, bool Note, string Text, long Time, JObject Action = null)
{
    /// <summary>Null for what needs no line.</summary>
    public static ChatMessage Read(JObject message, string partner, Func<string, string> localize)
    {
        // Whatever the partner didn't send counts as one's own, a message without a sender
        // included.
        var mine = message.Get("senderUserId", "") != partner;
        var content = Json.Object(message["content"]);
        var kind = message.Get("objectName", "");
        var isPoke = content.Get("assetId", "") == "pokeMessage";
        // The guarded poke case must stand before the plain QV:ActiveAction one, which would
        // otherwise take pokes too.
        var (note, text) = kind switch
        {
            "RC:TxtMsg" => (false, content.Get("content", "")),
            "RC:ImgMsg" => (true, Say.Of("phone_chat_picture")),
            "QV:QuickGreeting" => (true, Say.Of(mine ? "phone_chat_greeted" : "phone_chat_greets")),
            "QV:ActiveAction" when isPoke => (true, Say.Of(mine ? "phone_chat_poked" : "phone_chat_pokes")),
            "QV:ActiveAction" => (true, "✨ " + localize(content.Get("actionDesc", ""))),
            "QV:RockPaperScissorsInvite" => (true, Say.Of("phone_chat_game")),
            "QV:RockPaperScissorsResult" => (true, Result(content)),
            "QV:WhatsUp" => (true, Say.Of(mine ? "phone_chat_nudged" : "phone_chat_nudges") + (content.Get("count", 1) is > 1 and var times ? $" ×{times}" : "")),
            "QV:VipChatBackgroundSet" => (true, Say.Of("phone_chat_background")),
            _ => (true, Say.Of("phone_chat_newer")),
        };
        // The latest of the three times wins and a missing one counts as 0: sent 1000, received
        // 1200 and no third gives 1200.
        var time = Math.Max(message.Get("sentTime", 0L), Math.Max(message.Get("receivedTime", 0L), message.Get("time", 0L)));
        // Only a gesture that is no poke keeps its content, as that is what can be repeated.
        return new ChatMessage(message.Get("messageId", 0L), mine, note, text.Trim(), time, kind == "QV:ActiveAction" && !isPoke ? content : null);
    }

    static string Result(JObject result)
    {
        string[] hands = ["", "✊", "✋", "✌️"];
        var (mine, theirs) = (result.Get("my_play", 0), result.Get("peer_play", 0));
        // Both hands must be 1 to 3, or none are shown. The partner's stands first: my_play 1
        // against peer_play 2 gives "✋ : ✊".
        var line = mine is > 0 and < 4 && theirs is > 0 and < 4 ? $"{hands[theirs]} : {hands[mine]}  " : "";
        return line + Say.Of(result.Get("my_result", 0) == 1 ? "phone_chat_won" : "phone_chat_lost");
    }
}
