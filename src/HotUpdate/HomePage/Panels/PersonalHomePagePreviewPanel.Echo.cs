/*
 * Shows how many echoes a post has and lets a visitor answer it by keyboard or voice. EchoOnAwake
 * hides everything and subscribes; the load-finish message then brings up the echo bar, built once
 * by SetEchoBar and updated after that. The bar's callbacks lead into ClickKeyboard or ClickVoice
 * and come back through EchoFinish, with _curEchoType and Views.IsEchoStatus holding the state in
 * between. Texts and badge are filled by SetEcho. Opening the square or the input panel goes
 * through WithWriter, which fetches the page owner's user info and keeps it.
 */
using System.Collections.Generic;
using App.Data.Models;
using EntryStyle = PersonalHomePageDataModule.EntryStyleEnum;
using From = KivoroFramework.SayHiEchoBornPanel.BusinessFromType;
using RecordType = KivoroFramework.SayHiEchoBornPanel.SayHiRecordType;
using ShowOffItem = ShowOffListURLMsg.ShowOffItem;

namespace KivoroFramework;

// Answers to the post: how many there are, and the bar with which visitors give one.
public partial class PersonalHomePagePreviewPanel
{
    /// <summary>
    /// MostShown is the limit given to the number formatter and also the count from which the
    /// unread badge leaves out its own plus sign. FirstFrames is a number of frames, not seconds.
    /// </summary>
    const int None = -1, MostShown = 99, FirstFrames = 3;

    /// <summary>Where they are, likes would be in the way.</summary>
    static readonly UIType[] _menus =
        [UIType.CommonHandlePanel, UIType.CommonConfirmPanel, UIType.VisibleRangePanel, UIType.ContainerPhotoPreviewPanel];

    /// <summary>
    /// Keyed by ShowOffID, so a post that is visited again reuses its bubble. The entries live
    /// until Life ends, when EchoOnAwake's handler destroys them.
    /// </summary>
    readonly Dictionary<string, KeyworldBubbleItem> _bubbleItemDic = [];
    /// <summary>
    /// Null until SetEchoBar has run once; that null is what tells a first showing, which is
    /// delayed, from a later one.
    /// </summary>
    EchoBar _echoBar;
    /// <summary>
    /// Kept from the first reply about UserId, so later openings need no request. A null reply is
    /// not remembered as an answer, and the next call asks again.
    /// </summary>
    asset_user_info _assetUserInfo;

    /// <summary>What is being made: <see cref="RecordType"/>, or <see cref="None"/>.</summary>
    int _curEchoType = None;

    /// <summary>
    /// With other entry styles SetActiveEchoEntryBtn does nothing, and refreshed numbers are not
    /// listened to.
    /// </summary>
    static bool HasEchoEntry => Data.EntryStyle is EntryStyle.PersonalHomePage or EntryStyle.ShowOffHistoryDetail;

    void EchoOnAwake()
    {
        MonoUtility.SetIntervalTime(viewRef.EchoEntryBtn);
        viewRef.EchoEntryBtn.OnClick.Add(OnEchoEntryBtn);
        viewRef.EchoBar.SetActive(false);
        viewRef.AddEchoTxtImg.SetActive(false);
        SetActiveEchoEntryBtn(false);
        Life.Hear(MsgType.HomePageLoadFinish, OnLoadFinish);
        if (HasEchoEntry)
            Life.Hear<string, int, int>(MsgType.PersonalHomePageRefreshEchoNumber, OnPersonalHomePageRefreshEchoNumber);
        // The bubbles are made by KeyworldBubbleMgr, so they are handed back to it one by one when
        // the page ends.
        Life.OnEnd(() =>
        {
            foreach (var bubble in _bubbleItemDic.Values)
                KeyworldBubbleMgr.Instance.DestroyKeyworldBubbleItem(bubble);
        });
    }

    /// <summary>
    /// Owners get the button only when there is something to read, visitors also when there is
    /// nothing yet. With active true and EchoNum 0, the owner's button is off and a visitor's is
    /// on.
    /// </summary>
    void SetActiveEchoEntryBtn(bool active)
    {
        if (HasEchoEntry)
            viewRef.EchoEntryBtn.SceneObject.SetActive(active && (!IsMe || CurrentShowOff is { EchoNum: > 0 }));
    }

    void OnLoadFinish()
    {
        // One's own post can't be answered, so the owner never gets the bar from here; nor does a
        // page without a post or with unknown status.
        if (IsMe || IsUnknownStatus || CurrentShowOff == null || Data.EntryStyle == EntryStyle.None)
            viewRef.EchoBar.SetActive(false);
        else if (_echoBar != null)
            ShowEchoBar();
        else
            // The avatar's first frame has enough to do.
            Views.Loading.AfterFrames(FirstFrames, ShowEchoBar);
        Views.HistoryCommentShow = Data.EntryStyle == EntryStyle.RecommendDetail && CurrentShowOff != null;
        // A menu that is closed or already leaving doesn't count. An echo in progress keeps the
        // page's bar hidden even if a load finishes meanwhile.
        SetBarActive(!Views.IsEchoStatus && !System.Array.Exists(_menus, menu => UIManager.Instance.GetUI(menu) is { IsLeaving: false }));
    }

    void ShowEchoBar()
    {
        viewRef.EchoBar.SetActive(true);
        SetEchoBar(CurrentShowOff);
    }

    /// <summary>
    /// The item must not be null. The parameters are built anew on each call, so the click
    /// callbacks carry the camera and track of the latest call, while the bar itself is given its
    /// track only at InitEchoBar.
    /// </summary>
    void SetEchoBar(ShowOffItem item)
    {
        // Null unless the page was entered with a RecommendDetailEntryMsg; the track then gets an
        // empty previous page and data type 0.
        var from = Data.EnterParams as RecommendDetailEntryMsg;
        var track = new EchoBarTrackHelper.EchoBarTrackData
        {
            Page = "PageShowOffDetails", BoopPreviousPage = from?.from_page ?? "", BoopDataType = from?.open_type ?? 0,
        };
        var post = new EchoBar.EchoBarServerData
        {
            ShowOffId = item.ShowOffID, ContentUserId = item.Userid, ShowData = item.ShowData, ActionData = item.ActionData,
        };
        var camera = Views.Box?.Camera.Alive() ?? Camera.Main;
        // The click callbacks open the input panel, while the enter and exit callbacks switch the
        // page's own state. ShowBubbleAction reads _curEchoType when it is called, not now, so the
        // post's bubble stays hidden as long as the keyboard is in use.
        var page = new EchoBar.EchoBarUIParam
        {
            TargetAvatarGameObject = Views.OffsetRoot,
            TargetUserId = item.Userid,
            Camera = camera,
            KeyboardClick = () => OnClickKeyboardAndVoice(RecordType.Keyboard, camera, track),
            MicrophoneClick = () => OnClickKeyboardAndVoice(RecordType.Voice, camera, track),
            ShowBubbleAction = () => _homePageShowOffBubble.SetActiveBubble(_curEchoType != (int)RecordType.Keyboard),
            HideBubbleAction = () => _homePageShowOffBubble.SetActiveBubble(false),
            KeyboardEnterAction = ClickKeyboard,
            KeyboardExitAction = EchoFinish,
            MicrophoneEnterAction = ClickVoice,
            MicrophoneExitAction = EchoFinish,
            GoToOneOnOneChatAction = OnClickBtnChat,
            BusinessFromType = From.PersonalHomePage,
            IsShowGuide = IsFullScreen,
        };
        // An existing bar only gets new parameters; reset and init are for the first time.
        if (_echoBar != null)
        {
            _echoBar.UpdateEchoBarParams(page, post);
            return;
        }
        _echoBar = viewRef.EchoBar.Get<EchoBar>();
        _echoBar.ResetEchoBar(None, true, null);
        _echoBar.InitEchoBar(page, post, track, EchoBar.LayerType.UI3D);
    }

    /// <summary>
    /// Like the two methods below, this does nothing as long as no bar has been made.
    /// </summary>
    public void ForceOpenMsgBar() => _echoBar.Alive()?.ForceNotificationBarActiveState(true);
    public void ForceCloseMsgBar() => _echoBar.Alive()?.ForceNotificationBarActiveState(false);

    void UpdateIsShowGuide(bool isShowGuide) => _echoBar.Alive()?.UpdateIsShowGuide(isShowGuide);

    /// <summary>
    /// With no echoes the invitation text takes the place of number and arrow, so exactly one of
    /// the two texts is active. An EchoNum of 1 has a wording of its own.
    /// </summary>
    void SetEcho(ShowOffItem item)
    {
        SetActiveEchoEntryBtn(true);
        viewRef.EchoNumberTxt.Text =
            Text(item.EchoNum == 1 ? "map_showoff_focuspage_top_one" : "map_showoff_focuspage_top_amount").Replace("%s", Shown(item.EchoNum));
        viewRef.EchoTxt.Text = Text("echo_entry");
        bool hasEchoes = item.EchoNum != 0;
        viewRef.EchoNextImg.SetActive(hasEchoes);
        viewRef.EchoNumberTxt.SceneObject.SetActive(hasEchoes);
        viewRef.EchoTxt.SceneObject.SetActive(!hasEchoes);
        SetEchoUnreadNum(item.ShowOffID, item.EchoUnreadNum);
    }

    static string Shown(int count) => FormatUtil.Instance.GetNumberFormat(count, true, 0, MostShown);

    void SetEchoUnreadNum(string showOffId, int echoUnreadNum)
    {
        // Numbers may come for a post that no longer shows; they must not change the badge of the
        // current one.
        if (showOffId != CurrentShowOff?.ShowOffID)
            return;
        // Off and then on, so that a badge which already shows is activated anew when its number
        // changes.
        viewRef.AddEchoTxtImg.SetActive(false);
        viewRef.AddEchoTxtImg.SetActive(echoUnreadNum > 0);
        // 5 unread gives a plus sign before the formatted 5; from 99 up the formatter's text
        // stands alone.
        viewRef.AddEchoTxt.Text = (echoUnreadNum < MostShown ? "+" : "") + Shown(echoUnreadNum);
    }

    void OnPersonalHomePageRefreshEchoNumber(string showOffId, int echoNum, int unreadNum)
    {
        // The stored numbers are updated first, because SetEcho reads them from the post and not
        // from these arguments.
        Data.PersonalHomePagePlayer?.UpdateEchoNumber(showOffId, echoNum, unreadNum);
        if (CurrentShowOff is { } post && post.ShowOffID == showOffId)
            SetEcho(post);
    }

    void OnEchoEntryBtn()
    {
        // No post and a post without echoes end alike, in a toast. Past this point post has at
        // least one echo.
        if (CurrentShowOff is not { EchoNum: > 0 } post)
            UIManager.Instance.ShowMessageWithKey("map_showoff_echo_toast_whoisfirstecho");
        else if (AccountStateMgr.Instance.CheckMyAccountStateAvailableWithToast())
        {
            PersonalHomePageUIBuryPoint.BuryPointClickWidgetBoopDetail("echo");
            if (IsMe)
                OpenList(post);
            else
                WithWriter(writer => OpenSquare(post, writer));
        }
    }

    /// <summary>What is in the list has been seen.</summary>
    void OpenList(ShowOffItem post)
    {
        // The assignment inside the call clears the post's own unread count as well, so the badge
        // stays away when SetEcho runs again for this post.
        SetEchoUnreadNum(post.ShowOffID, post.EchoUnreadNum = 0);
        UIManager.Instance.ShowUI(UIType.EchoSquareDetailPanel, post.ShowOffID, post.Userid, "show_off_details_echo");
    }

    /// <summary>The list is for the writer alone; others meet everybody on the post's square.</summary>
    static void OpenSquare(ShowOffItem post, asset_user_info writer) => NativeUtil.OpenEcho(Json.Write(new EnterEchoSquareParameters
    {
        NewEchoNum = post.EchoUnreadNum, ShowOffId = post.ShowOffID, UserId = post.Userid, EntryMode = 1,
        EchoSquareShowOffInfo = new(InfoOf(post, writer)),
    }), Page);

    /// <summary>
    /// The writer may be null; nickname and picture are then null too. ActionData and ShowData are
    /// turned into JSON here, whereas DressDataStr is passed as it is.
    /// </summary>
    static SquareShowOffInfo InfoOf(ShowOffItem post, asset_user_info writer) => new()
    {
        ShowOffId = post.ShowOffID, UserId = post.Userid, NickName = writer?.user_info?.GetNickName(), Profile = writer?.user_info?.avatar,
        _DressDataStr = post.DressDataStr, _ActionDataStr = Json.Write(post.ActionData), _ShowDataStr = Json.Write(post.ShowData),
        CreateTime = post.CreateTime, Lat = post.Lat, Lon = post.Lon, EchoNum = post.EchoNum, PrivacyStatus = post.PrivacyStatus, FollowStatus = 1,
    };

    /// <summary>Unless the page has gone on to another post meanwhile.</summary>
    void WithWriter(System.Action<asset_user_info> next)
    {
        // Remembered before the request, to be compared with the post that shows when the reply
        // comes.
        var post = CurrentShowOff;
        if (_assetUserInfo != null)
            next(_assetUserInfo);
        else
            PersonalHomePageHelper.GetAssetUserInfo(UserId, Life.Guard<asset_user_info>(known =>
            {
                // Kept even if the viewer has moved on, since it belongs to the page's user and
                // not to the post. Only next is skipped in that case.
                _assetUserInfo = known;
                if (post == CurrentShowOff)
                    next(known);
            }));
    }

    void OnClickKeyboardAndVoice(RecordType type, Camera camera, EchoBarTrackHelper.EchoBarTrackData track)
    {
        if (CurrentShowOff is { } post)
            WithWriter(writer => SayHiEchoBornPanel.ShowPanel(InfoOf(post, writer), type, BusinessFrom, Views.OffsetRoot, camera, track));
    }

    /// <summary>
    /// Every style without an arm of its own, RecommendDetail among them, gives None.
    /// </summary>
    static From BusinessFrom => Data.EntryStyle switch
    {
        EntryStyle.None => From.MapSquare,
        EntryStyle.PersonalHomePage => From.PersonalHomePage,
        EntryStyle.ShowOffHistoryDetail => From.ShowOffPrepare,
        _ => From.None,
    };

    /// <summary>
    /// The word bubble over the head takes the place of the post's bubble, and the camera moves to
    /// make room for the keyboard. EchoFinish undoes both, led by the type set here.
    /// </summary>
    void ClickKeyboard()
    {
        _curEchoType = (int)RecordType.Keyboard;
        _homePageShowOffBubble.SetActiveBubble(false);
        GetKeywordBubble()?.Show();
        BeginEcho();
        Messenger.Broadcast(MsgType.HomePageCameraTargetChange, PersonalHomePageConst.GetCameraEchoKeyboard());
    }

    /// <summary>
    /// Voice leaves bubble and camera as they are, so EchoFinish has no camera to bring back for
    /// it.
    /// </summary>
    void ClickVoice()
    {
        _curEchoType = (int)RecordType.Voice;
        BeginEcho();
    }

    /// <summary>
    /// Common to both ways of answering: a playing voice is stopped, and the avatar can't be swiped
    /// until EchoFinish.
    /// </summary>
    void BeginEcho()
    {
        Views.EnsureVoiceStop();
        Views.IsEchoStatus = true;
        SetBarActive(false);
        Views.Independent3DCameraComponent.Alive()?.SetEnableSwipe(false);
    }

    /// <summary>
    /// The exit for keyboard and voice alike. _curEchoType is cleared last, because the keyboard
    /// branch still needs it.
    /// </summary>
    void EchoFinish()
    {
        _homePageShowOffBubble.SetActiveBubble(true);
        Views.IsEchoStatus = false;
        SetBarActive(true);
        if (_curEchoType == (int)RecordType.Keyboard)
        {
            GetKeywordBubble()?.Hide();
            Messenger.Broadcast(MsgType.HomePageCameraScreenChange,
                IsFullScreen ? PersonalHomePageConst.GetFullScreenCamera() : PersonalHomePageConst.GetHalfScreenPersonalHomePageCamera());
        }
        Views.Independent3DCameraComponent.Alive()?.SetEnableSwipe(true);
        _curEchoType = None;
    }

    /// <summary>Over the head of whoever is written to; null where there is no word.</summary>
    KeyworldBubbleItem GetKeywordBubble()
    {
        // Callers must expect null: without a post, its ShowData or the avatar's object there is
        // nothing to write or nobody to hang it on.
        if (CurrentShowOff is not { ShowData: { } words } post
            || PersonalHomePageResRetainPlayerMgr.Instance.EtPlayer?.m_GameObjet is not { } figure)
            return null;
        if (_bubbleItemDic.TryGetValue(post.ShowOffID, out var known))
            return known;
        // The colour is set on the result of Copy and not on the post's ShowData itself.
        var shown = words.Copy();
        shown.voice_emotion_color = post.GetVoiceEmotionColorStr();
        return _bubbleItemDic[post.ShowOffID] = KeyworldBubbleMgr.Instance.CreateKeyworldBubbleItem(
            post.ShowOffID, shown, figure.Transform, figure.Transform.FindDeep("Head_M_point"));
    }
}
