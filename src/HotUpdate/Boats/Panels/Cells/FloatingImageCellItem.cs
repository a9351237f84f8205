/*
 * Fills a one-line row for a photo: a label with links, and a thumbnail when the photo may be
 * seen. SetData keeps the message and the callbacks in fields, because taps on the label come
 * later through OnPointerClick. SetContentByImage picks the text and loads the photo only if it
 * isn't covered. One frame later MakeRoom looks whether the label was cut and sets the bubble's
 * right padding by it.
 */
using System;
using Extension;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A photo as one line of the talk: small, and the other's only when one has shown one of one's own.</summary>
public class FloatingImageCellItem : UIItemViewRef<APP.FloatingImageCellItemRef>, IFloatingMessageCell, IPointerClick
{
    const string BgWidth = "_Width", BgHeight = "_Height", BgRoundRadius = "_RoundRadius";
    const float Roundness = 0.2f;
    const int Margin = 20;

    Action<FloatingChatModel> _replyCallback, _momentCallback;
    bool _isUnlock;
    /// <summary>
    /// Made when the first photo has loaded, so a row that was covered all along has none.
    /// </summary>
    Material material;

    public FloatingChatModel FloatingChatModel { get; private set; }

    AutoResizeTextBox AutoResizeTextBox => viewRef.ImgBG.Get<AutoResizeTextBox>();

    /// <summary>
    /// The words of the link: "view" once both have shown a photo, "reply" before. It reads
    /// _isUnlock, which SetData must have set by then.
    /// </summary>
    string LinkReply => FloatingMessageLook.LinkReply(
        _isUnlock ? "world_floating_matching_message_history_photo_button_view" : "world_floating_matching_message_history_photo_button_reply");

    public void SetData(FloatingChatModel message, bool isUnlock, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment, Action<FloatingChatModel> resend)
    {
        (FloatingChatModel, _isUnlock, _replyCallback, _momentCallback) = (message, isUnlock, reply, moment);
        viewRef.VLayoutGroup.Alignment = message.Side();
        viewRef.ImgBG.Color = message.Bubble();
        viewRef.TxtMessage.Color = message.Letters();
        viewRef.BtnResend.ShowFor(message, resend);
        viewRef.BtnImg.AddListenerGracefully(() => moment?.Invoke(message));
        SetContentByImage();
        Layout.Rebuild((RectTransform)Transform);
    }

    void SetContentByImage()
    {
        // Three cases: one's own photo gets the picture link alone, the other's covered one the
        // camera link and "reply", the other's clear one the picture link and "view".
        bool isCovered = !FloatingChatModel.IsMe && !_isUnlock;
        viewRef.TxtMessage.Text = FloatingChatModel.IsMe ? FloatingMessageLook.ClearImageLink
            : $"{(isCovered ? FloatingMessageLook.LinkExchangeCamera : FloatingMessageLook.ClearImageLink)} {LinkReply}";
        viewRef.BtnImg.SceneObject.SetActive(!isCovered);
        // A row filled anew would otherwise show the earlier photo while the next one loads.
        viewRef.ImgContent.Texture = viewRef.Tex2DDefault;
        if (!isCovered)
            ShowPhoto();
        AutoResizeTextBox.UpdateTextBoxSize();
        // Whether the label was cut is read a frame later, when it has been laid out with the new
        // text and box.
        this.Life.AfterFrames(1, MakeRoom);
    }

    /// <summary>
    /// Nobody waits for it: the row is laid out while the photo is still loading.
    /// </summary>
    async void ShowPhoto()
    {
        var content = FloatingChatModel.Content;
        await viewRef.ImgContent.LoadImageFromUrlAsync(string.IsNullOrEmpty(content.LocalPath) ? content.ImageUri : content.LocalPath);
        // The row can be destroyed during the wait.
        if (this == null)
            return;
        // The values go into a copy, so other pictures with the same material keep theirs.
        if (material == null)
            viewRef.ImgContent.Material = material = new(viewRef.ImgContent.Material);
        var size = viewRef.ImgContent.Rect.Rect.Size;
        material.SetFloat(BgWidth, size.X);
        material.SetFloat(BgHeight, size.Y);
        material.SetFloat(BgRoundRadius, Roundness);
    }

    /// <summary>A line that was cut leaves the photo its place, which then says so.</summary>
    void MakeRoom()
    {
        // A negative index means that there is no ellipsis.
        bool isCut = viewRef.TxtMessage.Layout.EllipsisAt >= 0;
        var thumbnail = viewRef.BtnImg;
        // An earlier pass may have switched the label off, and it must still be found.
        thumbnail.GetInChildren<Label>(includeInactive: true).SceneObject.SetActive(isCut);
        // Only the right side changes. A thumbnail 60.5 wide gives 60 + 20 = 80 for a cut line; an
        // uncut one gets 20.
        AutoResizeTextBox.padding = AutoResizeTextBox.padding with { Right = isCut ? (int)((RectTransform)thumbnail.Transform).Rect.Size.X + Margin : Margin };
    }

    public void OnPointerClick(PointerEvent e) => viewRef.TxtMessage.Follow(e, FloatingChatModel, _replyCallback, _momentCallback);

    void OnDestroy()
    {
        if (material != null)
            EngineObject.Destroy(material);
    }
}
