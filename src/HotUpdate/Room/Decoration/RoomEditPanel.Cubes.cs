/*
 * Adds, sells and returns the cubes of the room, and tries, deletes and keeps whole looks. A tap
 * on the cube button ends in an error toast, the ExtendSpace message, the sheet that says to wait
 * or the sheet that sells a cube. An order goes out as a message, and its outcome comes back
 * through OnSpacePurchaseStateRefresh, which reads the price that the sheet's question left in
 * Room.SkuRoomInfo. Looks go through RoomTemplateMgr behind a waiting sign, and curSelectedList,
 * the cards on trial, is emptied once another look is in use.
 */
using System;
using System.Globalization;
using System.Linq;
using System.Numerics;
using App.Common.Localization;
using Newtonsoft.Json.Linq;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;
using HandleType = KivoroFramework.CommonHandlePanel.HandleType;

namespace KivoroFramework;

// Cubes of the room, and whole looks that are kept.
public partial class RoomEditPanel : IPointerClick
{
    const string UserSpace = UICardOrItemType.UserSpace, Frozen = "mine_ootd_profile_toast_frozen";
    /// <summary>
    /// The buy sheet starts and ends its slide at y = SheetBelow and stands open at 0. Sheet and
    /// shade take the same SheetSeconds, so both finish together.
    /// </summary>
    const float SheetBelow = -1327.55f, SheetSeconds = 0.3f, ShadeAlpha = 0.5f;

    /// <summary>What the user has, in the unit of prices.</summary>
    double coins;

    /// <summary>
    /// TxtCubeUp still holds the last number here, so it is copied to TxtCube before it gets the
    /// new one. With 3 shown and 2 left, TxtCube gets 3 and TxtCubeUp 2; while the animation root
    /// is inactive, both get 2.
    /// </summary>
    void CubeCountChange()
    {
        // A negative remainder is shown as 0.
        string count = Math.Max(0, Room.GetRemainCubeCount()).ToString(CultureInfo.InvariantCulture);
        // The old number rolls away under the new one.
        viewRef.TxtCube.Text = viewRef.CountAnimRoot.SceneObject.IsActive && viewRef.TxtCubeUp.Text != "" ? viewRef.TxtCubeUp.Text : count;
        viewRef.TxtCubeUp.Text = count;
        if (viewRef.CountAnimRoot.SceneObject.IsActive)
            viewRef.CountAnimRoot.Play();
        Show(IsCubes, viewRef.BtnReturnSpace.SceneObject);
        HideSheets();
    }

    void HideSheets()
    {
        ShowWaitNewPanel(false);
        ShowInviteFriendPanel(false);
        ShowBuyNewSpacePanel(false, 0);
    }

    /// <summary>
    /// With 2 left and 4 of 9 in use, ExtendSpace goes out. With 2 left and 9 of 9 in use, or none
    /// left at the highest cube count, the wait sheet opens. With none left below that count, the
    /// buy sheet opens.
    /// </summary>
    void BtnCubeClick()
    {
        _btnSpace.HideTip();
        // Comes before the choice, so that two sheets don't stand open together.
        HideSheets();
        int remaining = Room.GetRemainCubeCount(), used = Room.GetSpaceCount(), most = Room.MaxSpaceCount;
        YLog.Debug($"cube | remianCount:{remaining}, usingCount:{used}, cubeCount:{Room.GetCubeCount()}, maxCount:{most}");
        if (most < 0)
            // Whether there may be more isn't known yet.
            Toast("global_toast_network_popup_error");
        else if (remaining >= 1 && used < most)
            Messenger.Broadcast(MsgType.ExtendSpace);
        else if (remaining >= 1 || Room.GetCubeCountIsMax)
            ShowWaitNewPanel(true);
        else
            ShowBuyNewSpacePanel(true, used);
    }

    void ShowInviteFriendPanel(bool isShow) => Show(isShow, viewRef.InviteFriend);

    void ShowWaitNewPanel(bool isShow)
    {
        Show(isShow, viewRef.WaitNew);
        if (isShow)
            RoomUIBuryPoint.ComingSoonPopupCardExposure();
    }

    void BtnWaitNewClick()
    {
        ShowWaitNewPanel(false);
        RoomUIBuryPoint.ComingSoonPopupCardClickConfirm();
    }

    void BtnWaitNewCloseClick()
    {
        NextFrame(() => ShowWaitNewPanel(false));
        RoomUIBuryPoint.ComingSoonPopupCardClickClose();
    }

    /// <summary>The tap that closes a sheet shall not reach what lies below it.</summary>
    void NextFrame(Action action) => CoroutineUtility.YieldFrameAction(1, () =>
    {
        // The panel may be gone after a frame, and its views with it.
        if (this != null)
            action();
    });

    void BtnInviteClick()
    {
        ShowInviteFriendPanel(false);
        NativeUtil.OpenInvitePage("", Page, new JObject { ["sceneName"] = "PersonalSpaceScene" }, "RoomEditInvite");
        RoomUIBuryPoint.ExtendCubePopupCardClickInvite();
    }

    void BtnInviteCloseClick()
    {
        ShowInviteFriendPanel(false);
        RoomUIBuryPoint.ExtendCubePopupCardClickClose();
    }

    /// <summary>
    /// The count is a guard on the caller's state and is neither shown nor sent. Hiding ignores it,
    /// hence the 0 that callers pass.
    /// </summary>
    void ShowBuyNewSpacePanel(bool isShow, int unlockSpaceCount)
    {
        if (!isShow)
        {
            // HideSheets calls this without knowing whether the sheet is open, and a closed one
            // needs no tween.
            if (!viewRef.BuyNewSpace.IsActive)
                return;
            // The object stays active until the slide is over, else it would vanish at once.
            viewRef.BuyNewSpaceBg.TweenAlpha(0, SheetSeconds);
            ((RectTransform)viewRef.BuyNewImg.Transform).TweenAnchoredPosition(new Vector2(0, SheetBelow), SheetSeconds)
                .OnComplete(() => Show(false, viewRef.BuyNewSpace));
            return;
        }
        if (unlockSpaceCount < 1)
        {
            YLog.Error($"BuyNewSpacePanel,unlockSpaceCount Must be greater than 0~~~unlockSpaceCount=>{unlockSpaceCount}");
            return;
        }
        // Nothing opens by itself later on: one can tap again.
        var question = Life.Part();
        // The price is asked for at each opening, and the sheet opens in the answer. The question
        // is a part of Life, so it doesn't outlast the panel.
        Net.GetSkuRoomMsg(question, isKnown =>
        {
            question.End();
            // A good answer without SkuRoomInfo counts as a failure, since the text below needs
            // its price.
            if (!isKnown || Room.SkuRoomInfo is not { } next)
            {
                Toast("global_toast_network_popup_error");
                return;
            }
            RoomUIBuryPoint.ExtendCubePopupCardExposure();
            // The price comes in a smaller unit than the one shown, so it is divided by CoinUnit
            // and rounded to two decimals.
            viewRef.TxtBuyNew.Text = string.Format(CultureInfo.InvariantCulture, LanguageManager.Instance.GetStringForKey("room_decorate_cube_buy"),
                FormatUtil.Instance.GetNumberFormat(Math.Round(next.price / CoinUnit, 2)));
            ((RectTransform)viewRef.BuyNewImg.Transform).AnchoredPosition = new(0, SheetBelow);
            // Shown after it was put below, so it doesn't flash at its open place.
            Show(true, viewRef.BuyNewSpace);
            viewRef.BuyNewSpaceBg.TweenAlpha(ShadeAlpha, SheetSeconds);
            ((RectTransform)viewRef.BuyNewImg.Transform).TweenAnchoredPosition(Vector2.Zero, SheetSeconds);
        });
    }

    void BtnBuySpaceClick()
    {
        // Without a price or an SKU id there is nothing to order, and the tap does nothing.
        if (Room.SkuRoomInfo is not { sku_id: { Length: > 0 } sku } price)
            return;
        BusinessTrackHelper.ClickDialog(new BusinessTrackHelper.Builder().SetCard("extend_cube_popup_card").SetActionID("extend")
            .SetParam("balance_num", (price.price / CoinUnit).ToString(CultureInfo.InvariantCulture)));
        // One piece, at the price the sheet was opened with: snapshot_id ties the order to it, and
        // a stale one comes back as SnapShotIdError.
        Messenger.Broadcast(MsgType.BuyNewSpace, new SpacePruchaseMsg { order_info = [new(sku, 1, price.snapshot_id)] });
    }

    void BtnBuySpaceCloseClick() => NextFrame(() => ShowBuyNewSpacePanel(false, 0));

    /// <summary>
    /// Hears how the order of BtnBuySpaceClick went. A changed price opens the sheet again with a
    /// fresh question, too few coins lead to the recharge, and other failures are told as a network
    /// error. Coins and price share a unit, so they are compared undivided.
    /// </summary>
    void OnSpacePurchaseStateRefresh(SpacePurchaseSate state)
    {
        if (state != SpacePurchaseSate.Success)
        {
            if (state == SpacePurchaseSate.SnapShotIdError)
            {
                Toast("room_growth_price_changed");
                ShowBuyNewSpacePanel(true, Room.GetSpaceCount());
            }
            else if (Room.SkuRoomInfo?.price is { } price && coins < price)
                RechargePurchaseHelper.BuyNewCoin((int)(price / CoinUnit), Page);
            else
                Toast("global_toast_network_popup_error");
            return;
        }
        Toast("purchase_process_success_title");
        ShowBuyNewSpacePanel(false, 0);
        BusinessTrackHelper.CellPurchase(new BusinessTrackHelper.Builder().SetPage(Page).SetParam("cell_num", 1).SetGoodsId(Room.SkuRoomInfo?.goods_id));
        Show(true, viewRef.CommonBubbleGuide);
    }

    /// <summary>
    /// A body that is null, no object or without the field gives 0 and so the error. The number
    /// serves as a check; the sheet gets the count of spaces in use.
    /// </summary>
    void OnReceiveUnlockSpace(JToken body)
    {
        int count = (int?)(body as JObject)?["unlockSpaceCount"] ?? 0;
        if (count < 1)
            YLog.Error("ShowTheSpaceBuy:unlockSpaceCount <= 0");
        else
            ShowBuyNewSpacePanel(true, Room.GetSpaceCount());
    }

    public void OnPointerClick(PointerEvent e)
    {
        // The var pattern matches null as well, so the null check beside it is needed. The tap
        // must hit the link named mark inside an active tip.
        if (viewRef.FreeUnLockTip is var tip && tip != null && tip.SceneObject.IsActive && tip.Rect.ScreenToLocal(e.Position, out var place) && tip.LinkAt(place) == "mark")
            UIManager.Instance.ShowUI(UIType.SpaceUnlockPanel);
    }

    void BtnReturnSpaceClick()
    {
        // One space must remain: with 1 the tap is refused, with 2 one can go.
        if (Room.GetSpaceCount() < 2)
        {
            Toast("mine_personalspace_decorate_toast_norecyclingcell");
            return;
        }
        Messenger.Broadcast(MsgType.RecycleSpace);
        RoomUIBuryPoint.RecycleCardHard();
        Messenger.Broadcast(MsgType.RefreshDisplayPlatformData);
    }

    void SpaceScrollItemClickCallBack(Card clicked, bool isAutoSelected)
    {
        if (clicked is not SpaceAssetUIItem look)
            return;
        if (!look.GetIsSupport(UIType.RoomEditPanel))
        {
            Toast("mine_ootd_cloth_toast_update");
            return;
        }
        bool isAdd = look.GetCategory() == (int)ItemCategory.SpaceAdd;
        // The lambda drops the bool of SaveCollection, as nothing here depends on it. The save may
        // start later, once the cube info has come.
        if (isAdd)
            WithCubesKnown(() => SaveCollection());
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetParam("item_id", look.cardId).SetParam("menu", _curSelectedMenuId.ToString()));
        ShowColorBtn(false, 0);
        ShowFullApplyBtn(false);
        if (isAdd)
            return;
        // The user's own look counts as free without asking IsFree, which matters for official
        // ones.
        bool isFree = look.cardType != UICardOrItemType.OfficialSpace || look.IsFree();
        // Kept as an action because three ways lead to it: at once for an automatic selection, or
        // from a button of either dialog.
        Action use = () => AskForWeather(() =>
        {
            BusinessTrackHelper.ClickWidget(isFree ? On("space_tab_card").SetActionID("try").SetParam("space_id", look.cardId) : On("try_card").SetGoodsId(look.cardId));
            UseLook(look.cardId);
        });
        if (isAutoSelected)
            use();
        else if (isFree)
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.Space, (Action)(() => AskToDelete(look.cardId)), use);
        else
            UIManager.Instance.ShowUI(UIType.CommonHandlePanel, HandleType.NewMod,
                new System.Collections.Generic.List<CommonHandlePanel.ActionItem> { new() { BtnKey = "mine_personalspace_decorate_sampleroom_ontry", Action = use } });
    }

    static void AskForWeather(Action then)
    {
        // Without a weather_stick, also when there is no room info at all, the action runs at
        // once.
        if (Room.GetRoomInfo<RoomInfoNew>()?.weather_stick != null)
            UIFuncCenter.AskForWeather(then);
        else
            then();
    }

    void UseLook(string id)
    {
        UIManager.Instance.showWaiting();
        RoomTemplateMgr.Instance.UseTemplate(id, success =>
        {
            // Taken away before the checks, so that neither a failure nor a closed panel leaves
            // the waiting sign up.
            UIManager.Instance.hideWaiting();
            if (!success || this == null)
                return;
            // The room holds other things now, so the trial ids and the cards meant for the cart
            // no longer fit it.
            RoomTool.CleanAllCacheObjectId();
            curSelectedList.Clear();
            SetSelectFuncBtnActive(false);
        });
    }

    void AskToDelete(string id)
    {
        // The first two outcomes both delete; the last one just tells that the account is frozen.
        AccountStateMgr.Instance.OnAccountStateAction(Me, Delete, Delete, static () => Toast(Frozen));

        void Delete()
        {
            BusinessTrackHelper.ClickWidget(On("space_tab_card").SetActionID("delete").SetParam("space_id", id));
            DeleteSpace(id);
        }
    }

    void DeleteSpace(string id) =>
        UIManager.Instance.ShowUI(UIType.CommonConfirmPanel, Text("mine_personalspace_decorate_deletecollocation_popup_text"), (Action)(() =>
        {
            // The card leaves the list at once. DeleteTemplate gets no callback, so its result
            // isn't awaited here.
            Menus.RemoveSpaceItem(id);
            // RefreshScrollRect draws the open menu, so it is of use just while the looks are
            // open.
            if (CurSelectedMenuType == (int)RoomEditorMenuType.Style)
                RefreshScrollRect();
            RoomTemplateMgr.Instance.DeleteTemplate(id, null);
        }));

    /// <summary>False when something must be bought first.</summary>
    bool SaveCollection()
    {
        // The cart is open when AsksToBuy returns true, and no template is generated then.
        if (AsksToBuy())
            return false;
        UIManager.Instance.showWaiting();
        // On a failure the text is a key, which Text turns into words.
        RoomTemplateMgr.Instance.GenerateTemplate((success, text) =>
        {
            UIManager.Instance.hideWaiting();
            if (!success)
                UIManager.Instance.ShowMessage(Text(text));
        });
        return true;
    }

    /// <summary>
    /// A look that is known keeps its card and place and gets the new picture. A new one goes in at
    /// 1, behind the first card, or at 0 when the list is empty.
    /// </summary>
    void AddNewSpaceItem((string CardId, string ThumbPath) look)
    {
        if (!Menus.TryGetMenuId((int)RoomEditorMenuType.Style, out int menuId) || !Menus.TryGetCategoryAssetData(menuId, out var data))
            return;
        if (data.assetList.Find(c => c.cardId == look.CardId) is { } known)
            known.thumbPath = look.ThumbPath;
        else
            Menus.Add2AssetList(menuId, new SpaceAssetUIItem { cardId = look.CardId, cardType = UserSpace, thumbPath = look.ThumbPath }, Math.Min(1, data.assetList.Count));
        // The data is up to date by now; with another menu open there are no cells to change.
        if (CurSelectedMenuType != (int)RoomEditorMenuType.Style)
            return;
        viewRef.ScrollRect.EnsureSize(typeof(EditScrollItem), data.assetList.Count, true);
    }
}
