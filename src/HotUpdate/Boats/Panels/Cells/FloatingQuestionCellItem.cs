/*
 * Fills one line with a question's words and a link behind them, in the same view as a plain text
 * row. SetData keeps the message before it builds the text, because LinkReply reads it from the
 * field. A later tap goes through OnPointerClick to Follow, which calls reply if the link was hit.
 */
using System;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A question as one line of the talk, with a link to it.</summary>
public class FloatingQuestionCellItem : UIItemViewRef<APP.FloatingTextChatCellItemRef>, IFloatingMessageCell, IPointerClick
{
    FloatingChatModel _floatingChatModel;
    Action<FloatingChatModel> _replyCallback, _momentCallback;

    /// <summary>
    /// "View" for one's own question or one that both have answered, "answer" for the rest, such as
    /// the other's question that only they have answered.
    /// </summary>
    string LinkReply => FloatingMessageLook.LinkReply(
        _floatingChatModel.IsMe || ((FloatingQuestionModel)_floatingChatModel.Content).QuestionState == FloatingQuestionModel.Both
            ? "world_floating_matching_message_history_question_button_view" : "world_floating_homepage_lock_button_answer");

    public void SetData(FloatingChatModel message, bool isUnlock, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment, Action<FloatingChatModel> resend)
    {
        (_floatingChatModel, _replyCallback, _momentCallback) = (message, reply, moment);
        viewRef.VLayoutGroup.Alignment = message.Side();
        viewRef.ImgBG.Color = message.Bubble();
        viewRef.TxtMessage.Color = message.Letters();
        // The label must read markup for the link's sake, so the typed words are escaped and the
        // link is not.
        viewRef.TxtMessage.Text = $"{message.Content.QuestionDesc.Escaped()} {LinkReply}";
        viewRef.BtnResend.ShowFor(message, resend);
        viewRef.ImgBG.Get<AutoResizeTextBox>().UpdateTextBoxSize();
        Layout.Rebuild((RectTransform)Transform);
    }

    public void OnPointerClick(PointerEvent e) => viewRef.TxtMessage.Follow(e, _floatingChatModel, _replyCallback, _momentCallback);
}
