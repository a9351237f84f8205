/*
 * Puts a question with two answers on screen and hands it back through the callbacks given to
 * SetData. SetData wires the buttons and calls Show, which fills in whatever question the index
 * points at. Choose writes the answer into that question object itself and goes on to Submit, so
 * the receiver reads the choice from the model. Without an askAnother callback one can page
 * through the list; with it, the ask button stands there instead.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.Module.Floating.MVC.Model;

namespace KivoroFramework;

/// <summary>A question with two answers, to ask or to reply to.</summary>
public class FloatingExchangeAnswerPanel : UIPanelViewRef<APP.FloatingExchangeAnswerPanelRef>, IModulePanel
{
    List<FloatingQuestionModel> questions;
    Action<FloatingQuestionModel> submit, askAnother;
    int shown;

    FloatingQuestionModel Question => questions[shown];

    void IModulePanel.SetModule(object module) { }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        (questions, submit, askAnother) = ((List<FloatingQuestionModel>)args[0], (Action<FloatingQuestionModel>)args[1], args.ElementAtOrDefault(2) as Action<FloatingQuestionModel>);
        viewRef.BtnAnswer1.onClick = () => Choose("A");
        viewRef.BtnAnswer2.onClick = () => Choose("B");
        viewRef.BtnChangeNext.onClick = () =>
        {
            // Wraps round: of three questions, index 2 is followed by 0.
            shown = (shown + 1) % questions.Count;
            Show();
        };
        viewRef.BtnSubmit.onClick = Submit;
        viewRef.BtnAsk.onClick = () =>
        {
            Close();
            askAnother?.Invoke(Question);
        };
        Show();
    }

    void Show()
    {
        viewRef.TxtBoxDes.text = Question.QuestionDesc;
        viewRef.TxtBoxAnswer1.text = Question.Choices.ElementAtOrDefault(0)?.Desc;
        viewRef.TxtBoxAnswer2.text = Question.Choices.ElementAtOrDefault(1)?.Desc;
        viewRef.BtnChangeNext.SceneObject.SetActive(askAnother == null && questions.Count > 1);
        viewRef.BtnAsk.SceneObject.SetActive(askAnother != null);
        viewRef.BtnSubmit.SceneObject.SetActive(false);
        viewRef.TBoxState.SceneObject.SetActive(false);
        FloatingBusinessTrackHelper.ViewDialogFloatingExchangeAnswer(Question);
    }

    void Choose(string value)
    {
        // An answer already given is overwritten, so that a second choice adds no second entry.
        if (Question.MySelfAnswer is { } mine)
            mine.Values = [value];
        else
            (Question.Answers ??= []).Add(new(DataManager.GetMyUid(), [value]));
        FloatingBusinessTrackHelper.ClickDialogFloatingExchangeAnswer(Question, "choices" + value);
        Submit();
    }

    void Submit()
    {
        // A further tap while the panel closes ends here, and submit is not called twice.
        if (IsCloseing)
            return;
        Close();
        submit(Question);
    }
}
