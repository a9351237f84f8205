using System;
using System.Collections.Generic;
using System.Linq;
using HotUpdate.Application.Module.Floating.MVC.Model;

// Both answer a question, and see what the other one has chosen only then.
public abstract partial class FloatingChatRoomSubNode
{
    const float RemindedAfter = 15;

    /// <summary>All of this talk, by their ids, and those that the other one has asked and still waits for.</summary>
    readonly Dictionary<string, FloatingQuestionModel> _questionModels = [];
    readonly OrderedDictionary<string, FloatingQuestionModel> _unansweredQuestionModels = [];

    Lifetime reminder, asking;

    void TakeIn(FloatingQuestionModel question)
    {
        _questionModels.TryAdd(question.QuestionId, question);
        // One's own answer may have got there although nothing came back.
        if (question.QuestionState == FloatingQuestionModel.Both)
            Answered(question.QuestionId);
        if (question.IsSelfQuestioner || question.QuestionState != FloatingQuestionModel.OnlyOther || !_unansweredQuestionModels.TryAdd(question.QuestionId, question) || reminder is { HasEnded: false })
            return;
        Life.Instead(ref reminder);
        reminder.After(RemindedAfter, static () => Messenger.Broadcast(MsgType.FloatingExchangeAnswerHasPending));
    }

    /// <summary>The one that waits, else a new one.</summary>
    public void OnClickBtnExchangeAnswer()
    {
        Count("exchange_answers");
        if (_unansweredQuestionModels.Count == 0)
        {
            OnClickBtnExchangeAnswer(null);
            return;
        }
        var waiting = _unansweredQuestionModels.Last().Value;
        waiting.Answers.RemoveAll(static answer => answer.Uid == DataManager.GetMyUid());
        (waiting.User1, waiting.User2) = (CurrentFloatingStateInfo.User1, CurrentFloatingStateInfo.User2);
        OnClickBtnExchangeAnswer(waiting);
    }

    /// <param name="question">Null for one that hasn't been asked yet.</param>
    public void OnClickBtnExchangeAnswer(FloatingQuestionModel question)
    {
        if (question != null)
        {
            Action<FloatingQuestionModel> reply = Reply, again = AskAnother;
            Show([question], reply, again);
            return;
        }
        Ctrls.FloatingDataCtrl.GetFloatingQuestions(Front.Instead(ref asking), all =>
        {
            all.RemoveAll(one => _questionModels.ContainsKey(one.QuestionId));
            if (all.Count > 0)
                Show(all, (Action<FloatingQuestionModel>)(asked => Submit(asked, null)));
        });
    }

    void Show(List<FloatingQuestionModel> questions, params object[] actions)
    {
        CloseKeyBoard();
        UIManager.Instance.ShowBusinessNodeBindUI(UIType.FloatingExchangeAnswerPanel, FloatingMdu, [questions, .. actions]);
    }

    void AskAnother(FloatingQuestionModel shown)
    {
        FloatingBusinessTrackHelper.ClickTheReQuestionBtn(shown);
        OnClickBtnExchangeAnswer(null);
    }

    void Reply(FloatingQuestionModel question) => Submit(question, () => Answered(question.QuestionId));

    void Answered(string questionId)
    {
        if (!_unansweredQuestionModels.Remove(questionId) || _unansweredQuestionModels.Count > 0)
            return;
        reminder?.End();
        Messenger.Broadcast(MsgType.FloatingExchangeAnswerNoPending);
    }

    /// <summary>What couldn't be sent may be asked again.</summary>
    void Submit(FloatingQuestionModel question, Action then)
    {
        _questionModels.TryAdd(question.QuestionId, question);
        Net.SubmitFloatingQuestion(Life, question, answer =>
        {
            FloatingNet.ShowWhy(answer);
            if (answer.IsGood)
                then?.Invoke();
            else
                _questionModels.Remove(question.QuestionId);
        });
    }
}
