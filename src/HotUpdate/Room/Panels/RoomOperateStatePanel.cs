/*
 * Holds the panel's life together and calls the groups of buttons in turn. OnAwake wires them,
 * SetData fills either the owner's or the visitor's half, and OnClose lets each group clean up.
 * Covering and uncovering run through OnPause and OnActive, which switch the object off and on and
 * with it the listeners of OnEnable and OnDisable. The groups share the room data behind Room, the
 * small helpers Show, Open, Text and Toast, and LoadPicture, whose pictures are kept in lists
 * until ReleasePictures.
 */
using System;
using System.Collections.Generic;
using App;
using App.Common.Localization;
using static UnityRedBadgeManager;
using ImageRCResource = WebImagePool.ImageRCResource;

namespace KivoroFramework;

/// <summary>
/// What one can do in a room, over it: the owner's buttons or a visitor's, and a card over an avatar that the camera is near.
/// Each group of them has a file.
/// </summary>
public partial class RoomOperateStatePanel : UIPanelViewRef<APP.RoomOperateStatePanelRef>
{
    enum BarState { Main, Sub }

    const float TapRest = 0.35f, DecorationRest = 0.3f;

    // Panels that lie over this one without hiding it.
    static readonly HashSet<UIType> lightCovers =
        [UIType.RoomPlayerPanel, UIType.CommonConfirmPanel, UIType.CommonConfirmPanel2, UIType.RoomGrowthAnimPanel,
            UIType.CommonOnboardingPanel, UIType.CommonIMActionPanel];

    readonly List<ImageRCResource> _imageRcResources = [];
    readonly List<Sprite> _headshotList = [];
    bool _canSetPosition, _isFromGuestState, _isAutoOpenEdit;
    /// <summary>
    /// An _openTime of 0 means not open: the first SetData puts the time in and OnClose sets it
    /// back. The short rest before a tap counts runs from it.
    /// </summary>
    double _openTime, _selfDecorationBtnClickTime;
    long _selfStartTime;
    BarState _currentState;
    Sequence _interactionSeq, _backSeq;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static CRoomStateMachine Machine => World?.GetCRoomStateMachine(Room.SpaceId);

    public bool IsMeRoom => Room.IsMeRoom;
    public App.RoomType RoomType => Room.RoomType;
    public bool IsCoupleRoom => RoomType == App.RoomType.CoupleRoom;
    public string Uid => Room.Uid;
    public bool IsDark => RoomTool.IsDark();
    Camera MainCamera => Camera.Main;

    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);

    static void Toast(string key) => UIManager.Instance.ShowMessageWithKey(key);

    public override void OnAwake()
    {
        base.OnAwake();
        // Some still come while it closes.
        Life.OnEnd(ReleasePictures);
        Self_OnAwake();
        Growth_OnAwake();
        Friend_OnAwake();
        Tutorial_OnAwake();
        Show(false, viewRef.Step1, viewRef.Step2, viewRef.BuffEffectLeft, viewRef.BuffEffectRight, viewRef.SelfBuffBubble.SceneObject);
        Show(true, viewRef.MiddleLeftArea, viewRef.VisitRoot);
        viewRef.CloseNearCamBtn.OnClick.Add(OnClickCLoseNearCamBtn);
        viewRef.AvatarCardBgBtn.OnClick.Add(OnClickAvatarCardBgBtn);
        viewRef.VipIcon.OnClick.Add(OnClickVipIcon);
        viewRef.FocusSelfBtn.OnClick.Add(OnClickFocusSelfBtn);
        viewRef.SelfSubjectBtn.OnClick.Add(OnClickSubjectBtn);
        viewRef.SelfSubjectArrowBtn.OnClick.Add(OnClickSubjectArrowBtn);
        viewRef.SelfSubjectDeleteBtn.OnClick.Add(OnClickSelfSubjectDeleteBtn);
        viewRef.SelfSubjectEditBtn.OnClick.Add(OnClickNoticeItem);
        viewRef.SelfAvatarGroupBtn.OnClick.Add(OnClickAvatarGroupBtn);
        // Asked for early, so that the link can be there by the time somebody shares.
        GetRoomSharingLink();
    }

    static void Show(bool isShown, params ReadOnlySpan<SceneObject> elements)
    {
        foreach (var element in elements)
            element.SetActiveIfNeed(isShown);
    }

    public override void SetData(params object[] args)
    {
        // Whoever stops talking sees these buttons all the while: they count at once.
        if (_openTime == 0)
            _openTime = Time.Now;
        base.SetData(args);
        CoverTalk();
        MysteriousMerchant_OnSetData();
        // Only a bool in the first place counts; other arguments leave the flag as it was.
        if (args is [bool isFromGuestState, ..])
            _isFromGuestState = isFromGuestState;
        if (IsMeRoom)
            InitSelfUI();
        else
        {
            Show(false, viewRef.Self);
            Show(true, viewRef.Friend);
            InitFriendUI();
        }
        SetMiddleLeftArea();
        SetCameraStateUI();
        foreach (var type in (ReadOnlySpan<UIType>)[UIType.RoomNotePanel, UIType.RoomPostNotePanel, UIType.RoomNoteFoldPanel,
            UIType.RoomLoadingStatePanel])
            UIManager.Instance.CloseUI(type);
        JoinRoomChat();
        Tutorial_OnData();
        Messenger.Broadcast(MsgType.ToggleEnergyBubbleDisplay, true);
    }

    static void Open(UIType type, params object[] args) => UIManager.Instance.ShowUI(type, args);

    void SetMiddleLeftArea()
    {
        SetRoomBuff(false);
        SetAvatarGroup();
        SetSubject();
    }

    /// <summary>The lower bar, once the room has let the user in.</summary>
    public void SetInitBtnActive(bool isActive)
    {
        Show(isActive, viewRef.SelfBottom);
        SetRoomBuff(false);
        JoinRoomChat();
        if (isActive && _isAutoOpenEdit)
            OnClickSelfDecorationBtn();
    }

    void OnEnable()
    {
        // These listen only while the object is active: when OnPause switches it off under another
        // panel, OnDisable takes them away. A listener added here needs its counterpart there, or
        // it would be added again at each return.
        Messenger.AddListener(MsgType.RoomClickEmpty, OnRoomClickEmpty);
        Messenger.AddListener(MsgType.EnterRoomEditState, OnEnterRoomEditState);
        Messenger.AddListener(MsgType.EnterRoomFlowerEditState, OnCanEnterRoomFlowerEditState);
        Messenger.Broadcast(MsgType.ToggleEnergyBubbleDisplay, true);
    }

    void OnDisable()
    {
        Messenger.RemoveListener(MsgType.RoomClickEmpty, OnRoomClickEmpty);
        Messenger.RemoveListener(MsgType.EnterRoomEditState, OnEnterRoomEditState);
        Messenger.RemoveListener(MsgType.EnterRoomFlowerEditState, OnCanEnterRoomFlowerEditState);
        Messenger.Broadcast(MsgType.ToggleEnergyBubbleDisplay, false);
    }

    /// <summary>
    /// Comes after the frame's Update calls, so the card is placed by positions that have already
    /// moved.
    /// </summary>
    void LateUpdate()
    {
        UpdateEnergyBubbleOnboardingPosition();
        if (_canSetPosition)
            SetAvatarCardPos();
    }

    public override void OnActive()
    {
        base.OnActive();
        RefreshNoteRedDot();
        Show(UnityRedBadgeManager.Instance.GetRedBadge(RedBadgeType.PersonalSpaceNewItems) > 0, viewRef.EditRedDotImg);
        // Undoes the hiding in OnPause, which also brings back the listeners of OnEnable. The talk
        // button is then judged anew, since OnPause may have covered it.
        SceneObject.SetActive(true);
        CoverTalk();
    }

    /// <summary>The phone app's button to talk would shine through the dark of a guide.</summary>
    void CoverTalk() => Net.CoverTalk(viewRef.PanelTutorial.SceneObject.ActiveSelf
        || viewRef.Step1.ActiveSelf || viewRef.Step2.ActiveSelf || UIManager.Instance.GetUIIsOpenning(UIType.CommonOnboardingPanel));

    public override void OnPause(UIType coverUIType)
    {
        base.OnPause(coverUIType);
        Messenger.Broadcast(MsgType.DeleteClickFlowerEffect);
        // The onboarding panel is one of the light covers, so the method returns before the call
        // at its end; the talk button has to be covered here.
        if (coverUIType == UIType.CommonOnboardingPanel)
            Net.CoverTalk(true);
        // Under a light cover, or another panel of this same type, the object stays active and
        // goes on listening.
        if (coverUIType == uiType || lightCovers.Contains(coverUIType))
            return;
        SceneObject.SetActive(false);
        // The phone app's button to talk would lie on the other panel.
        Net.CoverTalk(true);
    }

    /// <summary>A key that comes with the panel counts a moment later; a second tap on a button wouldn't.</summary>
    public override bool OnEscape()
    {
        // Opened at 10.00 with the key at 10.20, the rest is 0.15, so Return runs 0.20 later at
        // 10.40. The extra 0.05 carries it safely past the 10.35 at which OnClickSelfReturnBtn
        // begins to accept.
        double rest = _openTime + TapRest - Time.Now;
        if (rest > 0)
            Life.After((float)rest + .05f, Return);
        else
            Return();
        return true;
    }

    void Return()
    {
        // One press undoes one thing, the innermost first: the tutorial, the near camera, the open
        // card, a lower bar, and only then the room. Moving the last two cases up would leave the
        // room with something still open in it.
        if (_endTutorial != null)
            LeaveTutorial();
        else if (RoomTool.IsNear())
            RoomTool.LeaveNear();
        else if (IsMeRoom && viewRef.SelfCard.SceneObject.ActiveSelf)
            OnClickSelfMoreMenuBtn();
        else if (IsOpen(viewRef.SelfSubBar))
            OnClickSelfBackBtn();
        else if (IsOpen(viewRef.FriendSubBar))
            OnClickFriendBackBtn();
        else if (IsMeRoom)
            OnClickSelfReturnBtn();
        else
            OnClickFriendReturnBtn();
    }

    public override void OnClose()
    {
        _canSetPosition = false;
        // Lets the next SetData take a new opening time; otherwise the rest would be measured from
        // the earlier opening.
        _openTime = 0;
        RemoveMysteriousMerchant();
        base.OnClose();
        Self_OnClose();
        Friend_OnClose();
        Growth_OnClose();
        Tutorial_OnClose();
    }

    protected override void AddMessageHandlers()
    {
        // These are tied to Life and not to the object's being active, unlike the listeners in
        // OnEnable.
        base.AddMessageHandlers();
        Life.Hear(MsgType.GotoEditorPanelTab, GotoEditorPanelTab);
        Life.Hear<float>(MsgType.CommonActionPanelShow, OnNAChatComponentChanged);
        Life.Hear(MsgType.CommonActionPanelHide, HideActionPanel);
        Life.Hear(MsgType.BackFromClearRoomScreen, BackFromClearScreen);
        Life.Hear(MsgType.RefreshRoomFriendUI, SetAvatarGroup);
        Life.Hear(MsgType.RoomSubjectUpdate, SetSubject);
        Life.Hear(MsgType.UpdateRoomGrowthValue, UpdateRoomGrowthValue);
        Life.Hear(MsgType.RefreshFlowerScoreUpTip, RefreshFlowerScoreUpTip);
        Life.HearHost(nameof(ShareEnum.NotificationType.kInterTutorialNotification), OnInteractClickNotification);
        Life.HearHost(ScreenshotTaken, OnScreenshotNotification);
        Visits_AddHandlers();
        Life.OnEnd(static () => Messenger.Broadcast(MsgType.RemoveNewFlowerSlot));
    }

    void OnInteractClickNotification(object body) => EditGuideAction();

    /// <summary>Which picture each place shall show; an earlier one may arrive later.</summary>
    readonly Dictionary<Image, string> _wantedPictures = [];

    /// <summary>A picture from the web, which goes with the panel.</summary>
    void LoadPicture(string address, Image image)
    {
        // Noted even when the address turns out unusable below. If picture A is still on its way
        // and the place is then given a bad address, A no longer matches and isn't put there.
        if (image != null)
            _wantedPictures[image] = address;
        // Once the panel has gone nobody would let it go again.
        if (image == null || Life.HasEnded || !Uri.IsWellFormedUriString(address, UriKind.Absolute))
            return;
        var picture = ImageCache.Instance.LoadWebRCImage(address, image.Rect.Rect.Size);
        // Has to be listed before completed is subscribed to, because the callback drops a picture
        // that isn't in the list.
        _imageRcResources.Add(picture);
        picture.completed += () =>
        {
            // By now the place may be gone, the load may have failed, the pictures may have been
            // released, or the place may want another address; in each case the picture isn't
            // shown.
            if (image == null || picture.Result == null || !_imageRcResources.Contains(picture) || _wantedPictures[image] != address)
                return;
            var sprite = new Sprite(picture.Result);
            _headshotList.Add(sprite);
            image.Sprite = sprite;
        };
    }

    // Their textures belong to everybody who shows the same picture.
    void ReleasePictures()
    {
        // Runs from Self_OnClose and again when Life ends. The second run finds only what was
        // added in between, as the lists are emptied each time; the empty list also turns late
        // callbacks away.
        foreach (var picture in _imageRcResources)
            picture.Dispose();
        _imageRcResources.Clear();
        _headshotList.Clear();
    }
}
