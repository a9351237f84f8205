/*
 * Fills a card with a question and the sender's answer, or with a button in the answer's place
 * while one still has to answer. SetData does it all in one pass, and the answer is looked up
 * among the question's choices by its value. Taps on the bubble and on the button both go through
 * Open, which reports them under different names and then calls moment.
 */
using System;
using System.Linq;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A question that two answer, with what the sender of the message has chosen. What the other one has chosen shows when one has answered, too.</summary>
public class FloatingQuestionCardItem : UIItemViewRef<APP.FloatingQuestionCardItemRef>, IFloatingMessageCell
{
    /// <summary>
    /// One's own field is white at 0x33 / 0xFF = 0.2 opacity, so the bubble's colour comes through;
    /// the other's is opaque.
    /// </summary>
    static readonly Color ownField = Color.Parse("#FFFFFF33"), theirField = Color.Parse("#FBE2D4");

    public void SetData(FloatingChatModel message, bool isUnlock, Action<FloatingChatModel> reply, Action<FloatingChatModel> moment, Action<FloatingChatModel> resend)
    {
        FloatingQuestionModel question = message.Content;
        Get<VerticalLayout>().Alignment = message.Side();
        viewRef.ImgBG.Color = message.Bubble();
        viewRef.TxtTitle.Color = viewRef.ImgArrow.Color = viewRef.TBoxContent.tmpText.Color = viewRef.TxtChoices.tmpText.Color = message.Letters();
        viewRef.TxtChoices.Get<Image>().Color = message.IsMe ? ownField : theirField;
        viewRef.TBoxContent.text = question.QuestionDesc?.Trim() ?? "";
        // The other one has answered and one hasn't: the answer stays hidden, and the button asks
        // for one's own first.
        bool waits = !message.IsMe && question.QuestionState == FloatingQuestionModel.OnlyOther;
        viewRef.BtnResponse.SceneObject.SetActive(waits);
        viewRef.TxtChoices.SceneObject.SetActive(!waits);
        // A missing answer, an empty list or a value that no choice has ends it here, with no text
        // written and no view reported. It also runs while the answer is hidden.
        if ((message.IsMe ? question.MySelfAnswer : question.OtherAnswer)?.Values?.FirstOrDefault() is { } value && question.Choices?.Find(choice => choice.Value == value) is { } chosen)
        {
            viewRef.TxtChoices.text = FloatingExchangeAnswerPanel.Split(chosen.Desc).Words;
            FloatingBusinessTrackHelper.ViewCardFloatingExchangeAnswer(question, chosen.Desc);
        }
        viewRef.BtnResend.ShowFor(message, resend);
        viewRef.ImgBG.Get<Button>().AddListenerGracefully(() => Open("exchange_answers"));
        viewRef.BtnResponse.AddListenerGracefully(() => Open("reply"));
        Layout.Rebuild((RectTransform)Transform);

        // The answer's text is read at the tap, not at the filling.
        void Open(string action)
        {
            FloatingBusinessTrackHelper.ClickCardFloatingExchangeAnswer(question, viewRef.TxtChoices.text, action);
            moment?.Invoke(message);
        }
    }
}
