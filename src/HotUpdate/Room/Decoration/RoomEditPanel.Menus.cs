/*
 * Shows the menus as rows of tabs and fills the card list page by page. When the menus arrive,
 * TurnOn switches on a tab, whose callback builds the next row and turns on one there, until
 * RefreshAssetListPanel gets the chosen menu. From then on _curSelectedMenuId says which list is
 * drawn. Menus keeps the cards and a last id for each menu: 0 before the first page, above 0 when
 * more may follow, -1 at the end. ProvideData fills the cells from the selected and loading ids,
 * so a change to either refills them.
 */
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using static App.Data.Models.RoomEditorMenuType;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;
using State = ShowOffPropItem.State;

namespace KivoroFramework;

// Tabs in up to three rows, and the list of cards below them.
public partial class RoomEditPanel
{
    const int FewCards = 10, NoMorePages = -1;
    const float BubbleSeconds = 5, TailFrom = 0.1f;
    const string PhotoWallAsset = "wall_photos";

    /// <summary>
    /// Above 0 while the bubble may stay. Scrolling the tabs sets it to -1, and the routine then
    /// hides the bubble.
    /// </summary>
    float _showNoticeBubbleLeftTime;
    bool _isNeedToShowBubble = true, ChecekPhotoWallGuideState;
    /// <summary>
    /// Goes with the flag above: the menu whose list may hold the photo wall, or -1 while another
    /// tab is open.
    /// </summary>
    int ChecekPhotoWallGuideMenuId = -1;
    /// <summary>
    /// The newest question of each kind. Life.Instead puts a new one in the place of the former, so
    /// that two answers of one kind don't compete.
    /// </summary>
    Lifetime menusAsked, pageAsked;

    /// <param name="msg">Null when they can't be had.</param>
    void CategoryListCallBackMethod(DecorationMenuMsg msg)
    {
        // When asking again fails but an older list of menus is there, no error is shown.
        Show(!Menus.CheckCategoryListDataIsExist(), viewRef.ErrorTip);
        // Takes away the sign of loading that AskForMenus put up.
        ShowCells(false);
        if (msg == null)
            return;
        // A wanted type wins over a wanted id. Both serve one time, and they must be handed on
        // before InitMidIconsItem, which turns the tabs on at once.
        if (_defaultSelectedMenuType != -1)
            Menus.SetDefaultSelectedMenuType(_defaultSelectedMenuType);
        else if (_defaultSelectedMenuId > 0)
            Menus.SetDefaultSelectedMenuId(_defaultSelectedMenuId);
        (_defaultSelectedMenuType, _defaultSelectedMenuId) = (-1, 0);
        InitMidIconsItem(msg.list ?? []);
    }

    void InitMidIconsItem(List<ListItem> parts)
    {
        viewRef.MidContent.EnsureSize<MidToggleTextItem>(parts.Count);
        for (int i = 0; i < parts.Count; i++)
        {
            var tab = viewRef.MidContent.GetChild<MidToggleTextItem>(i);
            tab.SetData(parts[i], midToggleSelected, i);
            if (parts[i].iconList == null)
                tab.SetLabelByNameKey();
        }
        // Comes after the loop, when each tab has its data and callback; earlier the choice would
        // reach nobody.
        TurnOn(viewRef.MidContent, parts);
    }

    /// <summary>The marked one, else the last that is a default, else the first. Tells also when it was on already.</summary>
    static void TurnOn(CustomToggleGroup row, List<ListItem> menus)
    {
        if (menus.Count == 0)
            return;
        int chosen = menus.FindIndex(m => m.isDefaultSelect);
        // The mark is wiped, so it doesn't choose again when the row is rebuilt. Without a mark,
        // defaults at 1 and 3 give 3; without a default FindLastIndex gives -1, which Max lifts to
        // 0.
        if (chosen >= 0)
            menus[chosen].isDefaultSelect = false;
        else
            chosen = System.Math.Max(0, menus.FindLastIndex(m => m.isDefaultMenu));
        var toggle = row.GetChild<Toggle>(chosen);
        toggle.IsOn = false;
        toggle.IsOn = true;
    }

    void MidToggleSelectedCallBack(MenuBaseItem item, int index)
    {
        if (item is not ListItem part)
            return;
        curSelectedPart = part.menuType;
        Show(IsCubes, viewRef.BtnCube.SceneObject);
        if (IsCubes)
            RoomUIBuryPoint.HardDecorateCard();
        else
            RoomUIBuryPoint.SoftDecorateCard();
        // The camera is set when the state did change, so tapping the same part again leaves the
        // view alone.
        if (RoomTool.ChangeRoomState(IsCubes ? BaseRoomStateMachine.StateType.HardDecorationState : BaseRoomStateMachine.StateType.WaitInputEditState))
            SetCamera();
        // A part without classes leaves the rows below as they were.
        if (part.child_list is not { Count: > 0 } classes)
            return;
        // Emptied first, so that no tab of the other part is taken over with its old state.
        viewRef.RootContent.Clear();
        viewRef.RootContent.EnsureSize<ToggleTextItem>(classes.Count);
        for (int i = 0; i < classes.Count; i++)
        {
            var tab = viewRef.RootContent.GetChild<ToggleTextItem>(i);
            tab.SetData(classes[i], classToggleSelected, i);
            if (classes[i].iconList == null)
                tab.SetLabelByNameKey();
            if (_isNeedToShowBubble && classes[i].menuType == (int)PersonalityDisplay)
                ShowNoticeBubble(tab.Transform);
        }
        // Scrolling to the chosen one goes by their places.
        Layout.Rebuild((RectTransform)viewRef.RootContent.Transform);
        TurnOn(viewRef.RootContent, classes);
    }

    void ShowNoticeBubble(Transform tab)
    {
        // Noted in the preferences and in the field before the routine starts, so building the row
        // again doesn't start a second bubble.
        SharePreference.SaveInt(RoomConst.room45BubbleTipKey, 0);
        _isNeedToShowBubble = false;
        StartRoutine(Steps());

        IEnumerator Steps()
        {
            // Gives the new tabs a frame to find their places, since the bubble takes its position
            // from one of them.
            yield return null;
            // The question about guests comes first.
            while (UIManager.Instance.GetUIIsOpenning(UIType.CommonConfirmPanel))
                yield return null;
            _showNoticeBubbleLeftTime = BubbleSeconds;
            // Active but transparent: it has to be laid out before it can be fitted to the screen,
            // and nobody shall see it jump. It turns visible after 0.15 seconds.
            viewRef.NoticeBubbleGroupRoot.Alpha = 0;
            viewRef.NoticeBubbleRoot.SceneObject.SetActive(true);
            viewRef.NoticeBubbleRoot.Position = tab.Position;
            viewRef.NoticeBubbleItem.SetTheNotice(new()
            {
                theText = "room_decorate_own_photos", HorizontalDir = ArrowHorizontalDirection.Right, VerticalDir = ArrowVerticallDirection.Buttom,
                theSpace = 0, theAddType = TheAddType.Add2Double, isShowEffect = false, MaxWidth = 420,
            }, -1);
            yield return CoroutineUtility.WaitForSecondsRealtimeEnumerator(0.15f);
            viewRef.NoticeBubbleItem.AdjustPositionToFitScreen();
            viewRef.NoticeBubbleGroupRoot.Alpha = 1;
            // Scrolling that came during the 0.15 seconds has set the time to -1 already, and the
            // bubble then goes at once.
            while (_showNoticeBubbleLeftTime > 0)
                yield return null;
            viewRef.NoticeBubbleRoot.SceneObject.SetActive(false);
        }
    }

    void OnClassRootValueChanged(Vector2 position)
    {
        // Past a twentieth of the way the tab has moved off from under the bubble, which stays
        // where it was put.
        if (viewRef.ClassRoot.NormalizedPosition.X > 0.05f)
            _showNoticeBubbleLeftTime = -1;
    }

    void OnAdsorptiveTarget(int index)
    {
        // The index comes from scrolling and may lie past the last tab. Turning a tab on leads to
        // ClassToggleSelectedCallBack.
        if (index < viewRef.RootContent.childCount)
            viewRef.RootContent.GetChild<Toggle>(index).IsOn = true;
    }

    void ClassToggleSelectedCallBack(MenuBaseItem item, int index)
    {
        viewRef.ClassRoot.AdsorptiveToCenter(index);
        var type = (RoomEditorMenuType)item.menuType;
        bool isMember = DataManager.GetMyModel().GetUserIsVip(out _), offersMembership = type == Vip && !isMember;
        // Set before the list is opened below, because LayList makes room for this row.
        Show(offersMembership, viewRef.ObjOpenVip.SceneObject);
        // These two are one list each, so children they may have are left out.
        var children = type is Vip or Style ? null : (item as ListItem)?.child_list;
        if (type == Vip)
            TrackMembership(isMember, offersMembership);
        // Children reach RefreshAssetListPanel through their own toggles; without them it is
        // called here. Content is emptied before that, as LayList goes by its childCount.
        if (children is { Count: > 0 })
            ShowChildren(children);
        else
        {
            viewRef.Content.Clear();
            Show(false, viewRef.ChildClassRoot.SceneObject);
            RefreshAssetListPanel(item.menuId);
        }
        (ChecekPhotoWallGuideState, ChecekPhotoWallGuideMenuId) = type == PersonalityDisplay ? (true, item.menuId) : (false, -1);
        if (type != PersonalityDisplay)
            Show(false, viewRef.NoticeBubbleItemPhotowall);
    }

    void TrackMembership(bool isMember, bool isOffered)
    {
        BusinessTrackHelper.ClickWidget(On("member_card").SetParam("user_is_vip", isMember ? "1" : "-1")
            .SetActionID(_curSelectedPart == (int)SoftFurnishings ? "soft" : "hard"));
        if (isOffered)
            BusinessTrackHelper.ViewCard(On("unlock_guide_card"));
    }

    void ShowChildren(List<ListItem> children)
    {
        Show(true, viewRef.ChildClassRoot.SceneObject);
        // The row has its tabs before one is turned on, so LayList counts its height already in
        // that first call.
        viewRef.Content.EnsureSize<PSChildTextItem>(children.Count);
        for (int i = 0; i < children.Count; i++)
            viewRef.Content.GetChild<PSChildTextItem>(i).SetData(children[i], childClassToggleSelected);
        TurnOn(viewRef.Content, children);
        Layout.Rebuild((RectTransform)viewRef.Content.Transform);
    }

    void ChildClassToggleSelectedCallBack(MenuBaseItem item) => RefreshAssetListPanel(item.menuId);

    long GetCategoryLastId(int menuId) => Menus.GetMenuLastId(menuId);

    void RefreshAssetListPanel(int newMenuId)
    {
        CancelLoading();
        Show(false, viewRef.NoneTip, viewRef.ErrorTip);
        ShowColorBtn(false, 0);
        ShowFullApplyBtn(false);
        // Compared before the id is replaced. ShowCells keeps the scroll place when the same menu
        // is opened again.
        bool isSame = _curSelectedMenuId == newMenuId;
        // Must be set before the cells are drawn, as ShowCells, WholeRows and ProvideData go by
        // it.
        _curSelectedMenuId = newMenuId;
        int count = Menus.GetAssetListCount(newMenuId);
        long lastId = GetCategoryLastId(newMenuId);
        // Last id 0 asks for the first page, even if a card is there already. Last id 57 with no
        // cards asks from 57 on, except for Style and TempFitting; 57 with 12 cards waits until
        // one scrolls to the bottom.
        bool isAsking = lastId == 0 || count == 0 && lastId != NoMorePages && (RoomEditorMenuType)CurSelectedMenuType is not (Style or TempFitting);
        ShowCells(isAsking, isSame);
        if (isAsking)
            AskForPage(lastId, lastId == 0);
        else if (count == 0 && lastId == NoMorePages)
            Show(true, viewRef.NoneTip);
        ShowFullApplyBtn(_totalCanApplyFullMenuType.Contains(CurSelectedMenuType));
        // Laid out after the palette and the tabs have been set, since it measures their rows.
        LayList();
        _fadeInOutScrollBar?.HideScrollBar();
        RefreshTailTip(true);
    }

    /// <param name="isAsking">More is on its way, which a sign of loading below them tells.</param>
    void ShowCells(bool isAsking, bool keepsPlace = true) =>
        viewRef.ScrollRect.EnsureSize(typeof(EditScrollItem), isAsking ? WholeRows + 1 : Menus.GetAssetListCount(_curSelectedMenuId), keepsPlace);

    void AskForPage(long lastId, bool withDefaultCard)
    {
        // A page asked for earlier is given up, also when it was for another menu.
        var wish = Life.Instead(ref pageAsked);
        if (CurSelectedMenuType == (int)TempFitting)
        {
            // This list goes by the ids in _theTempFittingIds, which are kept until a page has
            // come.
            Net.GetTempFittingAssetListFromServer(wish, _curSelectedMenuId, lastId, _theTempFittingIds);
            return;
        }
        // The wanted card goes along with a first page if it belongs to this menu by id or by
        // type; otherwise CardId is null.
        var top = withDefaultCard && _defaultSelectedCardId.CardId != null
            && (_defaultSelectedCardId.MenuId == _curSelectedMenuId || _defaultSelectedCardId.MenuType == CurSelectedMenuType) ? _defaultSelectedCardId : default;
        Net.GetCategoryAssetListFromService(wish, lastId, _curSelectedMenuId, CurSelectedMenuType, CurSelectedMenuVersion, top.CardId, top.CardType);
    }

    /// <summary>What lies above the cards takes its place from them.</summary>
    void LayList()
    {
        // Measured from listPlace and listSize each time, so repeated calls don't add up. If the
        // child row is 80 high and the colour row 60, the list starts 140 lower and is 140
        // shorter. Palette and membership offer count as one row, even when both show.
        float above = viewRef.Content.childCount > 0 ? viewRef.ChildClassRoot.Size.Y : 0;
        if (viewRef.ColorEditorRoot.SceneObject.IsActive || viewRef.ObjOpenVip.SceneObject.IsActive)
            above += colorRowHeight;
        var rect = viewRef.ScrollRectTrans;
        (rect.AnchoredPosition, rect.SizeDelta) = (listPlace - new Vector2(0, above), listSize - new Vector2(0, above));
    }

    void CategoryAssetListCallBackMethod(bool isSuccess, int menuId, int assetCount)
    {
        // An answer for a menu one has left draws nothing, yet a good one still clears the wishes
        // below.
        if (menuId == _curSelectedMenuId)
        {
            // The plain count takes the loading cell away again, after a failure, too.
            viewRef.ScrollRect.EnsureSize(typeof(EditScrollItem), assetCount, true);
            Show(assetCount == 0 && isSuccess, viewRef.NoneTip);
            PlaceErrorTip(assetCount);
            // The error shows when not even the first page came; a later page that fails leaves
            // the cards without a tip.
            Show(!isSuccess && GetCategoryLastId(menuId) == 0, viewRef.ErrorTip);
            RefreshTailTip(true);
        }
        // They are still to come.
        if (!isSuccess)
            return;
        // Cleared after a success, because a retry still needs these ids and the wanted card.
        if (Menus.GetMenuType(menuId) == (int)TempFitting)
            _theTempFittingIds = [];
        _defaultSelectedCardId = default;
    }

    /// <summary>Beside the card that some menus have without the server.</summary>
    void PlaceErrorTip(int cards)
    {
        // With a padding of 20 and cells 200 wide, taken is 220: the tip gets x 110 and a width
        // delta of -220. With stretched anchors and a centred pivot its right edge stays and its
        // left edge moves past the first card. Without cards it is 0 and the tip has the full
        // width.
        var (tip, grid) = ((RectTransform)viewRef.ErrorTip.Transform, viewRef.ContentLayout);
        float taken = cards > 0 ? grid.Padding.Left + grid.CellSize.X : 0;
        (tip.AnchoredPosition, tip.SizeDelta) = (new(taken / 2, 0), tip.SizeDelta with { X = -taken });
    }

    void OnClickPropPanelRetry()
    {
        Show(false, viewRef.ErrorTip);
        // Menus come first, as there is no list to ask for without them. If the first page is
        // there, the tap just hides the tip.
        if (!Menus.CheckCategoryListDataIsExist())
            AskForMenus();
        else if (GetCategoryLastId(_curSelectedMenuId) == 0)
        {
            ShowCells(true);
            AskForPage(0, true);
        }
    }

    void ScrollToBottomCallBack()
    {
        long lastId = GetCategoryLastId(_curSelectedMenuId);
        // 0 means that the first page isn't there yet, -1 that no more will come; neither gives a
        // place to go on from.
        if (lastId < 1)
            return;
        AskForPage(lastId, false);
        ShowCells(true);
    }

    void AskForMenus()
    {
        ShowCells(true);
        Net.GetCategoryListFromService(Life.Instead(ref menusAsked), _theTempFittingIds.Count > 0);
    }

    /// <summary>
    /// Rounds up to full rows: 7 cards in rows of 4 give 8. While more is asked for there are 9
    /// cells: 0 to 6 hold cards, 7 is empty and 8 shows the loading at the start of its own row.
    /// </summary>
    int WholeRows => (Menus.GetAssetListCount(_curSelectedMenuId) + CardsPerRow - 1) / CardsPerRow * CardsPerRow;
    /// <summary>
    /// At least 1, as WholeRows divides by it.
    /// </summary>
    int CardsPerRow => System.Math.Max(1, viewRef.ScrollRect.ContentConstraintCount);

    void ItemProvideData(Transform cell, int index) => ProvideData(cell, index);

    void ProvideData(Transform transform, int index)
    {
        var cell = transform.Get<EditScrollItem>();
        // Cells past the cards either fill up the last row or, at WholeRows, tell whether more is
        // coming.
        if (index >= Menus.GetAssetListCount(_curSelectedMenuId))
        {
            var state = index != WholeRows ? State.Empty : GetCategoryLastId(_curSelectedMenuId) != NoMorePages ? State.LoadingTips : State.NoMoreTips;
            cell.SetData(this, null, null, false, false, 1, 0, false, false, state);
            return;
        }
        var card = Menus.GetAssetItemData(_curSelectedMenuId, index);
        // Asked before the cell is filled, when it would hold this card already. A refill with the
        // same card isn't tracked as seen again.
        if (card != null && !cell.CheckIsSame(card))
            TrackSeen(card);
        // Things and looks differ in what a tap does: Fill hands over ScrollItemClickCallBack, the
        // other branch SpaceScrollItemClickCallBack.
        if (card is AssetUIItem item)
            Fill(cell, item);
        else
            cell.SetData(this, card, SpaceScrollItemClickCallBack, false, false, 0, 0, false, false, State.Normal);
        if (card?.cardId == null || card.cardId != _defaultSelectedCardId.CardId)
            return;
        // Forgotten first, since the selection may refill the cells and the card would then be
        // selected again.
        _defaultSelectedCardId = default;
        cell.AutoSelected();
    }

    void TrackSeen(Card card)
    {
        // A look is known by its cardId, a thing by its asset.
        string id = card is AssetUIItem ? card.GetFirstAssetId() : card.cardId;
        if (!string.IsNullOrEmpty(id))
            BusinessTrackHelper.RView(new BusinessTrackHelper.Builder().SetPage(Page).SetParam("item_id", id).SetParam("menu", _curSelectedMenuId.ToString()));
    }

    void Fill(EditScrollItem cell, AssetUIItem card)
    {
        var use = card.GetItemUseType();
        bool isApplied = use == ItemUseType.UseTypeApply;
        // A thing that is applied shows whether it is in the room and gets 0 as its number. Others
        // get what remains beside the selected ids.
        cell.SetData(this, card, ScrollItemClickCallBack, isApplied && IsInRoom(card), _totalLoadingIds.Contains(card.GetFirstAssetId() ?? ""),
            isApplied ? 0 : card.RemainCount(_totalSelectedIds), 0, use == ItemUseType.UserTypeWithState, false, State.Normal);
        cell.SetGoClickCallBack(GoClickCallBack);
        int category = card.GetCategory();
        // Without a cached colour for the category, the palette is left alone.
        if (!Menus.GetCurColorCache().TryGetValue(category, out var color))
            return;
        cell.SetColor(color);
        // While it stays as it is, an open palette stays, too.
        if (IsInRoom(card) is var isWorn && (isWorn != viewRef.BtnColor.SceneObject.ActiveSelf || isWorn && curColorCategory != category))
            ShowColorBtn(isWorn, category);
    }

    /// <summary>It, or one on trial.</summary>
    bool IsInRoom(AssetUIItem card)
    {
        // Of a pair of walls both.
        var assets = card.GetAssetIds();
        // TrueForAll is true for an empty list, hence the count before it. Each asset needs an
        // object among the selected ids, so a pair with just its left wall up isn't in the room.
        return assets.Count > 0 && assets.TrueForAll(id => (Menus.GetContentInfo(id)?.objectList?.Select(o => o.objectId) ?? [])
            .Concat(IsShopCard(card) ? RoomTool.GetCacheSkuObjectIds(id) : []).Any(_totalSelectedIds.Contains));
    }

    void GoClickCallBack(Card card)
    {
        // Other cards, and an activity without an address, do nothing here.
        if (card.cardType == UICardOrItemType.Activity && card.activityInfo?.activityURL is { Length: > 0 } address)
            NativeUtil.OpenHtmlPage(address, Page, "", true);
    }

    void RefreshScrollRect()
    {
        if (!Menus.TryGetCategoryAssetData(_curSelectedMenuId, out var data))
            return;
        viewRef.ScrollRect.TotalCount = data.assetList.Count;
        viewRef.ScrollRect.RefreshCells();
        // With a last id of 0 the first page may still come, so the list isn't called empty yet.
        Show(data.assetList.Count == 0 && data.lastId != 0, viewRef.NoneTip);
    }

    /// <summary>
    /// Runs while one scrolls, so no rebuild of the layout is forced.
    /// </summary>
    void SyncPosition(Vector2 _) => RefreshTailTip(false);

    /// <summary>The list gets longer with it, in the next frame.</summary>
    void PlaceTailTip() => viewRef.TailTip.AnchoredPosition = viewRef.TailTip.SceneObject.ActiveSelf
        ? new(0, viewRef.ContentRect.AnchoredPosition.Y - viewRef.ContentRect.Size.Y + viewRef.TailTip.Size.Y) : new(0, 9999);

    /// <summary>The end of a long list says so.</summary>
    void RefreshTailTip(bool isForceRefresh)
    {
        // With 10 cards there is no tip; with 11 there is one, once the last page has come and the
        // scroll position is past TailFrom.
        bool isShown = Menus.GetAssetListCount(_curSelectedMenuId) > FewCards && GetCategoryLastId(_curSelectedMenuId) == NoMorePages
            && viewRef.ScrollRect.NormalizedPosition.Y > TailFrom;
        Show(isShown, viewRef.TailTip.SceneObject);
        // The padding below the cards makes room for the tip and goes back to 0 without it.
        int padding = isShown ? (int)viewRef.TailTip.Size.Y : 0;
        var layout = viewRef.ContentLayout;
        // Scrolling calls this again and again, so the layout is touched just when the padding
        // differs.
        if (layout.Padding.Bottom != padding)
        {
            layout.Padding = layout.Padding with { Bottom = padding };
            if (isForceRefresh)
                Layout.Rebuild(viewRef.ContentRect);
        }
        PlaceTailTip();
    }

    void OnSelectedItemIdsChanged(HashSet<string> ids)
    {
        // The sender's set itself is kept, not a copy. It must be in place before the refill, as
        // Fill and IsInRoom read it.
        _totalSelectedIds = ids;
        Menus.RefreshNewTagState(ids);
        RefreshScrollRect();
    }

    void OnLoadingItemChange(HashSet<string> ids)
    {
        // Decides which cells show loading, and whether a tap on a card cancels instead of
        // placing.
        _totalLoadingIds = ids;
        RefreshScrollRect();
    }

    void RecoveryItemIdsChanged(List<(string ObjectId, string AssetId, bool IsOrnament)> freed)
    {
        // A null list counts as 0 and starts at -1, so the loop is skipped and the cells are
        // refilled all the same.
        for (int i = (freed?.Count ?? 0) - 1; i >= 0; i--)
            Menus.SetUsedObject(freed[i].AssetId, freed[i].ObjectId, false);
        RefreshScrollRect();
    }

    void ChecekPhotoWallGuide()
    {
        if (!ChecekPhotoWallGuideState || !Room.IsFromProfile || Room.FromProfileFurnitureType != FURNITURETYPE.photowall
            || !Menus.TryGetCategoryAssetData(ChecekPhotoWallGuideMenuId, out var data))
            return;
        int index = data.assetList.FindIndex(c => c.GetFirstAssetId() == PhotoWallAsset);
        // The card may be in the data without a cell to point at. The flags stay set then, and a
        // later call can try again.
        if (index < 0 || index >= viewRef.ContentRect.ChildCount)
            return;
        (ChecekPhotoWallGuideState, ChecekPhotoWallGuideMenuId, Room.IsFromProfile) = (false, -1, false);
        viewRef.NoticeBubbleItemPhotowall.Transform.Position = viewRef.ContentRect.GetChild(index).Position;
        Show(true, viewRef.NoticeBubbleItemPhotowall);
    }

    void BtnShopClick()
    {
        OpenShop(0);
        BusinessTrackHelper.ClickWidget(On("decorate_store_card").SetActionID(IsCubes ? "hard" : "soft"));
    }

    void JumpToCustomTab(int menuId) => OpenShop(menuId);

    static void OpenShop(int menuId)
    {
        // Handed over before Init, so that the shop finds the menu it shall open; the shop button
        // passes 0 for it.
        DataManager.Instance.ShopDataModule.SetItemShopPanelInfo(new ItemShopPanelInfo { previousPage = Page, menuId = menuId });
        ShopMgr.Instance.Init(ShopType.FurnitureShop, false, ShopForm.RoomEditPanel);
    }

    void OnClickOpenVip()
    {
        Net.ShowVipPurchasePage();
        BusinessTrackHelper.ClickWidget(On("vip_tab_card").SetActionID("kivoro+"));
    }

    void OnMembershipSubscribeSuccess()
    {
        for (int i = 0; i < viewRef.RootContent.childCount; i++)
            if (viewRef.RootContent.GetChild<ToggleTextItem>(i).item.menuType == (int)Vip)
            {
                viewRef.RootContent.GetChild<Toggle>(i).IsOn = true;
                break;
            }
        // If the tab was on already, turning it on sets off no callback, so the offer is settled
        // here as well.
        Show(!DataManager.GetMyModel().GetUserIsVip(out _) && CurSelectedMenuType == (int)Vip, viewRef.ObjOpenVip.SceneObject);
    }
}
