using System;
using Host.Bridge;
using Newtonsoft.Json.Linq;

namespace Host.Records;

/// <summary>A private message.</summary>
/// <param name="Id">0 when it isn't kept.</param>
/// <param name="Kind">One of <see cref="MessageKind"/>.</param>
/// <param name="Partner">With whom the chat is, for the one who reads this.</param>
/// <param name="At">In milliseconds.</param>
public sealed record ChatMessage(long Id, string Kind, string Sender, string Partner, JObject Content, long At)
{
    public bool IsRead { get; init; }

    /// <summary>How many there are in this chat, when this is the last one of a list of chats.</summary>
    public int Unread { get; init; }

    public bool IsMine => Sender != Partner;

    public string Words => Kind == MessageKind.Text ? Content.Get("content", "") : "";

    public static ChatMessage Read(JObject from) => new(
        from.Get("messageId", 0L), from.Get("objectName", ""), from.Get("senderUserId", ""), from.Get("targetId", ""), Json.Object(from["content"]),
        Math.Max(from.Get("sentTime", 0L), from.Get("receivedTime", 0L)))
    {
        IsRead = from.Get("read", false),
        Unread = from.Get("unread", 0),
    };

    /// <param name="asText">The 3D part wants the content as text in what arrives, as an object in what was.</param>
    public JObject Write(bool asText = false) => new()
    {
        ["messageId"] = Id,
        ["objectName"] = Kind,
        ["conversationType"] = "private",
        ["targetId"] = Partner,
        ["senderUserId"] = Sender,
        ["sentStatus"] = "SENT",
        ["sentTime"] = At,
        ["receivedTime"] = At,
        ["read"] = IsRead,
        ["unread"] = Unread,
        ["content"] = asText ? Json.Text(Content) : Content,
    };
}
