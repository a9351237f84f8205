/*
 * Shows an action message as a picture on its sender's side, with a button to resend it;
 * unlocking, replies and moments play no part here.
 */
using System;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>What somebody has done, as its picture.</summary>
public class FloatingActionCellItem : UIItemViewRef<APP.FloatingActionCellItemRef>, IFloatingMessageCell
{
    WebPicture icon;

    public void SetData(FloatingChatModel message, bool isUnlock, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment, Action<FloatingChatModel> resend)
    {
        viewRef.HLayoutGroup.Alignment = message.Side();
        viewRef.BtnResend.ShowFor(message, resend);
        // Made at the first message and reused if the cell gets another.
        icon ??= new(viewRef.ImgContent);
        icon.Show(GlobalNet.imageDomain, message.Content.ActionIcon);
    }

    void OnDestroy() => icon?.Dispose();
}
