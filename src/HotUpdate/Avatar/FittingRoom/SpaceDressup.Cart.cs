/*
 * Works out which of the chosen items aren't paid yet, opens the shopping cart for them, and
 * reports taps and saves to business tracking. IsShowShoppingCart answers a service call: it takes
 * the unpaid items from FindUnpaid and either opens the cart or broadcasts MiddleScreen. The check
 * for unpaid items and the report on saving both start from GetBusinessSelectedInfo.
 */
using System.Collections.Generic;
using System.Linq;
using Newtonsoft.Json.Linq;

// What isn't paid yet, and what is told about taps.
public partial class SpaceDressup
{
    const string Page = "PageSetVitualImage", SamplePage = "PageDressSample";

    readonly record struct Unpaid(List<Sku2MultiItem> Multis, List<SkuListItem> Singles, List<ActivityInfos> Activities)
    {
        public bool Any => Multis.Count + Singles.Count + Activities.Count > 0;
    }

    /// <summary>
    /// What is worn, plus the group's style, collocation and blind box where they are set; empty
    /// without an avatar. The list is new on each call, so SaveDressBusinessTrack may remove
    /// entries from it.
    /// </summary>
    public List<string> GetBusinessSelectedInfo() =>
        _mAvatar == null ? [] : [.. Worn(), .. new[] { Group.style, Group.collocation, Group.blindBox }.Where(id => !string.IsNullOrEmpty(id))];

    Unpaid FindUnpaid()
    {
        var (multis, singles) = _dressupSceneModel.GetNoPaidItemList(GetBusinessSelectedInfo(), out var activities);
        return new(multis, singles, activities);
    }

    void IsShowShoppingCart(ServiceBusCaller.Result result)
    {
        var unpaid = FindUnpaid();
        // True when nothing is left to pay, the same case in which the caller is told to show the
        // completion page.
        isBanSetDress = !unpaid.Any;
        if (unpaid.Any)
            ShowShoppingCart(unpaid, false);
        else
            Messenger.Broadcast(MsgType.MiddleScreen);
        result.Value = new JObject { ["IsShowCompletionPage"] = !unpaid.Any };
    }

    void ShowShoppingCart(Unpaid unpaid, bool isRegister)
    {
        bool isSample = _dressupSceneModel.CheckIsFromDressupSample();
        // VIP items are left out here because they go into the cart by asset id, in vipIds. A
        // lookup gives an empty group for a kind that doesn't occur, so the lists below need no
        // check.
        var paid = unpaid.Singles.Where(i => !i.isVip).ToLookup(i => i.GetItemType());
        // A multi item goes to skuInfos if it has a skuId and otherwise to bSkuInfos, with a count
        // of 1 either way; singles are sorted by GetItemType and keep their own count.
        var cart = new ShoppingCartInfo
        {
            skuInfos =
            [
                .. unpaid.Multis.Where(m => !string.IsNullOrEmpty(m.skuId)).Select(m => new SkuItemCartInfo { skuId = m.skuId, count = 1, campaign_ids = m.campaignIds, usedAssetList = m.assetIds }),
                .. paid[UICardOrItemType.Sku].Select(i => new SkuItemCartInfo { skuId = i.skuId, count = i.count, campaign_ids = i.campaign_ids }),
            ],
            bSkuInfos =
            [
                .. unpaid.Multis.Where(m => string.IsNullOrEmpty(m.skuId)).Select(m => new BSkuItemCartInfo { bSkuId = m.bSkuId, count = 1 }),
                .. paid[UICardOrItemType.BSku].Select(i => new BSkuItemCartInfo { bSkuId = i.bSkuId, count = i.count }),
            ],
            vipIds = [.. unpaid.Singles.Where(i => i.isVip).Select(i => i.assetId)],
            activityInfos = unpaid.Activities,
            previousPage = isSample ? SamplePage : Page,
            isRegister = isRegister,
        };
        NativeUtil.ShowShoppingCart(cart);
        // Runs after the cart has been built, since it reports the same three lists that the cart
        // shows.
        if (isSample)
            ShowShoppingCartInTempFittingBusinessTrack(cart.vipIds, cart.skuInfos, cart.bSkuInfos);
    }

    static void ShowShoppingCartInTempFittingBusinessTrack(List<string> vipIds, List<SkuItemCartInfo> skus, List<BSkuItemCartInfo> bSkus) =>
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(SamplePage).SetCard("finish_card")
            .SetGoodsId(string.Join(',', skus.Select(s => s.skuId).Concat(bSkus.Select(s => s.bSkuId)).Concat(vipIds).Where(id => !string.IsNullOrEmpty(id)))));

    void SaveDressBusinessTrack(bool isRegister, string actionId)
    {
        var ids = GetBusinessSelectedInfo();
        // With a suit selected, the ids that IsStyle accepts are left out of the report.
        if (!string.IsNullOrEmpty(GetSelectedSuitId()))
            ids.RemoveAll(IsStyle);
        BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard("finish_card")
            .SetParam("glossy_status", Dress.data.Model.QVModel).SetParam("image_function_use", string.Join(',', ids)).SetParam("is_new", isRegister).SetActionID(actionId));
        // They show the old look.
        DollStickerCacheMgr.Instance.NotifyAllExcelData(DollStickerCacheMgr.NotifyType.Delete);
    }

    /// <summary>
    /// A card that counts as whole is reported by its own id, another by its first asset; an empty
    /// id is dropped in SelectItemBusinessTrack.
    /// </summary>
    void SelectedItem(DressUpUIItemInfo card, int menuId) => SelectItemBusinessTrack(IsWhole(card) ? card.cardId : card.GetFirstAssetId(), menuId);

    void SelectItemBusinessTrack(string itemId, int menuId)
    {
        if (!string.IsNullOrEmpty(itemId))
            BusinessTrackHelper.ClickWidget(new BusinessTrackHelper.Builder().SetPage(Page).SetCard(m_isLookHead ? "edit_head_card" : "edit_body_card")
                .SetParam("item_id", itemId).SetParam("menu", menuId));
    }
}
