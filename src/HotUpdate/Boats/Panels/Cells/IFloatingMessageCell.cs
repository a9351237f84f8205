using System;
using App.Common.Localization;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A row of the talk, whatever it is of: one's own on the right, the other's on the left. It is filled again and again.</summary>
public interface IFloatingMessageCell
{
    /// <param name="isUnlock">Both have shown a photo.</param>
    /// <param name="reply">What a tap on the row's own link or button does, and what one on the picture does; null for nothing.</param>
    void SetData(FloatingChatModel message, bool isUnlock, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment, Action<FloatingChatModel> resend);
}

static class FloatingMessageLook
{
    static readonly Color own = Color.Parse("#F2776BF0"), theirs = Color.Parse("#FFFFFFEB");

    const string Reply = "Reply", ExchangeCamera = "ExchangeCamera";

    public const string
        ClearImageLink = "<link=ClearImage><sprite name=ClearImage></link>",
        LinkExchangeCamera = $"<link={ExchangeCamera}><sprite name={ExchangeCamera}></link>";

    public static readonly Color Ink = Color.Parse("#3B2A3A");

    public static ChildAlignment Side(this FloatingChatModel message) => message.IsMe ? ChildAlignment.MiddleRight : ChildAlignment.MiddleLeft;

    public static Color Bubble(this FloatingChatModel message) => message.IsMe ? own : theirs;

    public static Color Letters(this FloatingChatModel message) => message.IsMe ? Color.White : Ink;

    /// <summary>Only what couldn't be sent can be sent again.</summary>
    public static void ShowFor(this Button again, FloatingChatModel message, Action<FloatingChatModel> resend)
    {
        again.SceneObject.SetActive(message.IsSentFailed);
        again.AddListenerGracefully(() => resend?.Invoke(message));
    }

    /// <summary>Of a label with links: what was typed in it is neither a link nor anything else.</summary>
    public static string Escaped(this string typed) => typed?.Trim().Replace("<", "<\u200B").Replace(">", "\u200B>") ?? "";

    public static string LinkReply(string key) => $"<color=#50E598><link={Reply}><nobr>{LanguageManager.Instance.GetStringForKey(key)}</nobr><sprite name=RightArrow></link></color>";

    /// <summary>Does what the link under the finger is for, if there is one.</summary>
    public static void Follow(this Label text, PointerEvent tap, FloatingChatModel message, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment)
    {
        if (!text.Rect.ScreenToLocal(tap.Position, out var place))
            return;
        switch (text.LinkAt(place))
        {
            case Reply:
                reply?.Invoke(message);
                break;
            case ExchangeCamera:
                moment?.Invoke(message);
                break;
        }
    }
}
