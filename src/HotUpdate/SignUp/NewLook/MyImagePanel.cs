/*
 * Runs the page on which a person answers four questions and the server makes a look of them.
 * Questions and silhouette load side by side, and Begin is tried as each arrives, but acts only
 * once both are there and the start button was pressed. After the last answer Generate asks for
 * the look, and OpenSkinTones hands it to SkinToneUI as soon as the silhouette is in place too. A
 * person who has answered before goes straight to generating. The pause cover works apart from all
 * this.
 */
using System.Collections.Generic;

namespace KivoroFramework;

/// <summary>A question and its answers.</summary>
public class PageAnimation : NewUserAnswerPageAnimationMono;

/// <summary>Asks four questions and has the server choose a look by the answers.</summary>
public class MyImagePanel : UIPanelViewRef<APP.MyImagePanelRef>
{
    const string StartPage = "PageNewUserQuestionStart";
    const float TurnDegrees = 360;
    /// <summary>
    /// Matches UnCompleteDressUp, the fourth value of RegisterFlowBlockingProgress; from there on
    /// the questions are done.
    /// </summary>
    const int Answered = 3;

    readonly OrderedDictionary<string, string> answerDic = [];
    [Runtime] QuestionPages pages;
    [Runtime] NewUserAnim _newUserAnim;
    [Runtime] AssetListModel look;
    Lifetime lookAsked;
    [Runtime] bool _isCircling, _isAvatarInScreenCenter, isGenerating;
    [Runtime] long _startAvatarWaitingTime;

    /// <summary>
    /// An unknown region is passed as empty, because null would mean that the phone app hasn't told
    /// it yet.
    /// </summary>
    public NewUserOnboardingNet Net { get; } = new(() => DataManager.GetRegion() ?? "", () => Game.SkinToneWorld.IsAvtive());

    public static void ShowMyself() => UIManager.Instance.ShowUI(UIType.MyImagePanel);

    public static void CloseMyself() => UIManager.Instance.CloseUI(UIType.MyImagePanel, immediately: true);

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // The actions use _newUserAnim without a check, which holds because pages.Begin is called
        // only once it is there.
        pages = new(Life, answerDic, viewRef.Curve, viewRef.Page1, viewRef.Page2, viewRef.Page3, viewRef.Page4)
        {
            Next = () => _newUserAnim.AddState(),
            Back = () => _newUserAnim.SubState(),
            Done = () =>
            {
                _newUserAnim.AddState();
                Generate();
            },
        };
        pages.Reset();
        viewRef.StartQuestionBtn.OnClick.Add(OnClickStartQuestionBtn);
        // The phone app's own button stands there, and does the same as the back key.
        viewRef.QuestionBackBtn.SceneObject.SetActive(false);
        viewRef.GeneratingFailBtn.OnClick.Add(Retry);
        viewRef.QuestionRoot.SetActive(false);
        viewRef.AvatarGeneratingRoot.SetActive(false);
        viewRef.AvatarRT.SceneObject.SetActive(false);
        viewRef.AvatarLoadingImage.SetActive(false);
        bool isAnswered = NewUserModuleEntry.RegisterFlowBlockingProgress >= Answered;
        viewRef.MyImageRoot.SetActive(!isAnswered);
        ShowCircle(false);
        if (isAnswered)
        {
            // Has to come before LoadAvatar, as it sets isGenerating. A silhouette that is cached
            // calls back within LoadAvatar and wouldn't be shown otherwise.
            Generate();
            LoadAvatar();
            return;
        }
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage(StartPage));
        // Loading starts before the button is pressed, to shorten the wait after it.
        Ask();
    }

    public override void OnClose()
    {
        Net.Dispose();
        base.OnClose();
    }

    void Ask()
    {
        LoadAvatar();
        Net.ReqMBTIList(questions =>
        {
            pages.Fill(questions);
            Begin();
        }, null);
    }

    void LoadAvatar() => MyImageAvatarManager.Instance.StartLoadAvatarWithPath(anim =>
    {
        // The cache outlives the page, so the callback can come when this component has been
        // destroyed and equals null.
        if (this == null)
            return;
        _newUserAnim = anim;
        // The message is only for somebody who has pressed the button and waits. A failure before
        // that stays silent, as the press asks again.
        if (anim == null)
        {
            // The button can be pressed again.
            if (_isCircling)
                UIManager.Instance.ShowMessageWithKey("global_toast_network_popup_error");
            ShowCircle(false);
            return;
        }
        if (isGenerating)
        {
            // Here the questions were skipped and no answer has called AddState, so the silhouette
            // gets all its states at once.
            anim.CompleteAddState();
            ShowAvatar();
        }
        Begin();
    });

    public void OnClickStartQuestionBtn()
    {
        // While the circle turns, another press would only ask again.
        if (_isCircling)
            return;
        BusinessTrackHelper.ClickCard(new BusinessTrackHelper.Builder().SetPage(StartPage).SetActionID("start_answering"));
        ShowCircle(true);
        // One missing part is enough to ask for both; a silhouette that is there comes back at
        // once from the cache.
        if (pages.IsFilled && _newUserAnim != null)
            Begin();
        else
            Ask();
    }

    /// <summary>Once the person wants to and all is there.</summary>
    void Begin()
    {
        // _isCircling stands for the press of the button. ShowCircle clears it below, so a later
        // arrival can't begin the questions a second time.
        if (!_isCircling || !pages.IsFilled || _newUserAnim == null)
            return;
        ShowCircle(false);
        viewRef.MyImageRoot.SetActive(false);
        viewRef.QuestionRoot.SetActive(true);
        ShowAvatar();
        pages.Begin();
    }

    void ShowAvatar()
    {
        viewRef.AvatarRT.SceneObject.SetActive(true);
        var anchor = viewRef.AvatarAnchor.Transform.Position;
        _newUserAnim.BindAvatarRT(viewRef.AvatarRT, new(anchor.X, anchor.Y), () =>
        {
            _isAvatarInScreenCenter = true;
            OpenSkinTones();
        });
    }

    /// <summary>To the question before; from the first one, and from a look that can't be had, out of the page.</summary>
    public override bool OnEscape()
    {
        // False leaves the key to the caller, which is how the page can be left.
        if (isGenerating || pages.Current < NewUserMyImagePanel.ProgressState.Second)
            return false;
        pages.GoBack();
        return true;
    }

    void ShowCircle(bool shown)
    {
        _isCircling = shown;
        viewRef.AnswerLoadingImage.SceneObject.SetActive(shown);
        viewRef.StartQuestionText.SceneObject.SetActive(!shown);
    }

    void Update()
    {
        // Turns by the clock and not by frames, one full turn a second. At 2.25 the product is
        // -810, and the remainder, which keeps its sign, is -90 degrees.
        if (_isCircling)
            viewRef.AnswerLoadingImage.Transform.LocalEuler = new(0, 0, -TurnDegrees * (float)Time.Now % 360);
    }

    void Generate()
    {
        // Nothing here sets it back: from now on OnEscape no longer goes to an earlier question,
        // and a silhouette that loads late is completed at once.
        isGenerating = true;
        viewRef.QuestionRoot.SetActive(false);
        viewRef.AvatarGeneratingRoot.SetActive(true);
        BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PageNewUserImagePending"));
        AskLook();
    }

    void Retry()
    {
        BusinessTrackHelper.ClickCard(new BusinessTrackHelper.Builder().SetPage("PageNewUserImageFail").SetActionID("retry"));
        AskLook();
    }

    void AskLook()
    {
        // Taken anew for each try, so the duration reported with a failure covers the last try and
        // not the whole wait.
        _startAvatarWaitingTime = TimeUtility.GetTimeStamp();
        ShowFailed(false);
        Net.ReqAssetsList(Life.Instead(ref lookAsked), answerDic, answer =>
        {
            look = answer;
            // The look can still come after a failure was shown, so the sign of it is taken back
            // here.
            ShowFailed(false);
            OpenSkinTones();
        }, () => ShowFailed(true));
    }

    void ShowFailed(bool failed)
    {
        // After skipped questions the look can fail before the silhouette has loaded; then only
        // the page shows it.
        if (_newUserAnim != null)
            _newUserAnim.avatarLoadFail = failed;
        viewRef.GeneratingFailBtn.SceneObject.SetActive(failed);
        viewRef.GeneratingFailText.SetActive(failed);
        viewRef.GeneratingText.SetActive(!failed);
        if (failed)
            BusinessTrackHelper.ExposePage(new BusinessTrackHelper.Builder().SetPage("PageNewUserImageFail")
                .SetDurationTime(TimeUtility.GetTimeStamp() - _startAvatarWaitingTime));
    }

    void OpenSkinTones()
    {
        // Look and silhouette come in either order, and each calls this; the second one gets
        // through. Clearing the flag keeps the skin tones from being opened again by another
        // answer.
        if (look == null || !_isAvatarInScreenCenter)
            return;
        _isAvatarInScreenCenter = false;
        // Reports the progress from which SetData skips the questions.
        NativeServiceUtil.NotifyNANewUserInfo((int)MyImageNetModel.RegisterFlowBlockingProgress.UnCompleteDressUp);
        SkinToneUI.ShowMyself(look, this);
    }

    /// <summary>The avatar takes the silhouette's place.</summary>
    public void HideGeneratingLoading()
    {
        viewRef.AvatarGeneratingRoot.SetActive(false);
        // Needs the silhouette, which is there once OpenSkinTones has got through.
        _newUserAnim.avatarLoadFinish = true;
    }
}

/// <summary>Covers the questions while the page is paused.</summary>
public class MyImagePauseCoverMono : Component
{
    /// <summary>
    /// Hidden at first, so the cover shows only after a pause has been reported.
    /// </summary>
    void Start() => OnReceivePagePause(false);

    public void OnReceivePagePause(bool isPause) => SceneObject.SetActive(isPause);
}
