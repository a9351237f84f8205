/*
 * Runs the decorating panel from opening to closing. OnAwake wires it up: static hooks for outside
 * callers, buttons through AddButtons, messages through Listen, and delegates on the view and on
 * Room. SetData then resets what belongs to one opening, takes the defaults from its arguments and
 * asks for the menus. While the panel is open, Update, FixedUpdate and LateUpdate move the tips,
 * count the time spent and place the buttons, and the curSelectedPart setter switches between
 * furniture and cubes. OnClose undoes the wiring, because the hooks and the Room delegate would
 * otherwise keep pointing at a closed panel.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using static App.Data.Models.RoomEditorMenuType;
using static UnityRedBadgeManager;

namespace KivoroFramework;

/// <summary>
/// Decorating: menus and cards below, the room above, and buttons at whatever is chosen in it. The panel only asks; <see cref="UIFuncCenter"/>,
/// which lives as long as it, changes the room.
/// </summary>
public partial class RoomEditPanel : UIPanelViewRef<APP.RoomEditPanelRef>
{
    const string Page = "PageDecorate", NoSetData = "NoSetData";
    const float BottomBtnPadding = 108, HiddenBelow = -800, SlideSeconds = 0.35f, DoneRest = 0.3f, Aside = 100000;
    const float CoinUnit = 10000;

    // How the store, the tabs and the palette reach the open panel.
    public static Action<DecorationMenuMsg> CategoryListCallBack;
    public static Action<bool, int, int> CategoryAssetListCallBack;
    public static Action<MenuBaseItem, int> midToggleSelected, classToggleSelected;
    public static Action<MenuBaseItem> childClassToggleSelected;
    public static Action<int, Color, bool> ItemColorChangeCallBack, ItemColorClickCallBack;

    int _curSelectedPart, _curSelectedMenuId;
    string _furnitureId;
    /// <summary>
    /// FixedUpdate counts time only while isCheckTime is true; OnPause and OnActive switch it.
    /// </summary>
    bool isFull, isCheckTime = true;
    float _stayTimeMs;
    HashSet<string> _totalSelectedIds = [], _totalLoadingIds = [];

    /// <summary>Told once; somebody is here most of the time.</summary>
    static bool knowsOfGuests;

    /// <summary>Cards of what stands in the room and isn't bought.</summary>
    readonly List<AssetUIItem> curSelectedList = [];

    // What to begin with; each counts once.
    int _defaultSelectedMenuType = -1, _defaultSelectedMenuId;
    (string CardId, string CardType, int MenuId, int MenuType) _defaultSelectedCardId;
    List<string> _theTempFittingIds = [];

    FadeInOutScrollBar _fadeInOutScrollBar;
    BtnSpaceView _btnSpace;
    UIFuncCenter _uiFuncCenter;
    Vector2 listPlace, listSize;
    float colorRowHeight;
    double _btnDoneClickTime = -DoneRest;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static ECSRoomWorld World => RoomMgr.Instance.ECSRoomWorld;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static RoomEditMod Menus => RoomEditMod.Instance;
    static string Me => DataManager.GetMyUid();
    static string Text(string key) => LanguageManager.Instance.GetStringForKey(key);
    static void Toast(string key) => UIManager.Instance.ShowMessageWithKey(key);

    /// <summary>
    /// The span parameter takes one element or several in a single call; an empty list does
    /// nothing.
    /// </summary>
    static void Show(bool isShown, params ReadOnlySpan<SceneObject> elements)
    {
        foreach (var element in elements)
            element.SetActiveIfNeed(isShown);
    }

    /// <summary>
    /// A static constructor runs once per type, so ClearHooks is registered a single time however
    /// often the panel is opened.
    /// </summary>
    static RoomEditPanel() => TestReset.Register(ClearHooks);

    /// <summary>
    /// The hooks are static and hold the panel through its methods. Once they are null, callers
    /// have to use a null check, as RoomNet does with CategoryListCallBack.
    /// </summary>
    static void ClearHooks()
    {
        (CategoryListCallBack, CategoryAssetListCallBack, midToggleSelected, classToggleSelected) = (null, null, null, null);
        (childClassToggleSelected, ItemColorChangeCallBack, ItemColorClickCallBack) = (null, null, null);
    }

    /// <summary>
    /// Type and version are looked up from _curSelectedMenuId at each read, so there is no copy to
    /// refresh when the menu changes.
    /// </summary>
    public int CurSelectedMenuType => Menus.GetMenuType(_curSelectedMenuId);
    public long CurSelectedMenuVersion => Menus.GetMenuVersion(_curSelectedMenuId);

    bool IsCubes => _curSelectedPart == (int)HardFurnishings;

    /// <summary>The top tab: furniture, or the cubes with their walls.</summary>
    public int curSelectedPart
    {
        get => _curSelectedPart;
        set
        {
            // Choosing the tab that is open already changes nothing: the palette and the selection
            // stay.
            if (_curSelectedPart == value)
                return;
            // Runs while the field still holds the tab being left; everything after the assignment
            // sees the new one through IsCubes.
            CloseColorPanel();
            _curSelectedPart = value;
            _btnSpace.SetActive(IsCubes, isFull);
            ForgetSelected();
            Show(IsCubes, viewRef.BtnReturnSpace.SceneObject);
            // The furniture tab is finished here. What follows hides the selection buttons, ends
            // the notice bubble and fills in the cube count.
            if (!IsCubes)
            {
                SetBtnDetailActive(true);
                return;
            }
            SetSelectFuncBtnActive(false);
            _showNoticeBubbleLeftTime = -1;
            // A negative remainder is shown as 0, so -2 gives "0". Both labels get the same
            // string.
            string count = Math.Max(0, Room.GetRemainCubeCount()).ToString(CultureInfo.InvariantCulture);
            (viewRef.TxtCube.Text, viewRef.TxtCubeUp.Text) = (count, count);
        }
    }

    public override void OnAwake()
    {
        base.OnAwake();
        _fadeInOutScrollBar = new(viewRef.Handle, viewRef.Scrollbar, viewRef.ScrollRect, ScrollToBottomCallBack);
        (CategoryListCallBack, CategoryAssetListCallBack) = (CategoryListCallBackMethod, CategoryAssetListCallBackMethod);
        (midToggleSelected, classToggleSelected, childClassToggleSelected) = (MidToggleSelectedCallBack, ClassToggleSelectedCallBack, ChildClassToggleSelectedCallBack);
        // The three values travel as one tuple, so a listener has to take a single (int, Color,
        // bool) argument, not three.
        ItemColorChangeCallBack = (category, color, isRemove) => Messenger.Broadcast(MsgType.RoomEditorPanelItemColorChange, (category, color, isRemove));
        ItemColorClickCallBack = (category, color, isRemove) => Messenger.Broadcast(MsgType.RoomEditorPanelItemColorClick, (category, color, isRemove));
        viewRef.ClassRoot.onAdsorptiveTarget = OnAdsorptiveTarget;
        viewRef.ScrollRect.provideData = ItemProvideData;
        viewRef.ScrollRect.OnValueChanged.Add(SyncPosition);
        viewRef.ClassRoot.OnValueChanged.Add(OnClassRootValueChanged);
        AddButtons();
        Listen();
        (listPlace, listSize) = (viewRef.ScrollRectTrans.AnchoredPosition, viewRef.ScrollRectTrans.SizeDelta);
        // Read here together with the list's place and size, before SetData or a tab change can
        // alter the layout, so that these values stay the measure to return to.
        colorRowHeight = viewRef.ColorEditorRoot.SizeDelta.Y;
        _btnSpace = new(viewRef);
        _furnitureId = null;
        _uiFuncCenter = new();
        viewRef.DoneTxt.Text = Text("global_operate_general_top_complete");
        // Lets the room data ask which tab is open. The lambda holds this panel, which is why
        // OnClose sets the delegate to null.
        Room.GetCurFurnishingsModMethod = () => _curSelectedPart;
        // The notice appears at the first opening with guests at home. Its second action closes
        // the panel, the first does nothing.
        if (Room.HasGuestInSelfHome() && !knowsOfGuests)
            UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, Text("mine_personalspace_spacepage_popup_postionchange"), (Action)(static () => { }), (Action)BtnCloseClick,
                "mine_personalspace_decorate_haventsaved_popup_decorate");
        // Once true it stays true for later panels. An opening without guests leaves it false, so
        // the notice can still come next time.
        knowsOfGuests |= Room.HasGuestInSelfHome();
        curSelectedList.Clear();
        Menus.SetEnable(true);
        RoomTool.CleanAllCacheObjectId();
    }

    void AddButtons()
    {
        // One row per button and handler. BtnBuyNewClose and BtnKnow share a handler, so a change
        // to it affects both.
        foreach (var (button, action) in new (Button, Action)[]
        {
            (viewRef.BtnClose, BtnCloseClick), (viewRef.BtnDone, BtnDoneClick), (viewRef.BtnReset, BtnResetClick), (viewRef.BtnFull, BtnFullClick),
            (viewRef.BtnWallet, static () => NativeUtil.ShowWalletPage(Page)), (viewRef.BtnShop, BtnShopClick), (viewRef.BtnOpenVip, OnClickOpenVip),
            (viewRef.BtnPropPanelRetry, OnClickPropPanelRetry),
            (viewRef.BtnRotate, BtnRotateClick), (viewRef.BtnReturn, BtnReturnClick), (viewRef.BtnEdit, BtnDetailClick), (viewRef.BtnDetail, OnShopDetailClick),
            (viewRef.BtnColor, BtnColorShowClick), (viewRef.BtnCloseColor, BtnColorCloseClick), (viewRef.BtnSelectColor, BtnCheckColorCloseClick),
            (viewRef.BtnFullApply, OnBtnFullApplyClick),
            (viewRef.BtnCube, BtnCubeClick), (viewRef.BtnReturnSpace, BtnReturnSpaceClick), (viewRef.BtnInvite, BtnInviteClick),
            (viewRef.BtnInivteClose, BtnInviteCloseClick), (viewRef.BtnWaitNew, BtnWaitNewClick), (viewRef.BtnWaitNewClose, BtnWaitNewCloseClick),
            (viewRef.BtnBuyNew, BtnBuySpaceClick), (viewRef.BtnBuyNewClose, BtnBuySpaceCloseClick), (viewRef.BtnKnow, BtnBuySpaceCloseClick),
        })
            button.OnClick.Add(action);
        // Not a click: BuyNewImg calls this through FinishAction and so ends in the same handler
        // as BtnKnow.
        viewRef.BuyNewImg.FinishAction = BtnBuySpaceCloseClick;
    }

    void Listen()
    {
        // The subscriptions belong to Life, and OnClose removes none of them by hand. A new
        // message should be heard the same way.
        Life.Hear<(string, string)>(MsgType.AddNewSpaceItem, AddNewSpaceItem);
        Life.Hear<bool>(MsgType.UseItemMove, UseItemMove);
        Life.Hear(MsgType.UseItemNoSpace, static () => Toast("kzone_personalspace_spacepage_toast_insufficientspaceforplacement"));
        Life.Hear<string>(MsgType.SelectEquip, OnSelectEquip);
        Life.Hear<HashSet<string>>(MsgType.SelectedItemIdsChanged, OnSelectedItemIdsChanged);
        Life.Hear<HashSet<string>>(MsgType.LoadingItemChange, OnLoadingItemChange);
        Life.Hear<List<(string, string, bool)>>(MsgType.RecoveryItemIdsChanged, RecoveryItemIdsChanged);
        Life.Hear(MsgType.EscapeRoomFurniturePanel, () => OnEscape());
        Life.Hear(MsgType.FurnitureColorsChanged, OnFurnitureColorsChanged);
        Life.Hear<bool>(MsgType.SetSelectFuncBtnActive, SetSelectFuncBtnActive);
        Life.Hear(MsgType.SpaceCountChange, CubeCountChange);
        Life.Hear<bool>(MsgType.LoadingPanelShowFlag, isShown => Show(isShown, viewRef.Mask));
        Life.Hear<string>(MsgType.ColorPanelShow, OnColorPanelShow);
        Life.Hear(MsgType.ColorPanelHide, BtnColorCloseClick);
        Life.Hear<double>(MsgType.KivoroCoinChange, OnKivoroCoinChange);
        // Shares its handler with KivoroCoinChange, and that handler overwrites the balance. The
        // number sent must therefore be the whole new balance, not the amount added.
        Life.Hear<double>(MsgType.KivoroCoinRechargeSuccess, OnKivoroCoinChange);
        Life.Hear<SpacePurchaseSate>(MsgType.SpacePurchaseStateRefresh, OnSpacePurchaseStateRefresh);
        Life.Hear<List<ShopOrderInfo>, List<ShopObjectOrderInfo>>(MsgType.ShoppingCartPurchaseSuccess, RefreshTheSkuItems);
        // The same message type as above with another payload: a sender with two order lists
        // reaches RefreshTheSkuItems, one with a list of strings reaches this handler.
        Life.Hear<List<string>>(MsgType.ShoppingCartPurchaseSuccess, OnShoppingCartPurchaseSuccess);
        Life.Hear<int>(MsgType.Notice2ShopPanelChangeTab, JumpToCustomTab);
        Life.Hear(MsgType.OnMembershipSubscribeChange, OnMembershipSubscribeSuccess);
        Life.Hear(MsgType.CameraSwitchToFarStateInRoomEditPanel, OnSwitchCameraState);
        Life.Hear(MsgType.RoomClickEmpty, OnSwitchCameraState);
        Life.Hear<bool>(MsgType.FocusOnFurniture, FocusOnFurniture);
        Life.Hear(MsgType.LoadDunZiDone, LoadDunZiDone);
        Life.HearHost("OpenUnlockSpaceDialogNotification", OnReceiveUnlockSpace);
        Life.HearHost("eventKivEnergyIncreaseNotification", OnKivEnergyIncrease);
    }

    static void OnKivEnergyIncrease(object body)
    {
        // A body that is no JObject, or has no availableKivergy, is dropped without a broadcast.
        if (body is Newtonsoft.Json.Linq.JObject energy && energy["availableKivergy"] is { } amount)
            Messenger.Broadcast(MsgType.KivergyChange, (long)amount);
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        ParkButtons();
        Net.GetSkuRoomMsg();
        Show(false, viewRef.NoticeBubbleItemDunzi);
        viewRef.CoinTipItem.Init(Page);
        (_defaultSelectedMenuType, _defaultSelectedMenuId, _defaultSelectedCardId, _theTempFittingIds) = (-1, 0, default, []);
        // Without arguments, or with a first one of another type, the values reset above stand:
        // menu type -1, menu id 0, no card and nothing to try on.
        if (args is [RoomEditPanelInfo info, ..])
        {
            // This leaves SetData altogether, so the menu request, the state broadcast and the
            // hiding of tips below don't happen for such an opening.
            if (info.extraInfo == NoSetData)
                return;
            (_defaultSelectedMenuType, _defaultSelectedMenuId, _defaultSelectedCardId) = ((int)info.defaultTab, info.defaultTabMenuId, info.defaultSelectedCardId);
            // Null becomes an empty list, so readers of the field need no null check.
            _theTempFittingIds = info.theTempFittingIds ?? [];
            // Put off through FrameSchedule instead of called here, because the rest of SetData
            // still has to run first.
            if (info.isOpenShop)
                FrameSchedule.Inst.RegisterDelayAction(eFrameActionPriority.Other, BtnShopClick, 2, 0, true);
        }
        Show(false, viewRef.NoticeBubbleItemPhotowall);
        Messenger.Broadcast(MsgType.NoticeNativeRoomEditPanelState, true);
        bool hasShop = DataManager.GetMyModel().IsEcoSystemEnable();
        Show(hasShop, viewRef.BtnShopRoot);
        viewRef.ClassRoot.offset_rt = (RectTransform)viewRef.BtnShopRoot.Transform;
        // A missing key reads as 1, so the bubble is wanted until some other value has been
        // stored.
        _isNeedToShowBubble = SharePreference.GetInt(RoomConst.room45BubbleTipKey, 1) == 1;
        _stayTimeMs = 0;
        _totalSelectedIds = Room.GetSelectedIds();
        AskForMenus();
        SetSelectFuncBtnActive(false);
        CloseColorPanel();
        Show(true, viewRef.Full);
        Show(false, viewRef.Recovery, viewRef.NoneTip, viewRef.ErrorTip, viewRef.NoticeBubbleRoot.SceneObject, viewRef.ColorEditorRoot.SceneObject,
            viewRef.BtnColor.SceneObject, viewRef.BtnFullApply.SceneObject);
        // The scroll handle starts out invisible; its own colour is kept and just the alpha
        // changes.
        viewRef.Handle.Color = viewRef.Handle.Color.WithAlpha(0);
        UnityRedBadgeManager.Instance.ConsumeRedBadge(RedBadgeType.PersonalSpaceNewItems, 0);
        CubeCountChange();
    }

    void OnKivoroCoinChange(double balance)
    {
        coins = balance;
        // The balance is divided by CoinUnit and rounded to two places, with ties going to the
        // even digit: 123456 shows as 12.35, and 11250, exactly 1.125, as 1.12.
        viewRef.TopCoinNum.Text = FormatUtil.Instance.GetNumberFormat(Math.Round(balance / CoinUnit, 2, MidpointRounding.ToEven));
    }

    void Update()
    {
        _fadeInOutScrollBar?.OnUpdate();
        PlaceTailTip();
        // Counts down to zero or just below and then rests. The cubes tab sets -1 to end it at
        // once.
        if (_showNoticeBubbleLeftTime > 0)
            _showNoticeBubbleLeftTime -= Time.Delta;
        FollowBlockTip();
        ChecekPhotoWallGuide();
    }

    void FixedUpdate()
    {
        // Whole milliseconds are added, the fraction of a step being cut off: a step of 0.0167 s
        // adds 16.
        if (isCheckTime)
            _stayTimeMs += (int)(Time.FixedDelta * 1000);
    }

    void LateUpdate()
    {
        // LateUpdate comes after the frame's Update calls, so the buttons are placed by where
        // things have ended up. OnClose clears the flag to stop this.
        if (canSetPosition)
            SetPosition();
    }

    public override void OnActive()
    {
        base.OnActive();
        isCheckTime = true;
    }

    public override void OnPause(UIType coverUIType)
    {
        base.OnPause(coverUIType);
        // Time spent under a covering panel isn't counted; OnActive starts the clock again.
        isCheckTime = false;
    }

    public override void OnAppPause(bool pauseStatus)
    {
        base.OnAppPause(pauseStatus);
        if (pauseStatus)
            RoomUIBuryPoint.PageDecorateStayTime((long)_stayTimeMs);
        // Zeroed on leaving and on coming back, so reports don't overlap: 40 s before a pause and
        // 15 s after it give 40000 from here and 15000 from OnClose.
        _stayTimeMs = 0;
    }

    public override void OnShowInScreen() => SceneObject.SetActive(true);
    public override void OnHideInScreen() => SceneObject.SetActive(false);

    public override void OnClose()
    {
        // The selection goes first, while the function centre, the buttons and the hooks it may
        // need still exist.
        ForgetSelected();
        base.OnClose();
        Messenger.Broadcast(MsgType.NoticeNativeRoomEditPanelState, false);
        _uiFuncCenter?.Dispose();
        _btnSpace?.Dispose();
        _furnitureId = null;
        ClearHooks();
        canSetPosition = false;
        // These delegates point at this panel's methods, so the view must not call them after
        // closing.
        viewRef.ScrollRect.provideData = null;
        viewRef.ClassRoot.onAdsorptiveTarget = null;
        viewRef.CoinTipItem.Dispose();
        _fadeInOutScrollBar?.Dispose();
        // Set to null after Dispose, so that the null check in Update skips it.
        _fadeInOutScrollBar = null;
        Room.GetCurFurnishingsModMethod = null;
        RoomUIBuryPoint.PageDecorateStayTime((long)_stayTimeMs);
        curSelectedList.Clear();
        // The counterpart of SetEnable(true) in OnAwake; the two have to stay paired.
        Menus.SetEnable(false);
    }
}
