using System;
using Host.Bridge;
using Host.Records;
using Newtonsoft.Json.Linq;

namespace Host.Pages;

/// <summary>One message as the chat shows it: words in a bubble, a photo, or a note of what someone did.</summary>
/// <param name="Action">What can be done once more.</param>
/// <param name="Photo">A kept file.</param>
/// <param name="Echo">An answer to a post, with both ids.</param>
/// <param name="Room">Whose room it leads to.</param>
/// <param name="Board">The board game's room that it leads to.</param>
/// <param name="Sticker">The photo is cut out and stands without a frame.</param>
sealed record ChatLine(long Id, bool Mine, bool Note, string Text, long Time, JObject Action = null, string Photo = null, bool Sticker = false, JObject Echo = null,
    string Room = null, string Board = null)
{
    public const string Address = "imageUri", IsSticker = "isSticker";

    public static ChatLine Of(ChatMessage message, Func<string, string> localize)
    {
        var (mine, content) = (message.IsMine, message.Content);
        var isPoke = content.Get("assetId", "") == MessageKind.Poke;
        var text = message.Kind switch
        {
            MessageKind.Text => message.Words,
            MessageKind.Picture or MessageKind.Place => Say.Of("phone_chat_picture"),
            MessageKind.Greeting => Say.Of(mine ? "phone_chat_greeted" : "phone_chat_greets"),
            MessageKind.Gesture when isPoke => Say.Of(mine ? "phone_chat_poked" : "phone_chat_pokes"),
            MessageKind.Gesture => "✨ " + localize(content.Get("actionDesc", "")),
            MessageKind.Echo => Answer(content, localize),
            MessageKind.Invitation => Say.Of("phone_chat_game"),
            MessageKind.RoomInvite => "🎲 " + Say.Of(mine ? "phone_board_invites" : "phone_board_invited"),
            MessageKind.GameResult => Result(content),
            MessageKind.Nudge => Say.Of(mine ? "phone_chat_nudged" : "phone_chat_nudges") + (content.Get("count", 1) is > 1 and var times ? $" ×{times}" : ""),
            MessageKind.Background => Say.Of("phone_chat_background"),
            _ => Say.Of("phone_chat_newer"),
        };
        return new ChatLine(message.Id, mine, message.Kind is not (MessageKind.Text or MessageKind.RoomInvite), text.Trim(), message.At, message.Kind == MessageKind.Gesture && !isPoke ? content : null,
            content.Get(message.Kind switch { MessageKind.Picture => Address, MessageKind.Place => "imgUrl", _ => "" }, "") is { Length: > 0 } photo ? photo : null, content.Get(IsSticker, false),
            message.Kind == MessageKind.Echo && content.Get("post", 0L) != 0 ? content : null,
            message.Kind switch { MessageKind.Text => RoomLink.In(message.Words), MessageKind.Place => RoomLink.In(content), _ => null },
            message.Kind == MessageKind.RoomInvite && content.Get("roomId", "") is { Length: > 0 } board ? board : null);
    }

    /// <summary>Words about a post, or what was thrown at its avatar.</summary>
    static string Answer(JObject echo, Func<string, string> localize) => Say.Of("phone_chat_echo", echo.Get("text", "") is { Length: > 0 } words
        ? words
        : localize(echo.Get("name", "")) + (echo.Get("times", 1) is > 1 and var times ? $" ×{times}" : ""));

    static string Result(JObject result)
    {
        string[] hands = ["", "✊", "✋", "✌️"];
        var (mine, theirs) = (result.Get("my_play", 0), result.Get("peer_play", 0));
        var line = mine is > 0 and < 4 && theirs is > 0 and < 4 ? $"{hands[mine]} : {hands[theirs]}  " : "";
        var coins = result.Get("coins", 0L);
        return line + Say.Of(result.Get("my_result", 0) == 1 ? "phone_chat_won" : "phone_chat_lost") + (coins > 0 ? "  +" + Say.Coins(coins) : "");
    }
}
