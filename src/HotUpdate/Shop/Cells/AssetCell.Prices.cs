// Its badge, and the price as far as all cards agree on it.
public abstract partial class AssetCell<T>
{
    /// <summary>
    /// Created on first use and kept for the life of the cell, until OnDestroy disposes them. There
    /// are two because they draw into different images.
    /// </summary>
    WebPicture tagPicture, tagIcon;

    /// <summary>
    /// Measured by the server's time, not the device's clock; a campaign ending at this very moment
    /// still counts.
    /// </summary>
    protected bool IsDiscount => itemData.GetDiscountCampaignInfo() is { } campaign && campaign.CampaignEndTime >= ServerTimeTool.GetServerTime();

    protected void SetItemTag()
    {
        // No tag hides the whole badge, and the rest is left untouched.
        var tag = itemData.GetNeedShowTag();
        viewRef.TagIcon.SetActive(tag != null);
        if (tag == null)
            return;
        string domain = itemData switch { ShopItemUIItem => ItemShopNet.ImageDomain, AssetUIItem => RoomNet.ImageDomain, _ => RoomNet.UserSpaceImageDomain };
        bool isPicture = itemData.GetTagTypeIsImage(tag);
        // A badge is either one picture or a text with colours, so one is always switched off.
        viewRef.TagIconImage.SceneObject.SetActive(isPicture);
        viewRef.TagIconText.SetActive(!isPicture);
        if (isPicture)
        {
            (tagPicture ??= new(viewRef.TagIconImage)).Show(domain, tag.iconPath);
            return;
        }
        viewRef.TagIconNormalImage.Color = tag.backgroundColor.HexToColor();
        viewRef.TextUI.Color = tag.textColor.HexToColor();
        // An end time of 0 means that there is no time to show.
        viewRef.TextUI.SceneObject.SetActive(tag.endTime != 0);
        if (tag.endTime != 0)
            viewRef.TextUI.Text = TimeUtils.FormatUIItemTagTime(tag.endTime);
        viewRef.Icon.SceneObject.SetActive(!string.IsNullOrEmpty(tag.iconPath));
        (tagIcon ??= new(viewRef.Icon)).Show(domain, tag.iconPath);
        // Comes last, as the text and the icon's visibility set above affect the layout.
        Layout.Rebuild(viewRef.TagIconNormalTextContainer.Rect);
    }
}
