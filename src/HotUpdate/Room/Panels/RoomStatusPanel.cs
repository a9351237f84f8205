/*
 * Lets people choose a status for their own avatar from cards sorted into menus. SetData leads
 * through Init to the request for the menus; OnMenus keeps the reply and _InitMenuList builds the
 * tabs, whose listener hands the chosen menu to RefreshAssetListPanel. A click on a card marks it
 * and broadcasts the choice. The outcome comes back to ReturnMutuallyExclusiveResult, which either
 * confirms the card or returns the mark to wornAssetId, the last confirmed one.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

namespace KivoroFramework;

/// <summary>How one's avatar is just now: asleep, on the phone. The room's mode does what is chosen here.</summary>
public partial class RoomStatusPanel : UIPanelViewRef<APP.RoomStatusPanelRef>
{
    /// <summary>Cards that are only marked.</summary>
    const int MarkedOnly = 445;

    /// <summary>
    /// Holds one id at a time, since a click clears it before adding; the cell with that id is
    /// drawn as loading.
    /// </summary>
    readonly HashSet<string> loadingAssetId = [];
    FadeInOutScrollBar _fadeInOutScrollBar;
    /// <summary>
    /// Place and size of the scroll area as they were on waking; RefreshAssetListPanel puts both
    /// back at each selection.
    /// </summary>
    Vector3 savedScrollPos;
    Vector2 savedScrollSize;
    KnapsackMenuMsg _menuMsg;
    int _menuIndex;
    /// <summary>
    /// The first is what is marked, perhaps still unconfirmed; the second is what the room last
    /// accepted, and what a refusal goes back to.
    /// </summary>
    string _currentSelectItemAssetId, wornAssetId;
    /// <summary>
    /// Can be null while the id is set, until the card's page has been loaded and drawn.
    /// </summary>
    KnapsackListItem _currentSelectItem;

    static RoomDataModule Room => DataManager.Instance.RoomDataModule;
    static RoomNet Net => NetManager.Instance.RoomNet;
    /// <summary>
    /// Looked up at each use and treated as possibly null by its callers.
    /// </summary>
    static CRoomAvatarView Avatar => RoomTool.GetRoomAvatarView(Room.SpaceId);

    public override void OnAwake()
    {
        base.OnAwake();
        _fadeInOutScrollBar = new(viewRef.Handle, viewRef.Scrollbar, viewRef.ScrollRect, _ScrollToBottomCallBack);
        savedScrollPos = new(viewRef.ScrollRectTrans.AnchoredPosition, 0);
        savedScrollSize = viewRef.ScrollRectTrans.SizeDelta;
        viewRef.BackBtn.OnClick.Add(_onBackBtnClick);
        viewRef.RetryBtn.OnClick.Add(_onRetryBtnClick);
        viewRef.BtnClear.OnClick.Add(OnBtnClearClickRoom);
        viewRef.BtnSwitch.OnClick.Add(_OnSwitchBtnClickRoom);
        viewRef.ScrollRect.provideData = _ProvideAssetListItem;
        viewRef.RawImage.Color = Color.White;
        Life.Hear<List<string>>(MsgType.KnapsackLoadingAssetItemChange, _OnLoadingItemChanged);
        Life.Hear<List<string>>(MsgType.ShoppingCartPurchaseSuccess, _OnShoppingCartPurchaseSuccess);
        Life.Hear<PropUseType, Dictionary<string, string>>(MsgType.RoomKnapsackMutuallyExclusiveResult, ReturnMutuallyExclusiveResult);
        Life.Hear<string>(MsgType.KnapsackCloseAssetLoadingAnim, OnCloseAssetLoadingAnim);
        // A state that the avatar already has counts as both marked and worn, so its card is
        // marked on opening and a refused choice can return to it.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCStateAnim(DataManager.GetMyUid(), Room.SpaceId) is { } state && state.IsComplete())
            _currentSelectItemAssetId = wornAssetId = state.StateFurnitureAssetId;
    }

    public override void SetData(params object[] args)
    {
        base.SetData(args);
        // OnClose takes this back with false.
        Net.CoverTalk(true);
        Init();
    }

    public void Init()
    {
        ShowButtons(_currentSelectItemAssetId != null);
        _GetKnapsackMenu();
    }

    void ShowButtons(bool isShown)
    {
        viewRef.BtnClear.SceneObject.SetActive(isShown);
        // Without an avatar the count is null, and null > 0 is false, so the button stays hidden.
        viewRef.BtnSwitch.SceneObject.SetActive(isShown && Avatar?.AllExtraAnimCount() > 0);
    }

    /// <summary>
    /// Serves the first loading and also the retry button, as long as no menus have come.
    /// </summary>
    public void _GetKnapsackMenu()
    {
        ShowWaiting(true);
        Net.GetStatusCategoryList(Life.Instead(ref menusAsked), Room.Uid, answer =>
        {
            if (answer.IsGood)
            {
                OnMenus(answer.Value);
                return;
            }
            UIManager.Instance.ShowReason(answer.Error.msg);
            OnFailure();
        });
    }

    void OnMenus(RoomStatusMsg.RoomStatusMenuMsg reply)
    {
        // Only the first entry is used. It is null for a missing or empty list, and
        // _onRetryBtnClick then asks for the menus again.
        _menuMsg = reply.ItemList?.FirstOrDefault();
        // Has to come before _InitMenuList: selecting a menu there sets the waiting sign for its
        // cards, which this would remove.
        ShowWaiting(false);
        viewRef.NetworkError.SetActive(false);
        if (_menuMsg == null)
            return;
        _menuMsg.CdnDomain = RoomNet.ImageDomain = RoomNet.UserSpaceImageDomain = reply.CdnDomain;
        _InitMenuList();
    }

    void _InitMenuList()
    {
        var (tabs, menus) = (viewRef.RootContent, _menuMsg.ItemList ?? []);
        tabs.Clear();
        tabs.EnsureSize<ToggleStatusTextItem>(menus.Count);
        for (int i = 0; i < menus.Count; i++)
        {
            var tab = tabs.GetChild<ToggleStatusTextItem>(i);
            tab.SetData(menus[i], (System.Action<MenuBaseItem, int>)_OnMenuSelectedListener, i);
            tab.SetLabelByNameKey();
        }
        // Nothing else here selects a menu on opening. It comes after the loop, when the tabs have
        // their data and listener.
        if (menus.Count > 0)
            tabs.GetChild<ToggleStatusTextItem>(0).viewRef.Toggle.IsOn = true;
    }

    void _OnMenuSelectedListener(MenuBaseItem item, int index)
    {
        // Kept so that a purchase can repeat the selection with the same menu.
        _menuIndex = index;
        // An item of another type changes only the look of the tabs.
        if (item is KnapsackMenuItem menu)
            RefreshAssetListPanel(menu.menuId, menu.menuUnitVersion, menu.GetCategory());
        for (int i = 0; i < viewRef.RootContent.childCount; i++)
        {
            var tab = viewRef.RootContent.GetChild<ToggleStatusTextItem>(i).viewRef;
            tab.Label.Color = Color.Black.WithAlpha(i == index ? 1 : .5f);
            tab.Label.Weight = i == index ? 700 : 400;
            // Both pictures of the toggle are hidden, so the label's weight and opacity alone tell
            // which tab is selected.
            tab.IsOn.SceneObject.SetActive(false);
            tab.IsOff.SceneObject.SetActive(false);
        }
    }

    void _onBackBtnClick()
    {
        Close();
        Messenger.Broadcast(MsgType.ChangeRoomCameraHeight, 0f);
        Messenger.Broadcast(MsgType.ChangeRoomCameraStateNormal, true);
        RoomTool.EnterWaitInputOperateState();
    }

    void _OnSwitchBtnClickRoom() => Messenger.Broadcast(MsgType.RoomSwitchAnim);

    void OnBtnClearClickRoom()
    {
        if (Avatar == null)
            return;
        Messenger.Broadcast(MsgType.ClearKnapsakProp);
        (_currentSelectItemAssetId, _currentSelectItem, wornAssetId) = (null, null, null);
        ShowButtons(false);
        RefreshCells();
    }

    void _OnAssetListItemClick(Card clicked, bool isAutomatic)
    {
        // A null anywhere in this chain isn't true either, so clicks do nothing until the room can
        // send its changes.
        if (RoomMgr.Instance.ECSRoomWorld?.GetCRoomSync(Room.SpaceId)?.RoomSyncModuel?.CanPostSyncMsg() != true)
            return;
        // The card already marked is ignored. A refusal moves the mark back, so the refused card
        // can be clicked again.
        if (clicked is not KnapsackListItem item || item.cardId == _currentSelectItem?.cardId)
            return;
        string assetId = item.GetFirstAssetId();
        // The mark of a new card is removed here at once and reported to the server without
        // waiting for an answer.
        if (item.GetCategory() != MarkedOnly && item.GetIsNew())
        {
            item.SetIsNew(assetId, false);
            Net.UpdateItemReaded(assetId);
        }
        (_currentSelectItemAssetId, _currentSelectItem) = (assetId, item);
        // Such a card ends here, without the broadcast, so the room isn't asked for anything.
        if (item.GetCategory() == MarkedOnly)
            return;
        loadingAssetId.Clear();
        loadingAssetId.Add(assetId);
        RefreshCells();
        Messenger.Broadcast(MsgType.RoomStatusClick, assetId, item.GetFirstObjectId() ?? "");
    }

    void ReturnMutuallyExclusiveResult(PropUseType result, Dictionary<string, string> returned)
    {
        switch (result)
        {
            case PropUseType.NoSpace:
                UIManager.Instance.ShowMessageWithKey("kzone_personalspace_spacepage_toast_insufficientspaceforplacement");
                break;
            case PropUseType.LoadAssetFailure:
                UIManager.Instance.ShowMessageWithKey("global_toast_server_popup_error");
                break;
            case PropUseType.Success:
                Take(returned);
                // Skips the way back below, which the other results reach. With A worn and B
                // clicked, NoSpace marks A again; with nothing worn, no card stays marked.
                return;
        }
        (_currentSelectItemAssetId, _currentSelectItem) = (wornAssetId, wornAssetId == null ? null : _GetItemByAssetId(wornAssetId));
        RefreshCells();
    }

    void Take(Dictionary<string, string> returned)
    {
        // Found anew by id, because the lists may have been cleared and loaded again since the
        // click.
        if (_GetItemByAssetId(_currentSelectItemAssetId) is not { } worn)
        {
            YLog.Error("_currentSelectItem is nil!  _currentSelectItemAssetId = " + _currentSelectItemAssetId);
            return;
        }
        (_currentSelectItem, wornAssetId) = (worn, _currentSelectItemAssetId);
        worn.SetUsedObject(worn.GetFirstObjectId(), true);
        // What the room gave back is marked as no longer used. Objects whose cards aren't loaded
        // are passed over.
        foreach (var (uid, assetId) in returned)
            _GetItemByAssetId(assetId)?.SetUsedObject(RoomEntityFactory.GetObjectIdByUID(uid), false);
        ShowButtons(true);
    }

    void Update() => _fadeInOutScrollBar.OnUpdate();

    public override void OnClose()
    {
        _fadeInOutScrollBar.Dispose();
        Net.CoverTalk(false);
        base.OnClose();
    }
}
