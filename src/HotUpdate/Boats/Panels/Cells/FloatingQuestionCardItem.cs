using System;
using System.Linq;
using App.Common.Localization;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A question with two answers. What the other one has chosen shows when both have.</summary>
public class FloatingQuestionCardItem : UIItemViewRef<APP.FloatingQuestionCardItemRef>
{
    static readonly Color plain = Color.Parse("#FBE2D4"), chosen = Color.Parse("#F2776B"), both = Color.Parse("#7CCDB2"), ink = Color.Parse("#3B2A3A");

    public void SetData(FloatingQuestionModel question, Action<FloatingQuestionModel, string> answer)
    {
        viewRef.TxtTitle.Text = question.QuestionDesc;
        string mine = question.MySelfAnswer?.Values?.FirstOrDefault(), theirs = question.OtherAnswer?.Values?.FirstOrDefault();
        bool isKnown = question.QuestionState == FloatingQuestionModel.Both;
        (Button Button, Label Text)[] choices = [(viewRef.BtnAnswer1, viewRef.TxtAnswer1), (viewRef.BtnAnswer2, viewRef.TxtAnswer2)];
        for (int i = 0; i < choices.Length; i++)
        {
            var (button, text) = choices[i];
            var choice = question.Choices?.ElementAtOrDefault(i);
            button.SceneObject.SetActive(choice != null);
            if (choice == null)
                continue;
            bool isMine = choice.Value == mine, isTheirs = isKnown && choice.Value == theirs;
            text.Text = choice.Desc + (isKnown && isTheirs && !isMine ? " 👈" : "");
            button.Get<Image>().Color = isMine && isTheirs ? both : isMine ? chosen : plain;
            text.Color = isMine ? Color.White : ink;
            button.OnClick.RemoveAll();
            if (mine == null)
                button.OnClick.Add(() => answer(question, choice.Value));
        }
        viewRef.TxtState.Text = LanguageManager.Instance.GetStringForKey(
            isKnown ? mine == theirs ? "world_floating_matching_question_same" : "world_floating_matching_question_different"
            : mine != null ? "world_floating_matching_question_wait" : "world_floating_matching_question_choose");
    }
}
