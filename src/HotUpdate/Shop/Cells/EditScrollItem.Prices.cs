/*
 * Fills in the price and the tag of the card in itemData. SetSellingPrice first sorts out cards
 * that show no price, such as owned ones, then has SetItemTag set the tag and chooses between the
 * plain and the discount view. SetItemTag shows a tag either as a picture or as coloured text with
 * an optional icon and end time.
 */
using static App.Data.Models.UICardOrItemType;

// What it costs, and its badge.
public partial class EditScrollItem
{
    WebPicture tagPicture, tagIcon;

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
        // The && binds first: a count above 0 stops the price only for a card that switches its
        // display. Neither tag nor price is set then.
        if (isOwned || count > 0 && switches)
            return;
        SetItemTag();
        viewRef.ThePriceRoot.SetActive(true);
        if (!itemData.TryGetPrice(out var price, out var kivergyPrice))
            return;
        bool isDiscount = itemData.GetDiscountCampaignInfo() is { } campaign && campaign.CampaignEndTime >= ServerTimeTool.GetServerTime();
        // Priced in kivergy alone: both coin views are hidden, whatever the discount.
        bool isOther = price == (0, 0) && kivergyPrice != (0, 0);
        viewRef.ObjSellingPrice.SetActive(!isDiscount && !isOther);
        viewRef.ObjSellingDiscountPrice.SetActive(isDiscount && !isOther);
        // With a price of (80, 100), the plain and the discount view both get 80 and the original
        // price gets 100; only visibility differs.
        viewRef.TextSellingPrice.Text = viewRef.TextSellingPriceCur.Text = Number(price.Item1);
        viewRef.TextSellingPriceOrgin.Text = Number(price.Item2);
        if (!isDiscount)
            viewRef.AddIcon.SetActive(false);
    }

    static string Number(long value) => FormatUtil.Instance.GetNumberFormat((double)value);

    void SetItemTag()
    {
        var tag = itemData.GetNeedShowTag();
        viewRef.TagIcon.SetActive(tag != null);
        if (tag == null)
            return;
        string domain = itemData switch { ShopItemUIItem => ItemShopNet.ImageDomain, AssetUIItem => RoomNet.ImageDomain, _ => RoomNet.UserSpaceImageDomain };
        bool isPicture = itemData.GetTagTypeIsImage(tag);
        viewRef.TagIconImage.SceneObject.SetActive(isPicture);
        viewRef.TagIconText.SetActive(!isPicture);
        if (isPicture)
        {
            (tagPicture ??= new(viewRef.TagIconImage)).Show(domain, tag.iconPath);
            return;
        }
        viewRef.TagIconNormalImage.Color = tag.backgroundColor.HexToColor();
        viewRef.TextUI.Color = tag.textColor.HexToColor();
        viewRef.TextUI.SceneObject.SetActive(tag.endTime != 0);
        if (tag.endTime != 0)
            viewRef.TextUI.Text = TimeUtils.FormatUIItemTagTime(tag.endTime);
        viewRef.Icon.SceneObject.SetActive(!string.IsNullOrEmpty(tag.iconPath));
        (tagIcon ??= new(viewRef.Icon)).Show(domain, tag.iconPath);
        // Texts and visibility are settled by now, so the layout is rebuilt last.
        Layout.Rebuild(viewRef.TagIconNormalTextContainer.Rect);
    }
}
