using System;

namespace KivoroFramework;

/// <summary>Four questions with two answers each, one after the other.</summary>
public class NewUserMyImagePanel : NewUserBasePanel<APP.NewUserMyImagePanelRef, NewUserMyImageNode>
{
    public enum ProgressState { None, First, Second, Third, Fourth, GeneratingAvatar }

    const int Questions = 4;
    const float TIMEOUT_DURATION = 2, TurnAfter = .1f, LastTurnAfter = .2f, BarSeconds = .5f, TurnDegrees = 360;
    const string StartPage = "PageNewUserQuestionStart";

    [Runtime] ProgressState _progressState;
    [Runtime] bool _isCircling, _isNetReqComplete, _isWaitingEnterPage, isTurning;
    [Runtime] double _timeoutStartTime;
    [Runtime] NewUserAnswerPageAnimationMono[] pages;
    [Runtime] Tween bar;

    NewUserEffect Effect => NewUserMdu.NewUserEffect;

    public override void OnAwake()
    {
        base.OnAwake();
        pages = [viewRef.Page1, viewRef.Page2, viewRef.Page3, viewRef.Page4];
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Effect.PlayMyImageAnimEnter();
        viewRef.StartQuestionBtn.OnClick.Add(OnClickStartQuestionBtn);
        viewRef.QuestionBackBtn.OnClick.Add(OnClickQuestionBackBtn);
        for (int i = 0; i < Questions; i++)
            pages[i].SetClickedCallback(SwitchAnswer, i + 1, ProgressState.First + i, viewRef.Curve);
        viewRef.SliderRoundImg.MaxValue = Questions;
        viewRef.SliderRoundImg.Interactable = false;
        SystemEventManager.Instance.AddAction(OnHandleBack);
        EnterDefaultState();
        ReqMbtiList();
    }

    public override void OnClose()
    {
        SystemEventManager.Instance.RemoveAction(OnHandleBack);
        bar?.Kill();
        base.OnClose();
    }

    static bool OnHandleBack() => true;

    void EnterDefaultState()
    {
        _progressState = ProgressState.None;
        _isCircling = isTurning = false;
        viewRef.MyImageRoot.SetActive(true);
        viewRef.QuestionRoot.SetActive(false);
        foreach (var page in pages)
            page.SceneObject.SetActive(false);
        NewUserMdu.Model.ClearAnswerDic();
        ShowCircle();
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(StartPage));
        CheckTabIndex();
        Messenger.Broadcast(MsgType.NewUserBGMButtonShow, true);
    }

    void ReqMbtiList() => NewUserMdu.Net.ReqMBTIList(questions =>
    {
        if (_isNetReqComplete)
            return;
        if (questions.Count != Questions)
        {
            YLog.Error($"the list of questions has {questions.Count}, not {Questions}");
            _isCircling = false;
            ShowCircle();
            return;
        }
        for (int i = 0; i < Questions; i++)
            pages[i].FillData(questions[i]);
        _isNetReqComplete = true;
        if (_isCircling)
            FirstState();
    }, null);

    public void OnClickStartQuestionBtn()
    {
        if (_progressState != ProgressState.None || _isCircling)
            return;
        BusinessTrackHelper.ClickCard(new BusinessTrackHelper.Builder().SetPage(StartPage).SetActionID("start_answering"));
        if (_isNetReqComplete)
        {
            FirstState();
            return;
        }
        _isCircling = true;
        ShowCircle();
        ReqMbtiList();
    }

    void ShowCircle()
    {
        viewRef.AnswerLoadingImage.SceneObject.SetActive(_isCircling);
        viewRef.StartQuestionText.SceneObject.SetActive(!_isCircling);
    }

    void FirstState()
    {
        _isCircling = false;
        ShowCircle();
        Messenger.Broadcast(MsgType.NewUserBGMButtonShow, false);
        _progressState = ProgressState.First;
        viewRef.MyImageRoot.SetActive(false);
        _timeoutStartTime = Time.SinceStart;
        _isWaitingEnterPage = true;
        Effect.PlayAnswerAnimEnter(1, ShowFirstPageWaitingAnimEnd);
    }

    /// <summary>The capsule has landed, or takes too long.</summary>
    void ShowFirstPageWaitingAnimEnd()
    {
        if (!_isWaitingEnterPage)
            return;
        _isWaitingEnterPage = false;
        viewRef.QuestionRoot.SetActive(true);
        pages[0].SceneObject.SetActive(true);
        CheckTabIndex();
        pages[0].PageEnterAnimation();
    }

    void Update()
    {
        if (_isCircling)
            viewRef.AnswerLoadingImage.Transform.LocalEuler = new(0, 0, -TurnDegrees * (float)Time.Now % 360);
        if (!_isWaitingEnterPage || Time.SinceStart - _timeoutStartTime < TIMEOUT_DURATION)
            return;
        YLog.Debug($"[NewUserMyImagePanel] FirstState PlayEffectEnter timeout after {TIMEOUT_DURATION} seconds");
        ShowFirstPageWaitingAnimEnd();
    }

    void CheckTabIndex()
    {
        int page = _progressState is >= ProgressState.First and <= ProgressState.Fourth ? (int)_progressState : 0;
        viewRef.TabIndexText.Text = $"{page}/{Questions}";
        viewRef.QuestionBackBtn.SceneObject.SetActive(_progressState != ProgressState.First);
        var slider = viewRef.SliderRoundImg;
        bar?.Kill();
        bar = Tween.Between(slider.Value, page, BarSeconds, value => slider.Value = value).SetTarget(slider);
    }

    void SwitchAnswer(string question, NewUserMyImageModel.OptionsItem option, ProgressState answered)
    {
        if (option != null)
            NewUserMdu.Model.AnswerDic[question] = option.option_letter;
        if (isTurning || answered != _progressState)
            return;
        isTurning = true;
        Life.After(answered == ProgressState.Fourth ? LastTurnAfter : TurnAfter, () => NextPage(answered));
    }

    void NextPage(ProgressState answered)
    {
        isTurning = false;
        var page = pages[(int)answered - 1];
        if (answered == ProgressState.Fourth)
        {
            isTurning = true;
            page.PageExitAnimation(() =>
            {
                Messenger.Broadcast(MsgType.NewUserBGMButtonShow, true);
                CurrentNode?.NextNode();
            });
            return;
        }
        page.SwitchExitAnimation();
        var next = pages[(int)answered];
        next.SwitchEnterAnimation();
        _progressState = answered + 1;
        Effect.PlayAnswerAnimEnter((int)_progressState);
        CheckTabIndex();
    }

    public void OnClickQuestionBackBtn()
    {
        if (isTurning || _progressState is < ProgressState.Second or > ProgressState.Fourth)
            return;
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage($"PageNewUserQuestion{(int)_progressState}").SetActionID("return"));
        int page = (int)_progressState;
        _progressState--;
        Effect.PlayAnswerAnimBack(page);
        pages[page - 1].Back();
        pages[page - 2].Back();
        CheckTabIndex();
    }
}
