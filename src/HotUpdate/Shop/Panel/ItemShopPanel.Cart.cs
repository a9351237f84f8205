/*
 * Keeps the cart and shows what the chosen card costs and how many of it are taken. The buttons go
 * through Step, which checks the ownership limit, writes shoppingCartDics and redraws the detail
 * area and the grid by Refresh. Messages change the same dictionary: things tried on elsewhere are
 * added, the phone app's counts are copied, and bought items are removed. BtnDoneClick hands the
 * lines to the native cart but doesn't empty them; that waits for RefreshOwnCount.
 */
using System.Collections.Generic;
using System.Linq;
using static App.Data.Models.UICardOrItemType;

namespace KivoroFramework;

// What the chosen thing costs, how many of it are in the cart, and the way to the till.
public partial class ItemShopPanel
{
    const string Sprites = "Assets/IncludeRes/ExportBundle/ui/ui_sprites/aba_common_sprites/ItemShopPanel/";

    /// <summary>
    /// Keyed by the sku or bundle id that IdOf gives for a card. The writes here keep counts at 1
    /// or more; an item with none has no line, so an empty dictionary means an empty cart.
    /// </summary>
    readonly Dictionary<string, ShopCartItem> shoppingCartDics = [];
    /// <summary>
    /// Holds the plus button's sprites until OnClose destroys it.
    /// </summary>
    readonly AssetHandleWrapperPool sprites = new();

    /// <summary>How many things a tap on the button buys: with an empty cart it takes the chosen one.</summary>
    int Total => shoppingCartDics.Count > 0 ? shoppingCartDics.Values.Sum(c => c.skuItem.count) : IdOf(_curSelectedShopItem) != null && MayTake(_curSelectedShopItem, 1) ? 1 : 0;

    /// <summary>
    /// A null id and an item that isn't in the cart both give 0, so callers needn't check first.
    /// </summary>
    int CountOf(string id) => id != null && shoppingCartDics.TryGetValue(id, out var line) ? line.skuItem.count : 0;

    /// <summary>Whether the user may still own so many steps of it.</summary>
    static bool MayTake(ShopItemUIItem card, int steps) => !card.CheckNextReachMaximum((card.GetItemContent()?.standardNum ?? 1) * steps);

    /// <summary>
    /// Lines of 2 and 3 make a Total of 5. An empty cart gives 1 if the chosen card can be sold and
    /// one more may be owned, which matches what BtnDoneClick then adds; otherwise 0.
    /// </summary>
    void ShowTotal() => viewRef.DoneTxt.Text = Text("purchase_ootd_buy_button_1").Replace("%s", FormatUtil.Instance.GetNumberFormat((double)Total));

    /// <summary>
    /// Works with no card chosen as well: the id is null, the count 0, and the detail area and both
    /// cart controls are hidden. SetData relies on that before the first card arrives.
    /// </summary>
    void ShowChosen()
    {
        ShowTotal();
        var card = _curSelectedShopItem;
        string id = IdOf(card);
        int count = CountOf(id);
        viewRef.DetailRoot.SetActive(card != null);
        if (card != null && card.TryGetPrice(out var price, out _))
            viewRef.TxtitemCoin.Text = price.Item1 == 0 ? "" : FormatUtil.Instance.GetNumberFormat((double)price.Item1);
        // For a card that is sold just one of the two shows: the add button at 0, the counter with
        // plus and minus from 1 on.
        viewRef.BtnAddShoppingCart.SceneObject.SetActive(id != null && count == 0);
        viewRef.ObjSelectCount.SetActive(id != null && count > 0);
        viewRef.TextAddCount.Text = FormatUtil.Instance.GetNumberFormat((double)count);
        // Asks about one step more than the cart holds, so the plus changes its look before the
        // tap that Step would refuse.
        if (id != null)
            viewRef.ImgAdd.Sprite = sprites.LoadAssetSync<Sprite>(Sprites + (MayTake(card, count + 1) ? "Select_Count_Add_Can.png" : "Select_Count_Add_Not.png"));
    }

    void OnClickAddShoppingCart()
    {
        // Only a step that was really taken is reported.
        if (Step(1))
            TrackTrial(_curSelectedShopItem, "add_shopping_cart_card");
    }

    void OnClickAddItemCount()
    {
        // CountOf runs after Step, so the number sent is the new one: going from 2 to 3 sends 3.
        if (Step(1))
            TrackTrial(_curSelectedShopItem, "plus_number_card", CountOf(IdOf(_curSelectedShopItem)));
    }

    void OnClickMinusItemCount()
    {
        // Going down from 1 removes the line, and 0 is sent.
        if (Step(-1))
            TrackTrial(_curSelectedShopItem, "minus_number_card", CountOf(IdOf(_curSelectedShopItem)));
    }

    bool Step(int by)
    {
        if (IdOf(_curSelectedShopItem) is not { } id)
            return false;
        // The whole amount after the step, as MayTake multiplies it by the pieces in one step:
        // with 10 pieces each and 2 in the cart, a third asks about 30. Going down isn't checked,
        // so it works at the limit too.
        int count = CountOf(id) + by;
        if (by > 0 && !MayTake(_curSelectedShopItem, count))
        {
            Toast("purchase_cashier_owned_item_limit_toast");
            return false;
        }
        RefreshShoppingCartItemCountByItemId(_curSelectedShopItem.GetFirstAssetId(), _curSelectedShopItem.cardType, id, count);
        Refresh();
        return true;
    }

    /// <summary>
    /// The grid has to follow the detail area, as its cells show the count of their card.
    /// </summary>
    void Refresh()
    {
        ShowChosen();
        RefreshScrollRect();
    }

    /// <summary>
    /// A count below 1 removes the line, which keeps counts positive. A known line gets only its
    /// new count and keeps its other data; a new one gets its id as skuId or bSkuId, depending on
    /// the type.
    /// </summary>
    void RefreshShoppingCartItemCountByItemId(string assetId, string itemType, string itemId, int count)
    {
        if (count < 1)
            shoppingCartDics.Remove(itemId);
        else if (shoppingCartDics.TryGetValue(itemId, out var line))
            line.skuItem.count = count;
        else
            shoppingCartDics[itemId] = new()
            {
                assetId = assetId, skuItem = itemType == Sku ? new() { skuId = itemId, count = count } : new() { bSkuId = itemId, count = count },
            };
    }

    /// <summary>What was tried on elsewhere goes into the cart, as far as one may have it.</summary>
    void TempFittingAssetListUpdate(CategoryAssetData assetData)
    {
        if (assetData == null || _itemShopParam?.skuInfos is not { } wished)
        {
            YLog.Debug("_itemShopParam or assetData is Null ");
            return;
        }
        foreach (var card in assetData.assetList.OfType<ShopItemUIItem>())
        {
            var (skus, bundles) = (card.GetItemIds(Sku), card.GetItemIds(BSku));
            // The first wished entry that names one of the card's skus or bundles decides; a card
            // without such an entry is passed over.
            if (wished.Find(w => skus.Contains(w.skuId) || bundles.Contains(w.bSkuId)) is not { } line)
                continue;
            // Capped by what may still be bought: 5 wished with a maximum of 3 gives 3, and a
            // maximum of 0 leaves the card out. A line already there under the same id is
            // replaced.
            line.count = int.Min(line.count, card.GetMaxBuyShoppingCount());
            if (line.count > 0)
                shoppingCartDics[line.GetItemId()] = new() { assetId = card.GetFirstAssetId(), skuItem = line };
        }
        Refresh();
    }

    /// <summary>The phone app's cart has other counts now.</summary>
    void RefreshAllShoppingCartData(List<ShopOrderInfo> lines)
    {
        // Changes only lines this cart already has, and takes the count as told, without asking
        // MayTake. An unknown id or a count below 1 is passed over.
        foreach (var line in lines)
            if (line.itemId != null && line.cnt > 0 && shoppingCartDics.TryGetValue(line.itemId, out var mine))
                mine.skuItem.count = line.cnt;
        Refresh();
    }

    /// <summary>Bought: the cards know what one owns now, and the cart forgets it.</summary>
    void RefreshOwnCount(List<ShopOrderInfo> orders, List<ShopObjectOrderInfo> objects)
    {
        // Grouped by asset, since several orders may bring objects of the same one. A missing id
        // list counts as empty.
        var bought = objects.Where(o => !string.IsNullOrEmpty(o.assetId)).ToLookup(o => o.assetId, o => o.objectIdList ?? []);
        var ids = bought.Select(b => b.Key).ToHashSet();
        // Distinct keeps a content that several cards share from being gone through twice.
        foreach (var content in ItemShopMod.Instance.Cards.SelectMany(card => card.GetContentInfo(ids) ?? []).Distinct())
        {
            // Objects the content already has are left out, so a repeated message doesn't enter
            // them again.
            content.objectList.AddRange(bought[content.id].SelectMany(b => b).Where(id => !content.IsContain(id)).Select(id => new ObjectItemInfo { objectId = id }));
            if (content.isSupportInteractive)
                DataManager.Instance.RoomDataModule.isBuyInteractProp = true;
        }
        // The whole line goes, whatever number was bought.
        foreach (var order in orders.Where(o => o.itemId != null))
            shoppingCartDics.Remove(order.itemId);
        Refresh();
    }

    void BtnDoneClick()
    {
        // With an empty cart the chosen thing is what somebody wants.
        if (shoppingCartDics.Count == 0 && _curSelectedShopItem != null)
            Step(1);
        // Still empty if no card is chosen or Step refused, because the card isn't sold or the
        // limit is reached.
        if (shoppingCartDics.Count == 0)
        {
            Toast("purchase_add_item_to_cashier_first_toast");
            return;
        }
        // A lookup gives an empty sequence for a type that isn't there, so the lists below need no
        // null check.
        var lines = shoppingCartDics.Values.Select(c => c.skuItem).ToLookup(s => s.GetItemType());
        string goods = string.Join(',', lines[Sku].Concat(lines[BSku]).Select(s => s.GetItemId()));
        // A panel opened as temporary reports the click under both page names, otherwise only
        // under the store's.
        foreach (string page in _itemShopParam?.isTemporary == true ? new[] { Sample, Store } : [Store])
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(page).SetCard("purchase_card").SetGoodsId(goods));
        NativeUtil.ShowShoppingCart(new(Store)
        {
            skuInfos = [.. lines[Sku].Select(s => new SkuItemCartInfo { skuId = s.skuId, count = s.count, campaign_ids = s.campaign_ids })],
            bSkuInfos = [.. lines[BSku].Select(s => new BSkuItemCartInfo { bSkuId = s.bSkuId, count = s.count })],
        });
    }

    void BtnDetailClick()
    {
        if (_curSelectedShopItem is not { } card)
            return;
        // At most one of sku_id and bsku_id is set; for a card of another type both stay null.
        NativeUtil.ShowItemDetail(new()
        {
            asset_id = card.GetFirstAssetId(), show_buy = true, is_half = true, previousPage = Store, card_type = card.cardType,
            goods_id = card.itemList.FirstOrDefault()?.itemId, activity_url = card.activityInfo?.activityURL, activity_type = card.activityInfo?.activityType ?? 0,
            sku_id = card.cardType == Sku ? card.GetFirstSkuId() : null, bsku_id = card.cardType == BSku ? card.GetFirstBSkuId() : null,
        });
        if (card.GetFirstAssetId() is { Length: > 0 } id)
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Store).SetCard("detail_card")
                .SetParam("user_is_vip", DataManager.GetMyModel().GetUserIsVip(out _) ? "1" : "-1").SetAssetId(id).SetParam("asset_is_vip", card.GetIsVip() ? "1" : "0"));
    }

    void TrackTrial(ShopItemUIItem card, string what, int? count = null)
    {
        // Ends silently for assets that aren't in the trial list, so callers needn't check. A null
        // count leaves asset_num out, while 0 is sent.
        if (card.GetFirstAssetId() is not { Length: > 0 } id || !ItemShopMod.Instance.CheckAssetInTempFitting(id))
            return;
        var told = new BusinessTrackHelper.Builder().SetPage(Sample).SetCard(what).SetAssetId(id);
        BusinessTrackHelper.ClickWidget(count is { } number ? told.SetParam("asset_num", number) : told);
    }
}
