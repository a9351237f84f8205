using System;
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
}
