/*
 * Fills a row with a plain text message. It has no links and no picture, so reply and moment go
 * unused and only the resend button gets a callback.
 */
using System;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>One line of the talk.</summary>
public class FloatingTextChatCellItem : UIItemViewRef<APP.FloatingTextChatCellItemRef>, IFloatingMessageCell
{
    public void SetData(FloatingChatModel message, bool isUnlock, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment, Action<FloatingChatModel> resend)
    {
        viewRef.VLayoutGroup.Alignment = message.Side();
        viewRef.ImgBG.Color = message.Bubble();
        viewRef.TxtMessage.Color = message.Letters();
        // Typed words such as "<b>" show as they are, with no need to escape them.
        viewRef.TxtMessage.Markup = false;
        viewRef.TxtMessage.Text = message.Content.MessageContent?.Trim() ?? "";
        viewRef.BtnResend.ShowFor(message, resend);
        viewRef.ImgBG.Get<AutoResizeTextBox>().UpdateTextBoxSize();
        Layout.Rebuild((RectTransform)Transform);
    }
}
