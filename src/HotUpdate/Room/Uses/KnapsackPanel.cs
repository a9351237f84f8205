/*
 * Opens, wires and closes the bag's panel. OnAwake connects the buttons, the scroll list and the
 * messages; SetData accepts only the room style, then sets the panel up and asks for the menus;
 * OnStart begins the newcomer's guide. Uses travel by message: the panel broadcasts a tap, and the
 * result and the end of loading come back through the listeners registered here. OnClose ends
 * Life, to which those listeners and the scroll bar are tied.
 */
using System.Collections.Generic;
using App.Common.Localization;
using Extension;

namespace KivoroFramework;

/// <summary>The bag in a room: a tap uses something, and the room's mode does it.</summary>
public partial class KnapsackPanel : UIPanelViewRef<APP.KnapsackPanelRef>
{
    /// <summary>Where a banner leads: only to web pages.</summary>
    enum SkipType { None, Inner, H5, OutSide }

    const string Page = "PageBackPack";
    const int PlainWebPage = 4;

    KnapsackStyle _knapsackStyle;
    KnapsackMenuType _knapsackMenuType;
    FadeInOutScrollBar _fadeInOutScrollBar;
    /// <summary>
    /// Read by the item uses, which may go on after a question answered late.
    /// </summary>
    bool isClosed;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomNet Net => NetManager.Instance.RoomNet;
    static UIManager Panels => UIManager.Instance;
    static string Me => DataManager.GetMyUid();

    public override void OnAwake()
    {
        base.OnAwake();
        viewRef.OkBtnText.Text = LanguageManager.Instance.GetStringForKey("global_operate_general_top_that");
        // Reaching the bottom through this bar is what fetches further pages.
        _fadeInOutScrollBar = new(viewRef.Handle, viewRef.Scrollbar, viewRef.ScrollRect, _ScrollToBottomCallBack);
        Life.OnEnd(_fadeInOutScrollBar.Dispose);
        // Has to be set before the list is first given a size, as this is what fills its cells.
        viewRef.ScrollRect.provideData = _ProvideAssetListItem;
        viewRef.BackBtn.OnClick.Add(_onBackBtnClick);
        viewRef.LullenLayout.OnClick.Add(() => Close());
        viewRef.ShopButton.OnClick.Add(_OnShopButtonClick);
        viewRef.RetryBtn.OnClick.Add(_OnRetryBtnClick);
        viewRef.BtnClear.OnClick.Add(OnBtnClearClickRoom);
        viewRef.BtnSwitch.OnClick.Add(() => Messenger.Broadcast(MsgType.RoomSwitchAnim));
        viewRef.BtnDetail.OnClick.Add(_OnDetailBtnClickRoom);
        viewRef.LotteryDrawBtn.OnClick.Add(OnLotteryDrawBtnClick);
        viewRef.MysteriousStoreBtn.OnClick.Add(OnMysteriousStoreBtnClick);
        viewRef.BtnShopRoot.SetActive(DataManager.GetMyModel().IsEcoSystemEnable());
        // This message and the next both clear the loading mark whatever they carry, as only one
        // asset is marked at a time.
        Life.Hear<List<string>>(MsgType.KnapsackLoadingAssetItemChange, _ => ShowLoading(null));
        Life.Hear<string>(MsgType.KnapsackCloseAssetLoadingAnim, _ => ShowLoading(null));
        Life.Hear<List<string>>(MsgType.ShoppingCartPurchaseSuccess, _ => Reload());
        Life.Hear(MsgType.UpdateKnapsackProp, OnUpdateKnapsackProp);
        Life.Hear(MsgType.DirectCloseKnapsackPanel, MarkerCloseKnapsack);
        Life.Hear<PropUseType, Dictionary<string, string>>(MsgType.RoomKnapsackMutuallyExclusiveResult, ReturnMutuallyExclusiveResult);
    }

    static void OnMysteriousStoreBtnClick() => NativeUtil.OpenHtmlPage(RoomConst.GoToMysteriousStore, "", showType: PlainWebPage);
    static void MarkerCloseKnapsack() => Panels.CloseUI(UIType.KnapsackPanel);
    void OnUpdateKnapsackProp() => Reload();

    /// <param name="args">A <see cref="KnapsackParams"/>.</param>
    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // Looks at the first argument only. Anything but room-style parameters leaves the panel
        // without menus and without setup.
        if (args is not [KnapsackParams { Style: KnapsackStyle.Room } asked, ..])
            return;
        (_knapsackStyle, _knapsackMenuType) = (asked.Style, asked.MenuType);
        InitKnapsackRoom();
        AskForMenus();
    }

    void InitKnapsackRoom()
    {
        // Undone by CloseKnapsackRoom; the two calls must stay paired.
        Net.CoverTalk(true);
        viewRef.BtnDetail.SceneObject.SetActive(false);
        ShowWhatIsOn();
    }

    static void CloseKnapsackRoom()
    {
        ContainerEditCacheHelper.ClearCache();
        Net.CoverTalk(false);
    }

    /// <summary>Only what opens now lies above the bag.</summary>
    public override void OnStart()
    {
        base.OnStart();
        StartGuide();
    }

    /// <summary>What one has taken out of the bag can be changed and put back.</summary>
    void ShowWhatIsOn()
    {
        viewRef.BtnClear.SceneObject.SetActive(RoomTool.GetOwnFurnitureID(Me).Count > 0);
        // Needs both something of the user's own in the room and an extra animation to switch to.
        viewRef.BtnSwitch.SceneObject.SetActive(RoomTool.GetOwnFurnitureID(Me).Count > 0 && RoomTool.GetAllExtraAnimCount(Room.SpaceId) > 0);
    }

    /// <summary>
    /// Does nothing until OnAwake has made the scroll bar.
    /// </summary>
    void Update() => _fadeInOutScrollBar?.OnUpdate();

    void _onBackBtnClick()
    {
        Panels.CloseUI(UIType.KnapsackPanel);
        // Camera and input are put back only on this way out; LullenLayout and the close message
        // just close the panel.
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, 0f);
        RoomTool.EnterWaitInputOperateState();
    }

    void _OnShopButtonClick()
    {
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("backpack_store_card")
            .SetPreviousPage(Room.IsMeRoom ? "PageMySpace" : "PageFriendSpace"));
        DataManager.Instance.ShopDataModule.SetItemShopPanelInfo(new ItemShopPanelInfo { previousPage = "PageBackpack" });
        ShopMgr.Instance.Init(ShopType.ToyShop, false, ShopForm.KnapsackPanel);
    }

    void _OnDetailBtnClickRoom()
    {
        // Null before the first use and again after clearing; then the tap does nothing.
        if (_currentSelectItem != null)
            NativeUtil.ShowItemDetail(new() { sku_id = "", asset_id = _currentSelectItem.GetFirstAssetId(), show_buy = false, is_half = true, previousPage = "PageDecorate" });
    }

    void InitBanner()
    {
        // Without a banner the whole area is hidden; with one the picture loads on its own and
        // nothing waits for it.
        viewRef.ActivityArea.SceneObject.SetActive(_menuMsg.Banner != null);
        if (_menuMsg.Banner is { } shown)
            _ = viewRef.ActivityArea.LoadImageFromUrlAsync(shown.coverUrl);
    }

    void OnLotteryDrawBtnClick()
    {
        // Banners that lead elsewhere, and taps before the menus have come, are passed over
        // silently.
        if (_menuMsg?.Banner is not { skipType: (int)SkipType.H5, skipPath: var path })
            return;
        // The path is JSON with the address under "url" in its params; a missing, empty or
        // non-text value ends in the log entry.
        if (Json.Read<PageRouterObjParams>(path)?.@params?.GetValueOrDefault("url") is string { Length: > 0 } url)
            NativeUtil.OpenHtmlPage(url, "");
        else
            YLog.Error("the bag's banner leads nowhere: " + path);
    }

    public override void OnClose()
    {
        // Set before anything is torn down, so that whatever is called during the closing already
        // sees it.
        isClosed = true;
        // Closing the bag midway ends the guide too, so that no step is left waiting for a tab
        // that is gone.
        Guide?.SkipProcess();
        if (_knapsackStyle == KnapsackStyle.Room)
            CloseKnapsackRoom();
        Life.End();
        base.OnClose();
    }
}
