/*
 * Adds to AssetCell what this card shows beyond it: price, cart count, lock level and activity
 * labels. The public SetData only converts the state and hands over to the inherited one; the
 * overrides fill in the parts from itemData. HideAll takes back what the other overrides switch
 * on.
 */
using System;
using System.Globalization;
using App.Common.Localization;
using static App.Data.Models.UICardOrItemType;
using Card = App.Data.Models.BaseUIItemInfo<App.Data.Models.BaseItemInfo>;

/// <summary>The card of the shop and of decorating.</summary>
public class EditScrollItem : AssetCell<APP.EditScrollItemRef>
{
    /// <summary>
    /// The cast goes by number, so both enums must keep the same values for the same states.
    /// </summary>
    public void SetData(
        UIBasePanel panel, Card data, Action<Card, bool> clickCallBack, bool isSelected, bool isLoading, int count, int addShoppingCartItemCount,
        bool isDisappearItem, bool isForceShowActivity, ShowOffPropItem.State state) =>
        SetData(panel, data, clickCallBack, isSelected, isLoading, count, addShoppingCartItemCount, isDisappearItem, isForceShowActivity, (PropItemState)state);

    /// <summary>
    /// Whatever ShowOffer and ShowCount switch on here must also be switched off here, or a lock or
    /// price could outlast its card.
    /// </summary>
    protected override void HideAll()
    {
        base.HideAll();
        viewRef.ThePriceRoot.SetActive(false);
        viewRef.LockIcon.SceneObject.SetActive(false);
        viewRef.LockLevel.SetActive(false);
    }

    protected override void ShowOffer(int count, int inCart)
    {
        ShowPicture();
        // SetSellingPrice also sets the tag, so this method gives a card that fails HasPrice
        // neither.
        if (HasPrice(itemData))
            SetSellingPrice(count);
        if (itemData is ShopItemUIItem)
            SetAddShoppingCartCount(inCart);
    }

    void SetSellingPrice(int count)
    {
        if (itemData.cardType == BSku)
            return;
        bool isShop = itemData is ShopItemUIItem, switches = itemData.IsNeedToSwitchShowModel();
        if (!isShop && itemData.cardType is not (Sku or OfficialSpace))
        {
            SetItemTag();
            return;
        }
        bool isOwned = !isShop && switches && itemData.GetItemUseType() == ItemUseType.UseTypeApply && itemData.GetOwnedCount().Count > 0;
        // For cards that switch their display, a count above 0 is enough to leave out tag and
        // price; those outside the shop may also qualify through GetOwnedCount.
        if (isOwned || count > 0 && switches)
            return;
        SetItemTag();
        viewRef.ThePriceRoot.SetActive(true);
        if (!itemData.TryGetPrice(out var price, out var kivergyPrice))
            return;
        // A price of (0, 0) beside a kivergy price hides both coin views. Otherwise (80, 100)
        // under a discount shows 80 as current and 100 as original.
        bool isOther = price == (0, 0) && kivergyPrice != (0, 0);
        viewRef.ObjSellingPrice.SetActive(!IsDiscount && !isOther);
        viewRef.ObjSellingDiscountPrice.SetActive(IsDiscount && !isOther);
        viewRef.TextSellingPrice.Text = viewRef.TextSellingPriceCur.Text = Number(price.Item1);
        viewRef.TextSellingPriceOrgin.Text = Number(price.Item2);
        if (!IsDiscount)
            viewRef.AddIcon.SetActive(false);
    }

    static string Number(long value) => FormatUtil.Instance.GetNumberFormat((double)value);

    protected override bool IsSold => itemData.cardType is Sku or BSku;

    protected override bool ShowsOwnCount => IsSold && itemData.IsNeedToSwitchShowModel();

    protected override void ShowCount(int count, bool isDisappearItem)
    {
        base.ShowCount(count, isDisappearItem);
        // A BagCouple with unlockStatus 0 shows a lock and its level, such as "Lv.3", instead of a
        // count. This follows the base call so that the count stays hidden.
        if (itemData is not AssetUIItem { cardType: BagCouple, unlockStatus: 0 } locked)
            return;
        viewRef.TxtCountRoot.SetActive(false);
        viewRef.LockIcon.SceneObject.SetActive(true);
        viewRef.LockLevel.SetActive(true);
        viewRef.LevelCount.Text = "Lv." + locked.unlockLevel.ToString(CultureInfo.InvariantCulture);
    }

    protected override void ShowActivity(bool isSelected, bool isForced)
    {
        base.ShowActivity(isSelected, isForced);
        viewRef.UnCheckLabel.Text = Words(itemData.activityInfo?.activityTypeDescKey, "mine_ootd_card_information_activityget_guide");
        viewRef.CheckLabel.Text = Words(itemData.activityInfo?.activityActionDescKey, "mine_ootd_card_information_activity_entrance");
    }

    /// <summary>
    /// Without activityInfo the key is null, which like an empty one leads to the general text.
    /// </summary>
    static string Words(string key, string otherwise) => LanguageManager.Instance.GetStringForKey(string.IsNullOrEmpty(key) ? otherwise : key);
}
