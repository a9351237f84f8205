namespace KivoroFramework;

/// <summary>Four questions with two answers each, one after the other.</summary>
public class NewUserMyImagePanel : NewUserBasePanel<APP.NewUserMyImagePanelRef, NewUserMyImageNode>
{
    public enum ProgressState { None, First, Second, Third, Fourth, GeneratingAvatar }

    const float TIMEOUT_DURATION = 2, BarSeconds = .5f, TurnDegrees = 360;
    const string StartPage = "PageNewUserQuestionStart";

    [Runtime] QuestionPages pages;
    [Runtime] bool _isCircling, _isWaitingEnterPage, hasStarted;
    [Runtime] double _timeoutStartTime;
    [Runtime] Tween bar;

    NewUserEffect Effect => NewUserMdu.NewUserEffect;

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        Effect.PlayMyImageAnimEnter();
        viewRef.StartQuestionBtn.OnClick.Add(OnClickStartQuestionBtn);
        pages = new(Life, NewUserMdu.Model.AnswerDic, viewRef.Curve, viewRef.Page1, viewRef.Page2, viewRef.Page3, viewRef.Page4)
        {
            Next = () =>
            {
                Effect.PlayAnswerAnimEnter((int)pages.Current);
                CheckTabIndex();
            },
            Back = () =>
            {
                Effect.PlayAnswerAnimBack((int)pages.Current + 1);
                CheckTabIndex();
            },
            Done = () =>
            {
                Messenger.Broadcast(MsgType.NewUserBGMButtonShow, true);
                CurrentNode?.NextNode();
            },
        };
        viewRef.QuestionBackBtn.OnClick.Add(pages.GoBack);
        viewRef.SliderRoundImg.MaxValue = QuestionPages.Count;
        viewRef.SliderRoundImg.Interactable = false;
        EnterDefaultState();
        ReqMbtiList();
    }

    void EnterDefaultState()
    {
        pages.Reset();
        viewRef.MyImageRoot.SetActive(true);
        viewRef.QuestionRoot.SetActive(false);
        ShowCircle(false);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(StartPage));
        Messenger.Broadcast(MsgType.NewUserBGMButtonShow, true);
    }

    public override void OnClose()
    {
        bar?.Kill();
        base.OnClose();
    }

    void ReqMbtiList() => NewUserMdu.Net.ReqMBTIList(questions =>
    {
        bool isReady = pages.Fill(questions), isWaiting = _isCircling;
        ShowCircle(false);
        if (isReady && isWaiting)
            FirstState();
    }, null);

    public void OnClickStartQuestionBtn()
    {
        if (hasStarted || _isCircling)
            return;
        BusinessTrackHelper.ClickCard(new BusinessTrackHelper.Builder().SetPage(StartPage).SetActionID("start_answering"));
        if (pages.IsFilled)
        {
            FirstState();
            return;
        }
        ShowCircle(true);
        ReqMbtiList();
    }

    void ShowCircle(bool shown)
    {
        _isCircling = shown;
        viewRef.AnswerLoadingImage.SceneObject.SetActive(shown);
        viewRef.StartQuestionText.SceneObject.SetActive(!shown);
    }

    void FirstState()
    {
        hasStarted = true;
        Messenger.Broadcast(MsgType.NewUserBGMButtonShow, false);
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
        pages.Begin();
        CheckTabIndex();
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
        int page = (int)pages.Current;
        viewRef.TabIndexText.Text = $"{page}/{QuestionPages.Count}";
        viewRef.QuestionBackBtn.SceneObject.SetActive(page > 1);
        var slider = viewRef.SliderRoundImg;
        bar?.Kill();
        bar = Tween.Between(slider.Value, page, BarSeconds, value => slider.Value = value).SetTarget(slider);
    }
}
