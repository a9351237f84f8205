/*
 * Keeps the buttons, texts and backgrounds around the avatar in step with the page that is open
 * and the post it shows. OnAwake hides what isn't known yet and subscribes to messages; SetData
 * then starts the stage and sets the first layout. After that, messages about posts, unknown
 * status and the camera drive the changes. The page's state isn't stored here: the static
 * properties read it from the data module on every call, so the module has to be up to date before
 * a message is sent. The panel also measures how long it is looked at.
 */
using System;
using App.Common.Localization;
using App.Data.Models;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;
using UpdateStyle = PersonalHomePageDataModule.DataUpdateStyleEnum;

namespace KivoroFramework;

/// <summary>What a home page shows around its avatar, behind it and before it.</summary>
public partial class PersonalHomePagePreviewPanel : UIPanelViewRef<APP.PersonalHomePagePreviewPanelRef>
{
    public const string Page = "HomePage";
    const int MillisecondsInSecond = 1000;

    /// <summary>
    /// Owned by the panel and disposed of in OnClose.
    /// </summary>
    readonly ImageLoader _imageLoader = new();
    Lifetime named;
    /// <summary>
    /// isCheckTime lets Update count; _wasCovered remembers that OnPause ran, so that OnActive
    /// restores the bar after a cover but not on the first opening.
    /// </summary>
    bool isCheckTime = true, _wasCovered;
    double _stayTimeMs;
    /// <summary>
    /// Starts as FullScreen, so a first message that says FullScreen changes nothing, while a first
    /// HalfScreen does. Init has set the opening layout by itself, without animation.
    /// </summary>
    PersonalHomePageCameraScreenType _lastScreenType = PersonalHomePageCameraScreenType.FullScreen;

    static PersonalHomePageDataModule Data => DataManager.Instance.PersonalHomePageDataModule;
    static PersonalHomePageViewMgr Views => PersonalHomePageViewMgr.Instance;
    /// <summary>
    /// Null while no page is open. IsFullScreen and IsMe both become false then, so the buttons
    /// meant for other people's pages are hidden by IsFullScreen, not by IsMe.
    /// </summary>
    static IEnterMsg Opened => Data.EntryStyle == EntryStyle.None ? null : Data.EnterParams;
    static bool IsFullScreen => Opened?.IsFullScreen() ?? false;
    static bool IsMe => Opened?.IsMe() ?? false;
    static string UserId => Opened?.UserId;
    static ShowOffMsg ShowOffMsg => Data.PersonalHomePagePlayer?.GetShowOffMsg();
    static bool IsUnknownStatus => ShowOffMsg?.IsUnknownStatus() ?? false;
    static ShowOffItem CurrentShowOff => Data.PersonalHomePagePlayer?.GetCurrentShowOff();
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    /// <summary>
    /// The first argument has to be the view manager. With anything else there, or with no
    /// arguments, neither the stage nor the first layout is started.
    /// </summary>
    public override void SetData(params object[] args)
    {
        Data.DataOk = false;
        base.SetData(args);
        if (args is not [PersonalHomePageViewMgr views, ..])
            return;
        InitIndependent3DManager(views);
        Init();
    }

    public override void OnAwake()
    {
        base.OnAwake();
        foreach (var hidden in new[] { viewRef.BackBtn, viewRef.MoreBtnFriend, viewRef.MoreBtnSelf, viewRef.BtnChat,
            viewRef.FeatureShowOffBtn, viewRef.CancelFeatureShowOffBtn })
            hidden.SceneObject.SetActive(false);
        viewRef.Tipsroot.SetActive(false);
        LayoutOnAwake();
        EchoOnAwake();
        SetActiveShowOff(false);
        viewRef.FriendCanSeeBtnSelf.SceneObject.SetActive(false);
        viewRef.SwitchList.SceneObject.SetActive(false);
        viewRef.BackBtn.OnClick.Add(OnBackBtn);
        ActionsOnAwake();
        Life.Hear<PersonalHomePageCameraScreenTypeParam>(MsgType.HomePageCameraScreenChange, OnPersonalHomePageCameraChangeFov);
        Life.Hear<bool>(MsgType.HomePageIsUnknownStatus, OnPersonalHomePageIsUnknownStatus);
        Life.Hear<UpdateStyle, ShowOffItem>(MsgType.HomePageUpdateShowOff, OnHomePageUpdateShowOff);
        Life.Hear<float>(MsgType.PersonalHomePageLerpAnim, OnPersonalHomePageLerpAnim);
        Life.Hear<ShowOffItem>(MsgType.ShowOffDetailPreLoadUI, ShowOffDetailPreLoadUI);
        // Decided once, by the entry style at the time of awaking; a later change of style doesn't
        // add the listener.
        if (Data.EntryStyle == EntryStyle.RecommendDetail)
            Life.Hear<float>(MsgType.HomePageLoadingProgressChanged, OnHomePageLoadingProgressChanged);
        Life.Back(OnHandleBack);
    }

    void Init()
    {
        RefreshMoreBtn();
        RefreshBackBtn();
        ShowName();
        viewRef.Tips.Text = Text("mine_myprofile_showoff_content_empty");
        viewRef.FriendCanSeeTxt.Text = Text("space_showoff_option_onlyfriend");
        if (IsFullScreen)
            FullScreenAnim(false);
        else
            HalfScreenAnim(false);
    }

    /// <summary>
    /// The title's visibility is settled twice: at once, and again when the name arrives. Without a
    /// user id no name is asked for.
    /// </summary>
    void ShowName()
    {
        if (UserId is { } user)
            PersonalHomePageHelper.SetNoteNameAction(Life.Instead(ref named), user, viewRef.TitleTxt, _ => RefreshTitle());
        RefreshTitle();
    }

    void RefreshTitle() => SetActiveTitleTxt(true);

    public override void OnActive()
    {
        isCheckTime = true;
        base.OnActive();
        // A menu hides the phone's likes.
        if (_wasCovered && !Views.IsEchoStatus)
            SetBarActive(true);
        _wasCovered = false;
    }

    /// <summary>
    /// Reports before the counting stops, so the time up to the cover is sent and the time under it
    /// isn't counted.
    /// </summary>
    public override void OnPause(UIType coverUIType)
    {
        ReportStay();
        isCheckTime = false;
        _wasCovered = true;
        base.OnPause(coverUIType);
    }

    public override void OnAppPause(bool pauseStatus)
    {
        if (pauseStatus)
            ReportStay();
        // Matters on return, when ReportStay isn't called: whatever Update has added around the
        // break is thrown away instead of counted as looking at the page.
        _stayTimeMs = 0;
    }

    /// <summary>
    /// Cuts the time to whole milliseconds and starts again from zero, so no stretch is sent twice.
    /// A stay of 0.7 ms becomes 0, which PageTimeShowOffDetails drops.
    /// </summary>
    void ReportStay()
    {
        PersonalHomePageUIBuryPoint.PageTimeShowOffDetails((long)_stayTimeMs);
        _stayTimeMs = 0;
    }

    void Update()
    {
        // Time.Delta is in seconds: a frame of 0.016 s adds 16.
        if (isCheckTime)
            _stayTimeMs += Time.Delta * MillisecondsInSecond;
    }

    public override bool OnEscape() => false;

    /// <summary>One step at a time: what lies above, the full page, then all of it.</summary>
    bool OnHandleBack()
    {
        // The footprints panel goes first, through its own background button. A full home page
        // then takes the way of its back button; a half one, like the other styles, has its module
        // popped.
        if (UIManager.Instance.curUI is PersonalHomePageFootPrintsEntryPanel behindTheLast)
            behindTheLast.OnBgButton();
        else if (Data.EntryStyle == EntryStyle.PersonalHomePage && IsFullScreen)
            OnBackBtn();
        else
            NAModuleMgr.Instance.PopModule(null);
        return true;
    }

    public override void OnClose()
    {
        base.OnClose();
        CloseStage();
        _activityPicture?.Dispose();
        _imageLoader.Dispose();
    }

    /// <summary>
    /// The home page isn't popped here: its message is changed and the phone's side is told. The
    /// other styles pop their module, and with no page open nothing happens.
    /// </summary>
    void OnBackBtn()
    {
        if (Data.EntryStyle == EntryStyle.PersonalHomePage)
        {
            Data.EnterParams.CameraFovType = 0;
            PersonalHomePageNet.Instance.UnityBackClick();
        }
        else if (Data.EntryStyle != EntryStyle.None)
        {
            NAModuleMgr.Instance.PopModule(null);
        }
    }

    void OnHomePageUpdateShowOff(UpdateStyle dataUpdateStyle, ShowOffItem s)
    {
        SetAvatarUI();
        UpdateShowOffUI(dataUpdateStyle, s);
        ContentDetailSetData();
        // Takes the post's id from the data module, not from s, so the current post must have been
        // set before this message.
        PersonalHomePageUIBuryPoint.ExposePagePageShowOffDetail();
    }

    public void SetAvatarUI()
    {
        _imageLoader.SetImage(viewRef.HeadPortrait, ShowOffMsg?.GetProfile());
        // Lit for other people with a status of exactly 1. Without a player or a status the
        // comparison is false and the mark stays off.
        viewRef.OnlineState.SetActive(!IsMe && ShowOffMsg?.GetOnlineStatus()?.Status == 1);
    }

    /// <summary>
    /// A null post still clears the key words, the background and the friends mark before the
    /// method stops, so nothing of the last post lingers. Only Refresh animates, and only then is
    /// an existing echo bar set again.
    /// </summary>
    public void UpdateShowOffUI(UpdateStyle dataUpdateStyle, ShowOffItem s)
    {
        bool isAnimated = dataUpdateStyle == UpdateStyle.Refresh;
        SetKeyWords(s?.GetKeyWords());
        SetBg(s, isAnimated);
        SetActiveFriendCanSee(s?.ShowFriendCanSee() ?? false);
        SetActiveShowOff(s != null && !IsUnknownStatus);
        if (s == null || IsUnknownStatus)
            return;
        SetLocation(s, isAnimated);
        UpdateDataTime(s);
        SetEcho(s);
        if (isAnimated && _echoBar != null)
            SetEchoBar(s);
    }

    /// <summary>A post of which the map has told already.</summary>
    void ShowOffDetailPreLoadUI(ShowOffItem s)
    {
        SetBg(s, false);
        // A post without a creation time leaves the date texts as they are.
        if (!string.IsNullOrEmpty(s.CreateTime))
        {
            var (date, time) = PersonalHomePageDataModule.Texts(s.GetDateTime());
            UpdateText($"{date}\n{date}", $"{time}\n{time}", time);
        }
        SetLocation(s, false);
        SetActiveCanvas3D(true);
    }

    void OnHomePageLoadingProgressChanged(float progress)
    {
        // Acts when the progress is within 0.001 of 1: 0.9995 passes, 0.99 doesn't. Without a
        // current post there is nothing to uncover.
        if (Math.Abs(progress - 1) >= 0.001f || CurrentShowOff is not { } post)
            return;
        RefreshTitle();
        SetColorBg(post, false);
        SetActiveCanvas3D(true);
    }

    /// <summary>
    /// The avatar, the title and the more buttons ask the data module, not isUnknown, so both have
    /// to agree when the message is sent. The tip is for one's own page; the switch list is set up
    /// again once the status is known.
    /// </summary>
    void OnPersonalHomePageIsUnknownStatus(bool isUnknown)
    {
        SetUnknownStatusBg(isUnknown);
        SetAvatarUI();
        viewRef.Tipsroot.SetActive(isUnknown && IsMe);
        if (!isUnknown)
            InitSwitchList();
        else
            viewRef.SwitchList.SceneObject.SetActive(false);
        SetActiveShowOff(!isUnknown);
        RefreshMoreBtn();
    }

    void OnPersonalHomePageCameraChangeFov(PersonalHomePageCameraScreenTypeParam param)
    {
        // A repeated type would run the animation and force the message bar again.
        if (param.ScreenType == _lastScreenType)
            return;
        _lastScreenType = param.ScreenType;
        // Any type other than HalfScreen is treated as full.
        if (param.ScreenType == PersonalHomePageCameraScreenType.HalfScreen)
            HalfScreen();
        else
            FullScreen();
    }

    public void FullScreen()
    {
        RefreshScreen();
        FullScreenAnim(true);
        _homePageShowOffBubble.FullScreen(IsMe);
        ForceOpenMsgBar();
        UpdateIsShowGuide(true);
    }

    public void HalfScreen()
    {
        RefreshScreen();
        HalfScreenAnim(true);
        _homePageShowOffBubble.HalfScreen(IsMe);
        ForceCloseMsgBar();
        UpdateIsShowGuide(false);
    }

    /// <summary>
    /// The buttons and the title follow IsFullScreen, which asks the entry message and not the
    /// camera's type, so that message must already tell the new state.
    /// </summary>
    void RefreshScreen()
    {
        canLerp = false;
        RefreshBackBtn();
        RefreshTitle();
        RefreshMoreBtn();
    }

    /// <summary>
    /// Asking for the title isn't enough: on one's own ShowOffHistoryDetail page it stays hidden
    /// even with b true and a full screen.
    /// </summary>
    void SetActiveTitleTxt(bool b) =>
        viewRef.NameArea.SceneObject.SetActive(b && IsFullScreen && !(Data.EntryStyle == EntryStyle.ShowOffHistoryDetail && IsMe));

    /// <summary>
    /// The two more buttons need a finished panel, a known status and a post, and at most one of
    /// them shows. The chat button needs none of these, just somebody else's full page.
    /// </summary>
    public void RefreshMoreBtn()
    {
        bool isShown = Data.InitPanelDone && IsFullScreen && !IsUnknownStatus && CurrentShowOff != null;
        viewRef.MoreBtnSelf.SceneObject.SetActive(isShown && IsMe);
        viewRef.MoreBtnFriend.SceneObject.SetActive(isShown && !IsMe);
        viewRef.BtnChat.SceneObject.SetActive(IsFullScreen && !IsMe);
    }

    void RefreshBackBtn() => viewRef.BackBtn.SceneObject.SetActive(IsFullScreen);

    public void SetActiveShowOff(bool active)
    {
        RefreshTitle();
        // False moves the canvas by 10000 on all three axes instead of switching it off.
        SetActiveCanvas3D(active);
        SetActiveEchoEntryBtn(active);
    }

    /// <summary>
    /// The "or" belongs to the pattern after "is", so the conditions before it hold for both
    /// styles.
    /// </summary>
    void SetActiveFriendCanSee(bool active) => viewRef.FriendCanSeeBtnSelf.SceneObject.SetActive(
        active && IsMe && !IsUnknownStatus && Data.EntryStyle is EntryStyle.PersonalHomePage or EntryStyle.ShowOffHistoryDetail);
}
