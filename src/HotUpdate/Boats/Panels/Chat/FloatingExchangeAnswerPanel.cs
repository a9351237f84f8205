/*
 * Lets one choose between the answers A and B of a question and hands the choice to a callback.
 * SetData takes the questions and callbacks, and OnStart then has InitUI show the first question
 * and InitEvent join the buttons. The state of the question when it was shown, kept in
 * _originState, decides whether one may choose, submit or ask, and whether the other's choice is
 * seen. Choose writes straight into the question's answers, which submitting passes on and
 * ChangeNext clears before it shows the next one. Finish closes the panel before it runs a
 * callback.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using App.Common.Localization;
using Extension;
using HotUpdate.Application.Module.Floating.MVC.Model;
using Answer = HotUpdate.Application.Module.Floating.MVC.Model.FloatingQuestionModel.Answer;

namespace KivoroFramework;

/// <summary>A question with two answers: one chooses it, or answers it, and once both have answered both see what the other one has chosen.</summary>
public class FloatingExchangeAnswerPanel : UIPanelViewRef<APP.FloatingExchangeAnswerPanelRef>
{
    /// <summary>
    /// Left padding of an answer's text, wider where an emoji stands before the words.
    /// </summary>
    const int WithEmoji = 128, WithoutEmoji = 40;

    static readonly Color ready = Color.Parse("#F2776B"), notYet = Color.Parse("#F2776BA0");

    List<FloatingQuestionModel> _questionModels = [];
    FloatingQuestionModel _curQuestionModel;
    Action<FloatingQuestionModel> _onSubmit, _onAskBtn;
    /// <summary>
    /// Taken in InitUI and not read anew, so that choosing, which already adds an answer to the
    /// question, cannot change what the panel allows.
    /// </summary>
    int _originState;

    /// <summary>One of the two answers: its button, its text, and the faces of those who have chosen it.</summary>
    readonly record struct Place(string Value, Button Button, AutoResizeTextBox Text, SceneObject Line, SceneObject Mine, SceneObject Theirs);

    /// <summary>
    /// Built anew at each read, with the parts looked up by name under each button, so those names
    /// have to stay in the prefab.
    /// </summary>
    Place[] Places => [Of("A", viewRef.BtnAnswer1, viewRef.TxtBoxAnswer1), Of("B", viewRef.BtnAnswer2, viewRef.TxtBoxAnswer2)];

    static Place Of(string value, Button button, AutoResizeTextBox text)
    {
        return new(value, button, text, Part("Line"), Part("Img1"), Part("Img2"));

        SceneObject Part(string name) => button.Transform.FindDeep(name).SceneObject;
    }

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.BtnAsk.SceneObject.SetActive(false);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Needs the list and the submit callback in this order; a third argument, the callback for
        // asking, may be absent. If they do not match, the list stays empty and InitUI shows no
        // question.
        if (args is not [List<FloatingQuestionModel> questions, Action<FloatingQuestionModel> submit, .. var more])
            return;
        (_questionModels, _onSubmit, _onAskBtn) = (questions, submit, more.FirstOrDefault() as Action<FloatingQuestionModel>);
        viewRef.BtnAsk.SceneObject.SetActive(_onAskBtn != null);
    }

    public override void OnStart()
    {
        base.OnStart();
        InitUI();
        InitEvent();
        // Has to follow InitUI, which picks the current question.
        if (_curQuestionModel?.QuestionState == FloatingQuestionModel.Both)
            FloatingBusinessTrackHelper.ViewDialogFloatingExchangeAnswerComplete(_curQuestionModel);
        if (FloatingMdu.GetInstance().FloatingCtrlGroup?.FloatingNpcCtrl.GetMessage() is { } bubble && bubble != null)
        {
            bubble.SetIsShowByCanvasGroup(false);
            // The bubble may be gone by the time the panel ends, hence the check that it is still
            // alive.
            Life.OnEnd(() => bubble.Alive()?.SetIsShowByCanvasGroup(true));
        }
    }

    public override void OnClose()
    {
        // Counted before the base closes the panel.
        Count("close");
        base.OnClose();
    }

    void InitUI()
    {
        // Takes the first question only if none is set, so that the one ChangeNext has picked
        // stays. With an empty list the panel is left as it is.
        if ((_curQuestionModel ??= _questionModels.FirstOrDefault()) is not { } question)
            return;
        _originState = question.QuestionState;
        viewRef.TxtBoxDes.text = question.QuestionDesc;
        foreach (var place in Places)
        {
            // A choice that is missing counts as an empty text, without emoji.
            var (emoji, words) = Split(question.Choices?.Find(choice => choice.Value == place.Value)?.Desc ?? "");
            place.Text.padding = place.Text.padding with { Left = emoji == "" ? WithoutEmoji : WithEmoji };
            place.Text.Transform.FindDeep("TxtEmoji").Get<Label>().Text = emoji;
            place.Text.text = words;
            SetIsShowOutline(place.Button, false);
        }
        bool isMine = question.IsSelfQuestioner, isSettled = _originState >= FloatingQuestionModel.OnlyMe;
        // The one who asks submits while the question is Open, the other one when it is OnlyOther.
        // In the state OnlyMe neither holds, and the box with the waiting text is shown instead.
        bool maySubmit = _originState == (isMine ? FloatingQuestionModel.Open : FloatingQuestionModel.OnlyOther);
        // Meant for the one who did not pose the question, until both have answered, and only if a
        // callback came with SetData.
        bool mayAsk = !isMine && _originState != FloatingQuestionModel.Both && _onAskBtn != null;
        viewRef.BtnSubmit.SceneObject.SetActive(maySubmit);
        viewRef.BtnChangeNext.SceneObject.SetActive(isMine && maySubmit);
        viewRef.BtnAsk.SceneObject.SetActive(mayAsk);
        viewRef.BtnArea.SetActive(maySubmit || mayAsk);
        viewRef.TBoxState.SceneObject.SetActive(isSettled);
        viewRef.TBoxState.text = Text(
            _originState == FloatingQuestionModel.Both ? "world_floating_matching_question_button_end" : "world_floating_matching_question_popup_wait");
        // Stays off until Choose has been called for this question.
        SetBtnSubmitEnable(false);
        SetAnswerStatus();
        FloatingBusinessTrackHelper.ViewDialogFloatingExchangeAnswer(question);
    }

    /// <summary>An answer may begin with an emoji of its own: "🌊@The sea".</summary>
    internal static (string Emoji, string Words) Split(string description) =>
        description.IndexOf('@') is var at and >= 0 ? (description[..at], description[(at + 1)..]) : ("", description);

    void InitEvent()
    {
        viewRef.BtnAsk.OnClick.Add(() => Finish(() => _onAskBtn(_curQuestionModel)));
        // Counted before Finish, so a tap during closing is still counted, though it submits
        // nothing.
        viewRef.BtnSubmit.OnClick.Add(() =>
        {
            Count("exchange_now");
            Finish(() =>
            {
                if (_curQuestionModel.MySelfAnswer != null)
                    _onSubmit?.Invoke(_curQuestionModel);
            });
        });
        foreach (var place in Places)
            place.Button.OnClick.Add(() => Choose(place));
        viewRef.BtnChangeNext.OnClick.Add(ChangeNext);
    }

    void Finish(Action then)
    {
        // A second tap while the panel closes is dropped, so the callback does not run twice.
        if (IsCloseing)
            return;
        Close();
        then();
    }

    void Choose(Place chosen)
    {
        // One's own answer is already given from OnlyMe on, and can no longer be changed.
        if (_originState >= FloatingQuestionModel.OnlyMe)
            return;
        var mine = _curQuestionModel.MySelfAnswer;
        // The first tap adds an answer under one's own id; later taps reuse it.
        if (mine == null)
            (_curQuestionModel.Answers ??= []).Add(mine = new(DataManager.GetMyUid(), []));
        // Replaced, not added to: A and then B leaves B alone.
        mine.Values = [chosen.Value];
        // Places makes new values here, but a record struct compares by its members, so the chosen
        // one is still found.
        foreach (var place in Places)
            SetIsShowOutline(place.Button, place == chosen);
        SetBtnSubmitEnable(true);
        SetAnswerStatus();
        Count("choices" + chosen.Value);
    }

    /// <summary>
    /// Goes round in a circle: with three questions, the one after index 2 is (2 + 1) % 3 = 0.
    /// </summary>
    void ChangeNext()
    {
        Count("changeone");
        if (_questionModels.Count < 2)
        {
            UIManager.Instance.ShowMessageWithKey("map_echo_echolistpage_toast_nomoreecho");
            return;
        }
        // Drops a choice that was not submitted, so that the question is unanswered when it comes
        // round again.
        _curQuestionModel.Answers = null;
        _curQuestionModel = _questionModels[(_questionModels.IndexOf(_curQuestionModel) + 1) % _questionModels.Count];
        // Also takes _originState from the new question and switches the submit button off again.
        InitUI();
    }

    /// <summary>The faces of those who have chosen. Where both have chosen the same, it is green.</summary>
    void SetAnswerStatus()
    {
        var people = FloatingMdu.GetInstance().Model?.CurrentFloatingStateInfo;
        // The other's choice stays null until both have answered, so it is not given away early.
        // If both chose A, then A shows two faces on green and B stays white without a line.
        string mine = Chosen(_curQuestionModel.MySelfAnswer), theirs = _originState == FloatingQuestionModel.Both ? Chosen(_curQuestionModel.OtherAnswer) : null;
        foreach (var place in Places)
        {
            bool isMine = place.Value == mine, isTheirs = place.Value == theirs;
            place.Line.SetActive(isMine || isTheirs);
            Show(place.Mine, isMine, people?.MySelfInfo.Profile);
            Show(place.Theirs, isTheirs, people?.OtherInfo.Profile);
            place.Button.Get<Image>().Sprite = isMine && isTheirs ? viewRef.BGBtnGreen : viewRef.BGBtnWhite;
        }

        // No answer gives null, which matches neither A nor B, so no face is shown.
        static string Chosen(Answer answer) => answer?.Values?.FirstOrDefault();

        static void Show(SceneObject mark, bool isShown, string face)
        {
            mark.SetActive(isShown);
            // Not awaited: the mark is visible at once, and the face follows when it has loaded.
            if (isShown)
                _ = mark.Transform.Find("Img").Get<Image>().LoadImageFromUrlAsync(face);
        }
    }

    void SetBtnSubmitEnable(bool isEnabled)
    {
        viewRef.BtnSubmit.Get<Image>().Color = isEnabled ? ready : notYet;
        viewRef.BtnSubmit.Interactable = isEnabled;
    }

    static void SetIsShowOutline(Component below, bool isShown) => below.Transform.FindDeep("Outline").SceneObject.SetActive(isShown);

    /// <summary>
    /// Does nothing while there is no question, as when the panel closes after an empty list.
    /// </summary>
    void Count(string action)
    {
        if (_curQuestionModel != null)
            FloatingBusinessTrackHelper.ClickDialogFloatingExchangeAnswer(_curQuestionModel, action);
    }
}
